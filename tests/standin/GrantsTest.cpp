/*
 * Asks a server in developer mode for items and characters of chosen amounts and grades. A request
 * carries a list of grants, and the tests compare the account after a login: either the whole list
 * has arrived or nothing of it.
 */
#include "gamedata/Enums.h"
#include "standin/GuestsTest.h"

using namespace game;
using namespace protocol;

namespace {

constexpr int kSpear = 10101;  // of grade 2

class Grants : public GuestsTest {
 protected:
  static GameServer::Settings ForDevelopers() {
    GameServer::Settings settings = SampleGame();
    settings.IsForDevelopers = true;
    return settings;
  }
  // Turns plain rewards, written as type, ID, count and grade, into the references that the
  // request holds. The grade may be left out.
  static TestSettingRequest Request(std::initializer_list<RewardInfo> grants) {
    TestSettingRequest request;
    for (const RewardInfo& grant : grants) request.RewardList.push_back(MakeRef<RewardInfo>(grant));
    return request;
  }

  GameServer server{ForDevelopers()};
  Guest player = Newcomer(server, "developer");
};

TEST_F(Grants, GiveTheGradeThatWasAskedForOrElseTheRowsOwn) {
  // Grade 0 stands for the row's own grade, so the spears come out as 4 and 2. The second
  // character gets the same grade as the first starting one.
  player.Get(Request({{RewardType::Item, kSpear, 1, 4},
                      {RewardType::Item, kSpear, 1, 0},
                      {RewardType::Character, 101, 1, 10},
                      {RewardType::Character, 1, 1, 0}}));
  const auto account = player.Login();
  std::vector<int> grades;
  for (const auto& item : account->ItemInfos) {
    if (item->Equipment) grades.push_back(item->Equipment->Grade);
  }
  EXPECT_THAT(grades, testing::ElementsAre(4, 2));
  // Five starting characters and the two grants, which are appended in the order of the request.
  ASSERT_EQ(account->CharacterInfos.size(), 7U);
  EXPECT_EQ(account->CharacterInfos[5]->Grade, 10);
  EXPECT_EQ(account->CharacterInfos[6]->Grade, account->CharacterInfos[0]->Grade);
}

TEST_F(Grants, AreRefusedAsAWholeForWhatCannotBe) {
  using enum RequestErrorType;
  const std::pair<RewardInfo, RequestErrorType> cases[] = {
      {{RewardType::Item, 999, 99'999}, kItemInvalidID},
      {{RewardType::Item, kSpear, 99'999}, kRewardInvalidAmount},
      {{RewardType::Item, ItemID::Gold, -5}, kRewardInvalidAmount},
      {{RewardType::Item, kSpear, 1, 77}, kPlayLogCharacterInvalidGrade},
      {{RewardType::Character, 999, 1}, kRewardInvalidID},
      {{RewardType::Character, 301, 1}, kRewardInvalidID},  // a monster
      {{RewardType::Character, 1, 1, 77}, kPlayLogCharacterInvalidGrade},
      {{RewardType::Character, 1, 1, -1}, kPlayLogCharacterInvalidGrade},
      {{RewardType::Character, 1, 99'999}, kRewardInvalidAmount},
  };
  for (const auto& [grant, error] : cases) {
    // A valid character stands before each bad grant. If grants were carried out one by one, the
    // nine cases would leave nine more characters, and the count below would not be five.
    EXPECT_EQ(player.Ask(Request({{RewardType::Character, 1, 1}, grant})), error) << grant.TypeID;
  }
  EXPECT_EQ(player.Login()->CharacterInfos.size(), 5U);
}

}  // namespace
