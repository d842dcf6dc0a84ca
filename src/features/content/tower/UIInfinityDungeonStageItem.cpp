/*
 * Fills one row of a tower's list from a floor's data and reacts to presses on it. The state of
 * the floor sets the check mark, the highlight and which one of the three buttons shows. Entering
 * checks for a ticket, makes the floor the current stage and hands over to the party screen. The
 * winners come from a store that all rows share, or from the server when the floor is not in it
 * yet.
 */
#include "features/content/tower/UIInfinityDungeonStageItem.h"

#include <map>

#include "features/content/tower/TowerRules.h"
#include "gamedata/tables/GameConstantsData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "player/StageManager.h"
#include "ui/routes/BattleRoutes.h"
#include "ui/routes/PlayerRoutes.h"

namespace game {
namespace {

const RegisterClass<UIInfinityDungeonStageItem> kClass;

constexpr auto kPlayType = protocol::PlayType::InfiniteDungeon;

// The winners of each floor that was looked at. They are fetched once for each start of the game.
std::map<int, StagePlayersRoute>& KnownWinners() {
  static std::map<int, StagePlayersRoute> winners;
  return winners;
}

}  // namespace

void UIInfinityDungeonStageItem::Bind(Binder& b) {
  b("m_textStage", m_textStage)("m_uiPackageRewardLayout", m_uiPackageRewardLayout);
  b("m_currentBackGo", m_currentBackGo)("m_buttons", m_buttons, 3);
  b.On("OnClickEnter", &UIInfinityDungeonStageItem::OnClickEnter);
  b.On("OnClickInfo", &UIInfinityDungeonStageItem::OnClickInfo);
  b.On("OnDisableButton", &UIInfinityDungeonStageItem::OnDisableButton);
  b.On("OnCompleteBack", &UIInfinityDungeonStageItem::OnCompleteBack);
}

void UIInfinityDungeonStageItem::Setup(Row<StageInfoData> floor) {
  // Kept for the click handlers, which get no floor passed to them.
  m_floor = floor;
  m_textStage->SetText(Texts().GetString("mn_infinity_ui_04", floor->StageSubType));
  m_uiPackageRewardLayout->SetInfo(floor->ClearRewardIndex);
  const FloorState state = StateOfFloor(*floor);
  m_uiPackageRewardLayout->SetChecked(state == FloorState::kCleared);
  m_currentBackGo->SetActive(state == FloorState::kCurrent);
  // The state serves as an index: cleared is 0, current 1 and locked 2. The enum and the bound
  // buttons must keep the same order.
  ShowOnly(m_buttons, static_cast<int>(state));
}

void UIInfinityDungeonStageItem::OnClickEnter() {
  const StageType tower = m_floor->StageType;
  // The ticket is only looked at here, not spent.
  if (!HasTicketFor(tower)) {
    return RefuseSaying(
        Texts().GetString("mn_infinity_toast_faction_limit", Player().GameConstants().InfinityDungeonClearLimit));
  }
  Accept();
  Ui().Close(UIType::kInfinityDungeon);
  Stage().SetCurrentStage(tower, m_floor->ID, 0, /*setBG=*/true);
  // The cast needs each tower's StageType to have the same number as its DeckType. ReturnTo names
  // the screen that was just closed.
  Ui().Open(PartyRoute{.Deck = static_cast<protocol::DeckType>(tower), .ReturnTo = UIType::kInfinityDungeon});
}

void UIInfinityDungeonStageItem::OnClickInfo() {
  // Copied because the row may show another floor by the time the answer arrives. Reading m_floor
  // then would store the winners under the wrong floor.
  const int stageID = m_floor->ID;
  if (KnownWinners().contains(stageID)) return LeadTo(KnownWinners().at(stageID));
  Accept();
  const auto show = [stageID](const protocol::PlayLogResult& answer) {
    KnownWinners()[stageID] = {kPlayType, stageID, answer.PlayLogList, answer.PlayerInfoList};
    Ui().Open(KnownWinners().at(stageID));
  };
  Api().SendPlayLogRequest(kPlayType, stageID, Alive(this, show));
}

}  // namespace game
