/*
 * Holds the chosen order of a player list, stores it as a number in the preferences, and sorts by
 * it. The length of kTextKeys is also the number of valid orders, so a new SortType needs its text
 * at the matching place, and renumbering the existing ones changes what a stored number means.
 */
#include "features/social/friends/FriendOrder.h"

#include <algorithm>
#include <array>
#include <cstdint>
#include <utility>

#include "engine/base/Preferences.h"

namespace game {
namespace {

using SortType = FriendOrder::SortType;

// The texts of the orders, by SortType.
constexpr std::array<std::string_view, 4> kTextKeys{"mn_friend_filter_latest_login", "mn_friend_filter_account_level",
                                                    "mn_friend_filter_power", "mn_friend_filter_last_cleared_stage"};

// A number that is no SortType gives the first one.
SortType SortTypeOf(int number) {
  // Next relies on this to wrap around: after Stage, which is 3, it asks for 4, which is out of
  // range and gives LastLogin. A stored number outside the range ends up there too.
  return number >= 0 && number < std::ssize(kTextKeys) ? static_cast<SortType>(number) : SortType::LastLogin;
}

std::int64_t SortValue(const protocol::PlayerInfo& player, SortType type) {
  switch (type) {
    case SortType::Level: return player.Level;
    case SortType::TotalPower: return player.CombatPower;
    case SortType::Stage: return player.Stage;
    case SortType::LastLogin: break;
  }
  return player.LastLogin.Ticks;
}

}  // namespace

// The parameter has been moved from by the time m_type is set, so the number is read through
// m_preference, which is declared first and therefore initialised first.
FriendOrder::FriendOrder(std::string preference)
    : m_preference(std::move(preference)), m_type(SortTypeOf(engine::Prefs().GetInt(m_preference))) {}

void FriendOrder::Next() {
  m_type = SortTypeOf(static_cast<int>(m_type) + 1);
  engine::Prefs().SetInt(m_preference, static_cast<int>(m_type));
  engine::Prefs().Flush();
}

std::string_view FriendOrder::TextKey() const { return kTextKeys.at(static_cast<std::size_t>(m_type)); }

void FriendOrder::Sort(List<Ref<protocol::PlayerInfo>>& players) const {
  std::ranges::sort(players, {}, [this](const auto& player) {
    // The sort is ascending, so negation puts the greatest first: levels 30 and 12 become -30 and
    // -12, and 30 leads. Equal values fall through to the uid, which keeps the order the same from
    // one sort to the next.
    return std::pair(-SortValue(*player, m_type), std::string_view(player->UID));
  });
}

}  // namespace game
