/*
 * Keeps the arena lists, the rankings and the current opponent, and answers questions about them
 * with the help of the data tables. SetArenaList fills the lists, SetCurrentArenaInfo picks the
 * arena to which the ranking, ticket and deck lookups then refer, and UpdateArenaRank stores one
 * ranking per arena ID. For a battle, the start type given to SetCurrentArenaMatch decides whether
 * CurrentOpponent reads the matching offer or the revenge profile, so it must agree with the
 * record that was set. Both sources become one ArenaOpponent, from which the combat power is
 * worked out.
 */
#include "player/ArenaManager.h"

#include <algorithm>

#include "battle/SynergyBuffs.h"
#include "core/Records.h"
#include "gamedata/Data.h"
#include "gamedata/tables/ArenaInfoData.h"
#include "gamedata/tables/ArenaNormalRewardData.h"
#include "gamedata/tables/CharacterData.h"
#include "model/ArenaRules.h"
#include "model/CombatPower.h"
#include "model/ItemFactory.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

constexpr int kUnlistedScore = 1000;

ArenaOpponent FromProfile(const protocol::PlayerInfo& player) {
  return {.Decks = player.DeckList,
          .Characters = player.CharacterList,
          .EquipmentList = player.EquipmentList,
          .EncyclopediaLevel = player.Encyclopedia ? player.Encyclopedia->Level : 0,
          .FacilityList = player.FacilityList};
}

// Brings an offer into the same shape as a profile. The level comes from the first encyclopedia
// entry, or is 0 when the list is empty.
ArenaOpponent FromOffer(const protocol::PlayLogUserInfo& user) {
  ArenaOpponent opponent{.Decks = user.DeckInfos,
                         .EquipmentList = user.EquipmentList,
                         .EncyclopediaLevel = user.EncyclopediaList.empty() ? 0 : user.EncyclopediaList.front()->Level,
                         .FacilityList = user.FacilityList};
  // An offer names the normal arena's party in Deck, without a type.
  opponent.Decks.push_back(MakeRef(protocol::DeckInfo{.Type = protocol::DeckType::ArenaDefence, .Deck = user.Deck}));
  // Logs without a character are left out, so the list gets no null entries from here.
  for (const auto& log : user.GameCharacterLogInfoList) {
    if (log->GameCharacter) opponent.Characters.push_back(log->GameCharacter);
  }
  return opponent;
}

}  // namespace

// Until UpdateArenaRank stores a ranking again, CurrentRanking is empty and GetCurrentArenaScore
// gives everybody the unlisted score. The arena list, the player's own rows and the current match
// stay.
void ArenaManager::StartOver() {
  ArenaRankingInfoDict.Clear();
  ArenaRankingPlayerInfoDict.Clear();
  GlobalArenaWinnerPlayerInfos.clear();
}

void ArenaManager::SetArenaList(List<Ref<protocol::ArenaInfo>> arenas,
                                List<Ref<protocol::ArenaRankingInfo>> myRankings) {
  ArenaList = std::move(arenas);
  MyRankingList = std::move(myRankings);
  // Cleared first, so that an arena type missing from the new list does not keep its old record.
  // If two arenas share a type, the later one wins.
  NormalArenaInfo = {};
  GlobalArenaInfo = {};
  for (const auto& arena : ArenaList) {
    const auto row = Data().ArenaInfoDataStorage()->GetArenaInfoData(arena->ArenaID);
    if (row && row->ArenaType == ArenaType::kNormal) NormalArenaInfo = arena;
    if (row && row->ArenaType == ArenaType::kGlobal) GlobalArenaInfo = arena;
  }
}

// The record and its table row are set together, because the type checks below read the row and
// the ranking lookup reads the record. A null arena clears both.
void ArenaManager::SetCurrentArenaInfo(const Ref<protocol::ArenaInfo>& arena) {
  CurrentArenaInfo = arena;
  CurrentArenaInfoData = arena ? Data().ArenaInfoDataStorage()->GetArenaInfoData(arena->ArenaID) : nullptr;
}

void ArenaManager::UpdateCurrentArenaInfo() {
  if (!CurrentArenaInfo) return;
  // CurrentArenaInfo still points to the record from before the fetch, so call this after
  // SetArenaList. The ID stays the same, which is why the table row is not looked up again.
  CurrentArenaInfo = FindBy(ArenaList, &protocol::ArenaInfo::ArenaID, CurrentArenaInfo->ArenaID);
}

bool ArenaManager::IsGlobalArenaCurrent() const {
  return CurrentArenaInfoData && CurrentArenaInfoData->ArenaType == ArenaType::kGlobal;
}

// Without a current arena this is the normal arena's ticket, as anything but the global type
// counts as normal here.
int ArenaManager::CurrentTicketID() const {
  return ArenaTicketItem(IsGlobalArenaCurrent() ? ArenaType::kGlobal : ArenaType::kNormal);
}

Ref<protocol::ArenaRankingInfo> ArenaManager::GetMyRankInfo(int arenaID) const {
  return FindBy(MyRankingList, &protocol::ArenaRankingInfo::ArenaID, arenaID);
}

// Changes the stored row in place and does nothing for an arena in which the player has no row.
// Nothing is sorted again.
void ArenaManager::SetMyRankInfoFixed(int arenaID, int rank) {
  const auto info = GetMyRankInfo(arenaID);
  if (info) info->Rank = rank;
}

void ArenaManager::UpdateArenaRank(int arenaID, List<Ref<protocol::ArenaRankingInfo>> rankings,
                                   List<Ref<protocol::PlayerInfo>> players) {
  // Equal ranks keep the order in which they came: ranks 2, 1, 2 become 1, then the first 2, then
  // the second. This has to happen before the list is moved into the map.
  std::stable_sort(rankings.begin(), rankings.end(), [](const auto& a, const auto& b) { return a->Rank < b->Rank; });
  ArenaRankingInfoDict.Set(arenaID, std::move(rankings));
  ArenaRankingPlayerInfoDict.Set(arenaID, std::move(players));
}

Ref<protocol::PlayerInfo> ArenaManager::GetArenaPlayerInfo(int arenaID, std::string_view uid) const {
  const auto* players = ArenaRankingPlayerInfoDict.Find(arenaID);
  return players ? FindBy(*players, &protocol::PlayerInfo::UID, uid) : nullptr;
}

List<Ref<protocol::ArenaRankingInfo>> ArenaManager::CurrentRanking() const {
  const auto* ranking = CurrentArenaInfo ? ArenaRankingInfoDict.Find(CurrentArenaInfo->ArenaID) : nullptr;
  if (!ranking) return {};
  return *ranking;
}

// With no arena shown or no ranking stored, the list is empty and the result is kUnlistedScore.
int ArenaManager::GetCurrentArenaScore(std::string_view uid) const {
  const auto row = FindBy(CurrentRanking(), &protocol::ArenaRankingInfo::UID, uid);
  return row ? row->Score : kUnlistedScore;
}

std::pair<int, int> ArenaManager::GetArenaReward(int arenaID, int rank) {
  const auto row = Data().ArenaNormalRewardDataStorage()->GetArenaRewardDataByRank(arenaID, rank);
  return row ? std::pair(row->DailyRewardPackageID, row->SeasonRewardPackageID) : std::pair(0, 0);
}

void ArenaManager::SetCurrentArenaMatch(protocol::ArenaStartType startType, std::string matchUID,
                                        protocol::ArenaPriceType priceType) {
  CurrentArenaStartType = startType;
  CurrentMatchUID = std::move(matchUID);
  CurrentArenaPriceType = priceType;
}

Ref<protocol::PlayerInfo> ArenaManager::FindRevengePlayerInfo(std::string_view uid) const {
  return FindBy(CurrentRevengePlayerInfos, &protocol::PlayerInfo::UID, uid);
}

Ref<protocol::PlayerInfo> ArenaManager::GetCurrentMatchPlayerInfo(std::string_view uid) const {
  return FindBy(CurrentMatchPlayerInfos, &protocol::PlayerInfo::UID, uid);
}

void ArenaManager::SetCurrentBattleResult(Ref<protocol::RewardResultInfo> reward, int changedScore,
                                          int targetChangedScore, int ranking, int targetScore) {
  CurrentRewardResult = std::move(reward);
  CurrentChangedScore = changedScore;
  CurrentTargetChangedScore = targetChangedScore;
  CurrentResultRanking = ranking;
  CurrentTargetScore = targetScore;
}

// An index picks the deck within the arena type, for attack or defence. If the type is kInvalid
// and no arena is shown, it stays kInvalid and the result is the Chapter deck.
protocol::DeckType ArenaManager::GetArenaDeckType(bool isAttack, int index, ArenaType arenaType) const {
  if (arenaType == ArenaType::kInvalid && CurrentArenaInfoData) arenaType = CurrentArenaInfoData->ArenaType;
  if (arenaType != ArenaType::kNormal && arenaType != ArenaType::kGlobal) return protocol::DeckType::Chapter;
  return isAttack ? ArenaAttackDeck(arenaType, index) : ArenaDefenceDeck(arenaType, index);
}

// The start type alone picks the source. A matching record left over from an earlier match is
// therefore ignored during a revenge, and the other way round.
std::optional<ArenaOpponent> ArenaManager::CurrentOpponent() const {
  if (CurrentArenaStartType == protocol::ArenaStartType::kRevenge) {
    if (!CurrentRevengePlayerInfo) return std::nullopt;
    return FromProfile(*CurrentRevengePlayerInfo);
  }
  // Any other start type gives an opponent with empty lists and level 0 rather than nullopt, so
  // the combat power is still computed, just without equipment.
  if (CurrentArenaStartType != protocol::ArenaStartType::kMatching) return ArenaOpponent();
  if (!CurrentArenaMatchingInfo || !CurrentArenaMatchingInfo->PlayUserInfo) return std::nullopt;
  return FromOffer(*CurrentArenaMatchingInfo->PlayUserInfo);
}

float ArenaManager::CurrentArenaGetCombatPower(const protocol::GameCharacterInfo& character,
                                               List<Ref<protocol::ItemInfo>>& items) const {
  // Emptied before the early return, so that the caller never sees the items of the character
  // asked about before.
  items.clear();
  const auto known = CurrentOpponent();
  if (!known) return 0;
  const ArenaOpponent& opponent = *known;
  CombatPowerSources sources{.CharacterID = character.DataID, .Level = character.Level, .Grade = character.Grade};
  for (const auto& piece : opponent.EquipmentList) {
    // The opponent's list holds the equipment of all characters; a piece belongs to this one when
    // the UIDs match as strings.
    if (piece->EquipedCharacterUID.Str() != character.UID.Str()) continue;
    items.push_back(MakeRef(protocol::ItemInfo{.ItemID = piece->DataID, .Equipment = piece}));
    // Made from the entry just added, so items and sources.Equipment keep the same pieces in the
    // same order.
    sources.Equipment.push_back(ItemFactory::Create(items.back()));
  }
  // The buffs come from the opponent's encyclopedia level and facilities, not from the player's
  // own.
  sources.CollectionBuffs = battle::CreateEncyclopediaBuffValueDict(Data(), opponent.EncyclopediaLevel);
  const auto row = Data().CharacterDataStorage()->GetCharacterData(character.DataID);
  // Facility buffs depend on the character's job. Without a table row the job is unknown, and they
  // are left out.
  if (row) sources.FacilityBuffs = ClientDataManager::GetFacilityBuffDict(opponent.FacilityList, row->Job);
  return CombatPowerOf(Data(), sources);
}

Ref<protocol::UserBasicInfo> ArenaManager::OpponentBasicInfo() const {
  if (CurrentArenaStartType == protocol::ArenaStartType::kMatching && CurrentArenaMatchingInfo) {
    return CurrentArenaMatchingInfo->PlayUserInfo->BasicInfo;
  }
  if (CurrentArenaStartType != protocol::ArenaStartType::kRevenge || !CurrentRevengePlayerInfo) return {};
  // A profile has no such record, so a new one is built with just these three fields. Changing it
  // does not change the profile.
  return MakeRef(protocol::UserBasicInfo{.Level = CurrentRevengePlayerInfo->Level,
                                         .Nickname = CurrentRevengePlayerInfo->Nickname,
                                         .ProfileImage = CurrentRevengePlayerInfo->ProfileImage});
}

}  // namespace game
