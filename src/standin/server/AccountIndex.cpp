/*
 * Keeps the listings of all accounts in one sorted set, where each list is an unbroken run. A map
 * remembers the set iterators of each uid, which stay valid while other entries come and go, so
 * Set can replace an account's entries without a search.
 */
#include "standin/server/AccountIndex.h"

#include <limits>
#include <tuple>
#include <utility>

namespace game::server {

// The scores change sides because the higher one comes first.
bool AccountIndex::Entry::operator<(const Entry& other) const {
  return std::tie(Place.List, other.Place.Score, Place.Time, Uid) <
         std::tie(other.Place.List, Place.Score, other.Place.Time, other.Uid);
}

void AccountIndex::Set(const std::string& uid, const std::vector<lists::Listing>& listings) {
  auto& own = m_entriesByUid[uid];
  for (const auto entry : own) m_entries.erase(entry);
  own.clear();
  for (const lists::Listing& listing : listings) {
    const auto [entry, isNew] = m_entries.insert({listing, uid});
    // A listing given twice is stored once. Keeping its iterator twice would erase the same entry
    // twice at the next Set.
    if (isNew) own.push_back(entry);
  }
}

void AccountIndex::Walk(const std::string& list, const std::function<bool(const std::string&)>& visit) const {
  auto entry = StartOf(list);
  while (entry != m_entries.end() && entry->Place.List == list && visit(entry->Uid)) ++entry;
}

std::vector<std::string> AccountIndex::FirstOfEach(std::string_view prefix) const {
  std::vector<std::string> uids;
  auto entry = StartOf(std::string(prefix));
  while (entry != m_entries.end() && entry->Place.List.starts_with(prefix)) {
    uids.push_back(entry->Uid);
    // The name with a zero character added is the smallest string after the name itself, so this
    // jumps over the rest of the list.
    entry = StartOf(entry->Place.List + '\0');
  }
  return uids;
}

AccountIndex::Entries::const_iterator AccountIndex::StartOf(std::string list) const {
  // Higher scores sort first, so the greatest possible score stands at the head of its list.
  return m_entries.lower_bound({{std::move(list), std::numeric_limits<std::int64_t>::max()}, {}});
}

}  // namespace game::server
