#pragma once

#include <utility>

#include "net/api/HalvenorNetworkManager.h"
#include "net/client/NetworkManager.h"
#include "net/client/Screens.h"
#include "player/ClientDataManager.h"

// Helpers for the methods of HalvenorNetworkManager. Only the sources in net/api/ include this file.
namespace game {

// The options of Send(). With FailsQuietly a request is retried without asking, and only a lost session or a new day
// leads to the login.
struct Via {
  Fail OnFail = ErrorPolicy::RequestErrorProcess;
  bool FailsQuietly = false;
};

// Shows the loading layer and sends the request. onAnswer takes the result message, or no argument. It must call
// LoadingOff() itself, because it matters whether that happens before or after the caller's callback.
template <protocol::Request Message, class OnAnswer>
void Send(const Message& message, OnAnswer onAnswer, Via via = {}) {
  Screens::Loading(true);
  Network().RequestMessage(message, std::move(onAnswer), std::move(via.OnFail), via.FailsQuietly);
}

inline void LoadingOff() { Screens::Loading(false); }

// These make an onAnswer that only hides the loading layer and calls `done`, in the order of their names.
inline Call<> LoadingOffThen(Call<> done) {
  return [done] {
    LoadingOff();
    done();
  };
}
inline Call<> ThenLoadingOff(Call<> done) {
  return [done] {
    done();
    LoadingOff();
  };
}

// Makes a Fail that does the default clean-up and then calls `failed`, which may be empty.
inline Fail AndThen(Call<> failed) {
  return [failed](protocol::RequestErrorType error) {
    ErrorPolicy::RequestErrorProcess(error);
    if (failed) failed();
  };
}

}  // namespace game
