/*
 * Runs through the kinds of battle and records which nodes are visible, to prove that the shared
 * overlay and result screen carry nothing over from one kind to the next. Show begins a battle,
 * collects the visible paths, closes the overlay and does the same with the result. The screens
 * and managers live on between the calls, which is what makes leftovers possible. A second test
 * checks how arena rounds and scores add up on the result.
 */
#include <gmock/gmock.h>

#include <set>

#include "battleview/BattleViewTest.h"
#include "battleview/UIBattleResult.h"
#include "battleview/arena/ArenaBattleViewer.h"
#include "battleview/arena/UIArenaRounds.h"
#include "player/ArenaManager.h"

namespace {

// All kinds of battle share one overlay and one result screen.
class KindsOfBattle : public BattleViewTest {
 protected:
  // Parties above 1 means a party stage, and in the arena it is also the number of rounds.
  struct Kind {
    const char* Name;
    StageType Type;
    bool IsWin;
    int Parties = 1;
  };
  using Paths = std::set<std::string>;

  KindsOfBattle() {
    ContentLimitDataStorage::SetServices({.LastClearedStage = [] { return 0; }});
    ArenaManager::Create().SetCurrentArenaInfo(MakeRef<protocol::ArenaInfo>());
    EditPlayer().PlayLog = MakeRef(protocol::PlayLogInfo{.Player = MakeRef<protocol::PlayLogUserInfo>()});
  }
  ~KindsOfBattle() override { ArenaManager::Destroy(); }

  // Returns what is seen at the beginning of the battle and on its result.
  static Paths Show(const Kind& kind) {
    Paths seen;
    Begin(kind);
    AddVisible(Ui().Get<UIBattle>()->GetNode(), seen);
    // Comes after the overlay was recorded, so it does not count for this kind. It leaves a
    // changed round image behind that the next opening has to cope with.
    if (kind.Type == StageType::kArena && kind.Parties > 1) {
      Ui().Get<UIBattle>()->ArenaRounds().SetArenaRoundImage(0, kind.IsWin);
    }
    Ui().Close(UIType::kBattle);
    OpenResult(kind);
    AddVisible(Ui().Get<UIBattleResult>()->GetNode(), seen);
    Ui().Close(UIType::kBattleResult);
    return seen;
  }

 private:
  static void Begin(const Kind& kind) {
    Stage().SetCurrentStage(kind.Type, 10205, 0, false);
    // Written for every kind, false included, so that no earlier party stage decides it.
    Stage().isPartyStage = kind.Parties > 1;
    if (kind.Type != StageType::kArena) return Fight({1}, {1});
    const auto rounds = static_cast<std::size_t>(kind.Parties);
    // Replaces the logs of the kind before. The entries share one log, which is enough because all
    // rounds end alike.
    Arenas().PlayLogs.assign(rounds, MakeRef(protocol::PlayLogInfo{.IsPlayerWin = kind.IsWin}));
    List<battle::BattleSetUp> setUps;
    setUps.assign(rounds, {.Left = {.Participants = Party({1})}, .Right = {.Participants = Party({1})}});
    ArenaBattles().StartBattle(setUps);
  }

  static void OpenResult(const Kind& kind) {
    UIBattleResult& result = *Ui().Open<UIBattleResult>();
    const auto reward = MakeRef<protocol::RewardResultInfo>();
    const auto logger = MakeRef<battle::BattleLogger>();
    logger->IsLeftSideWin = kind.IsWin;
    if (kind.Type == StageType::kArena) return result.SetArenaResult(reward);
    if (kind.Type != StageType::kGuildHunt) return result.SetResult(logger, reward);
    // The overlay is closed by now, but Get still returns it with its progress bar.
    result.SetGuildHuntResult(Ui().Get<UIBattle>()->HuntProgressBar(), logger, reward);
  }

  static void AddVisible(const engine::Node& node, Paths& paths) {
    // Stops at an inactive node, so an active child below a hidden parent is not counted as
    // visible.
    if (!node.IsActive()) return;
    paths.insert(node.Path());
    for (const auto& child : node.Children()) AddVisible(*child, paths);
  }
};

TEST_F(KindsOfBattle, EachLooksTheSameWhateverCameBefore) {
  const Kind kinds[] = {
      {"a won stage", StageType::kChapter, true},
      {"a lost stage", StageType::kChapter, false},
      {"a win of the first party", StageType::kChapter, true, 2},
      {"a loss of the first party", StageType::kChapter, false, 2},
      {"a side story", StageType::kSubCampaignChapter, true},
      {"a guild hunt", StageType::kGuildHunt, true},
      {"a won match", StageType::kArena, true},
      {"a lost match", StageType::kArena, false},
      {"a won global match", StageType::kArena, true, 3},
      {"a lost global match", StageType::kArena, false, 3},
  };
  // Ten kinds make a hundred ordered pairs, a kind after itself among them. The first look is
  // itself taken after the kinds of the earlier rounds.
  for (const Kind& kind : kinds) {
    const Paths first = Show(kind);
    for (const Kind& before : kinds) {
      Show(before);
      EXPECT_THAT(Show(kind), testing::ContainerEq(first)) << kind.Name << " after " << before.Name;
    }
  }
}

TEST_F(KindsOfBattle, OneWonRoundOfThreeIsALossThatCostsAtMostTheScore) {
  for (const bool isWin : {true, false, false}) {
    Arenas().PlayLogs.push_back(MakeRef(protocol::PlayLogInfo{.IsPlayerWin = isWin}));
  }
  // The list holds the score before the match: 1010 - 25 gives 985. With a score of 0 there is
  // nothing to lose, and the change reads 0.
  for (const auto& [score, change, line] : {std::tuple{1010, -25, " 985 </color> (-25)"}, {0, 0, " 0 </color> (0)"}}) {
    Arenas().MyRankingList = {MakeRef(protocol::ArenaRankingInfo{.Score = score})};
    Arenas().SetCurrentBattleResult({}, change, change, 1, 1000);
    Ui().Open<UIBattleResult>()->SetArenaResult({});
    person.Wait(1);
    EXPECT_TRUE(person.Sees("m_loseObjects"));
    EXPECT_THAT(person.Find("m_textScores[0]").Get<engine::Label>()->GetText(), testing::EndsWith(line));
  }
}

}  // namespace
