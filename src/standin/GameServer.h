#pragma once

#include <chrono>
#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/RandomUtility.h"
#include "protocol/core/Envelope.h"

namespace game {

namespace server {
struct Account;
}

// The game server, in the least form that lets the whole game be played on one machine. It plays by the design data:
// costs are taken, rewards given, limits kept, progress saved. It also hands out the files that the client downloads.
// It answers from threads of its own, as soon as it is made, until it ends.
//
//   GameServer server({.DesignData = "content/LogicData", .Accounts = "accounts.data", .Files = {"content/server"}});
//   NetworkConfig::RequestUrl = server.Url("/game");
class GameServer {
 public:
  struct Settings {
    int Port = 0;  // 0: any free one
    std::filesystem::path DesignData;
    std::filesystem::path Accounts;            // the file of the store; empty: nothing outlives the server
    std::vector<std::filesystem::path> Files;  // folders of the files that it hands out; the first that has one counts
    std::filesystem::path Scenario;            // what new accounts own beside StartMaterials, see server/Newcomer.h
    // Decides what the requests of a session draw: rewards, and the goods, dispatches and opponents on offer. The seeds
    // of battles do not come from it.
    RandomUtility::IntRandomSourceDelegate RandomSource = RandomUtility::DefaultSource;
    // Whether the players of SimulatedPlayerData are added. A store that has them already keeps them either way.
    bool AddsSimulatedPlayers = true;
    // Whether a client may grant itself items and characters with TestSettingRequest.
    bool IsForDevelopers = false;
  };
  // Throws DataError when it cannot start, with the reason.
  explicit GameServer(Settings settings);
  ~GameServer();

  std::string Url(std::string_view path) const;  // "/game" takes the requests

  // What goes wrong with one request. Each request that comes, a client's retry too, takes the next fault.
  struct Fault {
    enum class Kind {
      kNone,
      kRefuse,       // answered with an error number, not handled
      kLose,         // never reaches the game: the connection breaks
      kDrop,         // handled, but the answer gets lost
      kFail,         // handled, but the answer is status 500
      kCut,          // handled, but half of the answer arrives
      kGarble,       // handled, but the answer cannot be read
      kRepeat,       // arrives twice; the second answer reaches the client
      kDropSession,  // the server has forgotten the session
    };
    Kind What = Kind::kNone;
    protocol::RequestErrorType Error{};  // for kRefuse
    std::chrono::milliseconds Delay{};   // before the answer, whatever it is
  };
  void Next(Fault fault, int times = 1);

  // What was asked since the last look, in order, repeated requests too. Of many only the latest are kept.
  struct Exchange {
    protocol::MessageType Message{};
    std::int32_t RequestNum = 0;  // 0 without a session
    std::string Payload;
    protocol::RequestErrorType Answer{};
    std::vector<std::string> Battles;  // that ended with it, as a ValidationService hands them out
  };
  std::vector<Exchange> TakeExchanges();

  // Looks at or changes an account by the id that it logs in with. False when there is none. Throws DataError when the
  // change cannot be stored.
  bool Change(std::string_view id, const std::function<void(server::Account&)>& change);

 private:
  struct Running;
  std::unique_ptr<Running> m_running;
};

}  // namespace game
