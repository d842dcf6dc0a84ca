/*
 * Answers the model's questions by passing them on to the managers that hold the player's state.
 * Player() is used without a test, so the ClientDataManager must exist before the first question.
 * The dungeon and level sync managers may be absent, and their questions then get an empty or
 * default answer.
 */
#include "player/PlayerModelServices.h"

#include "player/ClientDataManager.h"
#include "player/InstanceDungeonManager.h"
#include "player/LevelSyncManager.h"

namespace game {
namespace {

// Null has two causes that callers need not tell apart: there is no dungeon manager, or it knows
// no recruit with this uid.
const CampCharacter* FindCampCharacter(std::string_view uid) {
  const auto run = InstanceDungeonManager::Instance();
  return run ? run->GetInstanceCampCharacterInfos(uid) : nullptr;
}

}  // namespace

List<Ref<Item>> PlayerModelServices::EquippedItems(std::string_view characterUid) const {
  return Player().GetEquipItem(characterUid);
}

Ref<TempCharacterInfo> PlayerModelServices::OwnedCharacter(std::string_view uid) const {
  return Player().GetCharacterInfo(uid);
}

BuffAmounts PlayerModelServices::CollectionBuffs() const { return Player().EncyclopediaBuffValueDict; }

BuffAmounts PlayerModelServices::FacilityBuffs(JobType job) const { return Player().GetFacilityBuffDict(job); }

int PlayerModelServices::SyncLevel() const {
  const auto sync = LevelSyncManager::Instance();
  // Without the manager the base class's own answer stands.
  return sync ? sync->SyncLevel : ModelServices::SyncLevel();
}

bool PlayerModelServices::IsCampCharacter(std::string_view uid) const { return FindCampCharacter(uid) != nullptr; }

List<Ref<Item>> PlayerModelServices::CampCharacterItems(std::string_view uid) const {
  const CampCharacter* character = FindCampCharacter(uid);
  return character ? character->Equipment : List<Ref<Item>>();
}

BuffAmounts PlayerModelServices::DungeonItemBuffs(const CharacterData& character, int line) const {
  const auto run = InstanceDungeonManager::Instance();
  return run ? run->GetInstanceDungeonItemBuffDict(&character, line) : BuffAmounts();
}

}  // namespace game
