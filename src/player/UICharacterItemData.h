#pragma once

#include <cstdint>

#include "core/Ref.h"
#include "core/Row.h"

namespace protocol {
struct InstanceCharacterPlayInfo;
}

namespace game {

struct CharacterData;
class TempCharacterInfo;
enum class UIType : std::int32_t;

// One character in a list: what it is, which screen lists it, and how the list marks it.
struct UICharacterItemData {
  enum class CheckState : std::int32_t { Enable = 0, Disable = 1, Check = 2, OtherCheck = 3, CantUse = 4 };

  explicit UICharacterItemData(Ref<game::TempCharacterInfo> characterInfo);
  virtual ~UICharacterItemData() = default;

  Row<game::CharacterData> CharacterData;  // empty for an id without a row
  Ref<game::TempCharacterInfo> TempCharacterInfo;
  UIType ParentUI{};
  CheckState State = CheckState::Enable;

  void SetState(CheckState state) { State = state; }
  void SetParentUI(UIType uIType) { ParentUI = uIType; }
};

// The entry of a character in a dungeon run.
struct UIInstanceCharacterItemData : UICharacterItemData {
  UIInstanceCharacterItemData(Ref<game::TempCharacterInfo> characterInfo,
                              Ref<protocol::InstanceCharacterPlayInfo> playInfo);

  // Empty until the character has fought in this run.
  Ref<protocol::InstanceCharacterPlayInfo> InstanceCharacterPlayInfo;
};

}  // namespace game
