/*
 * Plays the character shop, where heroes are drawn by letter, and the item shops through the
 * game's own screens, against a test server that can be told to refuse a request. A test starts
 * with Begin, which logs a chosen player in and discards the requests of the login, and then moves
 * by tabs or shortcuts, taps, and reads both the texts on the screen and the client's player data.
 * What the server has kept is checked by logging in again and comparing with a snapshot taken
 * before. Some tests edit the client's lists, tables or clock in place; the screen must then be
 * opened or its tab tapped again before the change is looked for.
 */
#include <map>

#include "app/GameTest.h"
#include "app/ReplaceTable.h"
#include "core/Clock.h"
#include "core/Records.h"
#include "features/rewards/shop/ShopGoods.h"
#include "features/rewards/shop/UIShopItem.h"
#include "features/rewards/summon/GachaRules.h"
#include "features/rewards/summon/UIGachaCardItem.h"
#include "features/rewards/summon/UIGachaResultPanel.h"
#include "gamedata/Data.h"
#include "model/TempCharacterInfo.h"
#include "player/ClientDataManager.h"
#include "protocol/Codec.h"
#include "protocol/core/MessageType.h"
#include "ui/Story.h"
#include "ui/routes/ShopRoutes.h"
#include "ui/widgets/UINoticeBase.h"

using namespace game;
using namespace protocol;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::StartsWith;

namespace {

// An index from 0 into SlotList, so this is the sixth slot.
constexpr std::size_t kWeaponSlot = 5;  // of the general shop

// A player who has won stage 1-5, so that both shops are open.
class Shops : public GameTest {
 protected:
  using Items = std::map<int, std::int64_t>;

  // Items are given as item ID to count. The change runs after the stage and the counts are set,
  // so it can override both, as the test of the closed gate does with LastClearedStage.
  void Begin(const Items& items, const std::function<void(UserLoginResultMessage&)>& change = {}) {
    Start();
    ReachMainScene([&](UserLoginResultMessage& player) {
      player.LastClearedStage = 10105;
      // An item that the login answer already holds gets its count replaced, so it does not appear
      // in two entries.
      for (const auto& [id, count] : items) FindOrAdd(player.ItemInfos, &ItemInfo::ItemID, id)->Count = count;
      if (change) change(player);
    });
    Settle();
    // The requests of the login are thrown away here, so that a later TakeRequests returns what
    // the test itself has caused.
    TakeRequests();
  }
  void Follow(ShortcutType shortcut) {
    ShortcutManager::Create().OnClickShortCut(shortcut);
    Settle();
  }
  // Needs a running show, because the Skip button belongs to it. It returns once the button that
  // closes the results is there, so a caller may go on with "Lovely!", "One more" or "Ten more".
  void SkipShow() {
    Tap("Skip");
    person->WaitFor("Lovely!");
  }
  // The search also returns widgets that are hidden at the moment, such as cards left from a
  // larger draw, so they are filtered out here. The order of the search is kept.
  template <class T>
  std::vector<T*> Visible(std::string_view below) const {
    std::vector<T*> found;
    for (T* one : person->Find(below).template GetAllBelow<T>()) {
      if (one->IsVisible()) found.push_back(one);
    }
    return found;
  }
  // The name is taken to be the first label below a card. A label placed before it in the card's
  // layout would change what all the tests of drawn heroes compare.
  std::vector<std::string> NamesOnCards() const {
    std::vector<std::string> names;
    for (auto* card : Visible<UIGachaCardItem>("m_resultPanel")) {
      names.push_back(card->GetNode().GetAllBelow<Label>()[0]->GetText());
    }
    return names;
  }
  std::string Title() const { return TextOf("m_imagePanel/m_textTitle"); }
  static bool IsMusicPlaying() { return SoundManager::Instance()->IsPlayingBGM(SoundType::bgm_shop); }
  static std::int64_t Held(int itemID) { return Player().GetItemCount(itemID); }
  // A row of the client's design data, for a case that the sample data does not have.
  template <class T>
  static T& Changeable(Row<T> row) {
    // The cast gives write access to the loaded row itself and not to a copy, so the game reads
    // the new value from then on.
    return const_cast<T&>(*row);
  }
  // Found by its position, as the first shop of the player's list. The reference leads to the
  // client's own data, so tests can swap its slots or replace its rewards through it.
  static Ref<ShopInfo> GeneralShop() { return (*Player().ShopList)[0]; }

  // All that the shops change of the player, as the client has it.
  static std::map<std::string, std::int64_t> Belongings() {
    // Everything goes into one map, so a single comparison covers items, heroes, mileage boxes and
    // adverts. Items are keyed by ID and UID together, which keeps two pieces of gear of the same
    // kind apart; heroes are keyed by UID, with their DataID as the value.
    std::map<std::string, std::int64_t> all;
    for (const auto& item : Player().Items) {
      // An item used up during play may stay in the client's list with a count of 0 and be absent
      // after a new login. Leaving zeros out makes the two states equal.
      if (item->Count() != 0) all[Format("item {0} {1}", item->ItemID(), item->UID())] = item->Count();
    }
    for (const auto& character : Player().TempCharacterInfos) all[character->UID()] = character->DataID();
    all["boxes"] = std::ssize(Player().ReceivedMileageReward);
    all["adverts"] = Player().GetADCountInfo(ADType::NormalGacha)->Count;
    return all;
  }
};

// One long visit whose sums build on each other. Mileage starts at 18 and gains 1, 10 and 1 from
// the three draws, which makes the 30 that the box needs. Cash goes from 2000 to 650 by the ten
// draws and to 630 by the refresh. The purchase brings Gold from 5000 to 3000.
TEST_F(Shops, APlayerDrawsAndBuysAndFindsItAllAfterANewLogin) {
  Begin({{ItemID::CharacterShopTicket, 1}, {ItemID::Cash, 2000}, {ItemID::Gold, 5000}, {ItemID::Mileage, 18}});
  // Taken before the first draw, since new heroes are appended to the list and everything from
  // this index on was drawn here.
  const auto owned = std::ssize(Player().TempCharacterInfos);
  Tap("m_toggles[4]");
  EXPECT_EQ(Title(), "Write to Doctor Pockets");
  Tap("m_buttonNext");

  EXPECT_EQ(TextOf("m_priceOne/m_textAmount"), "1");
  Tap("Send 1");
  EXPECT_FALSE(IsMusicPlaying());
  // The show is still running, so no card may give a name away yet.
  EXPECT_THAT(NamesOnCards(), IsEmpty());
  person->Back();
  person->WaitFor("One more");
  std::vector<std::string> drawn = NamesOnCards();
  EXPECT_EQ(TextOf("m_priceOneMore/m_textAmount"), "150") << "the only ticket is spent";
  // While the results are open the tabs below them cannot be reached, and the tap is expected to
  // throw for that reason.
  EXPECT_THROW(person->Tap(kCampaignTab), engine::PersonError);
  Tap("Lovely!");
  EXPECT_TRUE(IsMusicPlaying());

  Tap("Send 10");
  Look("shops-1-confirm");
  EXPECT_TRUE(person->Sees("Pay 1,350 Chimes for postage?"));
  Tap(kOk);
  SkipShow();
  Look("shops-1-ten");
  for (const std::string& name : NamesOnCards()) drawn.push_back(name);
  std::vector<std::string> joined;
  // Walks over the heroes that were added since the start: 1 from the ticket and 10 from the paid
  // draw. The draw for the advert comes later and is not among these 11.
  for (auto i = Player().TempCharacterInfos.begin() + owned; i != Player().TempCharacterInfos.end(); ++i) {
    joined.push_back(CharacterNameOf((*i)->DataID()));
  }
  EXPECT_EQ(joined.size(), 11U);
  // Compared without order, because the cards need not lie in the order in which the heroes joined
  // the list.
  EXPECT_THAT(drawn, testing::UnorderedElementsAreArray(joined));
  EXPECT_EQ(Held(ItemID::Cash), 2000 - 1350);
  Tap("Lovely!");

  Tap("m_buttonAD");
  SkipShow();
  Tap("Lovely!");
  // The pause lasts five minutes and a few seconds of it have passed by now. The prefix accepts
  // 4:50 to 4:59, so the check does not depend on the exact second.
  EXPECT_THAT(TextOf("m_textADTime"), StartsWith("00:04:5"));
  EXPECT_TRUE(person->Sees("30/30"));
  Look("shops-2-box");
  Tap("m_buttonMileage");
  person->Back();
  Settle();
  // The first box does not use up the points: the 30 stay and are now counted towards 60.
  EXPECT_TRUE(person->Sees("30/60"));
  // The price is given in tickets again, where it had been 150 Cash after the only ticket was
  // spent.
  EXPECT_EQ(TextOf("m_priceOne/m_textAmount"), "1") << "the box held tickets";

  Tap(kRealmTab);
  Tap("General Store");
  // Goods are picked by the price written on them, so this taps the slot that costs 2,000 Gold.
  Tap("2,000");
  Tap("Buy");
  EXPECT_EQ(Held(ItemID::Gold), 3000);
  EXPECT_TRUE(person->Sees("Sold out"));
  Look("shops-3-sold-out");
  Tap("Refresh");
  Look("shops-4-refresh");
  Tap(kOk);
  EXPECT_EQ(Held(ItemID::Cash), 2000 - 1350 - 20);
  EXPECT_EQ(GeneralShop()->RefreshCount, 1);
  EXPECT_FALSE(person->Sees("Sold out"));
  // After the refresh another slot is bought, so the shop compared below has both a refresh count
  // and a sold slot that must survive the login.
  Tap("m_saleItem/m_button");
  Tap("Buy");

  // Both snapshots must be taken before the new login, which replaces the client's data by what
  // the server has kept.
  const auto left = Belongings();
  const std::string shop = Encode(*GeneralShop());
  LogInAgain();
  Follow(ShortcutType::IngameShop);
  EXPECT_EQ(Belongings(), left);
  // Comparing the encoded messages covers all encoded fields of the shop at once, including its
  // slots and the refresh count.
  EXPECT_EQ(Encode(*GeneralShop()), shop);
  EXPECT_TRUE(person->Sees("m_saleItem/m_soldOutGo"));
}

// --- The character shop

TEST_F(Shops, ADrawThatCannotBeMadeIsNotSent) {
  // One less than the 150 that a single draw costs, and no ticket to pay with instead.
  Begin({{ItemID::Cash, 149}});
  Follow(ShortcutType::Gacha);
  Tap("Send 1");
  EXPECT_TRUE(person->Sees("You do not have enough of that."));
  // There is no mileage, so the box has nothing to give. The tap must not send a claim, which the
  // last check of this test covers.
  Tap("m_buttonMileage");

  // An advert that is closed too early earns no draw. The setting must be in place before the
  // button is tapped.
  engine::Settings::Set("standin.advert", "closedEarly");
  Tap("m_buttonAD");
  EXPECT_FALSE(person->Sees("m_resultPanel"));
  EXPECT_THAT(TakeRequests(), IsEmpty());
}

// Of 3 tickets the first draw takes one and the hurried tapping one more, although 100 taps fall
// on the button's place. Cash would pay for further draws, so a tap that got through after the
// tickets would show in the last check.
TEST_F(Shops, TapsThatWereMeantForTheShowSpendNothing) {
  Begin({{ItemID::CharacterShopTicket, 3}, {ItemID::Cash, 2000}});
  Follow(ShortcutType::Gacha);
  Tap("Send 1");
  SkipShow();
  // The point is remembered because the show covers the button later, and blind taps need a place
  // and not a visible node.
  const Vec2 oneMore = person->Find("One more").WorldRect().Center();
  for (int taps = 0; taps < 100; ++taps) {
    person->TapBlindly(oneMore);
    person->Wait(0.1f);
  }
  Look("shops-impatient");
  EXPECT_EQ(Held(ItemID::CharacterShopTicket), 1) << "one more has been sent, and no further one";
  // The taps came 0.1 seconds apart. After a rest of 0.6 seconds a tap counts again and spends the
  // last ticket.
  person->Wait(0.6f);
  person->TapBlindly(oneMore);
  Settle();
  EXPECT_EQ(Held(ItemID::CharacterShopTicket), 0);
  EXPECT_EQ(Held(ItemID::Cash), 2000);
}

TEST_F(Shops, OneFreePlaceIsEnoughForTenAndThenTheRosterMustGrow) {
  // The player begins with 5 heroes and 6 places. One free place lets a whole draw of ten through,
  // which makes 15 heroes; the next draw is refused before it costs anything, so 10 of the 20
  // tickets remain.
  Begin({{ItemID::CharacterShopTicket, 20}},
        [](auto& player) { player.CharacterInven = static_cast<int>(player.CharacterInfos.size()) + 1; });
  Follow(ShortcutType::Gacha);
  Tap("Send 10");
  SkipShow();
  Tap("Ten more");
  EXPECT_THAT(TextOf("m_textMessage"), HasSubstr("15 heroes share 6 places"));
  EXPECT_EQ(Held(ItemID::CharacterShopTicket), 10);
}

TEST_F(Shops, ARefusedDrawChangesNothingAndIsTold) {
  // Exactly the price of one draw, so the client's own check passes and the refusal has to come
  // from the server.
  Begin({{ItemID::Cash, 150}});
  Follow(ShortcutType::Gacha);
  const auto before = Belongings();
  // The fault applies to the next request, so it is set before the draw is sent.
  server.Next({.What = GameServer::Fault::Kind::kRefuse, .Error = RequestErrorType::kUserCashNotEnough});
  Tap("Send 1");
  // This confirms paying with Cash, and the request goes out after it. The popup that is still
  // open at the end is the one that tells of the refusal.
  Tap(kOk);
  EXPECT_EQ(Belongings(), before);
  EXPECT_FALSE(person->Sees("m_resultPanel"));
  EXPECT_TRUE(Ui().IsOpen(UIType::kMessagePopup));
}

// The server is newer than the client's tables, which hold nobody here.
TEST_F(Shops, ADrawOfHeroesThatTheTablesLackCanBeLeftAndKeepsThem) {
  // Enough for the draws below: 1, 1 and 10.
  Begin({{ItemID::CharacterShopTicket, 12}});
  const auto owned = std::ssize(Player().TempCharacterInfos);
  Follow(ShortcutType::Gacha);
  // The table is emptied after the shop has opened, so the drawn heroes have IDs for which the
  // client finds no row.
  ReplaceTable("CharacterDataModified", "");
  Tap("Send 1");
  SkipShow();
  Tap("One more");
  SkipShow();
  EXPECT_THAT(NamesOnCards(), IsEmpty());
  Tap("Lovely!");
  Tap("Send 10");
  SkipShow();
  Back();
  EXPECT_FALSE(person->Sees("m_resultPanel"));

  Tap(kRealmTab);
  EXPECT_FALSE(Ui().IsOpen(UIType::kShop));
  // The client cannot add heroes it has no row for, so its count stays as it was. The server has
  // kept them, and the new login brings all twelve.
  EXPECT_EQ(std::ssize(Player().TempCharacterInfos), owned);
  LogInAgain();
  EXPECT_EQ(std::ssize(Player().TempCharacterInfos), owned + 12);
}

TEST_F(Shops, CardsShowOnlyThisAnswerAndDismantledItemsComeOnceAtTheEnd) {
  Begin({{ItemID::CharacterShopTicket, 20}});
  Follow(ShortcutType::Gacha);
  Tap("Send 10");
  SkipShow();
  Tap("Ten more");
  EXPECT_THAT(NamesOnCards(), IsEmpty()) << "nothing is given away before the flash";
  SkipShow();

  // The panel is played directly from here on, because a real draw would not let the test choose
  // the heroes and the dismantled items.
  auto& panel = *person->Find("m_resultPanel").Get<UIGachaResultPanel>();
  const auto letters = MakeRef(ItemInfo{.ItemID = ItemID::DisMiss, .Count = 5});
  // The grade lies beyond the panel's effects, and the show must still pick one of them,
  // m_effects[2].
  const auto beyondAllEffects = MakeRef(GameCharacterInfo{.DataID = 8, .Grade = 16});
  // One hero in an answer of the ten-draw kind: the cards of the earlier ten must be gone, which
  // leaves one name.
  panel.Play({.CharacterInfos = {beyondAllEffects}, .AutoDismantleRewardInfos = {letters}}, kTenDraws);
  SkipShow();
  EXPECT_THAT(NamesOnCards(), ElementsAre("Wick"));
  EXPECT_TRUE(person->Sees("m_effects[2]"));
  panel.Play({.AutoDismantleRewardInfos = {letters}}, 1);
  SkipShow();
  EXPECT_THAT(NamesOnCards(), IsEmpty());

  Tap("Lovely!");
  // Two answers brought 5 letters each. They are added up while the panel stays open and shown
  // together when it is closed.
  EXPECT_EQ(TextOf("m_uiItemIcon/m_textValue"), "10");
  person->Back();
  Settle();
  // An answer without dismantled items. Were the sum of 10 not cleared after being shown, the item
  // popup would open again here.
  panel.Play({}, 1);
  SkipShow();
  Tap("Lovely!");
  EXPECT_FALSE(Ui().IsOpen(UIType::kGetItem));
}

TEST_F(Shops, ClosingTheScreenInTheShowGivesBackTouchesAndMusic) {
  Begin({{ItemID::CharacterShopTicket, 1}});
  Follow(ShortcutType::Gacha);
  Tap("Send 1");
  Tap("Skip");
  // Without this the test would prove nothing, since closing the shop could not give back touches
  // that were never taken.
  ASSERT_TRUE(Ui().IsTouchDisabled());
  Ui().Close(UIType::kShop);
  EXPECT_TRUE(IsMusicPlaying());
  // This tap doubles as the proof that touches reach the screen again.
  Tap(kCampaignTab);
  Follow(ShortcutType::Gacha);
  EXPECT_FALSE(person->Sees("m_resultPanel"));
}

TEST_F(Shops, EachMileageSpendsItsPointsByItsOwnRule) {
  // With boxes 1 and 2 received, the next one is the third. Claiming it takes 100 of the 120
  // points and the count starts over, leaving 20 towards 30. The pickup shop, with ID 7, keeps a
  // separate count, and its 100 points are spent to 0 for a hero.
  Begin({{ItemID::Mileage, 120}}, [](auto& player) {
    player.ReceivedMileageReward = {1, 2};
    player.CharacterShopMileageList = {MakeRef(CharacterShopMileageInfo{.CharacterShopID = 7, .Count = 100})};
  });
  Follow(ShortcutType::Gacha);
  Tap("m_buttonMileage");
  EXPECT_TRUE(person->Sees("20/30"));
  person->Back();
  Settle();

  Follow(ShortcutType::GachaPickup);
  Tap("m_buttonPickupMileage");
  EXPECT_TRUE(person->Sees("0/100"));
  // The reward is the last entry because new heroes are appended.
  EXPECT_EQ(Player().TempCharacterInfos.back()->DataID(), 101);
}

TEST_F(Shops, TheAdvertComesBackAfterItsPauseAndThenAtTheDailyReset) {
  Begin({});
  Follow(ShortcutType::Gacha);
  const auto drawForAdvert = [this] {
    Tap("m_buttonAD");
    SkipShow();
    Tap("Lovely!");
  };
  drawForAdvert();
  // Exactly the length of the pause, after which the button must return.
  Clock::Advance(TimeSpan::FromMinutes(5));
  person->WaitFor("m_buttonAD", 3);
  drawForAdvert();
  // After the second draw the countdown no longer shows five minutes but almost 17 hours, which is
  // the time left to the daily reset.
  EXPECT_THAT(TextOf("m_textADTime"), StartsWith("16:5"));
  Tap("Featured");
  EXPECT_TRUE(person->Sees("m_buttonAD")) << "the pickup shop counts its own adverts";
  Tap("Voziv");
  EXPECT_FALSE(person->Sees("m_adGo"));
}

TEST_F(Shops, ALimitedShopCountsDownAndItsEndLeadsToTheLogin) {
  Begin({});
  Follow(ShortcutType::GachaRealm);
  EXPECT_FALSE(person->Sees("m_remainTimeGo"));
  Tap("Daruzed");
  EXPECT_THAT(TextOf("m_remainTimeGo/m_textRemainTime"), StartsWith("16:59:"));
  EXPECT_TRUE(person->Sees("m_bonusGo"));
  // The shop had just under 17 hours left, so this passes its end. The wait that follows gives the
  // open screen time to notice.
  Clock::Advance(TimeSpan::FromHours(17));
  person->Wait(1.5f);
  Tap(kOk);
  person->WaitFor([] { return Scenes().CurrentScene() == SceneType::kLogin; }, 30);
}

TEST_F(Shops, ThePickupShopCountsDownToItsOwnEndOrElseToThatOfTheServersPeriod) {
  Begin({});
  Follow(ShortcutType::GachaPickup);
  EXPECT_THAT(TextOf("m_remainTimeGo/m_textRemainTime"), StartsWith("26d 16:59:"));
  EXPECT_FALSE(person->Sees("m_bonusGo"));

  // With this end the row no longer supplies the countdown, and the period sent by the server
  // takes its place: 60 days instead of 26. The tab is tapped again so that the time is worked out
  // anew.
  Changeable(Data().CharacterShopDataStorage()->GetCharacterShopData(7)).EndTime = DateTime::From(2024, 5, 5, 5);
  Tap("Featured");
  EXPECT_THAT(TextOf("m_remainTimeGo/m_textRemainTime"), StartsWith("60d 16:59:"));
}

TEST_F(Shops, AShopWithoutPicturesOfItsOwnHasThoseOfTheNormalShop) {
  Begin({});
  // Shop 7 is the one behind the Featured tab. The row is changed before the screen opens, so that
  // it is read with the new type.
  Changeable(Data().ShopInfoDataStorage()->GetShopInfoData(7)).ShopType = 1;
  Follow(ShortcutType::GachaFriend);
  Tap("Featured");
  EXPECT_EQ(person->Find("m_imageBackground").Get<Image>()->PictureName(), "gacha-1/back");
  EXPECT_TRUE(person->Sees("m_hosts[0]"));
}

TEST_F(Shops, ALimitedShopThatEndsDuringTheShowCostsOneLoginAndLeavesNothingBlocked) {
  Begin({{ItemID::RealmCharacterShopTicket, 10}});
  Follow(ShortcutType::GachaRealm);
  Tap("Daruzed");
  Tap("Send 10");
  Tap("Skip");
  // The end passes while the show still holds the touches, after Skip and before the results are
  // closed. One confirmation must then be enough to reach the title, and the next visit must find
  // music and touches as usual.
  Clock::Advance(TimeSpan::FromHours(17));
  person->Wait(3);
  Tap(kOk);
  TapToBegin();
  WaitForMainScene();
  Follow(ShortcutType::Gacha);
  EXPECT_TRUE(IsMusicPlaying());
  EXPECT_FALSE(Ui().IsTouchDisabled());
}

TEST_F(Shops, TabsAndBadgesFollowTheListOfEachOpening) {
  Begin({{ItemID::RealmCharacterShopTicket, 10}});
  Follow(ShortcutType::GachaPickup);
  // The featured shop is the first tab, so a step back goes round to the last one.
  Tap("m_buttonPrevious");
  EXPECT_EQ(Title(), "Letters between Friends");
  const auto badges = [this] { return Visible<UINoticeBase>("m_tabContent").size(); };
  EXPECT_EQ(badges(), 6U) << "two adverts and four realms";

  // Puts another list into the client's data and opens the screen again, which must build its tabs
  // and badges from that list alone.
  const auto reopenWith = [this](const List<Ref<CharacterShopInfo>>& shops) {
    EditPlayer().CharacterShopList = shops;
    Ui().Open(UIType::kShop);
    Settle();
  };
  // Copied out before the list is replaced, so the shop stays alive for the new list.
  const auto friends = Player().CharacterShopList->back();
  reopenWith({friends});
  EXPECT_EQ(badges(), 0U);
  reopenWith({});
  EXPECT_TRUE(person->Sees("The post office is closed today."));
  EXPECT_FALSE(person->Sees("Send 1"));
  Tap(kCampaignTab);
  EXPECT_FALSE(Ui().IsOpen(UIType::kShop));
}

TEST_F(Shops, AShortcutWaitsForTheListButNotForTheGate) {
  // The gate opens with stage 10103. A shortcut refused before that must not be remembered: the
  // later tap on the tab opens the first shop and not the friends' one.
  Begin({}, [](auto& player) { player.LastClearedStage = 10102; });
  Follow(ShortcutType::GachaFriend);
  EXPECT_FALSE(Ui().IsOpen(UIType::kShop));
  EditPlayer().LastClearedStage = 10103;
  Tap("m_toggles[4]");
  EXPECT_EQ(Title(), "Write to Doctor Pockets");

  Tap(kCampaignTab);
  // Now the gate is open but the client has no list. The shortcut has to keep its choice until the
  // list has come and then select the friends' shop.
  EditPlayer().CharacterShopList.reset();
  Follow(ShortcutType::GachaFriend);
  EXPECT_EQ(Title(), "Letters between Friends");

  Tap(kCampaignTab);
  // While a tutorial is showing, the screen opens on the normal shop instead of the first tab. The
  // empty hooks set afterwards end that pretended tutorial.
  TellStory(
      {.StartTutorial = {}, .IsTutorialShowing = [] { return true; }, .TutorialStepDone = {}, .PlayDialogue = {}});
  Tap("m_toggles[4]");
  TellStory({});
  EXPECT_EQ(Title(), "Write to Everybody");
}

// --- The item shop

TEST_F(Shops, GoodsAreDescribedBeforeTheyAreBought) {
  Begin({{ItemID::Gold, 5000}});
  Follow(ShortcutType::IngameShop);
  Tap("m_saleItem/m_buttonInfo");
  EXPECT_TRUE(Ui().IsOpen(UIType::kItemInfo));
  Look("shops-6-item");
  person->Back();
  Settle();

  // The path m_saleItem finds the first sale item, so the weapon is moved to slot 0 to be reached
  // by it. Tapping the tab draws the slots again from the swapped list.
  std::swap(GeneralShop()->SlotList[0], GeneralShop()->SlotList[kWeaponSlot]);
  Tap("General");
  Tap("m_saleItem/m_button");
  Tap("m_buttonIcon");
  EXPECT_TRUE(Ui().IsOpen(UIType::kEquipmentInfoPopup));
  Look("shops-7-gear");
  person->Back();
  Settle();
  Tap("Buy");
  EXPECT_TRUE(person->Sees("m_saleItem/m_soldOutGo"));
}

TEST_F(Shops, BoughtGearIsTheGearShownAndIsNotDismantledAutomatically) {
  Begin({{ItemID::Gold, 5000}}, [](auto& player) {
    using enum protocol::OptionType;
    // These options are part of the login answer, so gear of the three grades is set to be
    // dismantled before the purchase is made.
    for (const auto option : {AutoDismantleItemGrade1, AutoDismantleItemGrade2, AutoDismantleItemGrade3}) {
      FindOrAdd(player.OptionInfos, &OptionInfo::Option, option)->Setting = 1;
    }
  });
  Follow(ShortcutType::IngameShop);
  // Kept before buying, to compare the gear on offer with the gear received. The weapon is the
  // slot priced at 1,800.
  const auto shown = GoodsOf(*GeneralShop()->SlotList[kWeaponSlot])->Item;
  Tap("1,800");
  Tap("Buy");
  const auto bought =
      std::ranges::find(Player().Items, shown->ItemID(), [](const auto& item) { return item->ItemID(); });
  // Stops the test here, because the iterator is dereferenced next.
  ASSERT_NE(bought, Player().Items.end());
  EXPECT_EQ((*bought)->ItemGrade(), shown->ItemGrade());
  // The kind and grade could agree by chance; equal buff values show that the piece was not rolled
  // anew.
  EXPECT_TRUE(std::ranges::equal((*bought)->BuffValueDict, shown->BuffValueDict));
}

TEST_F(Shops, TheFarewellShopTakesFarewellTokens) {
  Begin({{ItemID::DisMiss, 10000}});
  Follow(ShortcutType::IngameShop);
  Tap("Farewell");
  Look("shops-8-farewell");
  Tap("m_saleItem/m_button");
  Tap("Buy");
  const auto shop = FindBy(*Player().ShopList, &ShopInfo::ShopID, 12);
  // The cost is taken from the shop's own slot, so the check holds for whatever the first slot
  // costs. It fails if another currency is charged.
  EXPECT_EQ(Held(ItemID::DisMiss), 10000 - PriceOf(*shop->SlotList[0]).Amount);
}

TEST_F(Shops, ARefusedPurchaseCostsNothingAndLeadsToTheLogin) {
  Begin({{ItemID::Gold, 5000}});
  Follow(ShortcutType::IngameShop);
  const auto before = Belongings();
  // This refusal leads to the login once it is confirmed, unlike the one for too little Cash in
  // the draw test above.
  server.Next({.What = GameServer::Fault::Kind::kRefuse, .Error = RequestErrorType::kShopExpired});
  Tap("2,000");
  Tap("Buy");
  EXPECT_EQ(Belongings(), before);
  EXPECT_FALSE(person->Sees("Sold out"));
  Tap(kOk);
  person->WaitFor([] { return Scenes().CurrentScene() == SceneType::kLogin; }, 30);
}

TEST_F(Shops, EachGroupShowsItsTabsAndAMissingShopIsEmpty) {
  Begin({});
  Follow(ShortcutType::IngameShop);
  EXPECT_GT(Visible<UIShopItem>("UIInGameShop").size(), 5U);
  EXPECT_FALSE(person->Sees("Cellar")) << "the dungeon is locked";
  // The player was given no Gold, so the goods are shown but cannot be paid for.
  Tap("2,000");
  EXPECT_TRUE(person->Sees("You do not have enough of that."));

  // The shop is taken out of the client's list before the group opens. Its tab stays and must lead
  // to an empty page without a refresh button.
  RemoveBy(*EditPlayer().ShopList, &ShopInfo::ShopID, 14);
  Ui().Open(ItemShopRoute{ItemShopRoute::Group::kGuild});
  Settle();
  EXPECT_TRUE(person->Sees("The Guild Cupboard"));
  Tap("Grand Arena");
  EXPECT_THAT(Visible<UIShopItem>("UIInGameShop"), IsEmpty());
  EXPECT_FALSE(person->Sees("Refresh"));
  Look("shops-5-empty");
  Tap("m_buttonBack");
  EXPECT_FALSE(Ui().IsOpen(UIType::kInGameShop));
}

TEST_F(Shops, ASlotShowsAndSellsWhateverItHolds) {
  Begin({{ItemID::Cash, 1000}});
  Follow(ShortcutType::IngameShop);
  // Overwrites the reward of the slot in place, keeping its price, and then shows the tab again
  // and opens the purchase of that slot.
  const auto offer = [this](const RewardInfo& reward) {
    *GeneralShop()->SlotList[0]->Reward = reward;
    Tap("General");
    Tap("m_saleItem/m_button");
  };
  offer({.RewardType = RewardType::Character, .TypeID = 8, .Amount = 1});
  EXPECT_TRUE(person->Sees("m_saleItem/m_goods/m_uiCharacterItem"));
  EXPECT_TRUE(person->Sees("m_icon/m_uiCharacterItem"));
  EXPECT_EQ(TextOf("m_textSaleName"), "Wick");
  person->Back();
  Settle();

  offer({.RewardType = RewardType::Item, .TypeID = ItemID::ArenaTicket, .Amount = 1});
  // Emptied just before buying, so the list below shows that the purchase of a ticket sends one
  // request and nothing else.
  TakeRequests();
  Tap("Buy");
  EXPECT_THAT(TakeRequests(), ElementsAre(MessageType::kShopBuyRequest));
}

TEST_F(Shops, ATicketIsUsedOnlyWhenItsRequestHasSucceeded) {
  Begin({{ItemID::Cash, 70}});
  // Holds the completion callback that the route hands to Buy. The test decides when the request
  // has succeeded by calling it, so the moment before success can be looked at.
  std::function<void()> bought;
  bool isUsed = false;
  const BuyTicketRoute route{.Ticket = MakeRef(ItemInfo{.ItemID = ItemID::ArenaTicket, .Count = 1}),
                             .Price = 50,
                             .Buy = [&](std::function<void()> done) { bought = std::move(done); },
                             .Then = [&] { isUsed = true; }};
  Ui().Open(route);
  Settle();
  Tap("Buy");
  EXPECT_FALSE(isUsed);
  // The variable is emptied before the callback runs. Otherwise the last check could not tell
  // whether a second purchase was started.
  std::exchange(bought, {})();
  Settle();
  EXPECT_TRUE(isUsed);
  EXPECT_FALSE(Ui().IsOpen(UIType::kBuyItem));

  // One less than the price of 50, so Buy must not be called for the second opening.
  EditPlayer().SetPrimaryCount(ItemID::Cash, 49);
  Ui().Open(route);
  Settle();
  Tap("Buy");
  EXPECT_FALSE(bought) << "too dear";
}

}  // namespace
