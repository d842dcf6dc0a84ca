#pragma once

#include <cstddef>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "standin/server/Lists.h"

namespace game::server {

// Which records stand on which of the lists that Lists.h names, and in what order. Finding a place costs the logarithm
// of the number of entries, however far down it is.
class ListIndex {
 public:
  ListIndex();
  ~ListIndex();

  // From now on the record stands on these lists and on no others.
  void Set(std::string_view kind, const std::string& key, const std::vector<lists::Listing>& listings);

  // Visits the keys of a list in its order, for as long as `visit` answers true. Places count from 0.
  void Walk(const std::string& list, const std::function<bool(const std::string& key)>& visit,
            std::size_t firstPlace = 0) const;
  // The place that a record with this listing and key has, or would have if it stood on the list.
  std::size_t PlaceOf(const lists::Listing& listing, const std::string& key) const;
  // The first key of each list whose name begins with the prefix.
  std::vector<std::string> FirstOfEach(std::string_view prefix) const;

 private:
  struct Entries;  // hidden because its container takes long to compile
  std::unique_ptr<Entries> m_entries;
};

}  // namespace game::server
