#include "ui/frame/SubMenus.h"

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
  if (home != UIType::kInvalid) Ui().Open(home);
  Ui().Open(UIType::kMain);
}

}  // namespace game
