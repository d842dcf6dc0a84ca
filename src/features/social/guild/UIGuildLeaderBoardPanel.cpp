/*
 * Switches between two rankings that share the marks, the boards and the empty sign. OnPanel
 * starts the countdown and draws the guilds from data already held, while a toggle fetches its
 * ranking first and draws it when the answer comes. Both boards order their records with Ranked,
 * fill their list, and then set the player's own row, which stands apart from it.
 */
#include "features/social/guild/UIGuildLeaderBoardPanel.h"

#include <algorithm>

#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "player/GuildManager.h"
#include "ui/widgets/UIRemainTimeText.h"

namespace game {
namespace {

const RegisterClass<UIGuildLeaderBoardPanel> kClass;

// Makes a row of each record, with the highest damage first and ranks from 1.
template <class RankRow, class Record, class Damage>
List<RankRow> Ranked(List<Ref<Record>> records, Damage Record::*damage) {
  // The list was passed by value, so the order in MyGuild() stays as it is. Records with equal
  // damage keep the order they came in.
  std::ranges::stable_sort(records, std::greater(), [damage](const auto& record) { return (*record).*damage; });
  List<RankRow> rows;
  // The size is read before the row is added, so the first gets 0 + 1. Damages of 50, 90 and 50
  // give rank 1 to the 90, and 2 and 3 to the equal ones.
  for (const auto& record : records) rows.push_back({record, static_cast<int>(rows.size()) + 1});
  return rows;
}

// A player who has not hunted yet gets a row without rank and damage.
UIRankGuildUserData OwnRow(const List<UIRankGuildUserData>& rows) {
  for (const UIRankGuildUserData& row : rows) {
    if (row.GuildHuntPlayInfo->UID == Player().UserUID) return row;
  }
  return {.GuildHuntPlayInfo = MakeRef(protocol::GuildHuntPlayInfo{.UID = Player().UserUID}), .Rank = -1};
}

}  // namespace

void UIGuildLeaderBoardPanel::Bind(Binder& b) {
  b("m_onMarks", m_onMarks, 2)("m_boards", m_boards, 2)("m_emptyGo", m_emptyGo)("m_textRemainTime", m_textRemainTime);
  b("m_guilds", m_guilds)("m_myGuildRankItem", m_myGuildRankItem);
  b("m_members", m_members)("m_myRankGuildUserItem", m_myRankGuildUserItem);
  b.On("OnToggleChange", &UIGuildLeaderBoardPanel::OnToggleChange);
}

void UIGuildLeaderBoardPanel::OnPanel() {
  UIPanel::OnPanel();
  // Ends the countdown of an earlier visit, which would otherwise go on writing to the same label
  // beside the new one.
  m_countdown.Stop();
  m_countdown =
      Start(UIRemainTimeText::UpdateRemainTime(MyGuild().CurrentGuildHuntInfo->ExpiredTime, m_textRemainTime));
  OnGuildBoard();
}

void UIGuildLeaderBoardPanel::OnToggleChange(ToggleEnum toggle) {
  Accept(SoundType::sfx_UI_tab_change);
  // Marks and boards change only once the answer has come, so the old ranking stays in view until
  // then.
  if (toggle == ToggleEnum::GuildRank) return Api().SendGuildRankList(Alive(this, [this] { OnGuildBoard(); }));
  Api().SendGuilUserRankList(Alive(this, [this] { OnGuildUserBoard(); }));
}

void UIGuildLeaderBoardPanel::ShowToggle(ToggleEnum toggle, bool isEmpty) {
  // The enum's value is the index in both lists: GuildUserRank is 1 and shows the second node of
  // each.
  ShowOnly(m_onMarks, static_cast<int>(toggle));
  ShowOnly(m_boards, static_cast<int>(toggle));
  m_emptyGo->SetActive(isEmpty);
}

void UIGuildLeaderBoardPanel::OnGuildBoard() {
  const auto rows = Ranked<UIGuildRankData>(MyGuild().GuildRankInfosTuple.Entries, &protocol::GuildInfo::TotalDamage);
  ShowToggle(ToggleEnum::GuildRank, rows.empty());
  m_guilds.Initialize(rows);
  // The own rank is taken from MyGuild() and not from the rows. It counts from 0, so a CurrentRank
  // of 4 is shown as 5.
  m_myGuildRankItem->Setup({.GuildInfo = MyGuild().GuildInfo, .Rank = MyGuild().CurrentRank + 1});
}

void UIGuildLeaderBoardPanel::OnGuildUserBoard() {
  const auto rows =
      Ranked<UIRankGuildUserData>(MyGuild().GuildUserRankInfosTuple.Entries, &protocol::GuildHuntPlayInfo::Damage);
  ShowToggle(ToggleEnum::GuildUserRank, rows.empty());
  m_members.Initialize(rows);
  m_myRankGuildUserItem->Setup(OwnRow(rows));
}

}  // namespace game
