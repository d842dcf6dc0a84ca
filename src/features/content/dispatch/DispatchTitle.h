#pragma once

#include "gamedata/tables/DispatchData.h"
#include "shell/SpriteManager.h"
#include "ui/kit/Kit.h"

namespace game {

// Writes a mission's title in the colour of its grade.
inline void ShowDispatchTitle(Label& label, const DispatchData& data) {
  label.SetText(Texts().GetString(data.Title));
  label.SetTint(SpriteManager::GetGradeTextColor(data.Grade));
}

}  // namespace game
