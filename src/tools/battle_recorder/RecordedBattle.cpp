/*
 * Plays a battle and returns two logs of it: what the server knew beforehand and what the client
 * reports afterwards. The constructor settles type, stage and party index, Play draws the sides,
 * fights and writes the report, and Party fills a side for the manager and the server's record of
 * it from the same draws. The two must agree, so whatever strengthens a side also has to find its
 * way into its record.
 */
#include "tools/battle_recorder/RecordedBattle.h"

#include <string>

#include "battle/SynergyBuffs.h"
#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/StageInfoData.h"
#include "gamedata/tables/StageMonsterData.h"

namespace game::battle {

using protocol::PlayLogUserInfo;

RecordedBattle::RecordedBattle(const LogicDataManager& data, protocol::PlayType type, int stageId, int number)
    : m_data(data), m_draws(number), m_server(MakeRef<protocol::PlayLogInfo>()) {
  m_server->PlayUID = "play " + std::to_string(number);
  m_server->Seed = number;
  m_server->Type = type;
  m_server->Stage = stageId;
  // StageInfo() reads the stage id from the server's record, so this has to come after the id is
  // stored. Without a row the battle counts as having one party; with two, the index drawn below
  // is 0 or 1.
  const auto stage = StageInfo();
  const int parties = stage ? stage->PartyCount : 1;
  m_server->TypeID = m_draws.Draw(0, parties - 1);
}

protocol::ValidationLogInfo RecordedBattle::Play() {
  m_server->Player = MakeRef<PlayLogUserInfo>();
  BattleSetUp setUp{.Left = Party(m_server->Player), .IsStage = !IsArena()};
  // Only an arena has a second player to record. For other types the right side of the set-up
  // stays as it is by default.
  if (IsArena()) {
    m_server->Enemy = MakeRef<PlayLogUserInfo>();
    setUp.Right = Party(m_server->Enemy);
    for (const auto& [slot, fighter] : setUp.Right.Participants) {
      for (const auto& item : fighter->EquipItemInfos) m_server->Enemy->EquipmentList.push_back(item->Equipment);
    }
  }

  BattleManager manager(m_data, *this);
  manager.CurrentRandomSeed = m_server->Seed;
  manager.ForSimulate = IsArena();
  manager.SkipCutscene = m_draws.Draw(0, 1) == 0;
  // An arena always uses manual skills automatically and skips this draw, because || stops at the
  // first true operand.
  manager.UseManualSkillAuto = IsArena() || m_draws.Draw(0, 1) == 0;
  manager.Initialize();
  manager.InitializeBattle(setUp);
  Fight(manager);

  // The report is a copy made after the fight, and the logger writes the outcome into that copy,
  // not into the server's own log.
  auto report = MakeRef(protocol::PlayLogInfo(*m_server));
  const auto& player = *m_server->Player->BasicInfo;
  manager.BattleLogger->UpdatePlayLogInfo(manager, *report, manager.WinSide == 1, player.Level, player.Nickname,
                                          player.ProfileImage);
  return {.ValidationUID = std::to_string(m_server->Seed), .Server = m_server, .User = report};
}

void RecordedBattle::Fight(BattleManager& manager) {
  while (manager.Process()) {
    // Taps are made after a frame has been processed, so they are there for the next one. They
    // continue the draws that made the parties.
    if (!manager.UseManualSkillAuto) m_draws.TapSomewhere(manager);
  }
}

// Deck, characters and equipment are tied together by the character's UID, which is why the items
// of a fighter are marked with it here.
BattleSide RecordedBattle::Party(const Ref<PlayLogUserInfo>& recorded) {
  BattleSide side{.Participants = m_draws.Party()};
  for (const auto& [slot, fighter] : side.Participants) {
    TempCharacterInfo& info = *fighter->CharacterInfo;
    for (const auto& item : fighter->EquipItemInfos) item->Equipment->EquipedCharacterUID = info.UID();
    recorded->Deck.push_back(MakeRef(protocol::DeckGameCharacterInfo{.Position = slot, .UID = info.UID()}));

    // The server keeps a character's own level beside the one at which the sync centre lets it play.
    auto character = MakeRef(protocol::GameCharacterInfo(*info.GameCharacterInfo));
    // One character in four is recorded as synced. A fighter of level 23 is then kept with level 1
    // and sync level 23; the change is made to a copy, so the fighter still plays at 23.
    if (m_draws.Draw(0, 3) == 0) {
      character->SyncLevel = info.Level();
      character->Level = 1;
    }
    recorded->GameCharacterLogInfoList.push_back(
        MakeRef(protocol::PlayLogGameCharacterInfo{.GameCharacter = character}));
  }
  // One drawn level goes into the record and into the bonus below, so that the bonus can be worked
  // out again from the record.
  const int collection = m_draws.Draw(0, 12);
  recorded->BasicInfo = MakeRef(protocol::UserBasicInfo{.Level = 10, .Nickname = "player", .ProfileImage = "101"});
  recorded->EncyclopediaList = {MakeRef(protocol::EncyclopediaInfo{.Level = collection})};
  const auto perk = MakeRef(protocol::FacilityPerkInfo{.PerkType = m_draws.Draw(1, 3), .Level = m_draws.Draw(0, 2)});
  recorded->FacilityList = {MakeRef(
      protocol::FacilityInfo{.FacilityType = protocol::FacilityType::Research, .Level = 1, .PerkList = {perk}})};
  // The manager gets the very list of facilities that was recorded.
  side.Bonuses = {.Encyclopedia = CreateEncyclopediaBuffValueDict(m_data, collection),
                  .Facilities = recorded->FacilityList};
  return side;
}

Row<StageInfoData> RecordedBattle::StageInfo() const {
  return m_data.StageInfoDataStorage()->GetStageInfoData(m_server->Stage);
}

// The amounts are worked out from the tables and the recorded perks, unlike the made-up ones of
// SampleBattle.
BuffAmounts RecordedBattle::FacilityBuffs(const List<Ref<protocol::FacilityInfo>>& facilities, JobType job) const {
  return CreateFacilityBuffValueDict(m_data, facilities, job);
}

// A single enemy in slot 0, the first monster of the stage, whose row must exist.
List<std::pair<int, Row<StageMonsterData>>> RecordedBattle::DungeonEnemies() const {
  return {{0, m_data.StageMonsterDataStorage()->GetStageMonsterData(StageInfo()->MonsterIDs[0])}};
}

}  // namespace game::battle
