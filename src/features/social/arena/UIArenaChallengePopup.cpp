/*
 * Puts the offers of the current arena into a fixed set of items, and asks the server for new
 * offers, free or for cash. The answer to a refresh runs ShowList again, which fills the same
 * items anew.
 */
#include "features/social/arena/UIArenaChallengePopup.h"

#include "features/social/arena/UIArenaChallengeItem.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ArenaManager.h"
#include "player/ClientDataManager.h"
#include "player/answers/Arena.h"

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
    // Hides an item that has no offer, or whose offer is the player's own entry. Later offers do
    // not move up: if offer 1 is the player, item 1 stays hidden and item 2 still shows offer 2.
    const bool isOpponent = i < offers.size() && offers[i]->UID != Player().UserUID;
    m_uiArenaChallengeItems[i]->SetActive(isOpponent);
    if (isOpponent) m_uiArenaChallengeItems[i]->SetInfo(offers[i]);
  }
}

void UIArenaChallengePopup::OnClickReset() {
  Accept();
  const int price = ArenaRefreshPrice(*Arenas().CurrentArenaInfo);
  // A free refresh skips the question about spending.
  if (price == 0) return RequestRefresh();
  ConfirmSpend("ui_arena_normal_challenge_reset_confirm", {ItemID::Cash, price},
               Alive(this, [this] { RequestRefresh(); }));
}

void UIArenaChallengePopup::RequestRefresh() {
  Api().SendArenaMatchingRequest(Arenas().CurrentArenaInfo, /*isRefresh=*/true, Alive(this, [this] { ShowList(); }));
}

}  // namespace game
