/*
 * Shows the open applications to the own guild and sends the answers to them. An answer to one
 * applicant and an answer to all both go through Answer, which draws everything again from
 * MyGuild().JoinRquestPlayerList after the server's reply. The count taken at opening tells Close
 * whether that list has changed, and so whether the members must be fetched again.
 */
#include "features/social/guild/UIGuildJoinListPopup.h"

#include <algorithm>

#include "engine/Input.h"
#include "features/social/guild/GuildTexts.h"
#include "features/social/guild/UIGuild.h"
#include "gamedata/Data.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/GuildManager.h"

namespace game {
namespace {

const RegisterClass<UIGuildJoinListPopup> kClass;

// The server does not say why it could not take an applicant. If there is room, he has gone elsewhere or waited too
// long.
void TellIfNotAccepted(const List<Text>& uids) {
  const auto wasSent = [&uids](const auto& applicant) { return uids.Contains(applicant->UID); };
  // Whoever was sent and is still in the list counts as not taken: with a and b sent and only b
  // left, the message appears.
  if (std::ranges::none_of(MyGuild().JoinRquestPlayerList, wasSent)) return;
  const bool isFull = IsGuildFull(Data(), *MyGuild().GuildInfo);
  Ui().ShowToastMessage(isFull ? "ui_guild_join_application_limit_member" : "ui_guild_application_ended");
}

}  // namespace

void UIGuildJoinListPopup::Bind(Binder& b) {
  b("m_textApplications", m_textApplications)("m_textMembers", m_textMembers);
  b("m_applicants", m_applicants)("m_emptyGo", m_emptyGo)("m_buttonsOn", m_buttonsOn)("m_buttonsOff", m_buttonsOff);
  b.On("OnClickAnswerAll", &UIGuildJoinListPopup::OnClickAnswerAll);
}

void UIGuildJoinListPopup::Initialize() {
  // Set as an item is made, so SetInfo can give the items new data without setting the handler
  // again.
  m_applicants.WhenMade([this](UIGuildJoinUserItem& item) {
    item.OnAnswer = [this](const Text& uid, bool isAccept) { Answer({uid}, isAccept); };
  });
}

void UIGuildJoinListPopup::OpenInit() {
  m_initJoinUserCount = MyGuild().JoinRquestPlayerList.size();
  SetInfo();
  m_applicants->ScrollToStart();
}

void UIGuildJoinListPopup::SetInfo() {
  const Players& applicants = MyGuild().JoinRquestPlayerList;
  const protocol::GuildInfo& guild = *MyGuild().GuildInfo;
  m_textApplications->SetText(
      Format("{0} {1}", Texts().GetColonString("ui_guild_join_application_number"), applicants.size()));
  m_textMembers->SetText(
      Format("{0} {1}", Texts().GetColonString("ui_guild_member_number"), GuildMemberCountText(guild)));
  m_applicants.SetData(applicants);
  m_emptyGo->SetActive(applicants.empty());
  // Needs both an applicant and a free place. A full guild gets the other set of buttons even
  // while players wait.
  ShowTwin(m_buttonsOn, m_buttonsOff, !applicants.empty() && !IsGuildFull(Data(), guild));
}

void UIGuildJoinListPopup::OnClickAnswerAll(bool isAccept) {
  List<Text> uids;
  for (const auto& applicant : MyGuild().JoinRquestPlayerList) uids.push_back(applicant->UID);
  Answer(uids, isAccept);
}

void UIGuildJoinListPopup::Answer(const List<Text>& uids, bool isAccept) {
  Accept();
  // The uids are captured by value, because the caller's list may be gone when the answer arrives.
  const auto onAnswered = [this, uids] {
    SetInfo();
    engine::Input::Create().Spare(engine::Input::kNext);
    TellIfNotAccepted(uids);
  };
  Api().SendGuildJoinAcceptRequest(uids, isAccept, Alive(this, onAnswered));
}

void UIGuildJoinListPopup::Close() {
  // Keeps a repeated call from fetching the members a second time while the popup is closing.
  if (IsClosedOrClosing()) return;
  MyGuild().IsGuildUserListForceUpdate = true;
  // Opened with 3 applications and still at 3, the popup closes at once; with 2 left, the members
  // are fetched first.
  if (MyGuild().JoinRquestPlayerList.size() == m_initJoinUserCount) return UIPopup::Close();
  const auto onMembers = [this] {
    // Names the base class, since a plain Close() would enter this override again.
    UIPopup::Close();
    Ui().Get<UIGuild>()->OnPanel(UIGuild::GuildPanelEnum::kInfo);
  };
  Api().SendGuildUserInfos(MyGuild().GuildInfo->UID, Alive(this, onMembers));
}

}  // namespace game
