/*
 * Lists the arena screens for the gallery, each with the steps that lead to it. InArena() and
 * WithOffers() build chains of requests in which each answer starts the next, and the Show
 * functions run at the end, when the data they need has come. These functions share the current
 * arena in Arenas(), which the chain sets, and some change it to reach a state that the server did
 * not send.
 */
#include "app/gallery/GallerySamples.h"
#include "core/TimeUtility.h"
#include "features/social/arena/UIArena.h"
#include "features/social/arena/UIArenaProfilePopup.h"
#include "features/social/arena/UIArenaRewardInfoPopup.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ArenaManager.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

using namespace protocol;

constexpr ArenaType kNormal = ArenaType::kNormal;
constexpr ArenaType kGlobal = ArenaType::kGlobal;

// Goes to the ranking of an arena, and runs `then` there.
Call<> InArena(
    ArenaType type, Call<> then = [] {}) {
  const auto onRanking = [then] {
    LeaveHome();
    Ui().Open<UIArena>()->OnRankPanel();
    then();
  };
  const auto onArenas = [type, onRanking] {
    Arenas().SetCurrentArenaInfo(type == kGlobal ? Arenas().GlobalArenaInfo : Arenas().NormalArenaInfo);
    Api().SendArenaRankingRequest(Arenas().CurrentArenaInfo->ArenaID, onRanking);
  };
  return [onArenas] { Api().SendArenaInfoRquest(onArenas); };
}

// Runs `then` when the server has offered opponents.
Call<> WithOffers(ArenaType type, Call<> then) {
  // The current arena is looked up inside the inner function, because it is set only while the
  // chain runs.
  return InArena(type, [then] { Api().SendArenaMatchingRequest(Arenas().CurrentArenaInfo, false, then); });
}

// Places count from 0, and the ranking must be loaded and reach that far; ShowRecords() goes up to
// place 3.
Ref<PlayerInfo> PlayerAt(std::size_t place) {
  return Arenas().GetArenaPlayerInfo(Arenas().CurrentArenaInfo->ArenaID, Arenas().CurrentRanking()[place]->UID);
}

// Get() counts on the UIArena that InArena() has opened.
void ShowMenu() { Ui().Get<UIArena>()->OnMenuPanel(); }

// The gallery's day lies within a season, so today's best three stand in for the winners.
void ShowWinners() {
  Arenas().GlobalArenaWinnerPlayerInfos = {PlayerAt(0), PlayerAt(1), PlayerAt(2)};
  Arenas().GlobalArenaInfo = {};
  // The panel comes last, when the changed data is in place.
  ShowMenu();
}

void ShowProfile() { UIArenaProfilePopup::OpenFor(PlayerAt(0)); }

void ShowRewards() {
  const auto best = Arenas().CurrentRanking()[0];
  Ui().Open<UIArenaRewardInfoPopup>()->SetInfo(best->ArenaID, best);
}

void ShowOpponents() { Ui().Open(UIType::kArenaChallenge); }

void ShowPaidOpponents() {
  // With no free tickets left, the same screen shows its other state. The samples "tickets" and
  // "no-ticket" differ only in the arena they use.
  Arenas().CurrentArenaInfo->FreeTicketCount = 0;
  ShowOpponents();
}

void ShowAttackParty() {
  // Takes the first opponent offered, so this must run through WithOffers().
  Arenas().SetCurrentArenaMatchingInfo(Arenas().CurrentArenaInfo->MatchingList[0]);
  Arenas().SetCurrentArenaMatch(ArenaStartType::kMatching, "", ArenaPriceType::KFree);
  Ui().Get<UIArena>()->PrepareAttack(UIType::kArenaChallenge);
}

void ShowDefenceParty() { Ui().Get<UIArena>()->EditDefence(); }

// A won and a lost attack, and a lost and a won defence.
void ShowRecords() {
  const Text own = Player().UserUID;
  for (std::size_t i = 0; i < 4; ++i) {
    const bool isAttack = i < 2;
    const bool hasAttackerWon = i % 2 == 0;
    // Score and result are the attacker's, who stands in PlayerUID. For i = 0 to 3 the player wins
    // an attack (20), loses one (-10), loses a defence (20 for the attacker) and wins one (-10),
    // and the fights lie 3, 53, 103 and 153 minutes back.
    Arenas().CurrentArenaInfo->ArenaLogList.push_back(MakeRef(ArenaLogInfo{
        .ScoreChanged = hasAttackerWon ? 20 : -10,
        .PlayerUID = isAttack ? own : PlayerAt(i)->UID,
        .EnemyUID = isAttack ? PlayerAt(i)->UID : own,
        .PlayTime = TimeUtility::ServerBaseUtcNow() - TimeSpan::FromMinutes(static_cast<int>(i) * 50 + 3),
        .IsPlayerWin = hasAttackerWon,
    }));
  }
  Ui().Open(UIType::kArenaRecord);
}

// Samples of the same screen are told apart by their Variant.
const RegisterSamples kSamples{
    {.Screen = UIType::kArena, .Open = InArena(kNormal, ShowMenu)},
    {.Screen = UIType::kArena, .Variant = "winners", .Open = InArena(kGlobal, ShowWinners)},
    {.Screen = UIType::kArena, .Variant = "normal", .Open = InArena(kNormal)},
    {.Screen = UIType::kArena, .Variant = "global", .Open = InArena(kGlobal)},
    {.Screen = UIType::kArenaProfile, .Open = InArena(kNormal, ShowProfile)},
    {.Screen = UIType::kArenaProfile, .Variant = "global", .Open = InArena(kGlobal, ShowProfile)},
    {.Screen = UIType::kArenaRewardInfo, .Open = InArena(kNormal, ShowRewards)},
    {.Screen = UIType::kArenaChallenge, .Open = WithOffers(kNormal, ShowOpponents)},
    {.Screen = UIType::kArenaChallenge, .Variant = "tickets", .Open = WithOffers(kNormal, ShowPaidOpponents)},
    {.Screen = UIType::kArenaChallenge, .Variant = "no-ticket", .Open = WithOffers(kGlobal, ShowPaidOpponents)},
    {.Screen = UIType::kArenaRecord, .Open = InArena(kNormal, ShowRecords)},
    {.Screen = UIType::kCharacterSelect, .Variant = "arena", .Open = WithOffers(kNormal, ShowAttackParty)},
    {.Screen = UIType::kCharacterSelect, .Variant = "arena-defence", .Open = InArena(kGlobal, ShowDefenceParty)},
};

}  // namespace
}  // namespace game
