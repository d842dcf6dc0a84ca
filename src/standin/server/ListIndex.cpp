/*
 * Holds the entries of all lists in one ranked set, sorted by list name first, so that each list
 * is an unbroken run and a place is the difference of two ranks. ByRecord remembers the entries of
 * each record, which lets Set() replace them without a search.
 */
#include "standin/server/ListIndex.h"

#include <algorithm>
#include <boost/multi_index/identity.hpp>
#include <boost/multi_index/ranked_index.hpp>
#include <boost/multi_index_container.hpp>
#include <limits>
#include <map>
#include <tuple>
#include <utility>

namespace game::server {

namespace {

struct Entry {
  lists::Listing Place;
  std::string Key;

  // The scores change sides because the higher one comes first.
  bool operator<(const Entry& other) const {
    // On one list, a score of 50 stands before 30; equal scores go by the earlier Time and then by
    // the smaller Key.
    return std::tie(Place.List, other.Place.Score, Place.Time, Key) <
           std::tie(other.Place.List, Place.Score, other.Place.Time, other.Key);
  }
};

// A set that also knows the number of each entry.
using RankedSet = boost::multi_index_container<
    Entry, boost::multi_index::indexed_by<boost::multi_index::ranked_unique<boost::multi_index::identity<Entry>>>>;

// This sorts before every entry of the list, and after those of the lists whose names come earlier.
Entry StartOf(std::string list) { return {{std::move(list), std::numeric_limits<std::int64_t>::max()}, {}}; }

}  // namespace

struct ListIndex::Entries {
  RankedSet All;
  // These point into All, and each stays valid until its own entry is erased.
  std::map<std::string, std::vector<RankedSet::const_iterator>> ByRecord;
};

ListIndex::ListIndex() : m_entries(std::make_unique<Entries>()) {}
// Defined here because unique_ptr needs the complete Entries to delete it.
ListIndex::~ListIndex() = default;

void ListIndex::Set(std::string_view kind, const std::string& key, const std::vector<lists::Listing>& listings) {
  const std::string record = std::string(kind) + ":" + key;
  auto& own = m_entries->ByRecord[record];
  for (const auto& entry : own) m_entries->All.erase(entry);
  own.clear();
  for (const lists::Listing& listing : listings) {
    const auto [entry, isNew] = m_entries->All.insert({listing, key});
    // A listing given twice is stored once. Its iterator must be kept once too, or the next Set()
    // would erase it twice.
    if (isNew) own.push_back(entry);
  }
  if (own.empty()) m_entries->ByRecord.erase(record);
}

void ListIndex::Walk(const std::string& list, const std::function<bool(const std::string&)>& visit,
                     std::size_t firstPlace) const {
  const RankedSet& all = m_entries->All;
  // If the list starts at rank 40, place 5 is rank 45. A place past the end of the list lands in
  // another list or at end(), and the loop stops at once.
  auto entry = all.nth(std::min(all.lower_bound_rank(StartOf(list)) + firstPlace, all.size()));
  while (entry != all.end() && entry->Place.List == list && visit(entry->Key)) ++entry;
}

std::size_t ListIndex::PlaceOf(const lists::Listing& listing, const std::string& key) const {
  const RankedSet& all = m_entries->All;
  return all.lower_bound_rank(Entry{listing, key}) - all.lower_bound_rank(StartOf(listing.List));
}

std::vector<std::string> ListIndex::FirstOfEach(std::string_view prefix) const {
  const RankedSet& all = m_entries->All;
  std::vector<std::string> keys;
  auto entry = all.lower_bound(StartOf(std::string(prefix)));
  while (entry != all.end() && entry->Place.List.starts_with(prefix)) {
    keys.push_back(entry->Key);
    // The name with a zero character added is the next possible name, so this jumps over the rest
    // of the list.
    entry = all.lower_bound(StartOf(entry->Place.List + '\0'));
  }
  return keys;
}

}  // namespace game::server
