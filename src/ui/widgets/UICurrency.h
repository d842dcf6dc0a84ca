#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "core/Signal.h"
#include "ui/kit/Kit.h"

namespace game {

class UITooltipItem;

// What something costs against what the player holds, as a rich text: yellow when it can be paid, else red.
struct CostText {
  bool IsEnough = false;
  std::string Text;
};

// The bar with what the player holds of the few items that the present screen cares about. It follows the player's
// goods while it is shown, and lets a gain be seen.
class UICurrency : public Screen<UIType::kCurrency> {
 public:
  static constexpr const char* CurrencyEnableColor = "FFD200";
  static constexpr const char* CurrencyDisableColor = "FF502E";

  void Bind(Binder& b) override;
  void OnShow(bool first) override;
  void OnHide() override { m_changed.Disconnect(); }
  bool OnBackPressed() override { return false; }

  // Ids of ItemID, at most as many as the bar has room for.
  void SetInfo(List<int> itemIDs);
  void UpdateCurrency(bool isShowEffect);

  static const char* GetCurrencyColor(bool isEnable) { return isEnable ? CurrencyEnableColor : CurrencyDisableColor; }
  static CostText GetCurrencyString(int itemID, int needValue);
  // The same after the item's picture; nothing for no item or a need of 0.
  static std::optional<CostText> GetCurrencySpriteString(int itemID, int needValue);

 private:
  void ShowGain(std::size_t slot);

  List<Weak<Node>> m_slots;
  List<Weak<Image>> m_currenyImages;
  List<Weak<Label>> m_textCurrencyValues;
  List<Weak<UITooltipItem>> uITooltipItems;
  List<Weak<Image>> m_effects;
  List<std::int64_t> m_currencyValues;  // by slot, whichever item it showed
  List<int> m_itemIDs;
  Connection m_changed;
};

}  // namespace game
