#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "net/client/Call.h"

namespace game {

// What the player sees when a request goes wrong. Few errors come back to whoever sent it: most end in a popup whose
// way out is the login scene.
class ErrorPolicy {
 public:
  // The server refused. Requests about friends never leave the screen.
  static void ShowOnFailedErrorType(protocol::RequestErrorType errorType, const Fail& onFailed);
  static void ShowFriendOnFailedErrorType(protocol::RequestErrorType errorType, const Fail& onFailed);
  static void ShowSessionInvalid();
  // Of what the player reads about the error; empty when it has no text of its own.
  static std::string_view TextKey(protocol::RequestErrorType errorType);
  // The server cannot be reached: the player may try again, in the end only from the login scene.
  static void ShowRetryReqeustMessage();
  static void ShowConnectionLost();

  // The day has changed since the login: the way on leads through a new one.
  static void ResetRefreshDailyTime();
  // The account is gone, or banned.
  static void OpenNotExistUserMessage();
  // What a request does last when it fails: gives the screen back to the player.
  static void RequestErrorProcess(protocol::RequestErrorType errorType);
  // "Cannot connect", with one button that tries again. An empty text is the usual one.
  static void OpenErrorMessage(std::string okText, std::function<void()> retry);
  // Opens a mail to the support.
  static void SendCS(bool isNetworkError);
  // Drops all requests on the way.
  static void ToLogin();
};

}  // namespace game
