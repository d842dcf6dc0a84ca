/*
 * Keeps the player's account, seen tutorials, options and times in the preferences. Load reads the
 * account and the tutorials into members, while options, platform and times are read from the
 * preferences at each call. The account passes through the secret store, and SaveUser writes it
 * whole after a change. A recovery account stays in memory until OverwriteIDandPW makes it the
 * stored one. SetOptionActive and SetDailyKeyAvailableTime write without a flush of their own.
 */
#include "shell/UserManager.h"

#include <array>

#include "core/Log.h"
#include "core/Numbers.h"
#include "core/TimeUtility.h"
#include "engine/base/Encoding.h"
#include "engine/base/Preferences.h"
#include "engine/base/SecretStore.h"
#include "shell/BinaryUtil.h"

namespace game {
namespace {

using engine::Prefs;

constexpr std::string_view kUser = "UserProperty";
constexpr std::string_view kSeenTutorials = "UserSeenTutorialIDs";
constexpr std::string_view kPlatform = "kPlatformKey";
constexpr std::string_view kNickname = "kProfileStringKeyValue";
constexpr std::string_view kTerms = "TermAgree";

struct Option {
  std::string_view Name;
  bool IsOn;  // the value until the player changes it
};
// The rows must keep the order of OptionType, whose number is the index: NotiNight is 6 and finds
// the seventh row. The name is part of the stored key, as in "OptionEnum_CombatHP", so renaming
// one loses the player's choice.
constexpr std::array<Option, 9> kOptions{{{"CombatText", true},
                                          {"CombatCutIn", false},
                                          {"CombatHP", true},
                                          {"NotiReward", true},
                                          {"NotiWhisper", true},
                                          {"NotiSystem", true},
                                          {"NotiNight", true},
                                          {"TouchEffect", true},
                                          {"PowerSaving", false}}};

const Option& Of(OptionType option) { return kOptions.at(static_cast<std::size_t>(option)); }

std::string KeyOf(OptionType option) { return "OptionEnum_" + std::string(Of(option).Name); }

struct SeenTutorials {
  List<std::int32_t> IDs;
};

void SaveNow(std::string_view key, std::int32_t value) {
  Prefs().SetInt(key, value);
  Prefs().Flush();
}

}  // namespace

void UserManager::Initialize() { Load(); }

void UserManager::Load() {
  LoadUser();
  const auto bytes = engine::FromBase64(Prefs().GetString(kSeenTutorials));
  const auto seen = BinaryUtil<SeenTutorials>::Deserialize(bytes.value_or(""));
  m_seenTutorials = seen ? seen->IDs : List<std::int32_t>();
}

void UserManager::LoadUser() {
  const std::string stored = Prefs().GetString(kUser);
  const auto secret = engine::SecretStore::Unprotect(stored);
  // Earlier versions kept the record as plain Base64: it is read once more and rewritten.
  const auto bytes = secret ? secret : engine::FromBase64(stored);
  const Ref<UserProperty> user = BinaryUtil<UserProperty>::Deserialize(bytes.value_or(""));
  m_user = user ? *user : UserProperty();
  // A record that came as Base64 is stored again in protected form. One that could not be read is
  // replaced by an empty account.
  if (!secret || !user) SaveUser();
}

void UserManager::SaveUser() {
  const auto secret = engine::SecretStore::Protect(BinaryUtil<UserProperty>::Serialize(m_user));
  // The preference keeps its earlier record here, although m_user already has the new values.
  if (!secret) return LogError("the account cannot be stored; this run still knows it");
  Prefs().SetString(kUser, *secret);
  Prefs().Flush();
}

void UserManager::SaveUserInfo(std::string_view id, std::string_view password) {
  m_user.userID = id;
  m_user.userPW = password;
  SaveUser();
}

void UserManager::SaveUserUID(std::string_view uid) {
  m_user.userUID = uid;
  SaveUser();
}

void UserManager::ResetUserData() {
  Prefs().RemoveAll();
  // Loading after the removal brings the members in line with the emptied preferences, before
  // WasReset lets listeners look at them.
  Load();
  WasReset();
}

void UserManager::SaveUserRecoverInfo(std::string_view id, std::string_view code) {
  m_recoverID = id;
  m_recoverPW = code;
}

void UserManager::DeleteRecoverIDandPW() { SaveUserRecoverInfo({}, {}); }

void UserManager::OverwriteIDandPW(std::string_view id, std::string_view password) {
  // Saving must come first: the arguments may be views of m_recoverID and m_recoverPW, which the
  // next call overwrites.
  SaveUserInfo(id, password);
  DeleteRecoverIDandPW();
}

std::int32_t UserManager::LoadPlatformType() const { return Prefs().GetInt(kPlatform); }

void UserManager::SavePlatform(std::int32_t platformType) { SaveNow(kPlatform, platformType); }

void UserManager::ClearPaltform() {
  Prefs().Remove(kPlatform);
  Prefs().Flush();
}

void UserManager::SetIngamePlatformLogin(std::int32_t platformType) {
  SaveNow(kTerms, 1);
  SavePlatform(platformType);
}

bool UserManager::IsSaveNickname() const { return Prefs().GetInt(kNickname) != 0; }

void UserManager::SaveSetNickname() { SaveNow(kNickname, 1); }

void UserManager::SaveSeenTutorial(std::int32_t tutorialId) {
  m_seenTutorials.push_back(tutorialId);
  // The list is stored as a single value, so each new ID writes all of it again.
  const std::string bytes = BinaryUtil<SeenTutorials>::Serialize(SeenTutorials{m_seenTutorials});
  Prefs().SetString(kSeenTutorials, engine::ToBase64(bytes));
  Prefs().Flush();
}

bool UserManager::GetOptionActive(OptionType option) const {
  return Prefs().GetInt(KeyOf(option), Of(option).IsOn ? 1 : 0) == 1;
}

void UserManager::SetOptionActive(OptionType option, bool isActive) {
  // Compared with the value in force, default included: switching CombatCutIn off before it was
  // ever on writes nothing, and the option goes on following the table.
  if (GetOptionActive(option) != isActive) Prefs().SetInt(KeyOf(option), isActive ? 1 : 0);
}

void UserManager::SetDailyKeyTime(std::string_view key) {
  Prefs().SetString(key, std::to_string(TimeUtility::ServerBaseUtcNow().UnixSeconds()));
  Prefs().Flush();
}

void UserManager::SetDailyKeyAvailableTime(std::string_view key) {
  // Date() drops the time of day, so 17:20 becomes 00:00 of the following day.
  const DateTime midnight = TimeUtility::ServerBaseUtcNow().Date() + TimeSpan::FromDays(1);
  Prefs().SetString(key, std::to_string(midnight.UnixSeconds()));
}

DateTime UserManager::GetDailyKeyTime(std::string_view key) const {
  // Text that is no number, and seconds outside the range of DateTime, end at the same fallback as
  // a missing key.
  if (const auto seconds = ParseLong(Prefs().GetString(key))) {
    try {
      return DateTime::FromUnixSeconds(*seconds);
    } catch (const std::out_of_range&) {
    }
  }
  return TimeUtility::ServerBaseUtcNow() - TimeSpan::FromDays(2);
}

}  // namespace game
