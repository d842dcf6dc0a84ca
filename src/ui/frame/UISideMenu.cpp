/*
 * Runs the side menu: its entries and shortcuts, its two folding groups, its badges and the mail
 * behind them. Mail is fetched when the menu appears or the game resumes, unless the last answer
 * is fresh, and the badges on the right follow once it has arrived. UpdateSideNotices is shared by
 * the whole class and forces the next fetch. While the menu is shown, signals about currency and
 * missions keep the badges up to date.
 */
#include "ui/frame/UISideMenu.h"

#include "core/TimeUtility.h"
#include "engine/base/Preferences.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "ui/frame/Entry.h"
#include "ui/widgets/ShortcutManager.h"
#include "ui/widgets/UINoticeBase.h"

namespace game {
namespace {

const RegisterClass<UISideMenu> kClass;

constexpr TimeSpan kPostStaysFresh = TimeSpan::FromSeconds(30);

// Closes the campaign; a hub stays open behind the new screen. The screens that are opened this way bring the player
// back with CloseSideMenu().
void LeaveHome(const Call<>& open) {
  // All three are closed before `open` runs, so the new screen comes up without the frame and the
  // side menu.
  for (const UIType ui : {UIType::kMain, UIType::kCampaign, UIType::kSideMenu}) Ui().Close(ui);
  Accept(SoundType::sfx_UI_screen_change);
  open();
}

void FetchPost(const Call<>& open) {
  Api().GetPostData([open] {
    // The menu may be gone by the time the answer arrives; the mailbox opens all the same.
    if (const auto menu = Ui().Get<UISideMenu>()) menu->UpdateNotice(UISideMenu::NoticeType::RightTap);
    open();
  });
}

const RegisterEntry kEntries[] = {
    {"Inventory", {ContentLimitDataType::kNone, UIType::kInventory}},
    {"Mission", {ContentLimitDataType::kIconMission, UIType::kMission}},
    {"PremiumShop", {ContentLimitDataType::kIconShop, UIType::kPremiumShop, LeaveHome}},
    {"Event", {ContentLimitDataType::kIconEvent, UIType::kEvent, LeaveHome}},
    {"Post", {ContentLimitDataType::kNone, UIType::kPost, FetchPost}},
    {"Friends", {ContentLimitDataType::kNone, UIType::kFriends}},
    {"RankingBoard", {ContentLimitDataType::kNone, UIType::kRankingBoard}},
};

// The screens behind these buttons have sounds of their own.
void Press(std::string_view entry) { FindEntry(entry)->Enter(SoundType::None); }

// The shortcut to the inventory goes by way of Main first, the others press their entry directly.
const RegisterShortcut kShortcuts[] = {
    {ShortcutType::MainInventory, ShortcutType::Main, [] { Press("Inventory"); }},
    {ShortcutType::MainPackageShop, [] { Press("PremiumShop"); }},
    {ShortcutType::MainEvent, [] { Press("Event"); }},
    {ShortcutType::MainPost, [] { Press("Post"); }},
    {ShortcutType::MainFriends, [] { Press("Friends"); }},
    {ShortcutType::Friends, [] { Press("Friends"); }},
};

void UpdateAll(const List<Weak<UINoticeBase>>& notices) {
  for (const auto& notice : notices) notice->UpdateAllNotices();
}

}  // namespace

void UISideMenu::Bind(Binder& b) {
  b("m_leftButtons", m_left.Buttons)("m_leftUnfold", m_left.Unfold)("m_leftFold", m_left.Fold);
  b("m_rightButtons", m_right.Buttons)("m_rightUnfold", m_right.Unfold);
  b("m_rightFold", m_right.Fold)("m_uiNotices", m_uiNotices);
  b("m_leftTapNotices", m_leftTapNotices)("m_rightTapNotices", m_rightTapNotices);
  b.On("OnClickLeftExpand", &UISideMenu::OnClickLeftExpand);
  b.On("OnClickRightExpand", &UISideMenu::OnClickRightExpand);
}

void UISideMenu::Initialize() {
  // Without a saved value the default 1 leaves the group expanded; after that only a saved 1 does.
  for (Group* group : {&m_left, &m_right}) group->IsExpanded = engine::Prefs().GetInt(group->Preference, 1) == 1;
}

void UISideMenu::Open() {
  // Has to be read before SetActive changes it. Only a menu that was hidden looks for mail, so
  // opening it again while it is visible just brings it to the front. While its content is locked
  // the menu stays hidden and fetches nothing.
  const bool wasHidden = !IsActive();
  const bool isLocked = IsLocked(ContentLimitDataType::kSideMenu);
  GetNode().SetAsLastSibling();
  SetActive(!isLocked);
  if (wasHidden && !isLocked) UpdateSideNoticeAndPost();
}

void UISideMenu::OnShow(bool) {
  UpdateNotice(NoticeType::LeftTap);  // A battle may have filled the bag or a pass.
  m_items = Player().CurrencyChanged.Connect([this](bool) { UpdateAll(m_uiNotices); });
  m_missions = Player().MissionsChanged.Connect([this] { UpdateNotice(NoticeType::Mission); });
  m_resumed = Ui().Resumed.Connect([this] {
    if (Ui().IsOpen(UIType::kPost)) return;  // The open mailbox fetches the mail itself.
    // Forces the fetch, since the game may have been away for less than 30 seconds and mail can
    // still have come.
    UpdateSideNotices = true;
    UpdateSideNoticeAndPost();
  });
}

void UISideMenu::OnHide() {
  m_items.Disconnect();
  m_missions.Disconnect();
  m_resumed.Disconnect();
}

// --- Mail and badges

void UISideMenu::UpdateSideNoticeAndPost() {
  // With the last answer at 12:00:00, a call at 12:00:30 does not fetch, but one at 12:00:31 does.
  // The flag can only be raised here, so a fetch that somebody else has asked for is kept.
  if (TimeUtility::ServerBaseUtcNow() - m_postRefreshTime > kPostStaysFresh) UpdateSideNotices = true;
  if (UpdateSideNotices) ReloadPost();
  m_left.Show();
  m_right.Show();
}

// The badges on the left do not depend on the mail and are updated at once. The time and the flag
// change only with the answer, so if none comes, the next call fetches again.
void UISideMenu::ReloadPost() {
  UpdateNotice(NoticeType::LeftTap);
  Api().GetPostData(Alive(this, [this] {
    m_postRefreshTime = TimeUtility::ServerBaseUtcNow();
    UpdateSideNotices = false;
    UpdateNotice(NoticeType::RightTap);
  }));
}

// The general badges are updated for every type; Mission has no list of its own and updates only
// these.
void UISideMenu::UpdateNotice(NoticeType type) {
  if (type == NoticeType::LeftTap) UpdateAll(m_leftTapNotices);
  if (type == NoticeType::RightTap) UpdateAll(m_rightTapNotices);
  UpdateAll(m_uiNotices);
}

// --- Folding

void UISideMenu::Expand(Group& group, bool isExpand) {
  group.IsExpanded = isExpand;
  engine::Prefs().SetInt(group.Preference, isExpand ? 1 : 0);
  // Written out at once, so the choice is kept even if the game is killed soon after.
  engine::Prefs().Flush();
  group.Show();
}

// Of the two arrows only one is visible: Fold goes with the buttons, Unfold stands in while they
// are hidden.
void UISideMenu::Group::Show() {
  Accept();
  Buttons->SetActive(IsExpanded);
  Unfold->SetActive(!IsExpanded);
  Fold->SetActive(IsExpanded);
}

}  // namespace game
