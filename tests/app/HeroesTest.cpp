#include "app/GameTest.h"
#include "core/Records.h"
#include "protocol/Codec.h"
#include "protocol/Growth.h"
#include "shell/UserManager.h"
#include "standin/server/Account.h"

namespace {

using namespace game;
using protocol::ItemInfo;

// Somebody who has won the first stage and been paid well for it.
class Heroes : public GameTest {
 protected:
  Heroes() {
    Start();
    ReachMainScene();
    ChangeAccount([](server::Account& account) {
      account.Player->LastClearedStage = 10101;
      for (const int item : {ItemID::CharacterEXP, ItemID::Gold}) {
        FindBy(account.Player->ItemInfos, &ItemInfo::ItemID, item)->Count = 5000;
      }
    });
    Start();
    person->WaitFor("m_touchScreen", 30);
    person->Wait(0.5f);
    person->Tap("m_touchScreen");
    WaitForMainScene();
    person->Wait(0.5f);
  }

  void ChangeAccount(const std::function<void(server::Account&)>& change) {
    ASSERT_TRUE(server.Change(UserManager::Instance()->User().userID.Str(), change));
  }
};

TEST_F(Heroes, GrowWhileTheButtonIsHeld) {
  person->Tap("m_toggles[0]");
  person->Wait(0.5f);
  Look("heroes");
  person->Tap("UICharacterManagementItem");
  person->Wait(0.5f);
  Look("hero");
  server.TakeExchanges();
  person->Hold("m_enableButtonLevelUp", 0.5f);
  Look("hero-grown");
  person->Wait(0.5f);

  const auto exchanges = server.TakeExchanges();
  ASSERT_EQ(exchanges.size(), 1U);
  EXPECT_EQ(protocol::Decode<protocol::CharacterLevelUpReqeust>(exchanges[0].Payload)->LevelUpCount, 3);
  ChangeAccount([](const server::Account& account) {
    EXPECT_EQ(account.Player->CharacterInfos[0]->Level, 4);
    for (const int item : {ItemID::CharacterEXP, ItemID::Gold}) {
      EXPECT_EQ(FindBy(account.Player->ItemInfos, &ItemInfo::ItemID, item)->Count, Player().GetItemCount(item));
    }
  });
}

}  // namespace
