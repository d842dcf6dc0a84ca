#pragma once

#include <string>

#include "net/client/Call.h"
#include "protocol/core/Account.h"
#include "protocol/core/Login.h"

namespace game {

// One run of the load test: a new guest joins, logs in, saves a deck and asks about the arena.
class LoadRun {
 public:
  static constexpr const char* kClientVersion = "1.1.1.165";

  // Returns when the last request is answered, or one has failed.
  void Run();

  // The step that failed and its error; empty when the run went well.
  const std::string& Failure() const { return m_failure; }
  // How many requests were answered or have failed.
  int Requests() const { return m_requests; }

 private:
  void Join();
  void Login(const protocol::UserJoinRequestMessage& join);
  void Play(const protocol::UserLoginResultMessage& player);
  Fail FailAt(const char* step);

  std::string m_failure;
  int m_requests = 0;
};

}  // namespace game
