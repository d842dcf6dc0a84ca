/*
 * Stores arena answers in the ArenaManager and books their costs and gains on the player. The
 * opponents' price is worked out from the local arena record, so that record must still hold the
 * old count when the price is read. A finished battle spends its ticket here, while its reward is
 * only parked.
 */
#include "player/answers/Arena.h"

#include "gamedata/Data.h"
#include "gamedata/tables/ArenaInfoData.h"
#include "player/ArenaManager.h"
#include "player/ClientDataManager.h"
#include "player/answers/Pay.h"

namespace game {

void ApplyArenaInfo(const protocol::ArenaInfoResult& answer) {
  Arenas().SetArenaList(answer.ArenaList, answer.RankingList);
  for (const auto& deck : answer.ArenaDeckList) EditPlayer().SetDeckInfo(deck, /*calculateCombatPower=*/false);
}

int ArenaRefreshPrice(const protocol::ArenaInfo& arena) {
  if (arena.MatchingResetCount > 0) return 0;
  const auto row = Data().ArenaInfoDataStorage()->GetArenaInfoData(arena.ArenaID);
  return row ? row->RefreshPrice : 0;
}

void ApplyArenaMatching(protocol::ArenaInfo& arena, bool isRefresh, const protocol::ArenaMatchingResult& answer) {
  arena.MatchingList = answer.MatchingList;
  Arenas().SetCurrentMatchPlayerInfos(answer.PlayerInfoList);
  if (!isRefresh) return;
  // Read before the count drops: with 1 free refresh left the price is 0 and the count becomes 0,
  // so the next refresh costs RefreshPrice.
  const int price = ArenaRefreshPrice(arena);
  --arena.MatchingResetCount;
  if (price > 0) Pay({ItemID::Cash, price});
}

void ApplyArenaBattleFinish(const protocol::ArenaFinishResult& answer) {
  Arenas().SetCurrentBattleResult(answer.RewardResult, answer.ScoreChanged, answer.TargetScoreChanged, answer.Ranking,
                                  answer.TargetScore);
  // A match entered by other means than a ticket leaves the ticket count alone.
  if (Arenas().CurrentArenaPriceType != protocol::ArenaPriceType::kTicket) return;
  EditPlayer().DecreaseItem(Arenas().CurrentTicketID(), 1, /*updateCurrency=*/false);
}

void ApplyBuyArenaTicket(int arenaID, const Ref<protocol::RewardResultInfo>& ticket) {
  EditPlayer().GiveReward(ticket, true, false);
  const auto row = Data().ArenaInfoDataStorage()->GetArenaInfoData(arenaID);
  if (row) Pay({ItemID::Cash, row->TicketPrice});
}

void ApplyArenaFreeTicketByAD(int arenaID, protocol::ADType adType) {
  EditPlayer().IncreaseADCountInfo(adType);
  // The count moves only if the arena on display is the one the ticket was for.
  const auto& shown = Arenas().CurrentArenaInfo;
  if (shown && shown->ArenaID == arenaID) ++shown->FreeTicketCount;
}

}  // namespace game
