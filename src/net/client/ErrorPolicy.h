#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "net/client/Call.h"

namespace game {

// Decides what the player sees when a request fails. Only a few errors reach the request's Fail callback; most open a
// popup that leads to the login scene. The table is kReactions in ErrorPolicy.cpp.
class ErrorPolicy {
 public:
  // These handle an error that the server answered. The one for friends shows at most an alert and always calls
  // onFailed. The one for links knows that a refused account need not be the device's own.
  static void ShowOnFailedErrorType(protocol::RequestErrorType errorType, const Fail& onFailed);
  static void ShowFriendOnFailedErrorType(protocol::RequestErrorType errorType, const Fail& onFailed);
  static void ShowLinkOnFailedErrorType(protocol::RequestErrorType errorType, const Fail& onFailed);
  static void ShowSessionInvalid();
  // Shows the text of this key in a popup that the player only has to close.
  static void ShowAlertMessage(std::string_view key);
  // Returns the text key that explains the error, or an empty one when the error has no text of its own.
  static std::string_view TextKey(protocol::RequestErrorType errorType);
  // The server cannot be reached. The first offers to try again; the second, after the last try, leads to the login.
  static void ShowRetryReqeustMessage();
  static void ShowConnectionLost();

  // Whether a daily reset has passed since the login. Only the first caller after the reset is told so. Whoever begins
  // something that the new login would undo asks first:
  //   if (ErrorPolicy::TakeDailyReset()) return ErrorPolicy::ResetRefreshDailyTime();
  static bool TakeDailyReset();
  // Tells the player to log in again, because the daily reset has passed since the login.
  static void ResetRefreshDailyTime();
  // Tells the player to log in again, because the server no longer has what this client shows.
  static void ShowOutdated();
  // Tells the player that the account is deleted or banned, and offers support or a new account.
  static void OpenNotExistUserMessage();
  // Tells the player that another account than the device's own is deleted or banned, and offers support alone.
  static void ShowOtherAccountRefused();
  // The default Fail callback: hides the loading layer and enables touches.
  static void RequestErrorProcess(protocol::RequestErrorType errorType);
  // Shows "Cannot connect" with one button that calls `retry`. An empty okText gives the usual caption.
  static void OpenErrorMessage(std::string okText, std::function<void()> retry);
  // Opens a mail to the support.
  static void SendCS(bool isNetworkError);
  // Drops all pending requests and changes to the login scene.
  static void ToLogin();
};

}  // namespace game
