/*
 * Wraps an item record together with its table row, and works out the power, the buffs and the
 * list order of a piece. Equipment values are read from and written to the shared record; for a
 * stack the getters give defaults and the setters do nothing. CombatPower and BuffValueDict are
 * cached results that change only when CalculateCombatPower runs, so it must follow a change of
 * grade or strengthening. Equipping instead marks the affected characters stale, and they
 * recalculate when next asked.
 */
#include "model/Item.h"

#include <tuple>

#include "core/Log.h"
#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/ItemData.h"
#include "gamedata/tables/ItemStrengthenData.h"
#include "model/Order.h"
#include "model/TempCharacterInfo.h"

namespace game {
Item::Item(Ref<protocol::ItemInfo> itemInfo, const LogicDataManager& data)
    : LogicData(data.ItemDataStorage()->GetItemData(itemInfo->ItemID)), ItemInfo(std::move(itemInfo)), m_data(data) {}

const std::string& Item::UID() const {
  // Static, because the function returns a reference that must outlive the call.
  static const std::string kNone;
  return ItemInfo->Equipment ? ItemInfo->Equipment->UID.Str() : kNone;
}

int Item::ItemGrade() const {
  if (ItemInfo->Equipment) return ItemInfo->Equipment->Grade;
  return LogicData ? LogicData->ItemGrade : 0;
}

void Item::SetItemGrade(int grade) {
  if (ItemInfo->Equipment) ItemInfo->Equipment->Grade = grade;
}

int Item::Strengthen() const { return ItemInfo->Equipment ? ItemInfo->Equipment->Strengthen : 0; }

void Item::SetStrengthen(int strengthen) {
  if (ItemInfo->Equipment) ItemInfo->Equipment->Strengthen = strengthen;
}

protocol::EquipmentQuality Item::Quality() const {
  return ItemInfo->Equipment ? ItemInfo->Equipment->Quality : protocol::EquipmentQuality::Low;
}

// Each quality of a piece has its own status row; a stack counts as Low.
int Item::StatusKey() const {
  if (!LogicData) return 0;
  switch (Quality()) {
    case protocol::EquipmentQuality::Low: return LogicData->ItemStatusID1;
    case protocol::EquipmentQuality::Mid: return LogicData->ItemStatusID2;
    case protocol::EquipmentQuality::High: return LogicData->ItemStatusID3;
  }
  return 0;
}

bool Item::IsEquipped() const { return ItemInfo->Equipment && !ItemInfo->Equipment->EquipedCharacterUID.IsEmpty(); }

Row<ItemStrengthenData> Item::NextStrengthen() const {
  return m_data.ItemStrengthenDataStorage()->GetItemStrengthenData(ItemGrade(), Strengthen() + 1);
}

void Item::CalculateCombatPower() {
  if (!LogicData) return;
  try {
    CombatPower = m_data.CalculateItemCombatPowerAndUpdateBuffValueDict(*ItemInfo, BuffValueDict);
  } catch (const AbsentError& error) {
    // Broken tables: the row names a status or a buff that is not there.
    LogWarning("item " + std::to_string(ItemID()) + " counts as nothing: " + error.what());
    // The calculation may have stopped halfway, so both results are cleared together.
    CombatPower = 0;
    BuffValueDict = {};
  }
}

void Item::SetEquipCharacterUID(const std::string& characterUID) {
  if (!ItemInfo->Equipment) return;
  Text& wearer = ItemInfo->Equipment->EquipedCharacterUID;
  // The previous wearer must be looked up before the uid is overwritten, or his power would go on
  // counting the piece.
  const auto before = Model().OwnedCharacter(wearer);
  if (before) before->MarkCombatPowerStale();
  wearer = characterUID;
  if (characterUID.empty()) return;
  const auto character = Model().OwnedCharacter(characterUID);
  if (!character) return LogError("character to equip not found, characterUID : " + characterUID);
  character->MarkCombatPowerStale();
}

int Item::IsCompareItem(const Item& a, const Item& b) {
  const auto key = [](const Item& item) { return std::tuple(item.ItemGrade(), item.Strengthen(), item.CombatPower); };
  const int order = HigherFirst(key(a), key(b));
  // The uid breaks ties between equal pieces, which keeps their order the same from one sort to
  // the next. Two stacks that tie have empty uids and compare as equal.
  return order != 0 ? order : a.UID().compare(b.UID());
}

}  // namespace game
