#pragma once

#include <string>
#include <string_view>

#include "engine/controls/Visual.h"
#include "engine/draw/Look.h"
#include "engine/draw/Pictures.h"

namespace engine {

// A picture, or a plain area when it has only a colour. With neither it shows nothing. Whatever lies behind an image
// cannot be touched through it, unless touch="false".
//
//   <image sprite="sword" size="88 88" tint="#FFD040" mask="round" aspect="inside" grey="true"/>
//
// Without a size it is as large as its picture. Every element with an attribute sprite has one.
class Image : public Visual {
 public:
  void Read(Attributes& in) override;
  void OnCreate() override;
  void OnDraw(Painter& painter) override;
  bool Covers(Vec2 place) const override;
  std::optional<Vec2> PreferredSize(float width) override;

  // Shows the picture that FindPicture() knows by this name. An empty name takes the picture away.
  void SetPicture(std::string_view name);
  void SetPicture(Picture picture) { m_picture = std::move(picture); }
  const Picture& GetPicture() const { return m_picture; }
  const std::string& PictureName() const { return m_name; }
  // Which part of a figure this image shows, as part="head" says; see Parts.
  const std::string& Part() const { return m_part; }
  void SetTint(Color tint) override;
  void SetGrey(bool grey) { m_look.Grey = grey; }
  bool IsGrey() const { return m_look.Grey; }
  // Makes the node as large as the picture.
  void SetNativeSize();

 private:
  enum class Aspect { kStretch, kInside, kCover };
  Rect Place() const;

  std::string m_name;
  std::string m_part;
  Picture m_picture;
  Look m_look;
  Aspect m_aspect = Aspect::kStretch;
  bool m_isTinted = false;
};

}  // namespace engine
