/*
 * Fills one place of the ranking from a ranking entry and a profile, either of which may be empty;
 * rank, score and power then fall back to 0. The power and the tap both go through CurrentProfile,
 * so the number on the row and the popup behind it draw on the same source.
 */
#include "features/social/arena/UIArenaRankItem.h"

#include "core/Format.h"
#include "core/Numbers.h"
#include "features/social/arena/ArenaScreenRules.h"
#include "features/social/arena/UIArenaFigure.h"
#include "features/social/arena/UIArenaProfilePopup.h"
#include "features/social/ranking/UIRankMark.h"
#include "gamedata/tables/ArenaInfoData.h"
#include "player/ClientDataManager.h"
#include "ui/widgets/UIProfilePanel.h"

namespace game {
namespace {

const RegisterClass<UIArenaRankItem> kClass;

}  // namespace

void UIArenaRankItem::Bind(Binder& b) {
  b("m_profilePanel", m_profilePanel)("m_rankMark", m_rankMark);
  b("m_textPoint", m_textPoint)("m_textCombatPower", m_textCombatPower).Optional("m_figure", m_figure);
  b.On("OnClickProfile", &UIArenaRankItem::OnClickProfile);
}

void UIArenaRankItem::Setup(const UIArenaRankData& data) {
  m_data = data;
  Show();
  m_profilePanel->SetInfo(data.PlayerInfo);
  if (m_figure) m_figure->ShowPortraitOf(data.PlayerInfo);
  m_rankMark->SetRank(data.ArenaRankingInfo ? data.ArenaRankingInfo->Rank : 0);
  m_textPoint->SetText(Format("{0:N0}", data.ArenaRankingInfo ? data.ArenaRankingInfo->Score : 0));
  const auto profile = CurrentProfile();
  const float power = profile ? DefencePower(profile->DeckList, Arenas().CurrentArenaInfoData->ArenaType) : 0;
  m_textCombatPower->SetText(ToFormatString(power));
}

// An empty profile is passed on as it is: Setup shows a power of 0 for it, and OpenFor refuses the
// tap with a toast.
Ref<protocol::PlayerInfo> UIArenaRankItem::CurrentProfile() const {
  const auto& listed = m_data.PlayerInfo;
  if (!listed || listed->UID != Player().UserUID) return listed;
  // Runs on each call, not just in Setup, so a tap also asks for the player's record afresh.
  Player().UpdateMyPlayerInfo();
  return Player().MyPlayerInfo();
}

void UIArenaRankItem::OnClickProfile() { UIArenaProfilePopup::OpenFor(CurrentProfile()); }

}  // namespace game
