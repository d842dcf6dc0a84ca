#pragma once

#include "features/content/dispatch/DispatchRules.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UIClickingPopup.h"

namespace game {

class UIFastDispatchItem;

// Shows who would go on which mission, and sends all of them away at once.
class UIFastDispatchPopup : public Popup<UIType::kFastDispatch, UIClickingPopup> {
 public:
  void Bind(Binder& b) override;
  // Takes the result of StaffReadyMissions().
  void SetInfo(const List<DispatchTeam>& teams);

 private:
  void OnClickOK();

  Blueprint<UIFastDispatchItem> m_itemTemplate;
  Weak<Node> m_contentTransform;
  List<DispatchTeam> m_teams;
};

}  // namespace game
