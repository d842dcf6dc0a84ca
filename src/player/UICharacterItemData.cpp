/*
 * Joins a character with its design row for display and, in a dungeon, with its play record as
 * well.
 */
#include "player/UICharacterItemData.h"

#include <utility>

#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "model/TempCharacterInfo.h"
#include "protocol/battle/InstanceDungeon.h"

namespace game {

UICharacterItemData::UICharacterItemData(Ref<game::TempCharacterInfo> characterInfo)
    : CharacterData(Data().CharacterDataStorage()->GetCharacterData(characterInfo->DataID())),
      TempCharacterInfo(std::move(characterInfo)) {}

UIInstanceCharacterItemData::UIInstanceCharacterItemData(Ref<game::TempCharacterInfo> characterInfo,
                                                         Ref<protocol::InstanceCharacterPlayInfo> playInfo)
    : UICharacterItemData(std::move(characterInfo)), InstanceCharacterPlayInfo(std::move(playInfo)) {}

}  // namespace game
