#pragma once

#include "features/content/bounty/UIBountyBanner.h"

namespace game {

// A bounty's card in the list. One that is closed today names the days on which it is open.
class UIBountyPanelItem : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(Row<BountyData> bounty);

 private:
  void OnClickEnter();
  void OnClickDisable();

  Row<BountyData> m_bountyData;
  Weak<UIBountyBanner> m_banner;
  Weak<Label> m_textEntryDay;
  Weak<Node> m_buttonEnable;
  Weak<Node> m_buttonDisable;
};

}  // namespace game
