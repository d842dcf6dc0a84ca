#pragma once

#include "features/content/facilities/UIFacilityBase.h"
#include "ui/kit/Kit.h"

namespace game {

class UIFacilityPerk;

// The farm's perks, as a list of groups. Selecting a perk scrolls its group to the top, clear of the detail panel, and
// holds the list there.
class UIFacilityFarm : public UIFacilityBase {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;
  void OnShow(bool first) override;
  void Select(const UIFacilityToggle& selected) override;
  void Deselect() override;

 private:
  void SetToggle(UIFacilityToggle& toggle, const Perk& perk) override;
  // `place` is the place of a group in the list, counted from 0.
  Task FarmScrollMove(int place);

  Blueprint<UIFacilityPerk> m_perkTemplate;
  Weak<ScrollView> m_itemScrollRect;
  Weak<Node> m_contentTransform;
  Weak<Node> m_spaceGo;  // lengthens the list, so that its last group can reach the top
  int m_groupCount = 0;
  TaskHandle m_scrolling;
};

}  // namespace game
