#include "ui/start/TryAgain.h"

#include <memory>

#include "shell/StringBagStorage.h"
#include "ui/UIManager.h"

namespace game {

engine::Task MessageRead() {
  co_await engine::Until([] { return !Ui().IsOpen(UIType::kMessagePopup); });
}

engine::Task AskToTryAgain(std::string_view key) {
  co_await MessageRead();
  const auto isConfirmed = std::make_shared<bool>(false);
  Ui().OnLoadingActive(false);
  Ui().Ask({.title = Texts().GetString("common_ui_title_01"),
            .message = Texts().GetString(key),
            .okText = Texts().GetString("error_message_network1_button"),
            .ok = [isConfirmed] { *isConfirmed = true; }});
  const auto isOver = [isConfirmed] { return *isConfirmed; };
  co_await engine::Until(isOver);
  Ui().OnLoadingActive(true);
}

}  // namespace game
