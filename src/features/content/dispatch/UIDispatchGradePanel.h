#pragma once

#include <string>

#include "gamedata/tables/DispatchGradeData.h"
#include "ui/kit/Kit.h"

namespace game {

// What one dispatch grade offers: how many missions a day, and of which grades.
class UIDispatchGradePanel : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const DispatchGradeData& data);

  static std::string GetGradeRangeText(const DispatchGradeData& data);

 private:
  Weak<Image> m_imageGrade;
  Weak<Label> m_textGrade;
  Weak<Label> m_textCount;
  Weak<Label> m_textGradeRange;
};

}  // namespace game
