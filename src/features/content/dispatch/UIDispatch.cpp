/*
 * Shows the player's dispatch missions and lets them be finished, renewed for a price or staffed
 * all at once. SetInfo builds the whole screen from the player's data and runs again after a
 * finish or a new list is answered. Fast dispatch only prepares teams here and leaves the rest to
 * its popup.
 */
#include "features/content/dispatch/UIDispatch.h"

#include "features/content/dispatch/DispatchRules.h"
#include "features/content/dispatch/UIDispatchGradePopup.h"
#include "features/content/dispatch/UIDispatchItem.h"
#include "features/content/dispatch/UIFastDispatchPopup.h"
#include "gamedata/Prices.h"
#include "gamedata/tables/GameConstantsData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "ui/frame/UIVoziv.h"
#include "ui/widgets/UINoticeBase.h"
#include "ui/widgets/UIRemainTimeText.h"

namespace game {
namespace {

const RegisterClass<UIDispatch> kClass;

}  // namespace

void UIDispatch::Bind(Binder& b) {
  b("m_dispatchItemTemplate", m_dispatchItemTemplate)("m_contentTransform", m_contentTransform);
  b("m_completeGo", m_completeGo)("m_gradeText", m_gradeText)("m_remainTimeText", m_remainTimeText);
  b("m_uiNotice", m_uiNotice).On("OnClickBack", &UIDispatch::OnClickBack).On("OnClickGarde", &UIDispatch::OnClickGarde);
  b.On("OnClickCompleteAll", &UIDispatch::OnClickCompleteAll).On("OnClickResetList", &UIDispatch::OnClickResetList);
  b.On("OnClickFastDispatch", &UIDispatch::OnClickFastDispatch);
}

void UIDispatch::Close() {
  Screen::Close();
  // Missions may have changed while the screen was open, so the notice in UIVoziv is brought up to
  // date on leaving.
  Ui().Get<UIVoziv>()->UpdateNotice(UIVoziv::NoticeType::Dispatch);
}

bool UIDispatch::OnBackPressed() {
  Accept();
  return Screen::OnBackPressed();
}

void UIDispatch::SetInfo() {
  const List<DispatchTeam> missions = DispatchMissions();
  ShowRows(*m_contentTransform, m_dispatchItemTemplate, missions,
           [](UIDispatchItem& row, const DispatchTeam& mission) { row.SetInfo(mission); });
  // Shown only when the list has no rows. DispatchMissions leaves out missions without a table
  // row, so these do not count.
  m_completeGo->SetActive(missions.empty());
  m_gradeText->SetText(Texts().GetString("mn_dispatch_button_02") +
                       Texts().GetGradeColorText(Player().DispatchInfo->Grade));
  // SetInfo runs more than once while the screen is open, so the earlier countdown is stopped
  // before a new one takes its place.
  m_countdown.Stop();
  m_countdown = Start(UIRemainTimeText::UpdateRemainTime(UIRemainTimeText::DailyResetTime(), m_remainTimeText));
  UpdateNotice();
}

void UIDispatch::UpdateNotice() { m_uiNotice->UpdateAllNotices(); }

void UIDispatch::OnClickGarde() {
  Accept();
  Ui().Open<UIDispatchGradePopup>()->SetInfo(Player().DispatchInfo->Grade, Player().DispatchInfo->ClearCount);
}

void UIDispatch::OnClickCompleteAll() {
  List<Text> missionUIDs;
  for (const UIDispatchItem* row : m_contentTransform->GetAllBelow<UIDispatchItem>()) {
    // Inactive rows are passed over, as they are not part of the list that the player sees.
    if (row->IsActive() && row->IsClear()) missionUIDs.push_back(row->MissionUID());
  }
  if (missionUIDs.empty()) return Refuse("mn_dispatch_toast_01");
  Accept();
  Complete(missionUIDs);
}

void UIDispatch::Complete(const List<Text>& missionUIDs) {
  // The answer's flag is not used: the list is rebuilt from the player's data whichever value it
  // has.
  Api().SendDispatchFinish(missionUIDs, Alive(this, [this](bool) { SetInfo(); }));
}

void UIDispatch::OnClickResetList() {
  // Asked before the price is looked up, so that a price is needed only when a mission is ready
  // and a reset is left.
  const std::string_view refusal = DispatchResetRefusal();
  if (!refusal.empty()) return Refuse(refusal);
  Accept();
  // The price depends on how many resets were already made. The same value goes into the question
  // and into the cost, so the two agree.
  const Cost price = PriceOfDispatchReset(Player().GameConstants(), Player().DispatchInfo->ResetCount);
  // The new list is requested only from this callback, and the rows are rebuilt once it has
  // arrived.
  ConfirmSpendSaying(
      Texts().GetString("mn_dispatch_popup_10", Texts().GetItemIDString(price.ItemID), price.Amount), price,
      [this] { Api().GetDispatchInfo(true, Alive(this, [this] { SetInfo(); })); }, "mn_dispatch_button_01");
}

void UIDispatch::OnClickFastDispatch() {
  // Staffing changes no mission yet, so leaving the popup without a start needs nothing undone
  // here. The result is empty when no mission is ready or when none of the ready ones can be
  // filled.
  const List<DispatchTeam> teams = StaffReadyMissions();
  if (teams.empty()) return Refuse("mn_dispatch_toast_07");
  Accept();
  Ui().Open<UIFastDispatchPopup>()->SetInfo(teams);
}

}  // namespace game
