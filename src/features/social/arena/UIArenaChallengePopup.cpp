#include "features/social/arena/UIArenaChallengePopup.h"

#include "features/social/arena/UIArenaChallengeItem.h"
#include "gamedata/tables/ArenaInfoData.h"
#include "player/ArenaManager.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

const RegisterClass<UIArenaChallengePopup> kClass;

}  // namespace

void UIArenaChallengePopup::Bind(Binder& b) {
  UIArenaMatchListPopup::Bind(b);
  b("m_uiArenaChallengeItems", m_uiArenaChallengeItems).On("OnClickReset", &UIArenaChallengePopup::OnClickReset);
}

void UIArenaChallengePopup::ShowList() {
  const auto& offers = Arenas().CurrentArenaInfo->MatchingList;
  for (std::size_t i = 0; i < m_uiArenaChallengeItems.size(); ++i) {
    const bool isOpponent = i < offers.size() && offers[i]->UID != Player().UserUID;
    m_uiArenaChallengeItems[i]->SetActive(isOpponent);
    if (isOpponent) m_uiArenaChallengeItems[i]->SetInfo(offers[i]);
  }
}

void UIArenaChallengePopup::OnClickReset() {
  Accept();
  if (Arenas().CurrentArenaInfo->MatchingResetCount > 0) return RequestRefresh({});
  const Cost price{ItemID::Cash, Arenas().CurrentArenaInfoData->RefreshPrice};
  ConfirmSpend("ui_arena_normal_challenge_reset_confirm", price, Alive(this, [this, price] { RequestRefresh(price); }));
}

void UIArenaChallengePopup::RequestRefresh(Cost price) {
  const auto onRefreshed = [this, price] {
    ShowList();
    if (price.Amount > 0) Player().DecreaseItem(price.ItemID, price.Amount, true);
  };
  Api().SendArenaMatchingRequest(Arenas().CurrentArenaInfo, /*isRefresh=*/true, Alive(this, onRefreshed));
}

}  // namespace game
