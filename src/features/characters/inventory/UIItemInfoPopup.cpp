/*
 * Describes one item and, for a usable item from the bag, lets the player choose how often to use
 * it. SetInfo fills the texts and decides on the use panel; the buttons and the slider all go
 * through SetUses, which limits the number and redraws everything that depends on it. The player
 * chooses uses, while the server is sent items: CountToUse converts one into the other. After the
 * answer the popup closes and the inventory shows the reward.
 */
#include "features/characters/inventory/UIItemInfoPopup.h"

#include <algorithm>
#include <cmath>

#include "core/Format.h"
#include "core/Numbers.h"
#include "engine/Input.h"
#include "features/characters/inventory/Inventory.h"
#include "features/characters/inventory/UIInventory.h"
#include "gamedata/tables/ItemData.h"
#include "model/ItemUse.h"
#include "net/api/HalvenorNetworkManager.h"
#include "shell/SpriteManager.h"
#include "ui/widgets/UIItemIcon.h"

namespace game {
namespace {

const RegisterClass<UIItemInfoPopup> kClass;

using Category = ItemData::MainCategoryType;

}  // namespace

void UIItemInfoPopup::Bind(Binder& b) {
  b("m_itemIcon", m_itemIcon)("m_textTitle", m_textTitle)("m_textType", m_textType);
  b("m_textDescription", m_textDescription)("m_usePanelGo", m_usePanelGo)("m_slider", m_slider);
  b("m_textUseCount", m_textUseCount)("m_getItemGo", m_getItemGo)("m_textGetItemText", m_textGetItemText);
  b.On("OnClickPlus", &UIItemInfoPopup::OnClickPlus).On("OnClickMinus", &UIItemInfoPopup::OnClickMinus);
  b.On("OnChangeValue", &UIItemInfoPopup::OnChangeValue).On("OnClickUse", &UIItemInfoPopup::OnClickUse);
}

void UIItemInfoPopup::Initialize() { Ui().Answer<ItemInfoRoute>(*this, &UIItemInfoPopup::SetInfo); }

void UIItemInfoPopup::SetInfo(const ItemInfoRoute& route) {
  m_item = route.Item;
  const ItemData& row = *m_item->LogicData;
  const bool isUsable = row.MainCategory == Category::UseItem;
  m_itemIcon->Setup(m_item);
  m_textTitle->SetText(Texts().GetItemName(m_item->LogicData));
  // Other categories get the default colour explicitly, as the label may still carry the grade
  // colour of an item shown before.
  m_textTitle->SetTint(row.MainCategory == Category::Equipment ? SpriteManager::GetGradeTextColor(row.ItemGrade)
                                                               : Color());
  m_textType->SetText(Texts().GetString(isUsable ? "mn_inventory_04" : "mn_inventory_05"));
  m_textDescription->SetText(UIItemIcon::DescriptionOf(row));
  // Both conditions count: the same usable item opened from another place is described without the
  // use panel.
  const bool canUse = isUsable && route.From == ItemInfoRoute::Place::kBag;
  canUse ? ShowUsePanel() : m_usePanelGo->Hide();
}

// --- How many to use

void UIItemInfoPopup::ShowUsePanel() {
  const bool isVoucher = m_item->LogicData->UseType == ItemData::ItemUseType::kIdleReward;
  m_useResultUnit = isVoucher ? VoucherReward(*m_item->LogicData) : 0;
  m_usePanelGo->Show();
  // SetUses reads this node's state to decide whether to write the reward text, so it must be set
  // before the call below, as must the slider's range.
  m_getItemGo->SetActive(isVoucher);
  m_slider->SetRange(0, static_cast<float>(MaxUses(*m_item)));
  SetUses(MaxUses(*m_item));
}

void UIItemInfoPopup::SetUses(std::int64_t uses) {
  // Plus and minus pass their result unchecked and rely on this limit: minus at 0 stays at 0, plus
  // at the maximum stays there.
  m_uses = std::clamp<std::int64_t>(uses, 0, MaxUses(*m_item));
  // Setting the slider must not come back through OnChangeValue, which would replace the exact
  // number by the slider's rounded one.
  m_slider->SetSilently(static_cast<float>(m_uses));
  m_textUseCount->SetText(Format("{0}/{1}", ToFormatString(CountToUse()), ToFormatString(m_item->Count())));
  if (!m_getItemGo->IsActive()) return;
  m_textGetItemText->SetText(
      Format("<sprite name=\"{0}\">{1}", m_item->LogicData->UseParam1, ToFormatString(CountToUse() * m_useResultUnit)));
}

// One use can take several items. With a UseCount of 10, three uses take 30 items; if a unit pays
// 5, the text promises 150.
std::int64_t UIItemInfoPopup::CountToUse() const { return m_uses * m_item->LogicData->UseCount; }

void UIItemInfoPopup::OnClickPlus() {
  Accept();
  SetUses(m_uses + 1);
}

void UIItemInfoPopup::OnClickMinus() {
  Accept();
  SetUses(m_uses - 1);
}

// The slider's end means all, even where its float is a little less than that number.
void UIItemInfoPopup::OnChangeValue(float value) {
  // A float has 24 bits of precision, so a maximum of 16777217 becomes 16777216 on the slider.
  // Rounding alone would leave the last use out of its reach.
  SetUses(value >= m_slider->Max() ? MaxUses(*m_item) : std::llround(value));
}

// --- Using

void UIItemInfoPopup::OnClickUse() {
  Accept();
  // Nothing is sent for zero uses; the popup stays open with a message.
  if (m_uses == 0) return Ui().ShowToastMessage("ui_main_50");
  Api().SendItemUse(m_item->ItemID(), static_cast<int>(CountToUse()),
                    Alive(this, [this](const RewardResult& reward) { OnUsed(reward); }));
}

void UIItemInfoPopup::OnUsed(const Ref<protocol::RewardResultInfo>& reward) {
  Close();
  UIInventory& inventory = *Ui().Get<UIInventory>();
  // Redraws the grid before the reward appears over it, so a used-up item is already gone from
  // view.
  inventory.UpdateCurrentItems();
  inventory.ShowReward(reward);
  if (m_getItemGo->IsActive()) engine::Input::Create().SpareDoubleTap();  // the player knows already what comes
}

}  // namespace game
