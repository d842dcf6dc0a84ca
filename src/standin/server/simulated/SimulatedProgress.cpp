#include "standin/server/simulated/SimulatedProgress.h"

#include <algorithm>

#include "core/Format.h"
#include "core/Log.h"
#include "gamedata/tables/CharacterStrengthenData.h"
#include "gamedata/tables/StageInfoData.h"
#include "standin/server/Fight.h"
#include "standin/server/Milestones.h"
#include "standin/server/PlayLogs.h"
#include "standin/server/simulated/SimulatedParties.h"

namespace game::server {

using namespace protocol;

namespace {

using Stages = List<Row<StageInfoData>>;

// The stages of the campaign or of a tower, from the first on, that pass the test.
template <class Test>
Stages StagesOf(const Turn& turn, StageType type, Test test) {
  Stages stages;
  std::ranges::copy_if(turn.Data.StageInfoDataStorage()->GetTypeStages(type), std::back_inserter(stages), test);
  std::ranges::sort(stages, {}, [](const auto& stage) { return stage->ID; });
  return stages;
}

// The player has cleared the stages at an even pace since joining, and the last one a step ago.
DateTime ClearTime(const Turn& turn, const Stages& cleared, std::size_t place) {
  const std::int64_t step = (turn.Now - turn.Player.JoinDate).Ticks / (std::ssize(cleared) + 1);
  return turn.Player.JoinDate + TimeSpan{step * static_cast<std::int64_t>(place + 1)};
}

void RecordClears(Turn& turn, const Stages& cleared) {
  for (std::size_t place = 0; place < cleared.size(); ++place) {
    RecordClear(turn, *cleared[place], ClearTime(turn, cleared, place));
  }
}

// Fights for the stage at this place and keeps a victory. The seed follows from the account alone, so that every new
// store gets the same players.
bool TryStage(Turn& turn, const Stages& stages, std::size_t place, const PartyMembers& party, std::size_t partyIndex) {
  const StageInfoData& stage = *stages[place];
  const DateTime time = ClearTime(turn, stages, place);
  const std::string playUid = turn.NewUid();
  const auto log =
      Fight(turn.Data, {.PlayUID = playUid,
                        .Seed = turn.Mine.LastUid * stage.ID,
                        .Player = PartyOf(turn.Data, turn.Mine, party),
                        .Type = stage.StageType == StageType::kChapter ? PlayType::Chapter : PlayType::InfiniteDungeon,
                        .Stage = stage.ID,
                        .StartTime = time,
                        .FinishTime = time,
                        .TypeID = static_cast<std::int32_t>(partyIndex)});
  if (log->IsPlayerWin) turn.Mine.Victories.push_back(log);
  return log->IsPlayerWin;
}

// Each member gains a level, and more at high levels, so that few defeats are needed. False when nobody can.
bool RaiseLevels(Turn& turn, const PartyMembers& party) {
  bool isRaised = false;
  for (const auto& member : party) {
    GameCharacterInfo& character = *turn.Character(member->UID);
    const auto grade = turn.Data.CharacterStrengthenDataStorage()->GetCharacterStrengthenData(character.Grade);
    if (character.Level >= grade->LevelLimit) continue;
    character.Level = std::min(character.Level + 1 + character.Level / 5, grade->LevelLimit);
    isRaised = true;
  }
  return isRaised;
}

void WinCampaignStage(Turn& turn, const Stages& stages, std::size_t place) {
  const auto parties = FormParties(turn, static_cast<std::size_t>(std::max(stages[place]->PartyCount, 1)));
  for (std::size_t index = 0; index < parties.size(); ++index) {
    while (!TryStage(turn, stages, place, parties[index], index)) {
      if (RaiseLevels(turn, parties[index])) continue;
      return LogWarning(Format("simulated player {0} cannot win stage {1}", turn.Player.UID.Str(), stages[place]->ID));
    }
  }
}

// Whoever has come past one of the first floors that nobody has a victory for yet, fights it too.
void WinFirstFloors(Turn& turn, const Stages& floors, const PartyMembers& party, std::set<std::int32_t>& wonFloors) {
  constexpr std::size_t kFirstFloors = 3;
  for (std::size_t place = 0; place < std::min(floors.size(), kFirstFloors); ++place) {
    const std::int32_t id = floors[place]->ID;
    if (!wonFloors.contains(id) && TryStage(turn, floors, place, party, 0)) wonFloors.insert(id);
  }
}

// After a defeat the player tries a third lower down, so that few defeats are needed.
void ClimbTower(Turn& turn, std::int32_t tower, std::int32_t highestFloor, std::set<std::int32_t>& wonFloors) {
  const PartyMembers party = FindBy(turn.Player.DeckList, &DeckInfo::Type, static_cast<DeckType>(tower))->Deck;
  Stages floors = StagesOf(turn, static_cast<StageType>(tower),
                           [&](const auto& floor) { return floor->StageSubType <= highestFloor; });
  while (!floors.empty() && !TryStage(turn, floors, floors.size() - 1, party, 0)) floors.resize(floors.size() * 2 / 3);
  if (floors.empty()) return;
  wonFloors.insert(floors.back()->ID);
  WinFirstFloors(turn, floors, party, wonFloors);
  turn.Player.InfiniteDungeonInfo->ClearInfoList.push_back(
      MakeRef(InfiniteDungeonClearInfo{.InfiniteDungeonID = tower, .LastClearedStage = floors.back()->ID}));
  RecordClears(turn, floors);
}

}  // namespace

void PlayCampaign(Turn& turn, const SimulatedPlayerData& row) {
  constexpr std::size_t kFoughtStages = 2;
  const Stages stages = StagesOf(turn, StageType::kChapter, [&](const auto& stage) { return stage->ID <= row.Stage; });
  for (std::size_t place = stages.size() - std::min(stages.size(), kFoughtStages); place < stages.size(); ++place) {
    turn.Player.LastClearedStage = stages[place]->ConditionStageIndex;  // The log tells how far its winner was.
    WinCampaignStage(turn, stages, place);
  }
  turn.Player.LastClearedStage = row.Stage;
  RecordClears(turn, stages);
}

void ClimbTowers(Turn& turn, const SimulatedPlayerData& row, std::set<std::int32_t>& wonFloors) {
  auto tower = static_cast<std::int32_t>(StageType::kInfinite);
  for (const std::int32_t floor : row.Floors) ClimbTower(turn, tower++, floor, wonFloors);
}

}  // namespace game::server
