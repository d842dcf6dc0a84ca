#pragma once

#include <string_view>

#include "core/List.h"
#include "core/Ref.h"
#include "core/Singleton.h"
#include "gamedata/LevelSyncRules.h"

namespace protocol {
struct SyncCenterSlotInfo;
}

namespace game {

class TempCharacterInfo;
struct UICharacterItemData;

// The level that weaker characters borrow. At first it is that of the fifth strongest; once the player has unlocked the
// limit (IsExceedLevel), a common level that grows by its own experience.
class LevelSyncManager : public TMonoSingleton<LevelSyncManager> {
 public:
  static constexpr int kSyncPerLevel = kLevelsPerMythKind;    // levels that each kind of myth character adds to the cap
  static constexpr int kSyncCharacterNum = kSyncLeaderCount;  // the strongest characters, who set the common level
  static constexpr int kSyncUnlimitLevel = kFirstResonanceLevel;  // five characters at this level may unlock the limit

  int SyncLevel = 0;
  bool IsExceedLevel = false;
  bool IsExceedAble = false;                                // whether the unlock may be offered
  int ExceedLevelCharacterNum = 0;                          // how many kinds of myth characters the player has
  int SyncExceedMaxLevel = 0;                               // 0 while the player has too few kinds of myth characters
  List<Ref<UICharacterItemData>> ExceedCharacterItemDatas;  // the characters at level 260 and above
  List<Ref<TempCharacterInfo>> HighLevelCharacterInfos;     // the strongest first; empty once the limit is unlocked
  List<Ref<TempCharacterInfo>> MythCharacterInfoList;       // one of each kind

  // The player's own slots; the same list as in the player's state.
  const List<Ref<protocol::SyncCenterSlotInfo>>& LevelSyncList() const;
  int CharacterHighLevel() const;  // the level of the strongest; 0 without any

  // Reads the player's state as it is now, and sorts the owned characters by their own levels.
  void InitCharacterSyncLevel();
  // Called after a character has risen a level.
  void LevelUpCheck(std::string_view uid);
  void UpdateLevelSyncList();
  // Called after a character has left the roster or lost its levels.
  void UpdateHighLevelCharacterInfos(std::string_view uid);
  void UpdateUnLimitCharacterMaxLevel();
  bool IsSyncAbleCharacter(std::string_view uid) const;
  // An empty uid frees the slot, which then takes nobody for a while. The released character's equipment comes off.
  void UpdateSlotCharacter(int slotNum, std::string_view uid);
  void SetSyncLevel(int level) { SyncLevel = level; }
  void SlotUnlock(int slotNum);

  // Below 0 when a comes first: by own level, and by the level shown and the grade.
  static int IsCompareCharacterRealLevel(const TempCharacterInfo& a, const TempCharacterInfo& b);
  static int IsCompareCharacterLevelAndGrade(const TempCharacterInfo& a, const TempCharacterInfo& b);

 private:
  void CollectStrongest();
  void TakeLevelOfLast();
  void FreeSlotOf(std::string_view uid);
  void AddExceedCharacter(const Ref<TempCharacterInfo>& character);
  bool IsAmongStrongest(std::string_view uid) const;
};

}  // namespace game
