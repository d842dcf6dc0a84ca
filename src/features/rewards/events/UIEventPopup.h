#pragma once

#include "features/rewards/events/UIEventPoster.h"
#include "ui/kit/Kit.h"
#include "ui/start/EventPopupManager.h"

namespace game {

// Shows one of the notices that the operators publish. It downloads the notice's banner, and a tap on that follows the
// notice to a place in the game or to a web page.
class UIEventPopup : public Popup<UIType::kEventPopup> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;
  // The player cannot close it before it has fully opened.
  void Close() override;

 protected:
  void OpenInit() override;
  void OnOpenEnd() override { m_isClosable = true; }
  void CloseAction() override;

 private:
  void SetPopupData(const EventPopupRoute& route);
  Task DownloadBanner(Ref<const EventPopupData> notice);
  void OnClickContentImage();
  void FollowShortcut();

  Ref<const EventPopupData> m_data;
  bool m_isClosable = false;
  TaskHandle m_download;
  Weak<UIEventPoster> m_poster;
  Weak<Node> m_contentButton;
  Weak<Node> m_loading;
  Weak<Toggle> m_hideToday;
};

}  // namespace game
