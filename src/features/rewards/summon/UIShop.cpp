/*
 * Builds a tab for each shop in the player's list and hands the shop of the chosen tab to the
 * gacha panel. Taps, arrows and shortcuts all end in OnClickTap, which takes a position in the
 * shop list, so the tabs must stand in the order of that list. A shortcut that comes before the
 * screen is active waits in m_waitingShortcut until OnOpen takes it. The result panel must be left
 * whenever the screen closes or goes away, as it holds the music and the touches.
 */
#include "features/rewards/summon/UIShop.h"

#include <utility>

#include "features/rewards/summon/GachaRules.h"
#include "features/rewards/summon/UIGachaPanel.h"
#include "features/rewards/summon/UIGachaResultPanel.h"
#include "features/rewards/summon/UIShopTab.h"
#include "player/ClientDataManager.h"
#include "ui/Story.h"
#include "ui/frame/UIMain.h"
#include "ui/widgets/UICurrency.h"

namespace game {
namespace {

const RegisterClass<UIShop> kClass;

RegisterShortcut ToShop(ShortcutType shortcut) {
  return {shortcut, [shortcut] { Ui().Get<UIShop>()->FollowShortcut(shortcut); }};
}
const RegisterShortcut kShortcuts[] = {ToShop(ShortcutType::Gacha), ToShop(ShortcutType::GachaRealm),
                                       ToShop(ShortcutType::GachaFriend), ToShop(ShortcutType::GachaPickup)};

List<Ref<protocol::CharacterShopInfo>> Shops() {
  // A list that has no value yet counts as empty, so the callers need no check of their own.
  return Player().CharacterShopList.value_or(List<Ref<protocol::CharacterShopInfo>>());
}

}  // namespace

void UIShop::Bind(Binder& b) {
  b("m_gachaPanel", m_gachaPanel)("m_resultPanel", m_resultPanel)("m_currency", m_currency);
  b("m_tabContent", m_tabContent)("m_tabTemplate", m_tabTemplate)("m_arrowsGo", m_arrowsGo)("m_emptyGo", m_emptyGo);
  b.On("OnClickNext", &UIShop::OnClickNext);
}

void UIShop::Initialize() {
  m_currency->SetInfo(UIGachaPanel::Currencies());
  m_gachaPanel->SetResultPanel(m_resultPanel);
}

void UIShop::OnOpen() {
  const auto main = Ui().Get<UIMain>();
  main->SetActiveTopBar(false);
  main->GetNode().SetAsLastSibling();  // when the shops had to be fetched, this screen opens after the frame
  ShowTabs();
  // Taking the shortcut also clears it, so it steers one opening and the next one starts from the
  // default tab.
  const ShortcutType shortcut = std::exchange(m_waitingShortcut, ShortcutType::None);
  // A tutorial leads to the tab of the Gacha shortcut, but a waiting shortcut goes first.
  const bool isLesson = shortcut == ShortcutType::None && IsTutorialShowing();
  OnClickTap(TabOfShortcut(Shops(), isLesson ? ShortcutType::Gacha : shortcut));
}

void UIShop::Close() {
  // The bar is given back only if this screen was showing; otherwise it may be another screen that
  // hides it. The question must come before Screen::Close().
  if (IsActive()) Ui().Get<UIMain>()->SetActiveTopBar(true);
  m_resultPanel->Leave();
  Screen::Close();
}

void UIShop::Dispose() { m_resultPanel->Leave(); }

bool UIShop::OnBackPressed() { return m_resultPanel->OnBackPressed(); }

// --- Tabs

void UIShop::ShowTabs() {
  m_tabs.clear();
  ShowRows(*m_tabContent, m_tabTemplate, Shops(), [this](UIShopTab& tab, const auto& shop) {
    // The tab is added after SetInfo, so the size is still the tab's own index: 0 for the first, 1
    // for the second.
    tab.SetInfo(static_cast<int>(m_tabs.size()), shop->CharacterShopID);
    m_tabs.emplace_back(&tab);
  });
  m_currentToggleIndex = -1;
  m_gachaPanel->Hide();
  m_emptyGo->SetActive(m_tabs.empty());
  m_arrowsGo->SetActive(m_tabs.size() > 1);
}

void UIShop::OnClickTap(int index) {
  const auto shops = Shops();
  // This also catches an empty shop list, where no index is valid.
  if (index < 0 || index >= std::ssize(shops)) return;
  Accept(SoundType::sfx_UI_tab_change);
  m_currentToggleIndex = index;
  for (const auto& tab : m_tabs) tab->ShowChosen(index);
  m_gachaPanel->OnGachaPanel(shops[static_cast<std::size_t>(index)]);
}

void UIShop::OnClickNext(bool isNext) {
  const int count = static_cast<int>(m_tabs.size());
  // Going back adds count - 1 because a negative remainder would be no valid index. With 4 tabs,
  // back from tab 0 gives (0 + 3) % 4 = 3, and next from tab 3 gives (3 + 1) % 4 = 0.
  if (count > 0) OnClickTap((m_currentToggleIndex + (isNext ? 1 : count - 1)) % count);
}

void UIShop::UdpateNotices() {
  for (const auto& tab : m_tabs) tab->UpdateNotice();
}

void UIShop::FollowShortcut(ShortcutType shortcut) {
  m_resultPanel->Leave();
  Ui().Get<UIMain>()->OnClickBottomToggle(BottomToggleType::kShop);
  if (IsActive()) return OnClickTap(TabOfShortcut(Shops(), shortcut));
  // With the shop locked the shortcut is dropped, or it would steer some later opening that has
  // nothing to do with it.
  if (!IsLocked(ContentLimitDataType::kCashShop)) m_waitingShortcut = shortcut;
}

}  // namespace game
