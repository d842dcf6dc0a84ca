/*
 * Turns a stage monster's equipment ids into item records, one piece per id with index and grade
 * from its row, and appends them to what the participant already holds: a second call would list
 * them twice.
 */
#include "battle/BattleParticipant.h"

#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/ItemData.h"
#include "gamedata/tables/StageMonsterData.h"

namespace game::battle {

void BattleParticipant::CreateEquipItemInfosForMonster(const LogicDataManager& data, const StageMonsterData& monster) {
  for (const int itemId : monster.EquipmentIDs()) {
    const auto row = data.ItemDataStorage()->GetItemData(itemId);
    if (!row) continue;
    auto equipment = MakeRef(protocol::EquipmentInfo{.DataID = row->Index, .Grade = row->ItemGrade});
    EquipItemInfos.push_back(
        MakeRef(protocol::ItemInfo{.ItemID = row->Index, .Count = 1, .Equipment = std::move(equipment)}));
  }
}

}  // namespace game::battle
