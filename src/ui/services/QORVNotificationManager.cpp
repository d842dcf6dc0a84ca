/*
 * Plans a local notification when the game goes to the background in the main scene, and cancels
 * it on return. The pause signal drives this: ScheduleReminder() reads the player's state,
 * ReminderDelay() decides whether and when to remind, and SetNotification() turns the seconds into
 * a time for the phone. The request for permission runs apart from this, but its answer is written
 * to NotiReward, which ScheduleReminder() tests at each pause.
 */
#include "ui/services/QORVNotificationManager.h"

#include "core/Clock.h"
#include "core/TimeUtility.h"
#include "engine/base/Preferences.h"
#include "player/ClientDataManager.h"
#include "shell/QORVPush.h"
#include "shell/StringBagStorage.h"
#include "shell/SystemManager.h"
#include "shell/UserManager.h"
#include "shell/phone/LocalNotifications.h"
#include "shell/phone/LogFailure.h"
#include "shell/phone/Phone.h"
#include "ui/SceneManager.h"

namespace game {
namespace {

constexpr const char* kService = "the notification service";
constexpr engine::Color kAccent{251, 59, 30, 255};
// The night runs from 21:00 up to 9:00 local time. The hour 20 is still day, 21 is night, and 9 is
// day again.
constexpr int kFirstDayHour = 9;
constexpr int kFirstNightHour = 21;

bool IsOn(OptionType option) { return UserManager::Instance()->GetOptionActive(option); }

void ApplyPermission(bool isAllowed) {
  UserManager::Instance()->SetOptionActive(OptionType::NotiReward, isAllowed);
  UserManager::Instance()->SetOptionActive(OptionType::NotiSystem, isAllowed);
  engine::Prefs().Flush();  // The phone does not ask a second time.
  QORVPush::SetPushEnable(isAllowed);
}

}  // namespace

void QORVNotificationManager::Initialize() {
  m_pause = SystemManager::Instance()->OnApplicationPauseCallback.Connect(
      [this](bool isPaused) { LogFailure(kService, [&] { OnApplicationPauseCallback(isPaused); }); });
  LogFailure(kService, [] {
    Phone<LocalNotifications>()->CancelAll();
    Phone<LocalNotifications>()->RegisterChannel(
        {.ID = ChannelID, .Name = ChannelName, .Description = "Generic notifications", .IsHighImportance = true});
  });
}

void QORVNotificationManager::RequestLocalPushAuthorization() {
  if (m_isRequestPending) return;
  const auto onAnswer = engine::Alive(this, [this](LocalNotifications::Permission permission) {
    m_isRequestPending = false;
    // An answer that came without asking the player leaves the options alone, so what he has
    // chosen in them is kept.
    if (permission.WasAsked) ApplyPermission(permission.IsAllowed);
  });
  m_isRequestPending = LogFailure(kService, [&] { Phone<LocalNotifications>()->RequestPermission(onAnswer); });
}

// Every return cancels the reminder, so at most one is pending, and it tells of the last time that the player left.
void QORVNotificationManager::OnApplicationPauseCallback(bool pauseStatus) {
  if (pauseStatus) return ScheduleReminder();
  QORVPush::ClearPushNotifications();
  Phone<LocalNotifications>()->CancelAll();
}

void QORVNotificationManager::ScheduleReminder() {
  if (Scenes().CurrentScene() != SceneType::kMain) return;
  if (!IsOn(OptionType::NotiReward) || Player().LastClearedStage == 0) return;
  // The box fills from the last claim on: claimed at 10:00 with a limit of 28800 seconds, it is
  // full at 18:00.
  const DateTime fullAt =
      Player().LastAutoBattleRewardClaimTime + TimeSpan::FromSeconds(Player().GetAutoBattleRewardLimitTime());
  // The wait is a difference of server times. The local clock only tells which hour of the day it
  // will be for the player then.
  const auto seconds =
      ReminderDelay(fullAt - TimeUtility::ServerBaseUtcNow(), Clock::LocalNow(), IsOn(OptionType::NotiNight));
  if (!seconds) return;
  SetNotification(Texts().GetString("push_message_local_autobattle_reward_title"),
                  Texts().GetString("push_message_local_autobattle_reward_desc"), *seconds);
}

std::optional<int> QORVNotificationManager::ReminderDelay(TimeSpan remaining, DateTime localNow, bool isNightAllowed) {
  if (remaining <= TimeSpan{}) return {};
  // What counts is the hour in which the reminder would come, not the present one. At 20:30 with
  // 45 minutes left it is 21, so night; at 8:30 it is 9, so day.
  const int hour = (localNow + remaining).Hour();
  const bool isNight = hour < kFirstDayHour || hour >= kFirstNightHour;
  if (isNight && !isNightAllowed) return {};
  return static_cast<int>(remaining.TotalSeconds());
}

void QORVNotificationManager::SetNotification(const std::string& title, const std::string& body, int seconds) {
  Phone<LocalNotifications>()->Schedule({.ChannelID = ChannelID,
                                         .Title = title,
                                         .Text = body,
                                         .Accent = kAccent,
                                         .FireTime = Clock::LocalNow() + TimeSpan::FromSeconds(seconds)});
}

}  // namespace game
