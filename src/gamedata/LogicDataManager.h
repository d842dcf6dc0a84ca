#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/List.h"
#include "core/OrderedMap.h"
#include "core/Singleton.h"
#include "gamedata/Enums.h"
#include "gamedata/Table.h"
#include "protocol/core/Records.h"

// Every table, in the order in which a login loads them: a table may read those before it. Each has an accessor named
// like its class; its header is gamedata/tables/<record>.h.
#define DESIGN_TABLES(X)                 \
  X(GameConstantsDataStorage)            \
  X(SkillDataStorage)                    \
  X(StageInfoDataStorage)                \
  X(PackageDataStorage)                  \
  X(FacilityFarmDataStorage)             \
  X(FacilityIndustryDataStorage)         \
  X(FacilityLevelDataStorage)            \
  X(FacilityResearchDataStorage)         \
  X(CharacterDataStorage)                \
  X(StatusDataStorage)                   \
  X(CharacterStrengthenDataStorage)      \
  X(CharacterLevelDataStorage)           \
  X(AutoBattleRewardDataStorage)         \
  X(MissionDataStorage)                  \
  X(DialogueDataStorage)                 \
  X(ItemDataStorage)                     \
  X(ItemStatusDataStorage)               \
  X(ItemStrengthenDataStorage)           \
  X(DispatchDataStorage)                 \
  X(DispatchGradeDataStorage)            \
  X(AccountLevelDataStorage)             \
  X(PassiveDataStorage)                  \
  X(BuffDataStorage)                     \
  X(TutorialDataStorage)                 \
  X(AutoBattleDataStorage)               \
  X(AutoBattleQuickConditionDataStorage) \
  X(AutoBattleQuickPriceDataStorage)     \
  X(ChapterInfoDataStorage)              \
  X(EncyclopediaDataStorage)             \
  X(CharacterEncExpDataStorage)          \
  X(BountyDataStorage)                   \
  X(MileageDataStorage)                  \
  X(ShopInfoDataStorage)                 \
  X(SubCampaignChapterDataStorage)       \
  X(MissionProgressRewardDataStorage)    \
  X(SynergyDataStorage)                  \
  X(StageMonsterDataStorage)             \
  X(PassDataStorage)                     \
  X(InstanceItemDataStorage)             \
  X(InstanceStageDataStorage)            \
  X(CharacterShopDataStorage)            \
  X(AttendanceDataStorage)               \
  X(EventDataStorage)                    \
  X(NicknameListDataStorage)             \
  X(ContentLimitDataStorage)             \
  X(InstanceDungeonDataStorage)          \
  X(ArenaInfoDataStorage)                \
  X(ArenaNormalRewardDataStorage)        \
  X(SeasonAdventureChapterDataStorage)   \
  X(GuildLevelDataStorage)               \
  X(GuildHuntDataStorage)                \
  X(GuildHuntRewardDataStorage)          \
  X(ADPolicyDataStorage)

namespace game {

#define DECLARE_TABLE(Storage) class Storage;
DESIGN_TABLES(DECLARE_TABLE)
#undef DECLARE_TABLE
struct StatusData;
struct CharacterLevelData;
struct CharacterStrengthenData;

// Where the texts of the tables come from. Throws DataError when one is missing.
class LogicDataTextLoader {
 public:
  virtual ~LogicDataTextLoader() = default;
  // One property list by its name: "GameConstants".
  virtual std::string LoadTextAsset(std::string_view name) = 0;
  // The record sets of a table in the order of its bundle, each a property list of rows.
  virtual List<std::string> LoadRecordSets(const TableSource& table) = 0;
};

// Fills a table from its texts; an error then also names the table.
void FillTable(LogicDataStorageBase& storage, const TableSource& source, LogicDataTextLoader& loader, LoadedFrom from);

// The owner of the design data. What is loaded replaces the table before only when it is complete, and tables and rows
// of an earlier login stay valid.
class LogicDataManager : public TMonoSingleton<LogicDataManager> {
 public:
  static constexpr std::string_view kDatabasePath = "LogicData/";  // folder of the packaged property lists
  static constexpr std::int32_t kDisableCharacterGrade = 999;      // a dispatch slot that asks for nobody

  LogicDataManager();
  ~LogicDataManager() override;

  // An accessor for each table: Data().SkillDataStorage()->GetSkillData(id). Reading through it before the table was
  // loaded throws AbsentError.
#define TABLE_ACCESSOR(Storage) \
  Row<game::Storage> Storage() const { return m_##Storage; }
  DESIGN_TABLES(TABLE_ACCESSOR)
#undef TABLE_ACCESSOR
  Row<game::ChapterInfoDataStorage> ChapterDataStorage() const { return m_ChapterInfoDataStorage; }

  // One step of the load: a table, or the second source of one.
  struct LoadStep {
    TableSource Source;
    // Throws DataError with the name of the table, the row and the reason.
    std::function<void(LogicDataTextLoader& loader, LoadedFrom from)> Run;
    std::function<std::size_t()> Size;
  };
  List<LoadStep> LoadSteps();
  // All steps at once.
  void LoadLogicData(LogicDataTextLoader& loader, LoadedFrom from = LoadedFrom::kPropertyList);
  // Only the tables that a battle reads, from property lists: for programs that need nothing else of the design data.
  void LoadBattleTables(LogicDataTextLoader& loader);

  // For the battle test bench: reads skills, characters, buffs and passives anew. It frees the four old tables, so
  // nobody may hold a row of them. Throws DataError, and then all four stay as they were.
  void ReloadCharacterDatas(LogicDataTextLoader& loader);
  // How many tables are in memory, those of earlier logins included.
  std::size_t KeptTableCount() const { return m_everLoaded.size(); }

  // The value of a stat before items, buffs and bonuses.
  float GetCharacterBaseStat(StatType statType, std::int32_t statusID, std::int32_t level, std::int32_t grade) const;
  static float GetCharacterBaseStat(StatType statType, const StatusData& statusData,
                                    const CharacterLevelData& characterLevelData,
                                    const CharacterStrengthenData& characterStrengthenData);
  float CalculateCharacterBaseCombatPower(std::int32_t characterID, std::int32_t level, std::int32_t grade) const;
  float CalculateItemCombatPower(std::int32_t itemID, protocol::EquipmentQuality quality, std::int32_t grade,
                                 std::int32_t strengthen) const;
  // Also fills the dictionary, buff id to value, with what the item gives and nothing else.
  float CalculateItemCombatPowerAndUpdateBuffValueDict(const protocol::ItemInfo& itemInfo,
                                                       OrderedMap<std::int32_t, float>& buffValueDict) const;
  // What one point of a stat adds to the combat power; 0 for a stat that does not count.
  float CombatWeight(StatType statType) const;
  // Rates have no power of their own. Those of HP, attack and defence are added to percentageStatTypes, if given.
  float CalculateBuffValueCombatPower(const OrderedMap<std::int32_t, float>& buffValueDict,
                                      OrderedMap<StatType, float>* percentageStatTypes = nullptr) const;

 private:
  // For each table in its own source, see LoadSteps.h.
  template <class Storage>
  void AddSteps(List<LoadStep>& steps, Storage*& table);

#define TABLE_FIELD(Storage) game::Storage* m_##Storage = nullptr;
  DESIGN_TABLES(TABLE_FIELD)
#undef TABLE_FIELD
  std::vector<std::unique_ptr<LogicDataStorageBase>> m_everLoaded;
};

}  // namespace game
