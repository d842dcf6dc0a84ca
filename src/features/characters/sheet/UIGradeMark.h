#pragma once

#include "ui/kit/Kit.h"

namespace game {

// A grade in one line: its badge, its name and, for the highest grades, its stars.
class UIGradeMark : public Component {
 public:
  void Bind(Binder& b) override;
  void SetGrade(int grade);

 private:
  Weak<Image> m_imageGrade;
  Weak<Label> m_textGrade;
  Weak<Image> m_imageStrengthen;
};

}  // namespace game
