/*
 * Feeds damage into the guild hunt's progress bar and compares what a player would read from it.
 * The tables are filled first and the bar is then built from its blueprint without a battle around
 * it. After sets one hunt and one amount of damage and sums up the visible result in a string.
 */
#include "battleview/UIGuildHuntProgressBar.h"
#include "core/Format.h"
#include "engine/FrameLoop.h"
#include "shell/SpriteManager.h"
#include "support/DesignData.h"
#include "support/UiTest.h"

using namespace game;

namespace {

// Hunt 1 has three steps, hunt 2 ends with two equal ones, and hunt 3 has none. The boss's passive has no slot.
class HuntGauge : public UiTest {
 protected:
  HuntGauge() : UiTest({"src/battleview"}) {}
  ~HuntGauge() override { m_node.Destroy(); }

  // Returns "damage / next, width of the bar, step number".
  std::string After(int huntID, int damage) {
    UIGuildHuntProgressBar& gauge = *m_node.Get<UIGuildHuntProgressBar>();
    gauge.TestInitialize(huntID);
    gauge.SetProgress(damage, 0);
    // The labels and the bar are read a frame after the change. A label that is not visible gives
    // "-", whatever text it holds.
    person.NextFrame();
    const auto text = [this](const char* name) {
      return person.Sees(name) ? person.Find(name).Get<Label>()->GetText() : "-";
    };
    const Node& bar = person.Find("m_fillBar");
    return Format("{0} / {1}, {2:F0}, {3}", text("m_currentGaugeText"), text("m_nextGaugeText"),
                  bar.Get<Gauge>()->Value() * bar.Size().X, text("m_rewardCountText"));
  }

 private:
  // The boss is found through a chain: hunt 1, stage 7, monster 8, character 9, skills 10 and 11.
  DesignData m_tables{{"GuildHuntReward", R"(
      1 GuildHuntID=1 RequiredDamage=1000
      2 GuildHuntID=1 RequiredDamage=5000
      3 GuildHuntID=1 RequiredDamage=20000
      4 GuildHuntID=2 RequiredDamage=500
      5 GuildHuntID=2 RequiredDamage=500)"},
                      {"GuildHuntData", "1 StageInfoDataID=7"},
                      {"StageInfoDataModified", "7 MonsterID_01=8"},
                      {"StageMonsterDataModified", "8 CharacterID=9 Level=1 Grade=1"},
                      {"CharacterLevelDataModified", "1"},
                      {"CharacterStrengthenDataModified", "1"},
                      {"StatusDataModified", "9"},
                      {"CharacterDataModified", "9 SkillList=[10,11]"},
                      {"SkillData", "10 Slot=1 SkillIcon=normal_blow\n 11 SkillKind=3 SkillIcon=normal_cut"}};
  // Declared after the tables because members are built in that order. The reference owns nothing,
  // so the destructor destroys the node itself.
  Node& m_node = engine::AnyBlueprint::Load("UIGuildHuntProgressBar").Build(engine::Frames().Root());
};

TEST_F(HuntGauge, FillsOneRewardStepAfterTheOther) {
  EXPECT_EQ(After(1, 0), "0 / 1,000, 0, -");
  EXPECT_EQ(After(1, 1000), "1,000 / 1,000, 332, -");
  // The bar covers the current step alone: (3000 - 1000) / (5000 - 1000) is a half, and half of
  // 332 is 166.
  EXPECT_EQ(After(1, 3000), "3,000 / 5,000, 166, 2");
  EXPECT_EQ(After(1, 25000), "25,000 / 20,000, 332, 3");
}

TEST_F(HuntGauge, ShowsTheBossesPassiveThoughNoScreenListsIt) {
  After(1, 0);
  EXPECT_EQ(person.Find("m_passiveIcon").Get<Image>()->PictureName(), Sprites().GetSkillIconSprite("normal_cut"));
}

TEST_F(HuntGauge, IsFullBeyondEqualStepsAndWithoutAny) {
  // Both steps of hunt 2 lie at 500, so the last one has no span to divide by.
  EXPECT_EQ(After(2, 600), "600 / 500, 332, 2");
  EXPECT_EQ(After(3, 600), "600 / 0, 332, -");
}

}  // namespace
