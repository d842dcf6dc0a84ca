/*
 * Shows a player's profile and party, with extra buttons for a friend or for a guild member who
 * may be managed. A PlayerInfoRoute brings the player to SetInfo(), which keeps the route in
 * m_shown for the taps that follow. Removing a friend is sent at once, whereas the guild actions
 * share ConfirmGuildAction(), which asks first and then runs the request it was given. After a
 * guild action the route's OnMemberChanged lets the opener refresh its list.
 */
#include "features/social/profile/UIPlayerInfoPopup.h"

#include "engine/draw/RichText.h"
#include "features/social/friends/UIFriendsPopup.h"
#include "gamedata/tables/GameConstantsData.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

using protocol::DeckType;

const RegisterClass<UIPlayerInfoPopup> kClass;

// The name of the tower that a party climbs, or an empty text for any other party.
std::string GetInfiniteType(DeckType deckType) {
  switch (deckType) {
    case DeckType::InfiniteNormal: return Texts().GetString("mn_rankboard_infinity_general");
    case DeckType::InfiniteHalvenor: return Texts().GetString("ui_faciton_01");
    case DeckType::InfiniteVoziv: return Texts().GetString("ui_faciton_02");
    case DeckType::InfiniteDaruzed: return Texts().GetString("ui_faciton_03");
    case DeckType::InfiniteOutlaw: return Texts().GetString("ui_faciton_04");
    default: return "";
  }
}

std::string PartyTitle(DeckType deckType) {
  // The chapter party has a title of its own. Any other party gets the tower title with the
  // tower's name put in, and GetInfiniteType() leaves that name empty for a party that is not one
  // of the five listed.
  if (deckType == DeckType::Chapter) return Texts().GetString("mn_friend_profile_main_character");
  return Texts().GetString("mn_friend_profile_tower_party", GetInfiniteType(deckType));
}

}  // namespace

void UIPlayerInfoPopup::Bind(Binder& b) {
  b("m_uiProfilePanel", m_uiProfilePanel)("m_textTitle", m_textTitle)("m_deckPanel", m_deckPanel);
  b("m_friendActions", m_friendActions)("m_guildLeaderButtonGo", m_guildLeaderButtonGo);
  b("m_buttonElder", m_buttonElder)("m_buttonDismissElder", m_buttonDismissElder);
  b.On("OnClickDelete", &UIPlayerInfoPopup::OnClickDelete)
      .On("OnClickGuildKick", &UIPlayerInfoPopup::OnClickGuildKick)
      .On("OnClickGuildLeader", &UIPlayerInfoPopup::OnClickGuildLeader)
      .On("OnClickElder", &UIPlayerInfoPopup::OnClickElder)
      .On("OnClickDismissElder", &UIPlayerInfoPopup::OnClickDismissElder);
}

// From here on, opening a PlayerInfoRoute anywhere leads to SetInfo().
void UIPlayerInfoPopup::Initialize() { Ui().Answer<PlayerInfoRoute>(*this, &UIPlayerInfoPopup::SetInfo); }

void UIPlayerInfoPopup::SetInfo(const PlayerInfoRoute& route) {
  // The route is copied, because the button handlers need its player and callback long after this
  // call.
  m_shown = route;
  const auto& member = route.GuildMember;
  const bool isMyInfo = route.Player->UID == Player().UserUID;
  m_uiProfilePanel->SetInfo(route.Player);
  m_textTitle->SetText(PartyTitle(route.Deck));
  m_deckPanel->SetInfo(*route.Player, route.Deck, isMyInfo);
  m_friendActions->SetActive(route.IsFriend);
  // The route carries a guild record only when the opener lets the player manage this member, so
  // its presence alone decides whether the leader's buttons show.
  m_guildLeaderButtonGo->SetActive(!!member);
  // The position is read only with a member present, as the pointer may be null. An elder gets the
  // button to dismiss him, anyone else the one to appoint him.
  if (member) ShowTwin(m_buttonDismissElder, m_buttonElder, member->GuildPosition == protocol::GuildPosition::Elder);
}

void UIPlayerInfoPopup::OnClickDelete() {
  Accept();
  // The friends list is refreshed first, so the removed friend is gone from it when this popup
  // closes.
  const auto onRemoved = [this] {
    Ui().Get<UIFriendsPopup>()->UpdateList();
    Close();
  };
  Api().SendFriendRemoveRequest(m_shown.Player->UID, Alive(this, onRemoved));
}

// --- What a guild's leader can do with a member

void UIPlayerInfoPopup::ConfirmGuildAction(std::string_view questionKey, GuildRequest send) {
  Accept();
  // The opener's callback is copied now, so it stays the one that belongs to this question even if
  // m_shown is replaced before the answer. It may be empty, hence the check, and it runs before
  // the popup closes.
  const Call<> onDone = Alive(this, [this, onMemberChanged = m_shown.OnMemberChanged] {
    if (onMemberChanged) onMemberChanged();
    Close();
  });
  // A nickname is text that a player typed, so its tags are escaped; otherwise they could change
  // the look of the question.
  const std::string name = engine::EscapeTags(m_shown.Player->Nickname);
  Ui().Ask({.message = Texts().GetString(questionKey, name, Player().GameConstants().GuildJoinWaitTime),
            .ok = [send, uid = m_shown.Player->UID, onDone] { send(uid, onDone); },
            .cancelButton = true,
            .closeButton = true});
}

void UIPlayerInfoPopup::OnClickGuildKick() {
  // The lambda fits the request to the form that ConfirmGuildAction() expects: a UID and a
  // callback.
  ConfirmGuildAction("ui_guild_member_kick_confirm",
                     [](const Text& uid, const Call<>& done) { Api().SendGuildUserKickRequest(uid, done); });
}

void UIPlayerInfoPopup::OnClickGuildLeader() {
  ConfirmGuildAction("ui_guild_member_delegate_leader_confirm",
                     [](const Text& uid, const Call<>& done) { Api().SendGuildLeaderDelegateRequest(uid, done); });
}

void UIPlayerInfoPopup::OnClickElder() {
  // Appointing and dismissing use the same request and differ only in the flag, so the flag must
  // match the question's key.
  ConfirmGuildAction("ui_guild_member_appoint_elder_confirm", [](const Text& uid, const Call<>& done) {
    Api().SendGuildElderAppointRequest(uid, /*isAppoint=*/true, done);
  });
}

void UIPlayerInfoPopup::OnClickDismissElder() {
  ConfirmGuildAction("ui_guild_member_dismiss_elder_confirm", [](const Text& uid, const Call<>& done) {
    Api().SendGuildElderAppointRequest(uid, /*isAppoint=*/false, done);
  });
}

}  // namespace game
