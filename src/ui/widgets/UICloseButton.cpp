/*
 * Walks up from the button's parent and closes the first panel or screen it meets; with none above
 * it, a tap does nothing.
 */
#include "ui/widgets/UICloseButton.h"

namespace game {
namespace {

const RegisterClass<UICloseButton> kClass;

}  // namespace

void UICloseButton::OnCreate() {
  GetNode().Get<Button>()->OnClick = [this] { OnClick(); };
}

void UICloseButton::OnClick() {
  for (auto node = GetNode().Parent(); node; node = node->Parent()) {
    if (const auto panel = node->Get<UIPopupInPopup>()) return panel->Close();
    if (const auto ui = node->Get<IUI>()) return ui->Close();
  }
}

}  // namespace game
