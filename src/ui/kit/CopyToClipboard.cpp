/*
 * Plays the accepted-tap sound, puts the text on the clipboard and confirms with a toast.
 */
#include "ui/kit/CopyToClipboard.h"

#include "engine/Screen.h"
#include "ui/kit/Tap.h"

namespace game {

void CopyToClipboard(const std::string& text) {
  Accept();
  engine::SetClipboard(text);
  Ui().ShowToastMessage("ui_popup_option_messege_copyed_ID");
}

}  // namespace game
