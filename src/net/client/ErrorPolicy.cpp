/*
 * Turns the error of a failed request into a popup, a call of the request's Fail callback, or
 * both. The three handlers for server errors rest on two tables: kReactions picks the function
 * that meets an error, and kErrorTexts gives the text for those that are shown as an alert. Popups
 * that end the session go through AskLast, which empties the request queue and holds the network
 * up until the player answers; ToLogin then releases it. Popups after which the game goes on call
 * Screens::Ask or AskOnlyWayOn directly and leave the queue alone.
 */
#include "net/client/ErrorPolicy.h"

#include <string_view>
#include <utility>

#include "core/TimeUtility.h"
#include "engine/base/Device.h"
#include "engine/base/Encoding.h"
#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/GameConstantsData.h"
#include "net/client/NetworkConfig.h"
#include "net/client/NetworkManager.h"
#include "net/client/Screens.h"
#include "player/ClientDataManager.h"
#include "player/StageManager.h"
#include "shell/StringBagStorage.h"
#include "shell/SystemManager.h"
#include "shell/UserManager.h"

namespace game {
namespace {

using protocol::PlatformType;
using protocol::RequestErrorType;
using enum protocol::RequestErrorType;

// A popup of this file: its title, its text, one button.
MessageSettings Message(std::string_view key, std::function<void()> ok) {
  return {
      .title = Texts().GetString("ui_main_13"),
      .message = Texts().GetString(key),
      .okText = Texts().GetString("ui_main_03"),
      .ok = std::move(ok),
  };
}

// Popups and ToLogin also have to work while no network manager exists, hence the check.
void ForgetRequests() {
  if (NetworkManager::Instance()) Network().ForgetRequests();
}

void AskOnlyWayOn(MessageSettings popup) {
  popup.isOnlyWayOn = true;
  Screens::Ask(std::move(popup));
}

// For a popup whose every answer leads to the login scene or out of the game: no other request may put its own question
// in the place of it.
void AskLast(MessageSettings popup) {
  // The order matters: ForgetRequests sets the network to ready, and HoldUp then stops it. The
  // other way round, a request started behind the popup would be posted at once; now it only joins
  // the queue, which ToLogin clears.
  ForgetRequests();
  if (NetworkManager::Instance()) Network().HoldUp();
  AskOnlyWayOn(std::move(popup));
}

// The request is lost, and what waits for it would wait for ever: closing leads to the login too.
void AskToLogIn(std::string_view key) {
  Screens::Loading(false);
  auto popup = Message(key, ErrorPolicy::ToLogin);
  // With closeRunsOk the close button runs ToLogin as well, so no way out of the popup leaves the
  // player in a scene that waits for a lost answer.
  popup.closeButton = popup.closeRunsOk = true;
  AskLast(std::move(popup));
}

// The new login brings what this client knows up to date.
void AskToStartAnew(std::string_view key) {
  Screens::Loading(false);
  // The player data is reset when the button is pressed, not when the popup opens, so the scene
  // behind it keeps what it shows until then. There is no close button, because going on with the
  // outdated data is not a choice.
  AskLast(Message(key, [] {
    EditPlayer().ResetClientData();
    ErrorPolicy::ToLogin();
  }));
}

// Meets errors that have no entry in kReactions. Both buttons end at the login, the second after
// opening a mail to the support, and the caller's Fail is not called.
void ShowGeneralError(RequestErrorType, const Fail&) {
  auto popup = Message("error_message_network2", ErrorPolicy::ToLogin);
  popup.cancelText = Texts().GetString("ui_popup_option_customer_center");
  popup.cancelButton = true;
  popup.cancel = [] {
    ErrorPolicy::SendCS(false);
    ErrorPolicy::ToLogin();
  };
  AskLast(std::move(popup));
}

// A player whose device cannot open the store reads the message again, before the game ends.
void ShowUpdate(RequestErrorType, const Fail&) {
  // The inner function is what QuitToPage gets for the case that the page cannot be opened. Its
  // popup offers nothing but to quit, so the player cannot go on with the refused version.
  auto popup = Message("error_message_update", [] {
    SystemManager::Instance()->QuitToPage(NetworkConfig::StoreURL, [] {
      AskOnlyWayOn(Message("error_message_update", [] { SystemManager::Instance()->Quit(); }));
    });
  });
  popup.okText = Texts().GetString("error_message_update_button");
  popup.cancel = [] { SystemManager::Instance()->Quit(); };
  popup.cancelButton = true;
  AskLast(std::move(popup));
}

// ShowLinkOnFailedErrorType recognizes a refused account by comparing with this function. An error
// of that kind that gets another reaction in the table would slip past that comparison.
void ShowAccount(RequestErrorType, const Fail&) { ErrorPolicy::OpenNotExistUserMessage(); }
void ShowRelogin(RequestErrorType, const Fail&) { ErrorPolicy::ShowSessionInvalid(); }
void ShowOutdated(RequestErrorType, const Fail&) { ErrorPolicy::ShowOutdated(); }
void TellCaller(RequestErrorType error, const Fail& onFailed) { onFailed(error); }

// What the player reads about an error. Most have no text of their own.
struct ErrorText {
  RequestErrorType Error;
  std::string_view Key;
};
// An entry here does not by itself make a text appear. The guild join errors have ShowAlert in
// kReactions, and the coupon errors go to the caller, who can ask TextKey. The friend errors are
// shown only through ShowFriendOnFailedErrorType; after an ordinary request they end in the
// general popup.
constexpr ErrorText kErrorTexts[] = {
    {kGuildJoinRequsetNotExists, "ui_guild_join_process_error_belonged"},
    {kGuildJoinNotTime, "ui_guild_join_application_waiting"},
    {kGuildJoinLimitMember, "ui_guild_join_application_limit_member"},
    {kGuildJoinPrevent, "ui_guild_join_application_prevent"},
    {kGuildJoinAlreadyRequested, "ui_guild_join_application_pending"},
    {kGuildJoinRequestMax, "ui_guild_join_application_limit_today"},
    {kGuildJoinTargetRequestMax, "ui_guild_join_application_limit_list"},
    {kGuildJoinAlreadyGuildMember, "ui_guild_join_process_error_belonged"},
    {kFriendsAlreadyAddRequest, "friend_messege_error_aleady_request"},
    {kFriendsAlreadyRelationship, "friend_messege_error_aleady_friend"},
    {kFriendsAddRequestExpired, "friend_messege_error_timeover_request"},
    {kFriendsNotRelationship, "friend_messege_error_breakup_friend"},
    {kFriendsRequestReceiveMax, "friend_messege_error_full_request"},
    {kFriendsLifeSendDailyMax, "friend_messege_error_not_give_energy"},
    {kFriendsLifeReceiveDailyMax, "friend_messege_error_not_receive_energy"},
    {kFriendsRequestDailyMax, "friend_messege_error_not_send_request"},
    {kFriendsMax, "friend_messege_error_nomore_friend"},
    {kFriendsTargetMax, "friend_messege_error_target_nomore_friend"},
    {kFriendsLifeSendAlready, "friend_messege_error_already_send_energy"},
    {kCouponInvalidKey, "message_coupon_is_wrong"},
    {kCouponAlreadyUsedKey, "message_coupon_is_used_number"},
    {kCouponExpired, "ui_popup_option_coupon_description2"},
    {kCouponUpdateFailed, "message_coupon_is_wrong"},
    {kCouponGroupUsedInsertFailed, "message_coupon_is_wrong"},
    {kCouponAlreadyUsedGroup, "message_coupon_is_used_group"},
};

// Stays silent about an error without a text.
void ShowAlert(RequestErrorType error, const Fail&) {
  const std::string_view key = ErrorPolicy::TextKey(error);
  if (!key.empty()) ErrorPolicy::ShowAlertMessage(key);
}

// How one error is met, or all from the first to the last.
struct Reaction {
  // The bounds are compared as numbers and both belong to the range. An entry with one error has
  // Last equal to First and matches that error alone; an entry with two also takes in whatever the
  // enum places between them, including values added there later.
  void (*Show)(RequestErrorType, const Fail&);
  RequestErrorType First;
  RequestErrorType Last = First;
};
// Everything else shows the general popup.
constexpr Reaction kReactions[] = {
    {ShowUpdate, kClientVersionNotAllow},
    {ShowAccount, kUserNotExists},
    {ShowAccount, kUserBanned, kUserDeleted},
    {ShowRelogin, kUserAlreadyRelogin},
    {ShowAlert, kGuildJoinRequsetNotExists, kGuildJoinAlreadyGuildMember},
    {ShowOutdated, kGuildInvalidID},
    {ShowOutdated, kGuildInfoNotExists},
    {ShowOutdated, kGuildUserPositionError},
    {ShowOutdated, kGuildJoinAlreadyGuildJoin},
    {TellCaller, kShopNotExists, kShopBuyCountNotAvailable},
    {TellCaller, kGuildMessageDailyMax},
    {TellCaller, kGuildHuntBestUserNotExists},
    {TellCaller, kGuildManagementKickUserInvalidID},
    {TellCaller, kPlatformAlreadyJoined},
    {TellCaller, kFacebookDuplicated},
    {TellCaller, kAppleDuplicated, kAppleTokenNull},
    {TellCaller, kCouponInvalidKey, kCouponAlreadyUsedGroup},
};

// The first matching entry wins. For example, kUserDeleted fails against the single kUserNotExists
// entry, then matches the end of the range that starts at kUserBanned, and gives ShowAccount.
auto ReactionTo(RequestErrorType error) {
  for (const Reaction& reaction : kReactions) {
    if (reaction.First <= error && error <= reaction.Last) return reaction.Show;
  }
  return ShowGeneralError;
}

struct SignInPlatform {
  PlatformType Type;
  std::string_view Name;
};
constexpr SignInPlatform kSignInPlatforms[] = {
    {PlatformType::kFacebook, "Facebook"}, {PlatformType::kGoogle, "Google"}, {PlatformType::kApple, "Apple"}};

// "Guest" for everybody else.
std::string_view AccountKind() {
  // The name goes into the support mail, and ResetAccount relies on "Guest" to tell who has no
  // sign-in service.
  for (const SignInPlatform& platform : kSignInPlatforms) {
    if (Player().PlatformInfo->PlatformType == platform.Type) return platform.Name;
  }
  return "Guest";
}

// A guest has only the stored credentials, so they are removed here and the next login makes a new
// account. With a sign-in service, signing out takes the place of both resets.
void ResetAccount() {
  if (AccountKind() == "Guest") {
    EditPlayer().ResetClientData();
    UserManager::Instance()->ResetUserData();
  } else {
    Screens::SignOut();
  }
  ErrorPolicy::ToLogin();
}

}  // namespace

std::string_view ErrorPolicy::TextKey(RequestErrorType errorType) {
  for (const ErrorText& text : kErrorTexts) {
    if (text.Error == errorType) return text.Key;
  }
  return {};
}

void ErrorPolicy::ShowOnFailedErrorType(RequestErrorType errorType, const Fail& onFailed) {
  // Comes before the reaction, so that a loading layer which the callback puts up for a new
  // request is not hidden again.
  Screens::Loading(false);
  ReactionTo(errorType)(errorType, onFailed);
}

// Calls onFailed for errors without a text too, so a request that fails quietly still learns of
// its end.
void ErrorPolicy::ShowFriendOnFailedErrorType(RequestErrorType errorType, const Fail& onFailed) {
  ShowAlert(errorType, onFailed);
  onFailed(errorType);
  Screens::Loading(false);
}

void ErrorPolicy::ShowLinkOnFailedErrorType(RequestErrorType errorType, const Fail& onFailed) {
  // Without a stored user ID there is no account of the device's own to protect, and the ordinary
  // popup may offer the reset. With one, the refused account may be the linked one, and a reset
  // would throw away the wrong account.
  const bool hasOwnAccount = !UserManager::Instance()->User().userID.IsEmpty();
  if (ReactionTo(errorType) != ShowAccount || !hasOwnAccount) return ShowOnFailedErrorType(errorType, onFailed);
  onFailed(errorType);
  ShowOtherAccountRefused();  // in the place of what the caller says about any failure
}

void ErrorPolicy::ShowAlertMessage(std::string_view key) {
  Screens::Ask({.message = Texts().GetString(key), .closeButton = true, .backgroundCloses = true});
}

void ErrorPolicy::ShowSessionInvalid() { AskToLogIn("error_message_useralreadyrelogin"); }

// Does not go through AskLast, because a retry needs the requests that are still in the queue.
void ErrorPolicy::OpenErrorMessage(std::string okText, std::function<void()> retry) {
  Screens::Loading(false);
  AskOnlyWayOn({
      .message = Texts().GetString("error_message_network1"),
      .okText = std::move(okText),
      .ok = std::move(retry),
  });
}

// The network has to be held up already, as OnNoAnswer sees to: the button only starts a pause,
// and Step posts the same request when it has run out.
void ErrorPolicy::ShowRetryReqeustMessage() {
  OpenErrorMessage(Texts().GetString("error_message_network1_button"), [] {
    Screens::Loading(true);
    Network().RetryLater();
  });
}

void ErrorPolicy::ShowConnectionLost() { AskToLogIn("error_message_network2"); }

// Before the design data is there nobody has logged in. The reset waits for victories that only this client knows of.
bool ErrorPolicy::TakeDailyReset() {
  const auto data = LogicDataManager::Instance();
  const auto stage = StageManager::Instance();  // a program without battles has none
  // Has to come before RefreshDailyTime, which tells of a reset only once. Asked first, it would
  // use the reset up while victories are still unreported, and nobody would hear of it later.
  if (stage && stage->HasUnreportedVictories()) return false;
  return data && TimeUtility::RefreshDailyTime(data->GameConstantsDataStorage()->GameConstantsData().DailyRefreshTime);
}

void ErrorPolicy::ResetRefreshDailyTime() { AskToStartAnew("error_message_newday"); }
void ErrorPolicy::ShowOutdated() { AskToStartAnew("error_message_useralreadyrelogin"); }

void ErrorPolicy::OpenNotExistUserMessage() {
  // ForgetRequests also ends the hold that AskLast put on the network; this way out does not pass
  // through ToLogin, which would do it otherwise.
  auto popup = Message("error_message_account", [] {
    SendCS(false);
    ForgetRequests();
    Screens::LeaveMainScene();
  });
  popup.okText = Texts().GetString("ui_popup_option_cs_title");
  popup.cancelText = Texts().GetString("error_message_account_reset");
  popup.cancelButton = true;
  popup.cancel = ResetAccount;  // takes the only key to a guest's account away: never by a mere closing
  AskLast(std::move(popup));
}

// The device's own account still works, so the queue is kept and the popup can simply be closed.
void ErrorPolicy::ShowOtherAccountRefused() {
  Screens::Ask({.message = Texts().GetString("ui_account_recover_error_unusable"),
                .okText = Texts().GetString("ui_popup_option_cs_title"),
                .ok = [] { SendCS(false); },
                .closeButton = true});
}

void ErrorPolicy::RequestErrorProcess(RequestErrorType) {
  Screens::Loading(false);
  Screens::TouchEnable();
}

// With isNetworkError the subject ends in "[Network Unstable]". Subject and body are escaped
// because a space or an "&" in them would otherwise break the address apart.
void ErrorPolicy::SendCS(bool isNetworkError) {
  const std::string cause =
      isNetworkError ? "Network Unstable" : Texts().GetString("ui_popup_option_cs_mailtitle_error");
  const std::string subject = "[Halvenor][" + cause + "]";
  const std::string body = Texts().GetString(
      "ui_popup_option_cs_mailmessage", AccountKind(), UserManager::Instance()->User().userUID,
      NetworkConfig::ClientVersion, engine::Device::SystemName(), engine::Device::Model(), engine::Device::UniqueId());
  engine::OpenUrl("mailto:" + NetworkConfig::SupportMail + "?subject=" + engine::EscapeUrl(subject) +
                  "&body=" + engine::EscapeUrl(body));
}

// The queue goes first, so that no answer meant for the old scene arrives in the new one and the
// login can be posted at once.
void ErrorPolicy::ToLogin() {
  ForgetRequests();
  Screens::ToLogin();
}

}  // namespace game
