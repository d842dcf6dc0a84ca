/*
 * Shows the summoning banners, the show that plays after a draw, and the shops that sell items.
 * Banners are reached through the shop's tab, and the show is fed a fixed result and pictured at
 * several moments. The item shops open only when the server has answered with their contents,
 * while the ticket's offer is made up on the spot.
 */
#include "app/gallery/GallerySamples.h"
#include "features/rewards/shop/UIBuyItemPopup.h"
#include "features/rewards/summon/UIGachaPanel.h"
#include "features/rewards/summon/UIGachaResultPanel.h"
#include "features/rewards/summon/UIPickupGachaInfoPopup.h"
#include "features/rewards/summon/UIShop.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "ui/routes/ShopRoutes.h"

namespace game {
namespace {

using protocol::GameCharacterInfo;

// The tab has to be entered first, because the click goes to the shop's screen that it brings up.
void OpenBanner(int tab) {
  GoToTab(BottomToggleType::kShop);
  Ui().Get<UIShop>()->OnClickTap(tab);
}

// Opens banner 1 and returns the first panel of this type below the shop. At least one must exist,
// and it still belongs to the shop.
template <class Panel>
Panel& PanelOfNormalBanner() {
  OpenBanner(1);
  return *Ui().Get<UIShop>()->GetNode().GetAllBelow<Panel>()[0];
}

// The server is not asked, so that the pictures are always the same and the player's roster stays as it is.
void PlayShow(int draws) {
  // All ten characters are handed over even for a single draw; the number of draws goes to the
  // panel separately.
  constexpr std::pair<int, int> kIDsAndGrades[] = {{11, 4}, {1, 2}, {3, 2},  {16, 2}, {101, 4},
                                                   {5, 2},  {9, 2}, {13, 2}, {54, 2}, {8, 6}};
  protocol::RewardResultInfo reward;
  for (const auto& [id, grade] : kIDsAndGrades) {
    reward.CharacterInfos.push_back(MakeRef(GameCharacterInfo{.DataID = id, .Grade = grade}));
  }
  PanelOfNormalBanner<UIGachaResultPanel>().Play(reward, draws);
}

GallerySample Banner(std::string variant, int tab) {
  // The tab is captured by value, since the function runs long after this call has returned.
  return {.Screen = UIType::kShop, .Variant = std::move(variant), .Open = [tab] { OpenBanner(tab); }};
}

// The same show gives several pictures, told apart by the seconds: at 0.2 the sheet, at 2.55 the
// door, at 5.1 the result of one draw.
GallerySample ShowAfter(std::string variant, int draws, float seconds) {
  return {
      .Screen = UIType::kShop, .Variant = std::move(variant), .Open = [draws] { PlayShow(draws); }, .Seconds = seconds};
}

void OpenItemShop(ItemShopRoute::Group group) {
  Api().SendShopInfo([group] { Ui().Open(ItemShopRoute{group}); });
}

void OfferLastSlot() {
  // The shop list is read inside the callback, when the answer has arrived. The first shop must
  // have at least one slot.
  Api().SendShopInfo([] { Ui().Open<UIBuyItemPopup>()->SetInfo((*Player().ShopList)[0]->SlotList.back()); });
}

void OfferTicket() {
  const auto ticket = MakeRef(protocol::ItemInfo{.ItemID = ItemID::ArenaTicket, .Count = 1});
  // Buy and Then are empty, so no purchase hangs on this offer.
  Ui().Open(BuyTicketRoute{.Ticket = ticket, .Price = 50, .Buy = {}, .Then = {}});
}

const RegisterSamples kSamples{
    Banner("", 0),
    Banner("normal", 1),
    Banner("halvenor", 2),
    Banner("voziv", 3),
    Banner("daruzed", 4),
    Banner("outlaws", 5),
    Banner("friends", 6),
    ShowAfter("show-1-sheet", 1, 0.2f),
    ShowAfter("show-2-flight", kTenDraws, 1.5f),
    ShowAfter("show-3-door", 1, 2.55f),
    ShowAfter("show-4-light", 1, 3.2f),
    ShowAfter("show-5-shadows", kTenDraws, 4.3f),
    ShowAfter("result-one", 1, 5.1f),
    ShowAfter("result-ten", kTenDraws, 6),
    {.Screen = UIType::kGachaPercentage, .Open = [] { PanelOfNormalBanner<UIGachaPanel>().OnClickPercent(); }},
    {.Screen = UIType::kPickupGachaInfo, .Open = [] { Ui().Open<UIPickupGachaInfoPopup>()->SetInfo(101); }},
    {.Screen = UIType::kInGameShop, .Open = [] { OpenItemShop(ItemShopRoute::Group::kTown); }},
    {.Screen = UIType::kInGameShop, .Variant = "guild", .Open = [] { OpenItemShop(ItemShopRoute::Group::kGuild); }},
    {.Screen = UIType::kBuyItem, .Open = OfferLastSlot},
    {.Screen = UIType::kBuyItem, .Variant = "ticket", .Open = OfferTicket},
};

}  // namespace
}  // namespace game
