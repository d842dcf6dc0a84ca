#pragma once

#include <string_view>

#include "core/Row.h"
#include "gamedata/Enums.h"
#include "net/client/Call.h"
#include "shell/SoundType.h"
#include "ui/UIType.h"
#include "ui/kit/Tap.h"

namespace game {

// A way from the main scene to a content.
struct Entry {
  ContentLimitDataType Gate = ContentLimitDataType::kNone;  // kNone: open to every player
  UIType Leads = UIType::kInvalid;
  // What must be asked or done before the screen opens. It calls `open` when the screen may open.
  void (*Before)(const Call<>& open) = nullptr;

  bool IsOpen() const { return Gate == ContentLimitDataType::kNone || !IsLocked(Gate); }
  // Acts like a tap: opens the screen, or refuses with the reason when the content is locked.
  void Enter(SoundType sound = SoundType::sfx_UI_screen_change) const {
    if (!MayEnter()) return;
    Accept(sound);
    Open();
  }
  // The two halves of Enter(), for screens that have something to do in between.
  bool MayEnter() const;
  void Open() const;
};

// Gives an entry the name by which the looks call it:
//
//   const RegisterEntry kGuild("Guild", {ContentLimitDataType::kGuild, UIType::kGuild});
//   <use blueprint="TownCard" leads="Guild" .../>
//
// A name without an entry fails the blueprint test.
struct RegisterEntry {
  RegisterEntry(std::string_view name, const Entry& entry);
};

Row<Entry> FindEntry(std::string_view name);

}  // namespace game
