/*
 * Tests the judge that fights a reported battle again and holds the result against the player's
 * report. Some tests send recorded battles down the whole path through Judge, with an honest
 * report or one that is changed in a single way, and the rules decide whether the change counts.
 * Others call Objection directly with two small reports made by Fighter and Party, where an empty
 * answer means that the two agree. The tables are the frozen ones that the recordings were fought
 * with, so an honest battle comes out the same to the last number.
 */
#include "tools/judge/ReplayJudge.h"

#include <gtest/gtest.h>

#include <functional>

#include "core/Error.h"
#include "tools/Recorded.h"

using namespace game;
using protocol::PlayLogGameCharacterInfo;
using protocol::PlayLogInfo;
using protocol::PlayLogUserInfo;
using protocol::PlayType;
using protocol::ValidationLogInfo;
using Kind = Verdict::Kind;

namespace {

// As strict as it gets.
const JudgeRules kExact{.IncludeArena = true, .CheckDetail = true, .Epsilon = 0};

Verdict Judge(const JudgeRules& rules, const ValidationLogInfo& battle) {
  return ReplayJudge(FrozenTables(), rules).Judge(battle);
}

// The numbers that a test does not name stay 0, so just the one under test can differ between two
// reports.
Ref<PlayLogGameCharacterInfo> Fighter(std::string uid, int dealt = 0, int taken = 0, int hp = 0) {
  return MakeRef(PlayLogGameCharacterInfo{.GameCharacter = MakeRef(protocol::GameCharacterInfo{.UID = std::move(uid)}),
                                          .DamageDealt = dealt,
                                          .DamageTaken = taken,
                                          .RemainHP = hp});
}

// The level is that of the player and not of a fighter; the limit for hunts depends on it.
Ref<PlayLogUserInfo> Party(std::initializer_list<Ref<PlayLogGameCharacterInfo>> fighters, int level = 1) {
  return MakeRef(PlayLogUserInfo{.BasicInfo = MakeRef(protocol::UserBasicInfo{.Level = level}),
                                 .GameCharacterLogInfoList = fighters});
}

}  // namespace

TEST(ReplayJudge, FindsEveryHonestReportTrueToTheLastNumber) {
  // Two of the modes are expected as kNotRun: the judge does not fight them again and so says
  // neither true nor false.
  for (const auto& [mode, expected] : {std::pair(PlayType::Chapter, Kind::kTrue),
                                       {PlayType::Bounty, Kind::kTrue},
                                       {PlayType::InfiniteDungeon, Kind::kTrue},
                                       {PlayType::Arena, Kind::kTrue},
                                       {PlayType::GuildHunt, Kind::kTrue},
                                       {PlayType::SubCampaignChapter, Kind::kNotRun},
                                       {PlayType::InstanceDungeon, Kind::kNotRun}}) {
    for (const auto& battle : Recorded(mode)) {
      const Verdict verdict = Judge(kExact, *battle);
      EXPECT_EQ(verdict.What, expected) << NameOf(mode) << " " << battle->ValidationUID << ": " << verdict.Reason;
    }
  }
}

TEST(ReplayJudge, LeavesTheLogAsItWas) {
  const auto battle = Recorded(PlayType::Chapter)[0];
  for (const auto& fighter : battle->Server->Player->GameCharacterLogInfoList) {
    // A sync level above the hero's own gives the judge something to apply. If it did so on the
    // record itself and not on a copy, the encoding below would change.
    fighter->GameCharacter->SyncLevel = fighter->GameCharacter->Level + 1;
  }
  const std::string before = protocol::Encode(*battle);
  Judge(kExact, *battle);
  EXPECT_EQ(protocol::Encode(*battle), before);
}

TEST(ReplayJudge, FindsOneChangedNumber) {
  // Returns a reference into the report, so that the caller can change the fighter in place. The
  // party must not be empty, as the end iterator would be dereferenced.
  const auto strongest = [](PlayLogInfo& report) -> PlayLogGameCharacterInfo& {
    auto& party = report.Player->GameCharacterLogInfoList;
    return **std::max_element(party.begin(), party.end(),
                              [](const auto& a, const auto& b) { return a->DamageDealt < b->DamageDealt; });
  };
  const auto dealMore = [&](PlayLogInfo& report) {
    // In whole numbers 1000 becomes 1301, and the added 1 makes even a 0 differ. Both calls find
    // the same fighter, because the new value is computed before it is stored.
    strongest(report).DamageDealt = strongest(report).DamageDealt * 13 / 10 + 1;
  };
  const auto turn = [](PlayLogInfo& report) { report.IsPlayerWin = !report.IsPlayerWin; };
  // A single point is too little for a rule with some tolerance, so the case below uses kExact.
  const auto takeOneMore = [](PlayLogInfo& report) {
    for (const auto& fighter : report.Player->GameCharacterLogInfoList) fighter->DamageTaken += 1;
  };
  // The damage stays as it was, but it now belongs to a fighter that the battle did not have.
  const auto pretendOther = [&](PlayLogInfo& report) { strongest(report).GameCharacter->UID = "nobody"; };
  // The winner of a hunt is not looked at, so a report could hope to pass by calling itself one.
  // The case below expects it to fail, which means that the mode is not taken from the report.
  const auto callItHunt = [](PlayLogInfo& report) {
    report.IsPlayerWin = !report.IsPlayerWin;
    report.Type = PlayType::GuildHunt;
  };
  const JudgeRules winnerOnly{.IncludeArena = true};
  const JudgeRules detail{.IncludeArena = true, .CheckDetail = true};
  // With CheckHunt a hunt has to be plausible and its damage is no longer compared, even though
  // CheckDetail is on. CheckHuntDetail brings the comparison back, as the two hunt cases below
  // show.
  const JudgeRules hunt{.CheckDetail = true, .CheckHunt = true};
  const JudgeRules huntDetail{.CheckHunt = true, .CheckHuntDetail = true};

  struct Case {
    const char* What;
    PlayType Mode;
    std::function<void(PlayLogInfo&)> Change;
    JudgeRules Rules;
    bool IsValid;
  };
  for (const auto& [what, mode, change, rules, isValid] :
       {Case{"winner", PlayType::Chapter, turn, winnerOnly, false},
        Case{"winner", PlayType::Bounty, turn, winnerOnly, false},
        Case{"winner", PlayType::InfiniteDungeon, turn, winnerOnly, false},
        Case{"winner", PlayType::Arena, turn, winnerOnly, false},
        Case{"winner, arena not looked at", PlayType::Arena, turn, {}, true},
        Case{"winner of a hunt", PlayType::GuildHunt, turn, detail, true},
        Case{"winner, as if a hunt", PlayType::Chapter, callItHunt, winnerOnly, false},
        Case{"damage", PlayType::Chapter, dealMore, detail, false},
        Case{"damage, winner looked at alone", PlayType::Chapter, dealMore, winnerOnly, true},
        Case{"damage in a hunt", PlayType::GuildHunt, dealMore, detail, false},
        Case{"damage in a plausible hunt", PlayType::GuildHunt, dealMore, hunt, true},
        Case{"damage in a plausible hunt, in detail", PlayType::GuildHunt, dealMore, huntDetail, false},
        Case{"one point of damage", PlayType::Arena, takeOneMore, kExact, false},
        Case{"somebody else's damage", PlayType::Arena, pretendOther, detail, false}}) {
    // Counts the battles with the expected answer. It has to reach the number of recordings, so
    // one battle judged otherwise fails the case.
    int judged = 0;
    for (const auto& battle : Recorded(mode)) {
      // The change is written into the decoded battle, which is why each case decodes its own.
      change(*battle->User);
      judged += Judge(rules, *battle).IsValid() == isValid;
    }
    EXPECT_EQ(judged, static_cast<int>(RecordedLines(mode).size())) << what << " in " << NameOf(mode);
  }
}

TEST(ReplayJudge, ComparesWithinTheTolerance) {
  const ReplayJudge judge(FrozenTables(), {.CheckDetail = true, .Epsilon = 0.2});
  struct Case {
    int Reported;
    int Rerun;
    bool Agrees;
  };
  // The leeway is a share of the reported number: 1000 allows 200 either way, so 800 and 1200
  // still agree and 799 and 1201 do not. A report of 0 leaves no room at all. For -1000 the size
  // counts, so -900 is near enough, while 1000 lies 2000 away.
  for (const auto& [reported, rerun, agrees] : {Case{1000, 800, true},
                                                {1000, 1200, true},
                                                {1000, 799, false},
                                                {1000, 1201, false},
                                                {0, 0, true},
                                                {0, 1, false},
                                                {-1000, -900, true},
                                                {-1000, 1000, false}}) {
    const PlayLogInfo claim{.Player = Party({Fighter("a", reported)}), .Type = PlayType::Chapter};
    const PlayLogInfo again{.Player = Party({Fighter("a", rerun)}), .Type = PlayType::Chapter};
    EXPECT_EQ(judge.Objection(claim, again).empty(), agrees) << reported << " and " << rerun;
  }
}

TEST(ReplayJudge, RefusesHuntsThatCannotBe) {
  const ReplayJudge judge(FrozenTables(), {.CheckHunt = true});
  struct Case {
    const char* What;
    Ref<PlayLogUserInfo> Enemy;
    int Level;
    bool IsPlausible;
  };
  constexpr int kOver = 100'000'000;
  // A boss that dealt nothing but took damage is refused at a high level too. Damage of
  // 100,000,000 is refused at player level 100, while one point less passes, and so does the full
  // amount at level 101.
  for (const auto& [what, enemy, level, isPlausible] :
       {Case{"no boss", nullptr, 1, true}, Case{"idle boss", Party({Fighter("b", 0, 5)}), 200, false},
        Case{"too strong", Party({Fighter("b", 1, kOver)}), 100, false},
        Case{"almost", Party({Fighter("b", 1, kOver - 1)}), 100, true},
        Case{"grown up", Party({Fighter("b", 1, kOver)}), 101, true}}) {
    const PlayLogInfo claim{.Player = Party({}, level), .Enemy = enemy, .Type = PlayType::GuildHunt};
    // The second report is empty but for its mode, so the answer rests on the claim alone.
    EXPECT_EQ(judge.Objection(claim, {.Type = PlayType::GuildHunt}).empty(), isPlausible) << what;
  }
}

TEST(ReplayJudge, LetsOldReportsPass) {
  const JudgeRules rules{.MinBundle = 100, .MinVersion = 10300};
  struct Case {
    const char* Bundle;
    const char* Version;
    Kind Expected;
  };
  // The first case meets both limits exactly and is judged. A bundle that is empty or no number,
  // such as 12a, counts as none; 99 is below 100, and 1.2.9 is older than the 1.3.0 that just
  // suffices. A version that cannot be read counts as old.
  for (const auto& [bundle, version, expected] : {Case{"100", "1.3.0", Kind::kFalse},
                                                  {"", "1.3.0", Kind::kNoBundle},
                                                  {"12a", "1.3.0", Kind::kNoBundle},
                                                  {"99", "1.3.0", Kind::kOldBundle},
                                                  {"100", "1.2.9", Kind::kOldVersion},
                                                  {"100", "?", Kind::kOldVersion}}) {
    const auto battle = Recorded(PlayType::Chapter)[0];
    // The winner is wrong in all cases, so a report that is really judged comes out as kFalse, and
    // another kind shows that it was let off before.
    battle->User->IsPlayerWin = !battle->User->IsPlayerWin;
    battle->User->BundleVersion = bundle;
    battle->User->LogicVersion = version;
    EXPECT_EQ(Judge(rules, *battle).What, expected) << bundle << " " << version;
  }
}

TEST(ReplayJudge, AccusesNobodyOfWhatItDoesNotKnow) {
  struct Case {
    const char* What;
    std::function<void(ValidationLogInfo&)> Damage;
  };
  // Each case breaks one thing that the judge needs. It has to answer with a DataError and not
  // with a verdict, because its own lack of knowledge says nothing about the player.
  for (const auto& [what, damage] :
       {Case{"no report", [](auto& battle) { battle.User = nullptr; }},
        Case{"no record", [](auto& battle) { battle.Server = nullptr; }},
        Case{"stage", [](auto& battle) { battle.Server->Stage = 9999; }},
        Case{"character",
             [](auto& battle) { battle.Server->Player->GameCharacterLogInfoList[0]->GameCharacter->DataID = 9999; }},
        Case{"equipment", [](auto& battle) {
               // This does something only if the first recorded chapter battle carries equipment;
               // with an empty list nothing would be thrown and the case would fail.
               for (const auto& piece : battle.User->Player->EquipmentList) piece->DataID = 9999;
             }}}) {
    const auto battle = Recorded(PlayType::Chapter)[0];
    damage(*battle);
    EXPECT_THROW(Judge(kExact, *battle), DataError) << what;
  }

  const auto battle = Recorded(PlayType::Chapter)[0];
  // Adds a known hero a second time at a position that the deck does not have. The fight has to go
  // on as if the entry were not there, since the report was made without it.
  battle->Server->Player->Deck.push_back(MakeRef(protocol::DeckGameCharacterInfo{
      .Position = 7, .UID = battle->Server->Player->GameCharacterLogInfoList[0]->GameCharacter->UID}));
  EXPECT_EQ(Judge(kExact, *battle).What, Kind::kTrue) << "a slot that there is not";
}
