/*
 * Makes the device's account, logs in with it, and links it to an outside sign-in identity or
 * loads the account behind one. initNetwork chooses between joining and InitLogin; a login passes
 * through LoginHalvenor and SendLogin to Enter, which stores the session that later requests
 * carry. SetPlatformLogin has to come before CheckPlatform, JoinPlatform and platformLoadAccount,
 * since they send whatever identity the player data holds at that moment. Answers arrive after
 * these methods have returned, so the handlers capture copies of what they need. The device's own
 * ID and password are overwritten only after the server has accepted or named an account.
 */
#include "core/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/Encoding.h"
#include "engine/base/Preferences.h"
#include "net/api/Send.h"
#include "net/client/NetworkConfig.h"
#include "protocol/core/Account.h"
#include "protocol/core/Login.h"
#include "shell/StringBagStorage.h"
#include "shell/UserManager.h"

namespace game {

using namespace protocol;

namespace {

constexpr std::string_view kAppleUserKey = "AppleSignUserID";

// The screen is the player's again before the caller hears of the failure.
Fail Report(Fail failed) {
  return [failed](RequestErrorType error) {
    ErrorPolicy::RequestErrorProcess(error);
    failed(error);
  };
}

// Runs before the caller hears of the success, so that a request which the caller then sends
// already carries the new session.
void Enter(const UserLoginResultMessage& answer) {
  Network().SetSessionData(answer.UID, answer.SessionKey);
  EditPlayer().ApplyLogin(answer);
  UserManager::Instance()->SavePlatform(static_cast<std::int32_t>(answer.Platform));
  UserManager::Instance()->SaveUserUID(answer.UID);
}

// Asks again when the phone has slept since the post: the answer tells the server's time, and the game's clock would
// stay behind until the next login.
void SendLogin(const UserLoginRequestMessage& request, const Call<>& loginSuccess, const Via& via) {
  // The age is checked before Enter, so an answer that is too old is neither taken as the session
  // nor applied to the player. Posted at 12:00:00 and handled at 12:01:30 makes 90 seconds, more
  // than the minute, and the request goes out again; exactly 60 seconds still passes. The loading
  // layer stays up meanwhile.
  const auto onAnswer = [=](UserLoginResultMessage& answer) {
    if (Clock::UtcNow() - Network().LastPost() > TimeSpan::FromMinutes(1)) return SendLogin(request, loginSuccess, via);
    Enter(answer);
    LoadingOff();
    loginSuccess();
  };
  Send(request, onAnswer, via);
}

// What the sign-in service said, as the server takes it to that service. Absent for everybody without one.
Bytes Credentials(PlatformType platformType, const Text& id, const Text& accessToken) {
  switch (platformType) {
    case PlatformType::kFacebook: return Bytes(Encode(FacebookInfo{id, accessToken}));
    case PlatformType::kGoogle: return Bytes(Encode(GoogleInfo{id, accessToken}));
    case PlatformType::kApple: return Bytes(Encode(AppleInfo{id, accessToken}));
    default: return {};
  }
}

// All that the device remembers belongs to the account that the player leaves, but for who he is at Apple.
void ForgetAccount() {
  // Read before the resets and written back after them, so the value survives whatever they clear.
  const std::string appleUser = engine::Prefs().GetString(kAppleUserKey);
  UserManager::Instance()->ResetUserData();
  EditPlayer().ResetClientData();
  if (Player().PlatformInfo->PlatformType == PlatformType::kApple) engine::Prefs().SetString(kAppleUserKey, appleUser);
}

// The device's own account is still there: nothing may suggest to give it up because another one cannot be used.
void RefuseRecovery(RequestErrorType error, Call<> tryAgain) {
  using enum RequestErrorType;
  // Deleted before the error is looked at, so that the next initNetwork turns to the device's own
  // account instead of trying the refused one again. Only tryAgain puts the pair back.
  UserManager::Instance()->DeleteRecoverIDandPW();
  switch (error) {
    case kUserNotExists:
    case kUserInvalidPassword: return ErrorPolicy::ShowAlertMessage("ui_account_recover_error_incorrect");
    // Closing this popup leaves the pair deleted, and so gives the recovery up.
    case kNetworkError:
      return Screens::Ask({.message = Texts().GetString("error_message_network1"),
                           .okText = Texts().GetString("error_message_network1_button"),
                           .ok = std::move(tryAgain),
                           .closeButton = true});
    case kUserBanned:
    case kUserDeleted: return ErrorPolicy::ShowOtherAccountRefused();
    // Errors that ErrorPolicy leaves to the caller end in RequestErrorProcess, which frees the
    // screen without a message.
    default: ErrorPolicy::ShowOnFailedErrorType(error, ErrorPolicy::RequestErrorProcess);
  }
}

}  // namespace

// The flag tells loginSuccess what happened: true after a login, false after a join, which stores
// the new account but enters no session. A waiting recovery pair or a stored user ID leads to a
// login; only with neither is an account made.
void HalvenorNetworkManager::initNetwork(Call<bool> loginSuccess) {
  const UserManager& users = *UserManager::Instance();
  if (users.IsRecoverID() || !users.User().userID.IsEmpty()) return InitLogin(loginSuccess, 0);

  const std::string id = engine::NewGuid() + engine::Device::UniqueId().substr(0, 5);
  const std::string password = engine::NewGuid();
  // Saved only when the join has succeeded. After a failure the stored ID is still empty, so the
  // retry makes a fresh ID and password.
  const auto onJoined = [=] {
    UserManager::Instance()->SaveUserInfo(id, password);
    loginSuccess(false);
  };
  const auto onFail = [=, this](RequestErrorType) { OpenErrorMessage({}, [=, this] { initNetwork(loginSuccess); }); };
  JoinHalvenor(id, password, onJoined, onFail);
}

void HalvenorNetworkManager::InitLogin(Call<bool> loginSuccess, int serverIndex) {
  const UserManager& users = *UserManager::Instance();
  // Read once and captured, because RefuseRecovery deletes the pair and the handlers would then
  // get a different answer.
  const bool isRecovery = users.IsRecoverID();
  // The popup forgets the typed account while the request is on its way.
  const std::string id = isRecovery ? users.RecoverID() : users.User().userID.Str();
  const std::string password = isRecovery ? users.RecoverPW() : users.User().userPW.Str();

  // The device's own credentials are replaced only here, once the server has accepted the typed
  // ones; a refused recovery leaves them as they were.
  const auto onLogin = [=] {
    EditPlayer().IsLoggedIn = true;
    if (isRecovery) UserManager::Instance()->OverwriteIDandPW(id, password);
    loginSuccess(true);
  };
  const auto onFail = [=, this](RequestErrorType error) {
    // In a recovery the pair has been deleted by the time this runs. It is stored again first, or
    // InitLogin would log in with the device's own account.
    const auto tryAgain = [=, this] {
      if (isRecovery) UserManager::Instance()->SaveUserRecoverInfo(id, password);
      InitLogin(loginSuccess, serverIndex);
    };
    if (isRecovery) return RefuseRecovery(error, tryAgain);
    OpenErrorMessage({}, tryAgain);
  };
  LoginHalvenor(id, password, serverIndex, onLogin, onFail);
}

void HalvenorNetworkManager::JoinHalvenor(Text id, Text password, Call<> joinSuccess, Fail joinFail) {
  const UserJoinRequestMessage request{.Id = id,
                                       .Password = password,
                                       .Platform = NetworkConfig::Platform,
                                       .DeviceID = engine::Device::UniqueId(),
                                       .Region = NetworkConfig::CountryCode,
                                       .Version = NetworkConfig::ClientVersion,
                                       .TrackingLink = NetworkConfig::Referrer};
  Send(request, LoadingOffThen(joinSuccess), {.OnFail = Report(joinFail)});
}

void HalvenorNetworkManager::LoginHalvenor(Text id, Text password, int serverIndex, Call<> loginSuccess,
                                           Fail loginFail) {
  const auto& identity = Player().PlatformInfo;
  // Without a Payload the identity goes out as a guest's, whatever its type was. It is the
  // player's own PlatformInfo, so the change outlasts the request.
  if (!identity->Payload.IsPresent()) identity->PlatformType = PlatformType::kGuest;
  const UserLoginRequestMessage request{.ID = id,
                                        .Password = password,
                                        .Platform = NetworkConfig::Platform,
                                        .DeviceID = engine::Device::UniqueId(),
                                        .Region = NetworkConfig::CountryCode,
                                        .PlatformInfo = identity,
                                        .Version = NetworkConfig::ClientVersion,
                                        .ServerIndex = serverIndex};
  // A recovery fails quietly: the usual account popup, which offers a reset, stays away, and the
  // error reaches RefuseRecovery through loginFail.
  SendLogin(request, loginSuccess,
            {.OnFail = Report(loginFail), .FailsQuietly = UserManager::Instance()->IsRecoverID()});
}

void HalvenorNetworkManager::SetPlatformLogin(PlatformType platformType, Text id, Text accessToken) {
  auto& identity = EditPlayer().PlatformInfo;
  EditPlayer().PrePlatformInfo = identity;
  // PrePlatformInfo refers to the same object as identity until this copy is made. Without it the
  // changes below would alter the former identity too.
  identity = MakeRef<PlatformInfo>(*identity);
  identity->PlatformType = platformType;
  const Bytes credentials = Credentials(platformType, id, accessToken);
  // A type that Credentials does not know keeps the Payload copied from the former identity.
  if (credentials.IsPresent()) identity->Payload = credentials;
}

void HalvenorNetworkManager::CheckPlatform(Call<const PlatformCheckResultMessage&> successAction, Call<> failed) {
  const auto onAnswer = [=](PlatformCheckResultMessage& answer) {
    LoadingOff();
    successAction(answer);
  };
  Send(PlatformCheckRequestMessage{.PlatformInfo = Player().PlatformInfo}, onAnswer, {.OnFail = AndThen(failed)});
}

void HalvenorNetworkManager::JoinPlatform(bool isOverwrite, Call<> joinSuccess, Fail joinFail) {
  const Fail onRefused = Report(joinFail);
  const auto onFail = [=, this](RequestErrorType error) {
    // The identity may be linked to this very account already, for instance when an earlier join
    // was carried out but its answer got lost. ConfirmOwnLink finds out, and then reports a
    // success.
    error == RequestErrorType::kPlatformAlreadyJoined ? ConfirmOwnLink(joinSuccess, joinFail) : onRefused(error);
  };
  Send(PlatformJoinRequestMessage{.PlatformInfo = Player().PlatformInfo, .IsOverwrite = isOverwrite},
       LoadingOffThen(joinSuccess), {.OnFail = onFail});
}

// Loads the linked account only to compare its ID with the device's; the password in the answer is
// not stored. For another owner the caller gets kPlatformAlreadyJoined, the error that led here;
// if the question itself fails, the caller gets that failure instead.
void HalvenorNetworkManager::ConfirmOwnLink(Call<> onOwn, Fail onFail) {
  const Fail onRefused = Report(onFail);
  const auto onAnswer = [=](PlatformLoadAccountResultMessage& linked) {
    if (linked.ID != UserManager::Instance()->User().userID) {
      return onRefused(RequestErrorType::kPlatformAlreadyJoined);
    }
    LoadingOff();
    onOwn();
  };
  Send(PlatformLoadAccountRequestMessage{.PlatformInfo = Player().PlatformInfo}, onAnswer, {.OnFail = onRefused});
}

void HalvenorNetworkManager::platformLoadAccount(bool isIngameLogin, Call<> successLoad, Fail failLoad) {
  const auto onFail = Report(failLoad);
  const auto onAnswer = [=](PlatformLoadAccountResultMessage& account) {
    // The device's own account stays when the answer names none.
    if (account.ID.IsEmpty()) return onFail(RequestErrorType::kPlatformBaseUserNotFind);
    // Has to run before SaveUserInfo, or the reset would wipe out the account just loaded. The
    // credentials are only stored here; the session does not change until a login follows.
    if (isIngameLogin) ForgetAccount();
    UserManager::Instance()->SaveUserInfo(account.ID, account.Password);
    LoadingOff();
    successLoad();
  };
  Send(PlatformLoadAccountRequestMessage{.PlatformInfo = Player().PlatformInfo}, onAnswer, {.OnFail = onFail});
}

}  // namespace game
