#pragma once

#include "net/client/Call.h"

namespace game {

// What the player sees when a request goes wrong. Few errors come back to whoever sent it: most end in a popup whose
// only way out is the login scene.
class ErrorPolicy {
 public:
  // The server refused.
  static void ShowOnFailedErrorType(protocol::RequestErrorType errorType, const Fail& onFailed);
  // The same for requests about friends, which never leave the screen.
  static void ShowFriendOnFailedErrorType(protocol::RequestErrorType errorType, const Fail& onFailed);
  // The server could not be reached. The first asks whether to try again, the second leads to the login scene.
  static void ShowRetryReqeustMessage();
  static void ShowConnectionLost();
  static void ShowSessionInvalid();

  // The day has changed since the login: the popup leads back to it.
  static void ResetRefreshDailyTime();
  static void OpenNotExistUserMessage();
  // What a request does last when it fails: gives the screen back to the player.
  static void RequestErrorProcess(protocol::RequestErrorType errorType);
  // Opens a mail to the support.
  static void SendCS(bool isNetworkError);

  static void ToLogin();
};

}  // namespace game
