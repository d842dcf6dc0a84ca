#pragma once

#include <cstdint>
#include <string>

#include "core/List.h"
#include "core/OrderedMap.h"
#include "gamedata/Table.h"

namespace game {

// Lists of words, of which random nicknames are made.
class NicknameListDataStorage : public LogicDataStorageBase {
 public:
  static constexpr TableSource kSource{"NicknameList", ""};

  // An English one is a single word, any other a prefix and a suffix. Empty when a list has no words.
  std::string GetRandomNickname(bool isEN) const;
  const OrderedMap<std::string, List<std::string>>& NicknameListDataDict() const { return m_lists; }
  std::size_t Size() const override { return m_lists.Size(); }

 protected:
  void ReadList(Columns& list) override;
  void ReadRow(std::int32_t, Columns&) override {}

 private:
  std::string Draw(std::string_view list) const;

  OrderedMap<std::string, List<std::string>> m_lists;
};

}  // namespace game
