/*
 * Builds the record of a new account and brings an account up to date at login. MakeAccount starts
 * from a blank record, opens a Turn on it, and lets the start materials, the first parties and the
 * scenario each build on the step before. BeginDay later works on the same player record: it pulls
 * back times that lie ahead of the clock, renews what has run out, and last counts the day for
 * achievements and attendance. It reads the session key and server time left by the previous
 * login, so new ones may be stored only afterwards.
 */
#include "standin/server/Newcomer.h"

#include <algorithm>

#include "core/Clock.h"
#include "core/DataUtility.h"
#include "core/TimeUtility.h"
#include "gamedata/tables/AttendanceData.h"
#include "gamedata/tables/NicknameListData.h"
#include "gamedata/tables/PassData.h"
#include "standin/server/Mail.h"
#include "standin/server/Milestones.h"
#include "standin/server/Missions.h"
#include "standin/server/Reward.h"
#include "standin/server/Tickets.h"
#include "standin/server/arena/Arena.h"
#include "standin/server/dungeon/DungeonRuns.h"
#include "standin/server/simulated/SimulatedFriends.h"
#include "standin/server/simulated/SimulatedGuilds.h"

namespace game::server {

using namespace protocol;

namespace {

// The client stores a party only under a type that it was given.
constexpr DeckType kDecks[] = {
    DeckType::Chapter,
    DeckType::Bounty,
    DeckType::SubCampaignChapter,
    DeckType::InstanceDungeon,
    DeckType::GuildHunt,
    DeckType::InfiniteNormal,
    DeckType::InfiniteHalvenor,
    DeckType::InfiniteVoziv,
    DeckType::InfiniteDaruzed,
    DeckType::InfiniteOutlaw,
    DeckType::ArenaAttack,
    DeckType::ArenaDefence,
    DeckType::ChapterMultiParty01,
    DeckType::ChapterMultiParty02,
    DeckType::ChapterMultiParty03,
    DeckType::ChapterMultiParty04,
    DeckType::ChapterMultiParty05,
    DeckType::ArenaAttackGlobalMulty01,
    DeckType::ArenaAttackGlobalMulty02,
    DeckType::ArenaAttackGlobalMulty03,
    DeckType::ArenaDefenceGlobalMulty01,
    DeckType::ArenaDefenceGlobalMulty02,
    DeckType::ArenaDefenceGlobalMulty03,
};
constexpr std::int32_t kPasses = 6;

// The nested records are created although they are still empty, because later code follows the
// references unchecked: ForgetTheFuture, for one, reads GuildUserInfo and the count infos that
// way.
Ref<UserLoginResultMessage> BlankPlayer(const ServerTables& data, const std::string& uid, DateTime now) {
  const auto player = MakeRef(UserLoginResultMessage{
      .UID = uid,
      .Platform = PlatformType::kGuest,
      .JoinDate = now,
      .Nickname = data.NicknameListDataStorage()->GetRandomNickname(true),
      .CSID = "HV" + uid,
      .Level = 1,
      .LastAutoBattleRewardClaimTime = now,
      .AutoBattleQuickCountInfo = MakeRef<CountInfo>(),
      .CharacterInven = data.GameConstantsDataStorage()->GameConstantsData().CharacterInven,
      .BountyInfo = MakeRef<BountyInfo>(),
      .EncyclopediaInfo = MakeRef(EncyclopediaInfo{.Level = 1}),
      .InfiniteDungeonInfo = MakeRef<InfiniteDungeonInfo>(),
      .LifeSendInfo = MakeRef<LifeSendInfo>(),
      .LifeReceiveCountInfo = MakeRef<CountInfo>(),
      .FriendRequestCountInfo = MakeRef<CountInfo>(),
      .LevelSyncList = {MakeRef(SyncCenterSlotInfo{.Slot = 1})},
      .GuildJoinRequestCountInfo = MakeRef<CountInfo>(),
      .GuildUserInfo = MakeRef(GuildUserInfo{.UID = uid, .GuildPosition = GuildPosition::Member})});
  // FormParties looks up its decks without a null check, so Chapter and Bounty have to stay in
  // kDecks.
  for (const DeckType type : kDecks) player->DeckList.push_back(MakeRef(DeckInfo{.Type = type}));
  for (std::int32_t pass = 1; pass <= kPasses; ++pass) player->PassList.push_back(MakeRef(PassInfo{.PassID = pass}));
  return player;
}

void GiveStartMaterials(Turn& turn) {
  enum Type { kItem = 0, kCharacter = 2 };
  Reward reward(turn);
  // The bag always shows what things are paid with.
  for (const std::int32_t currency : {ItemID::CharacterEXP, ItemID::AccountEXP, ItemID::Gold, ItemID::Cash}) {
    FindOrAdd(turn.Player.ItemInfos, &ItemInfo::ItemID, currency);
  }
  // A row whose Type is neither 0 nor 2 gives nothing.
  for (const auto& [id, row] : turn.Data.StartMaterials.StartMaterialsDataDict()) {
    if (row.Type == kItem) reward.Item(row.ReceiveID, row.ReceiveNum);
    if (row.Type == kCharacter) reward.Character(row.ReceiveID);
  }
}

// Puts the first five characters into both parties; with only three, places 0, 1 and 2 are filled.
// It appends, so the decks must still be empty, and the characters from GiveStartMaterials must
// already be there.
void FormParties(Turn& turn) {
  for (const DeckType type : {DeckType::Chapter, DeckType::Bounty}) {
    auto& party = FindBy(turn.Player.DeckList, &DeckInfo::Type, type)->Deck;
    for (std::size_t place = 0; place < 5 && place < turn.Player.CharacterInfos.size(); ++place) {
      party.push_back(MakeRef(DeckGameCharacterInfo{.Position = static_cast<std::int32_t>(place),
                                                    .UID = turn.Player.CharacterInfos[place]->UID}));
    }
  }
}

struct ScenarioCharacter {
  std::int32_t ID = 0;
  std::int32_t Grade = 0;
  std::int32_t Level = 1;

  template <class Fields>
  void Read(Fields& in) {
    in("ID", ID);
    in("Grade", Grade);
    in("Level", Level);
  }
};

// Lays the scenario over what the player already has. A Level of 0 leaves the level as it is,
// while LastClearedStage is overwritten in any case, and CountChapters follows so that it works
// from the new stage.
void Apply(Turn& turn, const PList& scenario) {
  if (const auto level = scenario.GetValue<std::int32_t>("Level")) turn.Player.Level = level;
  turn.Player.LastClearedStage = scenario.GetValue<std::int32_t>("LastClearedStage");
  CountChapters(turn);
  if (const PValue* items = scenario.Find("Items")) {
    for (const auto& [id, count] : items->AsDict()) Reward(turn).Item(PValue(id).AsInt(), count.AsInt());
  }
  for (const PValue& value : scenario.GetValue<PArray>("Heroes")) {
    const auto character = DataUtility<ScenarioCharacter>::LoadFromPlist(value.AsDict());
    Reward(turn).Character(character.ID, character.Grade);
    // This counts on the character just given being the last in the list. A level of 0 or less
    // becomes 1.
    turn.Player.CharacterInfos.back()->Level = std::max(1, character.Level);
  }
}

// Moves one attendance calendar on by at most one day per login day. With MaxDay 7, a player on
// day 3 goes to day 4; on day 7 the count stays until seven rewards have been received, and then a
// repeating calendar starts over.
void CountDay(Turn& turn, const AttendanceData& data) {
  const auto mine = FindOrAdd(turn.Player.AttendanceList, &AttendanceInfo::AttendanceID, data.ID);
  if (!turn.IsNewDay(mine->DayLastcheck)) return;
  const bool isDone = static_cast<std::int32_t>(mine->ReceivedRewardList.size()) >= data.MaxDay;
  // Replacing the whole record also empties the received rewards and puts Day back to its default,
  // so the next line already counts today for the new round.
  if (data.isRepeat && isDone) *mine = {.AttendanceID = data.ID};
  if (mine->Day < data.MaxDay) ++mine->Day;
  mine->DayLastcheck = turn.Now;
}

// The clock of this machine may have been ahead, and the player would wait until it is there again.
void ForgetTheFuture(Turn& turn) {
  UserLoginResultMessage& player = turn.Player;
  for (DateTime* past : {&player.LastAutoBattleRewardClaimTime, &player.GuildUserInfo->JoinDateTime,
                         &player.AutoBattleQuickCountInfo->LastCheckTime, &player.LifeSendInfo->LastSendTime,
                         &player.LifeReceiveCountInfo->LastCheckTime, &player.FriendRequestCountInfo->LastCheckTime,
                         &player.GuildJoinRequestCountInfo->LastCheckTime}) {
    *past = std::min(*past, turn.Now);
  }
  for (const auto& views : player.ADCountInfos) views->LastCheckTime = std::min(views->LastCheckTime, turn.Now);
  // A slot's DelayTime may rightly lie ahead, but by no more than one cooldown. With a cooldown of
  // 60 minutes, at 12:00 a delay until 15:00 is cut to 13:00 and one until 12:30 stays.
  const DateTime rested = turn.Now + TimeSpan::FromMinutes(turn.Constants.SyncCenterSlotCooldownTime);
  for (const auto& slot : player.LevelSyncList) slot->DelayTime = std::min(slot->DelayTime, rested);
}

// The passes with a repeat row begin anew on the first day of each month.
void RenewPasses(Turn& turn) {
  const DateTime month = TimeUtility::CalculateLastMonthDayResetTime(turn.Now, 1, turn.Constants.DailyRefreshTime);
  for (const auto& pass : turn.Player.PassList) {
    const bool isMonthly = turn.Data.PassDataStorage()->RepeatPassDict().Contains(pass->PassID);
    // A pass without a later LastCheck counts from the day the player joined. Someone who joined
    // on 10 May keeps a monthly pass on 20 May; the first login after the June reset renews it,
    // and the new LastCheck keeps later June logins from doing so again.
    const DateTime begun = std::max(pass->LastCheck, turn.Player.JoinDate);
    if (isMonthly && begun < month) *pass = {.PassID = pass->PassID, .LastCheck = turn.Now};
  }
}

void SendWelcomeMails(Turn& turn) {
  constexpr std::int32_t kWelcomePackage = 851;
  constexpr std::int32_t kBasketPackage = 852;
  const Mail mails[] = {
      {.Title = KeyedText("mail_welcome_title"),
       .Description = KeyedText("mail_welcome_desc"),
       .Rewards = RewardsOfPackage(turn, kWelcomePackage),
       .Sender = KeyedText("mail_welcome_sender")},
      {.Title = KeyedText("mail_basket_title"),
       .Description = KeyedText("mail_basket_desc"),
       .Rewards = RewardsOfPackage(turn, kBasketPackage),
       .Sender = KeyedText("mail_basket_sender")},
      {.Title = KeyedText("mail_coupon_title"),
       .Description = KeyedText("mail_coupon_desc", "BELLWETHER"),
       .Sender = KeyedText("mail_coupon_sender")},
  };
  for (const Mail& mail : mails) SendMail(turn, turn.Mine, mail);
}

}  // namespace

// The player in the record is replaced as a whole, so a uid already in use would lose its data;
// MakeAccount therefore asks for a free one.
Account& MakeBlankAccount(const ServerTables& data, Transaction& records, const std::string& uid) {
  Account& account = records.Change<Account>(uid);
  account.Player = BlankPlayer(data, uid, Clock::UtcNow());
  account.Dispatch = MakeRef(DispatchInfo{.Grade = 1});
  return account;
}

Account& MakeAccount(const ServerTables& data, Transaction& records, const std::string& id, const std::string& password,
                     const PList& scenario) {
  Turn turn(data, records, MakeBlankAccount(data, records, Accounts(records).FreeUid()).Player->UID);
  turn.Mine.ID = id;
  turn.Mine.Password = password;
  GiveStartMaterials(turn);
  FormParties(turn);
  // Comes after FormParties, so characters from the scenario join the account but not the starting
  // parties.
  Apply(turn, scenario);
  AskNewcomerForFriendship(turn);
  return turn.Mine;
}

void GiveMainFacility(Turn& turn) {
  const auto facility = FindOrAdd(turn.Player.FacilityList, &FacilityInfo::FacilityType, FacilityType::Facility);
  // A new facility is raised to level 1 and one that has grown keeps its level, so calling this
  // again changes nothing.
  facility->Level = std::max(facility->Level, 1);
}

void BeginDay(Turn& turn) {
  // Goes first, so that the steps after it don't compare against times still to come.
  ForgetTheFuture(turn);
  Bounties(turn);
  Towers(turn);
  RenewDungeonRuns(turn);
  AnswerApplicationsToSimulatedLeaders(turn);
  Membership(turn);
  RenewMissions(turn);
  OpenMissions(turn);
  RenewPasses(turn);
  UpdateArenas(turn);
  // The welcome mails depend on this being read before the login stores a session key.
  const bool isFirstLogin = turn.Player.SessionKey.IsEmpty();
  if (isFirstLogin) SendWelcomeMails(turn);
  // ServerTime still holds the previous login here; once it was set to now, the day would no
  // longer count as new.
  if (turn.IsNewDay(turn.Player.ServerTime)) Achieve(turn, Feat::kDay);
  for (const auto& [id, data] : turn.Data.AttendanceDataStorage()->AttendanceDataDict()) {
    // The start belongs to the period and the end doesn't, so of two periods that meet at one
    // moment only the later counts.
    if (data.StartTime <= turn.Now && turn.Now < data.EndTime) CountDay(turn, data);
  }
}

}  // namespace game::server
