#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>

#include "core/List.h"
#include "core/OrderedMap.h"
#include "core/Ref.h"
#include "core/Row.h"
#include "core/Singleton.h"
#include "gamedata/Enums.h"
#include "model/ArenaRules.h"
#include "protocol/battle/Arena.h"

namespace game {

struct ArenaInfoData;

// What an offer and the profile of a revenge's target both tell of an opponent, each in records of its own.
struct ArenaOpponent {
  List<Ref<protocol::DeckInfo>> Decks{};
  List<Ref<protocol::GameCharacterInfo>> Characters{};
  List<Ref<protocol::EquipmentInfo>> EquipmentList{};
  int EncyclopediaLevel = 0;
  List<Ref<protocol::FacilityInfo>> FacilityList{};
};

// The player's arenas, their rankings, and the opponent of the battle being prepared or fought.
class ArenaManager : public TMonoSingleton<ArenaManager> {
 public:
  static constexpr int kGlobalArenaPartyCount = ArenaRoundCount(ArenaType::kGlobal);

  List<Ref<protocol::ArenaInfo>> ArenaList;
  List<Ref<protocol::ArenaRankingInfo>> MyRankingList;  // the player's own row in each arena
  Ref<protocol::ArenaInfo> NormalArenaInfo;
  Ref<protocol::ArenaInfo> GlobalArenaInfo;
  Ref<protocol::ArenaInfo> CurrentArenaInfo;  // the arena that is shown
  Row<ArenaInfoData> CurrentArenaInfoData;
  OrderedMap<int, List<Ref<protocol::ArenaRankingInfo>>> ArenaRankingInfoDict;  // by arena, best rank first
  OrderedMap<int, List<Ref<protocol::PlayerInfo>>> ArenaRankingPlayerInfoDict;

  Ref<protocol::ArenaMatchingInfo> CurrentArenaMatchingInfo;  // the opponent of a match from the offers
  Ref<protocol::PlayerInfo> CurrentRevengePlayerInfo;         // the opponent of a revenge
  protocol::ArenaStartType CurrentArenaStartType{};
  std::string CurrentMatchUID;  // the UID of the offer, or of the battle to avenge
  protocol::ArenaPriceType CurrentArenaPriceType{};
  List<Ref<protocol::PlayerInfo>> CurrentMatchPlayerInfos;
  List<Ref<protocol::PlayerInfo>> CurrentRevengePlayerInfos;  // profiles asked for so far
  List<Ref<protocol::PlayLogInfo>> PlayLogs;                  // one for each round
  List<Ref<protocol::PlayerInfo>> GlobalArenaWinnerPlayerInfos;

  // The reward of the last battle.
  Ref<protocol::RewardResultInfo> CurrentRewardResult;
  int CurrentChangedScore = 0;
  int CurrentTargetChangedScore = 0;
  int CurrentResultRanking = 0;
  int CurrentTargetScore = 0;

  // At every entry to the main scene: forgets what was fetched for the last one.
  void StartOver();
  void SetArenaList(List<Ref<protocol::ArenaInfo>> arenas, List<Ref<protocol::ArenaRankingInfo>> myRankings);
  void SetCurrentArenaInfo(const Ref<protocol::ArenaInfo>& arena);
  // Takes the shown arena's new record after the list was fetched again.
  void UpdateCurrentArenaInfo();
  bool IsGlobalArenaCurrent() const;
  // The item that pays for a challenge in the arena shown.
  int CurrentTicketID() const;
  Ref<protocol::ArenaRankingInfo> GetMyRankInfo(int arenaID) const;
  void SetMyRankInfoFixed(int arenaID, int rank);
  void UpdateArenaRank(int arenaID, List<Ref<protocol::ArenaRankingInfo>> rankings,
                       List<Ref<protocol::PlayerInfo>> players);
  Ref<protocol::PlayerInfo> GetArenaPlayerInfo(int arenaID, std::string_view uid) const;
  // The ranking of the arena shown; empty until it has been fetched.
  List<Ref<protocol::ArenaRankingInfo>> CurrentRanking() const;
  // The score of a player in that ranking; 1000 for one whom it does not list.
  int GetCurrentArenaScore(std::string_view uid) const;
  // The daily and the season package; 0 for a rank without rewards.
  static std::pair<int, int> GetArenaReward(int arenaID, int rank);

  void SetCurrentArenaMatchingInfo(Ref<protocol::ArenaMatchingInfo> info) {
    CurrentArenaMatchingInfo = std::move(info);
  }
  void SetCurrentArenaMatch(protocol::ArenaStartType startType, std::string matchUID,
                            protocol::ArenaPriceType priceType);
  void SetCurrentRevengePlayerInfo(Ref<protocol::PlayerInfo> info) { CurrentRevengePlayerInfo = std::move(info); }
  // The profile, if it was asked for before.
  Ref<protocol::PlayerInfo> FindRevengePlayerInfo(std::string_view uid) const;
  void ClearCurrentRevengPlayerInfos() { CurrentRevengePlayerInfos.clear(); }
  void SetCurrentMatchPlayerInfos(List<Ref<protocol::PlayerInfo>> players) {
    CurrentMatchPlayerInfos = std::move(players);
  }
  Ref<protocol::PlayerInfo> GetCurrentMatchPlayerInfo(std::string_view uid) const;
  void SetCurrentBattleResult(Ref<protocol::RewardResultInfo> reward, int changedScore, int targetChangedScore,
                              int ranking, int targetScore);

  // kInvalid stands for the type of the arena shown.
  protocol::DeckType GetArenaDeckType(bool isAttack, int index, ArenaType arenaType) const;
  // Empty when the record that the start type names is missing. Before any match it is an opponent who owns nothing.
  std::optional<ArenaOpponent> CurrentOpponent() const;
  // The power of one of the opponent's characters; items become what it wears.
  float CurrentArenaGetCombatPower(const protocol::GameCharacterInfo& character,
                                   List<Ref<protocol::ItemInfo>>& items) const;
  // How the opponent is named in the play log; empty without one.
  Ref<protocol::UserBasicInfo> OpponentBasicInfo() const;
};

inline ArenaManager& Arenas() { return *ArenaManager::Instance(); }

}  // namespace game
