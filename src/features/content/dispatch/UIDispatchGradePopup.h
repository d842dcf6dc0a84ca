#pragma once

#include "ui/kit/Kit.h"

namespace game {

class UIDispatchGradePanel;

// A dispatch grade beside the next one, with the missions that are completed on the way there.
class UIDispatchGradePopup : public Popup<UIType::kDispatchGrade> {
 public:
  void Bind(Binder& b) override;
  void SetInfo(int grade, int clearCount);
  // Shows the values before a new grade for a moment, and then the player's current ones.
  void SetLevelUp(int preGrade, int preClearCount);

 private:
  Task PlayLevelUp();

  Weak<UIDispatchGradePanel> m_currentGradePanel;
  Weak<UIDispatchGradePanel> m_nextGradePanel;
  Weak<Node> m_arrowGo;
  Weak<Gauge> m_gauge;
  Weak<Image> m_barImage;
  Weak<Image> m_gradeIcon;
  Weak<Label> m_textValue;
};

}  // namespace game
