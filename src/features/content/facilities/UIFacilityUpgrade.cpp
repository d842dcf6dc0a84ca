/*
 * Shows the selected perk in detail and leads to the popup that raises it. UIFacility calls
 * SetInfo() on each selection and refresh; it keeps a copy of the perk for later clicks and fills
 * one of two contents, the buffs for research or the reward for the rest. OnClickUpgrade() chooses
 * its popup by the same split. The list of characters is built only when its toggle is switched
 * on.
 */
#include "features/content/facilities/UIFacilityUpgrade.h"

#include "features/content/facilities/FacilityDisplay.h"
#include "features/content/facilities/UIFacilityPerkLevelupPopup.h"
#include "features/content/facilities/UIFacilityResearchPerkLevelupPopup.h"
#include "player/ClientDataManager.h"
#include "shell/SpriteManager.h"
#include "ui/widgets/UINeedCurrencyBar.h"
#include "ui/widgets/UIStatusView.h"

namespace game {
namespace {

const RegisterClass<UIFacilityUpgrade> kClass;

// Returns an empty key for a farm perk whose item has no label.
std::string_view RewardLabelKey(const Perk& perk) {
  // The industry uses one label for all its perks, so the raised item decides only for the farm.
  // Research does not come here, as it has no reward content.
  if (perk.Facility == FacilityType::Industry) return "mn_facility_industry_category_01";
  switch (perk.RaisedItem()) {
    case ItemID::Gold: return "mn_facility_farm_perk_type_01";
    case ItemID::CharacterEXP: return "mn_facility_farm_perk_type_02";
    case ItemID::AccountEXP: return "mn_facility_farm_perk_type_03";
    default: return {};
  }
}

}  // namespace

void UIFacilityUpgrade::Bind(Binder& b) {
  b("m_imagePerk", m_imagePerk)("m_textTitle", m_textTitle)("m_textLevel", m_textLevel);
  b("m_textDescription", m_textDescription)("m_uiNeedCurrencyBar", m_uiNeedCurrencyBar)("m_content", m_content);
  b("m_fullGo", m_fullGo);
  b("m_textAddRewardLabel", m_textAddRewardLabel)("m_textAddRewardValue", m_textAddRewardValue);
  b("m_imageAddReward", m_imageAddReward)("m_researchContent", m_researchContent)("m_statusView", m_statusView);
  b("m_characterInfoToggle", m_characterInfoToggle)("m_characterPanelGo", m_characterPanelGo);
  b("m_textCharacterPanelTitle", m_textCharacterPanelTitle);
  b("m_uiCharacterManagementGridController", m_uiCharacterManagementGridController);
  b.On("OnClickUpgrade", &UIFacilityUpgrade::OnClickUpgrade);
  b.On("OnClickResearchCharacter", &UIFacilityUpgrade::OnClickResearchCharacter);
}

void UIFacilityUpgrade::SetInfo(const Perk& perk) {
  m_perk = perk;
  // The reference is taken without a test, so only a perk with a table row may be passed in.
  // Toggles without one are hidden and cannot be selected.
  const FacilityPerk& row = *perk.PerkData();
  m_imagePerk->SetPicture(row.PerkIcon);
  m_textTitle->SetText(Texts().GetString(row.PerkTitle));
  m_textDescription->SetText(Texts().GetString(row.PerkDesc));
  m_textLevel->SetText(FacilityLevelText(perk.Level, 20));
  m_uiNeedCurrencyBar->SetActive(!perk.IsAtCap());
  m_fullGo->SetActive(perk.IsAtCap());
  ShowFees(*m_uiNeedCurrencyBar, perk.LevelUpFees());
  // The list of characters was chosen by the job of the perk shown before, so it is switched off
  // for the new one.
  m_characterInfoToggle->Set(false);
  const bool isResearch = perk.Facility == FacilityType::Research;
  m_content->SetActive(!isResearch);
  m_researchContent->SetActive(isResearch);
  isResearch ? ShowResearch() : ShowReward();
}

void UIFacilityUpgrade::ShowReward() {
  const std::string_view labelKey = RewardLabelKey(m_perk);
  if (!labelKey.empty()) m_textAddRewardLabel->SetText(Texts().GetString(labelKey));
  m_textAddRewardValue->SetText(PerkPercentText(m_perk));
  m_imageAddReward->SetPicture(Sprites().GetItemSmallSprite(m_perk.RaisedItem()));
}

void UIFacilityUpgrade::ShowResearch() {
  // For research the perk's type is a job number, which gives the title its job name.
  m_textCharacterPanelTitle->SetText(Texts().GetString("mn_character_49", Texts().GetJobString(m_perk.Type)));
  m_statusView->SetInfo(m_perk.Buffs(), false);
}

void UIFacilityUpgrade::OnClickUpgrade() {
  // Both popups show the next level, so a perk at its cap must be turned away before either opens.
  if (m_perk.IsAtCap()) return Refuse("mn_facility_toast_02");
  Accept();
  // Research compares buffs, while the farm and the industry compare a percentage, hence the two
  // popups.
  if (m_perk.Facility == FacilityType::Research)
    return Ui().Open<UIFacilityResearchPerkLevelupPopup>()->SetInfo(m_perk);
  Ui().Open<UIFacilityPerkLevelupPopup>()->SetInfo(m_perk);
}

void UIFacilityUpgrade::OnClickResearchCharacter(bool isOn) {
  m_characterPanelGo->SetActive(isOn);
  if (!isOn) return;
  // This is a copy, so the erasing below leaves the player's own list whole.
  auto characters = Player().TempCharacterInfos;
  // Only characters of the perk's job remain: for type 2, those whose JobType() has the number 2.
  // If there are none, the grid receives an empty list.
  std::erase_if(characters,
                [this](const auto& character) { return static_cast<int>(character->JobType()) != m_perk.Type; });
  m_uiCharacterManagementGridController.Initialize(EntriesOf(characters, UIType::kFacility));
}

}  // namespace game
