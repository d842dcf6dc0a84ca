// What a request costs the game server with few accounts and with many, from the request's bytes to the answer's.
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <string>

#include "core/Folders.h"
#include "core/Format.h"
#include "protocol/Battle.h"
#include "protocol/Core.h"
#include "protocol/Growth.h"
#include "protocol/core/MessageType.h"
#include "standin/server/Conversation.h"
#include "standin/server/simulated/SimulatedAccounts.h"
#include "tools/ProcessorTime.h"

using namespace game;
using namespace protocol;

namespace {

constexpr int kFew = 100;
constexpr int kMany = 45'000;
constexpr int kVisitsARound = 20;
constexpr int kRounds = 50;
constexpr int kStride = 7919;  // a prime, so that the visitors come from all over the store and nobody comes twice

struct Cost {
  int Requests = 0;
  double Seconds = 0;
  double BytesWritten = 0;
};
using Costs = OrderedMap<MessageType, Cost>;

double BytesWritten() {
  std::ifstream counters("/proc/self/io");
  std::string name;
  double count = 0;
  // The condition does all the work: it reads name and number in turn and stops with the number of
  // wchar, the bytes this process has handed to write calls so far. If the file can't be opened,
  // the count is 0.
  while (counters >> name >> count && name != "wchar:") {
  }
  return count;
}

// A server with so many accounts, whose visitors ask it directly.
class World {
 public:
  // The first accounts join while m_costs is still null, so filling the store isn't measured.
  World(const server::ServerTables& data, const std::filesystem::path& file, int accounts)
      : m_store(data, file), m_conversation(data, m_store, {}, RandomUtility::DefaultSource), m_oldAccounts(accounts) {
    while (m_accounts < accounts) Join();
  }

  // A new player joins. Then one of the old ones logs in and asks what concerns that account alone.
  void Visit(Costs& costs) {
    m_costs = &costs;
    Join();
    // Sharing no factor with 100 or 45,000, the stride meets each old account once before one
    // comes back: in the large store 7919, then 15838, and on the sixth visit 47514 - 45000 =
    // 2514. The remainder is taken of the first number of accounts, so those that joined during
    // visits aren't chosen.
    const std::string id = IdOf(++m_visits * kStride % m_oldAccounts);
    LogIn(id);
    const auto signIn = MakeRef(PlatformInfo{PlatformType::kGoogle, Bytes(Encode(GoogleInfo{.GoogleID = id}))});
    AskInSession(PlatformJoinRequestMessage{signIn});
    Ask(PlatformCheckRequestMessage{signIn});
    AskInSession(PostDataRequestMessage());
    AskInSession(FriendSearchReqeust{m_player->CSID});
    AskInSession(FriendAddRequestListRequest{.IsMy = true});
    AskInSession(RankingFirstAchieveListReqeust());
    AskInSession(ArenaInfoRequest());
  }

 private:
  static std::string IdOf(int number) { return "guest" + std::to_string(number); }

  void LogIn(const std::string& id) {
    // Replaces player and session, so the requests that follow speak for this account, and the
    // request number starts anew.
    m_player = Ask(UserLoginRequestMessage{.ID = id, .Password = id});
    m_session = {.UID = m_player->UID, .SessionKey = m_player->SessionKey};
  }

  // As in the game, the first login follows at once. Asking for the arenas puts the player on their boards.
  void Join() {
    const std::string id = IdOf(m_accounts++);
    Ask(UserJoinRequestMessage{.Id = id, .Password = id});
    LogIn(id);
    AskInSession(ArenaInfoRequest());
  }

  template <class Request>
  void AskInSession(const Request& request) {
    // Counted up before encoding, so each request of a session carries a new number.
    ++m_session.RequestNum;
    Ask(request,
        MakeRef(AuthenticationInfo{.AuthType = AuthenticaionType::kSession, .Payload = Bytes(Encode(m_session))}));
  }

  template <class Request>
  Ref<typename Request::Result> Ask(const Request& request, const Ref<AuthenticationInfo>& session = {}) {
    RequestPacket packet{.RequestMessage = PackMessage(request)};
    packet.AuthInfo = session;
    // Packing the request and unpacking the result stay outside Measure, so the client's work
    // isn't charged to the server. A refusal stops the bench, as a request turned away tells
    // nothing about the cost of a real one.
    const auto answer = Decode<ResultPacket>(Measure(Encode(packet)));
    if (!answer->IsSuccess) throw DataError("a request was refused: " + std::string(NameOf(answer->ErrorType)));
    return Decode<typename Request::Result>(answer->ResultMessage->Payload.Str());
  }

  std::string Measure(const std::string& packet) {
    GameServer::Exchange told;
    // The byte counter is read outside the timed stretch, since reading it is work too.
    const double bytesBefore = BytesWritten();
    const ProcessorSeconds start = ProcessorTime();
    std::string answer = m_conversation.Answer(packet, {}, told);
    const ProcessorSeconds time = ProcessorTime() - start;
    if (m_costs) {
      // The kind of message is taken from what Answer has told, so the cost can be booked only
      // afterwards.
      Cost& cost = (*m_costs)[told.Message];
      ++cost.Requests;
      cost.Seconds += time.count();
      cost.BytesWritten += BytesWritten() - bytesBefore;
    }
    return answer;
  }

  server::Store m_store;
  server::Conversation m_conversation;
  int m_oldAccounts = 0;
  int m_accounts = 0;
  int m_visits = 0;
  Ref<UserLoginResultMessage> m_player;
  AuthenticationSessionInfo m_session;
  Costs* m_costs = nullptr;
};

void ReportFirstStart(const server::ServerTables& data, const std::filesystem::path& file) {
  server::Store store(data, file);
  // Started once the store is built, so the time covers the adding alone.
  const ProcessorSeconds start = ProcessorTime();
  server::AddSimulatedAccounts(data, store);
  std::cout << Format("adding the simulated players: {0:F0} ms\n", (ProcessorTime() - start).count() * 1000);
}

void Report(const Costs& few, const Costs& many) {
  double timeRatio = 0;
  double bytesRatio = 0;
  for (const auto& [message, small] : few) {
    const Cost& large = many.At(message);
    // Both stores get the same 50 * 20 visits, so one count serves both. A visit logs in twice,
    // once for the newcomer and once for the old account, which makes 2,000 logins.
    const int count = small.Requests;
    std::cout << Format("{0}: {1:F3} and {2:F3} ms, {3:N0} and {4:N0} bytes\n", std::string(NameOf(message)),
                        small.Seconds * 1000 / count, large.Seconds * 1000 / count, small.BytesWritten / count,
                        large.BytesWritten / count);
    // The worst message decides, so that one slow kind can't hide in an average.
    timeRatio = std::max(timeRatio, large.Seconds / small.Seconds);
    if (large.BytesWritten > 0) bytesRatio = std::max(bytesRatio, large.BytesWritten / small.BytesWritten);
  }
  std::cout << Format("store: {0:N0} accounts against {1}: at most {2:F2} times the time, {3:F2} times the bytes\n",
                      kMany, kFew, timeRatio, bytesRatio);
}

}  // namespace

int main() {
  const server::ServerTables data(ProjectPath("content/LogicData").string());
  // The process number keeps two runs at the same time apart.
  const auto folder = std::filesystem::temp_directory_path() / ("store_bench." + std::to_string(getpid()));
  ReportFirstStart(data, folder / "simulated");
  Costs few;
  Costs many;
  World large(data, folder / "many", kMany);
  // The two take turns, so that a busy machine slows both. The small one begins anew, so that it stays small.
  for (int round = 0; round < kRounds; ++round) {
    // Each small store grows from 100 to 120 accounts in its round, the large one from 45,000 to
    // 46,000 over all rounds.
    World small(data, folder / std::to_string(round), kFew);
    for (int i = 0; i < kVisitsARound; ++i) {
      small.Visit(few);
      large.Visit(many);
    }
  }
  std::filesystem::remove_all(folder);
  Report(few, many);
  return 0;
}
