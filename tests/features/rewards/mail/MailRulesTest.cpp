/*
 * Checks the rules of the mailbox: how the time left is told, how a text is resolved and shown,
 * and how mail is sorted. No window is opened; UiTest serves for the texts and the player that the
 * rules read.
 */
#include "engine/draw/RichText.h"
#include "features/rewards/mail/MailRules.h"
#include "player/answers/MissionsAndMail.h"
#include "support/UiTest.h"

using namespace game;
using protocol::PostInfo;
using protocol::StringInfo;
using protocol::StringType;

namespace {

using MailRules = UiTest;

// Thirty seconds are told as 1 minute and not as 0. Larger units drop the rest, so 25 hours are 1
// day.
TEST_F(MailRules, TheTimeLeftIsToldInItsLargestUnit) {
  const std::pair<TimeSpan, const char*> cases[] = {{TimeSpan::FromSeconds(30), "1 min left"},
                                                    {TimeSpan::FromMinutes(59), "59 min left"},
                                                    {TimeSpan::FromMinutes(60), "1 h left"},
                                                    {TimeSpan::FromHours(25), "1 d left"}};
  for (const auto& [left, text] : cases) EXPECT_EQ(GetPostRemainTimeString(left), text);
}

// Plain text stays as it is, even if it looks like a key. A key without a parameter keeps its
// placeholder. The user id used here and a missing text both give an empty string.
TEST_F(MailRules, TextsAreResolvedByTheirType) {
  const std::pair<StringInfo, const char*> cases[] = {
      {{.StringType = StringType::kText, .StringValue = "ui_main_03"}, "ui_main_03"},
      {{.StringType = StringType::kStringBag, .StringValue = "ui_main_47"}, "x{0:N0}"},
      {{.StringType = StringType::kStringBag, .StringValue = "ui_main_47", .StringParam = "3"}, "x3"},
      {{.StringType = StringType::kUserID, .StringValue = "100001"}, ""},
  };
  for (const auto& [text, shown] : cases) EXPECT_EQ(GetPostString({}, MakeRef<StringInfo>(text)), shown);
  EXPECT_EQ(GetPostString({}, nullptr), "");
}

TEST_F(MailRules, OnlyAGiftMayUseTags) {
  const auto text = MakeRef(StringInfo{.StringType = StringType::kText, .StringValue = "<size=90>Hi"});
  const auto shownIn = [&](protocol::PostType type) {
    // Reading the tags gives the letters that a player would see. Mail from a friend has to come
    // out with its tag spelled out, not applied.
    return engine::ReadTags(GetPostString({.PostType = type}, text)).Letters;
  };
  EXPECT_EQ(shownIn(protocol::PostType::kGift), "Hi");
  EXPECT_EQ(shownIn(protocol::PostType::kFriend), "<size=90>Hi");
}

TEST_F(MailRules, UnreadMailThatExpiresFirstIsOnTop) {
  const auto mail = [](int hour, bool isReceived) {
    return MakeRef(PostInfo{.ExpiredTime = DateTime::From(2030, 1, 1, hour), .IsReceived = isReceived});
  };
  const List<Post> sorted{mail(2, false), mail(20, false), mail(1, true)};
  // Handed over in reverse, so that an unsorted list would fail. The mail already received expires
  // first of all and still goes last.
  ApplyPostData({sorted[2], sorted[1], sorted[0]});
  EXPECT_EQ(Player().PostInfos, sorted);
}

}  // namespace
