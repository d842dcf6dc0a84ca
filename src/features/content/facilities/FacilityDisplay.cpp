/*
 * Turns facility types, levels, perks and fees into the texts and pictures on show. The functions
 * keep no state: they build a text key, a sprite name or size and colour tags from their
 * arguments.
 */
#include "features/content/facilities/FacilityDisplay.h"

#include "core/Format.h"
#include "shell/SpriteManager.h"
#include "ui/widgets/UINeedCurrencyBar.h"

namespace game {

std::string FacilityName(FacilityType type) {
  // The zero is a fixed part of the key: type 2 gives "mn_facility_02", and a type of 10 would
  // give "mn_facility_010".
  return Texts().GetString(Format("mn_facility_0{0}", static_cast<int>(type)));
}

std::string FacilityDescription(FacilityType type) {
  return Texts().GetString(Format("mn_facility_desc_0{0}", static_cast<int>(type)));
}

std::string FacilityPicture(FacilityType type) { return Sprites().Get("FacilityTypeSprite", static_cast<int>(type)); }

std::string FacilityActionText(int level) {
  return Texts().GetString(level == 0 ? "mn_facility_popup_05" : "mn_facility_popup_06");
}

std::string FacilityLevelText(int level, int prefixSize) {
  // The tag closes before the level, so only the prefix takes prefixSize.
  return Format("<size={0}>{1}</size>{2}", prefixSize, Texts().Lv(), level);
}

std::string MaxString() { return Format("<color=#42FF00>({0})</color>", Texts().GetString("mn_chr_Enc_08")); }

std::string PerkPercentText(const Perk& perk) { return Format("{0}%", perk.Percent()); }

std::string PerkPicture(const Perk& perk) {
  // A farm perk shows the item it raises. Other perks use their row's icon and so need a row in
  // the table.
  return perk.Facility == FacilityType::Farm ? Sprites().GetItemSprite(perk.RaisedItem()) : perk.PerkData()->PerkIcon;
}

std::string PerkRefusalText(const Perk& perk) {
  return Texts().GetString(perk.LevelUpRefusal(), FacilityName(perk.Facility));
}

void ShowFees(UINeedCurrencyBar& bar, const Fees& fees) {
  const auto textOf = [](Cost fee) { return UICurrency::GetCurrencySpriteString(fee.ItemID, fee.Amount); };
  // Shows the first two fees and leaves the bar's third place empty.
  bar.SetInfo(textOf(fees[0]), textOf(fees[1]), std::nullopt);
}

}  // namespace game
