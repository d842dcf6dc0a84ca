/*
 * Checks how accounts and other records are stored, from single transactions up to whole servers
 * that restart on the same file. A Transaction collects changes that others see only after Commit,
 * and opening a new Store on the file shows what really reached the disk. FullDisk, spoilt files
 * and copies of an open database stand for failures. Further tests cover the file of the older
 * form, the lists derived from accounts, the stored bytes of each account field and the limit on
 * request bodies.
 */
#include <gmock/gmock.h>
#include <httplib.h>

#include <fstream>
#include <map>

#include "protocol/Battle.h"
#include "protocol/Growth.h"
#include "protocol/Hex.h"
#include "protocol/Wire.h"
#include "protocol/core/MessageType.h"
#include "standin/Guest.h"
#include "standin/server/Newcomer.h"
#include "support/FullDisk.h"
#include "support/LogLines.h"
#include "support/TempFolder.h"

using namespace game;
using namespace protocol;
using server::Account;
using server::Transaction;
using testing::ElementsAre;
using testing::HasSubstr;
using Reason = RequestErrorType;
namespace fs = std::filesystem;

namespace protocol {
// Store.cpp has the codec already.
extern template std::string Encode(const Account&);
extern template void DecodeInto(Account&, std::string_view);
}  // namespace protocol

namespace {

// A kind of record that only this test knows, stored under the name in kKind. It shows that the
// store is not tied to accounts.
struct Club {
  static constexpr std::string_view kKind = "club";
  Text Name{};
  std::int32_t Members{};
};

// The older form of the file: one message that holds each account as encoded bytes.
struct OldFile {
  List<Bytes> Accounts{};
};

class Store : public testing::Test {
 protected:
  static const server::ServerTables& Data() {
    // Loaded once and shared by the tests of this fixture, which only read it.
    static const server::ServerTables kData(SampleGame().DesignData.string());
    return kData;
  }
  static std::vector<std::string> Clubs(Transaction& records, std::string_view prefix = {}) {
    std::vector<std::string> names;
    for (const auto& club : records.ReadAll<Club>(prefix)) names.push_back(club->Name);
    return names;
  }

  void WriteStore() const {
    server::Store store(Data(), File);
    Transaction records(store);
    // The UIDs count up from 100001, so guest0 is 100001 and guest19 is 100020. Other tests rely
    // on this.
    for (int i = 0; i < 20; ++i) MakeAccount(Data(), records, "guest" + std::to_string(i), "secret", {});
    records.Commit();
  }
  std::string WriteOldFile() const {
    // A store without a file, used only to make a proper account. Nothing is committed, since the
    // account is written in the old form instead.
    server::Store store(Data(), {});
    Transaction records(store);
    Account& account = MakeAccount(Data(), records, "guest", "secret", {});
    account.Player->Nickname = "Odo";
    const std::string content = Encode(OldFile{{Bytes(Encode(account))}});
    engine::WriteFile(File, content);
    return content;
  }
  void Overwrite(std::size_t place, const std::string& bytes) const {
    // Opened for reading and writing, because opening it for writing alone would empty the file.
    std::fstream(File, std::ios::in | std::ios::out).seekp(static_cast<std::streamoff>(place)) << bytes;
  }
  // The files of the folder that hold something.
  std::map<std::string, std::string> Files() const {
    std::map<std::string, std::string> files;
    for (const auto& entry : fs::directory_iterator(Folder.Path())) {
      const auto content = engine::TryReadFile(entry).value_or("unreadable");
      // Empty files are left out, so one that was created but never filled does not count as a
      // change.
      if (!content.empty()) files[entry.path().filename()] = content;
    }
    return files;
  }

  TempFolder Folder;
  fs::path File = Folder.Path() / "accounts.data";
  LogLines Log;
};

TEST_F(Store, KeepsRecordsThatBelongToNoAccount) {
  {
    server::Store store(Data(), File);
    Transaction first(store);
    for (const char* key : {"north/2", "south/1", "north/1"}) first.Change<Club>(key) = {.Name = key, .Members = 3};
    // Asking to change a record creates it, even when nothing is assigned. It comes back below
    // with an empty name.
    first.Change<Club>("blank");
    first.Commit();

    Transaction second(store);
    second.Remove<Club>("north/1");
    second.Change<Club>("north/3").Name = "new";
    second.Remove<Club>("south/1");
    EXPECT_EQ(second.Change<Club>("south/1").Members, 0) << "nothing is left of the removed one";
    // Removed again after it was made anew, so the commit must leave nothing of it.
    second.Remove<Club>("south/1");
    // A transaction sees its own changes at once: north/1 is gone and north/3 is there.
    EXPECT_THAT(Clubs(second, "north/"), ElementsAre("north/2", "new"));
    // Another one still sees what was last committed.
    Transaction bystander(store);
    EXPECT_THAT(Clubs(bystander, "north/"), ElementsAre("north/1", "north/2"));
    second.Commit();

    // This transaction ends without a commit, and its change goes with it: the name read below is
    // still "north/2".
    Transaction(store).Change<Club>("north/2").Name = "never committed";
  }
  server::Store store(Data(), File);
  Transaction records(store);
  // The names come in the order of the keys: blank, north/2, north/3.
  EXPECT_THAT(Clubs(records), ElementsAre("", "north/2", "new"));
  EXPECT_EQ(records.Read<Club>("north/2")->Members, 3);
  EXPECT_FALSE(records.Read<Club>("north/1"));
}

TEST_F(Store, TakesAllOfATransactionOrNothing) {
  WriteStore();
  server::Store store(Data(), File);
  Transaction records(store);
  server::Turn turn(Data(), records, "100001");
  // One transaction now holds four changes of different sorts: a club, another player's name and
  // two new accounts. They have to arrive together.
  turn.Records.Change<Club>("1").Name = "Owls";
  turn.Other("100002").Player->Nickname = "Odo";
  const Text uid = MakeAccount(Data(), turn.Records, "one", "secret", {}).Player->UID;
  // The first new account is not committed yet, but its UID must already count as taken.
  EXPECT_NE(MakeAccount(Data(), turn.Records, "two", "secret", {}).Player->UID, uid);

  const auto whatIsThere = [&] {
    // A transaction of its own, so it sees what is committed and not what still waits in the one
    // above.
    Transaction look(store);
    const server::Accounts accounts(look);
    return std::vector<bool>{!!look.Read<Club>("1"), accounts.Find("100002")->Player->Nickname == "Odo",
                             !!accounts.FindID("one"), !!accounts.FindID("two")};
  };
  {
    // A page has 4096 bytes, so the second one would end at 8192 and no longer fits into 6000.
    const FullDisk disk(6000);  // room for the first page of several
    EXPECT_THROW(records.Commit(), DataError);
  }
  EXPECT_THAT(whatIsThere(), testing::Each(false));
  // The failed commit has kept the changes, so the same transaction can be committed once there is
  // room.
  records.Commit();
  EXPECT_THAT(whatIsThere(), testing::Each(true));
}

TEST_F(Store, ARequestThatCannotBeStoredCountsForNothing) {
  {
    GameServer server(SampleGame(File));
    Guest player(server);
    player.Join();
    player.Login();
    server.Change("guest", [](Account& account) { account.Player->LastClearedStage = 10107; });  // The name is free.
    Guest newcomer(server, "newcomer");
    // The packet is built by hand so that the very same bytes, with the same request number, can
    // be sent several times.
    ++player.Session.RequestNum;
    const std::string packet = player.Packet(PackMessage(UserSetProfileRequestMessage{.Nickname = "Odo"}));
    {
      const FullDisk disk(0);
      EXPECT_EQ(player.Send(packet), Reason::kUnknownLogicError);
      // The repeated packet must fail as well, and must not be answered as if the first had been
      // stored.
      EXPECT_EQ(player.Send(packet), Reason::kUnknownLogicError);
      EXPECT_EQ(newcomer.Ask(UserJoinRequestMessage{.Id = "newcomer", .Password = "x"}), Reason::kUnknownLogicError);
      // Even a login to an existing account has to be stored, so it cannot succeed on a full disk.
      EXPECT_EQ(newcomer.Ask(UserLoginRequestMessage{.ID = "guest", .Password = "secret"}), Reason::kUnknownLogicError);
    }
    EXPECT_THAT(Log.Take(""), testing::Contains(HasSubstr("cannot be stored: disk")));
    EXPECT_EQ(player.Send(packet), Reason::kUnknownLogicError) << "the player was told that it failed";
    // A new request with the next number is served, while the old packet keeps its old answer.
    EXPECT_EQ(player.Ask(PostDataRequestMessage()), Reason::kNoError) << "the session goes on";
    EXPECT_EQ(player.Send(packet), Reason::kUnknownLogicError);
  }
  GameServer server(SampleGame(File));
  EXPECT_NE(Guest(server).Login()->Nickname, "Odo");
  // Change finds no such account and says so: the failed join has left nothing in the file.
  EXPECT_FALSE(server.Change("newcomer", [](Account&) {}));
}

TEST_F(Store, ThatCannotBeUsedIsRefusedAndLeftAsItIs) {
  constexpr std::size_t kPage = 4096;
  // Bytes that do not decode as an account, put under a UID that WriteStore has given to guest2.
  const server::StoredRow spoiltAccount{"account", "100003", "\x0A\x7F cut"};
  const auto spoilAnAccount = [&] {
    WriteStore();
    // Writes through the database directly, since a transaction would store only what it has
    // encoded itself.
    server::Database(File, [](const server::StoredRow&) {}).Write({spoiltAccount});
  };
  // A kill leaves the last commits in the log, and an orderly close would copy them into the file.
  const auto spoilAnAccountAndBeKilled = [&] {
    WriteStore();
    std::map<std::string, std::string> left;
    {
      server::Database database(File, [](const server::StoredRow&) {});
      database.Write({spoiltAccount});
      // Read while the database is still open, so the copy has the log with the last commit.
      // Writing it back after the close restores what a kill would have left.
      left = Files();
    }
    for (const auto& [name, content] : left) engine::WriteFile(Folder.Path() / name, content);
  };
  const struct {
    const char* What;
    std::function<void()> Prepare;
    const char* Reason;
    bool IsDiskFull = false;
  } cases[] = {
      {"a folder in its place", [&] { fs::create_directory(File); }, "cannot read"},
      {"a link to a disk that is gone", [&] { fs::create_symlink("gone/accounts", File); }, "cannot read"},
      {"emptied", [&] { WriteStore(), fs::resize_file(File, 0); }, "no file of accounts"},
      {"cut off", [&] { WriteStore(), fs::resize_file(File, 3 * kPage); }, "malformed"},
      {"its head overwritten", [&] { WriteStore(), Overwrite(0, std::string(100, '\0')); }, "cannot be used"},
      {"a page overwritten", [&] { WriteStore(), Overwrite(4 * kPage, std::string(kPage, 'x')); }, "cannot be used"},
      {"one letter changed", [&] { WriteStore(), Overwrite(engine::ReadFile(File)->find("guest19"), "q"); },
       "account 100020 is damaged"},
      {"an account that cannot be decoded", spoilAnAccount, "cannot be used"},
      {"such an account in the log of a killed server", spoilAnAccountAndBeKilled, "cannot be used"},
      {"an old file, cut off", [&] { WriteOldFile(), fs::resize_file(File, 100); }, "cannot be used"},
      {"an old file on a full disk", [&] { WriteOldFile(); }, "no copy", true},
      {"none yet, on a full disk", [] {}, "cannot be written", true},
  };
  for (const auto& [what, prepare, reason, isDiskFull] : cases) {
    // Also removes the folder and the link that some cases put in the file's place.
    fs::remove_all(File);
    // A log left by the case before belongs to a file that is gone and must not meet the new one.
    fs::remove(File.string() + "-wal");
    prepare();
    const auto before = Files();
    std::optional<FullDisk> disk;
    // The disk fills up only after the preparation, which has to write its files. 100 bytes are
    // too few for a copy or a new store.
    if (isDiskFull) disk.emplace(100);
    const auto start = [&] { server::Store(Data(), File); };
    EXPECT_THAT(start, testing::ThrowsMessage<DataError>(HasSubstr(reason))) << what;
    disk.reset();
    // Compared as a truth value, so that a failure does not print whole files.
    EXPECT_TRUE(Files() == before) << what;
  }
}

TEST_F(Store, TakesOverAFileOfTheOldFormOnce) {
  const std::string old = WriteOldFile();
  // An unfinished copy from an earlier attempt. It must neither get in the way nor stay: the last
  // check finds no trace of it.
  engine::WriteFile(File.string() + ".unfinished-a1B2c3", "left by a kill");
  // The first server takes over the old file and finds Odo, whom the test renames to Ida. If the
  // second one took over the old file again, it would find Odo once more.
  for (const char* name : {"Odo", "Ida"}) {
    GameServer server(SampleGame(File));
    Guest player(server);
    EXPECT_EQ(player.Login()->Nickname, name);
    server.Change("guest", [](Account& account) { account.Player->LastClearedStage = 10107; });  // The name is free.
    player.Get(UserSetProfileRequestMessage{.Nickname = "Ida"});
    for (const auto& entry : fs::directory_iterator(Folder.Path())) {
      // Only the owner may read and write the files, whether they are new or kept from before.
      EXPECT_EQ(entry.status().permissions(), fs::perms::owner_read | fs::perms::owner_write) << entry;
    }
  }
  EXPECT_THAT(Files(), ElementsAre(testing::Key("accounts.data"), testing::Pair("accounts.data.old", old)));
}

TEST_F(Store, ListsFollowTheAccountsAndOutliveTheServer) {
  const auto uidsOf = [](const auto& records) {
    std::string uids;
    // Keeps the last digit of each UID: "324" stands for 100003, 100002 and 100004, which are
    // guest2, guest1 and guest3.
    for (const auto& record : records) uids += record->UID.Str().back();
    return uids;
  };
  const auto expectLists = [&](const GameServer& server) {
    Guest player(server, "guest0");
    player.Login();
    // guest2 leads with 10110. guest1 and guest3 share 10102 and come by UID, though guest3 was
    // changed first. guest4 has cleared as much but is deleted, and so is missing.
    EXPECT_EQ(uidsOf(player.Get(RankingListReqeust{RankingType::Chapter})->RankingList), "324");
    // guest3 reached 10110 at time 10, before guest2 at 20, so 4 comes first. 10210 has only
    // guest2.
    EXPECT_EQ(uidsOf(player.Get(RankingFirstAchieveListReqeust())->AchieveList), "43");
    EXPECT_EQ(uidsOf(player.Get(ChapterPlayStatusRequest{2})->PlayInfoList), "3");
    EXPECT_EQ(uidsOf(player.Get(PlayLogRequest{PlayType::Chapter, 10101})->PlayerInfoList), "2");
    EXPECT_EQ(uidsOf(player.Get(FriendSearchReqeust{"HV100004"})->SearchResultList), "4");
    // 100005 is guest4, whose account is deleted, so the search does not find it.
    EXPECT_EQ(uidsOf(player.Get(FriendSearchReqeust{"HV100005"})->SearchResultList), "");
    const auto sent = player.Get(FriendAddRequestListRequest{.IsMy = true});
    EXPECT_EQ(uidsOf(sent->FriendInfoList), "6");
    EXPECT_EQ(sent->requestList[0]->FriendUID, "100006");
  };
  WriteStore();
  {
    GameServer server(SampleGame(File));
    const auto clear = [&](const char* id, std::int32_t stage) {
      server.Change(id, [&](Account& account) { account.Player->LastClearedStage = stage; });
    };
    const auto reach = [&](const char* id, std::int32_t stage, std::int64_t time) {
      server.Change(id, [&](Account& account) {
        account.Milestones.push_back(
            MakeRef(RankingFirstAchieveInfo{RankingType::Chapter, stage, account.Player->UID, DateTime{time}}));
      });
    };
    for (const char* id : {"guest4", "guest3", "guest2", "guest1"}) clear(id, 10102);
    clear("guest2", 10110);
    reach("guest2", 10110, 20);
    reach("guest3", 10110, 10);
    reach("guest2", 10210, 30);
    server.Change("guest4", [](Account& account) { account.IsDeleted = true; });
    server.Change("guest1", [](Account& account) {
      const auto victory = MakeRef(PlayLogInfo{.Type = PlayType::Chapter, .Stage = 10101});
      // The same victory twice, as a player who repeats a stage would have it. The list of winners
      // must still name him once.
      account.Victories = {victory, victory};
    });
    Guest player(server, "guest0");
    player.Login();
    player.Get(FriendAddRequest{"100006"});
    expectLists(server);
  }
  // The first server is gone by now, so these lists come from the file. They have to be the same
  // as before the restart.
  expectLists(GameServer(SampleGame(File)));
}

// These bytes lie on players' disks, so a line here is never changed. When one fails, a field of Account has lost its
// place: put it back, and the new one last. Then give the new one a line too.
TEST(StoredAccounts, KeepEachFieldInItsPlace) {
  // Each row sets one field and leaves the others at their defaults, so a failure points to the
  // field that has moved.
  const struct {
    const char* Stored;
    Account Meant;
  } fields[] = {
      {"0A 01 61", {.ID = "a"}},
      {"12 01 62", {.Password = "b"}},
      {"1A 03 0A 01 63", {.Player = MakeRef(UserLoginResultMessage{.UID = "c"})}},
      {"20 04", {.RequestNum = 4}},
      {"2A 01 64", {.LastRequest = Bytes("d")}},
      {"32 01 65", {.LastAnswer = Bytes("e")}},
      {"38 01", {.IsSessionDropped = true}},
      {"40 01", {.IsDeleted = true}},
      {"48 09", {.LastUid = 9}},
      {"52 02 10 0A", {.Battles = {MakeRef(PlayLogInfo{.Seed = 10})}}},
      {"5A 02 10 0B", {.Victories = {MakeRef(PlayLogInfo{.Seed = 11})}}},
      {"60 0C", {.ClaimedMissions = {12}}},
      {"6A 02 08 0D", {.Dispatch = MakeRef(DispatchInfo{.Grade = 13})}},
      {"72 03 0A 01 66", {.Mails = {MakeRef(PostInfo{.UID = "f"})}}},
      {"7A 02 08 0F", {.Shops = {MakeRef(ShopInfo{.ShopID = 15})}}},
      {"82 01 01 67", {.Coupons = {"g"}}},
      {"8A 01 01 68", {.Platforms = {"h"}}},
      {"92 01 03 0A 01 69", {.Friends = {MakeRef(FriendRelationshipInfo{.Owner = "i"})}}},
      {"9A 01 03 0A 01 6A", {.FriendRequests = {MakeRef(FriendRequestInfo{.Owner = "j"})}}},
      {"A2 01 02 10 14", {.Milestones = {MakeRef(RankingFirstAchieveInfo{.RankingIndex = 20})}}},
      {"AA 01 02 10 15", {.LatestClears = {MakeRef(RankingFirstAchieveInfo{.RankingIndex = 21})}}},
  };
  for (const auto& [stored, meant] : fields) {
    Account read;
    EXPECT_NO_THROW(DecodeInto(read, FromHex(stored))) << stored;
    // Both accounts are encoded again and compared as hex, which covers all stored fields. A value
    // that landed in the wrong field would come out with different bytes.
    EXPECT_EQ(ToHex(Encode(read)), ToHex(Encode(meant))) << stored;
  }
}

TEST(RequestBodies, AreRefusedWhenTheyUnpackToTooMuch) {
  const GameServer server(SampleGame());
  httplib::Client client(server.Url(""));
  // A body of one repeated letter shrinks to very little, so the bytes on the wire would pass in
  // both cases. What counts is the size after unpacking: a million letters are accepted, five
  // million are refused with 413.
  client.set_compress(true);
  EXPECT_EQ(client.Post("/game", "r=" + std::string(1'000'000, 'A'), "text/plain")->status, 200);
  EXPECT_EQ(client.Post("/game", "r=" + std::string(5'000'000, 'A'), "text/plain")->status, 413);
}

}  // namespace
