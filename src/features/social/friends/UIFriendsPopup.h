#pragma once

#include <array>
#include <string_view>

#include "core/DateTime.h"
#include "features/social/friends/FriendOrder.h"
#include "features/social/friends/UIFriendItem.h"
#include "net/api/HalvenorNetworkManager.h"
#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"
#include "ui/widgets/UINoticeBase.h"

namespace game {

// The player's friends, the requests that others have sent, and players whom the player could ask. The three tabs share
// one list. A tab is shown only when its players have arrived, so a request without an answer changes nothing.
class UIFriendsPopup : public Popup<UIType::kFriends> {
 public:
  enum class TapType { Friend, Request, Search };
  static constexpr int kTabCount = 3;

  void Bind(Binder& b) override;
  void Initialize() override;

  TapType CurrentTapType() const { return m_currentTapType; }
  void OnClickTap(TapType tab);
  void OnClickInfo();
  // Draws the tab that is shown anew from the player's state. The list keeps its scroll position.
  void UpdateList();

  // --- These answer the buttons of the rows.
  void ReceiveHeart(const Text& friendUID);
  void SendHeart(const Text& friendUID);
  void AcceptRequest(const Ref<protocol::PlayerInfo>& player);
  void RejectRequests(const Players& players);
  void SendRequest(const Ref<protocol::PlayerInfo>& player);

 protected:
  void OpenInit() override;
  void CloseAction() override;

 private:
  void FetchFriends(Call<> onFetched);
  void FetchRequests();
  void FetchRecommendations();
  void OnFetched(TapType tab);

  void ShowTab(TapType tab);
  void ShowPanel(TapType tab);
  void ShowListFromStart();
  void UpdateNotices();
  void UpdateFriendList();
  void UpdateFriendRequestList();
  void ShowPlayers(const Players& players, std::string_view emptyKey);
  void ShowOrders();

  void OnClickSort();
  void OnClickAllHeart();
  void OnClickRequestAccept();
  void OnClickRequestReject();
  void OnClickSearchFriend();
  void OnClickRemoveSearchText();

  TapType m_currentTapType = TapType::Friend;
  std::array<DateTime, kTabCount> m_fetchTimes{};  // by TapType, in server time
  FriendOrder m_friendOrder{"m_kCurrentFriendSortTypeKey"};
  FriendOrder m_requestOrder{"m_kCurrentRequestSortTypeKey"};

  // By TapType.
  List<Weak<Node>> m_enableTaps;
  List<Weak<Node>> m_panels;
  List<Weak<Node>> m_listAreas;

  PooledList<UIFriendItem> m_list;
  Weak<Label> m_emptyText;
  Weak<Label> m_textFriendsNum;
  Weak<Label> m_textHeartValue;
  Weak<Label> m_textFriendSort;
  Weak<Label> m_textRequestSort;
  Weak<InputField> m_inputFieldNickname;  // takes the public id of a player
  Weak<Node> m_allHeartButton;
  Weak<Node> m_allHeartOff;
  Weak<Node> m_acceptAllButton;
  Weak<Node> m_acceptAllOff;
  Weak<Node> m_rejectAllButton;
  Weak<Node> m_rejectAllOff;
  Weak<UINoticeBase> m_heartNotice;
  Weak<UINoticeBase> m_requestNotice;
  Weak<UIPopupInPopup> m_infoPopup;
};

}  // namespace game
