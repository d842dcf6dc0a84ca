/*
 * Shows a dispatch grade beside the next one, with the progress between them. A plain view needs
 * just SetInfo; a level-up runs SetInfo twice, first with the old values and then, from a
 * coroutine, with those in the player's data.
 */
#include "features/content/dispatch/UIDispatchGradePopup.h"

#include <algorithm>

#include "core/Format.h"
#include "features/content/dispatch/UIDispatchGradePanel.h"
#include "gamedata/Data.h"
#include "player/ClientDataManager.h"
#include "protocol/growth/Dispatch.h"
#include "shell/SpriteManager.h"
#include "ui/kit/TouchBlock.h"

namespace game {
namespace {

const RegisterClass<UIDispatchGradePopup> kClass;

constexpr int kGradeOfLastBar = 10;

}  // namespace

void UIDispatchGradePopup::Bind(Binder& b) {
  b("m_currentGradePanel", m_currentGradePanel)("m_nextGradePanel", m_nextGradePanel)("m_arrowGo", m_arrowGo);
  b("m_gauge", m_gauge)("m_barImage", m_barImage)("m_gradeIcon", m_gradeIcon)("m_textValue", m_textValue);
}

void UIDispatchGradePopup::SetInfo(int grade, int clearCount) {
  // The row of this grade must exist, as it is used unchecked. The row after it may be missing,
  // which marks the highest grade: the next panel, the arrow and the count then disappear.
  const auto current = Data().DispatchGradeDataStorage()->GetDispatchGradeData(grade);
  const auto next = Data().DispatchGradeDataStorage()->GetDispatchGradeData(grade + 1);
  m_currentGradePanel->SetInfo(*current);
  m_nextGradePanel->SetActive(!!next);
  m_arrowGo->SetActive(!!next);
  if (next) m_nextGradePanel->SetInfo(*next);
  m_textValue->SetText(next ? Format("{0} / {1}", clearCount, current->UpgradeRequired) : "");
  m_gauge->SetValue(Share(clearCount, current->UpgradeRequired));
  // Two grades share a bar: 2 and 3 give picture 1, and from grade 10 on it stays at picture 5.
  m_barImage->SetPicture(Sprites().Get("DispatchGradeBars", std::min(grade, kGradeOfLastBar) / 2));
  m_gradeIcon->SetPicture(Sprites().GetGradeIconSprite(grade));
}

void UIDispatchGradePopup::SetLevelUp(int preGrade, int preClearCount) {
  SetInfo(preGrade, preClearCount);
  Start(PlayLevelUp());
}

Task UIDispatchGradePopup::PlayLevelUp() {
  // Lives in the coroutine's frame, so it lasts through the wait and the second SetInfo.
  const TouchBlock block;
  co_await Seconds(0.5f);
  PlaySound(SoundType::sfx_UI_dispatch_levelup);
  SetInfo(Player().DispatchInfo->Grade, Player().DispatchInfo->ClearCount);
}

}  // namespace game
