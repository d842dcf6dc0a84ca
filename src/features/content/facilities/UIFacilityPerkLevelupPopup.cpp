/*
 * Confirms the raising of a perk, with its present and next level side by side, each drawn by a
 * UIFacilityPerkLevel. SetInfo() stores the perk that the click later checks and sends, so it has
 * to come first. When the request succeeds, the callback refreshes the facility screen and closes
 * the popup.
 */
#include "features/content/facilities/UIFacilityPerkLevelupPopup.h"

#include "features/content/facilities/FacilityDisplay.h"
#include "features/content/facilities/UIFacility.h"
#include "net/api/HalvenorNetworkManager.h"
#include "shell/SpriteManager.h"
#include "ui/widgets/UINeedCurrencyBar.h"

namespace game {
namespace {

const RegisterClass<UIFacilityPerkLevelupPopup> kClass;
const RegisterClass<UIFacilityPerkLevel> kLevel;

}  // namespace

void UIFacilityPerkLevel::Bind(Binder& b) {
  b("m_perkImage", m_perkImage)("m_textLevel", m_textLevel)("m_imageAddReward", m_imageAddReward)("m_textAddValue",
                                                                                                  m_textAddValue);
}

void UIFacilityPerkLevel::SetInfo(const Perk& perk, int levelPrefixSize) {
  m_perkImage->SetPicture(PerkPicture(perk));
  m_textLevel->SetText(FacilityLevelText(perk.Level, levelPrefixSize));
  m_imageAddReward->SetPicture(Sprites().GetItemSmallSprite(perk.RaisedItem()));
  m_textAddValue->SetText(PerkPercentText(perk));
}

void UIFacilityPerkLevelupPopup::Bind(Binder& b) {
  b("m_textSubTitle", m_textSubTitle)("m_textDescription", m_textDescription)("m_current", m_current)("m_next", m_next);
  b("m_uINeedCurrencyBar", m_uINeedCurrencyBar).On("OnClickLevelUp", &UIFacilityPerkLevelupPopup::OnClickLevelUp);
}

void UIFacilityPerkLevelupPopup::SetInfo(const Perk& perk) {
  m_perk = perk;
  // The perk must have its table row, as PerkData() is read here without a test.
  m_textSubTitle->SetText(Texts().GetString(perk.PerkData()->PerkTitle));
  m_textDescription->SetText(Texts().GetString(perk.PerkData()->PerkDesc));
  m_current->SetInfo(perk, 20);
  // Next() supplies the perk one level up, so both halves use the same drawing code with different
  // prefix sizes.
  m_next->SetInfo(perk.Next(), 15);
  ShowFees(*m_uINeedCurrencyBar, perk.LevelUpFees());
}

void UIFacilityPerkLevelupPopup::OnClickLevelUp() {
  // An empty refusal lets the request go out; otherwise the player is told the reason and nothing
  // is sent.
  if (!m_perk.LevelUpRefusal().empty()) return RefuseSaying(PerkRefusalText(m_perk));
  Accept(SoundType::sfx_UI_facility_perk_levelup);
  const auto onRaised = [this] {
    // Refreshing the same facility keeps the perk selected but hides the effect on its toggle, so
    // the effect has to start afterwards.
    Ui().Get<UIFacility>()->OnPanel(m_perk.Facility);
    Ui().Get<UIFacility>()->ShowLevelupToggleEffect();
    Close();
  };
  Api().SendFacilityPerkLevelUp(m_perk.Facility, m_perk.Type, Alive(this, onRaised));
}

}  // namespace game
