#pragma once

#include "net/api/Send.h"
#include "player/LocalChanges.h"
#include "protocol/battle/PlayLog.h"

// Helpers for the requests that start and finish a battle. Only the sources in net/api/ include this file.
namespace game {

// The server makes the play log; the battle runs from its seed and is recorded in it.
inline auto OnStarted(Call<int> onSeed) {
  return [onSeed](auto& answer) {
    EditPlayer().PlayLog = answer.PlayLog;
    LoadingOff();
    onSeed(answer.PlayLog->Seed);
  };
}

}  // namespace game
