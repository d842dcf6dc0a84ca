#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "core/DateTime.h"
#include "core/List.h"
#include "core/Signal.h"
#include "core/Singleton.h"
#include "core/Text.h"

namespace game {

// The game account of this device. The password is also the code with which the player recovers the account elsewhere.
struct UserProperty {
  Text userID;
  Text userPW;
  Text userUID;
  bool operator==(const UserProperty&) const = default;
};

// The device options; each member's name is part of its key in the preferences.
enum class OptionType : std::int32_t {
  CombatText,
  CombatCutIn,
  CombatHP,
  NotiReward,
  NotiWhisper,
  NotiSystem,
  NotiNight,
  TouchEffect,
  PowerSaving,
};

// What the client remembers of its player on this device between runs.
class UserManager : public TMonoSingleton<UserManager> {
 public:
  const UserProperty& User() const { return m_user; }
  void SaveUserInfo(std::string_view id, std::string_view password);
  void SaveUserUID(std::string_view uid);
  // Deletes all preferences, those of other parts of the game included, and starts with an empty account.
  void ResetUserData();
  Signal<> WasReset;

  // The account typed into the recovery popup: kept in memory until the login answers.
  void SaveUserRecoverInfo(std::string_view id, std::string_view code);
  bool IsRecoverID() const { return !m_recoverID.empty(); }
  const std::string& RecoverID() const { return m_recoverID; }
  const std::string& RecoverPW() const { return m_recoverPW; }
  void DeleteRecoverIDandPW();
  // Takes the recovered account over and forgets the typed one.
  void OverwriteIDandPW(std::string_view id, std::string_view password);

  // The PlatformType of the last sign-in; 0 when there was none.
  std::int32_t LoadPlatformType() const;
  void SavePlatform(std::int32_t platformType);
  void ClearPaltform();
  // Stores the platform of the last sign-in, and that the terms are accepted.
  void SetIngamePlatformLogin(std::int32_t platformType);

  bool IsSaveNickname() const;
  void SaveSetNickname();

  const List<std::int32_t>& SeenTutorialList() const { return m_seenTutorials; }
  void SaveSeenTutorial(std::int32_t tutorialId);

  bool GetOptionActive(OptionType option) const;
  // Not written to the disk yet: the options popup does that when it closes.
  void SetOptionActive(OptionType option, bool isActive);

  // The server time now, or the next midnight of the server's day, under the caller's key. Reading a key that is not
  // there gives two days ago, so that whatever it guards is due.
  void SetDailyKeyTime(std::string_view key);
  DateTime GetDailyKeyTime(std::string_view key) const;
  void SetDailyKeyAvailableTime(std::string_view key);
  DateTime GetDailyKeyAvailableTime(std::string_view key) const { return GetDailyKeyTime(key); }

 protected:
  void Initialize() override;

 private:
  void Load();
  void LoadUser();
  void SaveUser();

  UserProperty m_user;
  std::string m_recoverID;
  std::string m_recoverPW;
  List<std::int32_t> m_seenTutorials;
};

}  // namespace game
