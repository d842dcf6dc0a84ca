#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "core/Clock.h"
#include "core/Records.h"
#include "gamedata/tables/GameConstantsData.h"
#include "protocol/Battle.h"
#include "protocol/Growth.h"
#include "standin/Guest.h"
#include "standin/server/Account.h"
#include "standin/server/ServerTables.h"

inline game::GameServer::Settings WithSimulatedPlayers(std::filesystem::path accounts = {}) {
  game::GameServer::Settings settings = SampleGame(std::move(accounts));
  settings.AddsSimulatedPlayers = true;
  return settings;
}

// Players on the sample data, at a time that stands still until a test moves it.
class GuestsTest : public ::testing::Test {
 protected:
  using Uids = std::vector<std::string>;

  GuestsTest() { game::Clock::Hold(game::DateTime::From(2030, 5, 1, 12)); }
  ~GuestsTest() override { game::Clock::Release(); }

  // Joins and logs in, so the guest that comes back has a session and can send requests at once.
  static Guest Newcomer(const game::GameServer& server, const std::string& id) {
    Guest player(server, id);
    player.Join();
    player.Login();
    return player;
  }

  // Keeps the order of the records, so tests can check the sorting of a list as well as its
  // content.
  template <class Record>
  static Uids UidsOf(const game::List<game::Ref<Record>>& records) {
    Uids uids;
    for (const auto& record : records) uids.push_back(record->UID);
    return uids;
  }
  static Uids FriendsOf(Guest& player) { return UidsOf(player.Get(protocol::FriendListRequest())->FriendList); }
  static Uids Received(Guest& player) {
    return UidsOf(player.Get(protocol::FriendAddRequestListRequest{.IsMy = false})->FriendInfoList);
  }
  static Uids Sent(Guest& player) {
    return UidsOf(player.Get(protocol::FriendAddRequestListRequest{.IsMy = true})->FriendInfoList);
  }
  static Uids Recommended(Guest& player) {
    return UidsOf(player.Get(protocol::FriendRecommendRequest())->RecommendList);
  }
  // Takes the first entry unchecked, so the UID must belong to a player whom the server finds.
  static game::Ref<protocol::PlayerInfo> Card(Guest& reader, const game::Text& uid) {
    return reader.Get(protocol::PlayerInfoRequest{{uid}})->PlayInfoList[0];
  }
  // Reports a won battle for the stage.
  static void Win(Guest& player, std::int32_t stage,
                  const game::List<game::Ref<protocol::DeckGameCharacterInfo>>& party = {}) {
    // The finish must carry the log that the start returned; the outcome is the one thing changed
    // in it. The default party is empty.
    const auto log = player.Get(protocol::ChapterStartReqeust{.Stage = stage, .Deck = party})->PlayLog;
    log->IsPlayerWin = true;
    player.Get(protocol::ChapterFinishRequest{log});
  }

  const game::server::ServerTables Data{game::ProjectPath("content/LogicData")};
  // Refers into Data and must therefore be declared after it.
  const game::GameConstantsData& Constants = Data.GameConstantsDataStorage()->GameConstantsData();
};
