/*
 * Answers the arena requests and lets the boards follow what happens elsewhere: a login, saved
 * decks, a profile shown, an account deleted. The boards are objects made anew for each request,
 * and their state lives in the Turn's records. A board has to be advanced to the present before
 * its season, ranks or winners are used, which Open and IsOpenNow do by themselves. Enter gives
 * the player's entry for the current season and day, and the handlers change that entry directly.
 */
#include "standin/server/arena/Arena.h"

#include <algorithm>

#include "model/ArenaRules.h"
#include "standin/server/Answers.h"
#include "standin/server/Players.h"
#include "standin/server/Reward.h"
#include "standin/server/arena/ArenaDefences.h"
#include "standin/server/arena/ArenaRecords.h"
#include "standin/server/simulated/SimulatedArena.h"

namespace game::server {

using namespace protocol;

void UpdateArenas(Turn& turn) {
  for (ArenaBoard& board : ArenaBoard::All(turn)) {
    if (!board.Find(turn.Player.UID)) continue;
    // The attacks come before the board moves on, because AdvanceTo pays rewards by the places as
    // they are when it runs, and may end the season.
    LetSimulatedPlayersAttack(turn, board);
    board.AdvanceTo(turn.Now);
  }
}

void NoteSavedDecks(Turn& turn, const List<Ref<DeckInfo>>& decks) {
  for (ArenaBoard& board : ArenaBoard::All(turn)) {
    const ArenaType type = board.Rules().ArenaType;
    const bool isDefenceSaved = std::ranges::any_of(decks, [type](const auto& deck) {
      // The defence decks of an arena are taken as one unbroken range of types, from round 0 to
      // the last round. With three rounds, those are the types of rounds 0 to 2.
      return ArenaDefenceDeck(type, 0) <= deck->Type && deck->Type <= ArenaDefenceDeck(type, ArenaRoundCount(type) - 1);
    });
    // The decks are checked first, so a board that they do not concern is not advanced.
    if (isDefenceSaved && board.IsOpenNow()) NoteDefence(turn, board);
  }
}

void NoteShownProfile(Turn& turn, const Account& shown) {
  const Text& uid = shown.Player->UID;
  for (ArenaBoard& board : ArenaBoard::All(turn)) {
    const auto entry = board.Find(turn.Player.UID);
    if (!entry || !MayTakeRevengeOn(*entry, uid)) continue;
    // There is one target for each opponent, and a later look at the profile replaces the earlier
    // one.
    const auto target = FindOrAdd(board.Enter(turn.Player.UID).RevengeTargets, &ArenaMatchingInfo::UID, uid);
    target->PlayUserInfo = DefenceOf(turn.Data, shown, board.Rules().ArenaType);
  }
}

void LeaveArenas(Turn& turn) {
  for (ArenaBoard& board : ArenaBoard::All(turn)) {
    if (!board.Find(turn.Player.UID)) continue;
    // What is due up to now is settled while the entry still counts as a player's. Enter then
    // brings the entry into the current season, and Relist makes the lists take note of the
    // deletion within this request.
    board.AdvanceTo(turn.Now);
    ArenaEntry& entry = board.Enter(turn.Player.UID);
    entry.IsDeleted = true;
    board.Relist(entry);
  }
}

namespace {

constexpr std::size_t kOfferCount = 5;
constexpr std::size_t kOfferReach = 8;  // in places above and below the player

Ref<ArenaRankingInfo> RankingRowOf(const ArenaEntry& entry, std::int32_t rank) {
  return MakeRef(ArenaRankingInfo{.Score = entry.Info->Score,
                                  .LastCheck = entry.Info->ScoreLastChangedTime,
                                  .Rank = rank,
                                  .UID = entry.PlayerUID,
                                  .ArenaID = entry.Info->ArenaID});
}

// The uid has to name an existing account, since the result of the lookup is used at once.
Ref<PlayerInfo> ProfileOf(const Turn& turn, const Text& uid) { return PlayerOf(turn.Data, *turn.All().Find(uid)); }

// The client keeps the deck that it is told, so the stored one gets the same power.
Ref<DeckInfo> UpdatePower(Turn& turn, DeckType type, const List<Ref<DeckInfo>>& withPowers) {
  // A deck of this type has to be in both lists.
  const auto deck = FindBy(turn.Player.DeckList, &DeckInfo::Type, type);
  deck->CombatPower = FindBy(withPowers, &DeckInfo::Type, type)->CombatPower;
  return deck;
}

ArenaInfoResult GetArenaInfo(Turn& turn, const ArenaInfoRequest&) {
  UpdateArenas(turn);
  const auto withPowers = PlayerOf(turn.Data, turn.Mine)->DeckList;
  ArenaInfoResult result;
  for (ArenaBoard& board : ArenaBoard::All(turn)) {
    if (!board.IsOpenNow()) continue;
    // The defence is noted before the rank is read, and Enter comes before RankOf, since it may
    // give the entry a new season, a new score and so another place.
    NoteDefence(turn, board);
    const ArenaEntry& entry = board.Enter(turn.Player.UID);
    result.ArenaList.push_back(entry.Info);
    result.RankingList.push_back(RankingRowOf(entry, board.RankOf(entry)));
    const ArenaType type = board.Rules().ArenaType;
    for (int round = 0; round < ArenaRoundCount(type); ++round) {
      result.ArenaDeckList.push_back(UpdatePower(turn, ArenaAttackDeck(type, round), withPowers));
      result.ArenaDeckList.push_back(UpdatePower(turn, ArenaDefenceDeck(type, round), withPowers));
    }
  }
  return result;
}

ArenaRankingResult ArenaRanking(Turn& turn, const ArenaRankingRequest& request) {
  ArenaRankingResult result;
  std::int32_t rank = 0;
  // Top returns a list of its own, which outlives the temporary board. The two lists of the answer
  // run in parallel, row by row.
  for (const auto& entry : ArenaBoard::Open(turn, request.ArenaID).Top()) {
    result.RankingList.push_back(RankingRowOf(*entry, ++rank));
    result.PlayerInfoList.push_back(ProfileOf(turn, entry->PlayerUID));
  }
  return result;
}

ArenaGlobalWinnerResult ArenaGlobalWinner(Turn& turn, const ArenaGlobalWinnerRequest&) {
  ArenaGlobalWinnerResult result;
  for (ArenaBoard& board : ArenaBoard::All(turn)) {
    if (board.Rules().ArenaType != ArenaType::kGlobal) continue;
    // A season may have ended since anyone last looked, and its winners are only written when the
    // board advances.
    board.AdvanceTo(turn.Now);
    for (const Text& uid : board.Winners()) result.PlayerInfoList.push_back(ProfileOf(turn, uid));
  }
  return result;
}

// The players nearby are cut into as many bands as there are offers. One is drawn from each band, so that there are
// always stronger and weaker opponents to choose from.
List<Ref<ArenaMatchingInfo>> DrawOffers(Turn& turn, const ArenaBoard& board, const ArenaEntry& mine) {
  const ArenaType type = board.Rules().ArenaType;
  auto near = board.DefendersNear(mine, kOfferReach);
  // A defence is also lost by giving its last character away, of which the board hears only later.
  std::erase_if(near, [&](const auto& entry) { return !HasDefence(*turn.All().Find(entry->PlayerUID), type); });
  // With fewer players nearby than offers, each gets a band of one. With none there are no bands,
  // and the division below is never reached.
  const std::size_t bands = std::min(kOfferCount, near.size());
  List<Ref<ArenaMatchingInfo>> offers;
  for (std::size_t band = 0; band < bands; ++band) {
    // The bands share the players as evenly as whole numbers allow: 16 players in 5 bands start at
    // 0, 3, 6, 9 and 12, and the last band ends at 16. No band is empty and none overlap, so
    // nobody is offered twice. The end of a band is excluded from the draw.
    const auto startOf = [&](std::size_t index) { return static_cast<std::int32_t>(index * near.size() / bands); };
    const ArenaEntry& drawn = *near[static_cast<std::size_t>(turn.RandomSource(startOf(band), startOf(band + 1)))];
    offers.push_back(
        MakeRef(ArenaMatchingInfo{.UID = drawn.PlayerUID,
                                  .Score = drawn.Info->Score,
                                  .PlayUserInfo = DefenceOf(turn.Data, *turn.All().Find(drawn.PlayerUID), type)}));
  }
  return offers;
}

// MatchingResetCount is what is left of the day's free refreshes, so it counts down, and cash is
// taken only at 0.
void PayForRefresh(Turn& turn, const ArenaInfoData& rules, ArenaInfo& info) {
  if (info.MatchingResetCount > 0) {
    --info.MatchingResetCount;
  } else {
    turn.PayCash(rules.RefreshPrice);
  }
}

// Without a refresh the offers stay until a match has been fought or AutoMatchExpireTime minutes have passed.
ArenaMatchingResult ArenaMatching(Turn& turn, const ArenaMatchingRequest& request) {
  ArenaBoard board = ArenaBoard::Open(turn, request.ArenaID);
  ArenaEntry& entry = board.Enter(turn.Player.UID);
  ArenaInfo& info = *entry.Info;
  if (request.IsRefresh) PayForRefresh(turn, board.Rules(), info);
  const bool areExpired = info.MatchingLastCheck + TimeSpan::FromMinutes(board.Rules().AutoMatchExpireTime) <= turn.Now;
  // Only a refresh that was asked for is paid; offers that have expired or run out are replaced
  // for free. An empty draw is not kept either, so the next request tries again.
  if (request.IsRefresh || areExpired || info.MatchingList.empty()) {
    info.MatchingList = DrawOffers(turn, board, entry);
    info.MatchingLastCheck = turn.Now;
  }
  ArenaMatchingResult result{.MatchingList = info.MatchingList};
  // The profiles are made anew for each answer, while the defence inside an offer stays as it was
  // when drawn.
  for (const auto& offer : info.MatchingList) result.PlayerInfoList.push_back(ProfileOf(turn, offer->UID));
  return result;
}

ArenaPlayLogResult ArenaPlayLog(Turn& turn, const ArenaPlayLogRequest& request) {
  ArenaPlayLogResult result;
  for (const Text& playUid : request.PlayUIDs) {
    // Rounds that are not found are left out, so the answer may be shorter than the request.
    if (const auto log = RecordedRound(turn, playUid)) result.PlayLogs.push_back(log);
  }
  return result;
}

ArenaTicketBuyResult ArenaTicketBuy(Turn& turn, const ArenaTicketBuyRequest& request) {
  const ArenaInfoData& rules = ArenaBoard::Open(turn, request.ArenaID).Rules();
  Require(rules.ArenaType != ArenaType::kGlobal, Reason::kArenaBuyGlobalTicket);
  turn.PayCash(rules.TicketPrice);
  return {.RewardResult = Reward(turn).Item(ArenaTicketItem(rules.ArenaType), 1).Result()};
}

ArenaFreeTicketByADResult ArenaFreeTicketByAD(Turn& turn, const ArenaFreeTicketByADRequest& request) {
  ArenaBoard board = ArenaBoard::Open(turn, request.ArenaID);
  const ADType advert = board.Rules().ArenaType == ArenaType::kGlobal ? ADType::PVPGlobal : ADType::PVPNormal;
  Require(request.ADType == advert, Reason::kADRequestInvalidType);
  // Throws when no view is left, so the ticket below is not given.
  turn.WatchAdvert(advert);
  // Enter first sets the day's free tickets if that is still to be done. The extra ticket
  // therefore comes on top and is not overwritten later that day.
  ++board.Enter(turn.Player.UID).Info->FreeTicketCount;
  return {};
}

const RegisterAnswers kAnswers([](Answers& answers) {
  answers.On(GetArenaInfo);
  answers.On(ArenaRanking);
  answers.On(ArenaGlobalWinner);
  answers.On(ArenaMatching);
  answers.On(ArenaPlayLog);
  answers.On(ArenaTicketBuy);
  answers.On(ArenaFreeTicketByAD);
});

}  // namespace

}  // namespace game::server
