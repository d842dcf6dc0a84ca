/*
 * Answers the two requests of an arena match, its start and its finish. The start checks the
 * price, finds the opponent's defence among the offers or the lost matches, stores the attack
 * parties and begins one battle per round. What was agreed is kept as a BegunArenaMatch, which the
 * finish takes back and compares with its own request. Only then is the price paid, the opponent
 * used up and the score moved, and only if the season of the start is still running.
 */
#include "model/ArenaRules.h"
#include "protocol/Wire.h"
#include "standin/server/Answers.h"
#include "standin/server/Decks.h"
#include "standin/server/Missions.h"
#include "standin/server/PlayLogs.h"
#include "standin/server/Reward.h"
#include "standin/server/arena/ArenaDefences.h"
#include "standin/server/arena/ArenaRecords.h"

namespace game::server {

// The match that a player has started and not finished. A new start takes its place.
struct BegunArenaMatch {
  static constexpr std::string_view kKind = "arena-match";  // its key is the attacker's UID

  std::int32_t ArenaID{};
  // The season of the entry at the start. CountMatch compares it to notice that another season has
  // begun meanwhile.
  std::int32_t Season{};
  // The UID of an offer for kMatching, but the PlayUID of a lost match for kRevenge.
  Text MatchingUID{};
  protocol::ArenaStartType StartType{};
  protocol::ArenaPriceType PriceType{};
};

}  // namespace game::server

namespace protocol {
PROTOCOL_CODEC(game::server::BegunArenaMatch)
}  // namespace protocol

namespace game::server {

using namespace protocol;

namespace {

void RequirePrice(const Turn& turn, const ArenaInfo& info, ArenaType type, ArenaPriceType price) {
  if (price == ArenaPriceType::KFree) return Require(info.FreeTicketCount > 0, Reason::kArenaFreeTicketNotEnough);
  // Any price type other than these two is refused here as well, with the reason for a missing
  // ticket.
  Require(price == ArenaPriceType::kTicket && turn.Count(ArenaTicketItem(type)) > 0, Reason::kArenaTicketNotEnough);
}

void PayPrice(Turn& turn, ArenaInfo& info, ArenaType type, ArenaPriceType price) {
  // Checked again, because the start takes nothing and the ticket may have been spent before the
  // finish.
  RequirePrice(turn, info, type, price);
  if (price == ArenaPriceType::KFree) {
    --info.FreeTicketCount;
  } else {
    turn.Pay(ArenaTicketItem(type), 1);
  }
}

// --- The start

Ref<PlayLogUserInfo> OfferedDefence(const ArenaEntry& mine, const Text& offerUid) {
  const auto offer = FindBy(mine.Info->MatchingList, &ArenaMatchingInfo::UID, offerUid);
  Require(!!offer, Reason::kArenaMatchingNotExists);
  return offer->PlayUserInfo;
}

Ref<PlayLogUserInfo> DefenceToAvenge(const Turn& turn, const ArenaEntry& mine, const Text& playUid, ArenaType type) {
  const auto record = FindBy(mine.Info->ArenaLogList, &ArenaLogInfo::PlayUID, playUid);
  Require(!!record, Reason::kArenaLogNotFind);
  // This comes before MayAvenge, which is false for an avenged record too and would give the less
  // exact reason.
  Require(!record->IsRevenged, Reason::kArenaAlreadyRevenged);
  Require(MayAvenge(mine, *record), Reason::kArenaRevengeNotAllow);
  // The record's PlayerUID is the former attacker, who now defends. If no profile has been kept
  // for the revenge, the defence is built from the account as it is now.
  const auto shown = FindBy(mine.RevengeTargets, &ArenaMatchingInfo::UID, record->PlayerUID);
  return shown ? shown->PlayUserInfo : DefenceOf(turn.Data, *turn.All().Find(record->PlayerUID), type);
}

Ref<PlayLogUserInfo> DefenceFor(const Turn& turn, const ArenaEntry& mine, const ArenaStartReqeust& request,
                                ArenaType type) {
  if (request.StartType == ArenaStartType::kRevenge) return DefenceToAvenge(turn, mine, request.MatchingUID, type);
  Require(request.StartType == ArenaStartType::kMatching, Reason::kArenaInvalidMatching);
  return OfferedDefence(mine, request.MatchingUID);
}

// Each round needs its own party, and nobody fights twice.
void RequireAttackParties(const List<Ref<DeckInfo>>& parties, ArenaType type) {
  Require(std::ssize(parties) == ArenaRoundCount(type), Reason::kDeckInvalid);
  List<Text> fighters;
  int round = 0;
  for (const auto& party : parties) {
    // The parties must come in the order of the rounds, since each type is compared with that of
    // the round at its position.
    Require(party->Type == ArenaAttackDeck(type, round++) && !party->Deck.empty(), Reason::kDeckInvalid);
    for (const auto& member : party->Deck) {
      // The list runs on through all parties, so a character is refused both twice in one party
      // and in two different rounds.
      Require(!fighters.Contains(member->UID), Reason::kDeckInvalid);
      fighters.push_back(member->UID);
    }
  }
}

// Whoever attacks must be open to revenge, so a player without a defence defends with the attack parties.
void StoreAttackParties(Turn& turn, const List<Ref<DeckInfo>>& parties, ArenaType type) {
  RequireAttackParties(parties, type);
  // Read once before the loop, because storing a defence deck can change the answer. If only the
  // first of three defence parties were empty, filling it would make HasDefence true, and the
  // other two would keep their old members, who may also stand in the first.
  const bool hasDefence = HasDefence(turn.Mine, type);
  int round = 0;
  for (const auto& party : parties) {
    StoreDeck(turn, *party);
    if (!hasDefence) StoreDeck(turn, {.Type = ArenaDefenceDeck(type, round), .Deck = party->Deck});
    ++round;
  }
}

ArenaStartResult ArenaStart(Turn& turn, const ArenaStartReqeust& request) {
  ArenaBoard board = ArenaBoard::Open(turn, request.ArenaID);
  const ArenaType type = board.Rules().ArenaType;
  const ArenaEntry& mine = board.Enter(turn.Player.UID);
  RequirePrice(turn, *mine.Info, type, request.PriceType);
  const auto defence = DefenceFor(turn, mine, request, type);
  StoreAttackParties(turn, request.DeckInfos, type);
  // Must follow StoreAttackParties, which may just have given the player a first defence.
  NoteDefence(turn, board);

  // Drops the battles of an earlier start before the new ones begin.
  RemoveBy(turn.Mine.Battles, &PlayLogInfo::Type, PlayType::Arena);
  turn.Records.Change<BegunArenaMatch>(turn.Player.UID) = {request.ArenaID, mine.Info->Season, request.MatchingUID,
                                                           request.StartType, request.PriceType};
  ArenaStartResult result;
  for (int round = 0; round < ArenaRoundCount(type); ++round) {
    result.PlayLogs.push_back(BeginBattle(turn, ArenaRoundStart(turn, board, turn.Mine, *defence, round)));
  }
  return result;
}

// --- The finish

BegunArenaMatch TakeBegunMatch(Turn& turn, const ArenaFinishRequest& request) {
  const auto begun = turn.Records.Read<BegunArenaMatch>(turn.Player.UID);
  Require(!!begun, Reason::kArenaPlayLogNotFind);
  Require(begun->MatchingUID == request.MatchingUID && begun->StartType == request.StartType &&
              begun->PriceType == request.PriceType,
          Reason::kArenaInvalidMatching);
  turn.Records.Remove<BegunArenaMatch>(turn.Player.UID);
  return *begun;
}

Ref<PlayLogInfo> EndRound(Turn& turn, const Ref<PlayLogInfo>& report) {
  const auto round = EndBattle(turn, report, PlayType::Arena);
  // Both sides are needed later, when the scores and the record are made from their BasicInfo.
  Require(report->Player && report->Enemy, Reason::KPlayLogInvalid);
  return round;
}

// An offer is fought once, and a defeat is avenged once, whoever wins.
void UseUpOpponent(ArenaInfo& info, const BegunArenaMatch& match) {
  if (match.StartType == ArenaStartType::kMatching) return info.MatchingList.clear();
  if (const auto record = FindBy(info.ArenaLogList, &ArenaLogInfo::PlayUID, match.MatchingUID)) {
    record->IsRevenged = true;
  }
}

// A season may end during its last matches. The places are settled then: such a match moves no score and costs nothing.
ArenaScoreChange CountMatch(Turn& turn, ArenaBoard& board, const BegunArenaMatch& match,
                            const List<Ref<PlayLogInfo>>& rounds) {
  if (!board.IsOpenNow()) return {};
  ArenaInfo& mine = *board.Enter(turn.Player.UID).Info;
  // Enter has renewed the entry for the present season. A match begun in season 4 and finished in
  // season 5 therefore compares 5 with 4 and changes nothing.
  if (mine.Season != match.Season) return {};
  PayPrice(turn, mine, board.Rules().ArenaType, match.PriceType);
  // Must come before RecordMatch, which drops the kept revenge profiles by looking at IsRevenged.
  UseUpOpponent(mine, match);
  return RecordMatch(turn, board, rounds);
}

ArenaFinishResult ArenaFinish(Turn& turn, const ArenaFinishRequest& request) {
  const BegunArenaMatch match = TakeBegunMatch(turn, request);
  // Open would refuse a match whose season has ended since the start, so the board is made
  // directly and CountMatch decides whether the match counts.
  ArenaBoard board(turn, match.ArenaID);
  const ArenaInfoData& rules = board.Rules();
  Require(std::ssize(request.PlayLogs) == ArenaRoundCount(rules.ArenaType), Reason::KPlayLogInvalid);
  List<Ref<PlayLogInfo>> rounds;
  for (const auto& report : request.PlayLogs) rounds.push_back(EndRound(turn, report));

  const ArenaScoreChange change = CountMatch(turn, board, match, rounds);
  // The feat and the reward package are given even if the match came too late to move a score.
  Achieve(turn, Feat::kArenaBattle);
  const auto package = IsArenaMatchWon(rounds) ? rules.MatchWinRewardPackageID : rules.MatchDefeatRewardPackageID;
  return {.RewardResult = Reward(turn).Package(package).Result(),
          .ScoreChanged = change.AttackerGain,
          .Ranking = board.RankOf(*board.Find(turn.Player.UID)),
          .TargetScore = board.Find(rounds[0]->Enemy->BasicInfo->UserUID)->Info->Score,
          .TargetScoreChanged = change.DefenderLoss};
}

const RegisterAnswers kAnswers([](Answers& answers) {
  answers.On(ArenaStart);
  answers.On(ArenaFinish);
});

}  // namespace

}  // namespace game::server
