#pragma once

#include <utility>

#include "net/api/HalvenorNetworkManager.h"
#include "net/client/NetworkManager.h"
#include "net/client/Screens.h"
#include "player/ClientDataManager.h"

// How the methods of HalvenorNetworkManager are written; only they include this.
namespace game {

// What a request does differently from most.
struct Via {
  Fail OnFail = ErrorPolicy::RequestErrorProcess;
  bool FailsQuietly = false;
};

// onAnswer takes the result message, or nothing when its content does not matter. It turns the loading layer off
// itself: what its caller opens or sends next can tell whether that came before.
template <protocol::Request Message, class OnAnswer>
void Send(const Message& message, OnAnswer onAnswer, Via via = {}) {
  Screens::Loading(true);
  Network().RequestMessage(message, std::move(onAnswer), std::move(via.OnFail), via.FailsQuietly);
}

inline void LoadingOff() { Screens::Loading(false); }

// The two ways in which a plain answer ends.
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

// For callers that want to know of a failure.
inline Fail AndThen(Call<> failed) {
  return [failed](protocol::RequestErrorType error) {
    ErrorPolicy::RequestErrorProcess(error);
    if (failed) failed();
  };
}

}  // namespace game
