/*
 * Opens the battle report with handmade logs and reads the figures, bars and tabs it shows. Side
 * turns a nickname and a few numbers into one side of a log, Open shows a list of such logs, and
 * Figures reads back the three meters of one fighter. Side 1 on the screen is the player of the
 * log and side 2 the enemy.
 */
#include "battleview/report/UIBattleReportPopup.h"
#include "support/DesignData.h"
#include "support/UiTest.h"

using namespace game;
using namespace protocol;
using ::testing::ElementsAre;

namespace {

struct Fighter {
  int Slot = 0;
  int Dealt = 0;
  int Taken = 0;
};

Ref<PlayLogUserInfo> Side(const std::string& nickname, std::initializer_list<Fighter> fighters) {
  const auto side = MakeRef(PlayLogUserInfo{.BasicInfo = MakeRef(UserBasicInfo{.Level = 7, .Nickname = nickname})});
  for (const Fighter& fighter : fighters) {
    // The id ties the place in the deck to the logged figures, as in "ann3". It stays unique as
    // long as nicknames differ and no slot is given twice.
    const std::string uid = nickname + std::to_string(fighter.Slot);
    const auto character = MakeRef(GameCharacterInfo{.UID = uid, .DataID = 1, .Grade = 1, .Level = 1});
    side->Deck.push_back(MakeRef(DeckGameCharacterInfo{fighter.Slot, uid}));
    // Healing is left out and stays 0.
    side->GameCharacterLogInfoList.push_back(
        MakeRef(PlayLogGameCharacterInfo{character, fighter.Dealt, fighter.Taken}));
  }
  return side;
}

class BattleReportTest : public UiTest {
 protected:
  BattleReportTest() : UiTest({"src/battleview"}) {
    Register({{UIType::kBattleReportPopup, "CanvasPopup/UIBattleReportPopup"}});
  }

  void Open(const List<Ref<PlayLogInfo>>& logs) {
    Ui().Open(BattleReportRoute{logs});
    person.Wait(0.3f);
  }
  static std::string Meter(int side, int slot) {
    return Format("m_uiBattleReportSide{0}/Meters/m_characterMeters[{1}]", side, slot);
  }
  // Each figure with the width of its bar.
  std::vector<std::string> Figures(int side, int slot) const {
    std::vector<std::string> figures;
    for (const char* name : {"DamageDealt", "DamageTaken", "Healing"}) {
      const Node& gauge = person.Find(Meter(side, slot) + "/m_meter" + name);
      // The gauge holds a share from 0 to 1, so the width comes from multiplying it by the full
      // size.
      const float width = gauge.Get<Gauge>()->Value() * gauge.Size().X;
      figures.push_back(Format("{0} {1}", TextOf(Meter(side, slot) + "/m_text" + name), width));
    }
    return figures;
  }

  DesignData data{DesignData::Tables{{"CharacterDataModified", "1 Icon=tock Realm=2\n 101 Icon=tamsin Realm=1"}}};
};

TEST_F(BattleReportTest, BothSidesShareTheScaleOfEachFigure) {
  Open({MakeRef(PlayLogInfo{.Player = Side("ann", {{0, 200, 6000}, {3, 0, 0}}),
                            .Enemy = Side("bob", {{1, 100, 12000}}),
                            .IsPlayerWin = true})});
  // Each figure is measured against the highest on both sides. For damage dealt that is 200, which
  // fills the 138, so 100 gets 69; for damage taken 12000 fills the bar and 6000 gets half.
  // Healing is 0 for everybody and must not divide by its highest value.
  EXPECT_THAT(Figures(1, 0), ElementsAre("200 138", "6,000 69", "0 0"));
  EXPECT_THAT(Figures(2, 1), ElementsAre("100 69", "12K 138", "0 0"));
  EXPECT_TRUE(person.Sees("m_uiBattleReportSide1/m_titleWinSet") &&
              person.Sees("m_uiBattleReportSide2/m_titleLoseSet"));
  // Slot 1 of the first side is empty, and a single log needs no tabs.
  EXPECT_FALSE(person.Sees(Meter(1, 1)) || person.Sees("m_partyStageToggleBack"));
}

TEST_F(BattleReportTest, TabsGoByPartyAndAMissingSideStaysEmpty) {
  const auto round = [](int party, const char* name) {
    return MakeRef(PlayLogInfo{.Player = Side(name, {{0, 1, 1}}), .TypeID = party});
  };
  const auto first = round(0, "first");
  first->Enemy = Side("bob", {{0, 1, 1}});
  // Handed over out of order on purpose: TypeID decides the tab, so party 0 is shown first and the
  // last tab holds "third".
  Open({round(2, "third"), first, round(1, "second")});
  EXPECT_TRUE(person.Sees("first") && person.Sees(Meter(2, 0)));
  person.Tap("m_toggleOffs[2]");
  EXPECT_TRUE(person.Sees("third"));
  // Only the first log has an enemy, so "bob" must vanish when the tab changes. Three logs also
  // leave no fourth tab.
  EXPECT_FALSE(person.Sees("bob") || person.Sees(Meter(2, 0)) || person.Sees("m_toggleOffs[3]"));
}

}  // namespace
