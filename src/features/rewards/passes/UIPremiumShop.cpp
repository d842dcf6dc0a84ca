/*
 * Runs the pass screen: four tabs, each with one or two passes, and one panel that shows the
 * chosen pass. Opening refreshes the notices, picks a tab by them and goes through ShowTab to
 * ShowPass, which hands the pass ID to the panel. Taps on tabs and passes join the same path
 * further down. After a claim the panel calls back, and the notices are refreshed.
 */
#include "features/rewards/passes/UIPremiumShop.h"

#include <array>
#include <span>

#include "features/rewards/passes/UIPremiumPassPanel.h"
#include "player/InstanceDungeonManager.h"
#include "player/PassManager.h"
#include "ui/frame/SubMenus.h"
#include "ui/frame/UISideMenu.h"
#include "ui/routes/InfoRoutes.h"
#include "ui/widgets/ShortcutManager.h"
#include "ui/widgets/UICurrency.h"
#include "ui/widgets/UINoticeBase.h"

namespace game {
namespace {

const RegisterClass<UIPremiumShop> kClass;
const RegisterShortcut kShortcut(ShortcutType::CashShop, [] { Ui().Open(UIType::kPremiumShop); });

using ToggleType = UIPremiumShop::ToggleType;

struct Tab {
  ToggleType Type;
  std::span<const int> PassIDs;
  const char* InfoKey;
};

// In the order of the tabs in the look.
constexpr std::array<Tab, 4> kTabs{{
    {ToggleType::kChapterPass, PassManager::ChapterPassIDs, "premium_shop_category_pass_chapter_info"},
    {ToggleType::kMissionPass, {&PassManager::kMissionPassID, 1}, "premium_shop_category_pass_mission_info"},
    {ToggleType::kInfinityPass, PassManager::InfinityPassIDs, "premium_shop_category_pass_infinity_info"},
    {ToggleType::kInstancePass, {&PassManager::kInstancePassID, 1}, "premium_shop_category_pass_instance_info"},
}};
constexpr int kPassesOfAGroup = 2;

// Turns a tab into its index in kTabs and in the lists kept by tab. The enum starts at 2, so
// kInfinityPass, which is 4, gives 2. This holds only while kTabs keeps the enum's order without
// gaps.
int PlaceOf(ToggleType tab) { return static_cast<int>(tab) - static_cast<int>(kTabs.front().Type); }
const Tab& At(ToggleType tab) { return kTabs.at(static_cast<std::size_t>(PlaceOf(tab))); }

bool HasReward(const Tab& tab, int index) {
  // The bounds check lets callers ask for both places on every tab; a tab with a single pass
  // answers false for the second.
  return index < std::ssize(tab.PassIDs) &&
         PassManager::UpdatePassGetItem(tab.PassIDs[static_cast<std::size_t>(index)]);
}

}  // namespace

void UIPremiumShop::Bind(Binder& b) {
  const int tabs = static_cast<int>(kTabs.size());
  b("m_currency", m_currency)("m_panel", m_panel)("m_instanceToggle", m_instanceToggle);
  b("m_banners", m_banners, tabs)("m_tabMarks", m_tabMarks, tabs)("m_tabNotices", m_tabNotices, tabs);
  b("m_passToggles", m_passToggles, kPassesOfAGroup)("m_passMarks", m_passMarks, kPassesOfAGroup);
  b("m_passNotices", m_passNotices, kPassesOfAGroup);
  b.On("OnClickToggle", &UIPremiumShop::OnClickToggle).On("OnClickPass", &UIPremiumShop::OnClickPass);
  b.On("OnClickInfo", &UIPremiumShop::OnClickInfo);
}

void UIPremiumShop::Initialize() {
  m_currency->SetInfo({ItemID::Gold, ItemID::Cash});
  m_panel->Received = [this] { UpdateNotice(); };
}

void UIPremiumShop::OnOpen() {
  m_instanceToggle->SetActive(InstanceDungeonManager::Instance()->IsInstanceTime);
  // Must come before the loop, which reads from the notices whether a tab has something to claim.
  UpdateNotice();
  ToggleType lastWithReward = ToggleType::kChapterPass;
  for (std::size_t i = 0; i < kTabs.size(); ++i) {
    // A later tab overwrites an earlier one: with notices on the first and third tabs, the third
    // opens. With none, the chapter tab does.
    if (m_tabNotices[i]->IsActive()) lastWithReward = kTabs[i].Type;
  }
  ShowTab(lastWithReward);
}

void UIPremiumShop::Close() {
  Accept();
  CloseSideMenu();
  Screen::Close();
  Ui().Get<UISideMenu>()->UpdateNotice(UISideMenu::NoticeType::LeftTap);
}

void UIPremiumShop::OnClickToggle(ToggleType tab) {
  if (tab == m_currentTab) return;
  Accept(SoundType::sfx_UI_tab_change);
  ShowTab(tab);
}

// The passes after the one in progress have no toggle yet. The last pass with a reward opens, else the one in progress.
void UIPremiumShop::ShowTab(ToggleType tab) {
  // Set before the calls below, since UpdateNotice and ShowPass look up the passes of
  // m_currentTab.
  m_currentTab = tab;
  ShowOnly(m_tabMarks, PlaceOf(tab));
  ShowOnly(m_banners, PlaceOf(tab));
  UpdateNotice();
  const bool isGroup = At(tab).PassIDs.size() > 1;
  const int inProgress = isGroup ? PassManager::Instance()->GetPassEnableIndex(tab == ToggleType::kChapterPass) : 0;
  int shown = inProgress;
  for (int i = 0; i < kPassesOfAGroup; ++i) {
    // A tab with a single pass needs no choice, so both toggles are hidden.
    m_passToggles[static_cast<std::size_t>(i)]->SetActive(isGroup && i <= inProgress);
    // With the second pass in progress and a reward left only in the first, shown goes from 1 to
    // 0. If both have rewards, it ends at 1.
    if (HasReward(At(tab), i)) shown = i;
  }
  ShowPass(shown);
}

void UIPremiumShop::OnClickPass(int index) {
  Accept(SoundType::sfx_UI_tab_change);
  ShowPass(index);
}

void UIPremiumShop::ShowPass(int index) {
  ShowOnly(m_passMarks, index);
  // The index must lie within the tab's passes.
  m_panel->OnPanel(At(m_currentTab).PassIDs[static_cast<std::size_t>(index)]);
}

void UIPremiumShop::UpdateNotice() {
  for (const auto& notice : m_tabNotices) notice->UpdateAllNotices();
  for (int i = 0; i < kPassesOfAGroup; ++i) {
    // These marks belong to the open tab alone, so they are set anew on each change of tab.
    m_passNotices[static_cast<std::size_t>(i)]->SetActive(HasReward(At(m_currentTab), i));
  }
}

void UIPremiumShop::OnClickInfo() { LeadTo(InfoTextRoute{"mn_infinity_ui_02", At(m_currentTab).InfoKey}); }

}  // namespace game
