#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <regex>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/Guard.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"
#include "net/api/HalvenorNetworkManager.h"
#include "net/client/NetworkConfig.h"
#include "net/client/NetworkManager.h"
#include "net/client/Screens.h"
#include "player/PlayerTest.h"
#include "protocol/Base64Url.h"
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

  template <protocol::Message Result>
  FakeServer& Answers(const Result& result, game::List<game::Ref<protocol::MissionInfo>> missions = {}) {
    protocol::ResultPacket packet{.ErrorType = protocol::RequestErrorType::kNoError,
                                  .ResultMessage = protocol::PackMessage(result)};
    if (!missions.empty()) packet.UpdateInfo = game::MakeRef(protocol::UserUpdateInfo{.MissionList = missions});
    return Says({.Body = protocol::ToBase64Url(protocol::Encode(packet)), .Error = {}});
  }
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
  FakeServer& KeepsSilent() {
    m_next.emplace_back();
    return *this;
  }

  void Post(const std::string&, const std::string& packet) override {
    const auto request = protocol::Decode<protocol::RequestPacket>(protocol::FromBase64Url(packet));
    protocol::AuthenticationSessionInfo session;
    if (request->AuthInfo) protocol::DecodeInto(session, request->AuthInfo->Payload.Str());
    Requests.push_back({.Type = request->RequestMessage->MessageType,
                        .Message = request->RequestMessage->Payload.Str(),
                        .Number = session.RequestNum,
                        .SessionKey = session.SessionKey,
                        .Packet = packet});
    if (m_next.empty()) Answers(protocol::UserSetProfileResultMessage{});
    m_reply = std::move(m_next.front());
    m_next.erase(m_next.begin());
  }
  std::optional<game::Reply> Poll() override { return std::exchange(m_reply, {}); }
  void Cancel() override { m_reply.reset(); }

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
  std::vector<std::optional<game::Reply>> m_next;
  std::optional<game::Reply> m_reply;
};

// Somebody is logged in with the session "key1" and sees what requests do to his screen. Every text reads as its key.
class NetworkTest : public PlayerTest {
 protected:
  NetworkTest() {
    engine::SetDataFolder(m_folder.Path());
    engine::ReopenPrefs();
    KeyTexts texts;
    game::StringBagStorage::Create().Load(texts);
    game::UserManager::Create().SaveUserInfo("id1", "pw1");
    game::HalvenorNetworkManager::Create();
    auto server = std::make_unique<FakeServer>();
    Server = server.get();
    game::Network().SetTransport(std::move(server));
    game::Network().SetSessionData("me", "key1");
    game::Player().LastSessionKey = "key1";
    Watch();
    m_before = engine::SetCaughtListener([this](std::string_view error) { Caught += error; });
  }
  ~NetworkTest() override {
    engine::SetCaughtListener(m_before);
    EXPECT_EQ(Caught, "");
    game::NetworkManager::Destroy();
    game::HalvenorNetworkManager::Destroy();
    game::UserManager::Destroy();
    game::StringBagStorage::Destroy();
  }

  // What has happened since the last look, in order.
  void Note(const std::string& what) { m_seen += (m_seen.empty() ? "" : " ") + what; }
  std::string Seen() { return std::exchange(m_seen, {}); }
  game::Call<> Noting(const std::string& what) {
    return [this, what] { Note(what); };
  }

  static void Frames(int count, float seconds = 0.25F, float timeScale = 1) {
    for (int i = 0; i < count; ++i) game::Network().Step(seconds, timeScale);
  }
  void UntilIdle() {
    for (int i = 0; i < 100 && !game::Network().IsIdle(); ++i) Frames(1);
  }
  // The popup's buttons; it closes first.
  void PressOk() { Press(&game::MessageSettings::ok); }
  void PressCancel() { Press(&game::MessageSettings::cancel); }

  FakeServer* Server = nullptr;
  game::MessageSettings Popup;
  std::string Caught;  // errors of callbacks; a test that wants them takes them

 private:
  class KeyTexts : public game::LogicDataTextLoader {
    std::string LoadTextAsset(std::string_view) override {
      const std::string list = *engine::ReadFile(SOURCE_FOLDER "/content/LogicData/StringBag_en.xml");
      const std::regex entry("<key>([^<]*)</key>\\s*<string>[^<]*</string>");
      return std::regex_replace(list, entry, "<key>$1</key><string>$1</string>");
    }
    game::List<std::string> LoadRecordSets(const game::TableSource&) override { return {}; }
  };

  void Watch() {
    game::Screens::Loading = [this](bool isActive) { Note(isActive ? "on" : "off"); };
    game::Screens::TouchEnable = [] {};
    game::Screens::Ask = [this](game::MessageSettings popup) {
      Note(popup.message);
      Popup = std::move(popup);
    };
    game::Screens::ToLogin = Noting("login");
    game::Screens::SignOut = Noting("signed-out");
    game::Screens::ShowReward = [this](const auto&, const game::Call<>& then) {
      Note("reward");
      if (then) then();
    };
    game::Screens::DispatchGradeUp = [this](int grade, int count) {
      Note("grade-up(" + std::to_string(grade) + "," + std::to_string(count) + ")");
    };
  }
  void Press(game::Call<> game::MessageSettings::*button) {
    const auto action = std::exchange(Popup, {}).*button;
    if (action) action();
  }

  TempFolder m_folder;
  engine::CaughtListener m_before;
  std::string m_seen;
};
