/*
 * Reads the power-saving option and sets the screen's frame rate from it.
 */
#include "shell/QualityManager.h"

#include "engine/Screen.h"
#include "shell/UserManager.h"

namespace game {

void QualityManager::FollowOption() {
  currentQuality = UserManager::Instance()->GetOptionActive(OptionType::PowerSaving) ? Quality::Low : Quality::High;
  ApplyFramerate();
}

// Only Low gives 30 frames; Default gets 60, just as High does.
void QualityManager::ApplyFramerate() const {
  engine::Screen::Create().SetFrameRate(currentQuality == Quality::Low ? 30 : 60);
}

}  // namespace game
