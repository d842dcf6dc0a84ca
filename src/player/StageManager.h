#pragma once

#include <string>
#include <string_view>

#include "core/List.h"
#include "core/Ref.h"
#include "core/Row.h"
#include "core/Signal.h"
#include "core/Singleton.h"
#include "gamedata/Enums.h"
#include "protocol/battle/PlayLog.h"

namespace game {

struct StageInfoData;

// A stage's name is a text with its number in it: Texts().GetString(name.Key, name.Number).
struct StageName {
  std::string_view Key;  // empty when the stage has none
  std::string Number;
};

// The battle that is being prepared, fought or reported: its stage, what it belongs to and, on stages fought by several
// parties one after another, who has won already. The picture behind it is the screens' own.
class StageManager : public TMonoSingleton<StageManager> {
 public:
  static constexpr int kFirstStageID = 10101;
  static constexpr int kPartySize = 5;

  game::StageType StageType = game::StageType::kNone;
  int StageID = 0;  // an arena's type or a dungeon's stage number, for those without a stage row
  Row<game::StageInfoData> StageInfoData;
  int SubTypeID = 0;                       // the bounty or the hunt to which the stage belongs
  int PreSubCampaignChapterStageStar = 0;  // the stars that the stage had before the battle just won
  bool isPartyStage = false;
  List<int> ClearedPartyStageList;  // parties in the order of their wins
  int CurrentPartyStageIndex = 0;
  int PreClearPartyStageIndex = 0;
  bool IsAllClearPartyStage = false;
  List<Ref<protocol::PlayLogInfo>> PartyStagePlayLogList;
  bool IsVictoryToBeFollowed = false;  // the login of a new day came before what follows a campaign victory

  // The screens show the stage's background when setBG says so.
  void SetCurrentStage(game::StageType stageType, int stageID, int subTypeID, bool setBG);
  void SetCurrentStageType(game::StageType stageType);
  void SetCurrentPartyIndex(int stageIndex) { CurrentPartyStageIndex = stageIndex; }
  // True when every party has won.
  bool SetClearPartyStage(const Ref<protocol::PlayLogInfo>& playLogInfo);
  void SetPartyStagePlayLog(const Ref<protocol::PlayLogInfo>& playLogInfo);
  bool GetClearPartyBattle(int stageIndex) const { return ClearedPartyStageList.Contains(stageIndex); }
  // The server hears of the parties' victories only when the last party has won.
  bool HasUnreportedVictories() const {
    return isPartyStage && !ClearedPartyStageList.empty() && !IsAllClearPartyStage;
  }
  bool IsCurrentBattleEquipIndex(int equipIndex) const {
    return equipIndex / kPartySize == CurrentPartyStageIndex && equipIndex >= 0;
  }

  static StageName GetStageName(const game::StageInfoData& data);

  Signal<> BackgroundWanted;
};

inline StageManager& Stage() { return *StageManager::Instance(); }

}  // namespace game
