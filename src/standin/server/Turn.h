#pragma once

#include <string>
#include <string_view>

#include "core/RandomUtility.h"
#include "core/Records.h"
#include "gamedata/Cost.h"
#include "gamedata/Enums.h"
#include "gamedata/tables/GameConstantsData.h"
#include "protocol/core/RequestErrorType.h"
#include "standin/server/Accounts.h"
#include "standin/server/ServerTables.h"

namespace game::server {

using Reason = protocol::RequestErrorType;

// What was asked is not allowed; nothing of the request counts.
struct Refusal {
  Reason Why{};
};
inline void Require(bool isAllowed, Reason reason) {
  if (!isAllowed) throw Refusal{reason};
}

// One request of one player: who asks, by which data, what it costs. All its changes are those of one Transaction. A
// second Turn on the same Transaction acts for another player, for example to give a Reward.
class Turn {
 public:
  Turn(const ServerTables& data, Transaction& records, std::string_view uid);

  const ServerTables& Data;
  const GameConstantsData& Constants;
  const DateTime Now;
  Transaction& Records;  // for what belongs to no account
  Account& Mine;
  protocol::UserLoginResultMessage& Player;  // of Mine

  // Another player's account, to change it; refused when there is none.
  Account& Other(std::string_view uid);
  // All accounts, to look at them.
  Accounts All() const { return Accounts(Records); }

  std::string NewUid();

  std::int64_t Count(std::int32_t itemID) const;
  void Pay(std::int32_t itemID, std::int64_t amount);
  void Pay(Cost cost) { Pay(cost.ItemID, cost.Amount); }
  void PayCash(std::int64_t amount) { Pay(ItemID::Cash, amount); }
  Ref<protocol::GameCharacterInfo> Character(std::string_view uid) const;  // refused when not owned
  Ref<protocol::ItemInfo> Equipment(std::string_view uid) const;           // likewise
  void TakeOffEquipment(std::string_view characterUid);
  // Takes a character out of the roster and all parties; its equipment stays.
  void RemoveCharacter(std::string_view uid);

  // Whether a daily reset lies between then and now.
  bool IsNewDay(DateTime last) const;
  DateTime NextDay() const;
  // Counts one view; refused when there is none left.
  void WatchAdvert(protocol::ADType type);
  bool MayWatchAdvert(protocol::ADType type);

  // Missions that moved on; the answer reports them.
  List<Ref<protocol::MissionInfo>> ChangedMissions;
  // Battles that have ended: as they began here, and as the player tells them.
  List<Ref<protocol::ValidationLogInfo>> Reports;
  // Decides whatever the answer draws, but for the seeds of battles.
  RandomUtility::IntRandomSourceDelegate RandomSource = RandomUtility::DefaultSource;

 private:
  Reason AdvertRefusal(protocol::ADType type);
};

}  // namespace game::server
