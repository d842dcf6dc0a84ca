/*
 * Switches one screen between two views, the menu of the towers and the panel with the floors of
 * one. OnMenuPanel hides the panel and works out the texts and locks afresh, while OnStagePanel
 * hides the menu and fills the panel for a realm. Whether the menu is active is the only record of
 * the present view, and the back button goes by it. Presses and shortcuts pass the gate in
 * OnClickDungeon, but the end of a stage opens the panel directly.
 */
#include "features/content/tower/UIInfinityDungeon.h"

#include "features/content/tower/TowerRules.h"
#include "gamedata/Data.h"
#include "gamedata/tables/ContentLimitData.h"
#include "player/StageManager.h"
#include "ui/frame/Entry.h"
#include "ui/frame/SubMenus.h"
#include "ui/widgets/ShortcutManager.h"

namespace game {
namespace {

const RegisterClass<UIInfinityDungeon> kClass;

constexpr auto kRealmGate = ContentLimitDataType::KInfinityRealm;

// Nothing is left to do in a finished tower, so the player stays at the menu, which leads to the others.
void Press(RealmType realm) {
  FindEntry("InfinityDungeon")->Enter();
  // Enter may leave the screen closed, so this is checked before the screen is fetched and pressed
  // on the player's behalf.
  if (!Ui().IsOpen(UIType::kInfinityDungeon) || IsFinished(TowerOf(realm))) return;
  Ui().Get<UIInfinityDungeon>()->OnClickDungeon(static_cast<int>(realm));
}

const RegisterShortcut kShortcuts[] = {
    {ShortcutType::Infinity, ShortcutType::Content, [] { Press(RealmType::None); }},
    {ShortcutType::InfinityHalvenor, ShortcutType::Content, [] { Press(RealmType::Halvenor); }},
    {ShortcutType::InfinityVoziv, ShortcutType::Content, [] { Press(RealmType::Voziv); }},
    {ShortcutType::InfinityDaruzed, ShortcutType::Content, [] { Press(RealmType::Daruzed); }},
    {ShortcutType::InfinityOutlaw, ShortcutType::Content, [] { Press(RealmType::Outlaw); }},
};

// A gate that is closed for everybody names no stage.
std::string RealmLockText() {
  const auto stage =
      Data().StageInfoDataStorage()->GetStageInfoData(Data().ContentLimitDataStorage()->GetLimitStage(kRealmGate));
  if (!stage) return Texts().GetString("ui_main_29");
  return Texts().GetString("mn_infinity_ui_03", StageManager::GetStageName(*stage).Number);
}

}  // namespace

void UIInfinityDungeon::Bind(Binder& b) {
  // There are five floor texts but four titles and four locks, because the common tower takes part
  // only in the floor texts.
  b("m_menuPanelGo", m_menuPanelGo)("m_textTitles", m_textTitles, kRealms)("m_textFloors", m_textFloors, kRealms + 1);
  b("m_disableRealmDungeons", m_disableRealmDungeons, kRealms)("m_textContentLimited", m_textContentLimited);
  b("m_enableRealmInfoGo", m_enableRealmInfoGo)("m_currency", m_currency);
  b("m_uiInfinityDungeonStagePanel", m_uiInfinityDungeonStagePanel);
  b.On("OnClickDungeon", &UIInfinityDungeon::OnClickDungeon).On("OnClickInfo", &UIInfinityDungeon::OnClickInfo);
  b.On("OnClickBack", &UIInfinityDungeon::OnClickBack);
}

void UIInfinityDungeon::Initialize() {
  m_currency->SetInfo({ItemID::Gold, ItemID::Cash});
  // Realm 0 is the common tower, so the first title belongs to realm 1.
  int realm = 1;
  for (const auto& title : m_textTitles) {
    title->SetText(Texts().GetString("mn_infinity_title_01", Texts().GetRealmColorText(realm++)));
  }
}

void UIInfinityDungeon::OnOpen() {
  LeaveContentsHub();
  OnMenuPanel();
}

bool UIInfinityDungeon::OnBackPressed() {
  if (!IsActive()) return false;
  Accept();
  // Back goes one step at a time: from the floors to the menu, and from the menu to the hub.
  m_menuPanelGo->IsActive() ? ReturnToContentsHub(*this) : OnMenuPanel();
  return true;
}

void UIInfinityDungeon::OnMenuPanel() {
  m_uiInfinityDungeonStagePanel->Hide();
  m_menuPanelGo->Show();
  // This count starts at 0, unlike that of the titles, because the common tower has a floor text
  // too.
  int realm = 0;
  for (const auto& floor : m_textFloors) {
    const StageType tower = TowerOf(static_cast<RealmType>(realm++));
    // A finished tower needs its own text, since NextFloorNumber would name a floor that does not
    // exist: 51 after the last of 50.
    floor->SetText(IsFinished(tower) ? Texts().GetString("mn_subcampaign_toast_02")
                                     : Texts().GetString("mn_infinity_ui_01", NextFloorNumber(tower)));
  }
  ShowRealmLock();
}

void UIInfinityDungeon::ShowRealmLock() {
  const bool isLocked = IsLocked(kRealmGate);
  for (std::size_t i = 0; i < m_disableRealmDungeons.size(); ++i) {
    m_disableRealmDungeons[i]->SetActive(isLocked);
    // Lock 0 belongs to floor text 1, as text 0 is that of the common tower, which this gate never
    // hides. A realm shows either its lock or its floor.
    m_textFloors[i + 1]->SetActive(!isLocked);
  }
  m_enableRealmInfoGo->SetActive(!isLocked);
  m_textContentLimited->SetActive(isLocked);
  if (isLocked) m_textContentLimited->SetText(RealmLockText());
}

void UIInfinityDungeon::OnClickDungeon(int realm) {
  // The four realms share one gate, and the common tower has its own. A closed gate ends the press
  // here, with the menu still showing.
  if (!Gated(realm == 0 ? ContentLimitDataType::kInfinity : kRealmGate)) return;
  OnStagePanel(static_cast<RealmType>(realm));
}

void UIInfinityDungeon::OnStagePanel(RealmType realm) {
  m_menuPanelGo->Hide();
  m_uiInfinityDungeonStagePanel->SetInfo(realm);
}

}  // namespace game
