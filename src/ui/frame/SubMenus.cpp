/*
 * Moves the player between the home screens, the frame around them and the full screens they lead
 * to, by opening and closing screens in a fixed order.
 */
#include "ui/frame/SubMenus.h"

#include "shell/SoundManager.h"
#include "ui/UIManager.h"
#include "ui/frame/UIMain.h"
#include "ui/frame/UISideMenu.h"

namespace game {

void OpenSubMenus(UIType home) {
  Ui().Open<UISideMenu>()->SetHome(home);
  Ui().Open<UIMain>()->SetCurrentBottom(UIMain::TabOf(home));
}

void CloseSideMenu() {
  const UIType home = Ui().Get<UISideMenu>()->Home();
  // No home has been set while it is kInvalid; then only the main frame opens.
  if (home != UIType::kInvalid) Ui().Open(home);
  Ui().Open(UIType::kMain);
}

void LeaveContentsHub() {
  Ui().Close(UIType::kMain);
  Ui().Close(UIType::kContents);
  SoundManager::Instance()->PlayBGM(SoundType::bgm_content, false, false);
}

void ReturnToContentsHub(IUI& screen) {
  screen.Close();
  Ui().Open(UIType::kContents);
}

}  // namespace game
