/*
 * Puts the real client between a scripted server and a recorded screen. What the client posts is
 * decoded into FakeServer::Requests; what it polls comes from a queue that the test has filled,
 * and is plain success once that queue is empty. Whatever reaches the screen or a callback made by
 * Noting() is added to one string, which Seen() hands out and empties. Nothing moves by itself:
 * time passes only through Frames(), so answers may be scripted until the frame that fetches them.
 */
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <regex>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/Folders.h"
#include "engine/Guard.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"
#include "net/api/HalvenorNetworkManager.h"
#include "net/client/NetworkConfig.h"
#include "net/client/NetworkManager.h"
#include "net/client/Screens.h"
#include "player/PlayerTest.h"
#include "protocol/Base64Url.h"
#include "protocol/core/Account.h"
#include "shell/StringBagStorage.h"
#include "shell/UserManager.h"
#include "support/TempFolder.h"

// The game server as its client sees it. It answers everything with success and an empty message, unless it was told
// what comes next.
class FakeServer : public game::Transport {
 public:
  struct Request {
    protocol::MessageType Type{};
    std::string Message;  // its bytes
    int Number = 0;       // 0 without a session
    std::string SessionKey;
    std::string Packet;  // as posted
  };
  std::vector<Request> Requests;

  // Nothing ties a result to the request that will fetch it: answers leave in the order they were
  // queued, whatever is posted.
  template <protocol::Message Result>
  FakeServer& Answers(const Result& result, game::List<game::Ref<protocol::MissionInfo>> missions = {}) {
    protocol::ResultPacket packet{.ErrorType = protocol::RequestErrorType::kNoError,
                                  .ResultMessage = protocol::PackMessage(result)};
    if (!missions.empty()) packet.UpdateInfo = game::MakeRef(protocol::UserUpdateInfo{.MissionList = missions});
    return Says({.Body = protocol::ToBase64Url(protocol::Encode(packet)), .Error = {}});
  }
  // A well-formed packet with an error and no message, so the client sees a refusal and not a lost
  // connection.
  FakeServer& Refuses(int error) {
    const protocol::ResultPacket packet{.ErrorType = static_cast<protocol::RequestErrorType>(error)};
    return Says({.Body = protocol::ToBase64Url(protocol::Encode(packet)), .Error = {}});
  }
  FakeServer& Fails(int times = 1) {
    for (int i = 0; i < times; ++i) Says({.Body = {}, .Error = "no connection"});
    return *this;
  }
  FakeServer& Says(game::Reply reply) {
    m_next.emplace_back(std::move(reply));
    return *this;
  }
  void ForgetAnswers() { m_next.clear(); }
  // Queues an empty entry. Poll() takes it once and then reports nothing until the next Post()
  // ends the silence; answers queued behind it wait for that post.
  FakeServer& KeepsSilent() {
    m_next.emplace_back();
    return *this;
  }

  void Post(const std::string&, const std::string& packet) override {
    const auto request = protocol::Decode<protocol::RequestPacket>(protocol::FromBase64Url(packet));
    protocol::AuthenticationSessionInfo session;
    // Without AuthInfo the session keeps its defaults, and the request is recorded with number 0
    // and no key.
    if (request->AuthInfo) protocol::DecodeInto(session, request->AuthInfo->Payload.Str());
    Requests.push_back({.Type = request->RequestMessage->MessageType,
                        .Message = request->RequestMessage->Payload.Str(),
                        .Number = session.RequestNum,
                        .SessionKey = session.SessionKey,
                        .Packet = packet});
    m_isSilent = false;
  }
  std::optional<game::Reply> Poll() override {
    if (m_isSilent) return std::nullopt;
    // Goes through the queue as well, so the lines below always find a first entry.
    if (m_next.empty()) Answers(protocol::UserSetProfileResultMessage{});
    auto reply = std::move(m_next.front());
    m_next.erase(m_next.begin());
    m_isSilent = !reply;
    return reply;
  }
  void Cancel() override {}

  // "1501#1 523#1": numbers of the messages, and their places in the session.
  std::string Log() const {
    std::string log;
    for (const Request& request : Requests) {
      log += (log.empty() ? "" : " ") + std::to_string(static_cast<int>(request.Type));
      log += "#" + std::to_string(request.Number);
    }
    return log;
  }

 private:
  // An empty entry means silence, a reply with an Error a lost connection, and one with a Body an
  // answer.
  std::vector<std::optional<game::Reply>> m_next;
  bool m_isSilent = false;
};

// A device that nobody has signed in on, and what its screen shows. Every text reads as its key.
class ClientTest : public PlayerTest {
 protected:
  ClientTest() {
    engine::SetDataFolder(m_folder.Path());
    engine::ReopenPrefs();
    KeyTexts texts;
    game::StringBagStorage::Create().Load(texts);
    game::UserManager::Create();
    game::HalvenorNetworkManager::Create();
    auto server = std::make_unique<FakeServer>();
    // The client owns the server from the move on; this pointer is only borrowed and must be taken
    // before it.
    Server = server.get();
    game::Network().SetTransport(std::move(server));
    Watch();
    m_before = engine::SetCaughtListener([this](std::string_view error) { Caught += error; });
  }
  ~ClientTest() override {
    engine::SetCaughtListener(m_before);
    // Makes a test fail when a callback has thrown and the test did not take the error out.
    EXPECT_EQ(Caught, "");
    game::NetworkManager::Destroy();
    game::HalvenorNetworkManager::Destroy();
    game::UserManager::Destroy();
    game::StringBagStorage::Destroy();
  }

  // What has happened since the last look, in order.
  std::string Seen() { return std::exchange(m_sight->Seen, {}); }
  void Note(const std::string& what) { m_sight->Note(what); }
  game::Call<> Noting(const std::string& what) const {
    // Holds the shared record and not the fixture, so the function may still be called after the
    // test is gone.
    return [sight = m_sight, what] { sight->Note(what); };
  }
  const game::MessageSettings& Popup() const { return m_sight->Popup; }

  static void Frames(int count, float seconds = 0.25F, float timeScale = 1) {
    for (int i = 0; i < count; ++i) game::Network().Step(seconds, timeScale);
  }
  void UntilIdle() {
    // Stops after 100 frames, which are 25 s and less than the 30 s limit for an answer. A queue
    // that never gets idle therefore shows in the test's next expectation and not as a hang.
    for (int i = 0; i < 100 && !game::Network().IsIdle(); ++i) Frames(1);
  }
  // The popup's buttons; it closes first.
  void PressOk() { Press(&game::MessageSettings::ok); }
  void PressCancel() { Press(&game::MessageSettings::cancel); }

  FakeServer* Server = nullptr;
  std::string Caught;  // errors of callbacks; a test that wants them takes them

 private:
  // Replaces each text by its key: <key>a</key><string>Hello</string> becomes
  // <key>a</key><string>a</string>. Expectations then name keys and survive a new wording. The
  // file is read and converted once for all tests of a run.
  class KeyTexts : public game::LogicDataTextLoader {
    std::string LoadTextAsset(std::string_view) override {
      static const std::string kKeys = std::regex_replace(
          *engine::ReadFile(game::ProjectPath("content/LogicData/StringBag_en.xml")),
          std::regex("<key>([^<]*)</key>\\s*<string>[^<]*</string>"), "<key>$1</key><string>$1</string>");
      return kKeys;
    }
    game::List<std::string> LoadRecordSets(const game::TableSource&) override { return {}; }
  };

  // Outlives the test: the screens' functions stay until another test replaces them.
  struct Sight {
    void Note(const std::string& what) { Seen += (Seen.empty() ? "" : " ") + what; }
    std::string Seen;
    game::MessageSettings Popup;
  };

  void Watch() {
    const auto sight = m_sight;
    game::Screens::Loading = [sight](bool isActive) { sight->Note(isActive ? "on" : "off"); };
    game::Screens::Ask = [sight](game::MessageSettings popup) {
      // The message has to be noted before the popup is moved away.
      sight->Note(popup.message);
      sight->Popup = std::move(popup);
    };
    game::Screens::ToLogin = Noting("login");
    game::Screens::SignOut = Noting("signed-out");
    game::Screens::ShowReward = [sight](const auto&, const game::Call<>& then) {
      sight->Note("reward");
      // Goes on at once, as if the player had closed the reward.
      if (then) then();
    };
    game::Screens::DispatchGradeUp = [sight](int grade, int count) {
      sight->Note("grade-up(" + std::to_string(grade) + "," + std::to_string(count) + ")");
    };
  }
  void Press(game::Call<> game::MessageSettings::*button) {
    // The popup is taken out before its action runs, because the action may open another one,
    // which must stay for the next press.
    const auto action = std::exchange(m_sight->Popup, {}).*button;
    if (action) action();
  }

  TempFolder m_folder;
  engine::CaughtListener m_before;
  std::shared_ptr<Sight> m_sight = std::make_shared<Sight>();
};

// Somebody is logged in, with the session "key1".
class NetworkTest : public ClientTest {
 protected:
  // The key is stored in both places, with the session and with the player, so that a relogin
  // finds the id, the password and the last key.
  NetworkTest() {
    game::UserManager::Instance()->SaveUserInfo("id1", "pw1");
    game::Network().SetSessionData("me", "key1");
    game::EditPlayer().LastSessionKey = "key1";
  }
};
