/*
 * Gathers the keys of a kind from the store and from the open copies, and hands all changed
 * records to the store in one write.
 */
#include "standin/server/Transaction.h"

namespace game::server {

namespace {

template <class Map>
void AddKeys(std::set<std::string>& keys, const Map& map, std::string_view prefix) {
  for (auto entry = map.lower_bound(prefix); entry != map.end() && entry->first.starts_with(prefix); ++entry) {
    keys.insert(entry->first);
  }
}

}  // namespace

Transaction::~Transaction() {
  for (const auto& [kind, key] : m_relisted) m_store.ListAsStored(kind, key);
}

std::set<std::string> Transaction::Keys(std::string_view kind, std::string_view prefix) {
  std::set<std::string> keys;
  AddKeys(keys, m_store.OfKind(kind), prefix);
  AddKeys(keys, m_copies[kind], prefix);
  return keys;
}

void Transaction::Commit() {
  std::vector<StoredRow> rows;
  for (const auto& [kind, copies] : m_copies) {
    for (const auto& [key, copy] : copies) {
      if (!copy.IsChanged) continue;
      // A removed record is written as a key without a value.
      rows.push_back({std::string(kind), key, copy.Exists ? std::optional(copy.Encode()) : std::nullopt});
    }
  }
  m_store.Write(std::move(rows));
  // Reached only when the write has not thrown. Otherwise the destructor still puts the relisted
  // records back in their stored places.
  m_relisted.clear();
}

}  // namespace game::server
