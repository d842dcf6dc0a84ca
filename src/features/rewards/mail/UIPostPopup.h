#pragma once

#include "core/Signal.h"
#include "features/rewards/mail/UIPostItem.h"
#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"

namespace game {

class UIGetItemPopupInPopup;
class UIPostInfoPopupInPopup;

// The mailbox. It lists Player().PostInfos, which the side menu fetches before it opens the popup.
class UIPostPopup : public Popup<UIType::kPost> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;
  void Close() override;
  void OnShow(bool first) override;
  void OnHide() override { m_resumed.Disconnect(); }

  void SetInfo();
  void OpenInfoPopup(const Post& post);

 protected:
  void OpenInit() override { SetInfo(); }

 private:
  // Shows the player's mail as it is now, in the order that it has.
  void UpdateList();
  void UpdateButtons();
  Task CountDown();
  void OpenGetItemPopup(const Ref<protocol::RewardResultInfo>& reward);
  void OnClickReceiveAll();
  void OnClickRemoveAll();

  PooledList<UIPostItem> m_posts;
  Weak<Node> m_emptyGo;
  Weak<Node> m_receiveAllOn;
  Weak<Node> m_receiveAllOff;
  Weak<Node> m_removeAllOn;
  Weak<Node> m_removeAllOff;
  Weak<UIPostInfoPopupInPopup> m_infoPopup;
  Weak<UIGetItemPopupInPopup> m_getItemPopup;
  Connection m_resumed;
};

}  // namespace game
