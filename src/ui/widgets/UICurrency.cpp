/*
 * Keeps a row of slots in step with m_itemIDs: slot i shows the picture, tooltip and amount of the
 * item at index i. SetInfo() chooses the items, and UpdateCurrency() reads the amounts held and
 * compares them with those of the pass before to find a gain. The signal connected in OnShow()
 * drives it until OnHide(). The static functions at the end build cost texts and use none of this
 * state.
 */
#include "ui/widgets/UICurrency.h"

#include <utility>

#include "core/Format.h"
#include "player/ClientDataManager.h"
#include "shell/SpriteManager.h"
#include "ui/messages/UITooltipItem.h"
#include "ui/widgets/Amounts.h"

namespace game {
namespace {

const RegisterClass<UICurrency> kClass;

}  // namespace

void UICurrency::Bind(Binder& b) {
  b("m_slots", m_slots)("m_currencyImages", m_currencyImages)("m_textCurrencyValues", m_textCurrencyValues);
  b("m_uiTooltipItems", m_uiTooltipItems)("m_effects", m_effects);
}

void UICurrency::OnShow(bool) {
  for (const auto& effect : m_effects) effect->Hide();
  // The bar does not listen while it is hidden, so it reads the amounts anew, without an effect
  // for what changed meanwhile.
  UpdateCurrency(false);
  m_changed = Player().CurrencyChanged.Connect([this](bool isShowEffect) { UpdateCurrency(isShowEffect); });
}

void UICurrency::SetInfo(List<int> itemIDs) {
  m_itemIDs = std::move(itemIDs);
  for (std::size_t i = 0; i < m_slots.size(); ++i) {
    m_slots[i]->SetActive(i < m_itemIDs.size());
    if (i >= m_itemIDs.size()) continue;
    m_currencyImages[i]->SetPicture(Sprites().GetItemSmallSprite(m_itemIDs[i]));
    m_uiTooltipItems[i]->SetItemID(m_itemIDs[i]);
  }
  // Replaces the amounts of the former items without an effect, so that the next gain is measured
  // against the same item.
  UpdateCurrency(false);
}

void UICurrency::UpdateCurrency(bool isShowEffect) {
  // Grows but never shrinks, so a slot that falls out of use keeps its old amount.
  m_currencyValues.resize(std::max(m_currencyValues.size(), m_itemIDs.size()));
  for (std::size_t i = 0; i < m_itemIDs.size(); ++i) {
    const std::int64_t held = Player().GetItemCount(m_itemIDs[i]);
    // Stored on every pass, with or without an effect. Going from 100 to 150 is a gain; from 150
    // to 120 only the text changes.
    const std::int64_t before = std::exchange(m_currencyValues[i], held);
    if (isShowEffect && IsVisible() && before < held) ShowGain(i);
    m_textCurrencyValues[i]->SetText(AmountText(m_itemIDs[i], held));
  }
}

void UICurrency::ShowGain(std::size_t slot) {
  m_effects[slot]->SetPicture(m_currencyImages[slot]->PictureName());
  m_effects[slot]->Hide();  // so that an effect that still plays starts anew
  m_effects[slot]->Show();
  if (m_itemIDs[slot] == ItemID::Gold) PlaySound(SoundType::sfx_UI_money_coin);
  if (m_itemIDs[slot] == ItemID::Cash) PlaySound(SoundType::sfx_UI_money_diamond);
}

// --- What something costs

CostText UICurrency::GetCurrencyString(int itemID, int needValue) {
  const std::int64_t held = Player().GetItemCount(itemID);
  // Holding exactly the needed amount is enough.
  const bool isEnough = held >= needValue;
  return {isEnough, Format("<color=#{0}>{1}</color>/{2}", GetCurrencyColor(isEnough), AmountText(itemID, held),
                           AmountText(itemID, needValue))};
}

std::optional<CostText> UICurrency::GetCurrencySpriteString(int itemID, int needValue) {
  if (itemID == ItemID::None || needValue == 0) return std::nullopt;
  CostText cost = GetCurrencyString(itemID, needValue);
  cost.Text = Format("<sprite name=\"{0}\">{1}", itemID, cost.Text);
  return cost;
}

}  // namespace game
