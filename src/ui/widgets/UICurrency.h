#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "core/Signal.h"
#include "ui/kit/Kit.h"

namespace game {

class UITooltipItem;

// "held/needed" as a rich text. The amount held is yellow when it is enough, else red.
struct CostText {
  bool IsEnough = false;
  std::string Text;
};

// The bar that shows how much the player holds of a few items, which the current screen chooses. While it is shown it
// refreshes at Player().CurrencyChanged, and can animate a gain.
class UICurrency : public Screen<UIType::kCurrency> {
 public:
  static constexpr const char* CurrencyEnableColor = "FFD200";
  static constexpr const char* CurrencyDisableColor = "FF502E";

  void Bind(Binder& b) override;
  void OnShow(bool first) override;
  void OnHide() override { m_changed.Disconnect(); }
  bool OnBackPressed() override { return false; }

  // Chooses the items to show, at most as many as the look has slots.
  void SetInfo(List<int> itemIDs);
  void UpdateCurrency(bool isShowEffect);

  static const char* GetCurrencyColor(bool isEnable) { return isEnable ? CurrencyEnableColor : CurrencyDisableColor; }
  static CostText GetCurrencyString(int itemID, int needValue);
  // Like GetCurrencyString(), with the item's picture in front. Returns nothing when itemID or needValue is 0.
  static std::optional<CostText> GetCurrencySpriteString(int itemID, int needValue);

 private:
  void ShowGain(std::size_t slot);

  List<Weak<Node>> m_slots;
  List<Weak<Image>> m_currencyImages;
  List<Weak<Label>> m_textCurrencyValues;
  List<Weak<UITooltipItem>> m_uiTooltipItems;
  List<Weak<Image>> m_effects;
  List<std::int64_t> m_currencyValues;  // the amount last shown in each slot, to notice a gain
  List<int> m_itemIDs;
  Connection m_changed;
};

}  // namespace game
