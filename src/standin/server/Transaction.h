#pragma once

#include <any>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "core/List.h"
#include "core/Ref.h"
#include "protocol/Codec.h"
#include "standin/server/Store.h"

namespace game::server {

// What one request reads and changes in the Store. It works on copies, which live as long as it does and count from
// Commit() on, all of them or none. What it reads includes its own changes.
//
// A record is a struct like Account, with a kKind that no other has and a PROTOCOL_CODEC line in one source:
//
//   struct Tavern {
//     static constexpr std::string_view kKind = "tavern";
//     Text Name{};
//   };
//   turn.Records.Change<Tavern>(uid).Name = request.Name;
class Transaction {
 public:
  explicit Transaction(Store& store) : m_store(store) {}
  Transaction(const Transaction&) = delete;
  Transaction& operator=(const Transaction&) = delete;
  ~Transaction();

  // Empty when there is none.
  template <class T>
  Ref<const T> Read(std::string_view key) {
    const Copy& copy = Open<T>(key);
    return copy.Exists ? RecordOf<T>(copy) : Ref<T>();
  }

  // The records of the kind whose keys begin with the prefix, in the order of their keys.
  template <class T>
  List<Ref<const T>> ReadAll(std::string_view keyPrefix = {}) {
    static_assert(!std::is_same_v<T, Account>, "there are too many accounts: see Lists.h");
    List<Ref<const T>> records;
    for (const std::string& key : Keys(T::kKind, keyPrefix)) {
      if (const auto record = Read<T>(key)) records.push_back(record);
    }
    return records;
  }

  // The record to write into. A missing one is added, with all its fields unset.
  template <class T>
  T& Change(std::string_view key) {
    Copy& copy = Open<T>(key);
    const Ref<T> record = RecordOf<T>(copy);
    if (!copy.Exists) *record = T();
    copy.Exists = copy.IsChanged = true;
    return *record;
  }

  template <class T>
  void Remove(std::string_view key) {
    static_assert(!std::is_same_v<T, Account>, "other records name an account for ever: set IsDeleted");
    Copy& copy = Open<T>(key);
    copy.Exists = false;
    copy.IsChanged = true;
  }

  // The lists of Lists.h follow a change at the commit. This lets them follow a changed record at once, for a request
  // that has to tell the new rank. Without a commit the record returns to its old places.
  template <class T>
  void Relist(const std::string& key) {
    m_relisted.emplace(T::kKind, key);
    m_store.ListAs({std::string(T::kKind), key, Open<T>(key).Encode()});
  }
  const ListIndex& Lists() const { return m_store.Index(); }

  // Throws DataError when the changes cannot be stored.
  void Commit();
  // The store as it is without the changes.
  const Store& Committed() const { return m_store; }

 private:
  struct Copy {
    std::any Record;  // a Ref of the kind's struct, also while the record does not exist
    std::function<std::string()> Encode;
    bool Exists = false;
    bool IsChanged = false;
  };

  template <class T>
  static Ref<T> RecordOf(const Copy& copy) {
    return std::any_cast<Ref<T>>(copy.Record);
  }

  template <class T>
  Copy& Open(std::string_view key) {
    auto& copies = m_copies[T::kKind];
    if (const auto open = copies.find(key); open != copies.end()) return open->second;
    const Store::Contents& contents = m_store.OfKind(T::kKind);
    const auto stored = contents.find(key);
    const bool exists = stored != contents.end();
    const Ref<T> record = exists ? protocol::Decode<T>(stored->second) : MakeRef<T>();
    return copies[std::string(key)] = {record, [record] { return protocol::Encode(*record); }, exists};
  }

  // Those in the store and those of the copies, whether their records exist or not.
  std::set<std::string> Keys(std::string_view kind, std::string_view prefix);

  Store& m_store;
  std::map<std::string_view, std::map<std::string, Copy, std::less<>>> m_copies;  // by kind and key
  std::set<std::pair<std::string_view, std::string>> m_relisted;
};

}  // namespace game::server
