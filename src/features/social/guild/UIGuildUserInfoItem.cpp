#include "features/social/guild/UIGuildUserInfoItem.h"

#include "features/social/guild/UIGuild.h"
#include "player/ClientDataManager.h"
#include "ui/routes/PlayerRoutes.h"

namespace game {
namespace {

const RegisterClass<UIGuildUserInfoItem> kClass;

// The leader may have come through the leader board's popup, whose list would go on showing the members as they were.
void ShowChangedMembers() {
  Ui().Close(UIType::kGuildInfo);
  Ui().Get<UIGuild>()->OnPanel(UIGuild::GuildPanelEnum::kInfo);
}

}  // namespace

void UIGuildUserInfoItem::Bind(Binder& b) {
  b("m_profilePanel", m_profilePanel)("m_positionMark", m_positionMark)("m_textContribution", m_textContribution);
  b.On("OnClickProfile", &UIGuildUserInfoItem::OnClickProfile);
}

// The player's own record may have grown since the list was fetched.
void UIGuildUserInfoItem::Setup(const Ref<UIGuildUserInfoData>& member) {
  m_member = member;
  m_profilePanel->SetInfo(member->PlayerInfo);
  m_positionMark->SetPosition(member->GuildUserInfo->GuildPosition);
  const auto& newest = IsMe() ? MyGuild().GuildUserInfo() : member->GuildUserInfo;
  m_textContribution->SetText(Format("{0:N0}", newest->Contribution));
}

bool UIGuildUserInfoItem::IsMe() const { return m_member->PlayerInfo->UID == Player().UserUID; }

bool UIGuildUserInfoItem::MayManage() const {
  return MyGuild().MayDo(GuildAction::kManageMembers) && !IsMe() &&
         m_member->GuildUserInfo->GuildUID == MyGuild().GuildUserInfo()->GuildUID;
}

void UIGuildUserInfoItem::OnClickProfile() {
  const auto& player = m_member->PlayerInfo;
  if (!MayManage()) return LeadTo(PlayerInfoRoute{.Player = player});
  LeadTo(
      PlayerInfoRoute{.Player = player, .GuildMember = m_member->GuildUserInfo, .OnMemberChanged = ShowChangedMembers});
}

}  // namespace game
