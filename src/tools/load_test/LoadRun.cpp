/*
 * Plays one guest as a chain of callbacks: the answer to the join sends the login, and the answer
 * to that sends the last two requests. Run keeps the transport and the client going until no
 * request is left. A failed request writes m_failure and drops what is still queued, so that the
 * client becomes idle and Run returns.
 */
#include "tools/load_test/LoadRun.h"

#include <utility>

#include "core/Clock.h"
#include "core/Format.h"
#include "engine/base/Encoding.h"
#include "engine/base/Http.h"
#include "net/client/NetworkManager.h"
#include "protocol/Battle.h"

namespace game {

using namespace protocol;

void LoadRun::Run() {
  // This comes before the loop, which would end at once with an idle client.
  Join();
  TimeSpan last = Clock::Monotonic();
  while (!Network().IsIdle()) {
    engine::PollHttp({TimeSpan::kTicksPerSecond / 10});
    const TimeSpan now = Clock::Monotonic();
    // The exchange stores the new time and returns the previous one, so Step gets the seconds
    // since the last pass.
    Network().Step(static_cast<float>((now - std::exchange(last, now)).Seconds()));
  }
}

void LoadRun::Join() {
  // Fresh identifiers make every run a new account. The callback keeps a copy of the message,
  // because the login needs the same Id and Password after this function has returned.
  const UserJoinRequestMessage join{.Id = engine::NewGuid(),
                                    .Password = engine::NewGuid(),
                                    .Platform = DevicePlatformType::kGoogle,
                                    .Version = kClientVersion};
  const auto onJoined = [this, join] {
    ++m_requests;
    Login(join);
  };
  Network().RequestMessage(join, onJoined, FailAt("join"));
}

void LoadRun::Login(const UserJoinRequestMessage& join) {
  const UserLoginRequestMessage login{.ID = join.Id,
                                      .Password = join.Password,
                                      .Platform = DevicePlatformType::kGoogle,
                                      .PlatformInfo = MakeRef(PlatformInfo{.PlatformType = PlatformType::kGuest})};
  const auto onLoggedIn = [this](const UserLoginResultMessage& player) {
    ++m_requests;
    Network().SetSessionData(player.UID, player.SessionKey);
    Play(player);
  };
  Network().RequestMessage(login, onLoggedIn, FailAt("login"));
}

// The second request waits in the client's queue until the first one is answered.
void LoadRun::Play(const UserLoginResultMessage& player) {
  // The login itself was answered and is counted, but the run still fails. No further request is
  // sent.
  if (player.CharacterInfos.empty()) {
    m_failure = "login: the account has no character";
    return;
  }
  const auto member = MakeRef(DeckGameCharacterInfo{.Position = 0, .UID = player.CharacterInfos[0]->UID});
  const auto deck = MakeRef(DeckInfo{.Type = DeckType::Chapter, .Deck = {member}});
  const auto onAnswer = [this] { ++m_requests; };
  Network().RequestMessage(DeckSaveRequest{.Decks = {deck}}, onAnswer, FailAt("deck save"));
  Network().RequestMessage(ArenaInfoRequest{}, onAnswer, FailAt("arena information"));
}

// The callback keeps the pointer, so the step has to be a string literal or live as long as the
// request.
Fail LoadRun::FailAt(const char* step) {
  return [this, step](RequestErrorType error) {
    ++m_requests;
    m_failure = Format("{0}: {1}", step, NameOf(error));
    Network().ForgetRequests();
  };
}

}  // namespace game
