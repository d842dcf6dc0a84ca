/*
 * Pins down the bytes that records take on the wire, which follows the protocol buffers format,
 * and how such bytes are read back. Hex and Read turn records into readable hex and back, and most
 * tests compare with literal bytes, since a mistake made alike in writing and reading would pass a
 * mere round trip. The later tests cover what a peer may send in other forms, such as packed lists
 * or fixed-width numbers, and what must end in a WireError.
 */
#include "protocol/Codec.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <limits>

#include "Hex.h"
#include "protocol/Battle.h"
#include "protocol/CopyData.h"
#include "protocol/Core.h"
#include "protocol/Growth.h"
#include "protocol/core/MessageType.h"

using namespace protocol;
using game::MakeRef;
using testing::ElementsAre;

namespace {

// One day after the epoch, so its bytes stay short: 1 is written as 2, which gives 08 02, and the
// unit for days is 0 and left out.
const DateTime kSecondOfJanuary1970 = DateTime::From(1970, 1, 2);

template <class T>
std::string Hex(const T& record) {
  return ToHex(Encode(record));
}

template <class T>
Ref<T> Read(std::string_view hex) {
  return Decode<T>(FromHex(hex));
}

// The bytes of a date alone, as a record with nothing but a date holds it behind its header and length.
std::string DateHex(DateTime date) { return ToHex(Encode(RefreshableInfo{.LastRefreshTime = date}).substr(2)); }
// Puts the bytes back into a record: 12 announces field 2 with a length. The length fits in one
// byte as long as a date has fewer than 128 bytes.
DateTime ReadDate(std::string_view hex) {
  const std::string date = FromHex(hex);
  return Decode<RefreshableInfo>("\x12" + std::string(1, static_cast<char>(date.size())) + date)->LastRefreshTime;
}

// Compares hex both times rather than fields, so a field that is lost in reading shows up as
// missing bytes.
template <class T>
void ExpectBytes(const T& record, const std::string& hex) {
  EXPECT_EQ(Hex(record), hex);
  EXPECT_EQ(Hex(*Read<T>(hex)), hex) << "read and written again";
}

}  // namespace

TEST(Codec, WritesWhatServersExpect) {
  ExpectBytes(CountInfo{.LastCheckTime = kSecondOfJanuary1970, .Count = 3}, "0A 02 08 02 10 03");
  ExpectBytes(RewardInfo{.RewardType = RewardType::Item, .TypeID = 4, .Amount = 100}, "08 01 10 04 18 64");
  // Negative numbers are extended to 64 bits before writing, so -1 takes ten bytes even in a
  // 32-bit field.
  ExpectBytes(OptionInfo{.Setting = -1}, "10 FF FF FF FF FF FF FF FF FF 01");
  ExpectBytes(ShopSlotInfo{.SaleRate = 0.25F}, "1D 00 00 80 3E");
  ExpectBytes(GuildElderAppointRequest{.UserUID = "u1", .isAppoint = true}, "0A 02 75 31 10 01");
  ExpectBytes(EquipmentEquipReqeust{.EquipRequestList = {MakeRef(EquipmentEquipInfo{.EquipmentUID = "e"})}},
              "0A 03 12 01 65");
  ExpectBytes(PassRewardRequest{.PassID = 3, .RewardType = PassRewardType::kAll}, "08 03 18 03");
  // Position 0 is left out of the first character's record, which therefore has 3 bytes where the
  // second has 5.
  ExpectBytes(ChapterStartReqeust{.Chapter = 1,
                                  .Stage = 102,
                                  .Deck = {MakeRef(DeckGameCharacterInfo{.Position = 0, .UID = "a"}),
                                           MakeRef(DeckGameCharacterInfo{.Position = 3, .UID = "b"})},
                                  .DeckType = DeckType::ChapterMultiParty01},
              "08 01 10 66 1A 03 12 01 61 1A 05 08 03 12 01 62 20 46");
  ExpectBytes(PlayLogInfo{.PlayUID = "p",
                          .Seed = -5,
                          .IsPlayerWin = true,
                          .Type = PlayType::Chapter,
                          .Stage = 101,
                          .StartTime = kSecondOfJanuary1970},
              "0A 01 70 10 FB FF FF FF FF FF FF FF FF 01 38 01 40 01 48 65 52 02 08 02 5A 04 08 01 10 0F");
  ExpectBytes(GuildHuntRankingResult{.MyGuildTotalDamage = std::int64_t{1} << 40}, "10 80 80 80 80 80 20");
  ExpectBytes(UserLoginRequestMessage{.PlatformInfo = MakeRef(PlatformInfo{.PlatformType = PlatformType::kGuest})},
              "32 02 08 01");
}

// The packet has the message's number in field 1 and its bytes in field 2. A9 14 stands for 41 +
// 20 * 128 = 2601.
TEST(Codec, PacksAMessageWithItsNumber) {
  EXPECT_EQ(Hex(*PackMessage(UserDeleteRequestMessage{})), "08 6D 12 00") << "no fields still are a payload";
  EXPECT_EQ(Hex(*PackMessage(ItemUseRequest{.Count = 3})), "08 A9 14 12 02 10 03");
}

// Minus zero counts as unset just like zero, but NaN does not. A date is written even if unset, as
// 08 01 10 0F, the earliest date; a date field that doesn't arrive is read as that same date.
TEST(Codec, LeavesOutWhatIsUnsetButNeverADate) {
  EXPECT_EQ(Hex(InstanceCharacterPlayInfo{.RemianHP = -0.0F}), "");
  EXPECT_NE(Hex(InstanceCharacterPlayInfo{.RemianHP = std::numeric_limits<float>::quiet_NaN()}), "");
  EXPECT_EQ(Hex(UserDeleteRequestMessage{}), "");
  EXPECT_EQ(Hex(GuildUserInfo{}), "4A 04 08 01 10 0F 52 04 08 01 10 0F");
  // JoinDate, ServerTime, ProfileChangeAvailableTime and both claim times.
  EXPECT_EQ(Hex(UserLoginResultMessage{}),
            "2A 04 08 01 10 0F 32 04 08 01 10 0F 62 04 08 01 10 0F A2 01 04 08 01 10 0F AA 01 04 08 01 10 0F");
  EXPECT_EQ(Read<UserLoginResultMessage>("")->JoinDate, DateTime::Min());
}

// For optional texts, records and bytes, empty is a value of its own: it is written with length 0
// and read back as present, while an absent one leaves no bytes at all.
TEST(Codec, TellsAbsentFromEmpty) {
  EXPECT_EQ(Hex(CouponUseRequest{}), "");
  EXPECT_EQ(Hex(CouponUseRequest{.CouponKey = ""}), "0A 00");
  EXPECT_FALSE(Read<CouponUseRequest>("")->CouponKey.IsPresent());
  EXPECT_TRUE(Read<CouponUseRequest>("0A 00")->CouponKey.IsPresent());

  EXPECT_EQ(Hex(TrainingSlotUpdateReqeust{.Slot = MakeRef<TrainingSlotInfo>()}), "0A 00");
  EXPECT_FALSE(Read<TrainingSlotUpdateReqeust>("")->Slot);
  EXPECT_TRUE(Read<TrainingSlotUpdateReqeust>("0A 00")->Slot);

  EXPECT_EQ(Hex(PlatformInfo{.Payload = game::Bytes("")}), "12 00");
  EXPECT_TRUE(Read<PlatformInfo>("12 00")->Payload.IsPresent());
}

// A zero that is left out of a plain field is read back as zero, but in a list it would shorten
// the list.
TEST(Codec, KeepsZerosInLists) {
  const MissionRewardRequest request{.MissionList = {5, 0, 7}};
  EXPECT_EQ(Hex(request), "08 05 08 00 08 07");
  EXPECT_EQ(Decode<MissionRewardRequest>(Encode(request))->MissionList, request.MissionList);
  // Two unset dates of six bytes each come first: 12 bytes at three characters each make the 36
  // that are cut off.
  EXPECT_EQ(Hex(LoginEventInfo{.PlatformList = {DevicePlatformType::kInvalid}}).substr(36), "78 00");
  EXPECT_EQ(Hex(DispatchFinishRequest{.MissionUIDList = {"m", ""}}), "0A 01 6D 0A 00");
}

// 0A 02 05 07 packs two numbers behind one length, and 08 09 adds a third on its own. Both forms
// may be mixed and end up in one list in order of arrival; writing uses the form with one header
// per element. Other fields may stand between the elements, as TrainerSlot does here.
TEST(Codec, ReadsPackedAndScatteredLists) {
  const auto request = Read<MissionRewardRequest>("0A 02 05 07 08 09");
  EXPECT_THAT(request->MissionList, ElementsAre(5, 7, 9));
  EXPECT_EQ(Hex(*request), "08 05 08 07 08 09");

  const auto slot = Read<TrainingSlotInfo>("22 01 61 08 02 22 01 62");
  EXPECT_THAT(slot->TraineeList, ElementsAre("a", "b"));
  EXPECT_EQ(slot->TrainerSlot, 2);
  EXPECT_THAT(Read<LoginEventInfo>("7A 02 00 15")->PlatformList,
              ElementsAre(DevicePlatformType::kInvalid, DevicePlatformType::kMessengerGoogle));
}

// The second record is read into the first instead of replacing it: Level survives, CombatPower is
// added and the deck grows to two.
TEST(Codec, MergesARecordThatComesTwice) {
  // Player: {BasicInfo {Level 3}, Deck [{Position 1}]}, then {BasicInfo {CombatPower 9}, Deck [{Position 2}]}.
  const auto log = Read<PlayLogInfo>("1A 08 0A 02 10 03 1A 02 08 01 1A 08 0A 02 18 09 1A 02 08 02");
  EXPECT_EQ(log->Player->BasicInfo->Level, 3);
  EXPECT_EQ(log->Player->BasicInfo->CombatPower, 9);
  ASSERT_EQ(log->Player->Deck.size(), 2U);
  EXPECT_EQ(log->Player->Deck[1]->Position, 2);

  EXPECT_EQ(Read<MessagePacket>("12 01 61 12 00 12 01 62")->Payload.Str(), "ab") << "bytes grow";
  EXPECT_EQ(Read<CouponUseRequest>("0A 01 61 0A 01 62")->CouponKey, "b") << "a text is replaced";
}

// A group has no length, so its fields must be skipped one by one up to the matching end. Here the
// 08 01 inside it would otherwise set ItemID to 1.
TEST(Codec, SkipsWhatItDoesNotKnow) {
  // Fields 9 to 13 in every form that the wire has, a group included, between fields 1 and 2.
  const auto request =
      Read<ItemUseRequest>("08 04 48 96 01 51 01 02 03 04 05 06 07 08 5A 02 08 01 65 01 02 03 04 6B 08 01 6C 10 03");
  EXPECT_EQ(request->ItemID, 4);
  EXPECT_EQ(request->Count, 3);
  // Fields 4 and 41 of a login answer have numbers, but no meaning.
  const auto login = Read<UserLoginResultMessage>("22 02 08 01 3A 01 6E CA 02 00 90 01 05");
  EXPECT_EQ(login->Nickname, "n");
  EXPECT_EQ(login->Level, 5);
}

// The low three bits of a header give the form: 0D is field 1 in four bytes, 09 the same field in
// eight. Numbers, flags and floats take the value whatever its width, so the eight-byte 1.5 lands
// in a float.
TEST(Codec, ReadsNumbersInFixedForm) {
  EXPECT_EQ(Read<ItemUseRequest>("0D FE FF FF FF")->ItemID, -2);
  EXPECT_EQ(Read<ItemUseRequest>("09 05 00 00 00 00 00 00 00")->ItemID, 5);
  EXPECT_EQ(Read<DeckInfo>("21 00 00 00 00 00 00 F8 3F")->CombatPower, 1.5F);
  EXPECT_TRUE(Read<ShopInfoRequest>("15 01 00 00 00")->IsRefresh);
  // Ten million ticks since 1970.
  EXPECT_EQ(Read<CountInfo>("09 80 96 98 00 00 00 00 00")->LastCheckTime, DateTime::From(1970, 1, 1, 0, 0, 1));
}

// The second field is the unit: 0 for days, then hours, minutes, seconds, milliseconds and ticks
// up to 5, and 15 for the two ends of the calendar. Values are folded so that small negative ones
// stay short: 7 minutes become 14, or 0E, and one second before 1970 becomes 1. Noon needs hours,
// since whole days would lose it.
TEST(Codec, WritesDatesInTheLargestUnitThatLosesNothing) {
  const struct {
    DateTime Date;
    std::string Bytes;
  } dates[] = {
      {DateTime::From(2021, 6, 1), "08 B6 A5 02"},
      {DateTime::From(2021, 6, 1, 12), "08 A8 82 37 10 01"},
      {DateTime::From(1970, 1, 1), ""},
      {DateTime::From(1970, 1, 1, 0, 7), "08 0E 10 02"},
      {DateTime::From(1969, 12, 31, 23, 59, 59), "08 01 10 03"},
      {{DateTime::UnixEpoch().Ticks + 20'000}, "08 04 10 04"},
      {{DateTime::UnixEpoch().Ticks + 1}, "08 02 10 05"},
      {DateTime::Min(), "08 01 10 0F"},
      {DateTime::Max(), "08 02 10 0F"},
  };
  for (const auto& [date, bytes] : dates) {
    EXPECT_EQ(DateHex(date), bytes);
    EXPECT_EQ(ReadDate(bytes), date) << bytes;
  }
  EXPECT_EQ(ReadDate("18 01 08 02 08 04"), DateTime::From(1970, 1, 3))
      << "the last value counts, a third field is skipped";
}

// Each pair is a record of its own, with the key in field 1 and the list's elements in field 2.
// The key is written even if it is 0, and an empty list still leaves its key behind.
TEST(Codec, KeepsAMapOfLists) {
  GuildHuntInfoResult result;
  result.MyGuildHuntInfoDict.Add(7, {MakeRef<GuildHuntPlayInfo>()});
  EXPECT_EQ(Hex(result), "12 0A 08 07 12 06 2A 04 08 01 10 0F");
  result.MyGuildHuntInfoDict.Add(0, {});
  EXPECT_EQ(Hex(result), "12 0A 08 07 12 06 2A 04 08 01 10 0F 12 02 08 00");

  const auto read = Read<GuildHuntInfoResult>("12 04 12 00 08 07");
  EXPECT_EQ(read->MyGuildHuntInfoDict.At(7).size(), 1U) << "the key may come last";
  EXPECT_THROW(Read<GuildHuntInfoResult>("12 02 08 07 12 02 08 07"), WireError) << "a key may come once only";
}

// FacilityType has no member 0, so an unset one can be written, by being left out, while a 0 that
// arrives is refused. A number that is no member is refused in both directions.
TEST(Codec, LetsOnlyMembersOfAnEnumerationTravel) {
  EXPECT_EQ(Hex(FacilityLevelUpRequest{}), "") << "0 is left out, also where it is no member";
  EXPECT_THROW(Read<FacilityLevelUpRequest>("08 00"), WireError) << "but must not arrive then";
  EXPECT_EQ(Read<DispatchMissionInfo>("18 00")->State, DispatchMissionState::READY);
  EXPECT_THROW(Encode(FacilityLevelUpRequest{.FacilityType = static_cast<FacilityType>(5)}), WireError);
  EXPECT_THROW(Read<UserJoinRequestMessage>("40 01"), WireError);

  // C1 84 3D is 65 + 4 * 128 + 61 * 16384 = 1000001, which is read as kNoError; 1000011 keeps its
  // number.
  EXPECT_EQ(Read<ResultPacket>("10 C1 84 3D")->ErrorType, RequestErrorType::kNoError);
  EXPECT_EQ(static_cast<int>(Read<ResultPacket>("10 CB 84 3D")->ErrorType), 1000011);
  EXPECT_THROW(Read<ResultPacket>("10 D2 8C 01"), WireError) << "18002";
}

// Two names may share one number, and then the text can be the other name than the one used in the
// code.
TEST(Codec, NamesTheMembersOfEnumerations) {
  EXPECT_EQ(NameOf(RequestErrorType::kUserBanned), "kUserBanned");
  EXPECT_EQ(NameOf(RequestErrorType::kFacilityInvalidType), "kFacilityInvalidPerkLevel") << "the first name wins";
  EXPECT_EQ(NameOf(static_cast<RequestErrorType>(18002)), "");
}

// 96 03 is 406 and is read as the member whose number is 405, so writing the packet again gives 95
// 03. The second number is for reading only: 406 itself can't be written.
TEST(Codec, ReadsTheOtherNumberOfADismantlingResult) {
  const auto packet = Read<MessagePacket>("08 96 03");
  EXPECT_EQ(packet->MessageType, MessageType::kEquipmentDismantleResult);
  EXPECT_EQ(Hex(*packet), "08 95 03");
  EXPECT_THROW(Encode(MessagePacket{.MessageType = static_cast<MessageType>(406)}), WireError);
}

// An absent element has no form on the wire, and leaving it out would silently move the ones
// behind it. An empty text is different and may be written.
TEST(Codec, RefusesToWriteGapsInLists) {
  EXPECT_THROW(Encode(DeckInfo{.Deck = {nullptr}}), WireError);
  EXPECT_THROW(Encode(PlayerInfoRequest{.UIDList = {Text()}}), WireError);
}

// All rows are read as a PlayLogInfo, so a row relies on the types of its fields: 10 is the seed,
// 1A the player's record, 38 a flag and 52 the start time. The limits of nested records count as
// well: in "a text longer than its record" the message has enough bytes, but the inner record ends
// before them. 80 80 80 80 08 is 2 to the power of 31, one more than a 32-bit number holds.
TEST(Codec, RefusesMalformedBytes) {
  const struct {
    const char* Why;
    const char* Bytes;
  } logs[] = {
      {"a header without a value", "10"},
      {"a number that never ends", "10 FF FF FF FF FF FF FF FF FF FF 01"},
      {"a number beyond 32 bits", "10 80 80 80 80 08"},
      {"a text longer than the message", "0A 05 61"},
      {"a length beyond every message", "0A FF FF FF FF 0F 61"},
      {"a text longer than its record", "1A 04 0A 02 0A 05 61 61 61 61 61"},
      {"a number cut by the end of its record", "1A 03 0A 01 10 03"},
      {"a record longer than the one around it", "1A 02 0A 04 10 03 10 03"},
      {"a number as a text", "08 01"},
      {"a text as a number", "12 01 05"},
      {"neither true nor false", "38 02"},
      {"field number 0", "00"},
      {"field number 0 with a value", "02 00"},
      {"the end of a group that never began", "0C"},
      {"a group without an end", "F3 01 08 01"},
      {"an unknown form", "F6 01"},
      {"a date in unknown units", "52 02 10 06"},
      {"a date in negative units", "52 0B 10 FF FF FF FF FF FF FF FF FF 01"},
      {"neither the first nor the last date", "52 04 08 04 10 0F"},
      {"a date after the calendar", "52 05 08 FF FF FF 7F"},
      {"a date whose ticks overflow", "52 0A 08 FE FF FF FF FF FF FF FF 7F"},
      {"a date as a number", "50 01"},
  };
  for (const auto& [why, bytes] : logs) EXPECT_THROW(Read<PlayLogInfo>(bytes), WireError) << why;
  // 80 says that another byte follows, but the list's length of 2 ends there.
  EXPECT_THROW(Read<MissionRewardRequest>("0A 02 05 80"), WireError) << "a packed list that ends within a number";
  // The first double is infinity, the second is finite but far beyond the range of a float.
  EXPECT_THROW(Read<DeckInfo>("21 00 00 00 00 00 00 F0 7F 21 00 00 00 00 00 00 00 7F"), WireError) << "a huge double";
}

// The reward is reached through a Ref, so copying the list alone would let the change to the copy
// show up in the original.
TEST(CopyData, SharesNothingWithTheOriginal) {
  const PostInfo mail{.UID = "m", .RewardList = {MakeRef(RewardInfo{.TypeID = 4, .Amount = 100})}};
  const auto copy = CopyData(mail);
  EXPECT_EQ(Hex(*copy), Hex(mail));
  copy->RewardList[0]->Amount = 1;
  EXPECT_EQ(mail.RewardList[0]->Amount, 100);
}
