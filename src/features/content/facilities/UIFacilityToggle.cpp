/*
 * Shows one perk as a toggle and passes its switching on to UIFacility, which keeps the selection.
 * The perk itself is not stored: CurrentPerk() builds it from the facility and the perk type each
 * time.
 */
#include "features/content/facilities/UIFacilityToggle.h"

#include "features/content/facilities/FacilityDisplay.h"
#include "features/content/facilities/UIFacility.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UIFacilityToggle> kClass;

}  // namespace

void UIFacilityToggle::Bind(Binder& b) {
  b("m_image", m_image)("m_currencyImage", m_currencyImage)("m_textName", m_textName)("m_textLevel", m_textLevel);
  b("m_textValue", m_textValue)("m_perkLevelupNotice", m_perkLevelupNotice);
  b("m_levelupEffectGo", m_levelupEffectGo).On("OnChangeToggle", &UIFacilityToggle::OnChangeToggle);
}

void UIFacilityToggle::SetInfo(const Perk& perk, const std::string& name) {
  m_image->SetPicture(PerkPicture(perk));
  // A perk that raises no item has no icon to show.
  m_currencyImage->SetActive(perk.RaisedItem() != ItemID::None);
  m_currencyImage->SetPicture(Sprites().GetItemSmallSprite(perk.RaisedItem()));
  m_textName->SetText(name);
  m_textValue->SetText(PerkPercentText(perk));
  // At the cap a second line with MaxString() follows the level.
  m_textLevel->SetText(FacilityLevelText(perk.Level, 15) + (perk.IsAtCap() ? "\n" + MaxString() : ""));
  m_perkLevelupNotice->SetActive(perk.HasNotice());
  // Each refresh ends a running effect, so ShowLevelupEffect() has to be called after it.
  m_levelupEffectGo->Hide();
}

void UIFacilityToggle::ShowLevelupEffect() { m_levelupEffectGo->Show(); }

void UIFacilityToggle::OnChangeToggle(bool isOn) {
  Accept(SoundType::sfx_UI_toggle_onoff);
  UIFacility& screen = *Ui().Get<UIFacility>();
  // Switching on also turns the other toggles off, through the panel's Select().
  isOn ? screen.OnPerkPanel(*this) : screen.DisablePerkPanel();
}

}  // namespace game
