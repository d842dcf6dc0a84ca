/*
 * Plays the screens where heroes are sent away, reset, reverted or lifted to a common level, with
 * taps like a player's, against a test server. A test changes the account before the login, taps
 * its way through, and then compares what the screen says, what the client's player data holds and
 * which requests reached the server. The server's record of exchanges is shared by all these
 * steps, so it has to be emptied before a part that counts requests. Two checks reach beyond the
 * screens: a won battle is handed to the judge, and the player's state is compared with what a
 * fresh login brings.
 */
#include <set>

#include "app/GameTest.h"
#include "app/Verdicts.h"
#include "core/Clock.h"
#include "core/Records.h"
#include "engine/draw/RichText.h"
#include "features/characters/farewell/CharacterResetPanel.h"
#include "features/characters/farewell/Farewell.h"
#include "features/characters/farewell/UICharacterDismissItem.h"
#include "features/characters/levelsync/UITrainingInstructorPopup.h"
#include "player/ClientDataManager.h"
#include "player/LevelSyncManager.h"
#include "protocol/Base64Url.h"
#include "protocol/Codec.h"
#include "protocol/growth/Character.h"
#include "ui/widgets/UINoticeBase.h"

using namespace game;
using namespace protocol;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

using Account = UserLoginResultMessage;

constexpr auto kHeroesBadge = "m_toggles[0]/m_uiNotices[0]";

// Sets the count and does not add to it. Giving 199 cash after the 1000 of Begin leaves 199.
void Give(Account& player, int itemID, std::int64_t count) {
  FindOrAdd(player.ItemInfos, &ItemInfo::ItemID, itemID)->Count = count;
}
// Appends the hero, so the account's first heroes keep their indices and CharacterInfos[0] still
// means one of them.
void Own(Account& player, const char* uid, int id, int grade, int level = 1) {
  player.CharacterInfos.push_back(MakeRef(GameCharacterInfo{.UID = uid, .DataID = id, .Grade = grade, .Level = level}));
}
// The UID is built from the wearer's, so a test finds the piece of "common" as "of common", even
// when nobody wears it any more.
void Arm(Account& player, const Text& uid) {
  const auto piece =
      MakeRef(EquipmentInfo{.UID = "of " + uid.Str(), .DataID = 10101, .EquipedCharacterUID = uid, .Grade = 1});
  player.ItemInfos.push_back(MakeRef(ItemInfo{.ItemID = piece->DataID, .Count = 1, .Equipment = piece}));
}

// The farewell house and the level-sync centre, by taps. The player has come to the middle of the second chapter with
// five heroes of level 12.
class FarewellAndChoir : public GameTest {
 protected:
  // The test's change runs last and can therefore override the cash, levels and grades set here.
  // Heroes that it adds come after the loop and keep the level and grade they were given.
  void Begin(const std::function<void(Account&)>& change) {
    Start();
    ReachMainScene([&](Account& player) {
      player.LastClearedStage = 10205;
      for (const auto& hero : player.CharacterInfos) {
        hero->Level = 12;
        hero->Grade = 8;  // or the next stage would be lost now and then
      }
      Give(player, ItemID::Cash, 1000);
      change(player);
    });
    Settle();
  }
  // Empties the server's record once the house is open. What a test takes from it later was sent
  // after the visit.
  void Visit(const char* house) {
    Tap(kRealmTab);
    Tap(house);
    server.TakeExchanges();
  }
  ListView& Grid(const char* list = "m_grid") const { return *person->Find(list).Get<ListView>(); }
  // Goes by the cell's place on the screen, since tapping by name could not tell one cell of a
  // list from the next. Cells count from 0.
  void TapCell(int cell, const char* list = "m_grid") {
    person->TapAt(Grid(list).ItemAt(cell)->WorldRect().Center());
    Settle();
  }
  bool Shows(int cell, const char* part) const { return Grid().ItemAt(cell)->Find(part)->IsActive(); }
  // Drops the rich text tags, so that a level compares as plain "Lv.12" whatever markup surrounds
  // it.
  std::string Letters(std::string_view label) const { return engine::ReadTags(TextOf(label)).Letters; }
  static Ref<TempCharacterInfo> Hero(const char* uid) { return Player().GetCharacterInfo(uid); }

  // Returns the battle as the server has it.
  std::string WinStage() {
    Tap(kCampaignTab);
    Tap(kPlay);
    person->Tap(kFight);
    person->WaitFor("UIBattleResult", 120);
    Settle();
    EXPECT_TRUE(person->Sees("Victory!"));
    Tap(kOnwards);
    while (person->Sees("UIAccountLevelup")) Tap(kOk);
    // Takes everything since the record was last emptied and picks the first battle in it. A test
    // that fights twice must empty the record in between, or it gets the earlier battle again.
    for (const auto& exchange : server.TakeExchanges()) {
      if (!exchange.Battles.empty()) return exchange.Battles[0];
    }
    // Reached only when no battle was sent. The empty text then holds nothing that ExpectTrue
    // could decode.
    return {};
  }
  // The battle is Base64Url text around a ValidationLogInfo. The judge must give exactly one
  // verdict, true, under the ValidationUID found inside; its lines are printed when it does not.
  void ExpectTrue(const std::string& battle) {
    const Judged judged = Judge({battle});
    const std::string uid = Decode<ValidationLogInfo>(FromBase64Url(battle))->ValidationUID;
    EXPECT_THAT(judged.Verdicts, ElementsAre(ValidationService::Verdict{uid, true})) << judged.Lines;
  }

  // Describes the state as lines of text in a set, so the order of heroes, items and slots does
  // not matter and a failure shows readable differences. Of a waiting time it notes only whether
  // it still runs, not when it ends.
  static std::set<std::string> State() {
    std::set<std::string> facts;
    for (const auto& hero : Player().TempCharacterInfos) {
      facts.insert(Format("hero {0}: grade {1}, level {2}", hero->UID(), hero->Grade(), hero->Level()));
    }
    for (const auto& item : Player().Items) {
      facts.insert(Format("item {0} {1}: {2}, worn {3}", item->ItemID(), item->UID(), item->Count(),
                          item->IsEquipped() ? 1 : 0));
    }
    for (const auto& slot : Player().LevelSyncList) {
      facts.insert(Format("slot {0}: {1}, waits {2}", slot->Slot, slot->CharacterUID.Str(),
                          slot->DelayTime > Clock::UtcNow() ? 1 : 0));
    }
    facts.insert(Format("unlocks {0} {1}", Player().SyncCenterCardUnlcokCount, Player().SyncCenterCashUnlockCount));
    return facts;
  }
  // The client updates its own data after each answer, while a login loads the account from the
  // server. Equal states mean that both have booked the same changes.
  void ExpectSameAfterLogin() {
    const auto left = State();
    LogInAgain();
    EXPECT_EQ(State(), left);
  }
};

// The parts build on each other: the newcomer who sings in the choir also fights in the stage, and
// the last reset lowers the level that the choir had lent.
TEST_F(FarewellAndChoir, OneHeroLeavesANewcomerSingsAndWinsAndAnotherStartsOver) {
  Begin([](Account& player) {
    Own(player, "common", 19, 1, 2);
    Own(player, "newcomer", 8, 4);
    Arm(player, "common");
    Arm(player, "newcomer");
    Arm(player, player.CharacterInfos[0]->UID);
    // The levels of the first five are now 13, 12, 12, 12 and 12. The newcomer is expected to be
    // lifted to 12, the lowest of them, and not to 13.
    player.CharacterInfos[0]->Level = 13;
    // Puts the newcomer into the campaign party, so the judged battle depends on client and server
    // agreeing about a borrowed level.
    FindBy(player.DeckList, &DeckInfo::Type, DeckType::Chapter)->Deck[2]->UID = "newcomer";
  });
  Visit("Farewell");
  Tap("Say farewell");
  EXPECT_THAT(TakeRequests(), IsEmpty()) << "nobody is ticked";
  Tap("UICharacterCheckItem");
  Tap("Say farewell");
  Look("farewell-1-reward");
  EXPECT_FALSE(Hero("common"));
  EXPECT_EQ(Player().GetItemCount(ItemID::DisMiss), 10);
  EXPECT_EQ(Player().CharacterEXP(), 100) << "what its level had cost";
  // The piece stays with the player and only loses its wearer.
  EXPECT_FALSE(Player().GetItem("of common")->IsEquipped());
  Tap(kOk);
  // The newcomer of grade 4 and the five of grade 8 are still there, but they are not offered for
  // a farewell.
  EXPECT_TRUE(person->Sees("Nobody wants to leave."));
  Back();

  Tap("Choir Room");
  Tap("free");
  Tap("UICharacterCheckItem");
  Tap("UICharacterCheckItem");  // it stays chosen
  Tap(kOk);
  Look("farewell-2-placed");
  EXPECT_EQ(Letters("m_compareIcons[0]/m_textLevel"), "Lv.1");
  EXPECT_EQ(Letters("m_compareIcons[1]/m_textLevel"), "Lv.12");
  Tap(kOk);
  EXPECT_EQ(TextOf("m_textSlotCount"), "1/1");
  Back();
  ExpectTrue(WinStage());

  Visit("Choir Room");
  TapCell(0);
  EXPECT_EQ(Hero("newcomer")->Level(), 12) << "the preview changes nothing";
  Tap("Leave");
  Look("farewell-3-released");
  Tap(kOk);
  // The level was only lent: outside the slot the hero is back at 1, without gear, and the slot
  // has to wait before its next use.
  EXPECT_EQ(Hero("newcomer")->Level(), 1);
  EXPECT_FALSE(Player().GetItem("of newcomer")->IsEquipped());
  EXPECT_TRUE(person->Sees("waiting"));
  Back();

  Tap("Farewell");
  Tap("reset-tab");
  Tap("UICharacterManagementItem");
  Look("farewell-4-reset");
  // Read just before the reset, so that rewards from the stage cannot disturb the price check.
  const std::int64_t cash = Player().Cash();
  Tap(kOk);
  EXPECT_EQ(Player().Cash(), cash - 50);
  // One of the five has fallen to level 1, where the newcomer is too, which leaves four heroes
  // with levels to reset.
  EXPECT_EQ(TextOf("m_textCount"), "Heroes: 4");
  // Only four heroes are still above level 1, so the common level drops from 12 to 1.
  EXPECT_EQ(LevelSyncManager::Instance()->SyncLevel, 1);
  ExpectSameAfterLogin();
}

TEST_F(FarewellAndChoir, EquipmentThatIsLeftBehindLightsTheHeroesTab) {
  Begin([](Account& player) {
    player.EncyclopediaInfo->CharacterEncInfoList.clear();  // Its rewards would light the tab too.
    Own(player, "common", 19, 1);
    Arm(player, "common");
  });
  // The piece is still worn here. Without this look the badge might have been lit from the start,
  // and the last check would prove nothing.
  EXPECT_FALSE(person->Sees(kHeroesBadge));
  Visit("Farewell");
  Tap("UICharacterCheckItem");
  Tap("Say farewell");
  Tap(kOk);
  Back();
  EXPECT_TRUE(person->Sees(kHeroesBadge));
}

TEST_F(FarewellAndChoir, ANewcomerWhoGetsTheCommonLevelLightsTheHeroesTabForEquipmentThatFits) {
  Begin([](Account& player) {
    player.EncyclopediaInfo->CharacterEncInfoList.clear();
    Own(player, "newcomer", 6, 4);
    const auto blade = MakeRef(EquipmentInfo{.UID = "blade", .DataID = 10102, .Grade = 2});  // It fits nobody else.
    player.ItemInfos.push_back(MakeRef(ItemInfo{.ItemID = blade->DataID, .Count = 1, .Equipment = blade}));
  });
  // The blade already lies in the bag, but the newcomer is still at level 1. Between the two looks
  // no equipment is gained or lost; what changes is the newcomer's level.
  EXPECT_FALSE(person->Sees(kHeroesBadge));
  Visit("Choir Room");
  for (const char* what : {"free", "UICharacterCheckItem", kOk, kOk}) Tap(what);
  Back();
  EXPECT_TRUE(person->Sees(kHeroesBadge));
}

TEST_F(FarewellAndChoir, TheTickedOnesLeaveInTheOrderOfTheTicks) {
  Begin([](Account& player) {
    for (const char* uid : {"a", "b", "c"}) Own(player, uid, 20, 1);
  });
  Visit("Farewell");
  Tap("Select all");
  // A tap toggles a tick. From a, b, c the first tap removes a, the second removes b, and the
  // third ticks a again behind c, which gives c, a.
  for (const int cell : {0, 1, 0}) TapCell(cell, "m_dismissGrid");
  Tap("Say farewell");
  EXPECT_THAT(Decode<CharacterDismantleReqeust>(server.TakeExchanges().at(0).Payload)->MaterialUIDList,
              ElementsAre("c", "a"));
}

// Goes through the three ends of the question: cancelled, refused and agreed. Switching off again
// asks nothing and works with a single tap.
TEST_F(FarewellAndChoir, FarewellByItselfIsAskedForAndCountsOnlyWhenTheServerAgrees) {
  Begin([](Account&) {});
  const auto isOn = [] { return Player().GetOptionSetting(protocol::OptionType::AutoDismantleCharacterGrade0) == 1; };
  Visit("Farewell");
  Tap("m_autoOffGo");
  Back();
  EXPECT_THAT(TakeRequests(), IsEmpty());

  Tap("m_autoOffGo");
  // Applies to the next request, the one that the OK sends. The option must stay off on the client
  // after the refusal.
  server.Next({.What = GameServer::Fault::Kind::kRefuse, .Error = RequestErrorType::kShopNotExists});
  Tap(kOk);
  EXPECT_FALSE(isOn());

  Tap("m_autoOffGo");
  Tap(kOk);
  EXPECT_TRUE(isOn());
  Tap("m_autoOnGo");
  EXPECT_FALSE(isOn());
  EXPECT_TRUE(person->Sees("m_autoOffGo"));
}

TEST_F(FarewellAndChoir, CommonHeroesFromLettersLeaveByThemselvesAndTheirFarewellLettersBuySomething) {
  Begin([](Account& player) {
    player.CharacterInven = 1000;
    Give(player, ItemID::CharacterShopTicket, 500);
  });
  Visit("Farewell");
  Tap("m_autoOffGo");
  Tap(kOk);
  Back();
  Tap("m_toggles[4]");
  Tap("m_buttonNext");
  // One letter in eight brings a common hero.
  while (Player().GetItemCount(ItemID::DisMiss) < 15) {
    // The first ten are sent from the shop's button, the following ones from the screen with the
    // results. The loop goes on until there are at least 15 farewell letters, the price of the
    // goods bought below.
    Tap(person->Sees("Ten more") ? "Ten more" : "Send 10");
    Tap("Skip");
    person->WaitFor("Lovely!");
  }
  Tap("Lovely!");
  Look("farewell-6-by-itself");
  // How many letters there are depends on luck, so the purchase is checked against this number and
  // not a fixed one.
  const std::int64_t letters = Player().GetItemCount(ItemID::DisMiss);
  EXPECT_TRUE(person->Sees("UIGetItemPopup") && person->Sees(std::to_string(letters)));
  EXPECT_THAT(DismissCandidates(), IsEmpty());
  Tap(kOk);

  Visit("General Store");
  Tap("shops/m_toggles[1]");
  Look("farewell-7-store");
  Tap("15");
  Tap("Buy");
  EXPECT_EQ(Player().GetItemCount(ItemID::DisMiss), letters - 15);
  ExpectSameAfterLogin();
}

TEST_F(FarewellAndChoir, TheBadgeOfTheHeroesFollowsTheGearThatComesOff) {
  constexpr auto kBadge = "m_toggles[0]/m_uiNotices[0]";
  Begin([](Account& player) {
    player.EncyclopediaInfo->CharacterEncInfoList.clear();
    Own(player, "common", 19, 1);
    Own(player, "singer", 8, 4);
    Arm(player, "common");
    Arm(player, "singer");
    // The singer already has her slot at the login, so the test can begin with her leaving it.
    player.LevelSyncList[0]->CharacterUID = "singer";
  });
  ASSERT_FALSE(person->Sees(kBadge));
  Visit("Choir Room");
  TapCell(0);
  Tap("Leave");
  Tap(kOk);
  Back();
  EXPECT_TRUE(person->Sees(kBadge));

  // Removes the first loose piece directly, without a request, and announces the change so that
  // the badge is worked out again. It has to go dark before the farewell can show that it lights
  // the badge too.
  EditPlayer().RemoveItem("of singer");
  Player().GoodsChanged(BottomToggleType::kCharacter);
  ASSERT_FALSE(person->Sees(kBadge));
  Tap("Farewell");
  Tap("Select all");
  Tap("Say farewell");
  Tap(kOk);
  Back();
  EXPECT_TRUE(person->Sees(kBadge));
}

// The 199 cash pays for one revert but not for a second, so both outcomes appear in one test.
TEST_F(FarewellAndChoir, ASpareCopyIsRevertedIfThereIsCash) {
  Begin([](Account& player) {
    Own(player, "best", 8, 10);
    Own(player, "spare", 8, 9);
    Own(player, "second spare", 8, 6);
    Arm(player, "spare");
    Give(player, ItemID::Cash, 199);
  });
  Visit("Farewell");
  Tap("revert-tab");
  Tap("UICharacterManagementItem");
  EXPECT_EQ(Hero("spare")->Grade(), 9) << "the preview changes nothing";
  Tap(kOk);
  Look("farewell-5-reverted");
  EXPECT_TRUE(person->Sees("UIGetItemPopup"));
  Tap(kOk);
  EXPECT_EQ(Hero("spare")->Grade(), 5);
  // Five heroes from the start and three added make eight; the revert from grade 9 to 5 gives back
  // two more. Unlike a farewell or a release, it leaves the gear on the hero.
  EXPECT_EQ(Player().TempCharacterInfos.size(), 10U);
  EXPECT_TRUE(Player().GetItem("of spare")->IsEquipped());

  // Empties the record of the first revert. The second attempt must be stopped by the client
  // itself, without asking the server.
  server.TakeExchanges();
  Tap("UICharacterManagementItem");
  Tap(kOk);
  EXPECT_TRUE(person->Sees("You do not have enough of that."));
  EXPECT_THAT(TakeRequests(), IsEmpty());
  ExpectSameAfterLogin();
}

TEST_F(FarewellAndChoir, SlotsAreUnlockedWithCardsThenWithCashAndTheOrderIsRemembered) {
  Begin([](Account& player) { Give(player, ItemID::SyncCard, 15); });
  EXPECT_TRUE(IsNoticeOn("Voziv"));
  Visit("Choir Room");
  // Starts with one slot, 15 cards and 1000 cash. The first opening takes 10 cards, the second
  // takes 600 cash as 5 cards are too few, and the third fails with 400 cash left. That makes
  // three slots.
  for (int i = 0; i < 3; ++i) {
    Tap("unlock");
    Tap("Open");
  }
  EXPECT_TRUE(person->Sees("You do not have enough of that."));
  Back();
  EXPECT_EQ(TextOf("m_textSlotCount"), "0/3");
  EXPECT_EQ(Player().GetItemCount(ItemID::SyncCard), 5);
  EXPECT_EQ(Player().Cash(), 400);
  Tap("sort");
  Back();
  // The notice was lit while there were cards enough for a slot. The 5 that remain light nothing.
  EXPECT_FALSE(person->Sees("UIVoziv/m_uiNotices[2]") || IsNoticeOn("LevelSync"));

  ExpectSameAfterLogin();
  Visit("Choir Room");
  EXPECT_EQ(TextOf("m_textSort"), "Grade");
}

TEST_F(FarewellAndChoir, AWaitingTimeEndsForCashOrByItself) {
  Begin([](Account& player) {
    player.LevelSyncList = {
        MakeRef(SyncCenterSlotInfo{.Slot = 1, .DelayTime = Clock::UtcNow() + TimeSpan::FromHours(1)}),
        MakeRef(SyncCenterSlotInfo{.Slot = 2, .DelayTime = Clock::UtcNow() + TimeSpan::FromHours(2)})};
  });
  Visit("Choir Room");
  TapCell(1);
  Tap(kOk);
  EXPECT_TRUE(Shows(1, "free"));
  EXPECT_EQ(Player().Cash(), 950);

  server.TakeExchanges();
  // Opens the question about the slot with one hour to wait and leaves it open while the clock
  // moves past the end. The short wait gives the screen time to notice, and the OK must then
  // neither pay nor send anything.
  TapCell(0);
  Clock::Advance(TimeSpan::FromHours(1));
  person->Wait(2.5F);
  Tap(kOk);
  EXPECT_THAT(TakeRequests(), IsEmpty()) << "the time ran out during the question";
  EXPECT_TRUE(Shows(0, "free"));
}

// Only the first five get level 260 and the Myth grade. The sixth hero is added after the loop and
// stays at grade 4 and level 3, so it does not count towards the five kinds.
void BeReadyForResonance(Account& player) {
  for (const auto& hero : player.CharacterInfos) {
    hero->Level = 260;
    hero->Grade = GradeEnum::kMyth;
  }
  Own(player, "other", 8, 4, 3);
  Give(player, ItemID::CharacterEXP, 5'000'000);
  Give(player, ItemID::Gold, 50'000'000);
  Give(player, ItemID::GrowthPill, 1000);
}

TEST_F(FarewellAndChoir, TheResonanceIsUnlockedRisesAndFights) {
  Begin(BeReadyForResonance);
  Visit("Choir Room");
  Tap("Unlock the resonance");
  Look("resonance-1-show");
  // The back key must not end the show, and the screen below takes no taps while it runs.
  person->Back();
  EXPECT_THROW(person->Tap("sort"), engine::PersonError);
  EXPECT_EQ(Player().CharacterEXP(), 5'000'000) << "the reward comes at the end";
  person->WaitFor("UIExceedRewardPopup");
  Settle();
  Look("resonance-2-reward");
  EXPECT_EQ(Player().CharacterEXP(), 5'000'230);
  Tap(kOk);
  EXPECT_EQ(Letters("m_textExceedLevel"), "Lv.260/285");
  EXPECT_EQ(TextOf("m_textSlotCount"), "5/6");

  // Three rehearsals fill the step, and only then does the button offer the level itself.
  for (int point = 0; point < 3; ++point) Tap("Rehearse");
  Look("resonance-3-full");
  const float power = Player().TotalPower;
  Tap("Level up");
  // Keeps the power that the preview promises, to compare it with what the screen shows after the
  // level is paid for.
  const std::string promised = TextOf("m_textNextPower");
  EXPECT_EQ(Player().TotalPower, power) << "the preview changes nothing";
  Tap(kOk);
  EXPECT_EQ(Letters("m_textExceedLevel"), "Lv.261/285");
  EXPECT_EQ(TextOf("m_textCombatPower"), promised);
  Tap("Rehearse");
  EXPECT_TRUE(person->Sees("You do not have enough of that."));
  // Jumps to the limit on the client alone, to meet the other message without paying for 24
  // levels. The level must go back to 261 before the battle, or the client would fight with one
  // that the server does not know.
  Player().ResonatingLevelInfo->Level = 285;
  Tap("Rehearse");
  EXPECT_TRUE(person->Sees("Each different Immortal hero raises the limit."));
  Player().ResonatingLevelInfo->Level = 261;

  Back();
  ExpectTrue(WinStage());
  ExpectSameAfterLogin();
}

TEST_F(FarewellAndChoir, AShowThatIsCutShortKeepsItsRewardAndFourMythKindsRaiseNothing) {
  Begin([](Account& player) {
    BeReadyForResonance(player);
    // Takes one of the five below Myth. Four kinds give no limit at all, so the level reads
    // "Lv.260" without the "/285".
    player.CharacterInfos[0]->Grade = 9;
  });
  Visit("Choir Room");
  Tap("Unlock the resonance");
  // Closes the screen from outside, since the back key does nothing during the show. The reward
  // must still arrive, though its popup was never reached.
  Ui().Close(UIType::kLevelSync);
  Settle();
  EXPECT_EQ(Player().CharacterEXP(), 5'000'230);
  Tap(kHeroesTab);
  Tap("UICharacterManagementItem");
  Tap("m_buttonLevelSyncGo");
  EXPECT_EQ(Letters("m_textExceedLevel"), "Lv.260");
  const std::string missing = "The resonance can rise once five different heroes are Immortal or above.";
  Tap("Rehearse");
  Look("resonance-without-cap");
  EXPECT_TRUE(person->Sees(missing));
  Tap("limit-info");
  Look("resonance-kinds");
  EXPECT_TRUE(person->Sees(missing));
  EXPECT_EQ(TextOf("m_textCount"), "4");
}

// --- What no screen of the game leads to

TEST_F(FarewellAndChoir, ATrainingSlotGetsItsInstructorOnlyWhenTheServerAgrees) {
  Begin([](Account& player) {
    Own(player, "trainer", 8, 4, 30);
    Own(player, "next", 8, 4, 20);
    Own(player, "trainee", 8, 4, 25);
    Own(player, "beginner", 8, 4);
  });
  // The popup and the player's list share this one slot object, so the test can read the outcome
  // from it directly.
  const auto slot = MakeRef(TrainingSlotInfo{.TrainerSlot = 1, .Trainer = "trainer", .TraineeList = {"trainee"}});
  EditPlayer().TrainingSlotList = {slot};
  const auto open = [&] {
    Ui().Open<UITrainingInstructorPopup>()->SetInfo(slot);
    Settle();
  };
  server.TakeExchanges();
  open();
  EXPECT_TRUE(Shows(0, "m_checkGo"));
  // Nine heroes less the trainee and the beginner: the five of level 12, the trainer and the next
  // one.
  EXPECT_EQ(Grid().End(), 7) << "neither the trainee nor the beginner";
  Tap("m_okGo");
  EXPECT_THAT(TakeRequests(), IsEmpty());

  open();
  // The first tap takes the tick away and with it the OK button, and the second sets it again. A
  // tap on the instructor's picture clears the choice as well.
  TapCell(0);
  EXPECT_FALSE(person->Sees("m_okGo"));
  TapCell(0);
  Tap("m_instructorIcon");
  EXPECT_FALSE(person->Sees("m_okGo") || Shows(0, "m_checkGo"));

  TapCell(1);
  server.Next({.What = GameServer::Fault::Kind::kRefuse, .Error = RequestErrorType::kShopNotExists});
  Tap("m_okGo");
  EXPECT_EQ(slot->Trainer, "trainer");
  EXPECT_THAT(slot->TraineeList, ElementsAre("trainee"));
  // The popup has stayed open with its choice after the refusal, so the same button tries again. A
  // new instructor starts without trainees.
  Tap("m_okGo");
  EXPECT_EQ(slot->Trainer, "next");
  EXPECT_THAT(slot->TraineeList, IsEmpty());
}

TEST_F(FarewellAndChoir, TheResetPanelOnlyListsAndTheRosterRemembersDismissMarks) {
  Begin([](Account&) {});
  // The panel and the item are hung directly under the main screen, so they can be tapped like its
  // own parts.
  Node& main = Ui().GetUI(UIType::kMain)->GetNode();
  auto& panel = Blueprint<CharacterResetPanel>::Load("CharacterResetPanel").Spawn(main);
  panel.Open();
  Settle();
  TapCell(4);
  EXPECT_FALSE(Ui().IsPopupOpened());
  // Each call takes one hero off the panel's list, until the sign for an empty list appears.
  for (const auto& hero : Player().TempCharacterInfos) panel.UpdatePnael(UICharacterItemData(hero));
  EXPECT_TRUE(person->Sees("CharacterResetPanel/m_emptyGo"));

  // The same data object is shown twice, with another hero's in between. The tick belongs to the
  // data and not to the item, so it vanishes with the other hero and returns with the first.
  const auto first = MakeRef<UICharacterItemData>(Player().TempCharacterInfos[0]);
  auto& item = Blueprint<UICharacterDismissItem>::Load("UICharacterDismissItem").Spawn(main);
  item.Setup(first);
  Tap("UICharacterDismissItem");
  item.Setup(MakeRef<UICharacterItemData>(Player().TempCharacterInfos[1]));
  EXPECT_FALSE(person->Sees("m_checkGo"));
  item.Setup(first);
  EXPECT_TRUE(person->Sees("m_checkGo"));
}

}  // namespace
