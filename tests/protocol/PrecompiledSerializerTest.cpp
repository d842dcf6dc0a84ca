/*
 * Checks the serializer through its interface of keys and std::any. Write looks up the key by the
 * value's runtime type and gives the bytes as hexadecimal text; Read goes the other way and can
 * merge the bytes into an existing value. IsTaken probes a bare key, which lets one test walk the
 * whole range of keys.
 */
#include "protocol/PrecompiledSerializer.h"

#include <gtest/gtest.h>

#include <vector>

#include "Hex.h"
#include "protocol/Core.h"
#include "protocol/core/MessageType.h"
#include "protocol/growth/Facility.h"
#include "protocol/growth/GuildHunt.h"

using namespace protocol;

namespace {

using Serializer = PrecompiledSerializer;

std::string Write(const std::any& value) {
  return ToHex(Serializer::Serialize(Serializer::GetKeyImpl(value.type()), value));
}

template <class T>
T Read(std::string_view hex, std::any existing = {}) {
  return std::any_cast<T>(
      Serializer::Deserialize(Serializer::GetKeyImpl(typeid(T)), FromHex(hex), std::move(existing)));
}

// Whether the key has a type. An enumeration that has no member 1 refuses these bytes, and so do most records.
bool IsTaken(int key) {
  try {
    const std::any value = Serializer::Deserialize(key, FromHex("08 01"));
    if (value.has_value()) {
      EXPECT_EQ(Serializer::GetKeyImpl(value.type()), key);
    }
    return value.has_value();
  } catch (const WireError&) {
    // A refusal counts as taken, because a key without a type refuses nothing: it answers an empty
    // any, even for malformed bytes.
    return true;
  }
}

TEST(PrecompiledSerializer, KnowsTheKeyOfAType) {
  EXPECT_EQ(Serializer::GetKeyImpl(typeid(RequestPacket)), 349);
  EXPECT_EQ(Serializer::GetKeyImpl(typeid(PlayerInfo)), 322);
  EXPECT_EQ(Serializer::GetKeyImpl(typeid(GuildHuntInfoDictEntry)), 358);
  EXPECT_EQ(Serializer::GetKeyImpl(typeid(RequestErrorType)), 381);
  EXPECT_EQ(Serializer::GetKeyImpl(typeid(std::string)), -1);
}

TEST(PrecompiledSerializer, DoesNothingForAKeyWithoutAType) {
  std::vector<int> free;
  for (int key = -1; key <= Serializer::kKeyCount; ++key) {
    if (!IsTaken(key)) free.push_back(key);
  }
  // The loop runs one key past either end, so -1 and kKeyCount stand here beside the gaps within
  // the range.
  EXPECT_EQ(free, (std::vector{-1, 152, 153, 154, 155, 290, 291, 328, 359, 378, Serializer::kKeyCount}));
  EXPECT_EQ(Serializer::Serialize(400, RewardInfo{.TypeID = 4}), "");
  EXPECT_FALSE(Serializer::Deserialize(400, "malformed", RewardInfo{}).has_value());
}

TEST(PrecompiledSerializer, WritesAndReadsARecord) {
  EXPECT_EQ(Write(RewardInfo{.RewardType = RewardType::Item, .TypeID = 4, .Amount = 100}), "08 01 10 04 18 64");
  EXPECT_FALSE(Read<RequestPacket>("").RequestMessage);
  // Field 3 alone is on the wire, 64 being 100 in hexadecimal, so Amount is replaced and TypeID
  // keeps its 4.
  const auto merged = Read<RewardInfo>("18 64", RewardInfo{.TypeID = 4, .Amount = 1});
  EXPECT_EQ(merged.TypeID, 4);
  EXPECT_EQ(merged.Amount, 100);
}

TEST(PrecompiledSerializer, RefusesAValueOfAnotherType) {
  EXPECT_THROW(Serializer::Serialize(0, RewardInfo{}), WireError);
  EXPECT_THROW(Serializer::Serialize(0, {}), WireError);
  EXPECT_THROW(Serializer::Deserialize(0, "", RewardInfo{}), WireError);
}

TEST(PrecompiledSerializer, AnEnumerationAloneIsAlwaysWrittenAndChecked) {
  EXPECT_EQ(Write(RewardType::Character), "08 00");
  EXPECT_EQ(Read<RewardType>("08 00", RewardType::Item), RewardType::Character);
  // A varint has its low seven bits first: 96 03 is 22 + 3 * 128 = 406.
  EXPECT_EQ(Read<MessageType>("08 96 03"), MessageType::kEquipmentDismantleResult);
  EXPECT_THROW(Write(FacilityType{}), WireError) << "0 is no member";
  for (const char* wrong : {"08 00", "", "10 01"}) EXPECT_THROW(Read<FacilityType>(wrong), WireError) << wrong;
}

TEST(PrecompiledSerializer, AMapEntryAloneTakesTheNewKeyAndGrows) {
  EXPECT_EQ(Write(GuildHuntInfoDictEntry{0, {}}), "08 00");
  const GuildHuntInfoDictEntry entry{7, {game::MakeRef<GuildHuntPlayInfo>()}};
  // After the key, 12 06 opens field 2 with six bytes, in which 2A 04 opens field 5 with four.
  EXPECT_EQ(Write(entry), "08 07 12 06 2A 04 08 01 10 0F");
  // The empty play in field 2 joins the one that entry holds, while 9 replaces the key 7, though
  // it comes last.
  const auto [key, plays] = Read<GuildHuntInfoDictEntry>("12 00 08 09", entry);
  EXPECT_EQ(key, 9);
  EXPECT_EQ(plays.size(), 2U);
}

}  // namespace
