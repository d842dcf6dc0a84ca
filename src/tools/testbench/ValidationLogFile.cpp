/*
 * Turns a log of two comma-separated lines into protocol objects. LogColumns pairs each name of
 * the first line with the value at the same place in the second; the readers then ask for columns
 * by full names built from a side and an index. NumberAt puts the column before a refusal and
 * ParseValidationLogInfoCSV the file, so an error reads as file, column, reason. The checks look
 * into the design data, which has to be loaded before.
 */
#include "tools/testbench/ValidationLogFile.h"

#include <algorithm>
#include <map>
#include <sstream>
#include <string>

#include "core/Format.h"
#include "core/Numbers.h"
#include "engine/base/Files.h"
#include "tools/testbench/KnownRows.h"

namespace game {
namespace {

using namespace protocol;

constexpr int kMostCharacters = 5;
constexpr int kMostEquipment = 20;
constexpr int kMostPerks = 4;
constexpr int kMostSkillUses = 100;

// The values of the file by the names of their columns.
class LogColumns {
 public:
  explicit LogColumns(const std::string& text) {
    std::istringstream lines(text);
    std::string nameLine;
    std::string valueLine;
    // Lines after the second are ignored.
    if (!std::getline(lines, nameLine) || !std::getline(lines, valueLine)) throw DataError("it has no second line");
    std::istringstream names(nameLine);
    std::istringstream values(valueLine);
    for (std::string name; std::getline(names, name, ',');) {
      std::string value;
      // Names lead the loop: "A,B,C" over "1,2" gives C an empty text, because `value` is new in
      // each turn and a failed getline leaves it empty. Surplus values are dropped, and of two
      // columns with one name the first counts. Quotes have no meaning here, so a comma inside a
      // value would shift all that follow.
      std::getline(values, value, ',');
      m_values.emplace(Trim(name), Trim(value));
    }
  }

  bool Exists(const std::string& column) const { return m_values.contains(column); }
  // A column can exist and still be empty; the readers use the difference to tell a missing column
  // from an unused place.
  bool IsFilled(const std::string& column) const { return Exists(column) && !m_values.at(column).empty(); }

  const std::string& TextAt(const std::string& column) const {
    if (!Exists(column)) throw DataError("the column " + column + " is missing");
    return m_values.at(column);
  }
  // `require` throws for a number that may not stand there.
  int NumberAt(const std::string& column, void (*require)(int) = nullptr) const {
    // Stands outside the try, since the message for a missing column already names it.
    const std::string& text = TextAt(column);
    try {
      const auto number = ParseInt(text);
      if (!number) throw DataError("\"" + text + "\" is no whole number");
      // A refusal is caught below like text that is no number, so `require` need not know the
      // column.
      if (require) require(*number);
      return *number;
    } catch (const DataError& error) {
      throw DataError(Format("column {0}: {1}", column, error.what()));
    }
  }

 private:
  std::map<std::string, std::string> m_values;
};

// Guards the cast in ReadLog, which is made only after this check has passed.
void RequirePlayType(int type) {
  if (!IsMember(static_cast<PlayType>(type))) throw DataError(Format("{0} is no type of battle", type));
}

void ReadCharacters(const LogColumns& in, const std::string& side, PlayLogUserInfo& user) {
  for (int i = 0; i < kMostCharacters; ++i) {
    const std::string character = Format("User.{0}.GameCharacterLogInfoList.{1}.GameCharacter.", side, i);
    // An empty place is skipped and does not end the list: with places 0 and 2 filled, both are
    // read. Once the UID is filled, the other columns of that index, those of the deck included,
    // must be there.
    if (!in.IsFilled(character + "UID")) continue;
    const GameCharacterInfo record{.UID = in.TextAt(character + "UID"),
                                   .DataID = in.NumberAt(character + "DataID", RequireCharacter),
                                   .Grade = in.NumberAt(character + "Grade", RequireGrade),
                                   .Level = in.NumberAt(character + "Level", RequireLevel),
                                   .SyncLevel = in.NumberAt(character + "SyncLevel", RequireLevel)};
    user.GameCharacterLogInfoList.push_back(
        MakeRef(PlayLogGameCharacterInfo{.GameCharacter = MakeRef<GameCharacterInfo>(record)}));
    const std::string place = Format("User.{0}.Deck.{1}.", side, i);
    const int position = in.NumberAt(place + "Position", RequireSlot);
    user.Deck.push_back(MakeRef(DeckGameCharacterInfo{.Position = position, .UID = in.TextAt(place + "UID")}));
  }
}

// Runs after all characters are read, since a deck place may name the UID of a character with a
// higher index.
void RequireDeckMembers(const std::string& side, const PlayLogUserInfo& user) {
  for (const auto& place : user.Deck) {
    const auto isMember = [&](const auto& log) { return log->GameCharacter->UID == place->UID; };
    if (std::ranges::any_of(user.GameCharacterLogInfoList, isMember)) continue;
    throw DataError(Format("columns User.{0}.Deck: no character has the UID \"{1}\"", side, place->UID));
  }
}

void ReadEquipment(const LogColumns& in, const std::string& side, PlayLogUserInfo& user) {
  for (int i = 0; i < kMostEquipment; ++i) {
    const std::string piece = Format("User.{0}.EquipmentList.{1}.", side, i);
    // The UID column must exist but may be empty, while DataID must be filled; otherwise the piece
    // is passed over.
    if (!in.Exists(piece + "UID") || !in.IsFilled(piece + "DataID")) continue;
    const auto equipment = MakeRef<EquipmentInfo>();
    equipment->UID = in.TextAt(piece + "UID");
    equipment->DataID = in.NumberAt(piece + "DataID", RequireEquipment);
    equipment->EquipedCharacterUID = in.TextAt(piece + "EquipedCharacterUID");
    equipment->Grade = in.NumberAt(piece + "Grade");
    equipment->Strengthen = in.NumberAt(piece + "Strengthen");
    user.EquipmentList.push_back(equipment);
  }
}

void ReadBonuses(const LogColumns& in, const std::string& side, PlayLogUserInfo& user) {
  const std::string collection = Format("Server.{0}.EncyclopediaList.0.Level", side);
  // Without a level the list stays empty; no entry with level 0 is made up.
  if (in.IsFilled(collection)) user.EncyclopediaList = {MakeRef(EncyclopediaInfo{.Level = in.NumberAt(collection)})};
  const auto research = MakeRef(FacilityInfo{.FacilityType = FacilityType::Research});
  for (int i = 0; i < kMostPerks; ++i) {
    // The file keeps the perks under its facility 3, whereas the result has the research facility
    // as its only one, which is entered even without perks.
    const std::string perk = Format("Server.{0}.FacilityList.3.PerkList.{1}.", side, i);
    if (!in.IsFilled(perk + "PerkType")) continue;
    research->PerkList.push_back(
        MakeRef(FacilityPerkInfo{.PerkType = in.NumberAt(perk + "PerkType"), .Level = in.NumberAt(perk + "Level")}));
  }
  user.FacilityList = {research};
}

Ref<PlayLogUserInfo> ReadSide(const LogColumns& in, const std::string& side) {
  const auto user = MakeRef<PlayLogUserInfo>();
  ReadCharacters(in, side, *user);
  RequireDeckMembers(side, *user);
  ReadEquipment(in, side, *user);
  ReadBonuses(in, side, *user);
  return user;
}

void ReadSkillUses(const LogColumns& in, PlayLogInfo& log) {
  for (int i = 0; i < kMostSkillUses; ++i) {
    const std::string use = Format("User.SkillUseList.{0}.", i);
    // Here the first gap ends the list, unlike with characters and equipment: uses at 0, 1 and 3
    // give two entries.
    if (!in.IsFilled(use + "Frame") || !in.IsFilled(use + "BattleID")) return;
    log.SkillUseList.push_back(MakeRef(PlayLogGameCharacterSkillUseInfo{.Frame = in.NumberAt(use + "Frame"),
                                                                        .BattleID = in.NumberAt(use + "BattleID")}));
  }
}

Ref<PlayLogInfo> ReadLog(const LogColumns& in) {
  const auto log = MakeRef<PlayLogInfo>();
  log->Seed = in.NumberAt("User.Seed");
  log->Type = static_cast<PlayType>(in.NumberAt("User.Type", RequirePlayType));
  // The type has to be read first, since it decides whether this number must be a known hunt. For
  // other types any whole number passes.
  log->TypeID = in.NumberAt("User.TypeID", log->Type == PlayType::GuildHunt ? RequireHunt : nullptr);
  log->Player = ReadSide(in, "Player");
  log->Enemy = ReadSide(in, "Enemy");
  ReadSkillUses(in, *log);
  return log;
}

}  // namespace

protocol::ValidationLogInfo ParseValidationLogInfoCSV(const std::filesystem::path& file) {
  const auto text = engine::ReadFile(file);
  if (!text) throw DataError("cannot read " + file.string());
  try {
    return {.User = ReadLog(LogColumns(*text))};
  } catch (const DataError& error) {
    throw DataError(Format("{0}: {1}", file.filename().string(), error.what()));
  }
}

}  // namespace game
