/*
 * Runs the three tabs of the friends popup over one shared list. A tab press either shows the
 * players already known or asks the server first, and ShowTab runs once they are there. Most
 * answers are not read from the callback but from Player(), which UpdateList draws by the current
 * tab; a search is the exception, as its result goes straight to ShowPlayers. Actions on hearts
 * and requests send a request and redraw in its callback. Callbacks that touch the popup are tied
 * to it with Alive, since an answer can come late.
 */
#include "features/social/friends/UIFriendsPopup.h"

#include <algorithm>

#include "core/TimeUtility.h"
#include "engine/Input.h"
#include "gamedata/tables/GameConstantsData.h"
#include "player/ClientDataManager.h"
#include "player/FriendHearts.h"
#include "player/LocalChanges.h"
#include "shell/UserManager.h"
#include "ui/frame/Notices.h"
#include "ui/frame/UIMain.h"
#include "ui/frame/UISideMenu.h"

namespace game {
namespace {

const RegisterClass<UIFriendsPopup> kClass;

using protocol::PlayerInfo;
using TapType = UIFriendsPopup::TapType;

// How long a tab is shown without asking the server again, by TapType.
constexpr std::array<TimeSpan, UIFriendsPopup::kTabCount> kStaysFresh{
    TimeSpan::FromSeconds(60), TimeSpan::FromSeconds(10), TimeSpan::FromSeconds(10)};

std::size_t IndexOf(TapType tab) { return static_cast<std::size_t>(tab); }

List<Text> UidsOf(const Players& players) {
  List<Text> uids;
  for (const auto& player : players) uids.push_back(player->UID);
  return uids;
}

// Takes the list by value, so the erasing works on a copy and the caller's list stays whole.
Players Without(Players players, const List<Text>& uids) {
  std::erase_if(players, [&uids](const auto& player) { return uids.Contains(player->UID); });
  return players;
}

// A full list leaves no room: with a FriendsMax of 50, 49 friends pass and 50 do not. std::ssize
// keeps the comparison signed.
bool HasRoomForFriend() { return std::ssize(Player().FriendPlayerInfos) < Player().GameConstants().FriendsMax; }

// One friend with one possible trade, in either direction, is enough to enable the button for all
// hearts.
bool CanTradeHearts() {
  return std::ranges::any_of(Player().FriendPlayerInfos, [](const auto& player) {
    return CanReceiveHeart(player->UID) || CanSendHeart(player->UID);
  });
}

void RefuseWithAlert(std::string_view key) {
  Refuse();
  Ui().OpenAlertMessage(Texts().GetString(key));
}

}  // namespace

void UIFriendsPopup::Bind(Binder& b) {
  b("m_enableTaps", m_enableTaps, kTabCount)("m_panels", m_panels, kTabCount)("m_listAreas", m_listAreas, kTabCount);
  b("m_list", m_list)("m_emptyText", m_emptyText);
  b("m_textFriendsNum", m_textFriendsNum)("m_textHeartValue", m_textHeartValue);
  b("m_textFriendSort", m_textFriendSort)("m_textRequestSort", m_textRequestSort);
  b("m_inputFieldNickname", m_inputFieldNickname);
  b("m_allHeartButton", m_allHeartButton)("m_allHeartOff", m_allHeartOff);
  b("m_acceptAllButton", m_acceptAllButton)("m_acceptAllOff", m_acceptAllOff);
  b("m_rejectAllButton", m_rejectAllButton)("m_rejectAllOff", m_rejectAllOff);
  b("m_heartNotice", m_heartNotice)("m_requestNotice", m_requestNotice)("m_infoPopup", m_infoPopup);
  b.On("OnClickTap", &UIFriendsPopup::OnClickTap)
      .On("OnClickInfo", &UIFriendsPopup::OnClickInfo)
      .On("OnClickSort", &UIFriendsPopup::OnClickSort)
      .On("OnClickAllHeart", &UIFriendsPopup::OnClickAllHeart)
      .On("OnClickRequestAccept", &UIFriendsPopup::OnClickRequestAccept)
      .On("OnClickRequestReject", &UIFriendsPopup::OnClickRequestReject)
      .On("OnClickSearchFriend", &UIFriendsPopup::OnClickSearchFriend)
      .On("OnClickRemoveSearchText", &UIFriendsPopup::OnClickRemoveSearchText);
}

// This is what the popup shows until its first answer has come.
void UIFriendsPopup::Initialize() {
  // Also sets m_currentTapType, which the rows and UpdateList read.
  ShowPanel(TapType::Friend);
  ShowOrders();
  ShowTwin(m_allHeartButton, m_allHeartOff, false);
  m_textFriendsNum->SetText(Texts().GetString("mn_friend_number_indicator", "--", "--"));
  m_textHeartValue->SetText(Texts().GetString("mn_friend_point", "-", "---"));
  m_emptyText->SetText(Texts().GetString("mn_friend_list_not_exist"));
}

// The friends that are shown first may be up to a minute old; after that each tab is fetched at its first visit.
void UIFriendsPopup::OpenInit() {
  // This must come before the times are cleared, as it still compares with the fetch time of the
  // last visit. With the two lines swapped, the friends would be fetched at every opening.
  OnClickTap(TapType::Friend);
  m_fetchTimes = {};
  UpdateNotices();
}

// The collected hearts may be enough for ten draws in the character shop now.
void UIFriendsPopup::CloseAction() {
  Ui().Get<UISideMenu>()->UpdateNotice(UISideMenu::NoticeType::RightTap);
  Ui().Get<UIMain>()->UpdateNotice(BottomToggleType::kShop);
}

void UIFriendsPopup::OnClickInfo() {
  Accept();
  m_infoPopup->Open();
}

// --- Fetching the players of a tab

void UIFriendsPopup::OnClickTap(TapType tab) {
  // Runs ahead of the freshness check, so it happens also when the known friends are shown without
  // a request.
  if (tab == TapType::Friend) RefreshFriendsInfos();
  // A request tab fetched 8 seconds ago is shown at once from what is known, while after 11
  // seconds it is fetched again. Until the answer comes the old tab stays current, because only
  // ShowTab changes it.
  if (TimeUtility::ServerBaseUtcNow() - m_fetchTimes[IndexOf(tab)] <= kStaysFresh[IndexOf(tab)]) return ShowTab(tab);
  switch (tab) {
    case TapType::Friend: return FetchFriends([this] { OnFetched(TapType::Friend); });
    case TapType::Request: return FetchRequests();
    case TapType::Search: return FetchRecommendations();
  }
}

// Drops the arguments of the answer, as callers read the friends from Player(). It sets no fetch
// time itself; that is left to OnFetched, so the fetches made for hearts do not prolong the
// freshness of the tab.
void UIFriendsPopup::FetchFriends(Call<> onFetched) {
  Api().SendFriendListRequest(Alive(this, [onFetched](const auto&...) { onFetched(); }));
}

void UIFriendsPopup::FetchRequests() {
  const auto onRequests = [this](const Players&) {
    // Stored before OnFetched, because that draws the tab and updates the notices on the way.
    UserManager::Instance()->SetDailyKeyTime(kFriendRequestsSeenKey);
    OnFetched(TapType::Request);
  };
  Api().SendFriendAddRequestListRequest(/*isMy=*/false, Alive(this, onRequests));
}

// The second request tells whom the player has asked already, for the buttons of the rows.
void UIFriendsPopup::FetchRecommendations() {
  const auto onAsked = Alive(this, [this](const Players&) { OnFetched(TapType::Search); });
  // The outer callback uses nothing of the popup, so it needs no Alive of its own; onAsked carries
  // the guard into the second request. The tab is shown only after both answers, or the invite
  // buttons would be drawn from an old list of sent requests.
  Api().SendFriendRecommendRequest(
      [onAsked](const Players&) { Api().SendFriendAddRequestListRequest(/*isMy=*/true, onAsked); });
}

void UIFriendsPopup::OnFetched(TapType tab) {
  // The time counts from the answer, not from the press, so a slow request does not use up the
  // fresh period.
  m_fetchTimes[IndexOf(tab)] = TimeUtility::ServerBaseUtcNow();
  ShowTab(tab);
}

// --- Showing a tab

void UIFriendsPopup::ShowTab(TapType tab) {
  PlaySound(SoundType::sfx_UI_tab_change);
  // The panel comes first, since it sets the current tab by which UpdateList chooses the players
  // to draw.
  ShowPanel(tab);
  ShowListFromStart();
}

void UIFriendsPopup::ShowPanel(TapType tab) {
  m_currentTapType = tab;
  ShowOnly(m_enableTaps, static_cast<int>(tab));
  ShowOnly(m_panels, static_cast<int>(tab));
  m_textFriendsNum->SetActive(tab != TapType::Search);
  // The one list moves to the place that the tab's panel leaves for it, so m_listAreas needs an
  // entry for each tab.
  m_list->GetNode().SetPlace(m_listAreas[IndexOf(tab)]->Place());
}

void UIFriendsPopup::ShowListFromStart() {
  UpdateList();
  m_list->ScrollToStart();
}

void UIFriendsPopup::UpdateList() {
  UpdateNotices();
  switch (m_currentTapType) {
    case TapType::Friend: return UpdateFriendList();
    case TapType::Request: return UpdateFriendRequestList();
    // On the search tab this brings back the recommendations, even if the list was showing the
    // result of a search.
    case TapType::Search: return ShowPlayers(Player().FriendRecommendList, "mn_friend_search_not_exist");
  }
}

void UIFriendsPopup::UpdateNotices() {
  m_heartNotice->UpdateAllNotices();
  m_requestNotice->UpdateAllNotices();
}

void UIFriendsPopup::UpdateFriendList() {
  // Sorting has to come before ShowPlayers, which hands the list over in the order that it has
  // then.
  SortFriends(m_friendOrder);
  ShowPlayers(Player().FriendPlayerInfos, "mn_friend_list_not_exist");
  m_textHeartValue->SetText(Texts().GetString("mn_friend_point", Player().GetItemCount(ItemID::FriendPoint),
                                              Player().GameConstants().FriendsLifeHoldMax));
  ShowTwin(m_allHeartButton, m_allHeartOff, CanTradeHearts());
}

void UIFriendsPopup::UpdateFriendRequestList() {
  SortFriendRequests(m_requestOrder);
  const Players& senders = Player().FriendRequestList;
  ShowPlayers(senders, "mn_friend_request_not_exist");
  // Accepting and rejecting all share one condition, as both need at least one sender. A lack of
  // room for friends does not disable the button; the press is refused with an alert instead.
  ShowTwin(m_acceptAllButton, m_acceptAllOff, !senders.empty());
  ShowTwin(m_rejectAllButton, m_rejectAllOff, !senders.empty());
}

void UIFriendsPopup::ShowPlayers(const Players& players, std::string_view emptyKey) {
  m_list.SetData(players);
  m_emptyText->SetText(Texts().GetString(emptyKey));
  m_emptyText->SetActive(players.empty());
  // The number is that of the friends on whatever tab is shown, not of the players passed in. With
  // 3 requests, 12 friends and a limit of 50, the request tab still gets 12 and 50.
  m_textFriendsNum->SetText(Texts().GetString("mn_friend_number_indicator", Player().FriendPlayerInfos.size(),
                                              Player().GameConstants().FriendsMax));
}

// --- Sorting

void UIFriendsPopup::ShowOrders() {
  m_textFriendSort->SetText(Texts().GetString(m_friendOrder.TextKey()));
  m_textRequestSort->SetText(Texts().GetString(m_requestOrder.TextKey()));
}

void UIFriendsPopup::OnClickSort() {
  // Friends and requests keep separate orders, and the current tab picks the one to advance. Both
  // labels are then written anew, and the list is sorted again on its way through UpdateList.
  Accept(SoundType::sfx_UI_character_list_order_swap);
  (m_currentTapType == TapType::Friend ? m_friendOrder : m_requestOrder).Next();
  ShowOrders();
  ShowListFromStart();
}

// --- Hearts

void UIFriendsPopup::ReceiveHeart(const Text& friendUID) {
  // The room for hearts is checked before the daily limit, so a player who has reached both is
  // told about the full store.
  if (RoomForHearts() <= 0) return Refuse("friend_messege_error_full_quantity");
  if (HeartsLeftToReceiveToday() <= 0) return Refuse("friend_messege_error_not_receive_energy");
  Accept();
  // Both callbacks end in this redraw, which keeps the scroll position so that the pressed row
  // stays in view. The last one fetches the friends first, for a list that no longer matches the
  // server.
  const auto show = Alive(this, [this] { UpdateList(); });
  Api().SendFriendReceiveLifeRequest({friendUID}, show, Alive(this, [this, show] { FetchFriends(show); }));
}

void UIFriendsPopup::SendHeart(const Text& friendUID) {
  // Only the daily limit counts here, as sending needs no room in the player's own store.
  if (HeartsLeftToSendToday() <= 0) return RefuseWithAlert("friend_messege_error_not_give_energy");
  Accept();
  const auto show = Alive(this, [this] { UpdateList(); });
  Api().SendFriendSendLifeRequest({friendUID}, show, Alive(this, [this, show] { FetchFriends(show); }));
}

// A friend may have left since the list was fetched, so it is fetched anew before the friends are chosen.
void UIFriendsPopup::OnClickAllHeart() {
  Accept();
  RefreshFriendsInfos();
  // Judged by the friends already known, this saves the fetch when there is nothing to trade in
  // either direction.
  if (FriendsToReceiveFrom().empty() && FriendsToSendTo().empty()) return;
  FetchFriends([this] {
    ShowListFromStart();
    const Call<> showList = Alive(this, [this] { ShowListFromStart(); });
    // Both lists are chosen before either request goes out, so the answer to the first cannot
    // change the choice for the second.
    const List<Text> senders = FriendsToReceiveFrom();
    const List<Text> receivers = FriendsToSendTo();
    // An empty list sends no request: with 3 senders and no receivers, only the receiving one goes
    // out. With both, each answer redraws the list.
    if (!senders.empty()) Api().SendFriendReceiveLifeRequest(senders, showList);
    if (!receivers.empty()) Api().SendFriendSendLifeRequest(receivers, showList);
  });
}

// --- Requests of other players

void UIFriendsPopup::AcceptRequest(const Ref<PlayerInfo>& player) {
  // Checked here so that a full list is refused without asking the server. The other player's list
  // may be full too, which only the answer can tell.
  if (!HasRoomForFriend()) return RefuseWithAlert("friend_messege_error_nomore_friend");
  Accept();
  const auto onAnswer = [this](const List<Text>& failed) {
    // Just one UID was sent, so a list that is not empty can only mean this player.
    if (failed.empty()) return ShowListFromStart();
    Ui().OpenAlertMessage(Texts().GetString("friend_messege_error_target_nomore_friend"));
  };
  Api().SendFriendAcceptRequest({player->UID}, /*isAccept=*/true, Alive(this, onAnswer));
}

// The server takes as many as fit. The others stay in the list.
void UIFriendsPopup::OnClickRequestAccept() {
  if (!HasRoomForFriend()) return RefuseWithAlert("friend_messege_error_nomore_friend");
  Accept();
  Api().SendFriendAcceptRequest(UidsOf(Player().FriendRequestList), /*isAccept=*/true,
                                Alive(this, [this](const List<Text>&) { ShowListFromStart(); }));
}

void UIFriendsPopup::OnClickRequestReject() { RejectRequests(Player().FriendRequestList); }

// Serves a single row as well as the whole list, and needs no check for room since a rejection
// adds no friend. UidsOf copies the UIDs out first, so the request does not depend on the list
// passed in, which may be Player().FriendRequestList itself.
void UIFriendsPopup::RejectRequests(const Players& players) {
  Accept();
  Api().SendFriendAcceptRequest(UidsOf(players), /*isAccept=*/false, Alive(this, [this](const List<Text>&) {
                                  ShowListFromStart();
                                  engine::Input::Create().Spare(engine::Input::kNext);
                                }));
}

// --- Finding and asking other players

void UIFriendsPopup::OnClickSearchFriend() {
  Accept();
  const std::string& csID = m_inputFieldNickname->GetText();
  if (csID.empty()) return Ui().ShowToastMessage("friend_ui_messege_inputuid");
  const auto onFound = [this](const Players& found) {
    // The player's own entry is taken out before the list is judged empty, so someone who searches
    // for their own id reads that nobody was found.
    ShowPlayers(Without(found, {Player().UserUID}), "mn_friend_search_not_found");
    m_list->ScrollToStart();
  };
  Api().SendFriendSearchReqeust(csID, Alive(this, onFound));
}

void UIFriendsPopup::OnClickRemoveSearchText() {
  Accept();
  // Clears the field alone; the players found before stay in the list.
  m_inputFieldNickname->SetText("");
}

void UIFriendsPopup::SendRequest(const Ref<PlayerInfo>& player) {
  Accept();
  // Refresh keeps the players that the list has. UpdateList would put the recommendations in place
  // of a search result, and the row just pressed could vanish.
  Api().SendFriendAddRequest(player->UID, Alive(this, [this] { m_list.Refresh(); }));
}

}  // namespace game
