/*
 * Reveals the visible rewards of a list one by one with a sound and a pause, or all together.
 */
#include "battleview/RewardDrop.h"

namespace game {
namespace {

constexpr float kPause = 0.1f;

}  // namespace

Task DropRewards(Weak<ListView> list) {
  for (int i = list->Begin(); i < list->End(); ++i) list->ItemAt(i)->Hide();
  // End is read again on each pass, so the range can change while the task waits.
  for (int i = list->Begin(); i < list->End(); ++i) {
    if (const auto item = list->ItemAt(i)) item->Show();  // empty when the player has scrolled on
    PlaySound(SoundType::sfx_UI_character_list_select);
    co_await Seconds(kPause);
  }
}

void DropRemainingRewards(const ListView& list) {
  for (int i = list.Begin(); i < list.End(); ++i) list.ItemAt(i)->Show();
}

}  // namespace game
