/*
 * Fills an arena's card from its ArenaInfo and the player's own records. A tap makes that arena
 * the current one and asks for its ranking, and the rank panel opens only from the answer, because
 * it draws what Arenas() holds by then.
 */
#include "features/social/arena/UIArenaMenuItem.h"

#include "core/Numbers.h"
#include "features/social/arena/ArenaScreenRules.h"
#include "features/social/arena/UIArena.h"
#include "gamedata/Data.h"
#include "gamedata/tables/ArenaInfoData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "ui/widgets/UIRemainTimeText.h"

namespace game {
namespace {

const RegisterClass<UIArenaMenuItem> kClass;

}  // namespace

void UIArenaMenuItem::Bind(Binder& b) {
  b("m_textRemainTime", m_textRemainTime)("m_textRank", m_textRank)("m_textCombatPower", m_textCombatPower);
  b.On("OnClick", &UIArenaMenuItem::OnClick);
}

void UIArenaMenuItem::SetInfo(const Ref<protocol::ArenaInfo>& arena, std::function<void()> onSeasonEnd) {
  m_arenaInfo = arena;
  const ArenaType type = Data().ArenaInfoDataStorage()->GetArenaInfoData(arena->ArenaID)->ArenaType;
  m_textRank->SetText(RankText(Arenas().GetMyRankInfo(arena->ArenaID)));
  m_textCombatPower->SetText(ToFormatString(DefencePower(Player().DeckList, type)));
  Show();
  // The caller decides what the end of the season does: UIArenaMenuPanel hides the global card,
  // but hands the normal one a different callback.
  Start(UIRemainTimeText::UpdateRemainTime(arena->ExpireTime, m_textRemainTime, std::move(onSeasonEnd)));
}

void UIArenaMenuItem::OnClick() {
  Accept();
  Arenas().SetCurrentArenaInfo(m_arenaInfo);
  Api().SendArenaRankingRequest(m_arenaInfo->ArenaID, Alive(this, [] { Ui().Get<UIArena>()->OnRankPanel(); }));
}

}  // namespace game
