/*
 * Opening a hub refreshes its badges and then lays the side menu and the main frame over it;
 * closing it also closes the side menu.
 */
#include "ui/frame/HubScreen.h"

#include "ui/frame/SubMenus.h"
#include "ui/widgets/UINoticeBase.h"

namespace game {

void HubScreen::OnOpen() {
  RefreshNotices();
  OpenSubMenus(GetUIType());
}

void HubScreen::Close() {
  UIBase::Close();
  Ui().Close(UIType::kSideMenu);
}

void HubScreen::UpdateAllNotices() {
  for (UINoticeBase* notice : GetNode().GetAllBelow<UINoticeBase>()) notice->UpdateAllNotices();
}

}  // namespace game
