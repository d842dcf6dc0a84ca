#pragma once

#include <functional>
#include <string>

#include "core/DateTime.h"
#include "engine/Task.h"
#include "engine/controls/Label.h"

namespace game {

// The countdown of all screens:
//   m_countdown = Start(UIRemainTimeText::UpdateRemainTime(expireTime, m_textRemainTime, [this] { Refresh(); }));
class UIRemainTimeText {
 public:
  static DateTime DailyResetTime();
  // Writes once a second what is left on the server's clock, "1d 02:03:04", and runs endAction when nothing is.
  static engine::Task UpdateRemainTime(DateTime expireTime, engine::Weak<engine::Label> remainTimeText,
                                       std::function<void()> endAction = {});
  static std::string Text(TimeSpan left);
};

}  // namespace game
