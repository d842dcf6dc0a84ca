/*
 * Confirms the building or raising of a facility and sends the request. SetInfo() keeps the row of
 * the current level, from which come the texts, the fees and, on the click, the type to send, so
 * it must be called before the button can be used. The reply's callback refreshes the facility
 * screen and closes the popup.
 */
#include "features/content/facilities/UIFacilityLevelupPopup.h"

#include "features/content/facilities/FacilityDisplay.h"
#include "features/content/facilities/UIFacility.h"
#include "net/api/HalvenorNetworkManager.h"
#include "ui/widgets/UINeedCurrencyBar.h"

namespace game {
namespace {

const RegisterClass<UIFacilityLevelupPopup> kClass;

// Holds text keys, not texts; SetInfo() looks them up.
struct Messages {
  std::string_view First;
  std::string_view Second;  // may name the next level
};
// Both pairs for one facility: one for building it from level 0, the other for raising it later.
struct FacilityMessages {
  Messages Building;
  Messages LevelUp;
};

// By FacilityType, from the main facility on.
constexpr std::array<FacilityMessages, 4> kMessages{{
    {{"mn_facility_popup_08", "mn_facility_popup_16"}, {"mn_facility_popup_12", "mn_facility_popup_21"}},
    {{"mn_facility_popup_09", "mn_facility_desc_02"}, {"mn_facility_popup_13", "mn_facility_popup_18"}},
    {{"mn_facility_popup_10", "mn_facility_desc_03"}, {"mn_facility_popup_14", "mn_facility_popup_18"}},
    {{"mn_facility_popup_11", "mn_facility_desc_04"}, {"mn_facility_popup_15", "mn_facility_popup_18"}},
}};

const Messages& MessagesOf(const FacilityLevelData& row) {
  // Types count from 1 and the table from 0, so type 2 reads entry 1. A type outside 1 to 4 makes
  // at() throw, including 0, which wraps to a huge index.
  const FacilityMessages& messages = kMessages.at(static_cast<std::size_t>(row.FacilityType - 1));
  return row.Level == 0 ? messages.Building : messages.LevelUp;
}

}  // namespace

void UIFacilityLevelupPopup::Bind(Binder& b) {
  b("m_textTitle", m_textTitle)("m_image", m_image)("m_textMessage1", m_textMessage1)("m_textMessage2", m_textMessage2);
  b("m_levelUpGo", m_levelUpGo)("m_textCurrentLevel", m_textCurrentLevel)("m_textNextLevel", m_textNextLevel);
  b("m_uiNeedCurrencyBar", m_uiNeedCurrencyBar)("m_textButton", m_textButton);
  b.On("OnClickLevelUp", &UIFacilityLevelupPopup::OnClickLevelUp);
}

void UIFacilityLevelupPopup::SetInfo(Row<FacilityLevelData> row) {
  m_facilityLevelData = row;
  const auto type = static_cast<FacilityType>(row->FacilityType);
  const std::string action = FacilityActionText(row->Level);
  m_textTitle->SetText(Texts().GetString("mn_facility_popup_title", FacilityName(type), action));
  m_textButton->SetText(action);
  m_image->SetPicture(FacilityPicture(type));
  m_textMessage1->SetText(Texts().GetString(MessagesOf(*row).First));
  m_textMessage2->SetText("<sprite name=\"!\"> " + Texts().GetString(MessagesOf(*row).Second, row->Level + 1));
  // A facility at level 0 is yet to be built, so the pair of levels is hidden. From a row of level
  // 3 it shows 3 and 4.
  m_levelUpGo->SetActive(row->Level > 0);
  m_textCurrentLevel->SetText(FacilityLevelText(row->Level, 18));
  m_textNextLevel->SetText(FacilityLevelText(row->Level + 1, 18));
  ShowFees(*m_uiNeedCurrencyBar, FeesOf(*row));
}

void UIFacilityLevelupPopup::OnClickLevelUp() {
  // The fees are tested at the click, so what counts is what the player holds then, not when the
  // popup opened.
  if (!CanPayFees(FeesOf(*m_facilityLevelData))) return Refuse("mn_nom_shop_09");
  Accept(SoundType::sfx_UI_facility_structure_levelup);
  const auto type = static_cast<FacilityType>(m_facilityLevelData->FacilityType);
  // OnPanel() hides the level-up effect, so the effect must be started after it. The type is
  // copied into the callback, which thus needs no row.
  const auto onRaised = [this, type] {
    Ui().Get<UIFacility>()->OnPanel(type);
    Ui().Get<UIFacility>()->SetActiveLeveupEffect();
    Close();
  };
  Api().SendFacilityLevelUp(type, Alive(this, onRaised));
}

}  // namespace game
