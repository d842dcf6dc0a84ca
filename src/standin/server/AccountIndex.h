#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "standin/server/Lists.h"

namespace game::server {

// Which accounts stand on which of the lists that Lists.h names, and in what order.
class AccountIndex {
 public:
  // From now on the account stands on these lists and on no others.
  void Set(const std::string& uid, const std::vector<lists::Listing>& listings);

  // Visits the uids of a list in its order, for as long as `visit` answers true.
  void Walk(const std::string& list, const std::function<bool(const std::string& uid)>& visit) const;
  // The first uid of each list whose name begins with the prefix.
  std::vector<std::string> FirstOfEach(std::string_view prefix) const;

 private:
  struct Entry {
    lists::Listing Place;
    std::string Uid;
    bool operator<(const Entry& other) const;
  };
  using Entries = std::set<Entry>;

  // The first entry of this list, or else of the list whose name comes next.
  Entries::const_iterator StartOf(std::string list) const;

  Entries m_entries;
  std::map<std::string, std::vector<Entries::const_iterator>> m_entriesByUid;
};

}  // namespace game::server
