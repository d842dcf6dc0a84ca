/*
 * Carries out what the handlers ask of one player's account: finding owned things, paying, and
 * keeping the daily limits. The account is opened for change once, in the constructor, and
 * everything else writes into that copy. What is not allowed throws a Refusal, so callers can use
 * a returned record without checking it. The time is read once, so all steps of a request agree on
 * it.
 */
#include "standin/server/Turn.h"

#include "core/Clock.h"
#include "core/TimeUtility.h"
#include "gamedata/AdvertRules.h"
#include "standin/server/LevelSync.h"

namespace game::server {

Turn::Turn(const ServerTables& data, Transaction& records, std::string_view uid)
    : Data(data),
      Constants(data.GameConstantsDataStorage()->GameConstantsData()),
      Now(Clock::UtcNow()),
      Records(records),
      Mine(records.Change<Account>(uid)),
      Player(*Mine.Player) {}

// The lookup has to come first, because Change would add an account that does not exist.
Account& Turn::Other(std::string_view uid) {
  const auto account = All().Find(uid);
  Require(account && !account->IsDeleted, Reason::kUserNotExists);
  return Records.Change<Account>(uid);
}

// The counter is stored with the account and the player's uid comes in front: player "A" with
// LastUid 7 gets "A-8".
std::string Turn::NewUid() { return Player.UID.Str() + "-" + std::to_string(++Mine.LastUid); }

std::int64_t Turn::Count(std::int32_t itemID) const {
  const auto item = FindBy(Player.ItemInfos, &protocol::ItemInfo::ItemID, itemID);
  return item ? item->Count : 0;
}

void Turn::Pay(std::int32_t itemID, std::int64_t amount) {
  // No item or a zero amount means that it is free. A negative amount is refused below, as it
  // would add to the count.
  if (itemID == ItemID::None || amount == 0) return;
  const Reason tooLittle = itemID == ItemID::Gold   ? Reason::kUserGoldNotEnough
                           : itemID == ItemID::Cash ? Reason::kUserCashNotEnough
                                                    : Reason::kItemNotEnough;
  Require(amount > 0 && Count(itemID) >= amount, tooLittle);
  // The item is found here, since a missing one counts as 0 and has been refused.
  FindBy(Player.ItemInfos, &protocol::ItemInfo::ItemID, itemID)->Count -= amount;
}

Ref<protocol::GameCharacterInfo> Turn::Character(std::string_view uid) const {
  const auto character = FindBy(Player.CharacterInfos, &protocol::GameCharacterInfo::UID, Text(uid));
  Require(!!character, Reason::kCharacterNotExists);
  return character;
}

Ref<protocol::ItemInfo> Turn::Equipment(std::string_view uid) const {
  for (const auto& item : Player.ItemInfos) {
    if (item->Equipment && item->Equipment->UID == uid) return item;
  }
  throw Refusal{Reason::kItemInvalidID};
}

void Turn::TakeOffEquipment(std::string_view characterUid) {
  for (const auto& item : Player.ItemInfos) {
    if (item->Equipment && item->Equipment->EquipedCharacterUID == characterUid) {
      item->Equipment->EquipedCharacterUID = {};
    }
  }
}

void Turn::RemoveCharacter(std::string_view uid) {
  TakeOffEquipment(uid);
  for (const auto& deck : Player.DeckList) RemoveBy(deck->Deck, &protocol::DeckGameCharacterInfo::UID, Text(uid));
  RemoveBy(Player.CharacterInfos, &protocol::GameCharacterInfo::UID, Text(uid));
  SyncAfterLoss(*this, uid);
}

bool Turn::IsNewDay(DateTime last) const {
  // A time at or after the next reset also counts as another day. It can only come from a clock
  // that was ahead, and without this the daily things would wait until that time was reached.
  return last < TimeUtility::CalculateLastHourResetTime(Now, Constants.DailyRefreshTime) || last >= NextDay();
}

DateTime Turn::NextDay() const {
  return TimeUtility::CalculateLastHourResetTime(Now, Constants.DailyRefreshTime) + TimeSpan::FromDays(1);
}

// Not a mere question: it adds a missing counter and clears one whose period is over. WatchAdvert
// counts on both when it looks the counter up again.
Reason Turn::AdvertRefusal(protocol::ADType type) {
  const auto policy = Data.ADPolicyDataStorage()->GetADPolicyData(static_cast<std::int32_t>(type));
  if (!policy) return Reason::kADRequestInvalidType;
  const auto views = FindOrAdd(Player.ADCountInfos, &protocol::ADCountInfo::ADType, type);
  if (IsAdvertPeriodOver(*policy, views->LastCheckTime, Now, Constants.DailyRefreshTime)) views->Count = 0;
  if (views->Count >= policy->count) return Reason::kADRequestOverflow;
  const bool isTooSoon = Now < views->LastCheckTime + TimeSpan::FromSeconds(policy->interval);
  return isTooSoon ? Reason::kADDelayTime : Reason::kNoError;
}

bool Turn::MayWatchAdvert(protocol::ADType type) { return AdvertRefusal(type) == Reason::kNoError; }

void Turn::WatchAdvert(protocol::ADType type) {
  const Reason refusal = AdvertRefusal(type);
  Require(refusal == Reason::kNoError, refusal);
  const auto views = FindBy(Player.ADCountInfos, &protocol::ADCountInfo::ADType, type);
  ++views->Count;
  views->LastCheckTime = Now;
}

}  // namespace game::server
