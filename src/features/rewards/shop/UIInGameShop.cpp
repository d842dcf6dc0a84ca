/*
 * Runs the item shop: two groups of tabs, each tab a shop with its own currency, slots and
 * countdown. Choosing a group falls through to its first tab, and choosing a tab to ShowShop,
 * which finds the player's copy of that shop and keeps it in m_shopInfo. The slots, purchases and
 * paid refresh all work on that copy, so ShowShop must have found one before anything is bought.
 * Buying redraws the slots only, while a refresh looks the shop up anew.
 */
#include "features/rewards/shop/UIInGameShop.h"

#include <array>

#include "core/Format.h"
#include "core/Numbers.h"
#include "core/Records.h"
#include "features/rewards/shop/ShopGoods.h"
#include "features/rewards/shop/UIShopItem.h"
#include "gamedata/Data.h"
#include "gamedata/ShopRules.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "ui/widgets/UICurrency.h"
#include "ui/widgets/UIRemainTimeText.h"

namespace game {
namespace {

const RegisterClass<UIInGameShop> kClass;

using TabType = UIInGameShop::IngameShopToggleType;
using Group = UIInGameShop::GroupToggle;

struct Tab {
  int ShopID = 0;
  int Currency = 0;  // shown beside the player's cash
  Group In = Group::kTown;
  ContentLimitDataType Gate = ContentLimitDataType::kNone;  // the tab is hidden while this is locked
};

// By IngameShopToggleType.
constexpr std::array<Tab, 5> kTabs{{
    {11, ItemID::Gold, Group::kTown},
    {12, ItemID::DisMiss, Group::kTown},
    {13, ItemID::InstanceToken, Group::kTown, ContentLimitDataType::kInstanceDungeon},
    {14, ItemID::GlobalArenaToken, Group::kGuild},
    {15, ItemID::GuildToken, Group::kGuild},
}};

const Tab& At(TabType tab) { return kTabs.at(static_cast<std::size_t>(tab)); }

// A tab without a gate is open from the start; kNone is tested first so that it is never looked up
// as a lock.
bool IsUnlocked(const Tab& tab) { return tab.Gate == ContentLimitDataType::kNone || !IsLocked(tab.Gate); }

Row<ShopInfoData> DataOf(TabType tab) { return Data().ShopInfoDataStorage()->GetShopInfoData(At(tab).ShopID); }

std::string RefreshQuestion(TabType tab, int fee) {
  const std::string question = Texts().GetString("mn_nom_shop_12", fee);
  // The other tabs add a second, coloured paragraph to the question about the fee.
  if (tab == TabType::kItem) return question;
  return Format("{0}\n\n<color=#FFD200>{1}</color>", question, Texts().GetString("mn_nom_shop_15"));
}

}  // namespace

void UIInGameShop::Bind(Binder& b) {
  const int tabs = static_cast<int>(kTabs.size());
  b("m_rooms", m_rooms, 2)("m_onGroupToggles", m_onGroupToggles, 2);
  b("m_toggles", m_toggles, tabs)("m_onToggles", m_onToggles, tabs);
  b("m_currency", m_currency)("m_textTitle", m_textTitle)("m_emptyGo", m_emptyGo);
  b("m_saleGo", m_saleGo)("m_saleItem", m_saleItem)("m_textSale", m_textSale)("m_textSaleName", m_textSaleName);
  b("m_refreshGo", m_refreshGo)("m_textRemainTime", m_textRemainTime);
  b("m_content", m_content)("m_itemTemplate", m_itemTemplate);
  b.On("OnClickGroupToggle", &UIInGameShop::OnClickGroupToggle).On("OnClickToggle", &UIInGameShop::OnClickToggle);
  b.On("OnClickRefresh", &UIInGameShop::OnClickRefresh);
}

void UIInGameShop::Initialize() { Ui().Answer<ItemShopRoute>(*this, &UIInGameShop::ShowGroup); }

void UIInGameShop::Close() {
  // Close can also be called while the screen is not showing, and then there is no tap to answer.
  if (IsActive()) Accept();
  Screen::Close();
}

// --- Groups and tabs

void UIInGameShop::OnClickGroupToggle(GroupToggle group) {
  ShowOnly(m_rooms, static_cast<int>(group));
  ShowOnly(m_onGroupToggles, static_cast<int>(group));
  // A toggle shows only if its tab is in this group and unlocked. The instance token tab, for one,
  // stays hidden in the town group until its content opens.
  for (std::size_t i = 0; i < kTabs.size(); ++i) m_toggles[i]->SetActive(kTabs[i].In == group && IsUnlocked(kTabs[i]));
  // Goes on as if the group's first tab had been tapped, so that the tab, the currencies and the
  // slots match the new group.
  OnClickToggle(group == Group::kTown ? TabType::kItem : TabType::kGuild);
}

void UIInGameShop::OnClickToggle(IngameShopToggleType tab) {
  Accept(SoundType::sfx_UI_tab_change);
  // Stored before ShowShop, which reads the tab from here.
  m_tab = tab;
  ShowOnly(m_onToggles, static_cast<int>(tab));
  m_currency->SetInfo({At(tab).Currency, ItemID::Cash});
  ShowShop();
}

// --- The shop of the chosen tab

void UIInGameShop::ShowShop() {
  const auto data = DataOf(m_tab);
  const auto& shops = Player().ShopList;
  // Null when the design data lacks the shop, when no list has arrived, or when the list has no
  // such shop. The slots then show as empty and no countdown starts.
  m_shopInfo = data && shops ? FindBy(*shops, &protocol::ShopInfo::ShopID, data->ID) : nullptr;
  m_textTitle->SetText(data ? Texts().GetString(data->Title) : "");
  ShowSlots();
  // Stopped even when no shop was found, or the last tab's countdown would go on writing to the
  // label.
  m_countdown.Stop();
  if (m_shopInfo) m_countdown = Start(UIRemainTimeText::UpdateRemainTime(m_shopInfo->ExpireTime, m_textRemainTime));
}

// The first slot is the one on sale; the others fill the shelf.
void UIInGameShop::ShowSlots() {
  // This is a copy of the list, so taking out the sale slot below leaves the player's shop whole
  // for the next redraw. The slots themselves are shared with it.
  auto slots = m_shopInfo ? m_shopInfo->SlotList : List<Ref<protocol::ShopSlotInfo>>();
  m_emptyGo->SetActive(slots.empty());
  m_saleGo->SetActive(!slots.empty());
  m_refreshGo->SetActive(!slots.empty());
  if (!slots.empty()) {
    ShowSaleSlot(slots[0]);
    // Removed after it was shown above, so that it does not appear on the shelf a second time.
    // With 7 slots, 6 rows remain.
    slots.erase(slots.begin());
  }
  ShowRows(*m_content, m_itemTemplate, slots, [](UIShopItem& item, const auto& slot) { item.SetInfo(slot); });
}

void UIInGameShop::ShowSaleSlot(const Ref<protocol::ShopSlotInfo>& slot) {
  m_saleItem->SetInfo(slot);
  // The rate is a fraction: 0.3 is shown as 30, with a smaller percent sign.
  m_textSale->SetText(Format("{0}<size=13>%</size>", ToInt(slot->SaleRate * 100)));
  m_textSaleName->SetText(NameOfGoods(GoodsOf(*slot)));
}

// --- Paying

void UIInGameShop::OnBuyItem(const Ref<protocol::ShopSlotInfo>& slot, std::function<void()> onSuccess) {
  const auto onBought = [this, onSuccess](const RewardResult&) {
    // Drawn from m_shopInfo before the caller is told, so the shop is up to date when the popup
    // closes over it. The countdown runs on untouched.
    ShowSlots();
    onSuccess();
  };
  Api().SendShopBuy(m_shopInfo->ShopID, slot->Slot, Alive(this, onBought));
}

void UIInGameShop::OnClickRefresh() {
  Accept();
  const auto data = DataOf(m_tab);
  // The fee depends on how often this shop was refreshed before, so it is worked out at each tap.
  const Cost fee{data->RefreshCurrencyID, RefreshFee(*data, m_shopInfo->RefreshCount)};
  // The whole shop is shown again, not just its slots, because the expiry time has to be read
  // again for the countdown.
  const auto onRefreshed = Alive(this, [this] { ShowShop(); });
  const auto refresh = [shopID = data->ID, onRefreshed] { Api().RefreshShopInfo(shopID, onRefreshed); };
  // The request waits inside refresh, which is handed over with the fee and the question instead
  // of being called here.
  ConfirmSpendSaying(RefreshQuestion(m_tab, fee.Amount), fee, refresh, "ui_main_13");
}

}  // namespace game
