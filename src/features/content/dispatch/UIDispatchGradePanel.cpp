/*
 * Fills a panel from one row of the dispatch grade table, and works out the span of mission grades
 * in a static function that needs no panel.
 */
#include "features/content/dispatch/UIDispatchGradePanel.h"

#include <algorithm>

#include "core/Format.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UIDispatchGradePanel> kClass;

}  // namespace

void UIDispatchGradePanel::Bind(Binder& b) {
  b("m_imageGrade", m_imageGrade)("m_textGrade", m_textGrade)("m_textCount", m_textCount)("m_textGradeRange",
                                                                                          m_textGradeRange);
}

void UIDispatchGradePanel::SetInfo(const DispatchGradeData& data) {
  m_imageGrade->SetPicture(Sprites().GetGradeIconSprite(data.Grade));
  m_textGrade->SetText(Texts().GetGradeColorText(data.Grade));
  m_textCount->SetText(Format("{0}", data.MissionNumber));
  m_textGradeRange->SetText(GetGradeRangeText(data));
}

std::string UIDispatchGradePanel::GetGradeRangeText(const DispatchGradeData& data) {
  // The position in MissionRatios is the grade, counted from 1. With nonzero ratios at 3, 4 and 5
  // the list becomes 2, 4, 4, and the text runs from grade 2 to grade 4. A zero in between leaves
  // no gap in the text.
  List<int> shownGrades;
  for (int grade = 1; const int ratio : data.MissionRatios()) {
    // A grade with a plus is named as the even grade below it.
    if (ratio != 0) shownGrades.push_back(std::max(1, grade - grade % 2));
    ++grade;
  }
  // Without this entry front() and back() would read an empty list when no ratio is set.
  if (shownGrades.empty()) shownGrades.push_back(1);
  return Format("{0} ~ {1}", Texts().GetGradeName(shownGrades.front()), Texts().GetGradeName(shownGrades.back()));
}

}  // namespace game
