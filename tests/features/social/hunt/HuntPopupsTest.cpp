/*
 * Opens the reward popup of a guild hunt on one recorded battle and checks its texts and where its
 * buttons lead. The fixture's constructor leaves the popup open, so a test reads or taps at once.
 */
#include <gmock/gmock.h>

#include "features/social/SocialTest.h"
#include "features/social/hunt/UIGuildHuntRewardPopup.h"

using ::testing::ElementsAre;

namespace {

// The design data has no reward steps, and nobody is known as a member of the guild.
class HuntPopups : public SocialTest {
 protected:
  HuntPopups() {
    MyGuild().UpdateGuildHuntInfo({MakeRef(GuildHuntInfo{.HuntID = GuildManager::kBaseHuntID})}, {});
    const auto play = MakeRef(GuildHuntPlayInfo{.UID = "ann", .PlayUID = "battle", .Damage = 700});
    Ui().Open<UIGuildHuntRewardPopup>()->SetInfo(play, *Somebody("ann"));
    person.Wait(0.5F);
  }
};

TEST_F(HuntPopups, TheBestHuntHasNoRewardRowWithoutSteps) {
  EXPECT_THAT(TextsOf("m_textDamage"), ElementsAre("700"));
  EXPECT_FALSE(SeesText("ui_guild_hunt_best_reward") || person.Sees("m_rewardLayout"));
}

TEST_F(HuntPopups, ABestHunterWhoHasLeftIsNamedButHasNoProfile) {
  // The name comes from the player info handed to SetInfo, so it shows although no member "ann" is
  // known.
  EXPECT_THAT(TextsOf("m_textNickName"), ElementsAre("ann"));
  Tap("m_buttonProfile");
  EXPECT_TRUE(SeesText("ui_common_character_not_found"));
  EXPECT_FALSE(Ui().IsOpen(UIType::kPlayerInfo));
}

TEST_F(HuntPopups, ABattleWhoseLogIsGoneSaysSo) {
  // The answer has to be set before the tap, for the tap sends the request. An empty result stands
  // for a log that is gone.
  Server->Answers(GuildHuntPlayLogResult{});
  Tap("m_buttonBattleLog");
  EXPECT_EQ(Sent<GuildHuntPlayLogRequest>()->PlayUID, "battle");
  EXPECT_TRUE(SeesText("error_message_unknown_issue"));
}

}  // namespace
