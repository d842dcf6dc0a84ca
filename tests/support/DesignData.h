#pragma once

#include <concepts>
#include <initializer_list>
#include <map>
#include <string>
#include <string_view>
#include <utility>

#include "core/Numbers.h"
#include "gamedata/LogicDataManager.h"

// Design data of a test's own, written as short lines: a row id and its columns.
//
//   DesignData data({{"SkillData", R"(
//       1001 RequireLevel=1 SkillDamage=1.5 EffectFrame=[10,20]
//       1002 RequireLevel=10 SkillName="Big Wave"
//     )"}, {"GameConstants", "HitRage=10"}});
//   data->SkillDataStorage()->GetSkillData(1001);
//
// 1.5 is a real, 15 a whole number, anything else a text. Tables that are not named are loaded empty, so every accessor
// works. It is the instance that Data() reads, and takes it away when it ends.
class DesignData : private game::LogicDataTextLoader {
 public:
  using Tables = std::map<std::string, std::string, std::less<>>;

  // With the names of tables and their lines. Two tables in braces must not be taken for one pair of texts.
  explicit DesignData(std::initializer_list<Tables::value_type> tables,
                      game::LoadedFrom from = game::LoadedFrom::kRecordSets)
      : m_tables(tables) {
    Load(from);
  }
  template <std::same_as<Tables> Gathered>
  explicit DesignData(const Gathered& tables) : m_tables(tables) {
    Load(game::LoadedFrom::kRecordSets);
  }
  DesignData(const DesignData&) = delete;
  DesignData& operator=(const DesignData&) = delete;
  ~DesignData() override { game::LogicDataManager::Destroy(); }

  game::LogicDataManager* operator->() const { return game::LogicDataManager::Instance().Get(); }
  game::LogicDataManager& operator*() const { return *game::LogicDataManager::Instance(); }

  // The property list of such lines.
  static std::string PropertyList(std::string_view lines, bool isFlat = false);

 private:
  void Load(game::LoadedFrom from) {
    game::LogicDataManager::Destroy();
    game::LogicDataManager::Create().LoadLogicData(*this, from);
  }
  std::string LoadTextAsset(std::string_view name) override;
  game::List<std::string> LoadRecordSets(const game::TableSource& table) override {
    return {LoadTextAsset(table.File)};
  }

  Tables m_tables;
};

namespace design_data {

inline std::string Element(std::string_view value) {
  if (value.starts_with('[')) {
    std::string list = "<array>";
    value = value.substr(1, value.size() - 2);
    while (!value.empty()) {
      const auto comma = value.find(',');
      list += Element(value.substr(0, comma));
      value.remove_prefix(comma == std::string_view::npos ? value.size() : comma + 1);
    }
    return list + "</array>";
  }
  const bool isQuoted = value.starts_with('"');
  const std::string text(isQuoted ? value.substr(1, value.size() - 2) : value);
  if (!isQuoted && game::ParseInt(text)) return "<integer>" + text + "</integer>";
  if (!isQuoted && game::ParseFloat(text)) return "<real>" + text + "</real>";
  return "<string>" + text + "</string>";
}

// Cuts the next word off; blanks between quotes belong to it.
inline std::string_view Word(std::string_view& line) {
  line = game::Trim(line);
  bool isQuoted = false;
  std::size_t end = 0;
  for (; end < line.size() && (isQuoted || line[end] != ' '); ++end) isQuoted ^= line[end] == '"';
  const std::string_view word = line.substr(0, end);
  line.remove_prefix(end);
  return word;
}

inline std::string Columns(std::string_view line) {
  std::string columns;
  for (std::string_view word = Word(line); !word.empty(); word = Word(line)) {
    const auto equals = word.find('=');
    if (equals == std::string_view::npos) throw game::DataError("not Column=value: " + std::string(word));
    columns += "<key>" + std::string(word.substr(0, equals)) + "</key>" + Element(word.substr(equals + 1));
  }
  return columns;
}

}  // namespace design_data

inline std::string DesignData::PropertyList(std::string_view lines, bool isFlat) {
  std::string list = "<plist><dict>";
  while (!lines.empty()) {
    const auto end = lines.find('\n');
    std::string_view line = game::Trim(lines.substr(0, end));
    lines.remove_prefix(end == std::string_view::npos ? lines.size() : end + 1);
    if (line.empty()) continue;
    if (isFlat) {
      list += design_data::Columns(line);
    } else {
      const std::string id(design_data::Word(line));
      list += "<key>" + id + "</key><dict>" + design_data::Columns(line) + "</dict>";
    }
  }
  return list + "</dict></plist>";
}

inline std::string DesignData::LoadTextAsset(std::string_view name) {
  const auto table = m_tables.find(name);
  const std::string_view lines = table == m_tables.end() ? std::string_view() : std::string_view(table->second);
  if (name != "GameConstants") return PropertyList(lines);
  // Those that must be there; a test's own come later and count.
  static constexpr std::string_view kRequired =
      "SyncCenterSlotPriceCard=0 SyncCenterSlotPriceDiamond=0 SyncCenterSlotCooldownTime=0 "
      "SyncCenterSlotCooldownInitPrice=0 RareCharacterMaxGrade=0 FriendsRequestExpireTime=0 FriendsRequestMax=0 "
      "FriendsReceiveMax=0 FriendsRequestDailyMax=0 FriendsLifeSendDailyMax=0 FriendsLifeReceiveDailyMax=0 "
      "FriendsLifeHoldMax=0 FriendsMax=0 FirstAchieveReward=0 WarnPromoteSameCharacterGrade=0 GoodsListRefreshPrice=0 "
      "ChangeNicknamePrice=0 RevertCharacterReturnItem1=0 RevertCharacterReturnItem2=0 RevertCharacterReturnItem3=0 "
      "RevertCharacterReturnItem4=0\n";
  return PropertyList(std::string(kRequired) + std::string(lines), true);
}
