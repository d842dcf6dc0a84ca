/*
 * Changes the client's copy of the player's state where the client can work out the result itself:
 * party places, daily resets, expired posts and cached data to be dropped. Reads go through
 * Player() and writes through EditPlayer(). Party places are kept on the characters as IsEquip and
 * EquipIndex, and the two update functions rebuild them from a stored deck, clearing old places
 * before setting new ones. The daily refreshes share one pattern: they do nothing until a reset is
 * due, then restore the counts and stamp the time so that the next call leaves them alone.
 */
#include "player/LocalChanges.h"

#include "core/Records.h"
#include "core/TimeUtility.h"
#include "gamedata/tables/GameConstantsData.h"
#include "player/InstanceDungeonManager.h"
#include "player/StageManager.h"
#include "player/UICharacterItemData.h"
#include "protocol/battle/Bounty.h"
#include "protocol/battle/InfiniteDungeon.h"
#include "protocol/core/Post.h"
#include "protocol/growth/Friend.h"

namespace game {
namespace {

void Place(TempCharacterInfo& character, int equipIndex) {
  character.IsEquip = true;
  character.EquipIndex = equipIndex;
}

// Index 0 is also the first place of the first party, so IsEquip has to tell whether the character
// stands anywhere.
void Unplace(TempCharacterInfo& character) {
  character.IsEquip = false;
  character.EquipIndex = 0;
}

// Clears the marks and the list together, so that UpdateEquipState can fill the current party anew
// while the other parties keep their characters.
void VacateCurrentParty(List<Ref<TempCharacterInfo>>& partyList) {
  for (const auto& character : EditPlayer().TempCharacterInfos) {
    if (!Stage().IsCurrentBattleEquipIndex(character->EquipIndex)) continue;
    Unplace(*character);
    RemoveRecords(partyList, {character});
  }
}

// A preset takes its characters out of the parties in which they stand.
void Vacate(const protocol::DeckInfo& deck, List<Ref<TempCharacterInfo>>& partyList) {
  std::erase_if(partyList, [&](const Ref<TempCharacterInfo>& character) {
    if (!FindBy(deck.Deck, &protocol::DeckGameCharacterInfo::UID, character->UID())) return false;
    Unplace(*character);
    return true;
  });
}

}  // namespace

void StoreParty(const Ref<protocol::DeckInfo>& deck, bool calculateCombatPower) {
  EditPlayer().SetDeckInfo(deck, calculateCombatPower);
}

void SetPlayLog(const Ref<protocol::PlayLogInfo>& log) { EditPlayer().PlayLog = log; }

// SetPlayLog must have stored a log before. The reference is to the player's own field and shows
// the next log once that is set.
const Ref<protocol::PlayLogInfo>& FinishedPlayLog(bool isWin) {
  EditPlayer().PlayLog->IsPlayerWin = isWin;
  return Player().PlayLog;
}

bool RemoveExpiredPosts() {
  const DateTime now = TimeUtility::ServerBaseUtcNow();
  // A post that expires at this very moment is removed too. The result tells whether any post
  // went.
  return std::erase_if(EditPlayer().PostInfos, [now](const auto& post) { return post->ExpiredTime <= now; }) > 0;
}

void RefreshDailyResetCountInfo(protocol::CountInfo& countInfo) {
  if (!Player().IsDailyResetDue(countInfo.LastCheckTime)) return;
  countInfo.Count = 0;
  countInfo.LastCheckTime = TimeUtility::ServerBaseUtcNow();
}

void RefreshBountyInfoCount() {
  protocol::BountyInfo& bounties = *EditPlayer().BountyInfo;
  if (!Player().IsDailyResetDue(bounties.LastCheckTime)) return;
  // The daily number replaces what was left, so unused tickets do not add up.
  bounties.Ticket = Player().GameConstants().BountyDailyEntry;
  bounties.TicketBuyCount = 0;
  bounties.LastCheckTime = TimeUtility::ServerBaseUtcNow();
}

void RefreshInfiniteDungeonTicket() {
  protocol::InfiniteDungeonInfo& towers = *EditPlayer().InfiniteDungeonInfo;
  if (!Player().IsDailyResetDue(towers.LastCheckTime)) return;
  towers.Ticket = Player().GameConstants().InfinityDungeonClearLimit;
  towers.LastCheckTime = TimeUtility::ServerBaseUtcNow();
}

void RefreshFriendsInfos() {
  protocol::LifeSendInfo& hearts = *EditPlayer().LifeSendInfo;
  // LastSendTime also serves as the reset stamp. The list of friends already served and the count
  // go together, or the two would disagree on the new day.
  if (Player().IsDailyResetDue(hearts.LastSendTime)) {
    hearts.LifeSendFriendInfos.clear();
    hearts.LastSendTime = TimeUtility::ServerBaseUtcNow();
    hearts.SendCount = 0;
  }
  RefreshDailyResetCountInfo(*EditPlayer().LifeReceiveCountInfo);
  RefreshDailyResetCountInfo(*EditPlayer().FriendRequestCountInfo);
}

void InitAllTempCharacterEquip() {
  for (const auto& character : EditPlayer().TempCharacterInfos) Unplace(*character);
}

// Outside party stages the single deck replaces every place. In a party stage just the current
// party is rebuilt, and partyList holds the characters of all parties. A preset first pulls its
// members out of other parties; without one, a member who stands in another party stays there and
// is skipped below.
void UpdateEquipState(protocol::DeckType deckType, List<Ref<TempCharacterInfo>>& partyList, bool isPreset) {
  const auto deck = Player().GetDeckInfo(deckType);
  if (!Stage().isPartyStage) {
    InitAllTempCharacterEquip();
  } else {
    VacateCurrentParty(partyList);
    if (deck && isPreset) Vacate(*deck, partyList);
  }
  if (!deck) return;
  for (const auto& member : deck->Deck) {
    const auto character = Player().GetCharacterInfo(member->UID);
    // A negative position means that the member has no place in the party.
    if (!character || member->Position < 0) continue;
    if (Stage().isPartyStage) {
      const bool isInAnotherParty = partyList.Contains(character);
      if (isInAnotherParty) continue;
      partyList.push_back(character);
    }
    // The index counts through the parties. With a party size of 5, party index 2 and position 3
    // give 13, and so does position 13, because the remainder is taken first.
    Place(*character,
          Stage().CurrentPartyStageIndex * StageManager::kPartySize + member->Position % StageManager::kPartySize);
  }
}

void UpdateInstanceEquipState(protocol::DeckType deckType) {
  const InstanceDungeonManager& run = *InstanceDungeonManager::Instance();
  InitAllTempCharacterEquip();
  // The recruits are not among the player's own characters, so the call above does not reach them.
  for (const auto& [uid, recruit] : run.InstanceCampCharacterDict) Unplace(*recruit.Character->TempCharacterInfo);
  const auto deck = Player().GetDeckInfo(deckType);
  if (!deck) return;
  for (const auto& member : deck->Deck) {
    auto character = Player().GetCharacterInfo(member->UID);
    const CampCharacter* recruit = run.GetInstanceCampCharacterInfos(member->UID);
    // The player's own character comes first; the recruit is used when there is none with this
    // UID.
    if (!character && recruit) character = recruit->Character->TempCharacterInfo;
    if (!character || member->Position < 0) continue;
    Place(*character, member->Position);
    // Runs after Place to undo it: a dead character keeps its deck entry but takes no place, and
    // -1 sets it apart from the 0 of one who was not placed. The check needs a current run.
    if (run.IsDeadCharacter(member->UID)) {
      character->IsEquip = false;
      character->EquipIndex = -1;
    }
  }
}

void ForgetCharacterShops() { EditPlayer().CharacterShopList.reset(); }

void ForgetShops() { EditPlayer().ResetClientData(); }

// Puts in a fresh record rather than none, so readers still find one. With the former platform
// gone, ReturnToFormerPlatform then does nothing.
void ForgetPlatform() {
  EditPlayer().PlatformInfo = MakeRef<protocol::PlatformInfo>();
  EditPlayer().PrePlatformInfo = {};
}

// The former record is kept, and both fields refer to it afterwards.
void ReturnToFormerPlatform() {
  if (Player().PrePlatformInfo) EditPlayer().PlatformInfo = Player().PrePlatformInfo;
}

}  // namespace game
