/*
 * Registers the management popup with its two inner popups, and hides both inner ones when it
 * opens.
 */
#include "features/content/dispatch/UIDispatchManagementPopup.h"

namespace game {
namespace {

const RegisterClass<UIDispatchManagementPopup> kClass;
const RegisterClass<UIDispatchCharacterSelectPopup> kSelect;
const RegisterClass<UIDispatchCharacteReleasePopup> kRelease;

}  // namespace

void UIDispatchManagementPopup::Bind(Binder& b) {
  b("m_contentTransform", m_contentTransform)("UIDispatchCharacterSelectPopup", UIDispatchCharacterSelectPopup);
  b("UIDispatchCharacteReleasePopup", UIDispatchCharacteReleasePopup);
}

void UIDispatchManagementPopup::OpenInit() {
  // Within this class the two names mean the members, not the classes, which is why the header
  // writes the types with game:: in front.
  UIDispatchCharacterSelectPopup->Hide();
  UIDispatchCharacteReleasePopup->Hide();
}

}  // namespace game
