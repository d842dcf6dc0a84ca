/*
 * Shows the earnings per minute, the time the box has filled and what a claim brought, then leads
 * on to whatever follows from it. Opening reads the old claim time, and SetInfo() afterwards fills
 * the grid and empties the box. Close() brings up the items that were dismantled automatically,
 * and OnCloseEnd() goes on to a level-up or the tutorial.
 */
#include "features/campaign/home/UIAutoBattleRewardPopup.h"

#include <utility>

#include "battleview/UIAccountLevelup.h"
#include "core/Format.h"
#include "features/campaign/home/IdleBox.h"
#include "gamedata/Data.h"
#include "model/IdleRewards.h"
#include "player/ClientDataManager.h"
#include "player/answers/Battles.h"
#include "ui/Story.h"
#include "ui/frame/UIMain.h"
#include "ui/routes/RewardRoutes.h"
#include "ui/widgets/UIGetItemPopup.h"

namespace game {
namespace {

const RegisterClass<UIAutoBattleRewardPopup> kClass;

std::string PerMinute(std::int64_t amount) {
  return Format("{0}<color=white>{1}</color>", amount, Texts().GetString("mn_auto_per_minute"));
}

}  // namespace

void UIAutoBattleRewardPopup::Read(Attributes& in) {
  in("normal-time", m_normalTimeColor)("over-time", m_overTimeColor);
}

void UIAutoBattleRewardPopup::Bind(Binder& b) {
  b("m_textUserExp", m_textUserExp)("m_textCharacterExp", m_textCharacterExp)("m_textGold", m_textGold);
  b("m_textTime", m_textTime)("m_uiRewardGridController", m_uiRewardGridController)("m_noneItemGo", m_noneItemGo);
  b.On("OnClickRecieve", &UIAutoBattleRewardPopup::Close).On("OnClickInfo", &UIAutoBattleRewardPopup::OnClickInfo);
}

// Before SetInfo(), which begins a new time: it shows what has passed up to this claim.
void UIAutoBattleRewardPopup::OpenInit() {
  // Asking for the rewards of a single minute yields the rates themselves.
  auto rates = IdleRewards(Data(), Player().LastClearedStage, /*facilities=*/{}, /*minutes=*/1);
  m_textUserExp->SetText(PerMinute(rates[ItemID::AccountEXP]));
  m_textCharacterExp->SetText(PerMinute(rates[ItemID::CharacterEXP]));
  m_textGold->SetText(PerMinute(rates[ItemID::Gold]));
  const IdleBox box = IdleBox::OfPlayer();
  const int limit = Player().GetAutoBattleRewardLimitTime();
  m_textTime->SetText(box.TimeText(limit));
  // The text stops at the limit, so the colour is what tells a box that has just reached it from
  // one long past it.
  m_textTime->SetTint(box.IsAtLimit(limit) ? m_overTimeColor : m_normalTimeColor);
}

void UIAutoBattleRewardPopup::SetInfo(const Ref<protocol::RewardResultInfo>& rewardResultInfo) {
  // Cleared even without a reward, or Close() could show the items of an earlier claim again.
  m_autoDismantleRewardInfos.clear();
  if (rewardResultInfo) {
    m_autoDismantleRewardInfos = rewardResultInfo->AutoDismantleRewardInfos;
    EmptyIdleBox();
  }
  m_uiRewardGridController.SetData(rewardResultInfo);
  // The answer depends on the data just set, so SetData() has to come first.
  m_noneItemGo->SetActive(m_uiRewardGridController.IsNoneItem());
}

void UIAutoBattleRewardPopup::OnClickInfo() { Ui().ShowToastMessage("ui_main_29"); }

void UIAutoBattleRewardPopup::Close() {
  UIPopup::Close();
  Ui().UpdateCurrency(true);
  // Taking the list also empties it, so a second Close() does not open the item popup again.
  const auto dismantled = std::exchange(m_autoDismantleRewardInfos, {});
  if (!dismantled.empty()) Ui().Open<UIGetItemPopup>()->SetAutoDismantleItems(dismantled);
  Ui().Get<UIMain>()->UpdateTopBar();
}

void UIAutoBattleRewardPopup::OnCloseEnd() {
  const auto tellStory = [] { StartTutorial(StartType::kAutoBattleRewardPopupClose, Player().GetCurrentStageID()); };
  const auto levelUp = Ui().Get<UIAccountLevelup>();
  if (!levelUp || !levelUp->IsLevelUp()) return tellStory();
  // The tutorial is passed along to run after the level-up, so that the two do not lie on each
  // other.
  Ui().Open(LevelUpRoute{.Then = tellStory});
}

}  // namespace game
