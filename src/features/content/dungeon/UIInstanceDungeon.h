#pragma once

#include "ui/TutorialHooks.h"
#include "ui/kit/Kit.h"

namespace game {

class InstanceStageIcon;
struct InstanceStageData;

// The map of the current dungeon run: its slots from the bottom to the top, and the buttons of the run's popups. The
// hub opens it once InstanceDungeonManager has a current run.
class UIInstanceDungeon : public Screen<UIType::kInstanceDungeon>, public TutorialDungeonMap {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;
  bool OnBackPressed() override;
  void MoveScrollLastStage() override;
  void MoveScrollCurrentStage() override;

  // Draws the map anew after a camp or a chest, and plants the flag on that slot.
  void NextLevelOpen();

 private:
  void OnOpen() override;
  void SetInfo();
  void ScrollToCurrentSlot();
  int SlotCount() const;
  bool IsBattleAhead() const;
  InstanceStageIcon& IconOf(int slotNumber) const;

  void OnClickSlot(const InstanceStageData& slot);
  void EnterBattle(const InstanceStageData& slot);
  void EnterCamp();
  void OpenChest(const InstanceStageData& slot);

  void OnClickMemberInfo() { LeadTo(UIType::kInstanceMemberInfo); }
  void OnClickItemStorage() { LeadTo(UIType::kInstanceItemStorage); }
  void OnClickInfo() { LeadTo(UIType::kInstanceDungeonInfo); }
  void OnClickEmergency();
  void OnClickClose() { OnBackPressed(); }

  List<Weak<InstanceStageIcon>> m_instanceStageIcons;
  Weak<ScrollView> m_scrollRect;
  Weak<Label> m_textRemainTime;
  TaskHandle m_countdown;
};

}  // namespace game
