/*
 * Keeps a table of shortcuts and runs one by first running the shortcut it goes through, back to
 * the start of the chain.
 */
#include "ui/widgets/ShortcutManager.h"

#include <utility>

#include "core/OrderedMap.h"
#include "ui/kit/TapRefused.h"

namespace game {
namespace {

struct Steps {
  ShortcutType Through = ShortcutType::None;
  std::function<void()> Press;
};

// A static inside the function exists before its first use, so RegisterShortcut objects in other
// .cpp files can fill it during start-up in whatever order they are built.
OrderedMap<ShortcutType, Steps>& Shortcuts() {
  static OrderedMap<ShortcutType, Steps> shortcuts;
  return shortcuts;
}

}  // namespace

RegisterShortcut::RegisterShortcut(ShortcutType shortcut, ShortcutType through, std::function<void()> press) {
  Shortcuts().Add(shortcut, {through, std::move(press)});
}

void ShortcutManager::OnClickShortCut(ShortcutType shortcut) const {
  const Steps* steps = Shortcuts().Find(shortcut);
  if (!steps) return;
  bool isRefused = false;
  // Connected before the earlier steps run, so a refusal in one of them also stops this one.
  const Connection watch = TapRefused().Connect([&isRefused] { isRefused = true; });
  // The recursion ends at a shortcut without an entry, normally None. A chain must not lead back
  // to itself.
  OnClickShortCut(steps->Through);
  if (!isRefused) steps->Press();
}

}  // namespace game
