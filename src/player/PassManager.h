#pragma once

#include <array>

#include "core/OrderedMap.h"
#include "core/Ref.h"
#include "core/Singleton.h"
#include "protocol/growth/Pass.h"

namespace game {

// The reward tracks that fill while the player plays. The server owns gauges and claims; the client raises its copies
// on the same events, so that badges are right between logins.
class PassManager : public TMonoSingleton<PassManager> {
 public:
  static constexpr std::array passIDs{1, 2, 3, 4, 5, 6};
  static constexpr std::array ChapterPassIDs{1, 5};
  static constexpr std::array InfinityPassIDs{3, 6};
  static constexpr int kMissionPassID = 2;
  static constexpr int kInstancePassID = 4;

  // By pass: the place of the highest tier reached, 0 also before the first one; and whether the gauge has come to
  // where rewards repeat.
  OrderedMap<int, int> CurrentPassIndexDict;
  OrderedMap<int, bool> IsLastPassIndexDict;

  void InitLogin();
  void UpdateCurrentPassIndex(int passID);
  void UpdateStagePass(int passID, int value);
  // Adds to the gauge of a pass, if the player has it.
  void IncreasePassGuage(int passID, int amount);
  Ref<protocol::PassInfo> GetPassInfo(int passID) const;
  bool IsRepeatPass(int passID) const;
  void AddPassReward(int passID, int id, protocol::PassRewardType passRewardType);
  // Notes that all was claimed at once: both rewards of every reached tier, and the repeated ones that are due.
  void AddAllPassRewards(int passID);
  void UpdateRepaetReward(int passID, bool isAll);
  bool IsRepeatRewardReady(int passID) const;
  // Whether there is something to take: in the ordinary tiers, and with the repeated rewards after them.
  static bool UpdatePassGetItem(int passID);
  static bool UpdateRepeatPassGetItem(int passID);
  // The place in its group of the pass in progress.
  int GetPassEnableIndex(bool isChapter) const;

 protected:
  void Initialize() override;
};

}  // namespace game
