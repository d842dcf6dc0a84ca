/*
 * Checks the calls of Api() one by one: the bytes that reach the server, what the answer changes
 * in the player's data, and when the caller hears of it. The fixture notes changes of currency in
 * the same string as the loading layer and the callbacks, so the order of all three can be
 * compared at once. A test usually sets up the player, scripts an answer with ServerAnswers(),
 * sends, runs UntilIdle() and then reads Seen(), the player and the last entry of
 * Server->Requests.
 */
#include "net/NetworkTest.h"
#include "protocol/Hex.h"
#include "protocol/battle/Chapter.h"
#include "protocol/growth/Character.h"
#include "protocol/growth/Dispatch.h"
#include "protocol/growth/Item.h"
#include "protocol/growth/Shop.h"

namespace game {
namespace {

using namespace protocol;

// Every answer that may carry a reward gives ten pieces of gold.
class Requests : public NetworkTest {
 protected:
  // Three rewards are ready from the start, for tests that script nothing. After them the server
  // answers with empty messages, so a fourth request gets no gold.
  Requests() {
    m_currency =
        Player().CurrencyChanged.Connect([this](bool isShowEffect) { Note(isShowEffect ? "gain" : "change"); });
    for (int i = 0; i < 3; ++i) Server->Answers(ItemUseResult{.RewardResult = Gold(10)});
  }

  static Ref<RewardResultInfo> Gold(int count) {
    return MakeRef(RewardResultInfo{.ItemInfos = {Stack(ItemID::Gold, count)}});
  }
  // "done:10" when the player has ten pieces of gold by then.
  Call<> Done() {
    // The gold is read when the callback runs and not when it is made: "done:0" after a reward of
    // ten tells that nothing had been added by then.
    return [this] { Note("done:" + std::to_string(Player().Gold())); };
  }
  Call<RewardResult> DoneWith() {
    return [this](const RewardResult& reward) { Note(reward ? "done:" + std::to_string(Player().Gold()) : "nothing"); };
  }
  template <class Result>
  void ServerAnswers(const Result& answer) {
    // Otherwise the rewards queued by the constructor would be delivered first.
    Server->ForgetAnswers();
    Server->Answers(answer);
  }

 private:
  Connection m_currency;
};

TEST_F(Requests, SayWhatTheServerNeedsAndApplyItsAnswerInOrder) {
  const auto party = Deck(DeckType::Bounty, {"a"});
  EditPlayer().PlayLog = MakeRef<PlayLogInfo>();
  struct Case {
    const char* Name;
    std::function<void()> Send;
    int Type;
    // The message in hex, without the packet around it. In the first case 63 37 is "c7" in ASCII
    // and the last byte is the 5 that was passed.
    const char* Message;
    // Tells how the reward was handled. "gain done:10" means added with an event for the effect
    // before the caller hears; "done:10" alone means added without such an event; "done:0" means
    // not added. The place of "off" tells whether the layer goes before or after the callback.
    const char* Seen;
  };
  const std::vector<Case> cases{
      {"level up", [&] { Api().SendCharacterLevelUp("c7", 5, Done()); }, 301, "0A 02 63 37 10 05", "on off done:0"},
      {"strengthen", [&] { Api().SendCharacterStrengthen("c7", {"c8"}, DoneWith()); }, 303,
       "0A 0A 0A 02 63 37 12 02 63 38 18 01", "on off done:10"},
      {"reset a character", [&] { Api().SendCharacterReset("c7", Done()); }, 309, "0A 02 63 37", "on off gain done:10"},
      {"equip and take off", [&] { Api().SendEquipmentEquip({"e8"}, "c7", {"e9"}, Done()); }, 401,
       "0A 08 0A 02 63 37 12 02 65 38 0A 04 12 02 65 39", "on off done:0"},
      {"swap",
       [&] {
         // The lists are matched by place: e8 goes to c7 and e9 to c8, each pair as an entry of
         // its own.
         Api().SendChangeEquipmentEquip({"e8", "e9"}, {"c7", "c8"}, Done());
       },
       401, "0A 08 0A 02 63 37 12 02 65 38 0A 08 0A 02 63 38 12 02 65 39", "on off done:0"},
      {"dismantle", [&] { Api().SendDismantle({"e8"}, DoneWith()); }, 405, "0A 02 65 38", "on done:10 off"},
      {"idle reward", [&] { Api().SendChapterAutoBattleReward(true, [&](const auto&, const auto&) { Done()(); }); },
       807, "08 01", "on off done:10"},
      {"play logs", [&] { Api().SendPlayLogRequest(PlayType::Chapter, 7, [&](const auto&) { Done()(); }); }, 2801,
       "08 01 10 07", "on done:0 off"},
      {"side story's stars", [&] { Api().SendSubCampaignClaimStarCollectReward(4, 2, DoneWith()); }, 1905,
       "08 04 10 02", "on done:10 off"},
      {"draw a character",
       [&] { Api().SendCharacterShopBuy(3, true, false, CharacterShopBuyType::SubCurrency, DoneWith()); }, 1003,
       "08 03 10 01 20 01", "on off done:10"},
      {"buy", [&] { Api().SendShopBuy(3, 2, DoneWith()); }, 1103, "08 03 10 02", "on off gain done:10"},
      {"missions",
       [&] {
         // Each number is written with its own leading 08; the list is not packed into one field.
         Api().SendMissionReward({3, 4}, DoneWith());
       },
       2101, "08 03 08 04", "on off done:10"},
      {"mail",
       [&] {
         Api().SendPostReceive({"p1", "p2"}, DoneWith());
       },
       607, "0A 02 70 31 0A 02 70 32", "on off done:10"},
      {"accept a friend", [&] { Api().SendFriendAcceptRequest({"f1"}, true, [&](const auto&) { Done()(); }); }, 1605,
       "0A 02 66 31 10 01", "on done:0 off"},
      {"friends' hearts", [&] { Api().SendFriendReceiveLifeRequest({"f1"}, Done()); }, 1617, "0A 02 66 31",
       "on gain done:10 off"},
      {"first in a ranking", [&] { Api().SendRankingRewardRequest(RankingType::Chapter, 2, DoneWith()); }, 2203,
       "08 0A 10 02", "on gain done:10 off"},
      {"attendance", [&] { Api().SendAttendanceGetRewardMessage(12, 3, DoneWith()); }, 2301, "08 0C 10 03",
       "on gain done:10 off"},
      {"pass", [&] { Api().SendPassRewardRequest(5, 11, PassRewardType::kPremium, DoneWith()); }, 2401,
       "08 05 10 0B 18 02", "on gain done:10 off"},
      {"event", [&] { Api().SendEventRewardRequest(9, DoneWith()); }, 2901, "08 09", "on gain done:10 off"},
      {"coupon", [&] { Api().SendCouponUseRequest("ab", Done()); }, 110001, "0A 02 61 62", "on done:0 off"},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.Name);
    // Without this the ten pieces of the case before would remain, and the next one would read
    // "done:20".
    EditPlayer().SetPrimaryCount(ItemID::Gold, 0);
    ServerAnswers(ItemUseResult{.RewardResult = Gold(10)});
    c.Send();
    UntilIdle();
    EXPECT_EQ(static_cast<int>(Server->Requests.back().Type), c.Type);
    EXPECT_EQ(ToHex(Server->Requests.back().Message), c.Message);
    EXPECT_EQ(Seen(), c.Seen);
  }
}

TEST_F(Requests, NeverSendWhatHasNoContent) {
  Api().SendPostReceive({}, DoneWith());
  Api().SendPostRemove({}, Done());
  // Needs no frame: an idle queue posts within the call, so a request would already be in the log
  // and the layer in Seen().
  EXPECT_EQ(Seen() + Server->Log(), "");
}

TEST_F(Requests, StrengtheningMayGrantNothing) {
  // The reward is present but empty, and the caller must get it as no reward at all.
  ServerAnswers(CharacterStrengthenResult{.RewardResult = MakeRef<RewardResultInfo>()});
  Api().SendCharacterStrengthen("c7", {"c8"}, DoneWith());
  UntilIdle();
  EXPECT_EQ(Seen(), "on off nothing");
}

TEST_F(Requests, AnOptionChangesOnlyWhenTheServerHasAgreed) {
  constexpr auto kKnown = protocol::OptionType::AutoDismantleItemGrade1;
  constexpr auto kNew = protocol::OptionType::AutoDismantleItemGrade2;
  EditPlayer().SetOptionSetting(kKnown, 1);
  ServerAnswers(OptionSettingResult{});
  Api().UpdateOptionSetting({{kKnown, 0}, {kNew, 1}}, Done());
  // The request has been sent, but no frame has fetched the answer, so the old values must still
  // stand. An option that was never set reads as 0.
  EXPECT_EQ(Player().GetOptionSetting(kKnown), 1);
  EXPECT_EQ(Player().GetOptionSetting(kNew), 0);

  UntilIdle();
  const auto sent = Decode<OptionSettingRequest>(Server->Requests.back().Message)->OptionList;
  ASSERT_EQ(sent.size(), 2U);
  EXPECT_EQ(sent[0]->Setting, 0);
  EXPECT_EQ(sent[1]->Setting, 1);
  EXPECT_EQ(Player().GetOptionSetting(kKnown), 0);
  EXPECT_EQ(Player().GetOptionSetting(kNew), 1);
}

TEST_F(Requests, DismantledCharactersLeaveBeforeTheCallerHears) {
  Login({.UID = "me", .CharacterInfos = {Character("a", 1), Character("b", 1), Character("c", 1)}});
  Api().SendChracterDismantle({"a", "c"}, [&](const auto&) { EXPECT_EQ(Player().TempCharacterInfos.size(), 1U); });
  UntilIdle();
  EXPECT_TRUE(Owned("b"));
}

TEST_F(Requests, AWonBattleAdvancesTheCampaign) {
  Login({.UID = "me", .LastClearedStage = 10106});
  const auto party = Deck(DeckType::Chapter, {"a"});
  // The loss has to come first: it leaves the campaign at 10106, so both passes start stage 10107.
  // After a win the next start would ask for a later stage.
  for (const bool isWin : {false, true}) {
    ServerAnswers(ChapterStartResult{.PlayLog = MakeRef(PlayLogInfo{.Seed = 42})});
    Api().SendChapterStartReqeust(party, [&](int seed) { Note(std::to_string(seed)); });
    UntilIdle();
    EXPECT_EQ(Seen(), "on off 42");
    const auto start = Decode<ChapterStartReqeust>(Server->Requests.back().Message);
    EXPECT_EQ(start->Stage, 10107);
    EXPECT_EQ(start->Deck.size(), 1U);

    ServerAnswers(ChapterFinishResult{.RewardResult = Gold(10), .LevelUpRewardResultList = {Gold(1)}});
    Api().SendChapterFinishReqeust(isWin, DoneWith());
    UntilIdle();
    EXPECT_EQ(Seen(), "on off done:0") << "whoever shows the reward gives it";
    EXPECT_EQ(Decode<ChapterFinishRequest>(Server->Requests.back().Message)->PlayLog->IsPlayerWin, isWin);
    EXPECT_EQ(Player().LastClearedStage, isWin ? 10107 : 10106);
    // The answer to the lost battle carries a level-up reward too, but only the win stores it.
    EXPECT_EQ(Player().LevelUpRewards.size(), isWin ? 1U : 0U);
  }

  EditPlayer().LastClearedStage = 10109;
  Stage().PartyStagePlayLogList = {MakeRef<PlayLogInfo>(), MakeRef<PlayLogInfo>()};
  // This call is not told who has won: it marks the log of each party as a win and moves the
  // campaign on by one, from 10109 to 10110.
  Api().SendChapterMultiPartyFinishReqeust([](const auto&) {});
  UntilIdle();
  const auto finish = Decode<ChapterMultiPartyFinishRequest>(Server->Requests.back().Message);
  EXPECT_TRUE(finish->PlayLogList[0]->IsPlayerWin && finish->PlayLogList[1]->IsPlayerWin);
  EXPECT_EQ(Player().LastClearedStage, 10110);
}

TEST_F(Requests, AnArenaMatchKeepsTheLoadingLayerOnUntilItFailsOrIsFinished) {
  Arenas().CurrentArenaInfo = MakeRef(ArenaInfo{.ArenaID = 2});
  Arenas().SetCurrentArenaMatch(ArenaStartType::kRevenge, "m1", ArenaPriceType::kTicket);
  ServerAnswers(ArenaStartResult{.PlayLogs = {MakeRef(PlayLogInfo{.Seed = 42})}});
  Api().SendArenaBattleStartReqeust({}, Done());
  UntilIdle();
  EXPECT_EQ(ToHex(Server->Requests.back().Message), "08 02 12 02 6D 31 20 02 28 02");
  // No "off" here: the layer that the start has put on is taken away by the finish below.
  EXPECT_EQ(Seen(), "on done:0");

  ServerAnswers(ArenaFinishResult{Gold(10), 12, 40, 900, 9});
  // The caller gets the numbers in another order than the answer has them: 12, 40, 900, 9 arrive
  // as target 900, change 12, targetChange 9 and rank 40.
  Api().SendArenaBattleFinishReqeust(true, [&](int target, int change, int targetChange, int rank, const auto& reward) {
    EXPECT_EQ((std::vector{target, change, targetChange, rank}), (std::vector{900, 12, 9, 40}));
    DoneWith()(reward);
  });
  UntilIdle();
  EXPECT_EQ(Seen(), "on off done:0") << "whoever shows the reward gives it";
  // The seed came with the start's answer: the finish sends back the log that was kept from there.
  EXPECT_EQ(Decode<ArenaFinishRequest>(Server->Requests.back().Message)->PlayLogs[0]->Seed, 42);

  // The session has expired, and after the new login the connection breaks.
  Server->Refuses(static_cast<int>(RequestErrorType::kSessionExpired))
      .Answers(UserReloginResultMessage{"key2"})
      .Fails();
  Api().SendArenaBattleStartReqeust({}, Done());
  UntilIdle();
  EXPECT_EQ(Seen(), "on off off error_message_network2") << "the request's own clean-up comes before the popup's";
}

TEST_F(Requests, BountyTicketsGoWithAWinAndComeBackForMoney) {
  auto& bounty = *Player().BountyInfo;
  bounty.Ticket = 2;
  bounty.TicketBuyCount = 1;
  EditPlayer().PlayLog = MakeRef<PlayLogInfo>();
  Stage().SubTypeID = 8;
  Stage().StageID = 801;
  // Returns the tickets left once the answer has been applied. The reference above sees this
  // because the calls change BountyInfo in place.
  const auto ticketsAfter = [&](const std::function<void()>& send) {
    send();
    UntilIdle();
    return bounty.Ticket;
  };
  // The tickets go 2, 2, 1, 2, 3: a loss costs nothing, a win costs one and is entered under the
  // SubTypeID, and both ways of buying add one. Only the call with false raises TicketBuyCount.
  EXPECT_EQ(ticketsAfter([] { Api().SendBountyFinish(false, [](const auto&) {}); }), 2);
  EXPECT_TRUE(bounty.ClearInfoList.empty());
  EXPECT_EQ(ticketsAfter([] { Api().SendBountyFinish(true, [](const auto&) {}); }), 1);
  EXPECT_EQ(bounty.ClearInfoList[0]->BountyID, 8);
  EXPECT_EQ(ticketsAfter([] { Api().BuyBountyTicket(true, [] {}); }), 2);
  EXPECT_EQ(bounty.TicketBuyCount, 1);
  EXPECT_EQ(ticketsAfter([] { Api().BuyBountyTicket(false, [] {}); }), 3) << "as many as a day brings";
  EXPECT_EQ(bounty.TicketBuyCount, 2);
}

TEST_F(Requests, ShopsAreAskedForOnceOneHasExpired) {
  const DateTime now = TimeUtility::ServerBaseUtcNow();
  const auto shop = [](DateTime expires) { return MakeRef(ShopInfo{.ShopID = 1, .ExpireTime = expires}); };
  ServerAnswers(ShopInfoResult{.ShopList = {shop(now), shop(now + TimeSpan::FromSeconds(5))}});
  Api().SendShopInfo(Done());
  UntilIdle();
  EXPECT_EQ(Seen(), "on off done:0");
  Api().SendShopInfo(Done());
  // A shop whose time equals the present counts as expired, and one such shop is enough to ask
  // again, although the other has 5 s left.
  EXPECT_EQ(Seen(), "on") << "one expires right now";
  UntilIdle();  // no shop at all: nothing can expire
  Seen();
  Api().SendShopInfo(Done());
  EXPECT_EQ(Seen(), "done:0");

  Server->Refuses(1903);
  Api().SendShopBuy(1, 1, DoneWith());
  UntilIdle();
  EXPECT_EQ(Seen(), "on off off error_message_useralreadyrelogin off");
}

TEST_F(Requests, FacilitiesGrowFromNothing) {
  // The first round creates the facility and its perk at level 1, the second raises both to 2
  // without adding another entry.
  for (int i = 0; i < 2; ++i) {
    Api().SendFacilityLevelUp(FacilityType::Farm, [] {});
    Api().SendFacilityPerkLevelUp(FacilityType::Farm, 3, [] {});
  }
  UntilIdle();
  ASSERT_EQ(Player().FacilityList.size(), 1U);
  EXPECT_EQ(Player().FacilityList[0]->Level, 2);
  EXPECT_EQ(Player().FacilityList[0]->PerkList[0]->Level, 2);
}

TEST_F(Requests, AFinishedDispatchMayRaiseItsGrade) {
  const DesignData grades({{"DispatchGradeData", "2 UpgradeRequired=10"}, {"GameConstants", ""}});
  EditPlayer().DispatchInfo = MakeRef(DispatchInfo{.Grade = 2, .ClearCount = 8});
  ServerAnswers(DispatchFinishResult{.RewardResult = Gold(10), .IsGradeUp = true});
  Api().SendDispatchFinish({"m1", "m2", "m3"}, [&](bool isGradeUp) { Note(isGradeUp ? "up" : "same"); });
  UntilIdle();
  // 8 cleared and 3 finished make 11, and grade 2 needs 10: the player rises to grade 3 and keeps
  // 1. The screen is given the old grade and the full count, and the caller hears last.
  EXPECT_EQ(Seen(), "on off gain reward grade-up(2,11) up");
  EXPECT_EQ(Player().DispatchInfo->ClearCount, 1);
  EXPECT_EQ(Player().DispatchInfo->Grade, 3);
}

TEST_F(Requests, DecksAreStoredAsTheServerHasThem) {
  Api().SendDeckUnlock(DeckType::Preset01, [] {});
  // May follow the call: the request is already posted, but its answer is fetched only in the next
  // frame.
  ServerAnswers(DeckUnlockResult{});
  UntilIdle();
  ServerAnswers(DeckSaveResult{});
  // Blank places are not sent, but the others keep their positions, hence a0, b2 and c4. The empty
  // name is left out of the message instead of being sent as an empty text.
  Api().SendDeckSave(DeckType::Preset01, {"a", "", "b", {}, "c"}, "", 7, [] {});
  UntilIdle();
  const auto sent = Decode<DeckSaveRequest>(Server->Requests.back().Message)->Decks[0];
  EXPECT_FALSE(sent->Name.IsPresent());
  std::string places;
  for (const auto& member : sent->Deck) places += member->UID.Str() + std::to_string(member->Position);
  EXPECT_EQ(places, "a0b2c4");
  EXPECT_EQ(Player().GetDeckInfo(DeckType::Preset01)->CombatPower, 7);

  // Changes the name alone; the three members saved before must remain.
  Api().SendDeckSave(DeckType::Preset01, "Wall", [] {});
  UntilIdle();
  EXPECT_EQ(Player().GetDeckInfo(DeckType::Preset01)->Name, "Wall");
  EXPECT_EQ(Player().GetDeckInfo(DeckType::Preset01)->Deck.size(), 3U);
}

TEST_F(Requests, AnItemMayHoldMoreOfItsKind) {
  Login({.UID = "me", .ItemInfos = {Stack(77, 5)}});
  ServerAnswers(ItemUseResult{.RewardResult = MakeRef(RewardResultInfo{.ItemInfos = {Stack(77, 3)}})});
  // 5 in stock, 2 used and 3 found inside make 6.
  Api().SendItemUse(77, 2, [](const auto&) {});
  UntilIdle();
  EXPECT_EQ(Player().GetItemCount(77), 6);
}

TEST_F(Requests, RefusedCouponsSayWhy) {
  // 300004 shares its text with 300001, but its OK leads to the login, while the others just
  // close. The last error has no text for coupons and shows its own name.
  for (const auto& [error, text] : std::vector<std::pair<int, std::string>>{
           {300001, "message_coupon_is_wrong"},
           {300002, "message_coupon_is_used_number"},
           {300003, "ui_popup_option_coupon_description2"},
           {300004, "message_coupon_is_wrong"},
           {300006, "message_coupon_is_used_group"},
           {100001, "kPlatformAlreadyJoined"},
       }) {
    Server->ForgetAnswers();
    Server->Refuses(error);
    Api().SendCouponUseRequest("x", Done());
    UntilIdle();
    EXPECT_EQ(Seen(), "on off off " + text);
    PressOk();
    EXPECT_EQ(Seen(), error == 300004 ? "login" : "");
  }
}

TEST_F(Requests, RankingsAndProfileAreKept) {
  ServerAnswers(RankingListResult{.RankingList = {MakeRef(RankingInfo{.Rank = 1, .UID = "u"})}});
  // The scripted list serves the first pass only. The second gets an empty answer, which must
  // replace the stored list and not leave the old one standing.
  for (const std::size_t size : {1U, 0U}) {
    Api().SendRankingListRequest(RankingType::Chapter, [&](const auto& list) { EXPECT_EQ(list.size(), size); });
    UntilIdle();
    EXPECT_EQ(Player().RankingInfoDict.At(RankingType::Chapter).size(), size);
    EXPECT_TRUE(Player().RankingPlayerDict.Contains(RankingType::Chapter));
  }
  Api().SendUserSetProfile("Ann", "102", true, [] {});
  UntilIdle();
  EXPECT_EQ(Player().Nickname + Player().ProfileImage, "Ann102");
  EXPECT_EQ(Player().ProfileChangeAvailableTime, TimeUtility::ServerBaseUtcNow() + TimeSpan::FromDays(1));
}

}  // namespace
}  // namespace game
