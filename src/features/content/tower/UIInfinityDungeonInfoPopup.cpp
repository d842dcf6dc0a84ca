#include "ui/kit/Kit.h"
#include "ui/kit/UIClickingPopup.h"

namespace game {
namespace {

// Explains the towers. All that it shows stands in its look.
class UIInfinityDungeonInfoPopup : public Popup<UIType::kInfinityDungeonInfo, UIClickingPopup> {};

const RegisterClass<UIInfinityDungeonInfoPopup> kClass;

}  // namespace
}  // namespace game
