/*
 * Shows one hunt battle and leads to the fighter's info or to the battle's report. Setup() keeps
 * the battle, and both taps work from its two IDs: UID for the player and PlayUID for the log.
 */
#include "features/social/hunt/UIGuildHuntItem.h"

#include "core/Numbers.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/GuildManager.h"
#include "ui/routes/BattleRoutes.h"
#include "ui/routes/PlayerRoutes.h"

namespace game {
namespace {

const RegisterClass<UIGuildHuntItem> kClass;

}  // namespace

void UIGuildHuntItem::Bind(Binder& b) {
  b("m_member", m_member)("m_labelDamage", m_labelDamage)("m_textDamage", m_textDamage);
  b("m_buttonBattleLog", m_buttonBattleLog);
  b.On("OnClickProfile", &UIGuildHuntItem::OnClickProfile).On("OnClickBattleLog", &UIGuildHuntItem::OnClickBattleLog);
}

// The leader board's row of a player who has not hunted yet has no battle behind it.
void UIGuildHuntItem::Setup(const Ref<protocol::GuildHuntPlayInfo>& play) {
  m_play = play;
  m_member->SetMember(play->UID);
  m_labelDamage->SetText(Texts().GetColonString("ui_battle_report_damage_dealt"));
  m_textDamage->SetText(ToFormatString(play->Damage));
  m_buttonBattleLog->SetActive(!play->PlayUID.IsEmpty());
}

void UIGuildHuntItem::OnClickProfile() {
  // The member is looked up at the tap and not in Setup(). The lookup can come back empty, and
  // then there is no player info to open.
  const auto member = MyGuild().GetMyGuildUserInfo(m_play->UID);
  if (!member) return Refuse("ui_common_character_not_found");
  LeadTo(PlayerInfoRoute{.Player = member->PlayerInfo});
}

void UIGuildHuntItem::OnClickBattleLog() {
  Accept();
  // The callback captures nothing from the row, so it does not matter whether the row is gone or
  // shows another battle when the answer arrives. A missing log ends in a message instead of an
  // empty report.
  Api().SendGuildHuntPlayLog(m_play->PlayUID, [](const Ref<protocol::PlayLogInfo>& playLog) {
    if (!playLog) return Ui().ShowToastMessage("error_message_unknown_issue");
    Ui().Open(BattleReportRoute{.PlayLogs = {playLog}});
  });
}

}  // namespace game
