#include "standin/server/PlayLogs.h"

#include <limits>

#include "core/RandomUtility.h"
#include "gamedata/tables/StageInfoData.h"
#include "standin/server/Players.h"
#include "standin/server/Reward.h"

namespace game::server {

using namespace protocol;

namespace {

constexpr std::size_t kMostBegun = 20;  // battles given up, and the parties of a large stage
constexpr std::size_t kMostVictoryLogs = 10;

void KeepBegun(List<Ref<PlayLogInfo>>& battles, Ref<PlayLogInfo> log) {
  battles.push_back(std::move(log));
  if (battles.size() > kMostBegun) battles.erase(battles.begin());
}

// A stage of several parties is won by one log of each. Other players can make nothing of a part of them, so the logs
// of one victory go together.
void KeepVictory(List<Ref<PlayLogInfo>>& victories, Ref<PlayLogInfo> log) {
  victories.push_back(std::move(log));
  if (victories.size() <= kMostVictoryLogs) return;
  std::erase_if(victories, [oldest = victories[0]](const auto& victory) {
    return victory->Type == oldest->Type && victory->Stage == oldest->Stage;
  });
}

// The defeats of several parties are never reported. They must not crowd out the battle of a party that has won.
void ForgetEarlierTry(Turn& turn, const PlayLogInfo& start) {
  std::erase_if(turn.Mine.Battles, [&start](const auto& begun) {
    return begun->Type == start.Type && begun->Stage == start.Stage && begun->TypeID == start.TypeID;
  });
}

// Only these two have a list of the players who won a stage.
bool AreVictoriesListed(PlayType type) { return type == PlayType::Chapter || type == PlayType::InfiniteDungeon; }

Ref<PlayLogUserInfo> WithBasicInfoOf(const PlayLogUserInfo& begun, PlayLogUserInfo reported) {
  reported.BasicInfo = begun.BasicInfo;
  return MakeRef(std::move(reported));
}

// Other players find a battle by a side's UID and draw a card from its BasicInfo. The client's report has no UID and
// could carry any name, so the server's own record takes its place. The report is copied: validation still needs it.
Ref<PlayLogInfo> ShownReport(const PlayLogInfo& report, const PlayLogInfo& begun) {
  const auto shown = MakeRef(PlayLogInfo(report));
  shown->Player = WithBasicInfoOf(*begun.Player, report.Player ? *report.Player : *begun.Player);
  if (begun.Enemy && report.Enemy) shown->Enemy = WithBasicInfoOf(*begun.Enemy, *report.Enemy);
  return shown;
}

}  // namespace

Ref<PlayLogUserInfo> PartyOf(const ServerTables& data, const Account& account,
                             const List<Ref<DeckGameCharacterInfo>>& deck) {
  const auto player = PlayerOf(data, account);
  const auto party = MakeRef(PlayLogUserInfo{
      .BasicInfo = MakeRef(UserBasicInfo{.UserUID = player->UID,
                                         .Level = player->Level,
                                         .CombatPower = player->CombatPower,
                                         .Nickname = player->Nickname,
                                         .ProfileImage = player->ProfileImage,
                                         .Stage = player->Stage}),
      .Deck = deck,
      .EncyclopediaList = {player->Encyclopedia},
      .FacilityList = player->FacilityList,
  });
  for (const auto& place : deck) {
    const auto character = FindBy(player->CharacterList, &GameCharacterInfo::UID, place->UID);
    Require(!!character, Reason::kCharacterNotExists);
    party->GameCharacterLogInfoList.push_back(MakeRef(PlayLogGameCharacterInfo{.GameCharacter = character}));
  }
  for (const auto& piece : player->EquipmentList) {
    if (FindBy(deck, &DeckGameCharacterInfo::UID, piece->EquipedCharacterUID)) party->EquipmentList.push_back(piece);
  }
  return party;
}

std::int32_t NewBattleSeed() { return RandomUtility::GenerateRange(1, std::numeric_limits<std::int32_t>::max()); }

Ref<PlayLogInfo> BeginBattle(Turn& turn, PlayLogInfo start) {
  start.PlayUID = turn.NewUid();
  start.Seed = NewBattleSeed();
  start.StartTime = start.FinishTime = turn.Now;
  if (start.Type == PlayType::Chapter) ForgetEarlierTry(turn, start);
  KeepBegun(turn.Mine.Battles, MakeRef(PlayLogInfo(start)));
  start.Player = start.Enemy = nullptr;  // the client fills in both sides as it fights
  return MakeRef(std::move(start));
}

Ref<PlayLogInfo> EndBattle(Turn& turn, const Ref<PlayLogInfo>& log, PlayType type) {
  Require(!!log, Reason::KPlayLogInvalid);
  const auto begun = FindBy(turn.Mine.Battles, &PlayLogInfo::PlayUID, log->PlayUID);
  Require(!!begun, Reason::kPlayLogNotExists);
  Require(begun->Type == type && begun->Stage == log->Stage && begun->Seed == log->Seed, Reason::kPlayLogNotMatched);
  Require(begun->TypeID == log->TypeID, Reason::kPlayLogNotMatched);
  turn.Reports.push_back(MakeRef(ValidationLogInfo{log->PlayUID, begun, log}));
  RemoveBy(turn.Mine.Battles, &PlayLogInfo::PlayUID, log->PlayUID);
  log->FinishTime = turn.Now;
  const auto shown = ShownReport(*log, *begun);
  if (log->IsPlayerWin && AreVictoriesListed(type)) KeepVictory(turn.Mine.Victories, shown);
  return shown;
}

Row<StageInfoData> StageOf(const Turn& turn, std::int32_t stageID, Reason unknown) {
  const auto stage = turn.Data.StageInfoDataStorage()->GetStageInfoData(stageID);
  Require(!!stage, unknown);
  return stage;
}

Ref<RewardResultInfo> ClearReward(Turn& turn, const StageInfoData& stage) {
  Reward reward(turn);
  for (const std::int32_t package : {stage.ClearRewardIndex, stage.ClearRewardIndex2, stage.ClearRewardIndex3}) {
    reward.Package(package);
  }
  return reward.Result();
}

}  // namespace game::server
