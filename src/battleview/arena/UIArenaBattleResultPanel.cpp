#include "battleview/arena/UIArenaBattleResultPanel.h"

#include <algorithm>
#include <cstdlib>

#include "battleview/UIBattleMissionLine.h"
#include "core/Format.h"
#include "player/ArenaManager.h"
#include "player/ClientDataManager.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UIArenaBattleResultPanel> kClass;

constexpr Color kWinnerScore{139, 221, 126, 255};
constexpr Color kLoserScore{255, 122, 110, 255};

// The ArenaManager's own row is that from before the match, until the list of arenas is fetched again.
int ScoreBeforeMatch() {
  const auto row = Arenas().GetMyRankInfo(Arenas().CurrentArenaInfo->ArenaID);
  return row ? row->Score : 0;
}

}  // namespace

void UIArenaBattleResultPanel::Bind(Binder& b) {
  b("m_profileImages", m_profileImages)("m_nickNames", m_nickNames)("m_textScores", m_textScores);
  b("m_textRank", m_textRank)("m_rewardGridController", m_rewardGridController);
  b("m_questLineImage", m_questLineImage);
}

void UIArenaBattleResultPanel::SetInfo(bool isWin, const Ref<protocol::RewardResultInfo>& reward) {
  Show();
  const ArenaManager& arena = Arenas();
  const auto known = arena.OpponentBasicInfo();
  const protocol::UserBasicInfo opponent = known ? *known : protocol::UserBasicInfo();
  ShowWho(kPlayer, Player().ProfileImage, Player().Nickname);
  ShowWho(kOpponent, opponent.ProfileImage, opponent.Nickname);
  ShowScore(kPlayer, isWin, ScoreBeforeMatch() + arena.CurrentChangedScore, arena.CurrentChangedScore);
  ShowScore(kOpponent, !isWin, arena.CurrentTargetScore, arena.CurrentTargetChangedScore);
  m_textRank->SetText(Format("{0}:   <color=white><size= 32>{1:N0} </size></color>",
                             Texts().GetString("ui_arena_normal_ranking_mine"), arena.CurrentResultRanking));
  m_rewardGridController.SetData(reward);
  m_questLineImage->SetMissionString(Player().GetBattleResultMission());
}

void UIArenaBattleResultPanel::ShowWho(Side side, std::string_view profileImage, const std::string& nickname) {
  m_profileImages[side]->SetPicture(Sprites().GetCharacterProfile(profileImage));
  m_nickNames[side]->SetText(nickname);
}

// The server counts the player's change as a gain and the opponent's as a loss, so the outcome decides the sign.
// The change is 0 when the loser had no score left.
void UIArenaBattleResultPanel::ShowScore(Side side, bool isWinner, int score, int change) {
  const char* sign = change == 0 ? "" : isWinner ? "+" : "-";
  m_textScores[side]->SetTint(isWinner ? kWinnerScore : kLoserScore);
  m_textScores[side]->SetText(Format("<sprite name=\"pvp\"><color=white> {0:N0} </color> ({1}{2})", std::max(score, 0),
                                     sign, std::abs(change)));
}

}  // namespace game
