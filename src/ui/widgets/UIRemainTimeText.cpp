/*
 * Formats the time left until a moment on the server's clock and keeps a label up to date with it.
 * The countdown is a coroutine that asks the clock anew on each round, so slow frames do not add
 * up to an error.
 */
#include "ui/widgets/UIRemainTimeText.h"

#include "core/Format.h"
#include "core/TimeUtility.h"
#include "gamedata/tables/GameConstantsData.h"
#include "player/ClientDataManager.h"
#include "shell/StringBagStorage.h"

namespace game {

DateTime UIRemainTimeText::DailyResetTime() {
  const int hour = Player().GameConstants().DailyRefreshTime;
  // One day after the last reset is the next one.
  return TimeUtility::CalculateLastHourResetTime(TimeUtility::ServerBaseUtcNow(), hour) + TimeSpan::FromDays(1);
}

std::string UIRemainTimeText::Text(TimeSpan left) {
  // The totals cover the whole span, so the remainders give the clock's parts. For 93784 seconds,
  // 26 hours % 24 is 2, 1563 minutes % 60 is 3 and 4 seconds remain: 02:03:04, with 1 day in
  // front.
  const std::string clock =
      Format("{0:D2}:{1:D2}:{2:D2}", left.TotalHours() % 24, left.TotalMinutes() % 60, left.TotalSeconds() % 60);
  return left.TotalDays() == 0 ? clock : Texts().GetString("ui_message_remaintime_clock", left.TotalDays(), clock);
}

Task UIRemainTimeText::UpdateRemainTime(DateTime expireTime, Weak<Label> remainTimeText,
                                        std::function<void()> endAction) {
  TimeSpan left = expireTime - TimeUtility::ServerBaseUtcNow();
  // A time already past skips the loop: the label shows zero and endAction runs without any wait.
  while (left > TimeSpan()) {
    remainTimeText->SetText(Text(left));
    left = expireTime - TimeUtility::ServerBaseUtcNow();
    co_await Seconds(1, engine::TimeKind::kReal);
  }
  remainTimeText->SetText(Text(TimeSpan()));
  if (endAction) endAction();
}

}  // namespace game
