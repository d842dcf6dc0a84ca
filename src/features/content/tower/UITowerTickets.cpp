/*
 * Writes the tickets left against the day's limit and starts the countdown to the daily reset,
 * with Fill itself as the callback that refreshes both.
 */
#include "features/content/tower/UITowerTickets.h"

#include "core/Format.h"
#include "gamedata/tables/GameConstantsData.h"
#include "player/ClientDataManager.h"
#include "player/LocalChanges.h"
#include "protocol/battle/InfiniteDungeon.h"
#include "ui/widgets/UIRemainTimeText.h"

namespace game {
namespace {

const RegisterClass<UITowerTickets> kClass;

}  // namespace

void UITowerTickets::Fill() {
  RefreshInfiniteDungeonTicket();
  const int tickets = Player().InfiniteDungeonInfo->Ticket;
  // With none left of 3, only the 0 turns red and the "/3" keeps its colour.
  m_textCount->SetText(Format(tickets <= 0 ? "<color=red>{0}</color>/{1}" : "{0}/{1}", tickets,
                              Player().GameConstants().InfinityDungeonClearLimit));
  Start(UIRemainTimeText::UpdateRemainTime(UIRemainTimeText::DailyResetTime(), m_textRemainTime, [this] { Fill(); }));
}

}  // namespace game
