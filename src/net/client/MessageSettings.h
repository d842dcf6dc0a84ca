#pragma once

#include <functional>
#include <string>

namespace game {

// The content of the message popup. An empty text is replaced by a default one:
//   Ui().Ask({.message = Texts().GetString("ui_main_53"), .ok = [] { Quit(); }, .cancelButton = true});
struct MessageSettings {
  std::string title{};
  std::string message{};
  std::string okText{};
  std::string cancelText{};
  std::function<void()> ok{};      // runs after the popup has closed
  std::function<void()> cancel{};  // runs before it closes
  bool cancelButton = false;
  bool closeButton = false;       // without it, the back key does not close the popup either
  bool closeRunsOk = false;       // the close button runs `ok` instead of `cancel`
  bool backgroundCloses = false;  // a tap beside the popup closes it even without a close button
  bool isPlainText = false;       // shows tags as they are, for texts that players typed
  bool isOnlyWayOn = false;       // until it is answered, only another such message takes its place
};

}  // namespace game
