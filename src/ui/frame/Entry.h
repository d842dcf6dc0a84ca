#pragma once

#include "gamedata/Enums.h"
#include "net/client/Call.h"
#include "shell/SoundType.h"
#include "ui/UIType.h"
#include "ui/kit/Tap.h"

namespace game {

// A button of the main scene that leads to a content. Each screen has a table of its own, in the order of its buttons.
struct Entry {
  ContentLimitDataType Gate = ContentLimitDataType::kNone;  // kNone: open for everybody
  UIType Leads = UIType::kInvalid;
  // What must be asked or done before the screen opens; it calls `open` when that is so.
  void (*Before)(const Call<>& open) = nullptr;

  bool IsOpen() const { return Gate == ContentLimitDataType::kNone || !IsLocked(Gate); }
  // As a tap: through the gate to the screen, or refused with the reason.
  void Enter(SoundType sound) const {
    if (!MayEnter()) return;
    Accept(sound);
    Open();
  }
  // Its two halves, for those who have something to do in between.
  bool MayEnter() const;
  void Open() const;
};

}  // namespace game
