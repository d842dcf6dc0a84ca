#pragma once

#include <functional>
#include <string>

namespace game {

// The message popup's content. What is left empty gets the usual text:
//   Ui().Ask({.message = Texts().GetString("ui_main_53"), .ok = [] { Quit(); }, .cancelButton = true});
struct MessageSettings {
  std::string title{};
  std::string message{};
  std::string okText{};
  std::string cancelText{};
  std::function<void()> ok{};      // runs after the popup has closed
  std::function<void()> cancel{};  // runs before it closes
  bool cancelButton = false;
  bool closeButton = false;       // without one the popup leaves only by its buttons
  bool closeRunsOk = false;       // the close button means yes; else it means cancel
  bool backgroundCloses = false;  // a tap beside the popup is one on the close button, also where there is none
  bool isPlainText = false;       // for texts that players typed
};

}  // namespace game
