#pragma once

#include "gamedata/Enums.h"
#include "net/client/Call.h"
#include "shell/SoundType.h"
#include "ui/UIType.h"
#include "ui/kit/Tap.h"

namespace game {

// A button of the main scene that leads to a content. Each screen has a table of its own, in the order of its buttons.
struct Entry {
  ContentLimitDataType Gate = ContentLimitDataType::kNone;  // kNone: open to every player
  UIType Leads = UIType::kInvalid;
  // What must be asked or done before the screen opens. It calls `open` when the screen may open.
  void (*Before)(const Call<>& open) = nullptr;

  bool IsOpen() const { return Gate == ContentLimitDataType::kNone || !IsLocked(Gate); }
  // Acts like a tap: opens the screen, or refuses with the reason when the content is locked.
  void Enter(SoundType sound) const {
    if (!MayEnter()) return;
    Accept(sound);
    Open();
  }
  // The two halves of Enter(), for screens that have something to do in between.
  bool MayEnter() const;
  void Open() const;
};

}  // namespace game
