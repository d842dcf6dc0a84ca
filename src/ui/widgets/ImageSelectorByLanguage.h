#pragma once

#include <string>

#include "ui/kit/Kit.h"

namespace game {

// Gives the image on its node the picture of the current language, at that picture's own size. All other languages, and
// those for which no picture is named, get the English one.
//
//   <image class="ImageSelectorByLanguage" english="title" korean="title-kr" japan="title-jp" taiwan="title-tw"/>
class ImageSelectorByLanguage : public Component {
 public:
  void Read(Attributes& in) override;
  void OnCreate() override;

 private:
  const std::string& PictureOf(SupportLanguage language) const;

  std::string m_english;
  std::string m_korean;
  std::string m_japan;
  std::string m_taiwan;
};

}  // namespace game
