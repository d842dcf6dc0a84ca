/*
 * Drives the facility screen from two pieces of state: the facility shown and the perk toggle
 * selected in it. OnPanel() stores the facility, fills its name, level and fees, and shows either
 * the panel of the three buttons or one perk panel. A toggle that is switched reports to
 * OnPerkPanel() or DisablePerkPanel(), which swap the bottom description for the detail panel and
 * back. After a level-up the popups call OnPanel() first and start an effect second, because the
 * refresh hides the effects.
 */
#include "features/content/facilities/UIFacility.h"

#include "core/Format.h"
#include "features/content/facilities/FacilityDisplay.h"
#include "features/content/facilities/UIFacilityBase.h"
#include "features/content/facilities/UIFacilityLevelupPopup.h"
#include "features/content/facilities/UIFacilityPanel.h"
#include "features/content/facilities/UIFacilityToggle.h"
#include "features/content/facilities/UIFacilityUpgrade.h"
#include "ui/frame/UIMain.h"
#include "ui/frame/UIVoziv.h"
#include "ui/widgets/UINeedCurrencyBar.h"

namespace game {
namespace {

const RegisterClass<UIFacility> kClass;

}  // namespace

void UIFacility::Bind(Binder& b) {
  b("m_currency", m_currency)("m_panelImage", m_panelImage)("m_levelupEffectGo", m_levelupEffectGo);
  b("m_textName", m_textName)("m_textLevel", m_textLevel)("m_textButtonMainUpgrade", m_textButtonMainUpgrade);
  b("m_fullGo", m_fullGo);
  b("m_textBottomDescription", m_textBottomDescription)("m_uINeedCurrencyBar", m_uINeedCurrencyBar);
  b("m_levelupNotice", m_levelupNotice)("m_uiFacilityPanel", m_uiFacilityPanel);
  // The three panels must come in the order farm, industry, research, since PerkPanel() finds them
  // by position.
  b("m_facilityPanels", m_facilityPanels, 3)("m_uiFacilityUpgrade", m_uiFacilityUpgrade);
  b.On("OnClickFacilityLevelUp", &UIFacility::OnClickFacilityLevelUp);
}

void UIFacility::Initialize() {
  for (const auto& panel : m_facilityPanels) panel->Initialize();
}

void UIFacility::OnOpen() {
  m_currency->SetInfo({ItemID::Gold, ItemID::FacilityMaterial, ItemID::EquipmentEXP});
  OnPanel(FacilityType::Facility);
}

void UIFacility::Close() {
  Accept();
  // The way back goes through OnPanel() with a different type, so it also drops the selected perk.
  if (m_type != FacilityType::Facility) return OnPanel(FacilityType::Facility);
  Ui().Get<UIMain>()->UpdateTopBar();
  Ui().Get<UIVoziv>()->UpdateNotice(UIVoziv::NoticeType::Facility);
  Screen::Close();
}

// --- The facility

void UIFacility::OnPanel(FacilityType type) {
  // This has to run before m_type changes, because DisablePerkPanel() deselects on the panel that
  // m_type still points to. A refresh with the same type skips it and so keeps the detail panel
  // open.
  if (type != m_type) DisablePerkPanel();
  m_type = type;
  m_textName->SetText(FacilityName(type));
  m_textBottomDescription->SetText(FacilityDescription(type));
  m_panelImage->SetPicture(FacilityPicture(type));
  m_levelupEffectGo->Hide();
  ShowLevel();

  const bool isMain = type == FacilityType::Facility;
  m_uiFacilityPanel->SetActive(isMain);
  // The test of isMain comes first so that PerkPanel() is not asked for the main facility, which
  // has no entry in the list.
  for (const auto& panel : m_facilityPanels) panel->SetActive(!isMain && &*panel == &PerkPanel());
  isMain ? m_uiFacilityPanel->SetInfo() : PerkPanel().SetInfo();
  ShowSelectedPerk();
}

void UIFacility::ShowLevel() {
  const int level = FacilityLevel(m_type);
  const bool isAtCap = level >= FacilityLevelDataStorage::MaxLevel();
  m_textLevel->SetActive(level > 0);
  // The shorter pattern ignores the third argument, so MaxString() appears only at the cap.
  m_textLevel->SetText(Format(isAtCap ? "{0}{1} {2}" : "{0}{1}", Texts().Lv(), level, MaxString()));
  m_textButtonMainUpgrade->SetText(FacilityActionText(level));
  m_fullGo->SetActive(isAtCap);
  const auto row = FacilityLevelRow(m_type);
  m_uINeedCurrencyBar->SetActive(row && !isAtCap);
  // Fees can be read only from a row that exists. At the cap the bar is hidden even if it gets
  // filled here.
  if (row) ShowFees(*m_uINeedCurrencyBar, FeesOf(*row));
  m_levelupNotice->SetActive(HasFacilityNotice(m_type));
}

void UIFacility::OnClickFacilityLevelUp() {
  const auto row = FacilityLevelRow(m_type);
  if (!row) return;
  // An empty refusal means that the level-up may be offered. Otherwise its text becomes a toast
  // and no popup opens.
  const std::string_view refusal = FacilityLevelUpRefusal(*row);
  if (!refusal.empty()) return Ui().ShowToastMessage(refusal);
  Ui().Open<UIFacilityLevelupPopup>()->SetInfo(row);
}

void UIFacility::SetActiveLeveupEffect() { m_levelupEffectGo->Show(); }

// --- Its perks

UIFacilityBase& UIFacility::PerkPanel() const {
  // The farm is place 0, so the research, two types further on, is place 2.
  return *m_facilityPanels[static_cast<std::size_t>(m_type) - static_cast<std::size_t>(FacilityType::Farm)];
}

void UIFacility::OnPerkPanel(UIFacilityToggle& toggle) {
  m_selectedToggle = &toggle;
  PerkPanel().Select(toggle);
  ShowSelectedPerk();
}

void UIFacility::DisablePerkPanel() {
  // Without a selection PerkPanel() is left alone, which matters while the main facility is shown.
  if (m_selectedToggle) PerkPanel().Deselect();
  m_selectedToggle = {};
  ShowSelectedPerk();
}

void UIFacility::ShowSelectedPerk() {
  m_textBottomDescription->SetActive(!m_selectedToggle);
  m_uiFacilityUpgrade->SetActive(!!m_selectedToggle);
  // CurrentPerk() is read anew on each call, so a refresh after a level-up shows the new level.
  if (m_selectedToggle) m_uiFacilityUpgrade->SetInfo(m_selectedToggle->CurrentPerk());
}

void UIFacility::ShowLevelupToggleEffect() {
  if (m_selectedToggle) m_selectedToggle->ShowLevelupEffect();
}

}  // namespace game
