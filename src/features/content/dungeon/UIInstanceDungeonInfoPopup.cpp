#include "ui/kit/Kit.h"

namespace game {
namespace {

// Tells the rules of the dungeon. All of it stands in its look.
class UIInstanceDungeonInfoPopup : public Popup<UIType::kInstanceDungeonInfo> {};

const RegisterClass<UIInstanceDungeonInfoPopup> kClass;

}  // namespace
}  // namespace game
