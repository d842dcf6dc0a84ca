/*
 * Switches between the four tabs of the character menu and passes calls from other screens on to
 * the roster and strengthening panels. Taps, shortcuts, the opening and the return from the party
 * screen all change tabs through OnClickContentTap, which keeps m_currentContentIndex. Toggles,
 * panels and gates are indexed by TapType, so their order must match the enum. The menu hides the
 * top bar of the main screen on opening and gives it back on closing.
 */
#include "features/characters/roster/UICharacterMenu.h"

#include "features/characters/roster/CharacterMenuPanel.h"
#include "features/characters/roster/UICharacterManagementPanel.h"
#include "features/characters/strengthen/UICharacterStrengthenPanel.h"
#include "player/ClientDataManager.h"
#include "ui/frame/UIMain.h"
#include "ui/routes/RewardRoutes.h"
#include "ui/widgets/ShortcutManager.h"
#include "ui/widgets/UICurrency.h"
#include "ui/widgets/UINoticeBase.h"

namespace game {
namespace {

const RegisterClass<UICharacterMenu> kClass;

using TapType = UICharacterMenu::TapType;

// The menu is looked up when the shortcut runs, since these objects are built at program start,
// before there is a menu to find.
RegisterShortcut LeadsTo(ShortcutType shortcut, TapType tab) {
  return {shortcut, ShortcutType::CharacterMenu, [tab] { Ui().Get<UICharacterMenu>()->OnClickContentTap(tab); }};
}
const RegisterShortcut kShortcuts[] = {LeadsTo(ShortcutType::CharacterStrengthen, TapType::kUpgrade),
                                       LeadsTo(ShortcutType::CharacterDictionary, TapType::kCollection),
                                       LeadsTo(ShortcutType::CharacterDeckSetting, TapType::kOrganization)};

// The contents that open the tabs, in the order of the tabs.
constexpr ContentLimitDataType kGates[] = {ContentLimitDataType::kNone, ContentLimitDataType::kStrengthen,
                                           ContentLimitDataType::kCharacterDictionary,
                                           ContentLimitDataType::kCharacterDeckSetting};
constexpr int kTabsWithBadge = 3;  // The last tab, that of the saved parties, has nothing to announce.

}  // namespace

void UICharacterMenu::Bind(Binder& b) {
  b("m_onContentToggles", m_onContentToggles, kTabs)("m_uiNotices", m_uiNotices, kTabsWithBadge);
  // The first two panels are bound a second time under their own types, so that the menu can call
  // what CharacterMenuPanel does not offer.
  b("m_panels", m_panels, kTabs)("m_panels[0]", m_roster)("m_panels[1]", m_strengthen);
  b("m_currency", m_currency).On("OnClickContentTap", &UICharacterMenu::OnClickContentTap);
}

void UICharacterMenu::Initialize() {
  m_currency->SetInfo({ItemID::CharacterEXP, ItemID::Gold, ItemID::GrowthPill, ItemID::Cash});
  for (const auto& panel : m_panels) panel->Initalize();
}

void UICharacterMenu::OnOpen() {
  Ui().Get<UIMain>()->SetActiveTopBar(false);
  OnClickContentTap(TapType::kCharacter);
  for (const auto& notice : m_uiNotices) notice->UpdateAllNotices();
}

void UICharacterMenu::OnStageEnd(StageType) {
  // Editing a preset closed both the main screen and this menu, so the main screen is opened again
  // here, where OnOpen merely fetches it.
  Ui().Open<UIMain>()->SetActiveTopBar(false);
  Ui().Close(UIType::kCampaign);
  OnClickContentTap(TapType::kOrganization);
}

void UICharacterMenu::Close() {
  // Asked before Screen::Close, while the answer still tells whether the menu was open. Closing a
  // menu that is not open leaves the top bar alone.
  if (IsActive()) Ui().Get<UIMain>()->SetActiveTopBar(true);
  Screen::Close();
  // Without this the next opening would find the old index, and if that was the roster,
  // OnClickContentTap would return without drawing it.
  m_currentContentIndex = -1;
}

void UICharacterMenu::OnClickContentTap(TapType tab) {
  const int index = static_cast<int>(tab);
  if (index == m_currentContentIndex) return;
  const auto place = static_cast<std::size_t>(index);
  // The roster has no gate. For the other tabs a refusal returns before anything is changed, so
  // the current tab stays as it was.
  if (tab != TapType::kCharacter && !Gated(kGates[place], SoundType::None)) return;
  Accept(SoundType::sfx_UI_tab_change);
  m_currentContentIndex = index;
  ShowOnly(m_onContentToggles, index);
  // Every panel is closed first, the chosen one included, so its OnPanel has to show it again.
  for (const auto& panel : m_panels) panel->DisablePanel();
  m_panels[place]->OnPanel();
}

void UICharacterMenu::UpdateNotice(TapType tab) {
  // There are notices for the first three tabs only, so kOrganization, with index 3, must not be
  // passed here.
  m_uiNotices[static_cast<std::size_t>(tab)]->UpdateAllNotices();
  Player().GoodsChanged(BottomToggleType::kCharacter);
}

void UICharacterMenu::RefreshList() { m_roster->RefreshList(); }

void UICharacterMenu::UpdateCharacterInven() { m_roster->UpdateCharacterInven(); }

UICharacterStrengthenPanel& UICharacterMenu::StrengthenPanel() const { return *m_strengthen; }

void UICharacterMenu::OnStrengthened(const RewardRoute& returned) {
  m_strengthen->UpdatePanel();
  UpdateNotice(TapType::kUpgrade);
  Ui().Get<UIMain>()->UpdateTopBar();
  if (returned.Reward || !returned.Equipment.empty()) Ui().Open(returned);
  UpdateNotice(TapType::kCharacter);  // others may want the returned equipment
}

}  // namespace game
