#pragma once

#include "core/Text.h"
#include "ui/kit/Kit.h"

namespace game {

class UIDispatchItem;
class UINoticeBase;

// The list of the player's dispatch missions. The hub asks the server for the list before it opens this screen.
class UIDispatch : public Screen<UIType::kDispatch> {
 public:
  void Bind(Binder& b) override;
  void Close() override;
  bool OnBackPressed() override;

  void SetInfo();
  void UpdateNotice();
  // Claims the rewards of missions whose time is up.
  void Complete(const List<Text>& missionUIDs);

  void OnClickGarde();
  void OnClickFastDispatch();

 protected:
  void OnOpen() override { SetInfo(); }

 private:
  void OnClickBack() { OnBackPressed(); }
  void OnClickCompleteAll();
  void OnClickResetList();

  Blueprint<UIDispatchItem> m_dispatchItemTemplate;
  Weak<Node> m_contentTransform;
  Weak<Node> m_completeGo;  // shown when there is no mission
  Weak<Label> m_gradeText;
  Weak<Label> m_remainTimeText;
  Weak<UINoticeBase> m_uiNotice;
  TaskHandle m_countdown;
};

}  // namespace game
