/*
 * Runs the frame around the home screens: the profile bar and the five tabs. The table kTabs ties
 * each tab to its entry and its music, and the tab's index also picks its button and its badge. A
 * tap closes all homes and opens the chosen one, whereas SetCurrentBottom only marks the tab and
 * changes the music, for homes that were opened by other means. Opening the frame also decides
 * what greets a player who comes from a battle.
 */
#include "ui/frame/UIMain.h"

#include <algorithm>

#include "core/Format.h"
#include "core/Numbers.h"
#include "gamedata/Data.h"
#include "gamedata/tables/AccountLevelData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "protocol/battle/PlayLog.h"
#include "shell/SpriteManager.h"
#include "ui/Story.h"
#include "ui/frame/Entry.h"
#include "ui/frame/EntryButton.h"
#include "ui/frame/UIRateUsPopup.h"
#include "ui/routes/RewardRoutes.h"
#include "ui/start/StageBackground.h"
#include "ui/widgets/ShortcutManager.h"
#include "ui/widgets/UICurrency.h"
#include "ui/widgets/UINoticeBase.h"

namespace game {
namespace {

const RegisterClass<UIMain> kClass;

struct Tab {
  Entry To;
  SoundType Music;
};

// The tabs in the order of BottomToggleType.
constexpr std::array<Tab, 5> kTabs{{
    {{ContentLimitDataType::kCharacterMenu, UIType::kCharacterMenu}, SoundType::bgm_character},
    {{ContentLimitDataType::kContent, UIType::kContents}, SoundType::bgm_content},
    {{ContentLimitDataType::kNone, UIType::kCampaign}, SoundType::bgm_main},
    {{ContentLimitDataType::kVoziv, UIType::kVoziv}, SoundType::bgm_voziv},
    {{ContentLimitDataType::kCashShop, UIType::kShop, [](const Call<>& open) { Api().UpdateCharacterShopList(open); }},
     SoundType::bgm_shop},
}};

// Shortcuts take the same way as a tap, so the checks for a locked tab and for the current tab
// hold for them too.
void Press(BottomToggleType tab) { Ui().Get<UIMain>()->OnClickBottomToggle(tab); }

const RegisterShortcut kShortcuts[] = {
    {ShortcutType::CharacterMenu, [] { Press(BottomToggleType::kCharacter); }},
    {ShortcutType::Content, [] { Press(BottomToggleType::kContents); }},
    {ShortcutType::Main, [] { Press(BottomToggleType::kCampaign); }},
    {ShortcutType::Voziv, [] { Press(BottomToggleType::kVoziv); }},
    {ShortcutType::ProfilePopupOpen, [] { Ui().Get<UIMain>()->OnClickProfile(); }},
};

const Tab& At(BottomToggleType tab) { return kTabs.at(static_cast<std::size_t>(tab)); }

// The last argument is true for the campaign alone. Without a sound manager the tab changes in
// silence.
void PlayMusic(BottomToggleType tab) {
  const auto sounds = SoundManager::Instance();
  if (sounds) sounds->PlayBGM(At(tab).Music, false, tab == BottomToggleType::kCampaign);
}

void CloseHomes() {
  for (const UIType home :
       {UIType::kCampaign, UIType::kCharacterMenu, UIType::kShop, UIType::kVoziv, UIType::kContents}) {
    Ui().Close(home);
  }
}

// The play log outlives the battle, so a win counts only if the result screen was the last one
// closed. PlayLog may be null and is tested before it is read.
bool HasJustWon() {
  return Ui().ClosedUIType == UIType::kBattleResult && Player().PlayLog && Player().PlayLog->IsPlayerWin;
}

// The popup with the rewards is closed only once a tutorial has really started; otherwise the
// player keeps it. The answer tells GreetAfterBattle whether there is still room for the rating
// popup.
bool StartStageEndTutorial() {
  if (!StartTutorial(StartType::kStageEndCampaign, Player().GetCurrentStageID())) return false;
  if (Ui().IsOpen(UIType::kGetItem)) Ui().Close(UIType::kGetItem);
  return true;
}

}  // namespace

void UIMain::Bind(Binder& b) {
  b("m_topGo", m_topGo)("m_textLevel", m_textLevel)("m_textID", m_textID)("m_accountExpBar", m_accountExpBar);
  b("m_textTotalPower", m_textTotalPower)("m_profileImage", m_profileImage)("m_currency", m_currency);
  // Both lists are bound with as many parts as kTabs has rows, because the code below indexes them
  // by tab.
  const int tabs = static_cast<int>(kTabs.size());
  b("m_toggles", m_toggles, tabs)("m_uiNotices", m_uiNotices, tabs);
  b.On("OnClickBottomToggle", &UIMain::OnClickBottomToggle);
  b.On("OnClickProfile", &UIMain::OnClickProfile).On("OnClickOption", &UIMain::OnClickOption);
}

void UIMain::OnShow(bool first) {
  if (first) m_currency->SetInfo({ItemID::Gold, ItemID::Cash});
  // The signals are heard only while the frame is shown: OnHide replaces these connections with
  // empty ones.
  m_changes = {Player().GoodsChanged.Connect([this](BottomToggleType tab) { UpdateNotice(tab); }),
               Player().CurrencyChanged.Connect([this](bool) { UpdateTopBar(); }),
               Player().ProfileChanged.Connect([this] { UpdateTopBar(); })};
  for (const auto& notice : m_uiNotices) notice->UpdateAllNotices();  // a hidden screen hears of no change
}

void UIMain::OnHide() { m_changes = {}; }

void UIMain::OnOpen() {
  m_topGo->Show();
  SetBgPos(BgPosType::kMain, true);
  Ui().UpdateCurrency(false);  // the top bar listens for this too
  // Locks are set again at each opening, so a content unlocked since the last time shows as open.
  for (std::size_t i = 0; i < kTabs.size(); ++i) m_toggles[i]->SetLocked(!kTabs[i].To.IsOpen());
  for (const auto& notice : m_uiNotices) notice->UpdateAllNotices();
  GreetAfterBattle();
}

// --- After a battle

void UIMain::GreetAfterBattle() {
  // At most one of level-up popup, tutorial and rating popup is started from here. The level-up
  // popup comes first and gets the tutorial as its next step, with hasWon captured by value
  // because that step can run after this function has returned.
  const bool hasWon = HasJustWon();
  const bool isLevelUp = !Player().LevelUpRewards.empty() && !Ui().IsOpen(UIType::kAccountLevelup);
  const auto teach = [hasWon] {
    if (hasWon) StartStageEndTutorial();
  };
  // If the popup does not open, the code goes on as if there were no level-up, so the tutorial is
  // not lost.
  if (isLevelUp && Ui().Open(LevelUpRoute{.Then = teach})) return;
  if (hasWon && !StartStageEndTutorial()) UIRateUsPopup::OfferOnce();
}

// --- The tabs

BottomToggleType UIMain::TabOf(UIType home) {
  // The position in kTabs is the value of the enum, so the two orders must stay alike. kContents
  // is found at index 1 and gives the second tab; kBounty is not found and gives the campaign.
  const auto tab = std::ranges::find(kTabs, home, [](const Tab& one) { return one.To.Leads; });
  return tab == kTabs.end() ? BottomToggleType::kCampaign : static_cast<BottomToggleType>(tab - kTabs.begin());
}

void UIMain::OnClickBottomToggle(BottomToggleType tab) {
  // The current tab is tested first, so a second tap on it neither asks MayEnter nor opens the
  // home anew.
  if (tab == m_currentBottomToggleType || !At(tab).To.MayEnter()) return;
  SetCurrentBottom(tab);
  CloseHomes();
  At(tab).To.Open();
  // The frame goes last among its siblings, to lie over the home that has just been opened.
  GetNode().SetAsLastSibling();
  Accept(SoundType::sfx_UI_bottom_menu);
}

void UIMain::SetCurrentBottom(BottomToggleType tab) {
  m_currentBottomToggleType = tab;
  for (std::size_t i = 0; i < kTabs.size(); ++i) m_toggles[i]->SetChosen(i == static_cast<std::size_t>(tab));
  PlayMusic(tab);
}

void UIMain::UpdateNotice(BottomToggleType tab) { m_uiNotices[static_cast<std::size_t>(tab)]->UpdateAllNotices(); }

// --- Who the player is

void UIMain::UpdateTopBar() {
  const ClientDataManager& player = Player();
  m_textID->SetText(player.Nickname);
  // The name is hidden under the same gate that keeps OnClickProfile from leading to the profile.
  m_textID->SetActive(!IsLocked(ContentLimitDataType::kSideMenu));
  m_textLevel->SetText(Format("{0}", player.Level));
  const auto level = Data().AccountLevelDataStorage()->GetAccountLevelData(player.Level);
  // A level without a row in the table shows a full bar.
  m_accountExpBar->SetValue(level ? Share(player.AccountEXP(), level->NextAccountLevelExp) : 1);
  m_profileImage->SetPicture(Sprites().GetCharacterProfile(player.ProfileImage));
  // The total has to be worked out before UpdateCombatpower, which only prints the stored number.
  player.UpdateTotalPower();
  UpdateCombatpower();
}

void UIMain::UpdateCombatpower() { m_textTotalPower->SetText(ToFormatString(Player().TotalPower)); }

void UIMain::OnClickProfile() {
  if (Gated(ContentLimitDataType::kSideMenu, SoundType::None)) LeadTo(UIType::kProfile);
}

void UIMain::OnClickOption() { LeadTo(UIType::kOption); }

bool UIMain::OnBackPressed() {
  // An open level-up popup gets the key and its answer is passed on; otherwise the frame asks
  // about quitting and reports the key as used.
  if (Ui().IsOpen(UIType::kAccountLevelup)) return Ui().GetUI(UIType::kAccountLevelup)->OnBackPressed();
  Ui().OpenApplicationQuitMessage();
  return true;
}

}  // namespace game
