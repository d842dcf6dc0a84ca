#include "ui/widgets/UICloseButton.h"

#include "engine/controls/Button.h"
#include "engine/look/Blueprint.h"
#include "ui/UIBase.h"
#include "ui/UIPopup.h"

namespace game {

const engine::RegisterClass<UICloseButton> kCloseButton;

void UICloseButton::OnCreate() {
  GetNode().Get<engine::Button>()->OnClick = [this] { OnClick(); };
}

void UICloseButton::OnClick() {
  for (auto node = GetNode().Parent(); node; node = node->Parent()) {
    if (const auto panel = node->Get<UIPopupInPopup>()) return panel->Close();
    if (const auto ui = node->Get<IUI>()) return ui->Close();
  }
}

}  // namespace game
