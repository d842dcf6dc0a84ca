/*
 * Answers taps with sounds, toasts and the TapRefused signal. Refusals from handlers, from
 * RefuseSaying() and from a closed gate all run through Refuse(), so listeners hear of each.
 */
#include "ui/kit/Tap.h"

#include <utility>

#include "gamedata/Data.h"
#include "gamedata/tables/ContentLimitData.h"
#include "ui/kit/Sound.h"
#include "ui/kit/TapRefused.h"

namespace game {

Signal<>& TapRefused() {
  static Signal<> refused;
  return refused;
}

void Accept(SoundType sound) { PlaySound(sound); }

void Refuse(std::string_view toastKey) {
  PlaySound(SoundType::sfx_UI_button_onclick_false);
  if (!toastKey.empty()) Ui().ShowToastMessage(toastKey);
  TapRefused()();
}

void RefuseSaying(std::string text) {
  // Called without a key, so it brings the sound and the signal but no toast of its own.
  Refuse();
  Ui().ShowToastText(std::move(text));
}

bool Gated(ContentLimitDataType content, SoundType sound) {
  // With true, the check itself shows the toast that names the condition, so Refuse() gets no key.
  // IsLocked() passes false to stay silent.
  const bool isLocked = Data().ContentLimitDataStorage()->IsLimitCondition(content, 0, true);
  isLocked ? Refuse() : Accept(sound);
  return !isLocked;
}

bool IsLocked(ContentLimitDataType content) {
  return Data().ContentLimitDataStorage()->IsLimitCondition(content, 0, false);
}

void LeadTo(UIType type) {
  Accept();
  Ui().Open(type);
}

}  // namespace game
