/*
 * Talks to the game server as a client would: it packs a request, posts it over HTTP and decodes
 * the answer. Get is for requests that must succeed and returns their result, while Ask returns
 * the error code for the test to compare; both end in Send. Login has to come before requests that
 * need a player, because it fills the Session that Packet attaches to each later message.
 */
#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <string>

#include "core/Folders.h"
#include "engine/base/Http.h"
#include "protocol/Base64Url.h"
#include "protocol/Codec.h"
#include "protocol/Core.h"
#include "standin/GameServer.h"

// The world is empty: a test that wants the simulated players switches them on.
inline game::GameServer::Settings SampleGame(std::filesystem::path accounts = {}) {
  return {.DesignData = game::ProjectPath("content/LogicData"),
          .Accounts = std::move(accounts),
          .Files = {},
          .AddsSimulatedPlayers = false};
}

// A player with a bare connection, who numbers the requests as the client does.
class Guest {
 public:
  explicit Guest(std::string url, std::string id = "guest") : m_url(std::move(url)), m_id(std::move(id)) {}
  explicit Guest(const game::GameServer& server, std::string id = "guest")
      : Guest(server.Url("/game"), std::move(id)) {}

  void Join() { EXPECT_EQ(Ask(protocol::UserJoinRequestMessage{.Id = m_id, .Password = m_password}), kGood); }
  // The whole session is replaced, so the request number starts again from its default along with
  // the new key.
  game::Ref<protocol::UserLoginResultMessage> Login() {
    const auto player = Get(protocol::UserLoginRequestMessage{.ID = m_id, .Password = m_password});
    Session = {.UID = player->UID, .SessionKey = player->SessionKey};
    return player;
  }
  // Needs an earlier Login, because it presents the present session key. The answer's key replaces
  // it, while the UID is carried over.
  void Relogin() {
    const auto result = Get(protocol::UserReloginRequestMessage{m_id, m_password, Session.SessionKey});
    Session = {.UID = Session.UID, .SessionKey = result->SessionKey};
  }

  // Expects a good answer.
  template <class Request>
  game::Ref<typename Request::Result> Get(const Request& request) {
    EXPECT_EQ(Ask(request), kGood) << "message " << static_cast<int>(Request::kMessageType);
    // A good answer may come without a message. The caller then gets an empty result and no null,
    // so it can read the fields at once.
    if (!Answer->ResultMessage) return game::MakeRef<typename Request::Result>();
    EXPECT_EQ(Answer->ResultMessage->MessageType, Request::Result::kMessageType);
    EXPECT_TRUE(Answer->ResultMessage->Payload.IsPresent());
    return protocol::Decode<typename Request::Result>(Answer->ResultMessage->Payload.Str());
  }
  template <class Request>
  protocol::RequestErrorType Ask(const Request& request) {
    return Ask(protocol::PackMessage(request));
  }
  protocol::RequestErrorType Ask(game::Ref<protocol::MessagePacket> message) {
    // Raised before packing, because the number travels inside the encoded session.
    ++Session.RequestNum;
    return Send(Packet(std::move(message)));
  }

  // Leaves the request number alone, so packing twice without Ask in between gives both packets
  // the same number.
  std::string Packet(game::Ref<protocol::MessagePacket> message) const {
    protocol::RequestPacket packet{.RequestMessage = std::move(message)};
    // Before the first login there is no UID, and the packet goes out without authentication. Join
    // and the first Login rely on this.
    if (!Session.UID.IsEmpty()) {
      packet.AuthInfo = game::MakeRef(protocol::AuthenticationInfo{.AuthType = protocol::AuthenticaionType::kSession,
                                                                   .Payload = game::Bytes(Encode(Session))});
    }
    return Encode(packet);
  }
  // kNetworkError when nothing readable arrives.
  protocol::RequestErrorType Send(const std::string& packet) {
    auto post = engine::HttpRequest::PostForm(m_url, "r", protocol::ToBase64Url(packet));
    while (!post.IsDone()) engine::PollHttp(game::TimeSpan::FromSeconds(1));
    try {
      if (!post.Error().empty()) return protocol::RequestErrorType::kNetworkError;
      // Assigned only after both decoding steps have succeeded. If either throws, the earlier
      // answer stays.
      Answer = protocol::Decode<protocol::ResultPacket>(protocol::FromBase64Url(post.Body()));
      return Answer->ErrorType;
    } catch (const protocol::WireError&) {
      return protocol::RequestErrorType::kNetworkError;
    }
  }

  static constexpr auto kGood = protocol::RequestErrorType::kNoError;
  protocol::AuthenticationSessionInfo Session;
  game::Ref<protocol::ResultPacket> Answer;  // the last readable one

 private:
  std::string m_url;
  std::string m_id;
  // The same for each guest, so a second Guest with the same ID can enter the same account.
  std::string m_password = "secret";
};
