/*
 * Presents one character shop and runs its draws. OnGachaPanel stores the shop with its two design
 * rows, which the later steps read, and then fills pictures, texts, countdowns and prices.
 * UpdateGachaProfile redraws what depends on the player's holdings and also writes to the result
 * panel, so SetResultPanel has to be called before the first shop is shown. A draw checks roster
 * and price, may ask for consent, sends its request and ends in ShowResult, which hands the reward
 * to the result panel.
 */
#include "features/rewards/summon/UIGachaPanel.h"

#include "core/Format.h"
#include "core/RandomUtility.h"
#include "core/TimeUtility.h"
#include "features/rewards/events/EventRules.h"
#include "features/rewards/shop/UIShopPrice.h"
#include "features/rewards/summon/UIGachaMileage.h"
#include "features/rewards/summon/UIGachaPercentagePopup.h"
#include "features/rewards/summon/UIGachaResultPanel.h"
#include "features/rewards/summon/UIShop.h"
#include "gamedata/Data.h"
#include "net/api/HalvenorNetworkManager.h"
#include "net/client/ErrorPolicy.h"
#include "player/ClientDataManager.h"
#include "protocol/growth/Encyclopedia.h"
#include "ui/frame/UIMain.h"
#include "ui/services/ADManager.h"
#include "ui/widgets/UICharacterItem.h"
#include "ui/widgets/UINoticeGachaTen.h"
#include "ui/widgets/UIRemainTimeText.h"

namespace game {
namespace {

const RegisterClass<UIGachaPanel> kClass;

// One free place is enough, also for ten draws.
bool OfferRoomIfRosterIsFull() {
  // With 50 places, 49 characters pass and 50 open the screen that expands the roster. True tells
  // the caller to give up the draw.
  if (std::ssize(Player().TempCharacterInfos) < Player().CharacterInven) return false;
  Ui().Open(UIType::kCharacterSlotExpand);
  return true;
}

}  // namespace

List<int> UIGachaPanel::Currencies() {
  return {ItemID::Cash, ItemID::CharacterShopTicket, ItemID::RealmCharacterShopTicket, ItemID::FriendPoint};
}

void UIGachaPanel::Bind(Binder& b) {
  b("m_imageBackground", m_imageBackground)("m_imageTable", m_imageTable)("m_imagePanel", m_imagePanel);
  b("m_imagePickup", m_imagePickup)("m_hosts", m_hosts)("m_bubbleGo", m_bubbleGo)("m_textBubble", m_textBubble);
  b("m_textTitle", m_textTitle)("m_textDesc", m_textDesc)("m_mileage", m_mileage);
  b("m_bonusGo", m_bonusGo)("m_bonusContent", m_bonusContent)("m_bonusTemplate", m_bonusTemplate);
  b("m_remainTimeGo", m_remainTimeGo)("m_textRemainTime", m_textRemainTime);
  b("m_priceOne", m_priceOne)("m_priceTen", m_priceTen)("m_noticeTen", m_noticeTen);
  b("m_adGo", m_adGo)("m_buttonAD", m_buttonAD)("m_disableADGo", m_disableADGo)("m_textADTime", m_textADTime);
  b.On("OnClickGachaOne", &UIGachaPanel::OnClickGachaOne).On("OnCLickGachaTen", &UIGachaPanel::OnCLickGachaTen);
  b.On("OnClickPercent", &UIGachaPanel::OnClickPercent);
}

// Prices also change without a draw: a mileage box gives tickets, and a larger roster costs cash.
void UIGachaPanel::OnShow(bool) {
  // OnHide cuts this connection, so a hidden panel does not redraw its prices.
  m_currencyChanged = Player().CurrencyChanged.Connect([this](bool) { UpdateGachaProfile(); });
}

void UIGachaPanel::SetResultPanel(Weak<UIGachaResultPanel> resultPanel) {
  m_resultPanel = std::move(resultPanel);
  // Further draws from the result panel enter through DrawAndPay, so they pass the same checks of
  // roster, price and consent as the first one.
  m_resultPanel->OnDrawMore = Alive(this, [this](int draws) { DrawAndPay(draws); });
}

// --- Showing a shop

void UIGachaPanel::OnGachaPanel(Ref<protocol::CharacterShopInfo> shop) {
  // The shop and its rows are stored before Show, because OnShow connects a handler that reads
  // them as soon as the currency changes.
  m_characterShopInfo = std::move(shop);
  m_characterShopData = Data().CharacterShopDataStorage()->GetCharacterShopData(m_characterShopInfo->CharacterShopID);
  m_shopInfoData = Data().ShopInfoDataStorage()->GetShopInfoData(m_characterShopInfo->CharacterShopID);
  Show();
  ShowPictures();
  ShowTexts();
  ShowBonusCharacters();
  StartShopCountdown();
  UpdateGachaProfile();
  m_mileage->SetInfo(m_characterShopData, IsPickupShop(*m_shopInfoData));
}

// The pictures are the sets "gacha-1" to "gacha-6" and "gacha-pickup". A shop without its own has the normal shop's.
void UIGachaPanel::ShowPictures() {
  const bool isPickup = IsPickupShop(*m_shopInfoData);
  const int id = m_characterShopData->ID;
  // Shop IDs start at 1 and the hosts at index 0: shop 3 shows host 2. With six hosts, an ID of 9
  // falls back to the normal shop.
  const int shownID = id >= 1 && id <= std::ssize(m_hosts) ? id : CharacterShopType::kNormal;
  const std::string set = isPickup ? "gacha-pickup" : Format("gacha-{0}", shownID);
  m_imageBackground->SetPicture(set + "/back");
  m_imageTable->SetPicture(set + "/table");
  m_imagePanel->SetPicture(set + "/panel");
  // The index -1 matches no host, which leaves the place to the pickup picture.
  ShowOnly(m_hosts, isPickup ? -1 : shownID - 1);
  m_imagePickup->SetActive(isPickup);
  if (isPickup) m_imagePickup->SetPicture(Format("gacha_shop_img_pickup_{0}", m_characterShopData->PickupCharacterID));
}

void UIGachaPanel::ShowTexts() {
  const ShopInfoData& shop = *m_shopInfoData;
  // The name is passed for every shop; where the pickup ID has no row, it is an empty text.
  m_textTitle->SetText(Texts().GetString(shop.Title, CharacterNameOf(m_characterShopData->PickupCharacterID)));
  m_textDesc->SetText(Texts().GetString(shop.SubTitle, m_characterShopData->MinCount));
  // The test for an empty list also protects the random choice below, which needs a line to choose
  // from.
  const bool speaks = !IsPickupShop(shop) && !shop.DescLst.empty();
  m_bubbleGo->SetActive(speaks);
  if (speaks) m_textBubble->SetText(Texts().GetString(RandomUtility::GenerateProbResult(shop.DescLst)));
}

void UIGachaPanel::ShowBonusCharacters() {
  const auto& bonus = m_characterShopInfo->BonusInfo;
  // Missing bonus information is treated like an empty list, and the block is hidden.
  const auto characterIDs = bonus ? bonus->BonusCharacterList : List<std::int32_t>();
  m_bonusGo->SetActive(!characterIDs.empty());
  ShowRows(*m_bonusContent, m_bonusTemplate, characterIDs,
           [](UICharacterItem& icon, int characterID) { icon.Setup(DesignCharacter(characterID), false); });
}

void UIGachaPanel::StartShopCountdown() {
  // The countdown of the shop shown before writes to the same label. It is stopped ahead of the
  // early return, so that it also ends on a change to the normal or the friend shop.
  m_shopCountdown.Stop();
  m_remainTimeGo->Hide();
  const int id = m_characterShopData->ID;
  if (id == CharacterShopType::kNormal || id == CharacterShopType::kFriend) return;
  m_shopCountdown = Start(IsPickupShop(*m_shopInfoData) ? CountDownPickupShop() : CountDownLimitedShop());
}

// A pickup shop whose design data sets no real end is offered for one period after another by the server.
Task UIGachaPanel::CountDownPickupShop() {
  // This is no coroutine itself: it shows the timer at once and returns the task that
  // UpdateRemainTime makes.
  const DateTime end = m_characterShopData->EndTime;
  m_remainTimeGo->Show();
  return UIRemainTimeText::UpdateRemainTime(EndsSoon(end) ? end : m_characterShopInfo->ExpireTime, m_textRemainTime);
}

// The list of shops is kept until the next login, so the end of a limited shop leads there.
Task UIGachaPanel::CountDownLimitedShop() {
  // Leaving here keeps the timer hidden, as StartShopCountdown left it.
  if (!EndsSoon(m_characterShopInfo->ExpireTime)) co_return;
  // The time left is measured against the server's clock in each round. Taking off one second per
  // round would let the small delays of the waits add up.
  const auto timeLeft = [end = m_characterShopInfo->ExpireTime] { return end - TimeUtility::ServerBaseUtcNow(); };
  m_remainTimeGo->Show();
  for (TimeSpan left = timeLeft(); left > TimeSpan(); left = timeLeft()) {
    // Hours are not wrapped at 24: a day, 2 hours, 3 minutes and 4 seconds read 26:03:04.
    m_textRemainTime->SetText(
        Format("{0:D2}:{1:D2}:{2:D2}", left.TotalHours(), left.TotalMinutes() % 60, left.TotalSeconds() % 60));
    co_await Seconds(1);
  }
  // The last wait can pass the end, so the loop may stop without having shown zero.
  m_textRemainTime->SetText(UIRemainTimeText::Text(TimeSpan()));
  ErrorPolicy::ResetRefreshDailyTime();
}

// --- Prices and badges

DrawPrice UIGachaPanel::PriceOf(int draws) const {
  // The price is worked out from the tickets held at the moment of the call, so the buttons and a
  // later tap each get a fresh one.
  return PriceOfDraws(*m_characterShopData, draws, Player().GetItemCount(m_characterShopData->SubCurrencyID));
}

void UIGachaPanel::UpdateGachaProfile() {
  // The two prices can differ in currency: at one ticket a draw and 5 held, one draw costs a
  // ticket and ten cost the shop's currency.
  const Cost one = PriceOf(1).Pay;
  const Cost ten = PriceOf(kTenDraws).Pay;
  m_priceOne->SetInfo(one);
  m_priceTen->SetInfo(ten);
  m_resultPanel->SetPrices(one, ten);
  ShowAdvertButton();

  m_noticeTen->SetInfo(m_characterShopData->ID, false);
  m_noticeTen->UpdateAllNotices();
  Ui().Get<UIShop>()->UdpateNotices();
  Ui().Get<UIMain>()->UpdateNotice(BottomToggleType::kShop);
}

void UIGachaPanel::ShowAdvertButton() {
  // An older advert countdown would go on writing its time to the label, even for a shop that was
  // left.
  m_adCountdown.Stop();
  const auto advert = DrawAdvertType(*m_shopInfoData);
  m_adGo->SetActive(advert.has_value());
  if (!advert) return;
  const bool isViewable = Player().IsAdViewable(*advert);
  ShowTwin(m_buttonAD, m_disableADGo, isViewable);
  if (isViewable) return;
  // The callback leads back here through UpdateGachaProfile, where it is tested anew whether the
  // advert can be watched.
  m_adCountdown = Start(
      UIRemainTimeText::UpdateRemainTime(NextAdvertTime(*advert), m_textADTime, [this] { UpdateGachaProfile(); }));
}

void UIGachaPanel::OnClickPercent() {
  Accept();
  const auto characters = DrawableCharacters(Data(), *m_characterShopData, *Player().EncyclopediaInfo);
  Ui().Open<UIGachaPercentagePopup>()->SetInfo(characters);
}

// --- Drawing

void UIGachaPanel::OnClickGachaOne(bool isAD) { isAD ? DrawForAdvert() : DrawAndPay(1); }

void UIGachaPanel::DrawAndPay(int draws) {
  // The roster comes first, so a player without room is led to the expansion even if the price is
  // also too high.
  if (OfferRoomIfRosterIsFull()) return;
  const Cost price = PriceOf(draws).Pay;
  if (!CanPay(price)) return Refuse("mn_nom_shop_09");
  Accept();
  // Only cash needs consent; a draw paid with anything else is sent at once.
  if (price.ItemID != ItemID::Cash) return Draw(draws);
  ConfirmSpendSaying(Texts().GetString("ui_gacha_confirm", Texts().GetItemIDString(price.ItemID), price.Amount), price,
                     Alive(this, [this, draws] { Draw(draws); }), draws == kTenDraws ? "ui_gacha_ten" : "ui_gacha_one");
}

void UIGachaPanel::Draw(int draws) {
  const auto onDrawn = [this, draws](const RewardResult& reward) { ShowResult(reward, draws); };
  // The request carries a flag for ten draws and not the number, so any other count is sent like a
  // single draw.
  Api().SendCharacterShopBuy(m_characterShopData->ID, false, draws == kTenDraws, PriceOf(draws).BuyType,
                             Alive(this, onDrawn));
}

void UIGachaPanel::DrawForAdvert() {
  if (OfferRoomIfRosterIsFull()) return;
  Accept();
  const auto onDrawn = Alive(this, [this](const RewardResult& reward) { ShowResult(reward, 1); });
  // Shop and buy type are copied before the video starts. The panel may show another shop by its
  // end, and the draw still belongs to the one whose advert was chosen.
  const auto onWatched = [shopID = m_characterShopData->ID, buyType = PriceOf(1).BuyType, onDrawn] {
    Api().SendCharacterShopBuy(shopID, true, false, buyType, onDrawn);
  };
  // ShowAdvertButton hides the advert button where the shop has no advert type, so value() finds
  // one here.
  Ads().ShowRewardBasedVideoAd(DrawAdvertType(*m_shopInfoData).value(), Alive(this, onWatched));
}

void UIGachaPanel::ShowResult(const Ref<protocol::RewardResultInfo>& reward, int draws) {
  if (!IsVisible()) return;  // the screen was closed while the request was on its way
  // Prices and mileage are renewed before the show, because UpdateGachaProfile also sets the
  // prices on the result panel's own buttons.
  UpdateGachaProfile();
  m_mileage->UpdateMileageData();
  // A reply without a reward is played as an empty result, in which no card is filled.
  m_resultPanel->Play(reward ? *reward : protocol::RewardResultInfo(), draws);
}

}  // namespace game
