#pragma once

#include "features/rewards/events/UIEventItem.h"
#include "ui/kit/Kit.h"

namespace game {

// The list of the events that run. It is built once for each login.
class UIEvent : public Screen<UIType::kEvent> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;
  void Close() override;

  void UpdateNotice();
  // Acts as a tap on the banner of this event. Does nothing when the list does not show it.
  void OnShortCutClickItem(int eventID);

 protected:
  void OnOpen() override;

 private:
  std::vector<UIEventItem*> Items() const { return m_content->GetAllBelow<UIEventItem>(); }

  Weak<Node> m_content;
  Blueprint<UIEventItem> m_itemTemplate;
  Weak<Node> m_emptyGo;
};

}  // namespace game
