#pragma once

#include "ui/kit/Kit.h"
#include "ui/routes/CharacterRoutes.h"

namespace game {

// Opens the read-only sheet of a character. The popup is hidden meanwhile, and comes back when the sheet closes.
inline void OpenSheetOver(Node& popup, const Ref<UICharacterItemData>& character) {
  Ui().CloseActivePopup(popup);
  Ui().Open(CharacterInfoRoute{.Character = character, .As = CharacterInfoRoute::View::kReadOnly, .ComesBack = popup});
}

}  // namespace game
