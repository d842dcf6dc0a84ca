/*
 * Holds a start-up task at a message popup until the player has closed it.
 */
#include "ui/start/TryAgain.h"

#include "shell/StringBagStorage.h"
#include "ui/UIManager.h"

namespace game {

engine::Task MessageRead() {
  co_await engine::Until([] { return !Ui().IsOpen(UIType::kMessagePopup); });
}

engine::Task AskToTryAgain(std::string_view key) {
  co_await MessageRead();
  // The loading state is off only while the question is open; it comes back on for the next
  // attempt.
  Ui().OnLoadingActive(false);
  Ui().Ask({.title = Texts().GetString("common_ui_title_01"),
            .message = Texts().GetString(key),
            .okText = Texts().GetString("error_message_network1_button")});
  co_await MessageRead();
  Ui().OnLoadingActive(true);
}

}  // namespace game
