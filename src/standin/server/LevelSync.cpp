/*
 * Answers the requests of the level-sync centre and keeps the stored leaders in step with the
 * roster. Before the resonance is unlocked, the strongest characters lead and stand outside the
 * slots. Unlocking it puts them into new slots, empties the list of leaders and gives the centre a
 * level of its own, which is then raised point by point. The leaders are a record under the
 * player's UID, while slots, unlock counts and resonance belong to turn.Player. The handlers are
 * registered in kAnswers; the functions after it are for the rest of the server.
 */
#include "standin/server/LevelSync.h"

#include <algorithm>
#include <set>

#include "gamedata/LevelSyncRules.h"
#include "gamedata/tables/CharacterLevelData.h"
#include "protocol/Wire.h"
#include "protocol/growth/SyncCenter.h"
#include "standin/server/Answers.h"
#include "standin/server/Missions.h"
#include "standin/server/Reward.h"

namespace game::server {

// The order of the UIDs carries no meaning, since Leaders() sorts the characters anew.
struct SyncLeaders {
  static constexpr std::string_view kKind = "sync-leaders";  // its key is the player's UID
  List<Text> UIDs{};
};

}  // namespace game::server

namespace protocol {
PROTOCOL_CODEC(game::server::SyncLeaders)
}  // namespace protocol

namespace game::server {

using namespace protocol;

namespace {

using Characters = List<Ref<GameCharacterInfo>>;

// --- Leaders

Characters StrongestOf(Characters characters) {
  // The UID breaks ties, so characters of one level come out in the same order whatever their
  // order in the roster.
  std::ranges::sort(characters, [](const auto& a, const auto& b) {
    return a->Level != b->Level ? a->Level > b->Level : a->UID.Str() < b->UID.Str();
  });
  // Only ever shortens: without the check, resize would pad a small roster with empty references.
  if (characters.size() > kSyncLeaderCount) characters.resize(kSyncLeaderCount);
  return characters;
}

// Without a stored record nobody is a leader.
bool IsLeader(const Turn& turn, std::string_view uid) {
  const auto leaders = turn.Records.Read<SyncLeaders>(turn.Player.UID);
  return leaders && leaders->UIDs.Contains(Text(uid));
}

// The strongest comes first.
Characters Leaders(const Turn& turn) {
  // Starting from the roster drops stored leaders who have left it, so the result can hold fewer
  // than kSyncLeaderCount characters.
  Characters leaders = turn.Player.CharacterInfos;
  std::erase_if(leaders, [&turn](const auto& character) { return !IsLeader(turn, character->UID); });
  return StrongestOf(leaders);
}

void StoreLeaders(Turn& turn, const Characters& leaders) {
  auto& stored = turn.Records.Change<SyncLeaders>(turn.Player.UID).UIDs;
  stored.clear();
  for (const auto& leader : leaders) stored.push_back(leader->UID);
}

// --- Slots

Ref<SyncCenterSlotInfo> SlotOf(const Turn& turn, std::string_view uid) {
  return FindBy(turn.Player.LevelSyncList, &SyncCenterSlotInfo::CharacterUID, uid);
}

// The slot gets no waiting time, since it was not the player who took the character out.
void FreeSlotOf(Turn& turn, std::string_view uid) {
  if (const auto slot = SlotOf(turn, uid)) slot->CharacterUID = {};
}

SyncCenterSlotInfo& Slot(const Turn& turn, std::int32_t number) {
  const auto slot = FindBy(turn.Player.LevelSyncList, &SyncCenterSlotInfo::Slot, number);
  Require(!!slot, Reason::kSyncCenterInvalidID);
  return *slot;
}

// Slots are numbered from 1 in the order they were added: with three slots the next is 4.
std::int32_t NextSlotNumber(const Turn& turn) {
  return static_cast<std::int32_t>(turn.Player.LevelSyncList.size()) + 1;
}

void AddSlot(Turn& turn, const Text& characterUID) {
  turn.Player.LevelSyncList.push_back(
      MakeRef(SyncCenterSlotInfo{.Slot = NextSlotNumber(turn), .CharacterUID = characterUID}));
}

// The client fills up an incomplete group of leaders whenever the centre opens, and the server does not hear of it. So
// the two may have chosen differently among characters of one level, and an equal one takes over here.
void RequireLeadersWithout(Turn& turn, const GameCharacterInfo& placed) {
  // A complete stored group that does not hold the character can stay as it is.
  if (Leaders(turn).size() == kSyncLeaderCount && !IsLeader(turn, placed.UID)) return;
  Characters others = turn.Player.CharacterInfos;
  std::erase_if(others, [&](const auto& other) { return other->UID == placed.UID || SlotOf(turn, other->UID); });
  const Characters leaders = StrongestOf(others);
  // The weakest of the new group must be at least level with the placed character. If the others
  // give 90, 90, 85, 85 and 80, a character of level 80 may go into a slot, but one of level 81
  // has to lead.
  Require(leaders.size() == kSyncLeaderCount && leaders.back()->Level >= placed.Level, Reason::kSyncCenterIsLeader);
  StoreLeaders(turn, leaders);
}

void Place(Turn& turn, SyncCenterSlotInfo& slot, const Text& uid) {
  const auto character = FindBy(turn.Player.CharacterInfos, &GameCharacterInfo::UID, uid);
  Require(!!character, Reason::kSyncCenterInvalidCharacter);
  // Nobody leads once there is a resonance, so then any character may take a slot.
  if (!turn.Player.ResonatingLevelInfo) RequireLeadersWithout(turn, *character);
  Require(slot.CharacterUID.IsEmpty() && !SlotOf(turn, uid), Reason::kSyncCenterAlreadySynced);
  // The waiting time is over at DelayTime itself, not only after it.
  Require(slot.DelayTime <= turn.Now, Reason::kSyncCenterSlotDelayed);
  slot.CharacterUID = uid;
}

void Release(Turn& turn, SyncCenterSlotInfo& slot) {
  Require(!slot.CharacterUID.IsEmpty(), Reason::kSyncCenterInvalidCharacter);
  // This has to come while the slot still names the character.
  turn.TakeOffEquipment(slot.CharacterUID);
  slot.CharacterUID = {};
  slot.DelayTime = turn.Now + TimeSpan::FromMinutes(turn.Constants.SyncCenterSlotCooldownTime);
}

SyncCenterSyncResult SyncCenterSync(Turn& turn, const SyncCenterSyncRequest& request) {
  SyncCenterSlotInfo& slot = Slot(turn, request.Slot);
  // An empty UID asks for the slot to be emptied.
  if (request.CharacterUID.IsEmpty()) {
    Release(turn, slot);
  } else {
    Place(turn, slot, request.CharacterUID);
  }
  return {};
}

SyncCenterSlotUnlockResult SyncCenterSlotUnlock(Turn& turn, const SyncCenterSlotUnlockRequest& request) {
  Require(request.Slot == NextSlotNumber(turn), Reason::kSyncCenterSlotUnlockInvalidSlot);
  // Cash and cards are counted apart, so an unlock with one does not raise the count that prices
  // the other.
  auto& count = request.IsCash ? turn.Player.SyncCenterCashUnlockCount : turn.Player.SyncCenterCardUnlcokCount;
  // The price is taken from the count before this unlock, so the count goes up only afterwards.
  turn.Pay(request.IsCash ? ItemID::Cash : ItemID::SyncCard, SyncSlotPrice(turn.Constants, count, request.IsCash));
  ++count;
  AddSlot(turn, {});
  return {};
}

SyncCenterSlotDelayRemoveResult SyncCenterSlotDelayRemove(Turn& turn, const SyncCenterSlotDelayRemoveRequest& request) {
  SyncCenterSlotInfo& slot = Slot(turn, request.Slot);
  Require(slot.DelayTime > turn.Now, Reason::kSyncCenterSlotNotDelayed);
  turn.PayCash(turn.Constants.SyncCenterSlotCooldownInitPrice);
  // A time in the past lets the check in Place() pass at once.
  slot.DelayTime = DateTime::Min();
  return {};
}

// --- Resonance

// The leaders' levels live on in the resonance, so only those of the other characters are paid back.
SyncCenterUnlockLevelLimitResult SyncCenterUnlockLevelLimit(Turn& turn, const SyncCenterUnlockLevelLimitRequest&) {
  Require(!turn.Player.ResonatingLevelInfo, Reason::kSyncCenterLevelLimitAlreadyUnlocked);
  // Chosen before the loop below, which sets every level to 1 and so would wipe out the ranking.
  const Characters leaders = Leaders(turn);
  Require(leaders.size() == kSyncLeaderCount && leaders.back()->Level >= kFirstResonanceLevel,
          Reason::kSyncCenterLevelLimitNotReached);
  Reward reward(turn);
  for (const auto& character : turn.Player.CharacterInfos) {
    // The refund comes first, while the character still has its old level.
    if (!leaders.Contains(character)) reward.LevelCosts(*character);
    character->Level = 1;
  }
  for (const auto& leader : leaders) AddSlot(turn, leader->UID);
  turn.Player.ResonatingLevelInfo = MakeRef(SyncCenterResonatingLevelInfo{.Level = kFirstResonanceLevel});
  // This must follow the setting of ResonatingLevelInfo: it then stores an empty list. Earlier, it
  // would choose leaders again and free the slots just given to them.
  ChooseSyncLeaders(turn);
  return {.RewardResult = reward.Result(), .SyncCenterSlotList = turn.Player.LevelSyncList};
}

std::int32_t ResonanceCap(const Turn& turn) {
  // Copies of one character share a DataID and count once: three copies of one at Myth and one of
  // another make 2.
  std::set<std::int32_t> mythIDs;
  for (const auto& character : turn.Player.CharacterInfos) {
    if (character->Grade >= GradeEnum::kMyth) mythIDs.insert(character->DataID);
  }
  return ResonanceCapFor(static_cast<std::int32_t>(mythIDs.size()));
}

// Each call pays once at the price of the present level and adds one EXP. If ConsumeCount is 10
// and EXP is 9, this payment makes 10, EXP falls back to 0 and the level rises by one. At the cap
// the call is refused before anything is paid.
void AddResonancePoint(Turn& turn, SyncCenterResonatingLevelInfo& resonance) {
  const auto level = turn.Data.CharacterLevelDataStorage()->GetCharacterLevelData(resonance.Level);
  Require(level && resonance.Level < ResonanceCap(turn), Reason::KSyncCenterLevelLimitOverflow);
  turn.Pay(ItemID::CharacterEXP, level->ExpConsume);
  turn.Pay(ItemID::Gold, level->CoinConsume);
  turn.Pay(ItemID::GrowthPill, level->PillConsume);
  if (++resonance.EXP < level->ConsumeCount) return;
  resonance.EXP -= level->ConsumeCount;
  ++resonance.Level;
  // Everyone in a slot rises with the resonance, so a new level counts once for each filled slot:
  // eight filled slots add 8.
  const auto risen =
      std::ranges::count_if(turn.Player.LevelSyncList, [](const auto& slot) { return !slot->CharacterUID.IsEmpty(); });
  Achieve(turn, Feat::kCharacterLevel, static_cast<std::int32_t>(risen));
}

SyncCenterLevelUpResult SyncCenterLevelUp(Turn& turn, const SyncCenterLevelUpRequest& request) {
  Require(!!turn.Player.ResonatingLevelInfo, Reason::kSyncCenterInfoNotExist);
  Require(request.Count > 0, Reason::kCharacterLevelInvalid);
  // Each point reads the level afresh, so a request that crosses into a new level pays the rest at
  // the new price.
  for (std::int32_t i = 0; i < request.Count; ++i) AddResonancePoint(turn, *turn.Player.ResonatingLevelInfo);
  return {};
}

const RegisterAnswers kAnswers([](Answers& answers) {
  answers.On(SyncCenterSync);
  answers.On(SyncCenterSlotUnlock);
  answers.On(SyncCenterSlotDelayRemove);
  answers.On(SyncCenterUnlockLevelLimit);
  answers.On(SyncCenterLevelUp);
});

}  // namespace

void ChooseSyncLeaders(Turn& turn) {
  // The resonance has a level of its own, so nobody leads any more.
  const Characters leaders = turn.Player.ResonatingLevelInfo ? Characters() : StrongestOf(turn.Player.CharacterInfos);
  for (const auto& leader : leaders) FreeSlotOf(turn, leader->UID);
  StoreLeaders(turn, leaders);
}

// The new level must be strictly above the weakest leader's: against 80, a character at 80 stays
// out and one at 81 gets in, and StrongestOf() then cuts the last of the six. An incomplete group
// takes anyone, and the rise of a leader changes nothing in the list.
void SyncAfterLevelUp(Turn& turn, const GameCharacterInfo& character) {
  Characters leaders = Leaders(turn);
  if (IsLeader(turn, character.UID)) return;
  if (leaders.size() == kSyncLeaderCount && character.Level <= leaders.back()->Level) return;
  leaders.push_back(turn.Character(character.UID));
  StoreLeaders(turn, StrongestOf(leaders));
}

void SyncAfterLoss(Turn& turn, std::string_view uid) {
  FreeSlotOf(turn, uid);
  // The stored list still names a character that has already left the roster, so this check also
  // works after the removal.
  if (IsLeader(turn, uid)) ChooseSyncLeaders(turn);
}

bool IsAnyLevelLeft(const Turn& turn) {
  const auto& resonance = turn.Player.ResonatingLevelInfo;
  return !resonance || resonance->Level < ResonanceCap(turn);
}

void RequireOwnLevel(const Turn& turn, std::string_view uid) {
  Require(!turn.Player.ResonatingLevelInfo && !SlotOf(turn, uid), Reason::kCharacterLevelSynced);
}

}  // namespace game::server
