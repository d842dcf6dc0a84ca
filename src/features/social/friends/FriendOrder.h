#pragma once

#include <string>
#include <string_view>

#include "core/List.h"
#include "core/Ref.h"
#include "protocol/core/Player.h"

namespace game {

// The order of a list of players, which the player steps through with a button. The device remembers it.
class FriendOrder {
 public:
  enum class SortType { LastLogin, Level, TotalPower, Stage };

  explicit FriendOrder(std::string preference);

  // Goes on to the next order, and after the last one back to the first.
  void Next();
  std::string_view TextKey() const;
  // Puts the latest login or the greatest number first. Players who are equal in that go by their uid.
  void Sort(List<Ref<protocol::PlayerInfo>>& players) const;

 private:
  std::string m_preference;
  SortType m_type = SortType::LastLogin;
};

}  // namespace game
