/*
 * Fights a real battle through the screen, takes the report that reached the server, and checks
 * that others come to the same result from it. One test hands the report to the worker beside two
 * altered copies; the other writes it to a log file, replays that in the bench and compares the
 * figures. Both begin with BeStrong, so that equipment, collection and research enter the
 * calculation, and both get the report from Fight as Base64Url text, which must be decoded before
 * it can be read or changed.
 */
#include <algorithm>

#include "app/GameTest.h"
#include "app/LogFileText.h"
#include "app/Verdicts.h"
#include "battleview/BattleViewer.h"
#include "battleview/UIBattle.h"
#include "protocol/Base64Url.h"
#include "protocol/Codec.h"
#include "protocol/battle/PlayLog.h"
#include "tools/testbench/TestBench.h"

using namespace game;
using namespace protocol;
using ::testing::ElementsAre;

namespace {

// From the finger of a player to the verdict of the worker, which compares everything that was reported.
class ReportedBattle : public GameTest {
 protected:
  // All that makes a party stronger: equipment, the collection, the research of the town.
  static void BeStrong(UserLoginResultMessage& player) {
    player.LastClearedStage = 10109;
    player.EncyclopediaInfo->Level = 4;
    const auto perk = MakeRef(FacilityPerkInfo{.PerkType = 1, .Level = 2});
    player.FacilityList = {
        MakeRef(FacilityInfo{.FacilityType = FacilityType::Research, .Level = 2, .PerkList = {perk}})};
    for (const auto& hero : player.CharacterInfos) {
      hero->Level = 10;
      // The UID is built from the hero's own, so the hero "3" wears the spear "of 3" and no two
      // spears share a UID. The link to the wearer is EquipedCharacterUID; the item entry below
      // only puts the spear in the bag.
      const auto spear = MakeRef(EquipmentInfo{.UID = "of " + hero->UID.Str(),
                                               .DataID = 10101,
                                               .EquipedCharacterUID = hero->UID,
                                               .Grade = 1,
                                               .Strengthen = 1});
      player.ItemInfos.push_back(MakeRef(ItemInfo{.ItemID = spear->DataID, .Count = 1, .Equipment = spear}));
    }
  }

  // With the manual skills of a player who taps all the time. Answers what the server has to tell of the battle.
  std::string Fight() {
    Tap(kPlay);
    person->Tap(kFight);
    person->WaitFor("UIBattle");
    // Throws away the exchanges made so far, so that the loop at the end finds only what was sent
    // from the battle on.
    server.TakeExchanges();
    for (int second = 0; second < 120 && !person->Sees("UIBattleResult"); ++second) {
      for (int slot = 0; slot < UIBattle::kSlots; ++slot) {
        const auto overlay = Ui().Get<UIBattle>();
        // Asked again for each slot, because the battle may end between two taps and the overlay's
        // buttons must not be tapped after that.
        if (Ui().IsOpen(UIType::kBattle)) person->TapAt(overlay->StatusButton(slot).GetNode().WorldRect().Center());
      }
      person->Wait(1);
    }
    std::string battle;
    for (const auto& exchange : server.TakeExchanges()) {
      // The last battle told wins if there are several. If none was told, the text stays empty.
      for (const std::string& told : exchange.Battles) battle = told;
    }
    return battle;
  }
};

TEST_F(ReportedBattle, IsTrueForTheWorkerAndAForgedOneIsNot) {
  Start();
  ReachMainScene(BeStrong);
  const std::string honest = Fight();
  const auto battle = Decode<ValidationLogInfo>(FromBase64Url(honest));
  EXPECT_FALSE(battle->User->SkillUseList.empty());
  EXPECT_EQ(battle->User->Player->EquipmentList.size(), 5U);

  battle->User->IsPlayerWin = !battle->User->IsPlayerWin;
  const std::string otherWinner = ToBase64Url(Encode(*battle));
  // Turns the winner back before the damage is changed, so that each forgery differs from the
  // honest report in one value only. One point of damage has to be enough for a refusal.
  battle->User->IsPlayerWin = !battle->User->IsPlayerWin;
  battle->User->Player->GameCharacterLogInfoList[0]->DamageDealt += 1;
  const std::string moreDamage = ToBase64Url(Encode(*battle));

  const Judged judged = Judge({honest, otherWinner, moreDamage});
  const std::string uid = battle->ValidationUID;
  // All three reports carry the same ValidationUID, so the verdicts can be told apart only by
  // their order, which must be that of the reports handed in.
  EXPECT_THAT(judged.Verdicts,
              ElementsAre(ValidationService::Verdict{uid, true}, ValidationService::Verdict{uid, false},
                          ValidationService::Verdict{uid, false}))
      << judged.Lines;
}

// LOG_FILE=content/testbench/ValidationLog.txt in the environment records the bench's sample log anew.
TEST_F(ReportedBattle, EndsInTheBenchAsItDidForThePlayer) {
  Start();
  ReachMainScene(BeStrong);
  const auto fought = Decode<ValidationLogInfo>(FromBase64Url(Fight()));
  // A battle without manual skills would replay alike even if the log lost them, and the
  // comparison below would prove less.
  ASSERT_FALSE(fought->User->SkillUseList.empty());
  BenchFiles benchFiles = TestBench::SampleFiles();
  const char* wanted = std::getenv("LOG_FILE");
  benchFiles.Log = wanted ? std::filesystem::absolute(wanted) : files.Path() / "log.txt";
  engine::WriteFile(benchFiles.Log, LogFileText(*fought).Text());
  // The game has to stop before the bench starts, and the person is then made anew for the bench's
  // own screen.
  Stop();

  person.emplace(TestBench::FullScreen());
  const TestBench bench(benchFiles);
  person->NextFrame();
  person->Tap("Replay the log");
  person->WaitFor([] { return Battles().Manager().State == battle::BattleManagerState::AfterBattle; }, 200);
  person->Tap("Report");
  // Flattens a log into one list: the winner first, then damage and remaining HP of each hero, the
  // player's side before the enemy's. A win in which the first hero dealt 120 and kept 30 begins
  // with 1, 120, 30. The order of the heroes counts in the comparison too.
  const auto figures = [](const PlayLogInfo& log) {
    std::vector<int> all{log.IsPlayerWin};
    for (const auto& side : {log.Player, log.Enemy}) {
      for (const auto& one : side->GameCharacterLogInfoList) all.insert(all.end(), {one->DamageDealt, one->RemainHP});
    }
    return all;
  };
  EXPECT_EQ(figures(*Player().PlayLog), figures(*fought->User));
}

}  // namespace
