/*
 * Confirms the raising of a research perk by comparing its level and buffs with those of the next
 * level. SetInfo() stores the perk for the click, which checks it, sends the request and leaves
 * the refresh to the callback.
 */
#include "features/content/facilities/UIFacilityResearchPerkLevelupPopup.h"

#include "features/content/facilities/FacilityDisplay.h"
#include "features/content/facilities/UIFacility.h"
#include "net/api/HalvenorNetworkManager.h"
#include "ui/widgets/UINeedCurrencyBar.h"
#include "ui/widgets/UIStatusView.h"

namespace game {
namespace {

const RegisterClass<UIFacilityResearchPerkLevelupPopup> kClass;

}  // namespace

void UIFacilityResearchPerkLevelupPopup::Bind(Binder& b) {
  b("m_textSubTitle", m_textSubTitle)("m_textContentTitle", m_textContentTitle)("m_textLevel", m_textLevel);
  b("m_textNextLevel", m_textNextLevel)("m_uIStatusView", m_uIStatusView)("m_uiNeedCurrencyBar", m_uiNeedCurrencyBar);
  b.On("OnClickLevelUp", &UIFacilityResearchPerkLevelupPopup::OnClickLevelUp);
}

void UIFacilityResearchPerkLevelupPopup::SetInfo(const Perk& perk) {
  m_perk = perk;
  const Perk next = perk.Next();
  m_textSubTitle->SetText(Texts().GetString(perk.PerkData()->PerkDesc));
  m_textContentTitle->SetText(Texts().GetString(perk.PerkData()->PerkTitle));
  m_textLevel->SetText(FacilityLevelText(perk.Level, 18));
  // If the next level is the cap, its number gives way to MaxString(): with a cap of 10, a perk at
  // level 9 shows it in place of 10.
  m_textNextLevel->SetText(next.IsAtCap() ? MaxString() : FacilityLevelText(next.Level, 18));
  m_uIStatusView->SetInfo(perk.Buffs(), next.Buffs());
  ShowFees(*m_uiNeedCurrencyBar, perk.LevelUpFees());
}

void UIFacilityResearchPerkLevelupPopup::OnClickLevelUp() {
  // Any refusal ends the click here with a toast, before a request is made.
  if (!m_perk.LevelUpRefusal().empty()) return Ui().ShowToastText(PerkRefusalText(m_perk));
  const auto onRaised = [this] {
    // The refresh must come before the effect, because filling the toggles again hides it.
    Ui().Get<UIFacility>()->OnPanel(m_perk.Facility);
    Ui().Get<UIFacility>()->ShowLevelupToggleEffect();
    Close();
  };
  Api().SendFacilityPerkLevelUp(m_perk.Facility, m_perk.Type, Alive(this, onRaised));
}

}  // namespace game
