#include "features/characters/roster/UICharacterMenu.h"

#include "core/Format.h"
#include "features/characters/roster/CharacterMenuPanel.h"
#include "features/characters/roster/UICharacterManagementPanel.h"
#include "player/ClientDataManager.h"
#include "ui/frame/UIMain.h"
#include "ui/widgets/ShortcutManager.h"
#include "ui/widgets/UICurrency.h"
#include "ui/widgets/UINoticeBase.h"

namespace game {
namespace {

const RegisterClass<UICharacterMenu> kClass;

using TapType = UICharacterMenu::TapType;

RegisterShortcut LeadsTo(ShortcutType shortcut, TapType tab) {
  return {shortcut, ShortcutType::CharacterMenu, [tab] { Ui().Get<UICharacterMenu>()->OnClickContentTap(tab); }};
}
const RegisterShortcut kShortcuts[] = {LeadsTo(ShortcutType::CharacterStrengthen, TapType::kUpgrade),
                                       LeadsTo(ShortcutType::CharacterDictionary, TapType::kCollection),
                                       LeadsTo(ShortcutType::CharacterDeckSetting, TapType::kOrganization)};

// By tab.
constexpr ContentLimitDataType kGates[] = {ContentLimitDataType::kNone, ContentLimitDataType::kStrengthen,
                                           ContentLimitDataType::kCharacterDictionary,
                                           ContentLimitDataType::kCharacterDeckSetting};

}  // namespace

void UICharacterMenu::Bind(Binder& b) {
  b("m_onContentToggles", m_onContentToggles, static_cast<int>(kTabs))("UINotices", UINotices, static_cast<int>(kTabs));
  for (std::size_t i = 0; i < kTabs; ++i) b.Optional(Format("m_panels[{0}]", i), m_panels[i]);
  b("m_panels[0]", m_roster)("m_currency", m_currency).On("OnClickContentTap", &UICharacterMenu::OnClickContentTap);
}

void UICharacterMenu::Initialize() {
  m_currency->SetInfo({ItemID::CharacterEXP, ItemID::Gold, ItemID::GrowthPill, ItemID::Cash});
  for (const auto& panel : m_panels) {
    if (panel) panel->Initalize();
  }
}

void UICharacterMenu::OnOpen() {
  Ui().Get<UIMain>()->SetActiveTopBar(false);
  OnClickContentTap(TapType::kCharacter);
  for (const auto& notice : UINotices) notice->UpdateAllNotices();
}

void UICharacterMenu::Close() {
  if (IsActive()) Ui().Get<UIMain>()->SetActiveTopBar(true);
  Screen::Close();
  m_currentContentIndex = -1;
}

void UICharacterMenu::OnClickContentTap(TapType tab) {
  const int index = static_cast<int>(tab);
  if (index == m_currentContentIndex) return;
  const auto place = static_cast<std::size_t>(index);
  if (tab != TapType::kCharacter && !Gated(kGates[place], SoundType::None)) return;
  if (!m_panels[place]) return Refuse("ui_main_29");
  Accept(SoundType::sfx_UI_tab_change);
  m_currentContentIndex = index;
  ShowOnly(m_onContentToggles, index);
  for (const auto& panel : m_panels) {
    if (panel) panel->DisablePanel();
  }
  m_panels[place]->OnPanel();
}

void UICharacterMenu::UpdateNotice(TapType tab) {
  UINotices[static_cast<std::size_t>(tab)]->UpdateAllNotices();
  Player().GoodsChanged(BottomToggleType::kCharacter);
}

void UICharacterMenu::RefreshList() { m_roster->RefreshList(); }

void UICharacterMenu::UpdateCharacterInven() { m_roster->UpdateCharacterInven(); }

}  // namespace game
