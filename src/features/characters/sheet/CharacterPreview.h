#pragma once

#include "core/Ref.h"
#include "model/TempCharacterInfo.h"
#include "player/UICharacterItemData.h"

namespace game {

// A character that is only shown and never joins the roster.
inline Ref<UICharacterItemData> MakePreview(int characterID, int grade, int level) {
  const auto preview = MakeRef<TempCharacterInfo>();
  preview->SetDataID(characterID);
  preview->SetGrade(grade);
  preview->SetLevel(level);
  return MakeRef<UICharacterItemData>(preview);
}

}  // namespace game
