#pragma once

#include <functional>
#include <string>

#include "core/DateTime.h"
#include "ui/kit/Kit.h"

namespace game {

// Writes a countdown into a label:
//   m_countdown = Start(UIRemainTimeText::UpdateRemainTime(expireTime, m_textRemainTime, [this] { Refresh(); }));
class UIRemainTimeText {
 public:
  static DateTime DailyResetTime();
  // Writes the time left by the server's clock once a second ("1d 02:03:04"), and runs endAction when it is over.
  static Task UpdateRemainTime(DateTime expireTime, Weak<Label> remainTimeText, std::function<void()> endAction = {});
  static std::string Text(TimeSpan left);
};

}  // namespace game
