/*
 * Sends 10,000 requests over a transport that makes the server fail in many ways, and checks that
 * each is answered once and in order. The transport picks a fault for every post and hands it to
 * the server just before the packet. Six chains of requests run side by side, each callback
 * starting the next request. Meanwhile every log line is searched for secrets, and memory is
 * measured.
 */
#include <malloc.h>

#include <cstdlib>
#include <random>

#include "core/Log.h"
#include "gamedata/tables/GameConstantsData.h"
#include "protocol/core/MessageType.h"
#include "standin/OnlineTest.h"

using namespace game;
using Fault = GameServer::Fault;
using protocol::MessageType;

namespace {

constexpr int kRequests = 10'000;
constexpr int kAtOnce = 6;  // as many as the main scene starts

// Something goes wrong with every third post. The player gives a request three tries, one after a new login has a
// single one; within that, anything may happen.
class RoughTransport : public HttpTransport {
 public:
  explicit RoughTransport(GameServer& server) : m_server(server) {}

  void Post(const std::string& url, const std::string& packet) override {
    const auto request = protocol::Decode<protocol::RequestPacket>(protocol::FromBase64Url(packet));
    const bool isRelogin = request->RequestMessage->MessageType == MessageType::kUserReloginRequest;
    // True for the first post after a new login. exchange stores the present kind of post and
    // returns the former one.
    const bool isResend = std::exchange(m_isRelogin, isRelogin) && !isRelogin;
    // Counts the posts of one packet in a row. At the last try the fault is left out, as a failure
    // there would be final.
    m_posts = packet == Packet ? m_posts + 1 : 1;
    Packet = packet;
    const Fault fault = isResend || m_posts == NetworkManager::kMostPosts ? Fault() : Draw();
    IsLate = fault.Delay.count() > 0;
    m_server.Next(fault);
    HttpTransport::Post(url, packet);
  }

  std::string Packet;   // the last one
  bool IsLate = false;  // the answer comes after the client's patience has ended

 private:
  Fault Draw() {
    using Kind = Fault::Kind;
    constexpr Kind kKinds[] = {Kind::kLose,   Kind::kDrop,        Kind::kCut,  Kind::kGarble,
                               Kind::kRepeat, Kind::kDropSession, Kind::kFail, Kind::kNone};
    // About one post in three goes wrong. The generator has a fixed seed, so the draws are the
    // same in each run.
    if (m_chance() % 3 != 0) return {};
    const Kind kind = kKinds[m_chance() % std::size(kKinds)];
    // kNone is a correct answer that comes late.
    return {.What = kind, .Delay = std::chrono::milliseconds(kind == Kind::kNone ? 3 : 0)};
  }

  GameServer& m_server;
  std::mt19937 m_chance{7};
  int m_posts = 0;  // of that packet
  bool m_isRelogin = false;
};

class RoughRoad : public OnlineTest {
 protected:
  RoughRoad() {
    m_sink = SetLogSink([this](LogLevel, std::string_view line) { CheckLog(line); });
    Change([](server::Account& account) {
      // Enough of every item that no request fails for its price.
      for (const auto& item : account.Player->ItemInfos) item->Count = 1'000'000'000;
    });
    auto transport = std::make_unique<RoughTransport>(Game);
    // The network owns the transport; Road only looks at it.
    Road = transport.get();
    Network().SetTransport(std::move(transport));
  }

  // The sink holds this object and must not outlive it.
  ~RoughRoad() override { SetLogSink(m_sink); }

  // One frame longer than the time-out makes the client give up without real waiting.
  float FrameTime() const override { return Road->IsLate ? NetworkManager::kTimeOut + 1 : 0.01F; }

  // Each request buys room for heroes, and the next one starts from its callback.
  void Start() {
    if (Started == kRequests) return;
    const int number = Started++;
    const auto done = [this, number](const protocol::CharacterInvenIncreaseResult&) {
      EXPECT_EQ(number, Answered++);
      // The measure starts at request 2,000, when buffers have settled, and so covers the last
      // 8,000.
      if (number == kRequests / 5) m_memory = mallinfo2().uordblks;
      Start();
    };
    const auto failed = [number](protocol::RequestErrorType) { ADD_FAILURE() << "request " << number << " failed"; };
    Network().RequestMessage(protocol::CharacterInvenIncreaseReqeust(), done, failed, number % 2 == 0);
  }
  int Room() {
    int room = 0;
    Change([&](server::Account& account) { room = account.Player->CharacterInven; });
    return room;
  }
  void CheckLog(std::string_view line) const {
    ++Logged;
    // Lines may be logged before the transport is set, when Road is still null.
    const std::string packet = Road ? Road->Packet : std::string();
    for (const std::string& secret : {std::string("pw1"), Player().LastSessionKey, packet}) {
      // An empty secret is skipped, as it would be found in every line.
      EXPECT_TRUE(secret.empty() || line.find(secret) == line.npos) << line;
    }
  }
  // The sizes are unsigned, so shrinking memory gives 0 here and not a huge number.
  std::size_t Growth() const { return mallinfo2().uordblks - std::min(m_memory, mallinfo2().uordblks); }

  RoughTransport* Road = nullptr;
  int Started = 0;
  int Answered = 0;
  mutable int Logged = 0;

 private:
  LogSink m_sink;
  std::size_t m_memory = 0;
};

TEST_F(RoughRoad, EveryRequestIsAnsweredOnceAndInOrder) {
  if (std::getenv("ANSWER_DELAY_MS")) GTEST_SKIP() << "10,000 late answers would take an hour";
  const int before = Room();
  const int step = LogicDataManager::Instance()->GameConstantsDataStorage()->GameConstantsData().CharacterInvenAdd;
  for (int i = 0; i < kAtOnce; ++i) Start();
  Travel();
  EXPECT_EQ(Answered, kRequests);
  // A request carried out twice would add a step too many, a lost one a step too few.
  EXPECT_EQ(Room(), before + kRequests * step) << "nothing counted twice, nothing got lost";
  EXPECT_GT(Logged, 0) << "and no line of the log tells a secret";
  EXPECT_LT(Growth(), 200'000U) << "bytes kept of 8,000 exchanges";
}

}  // namespace
