/*
 * Turns numbers and names of the game data into names of pictures. Initialize() reads the lists of
 * Sprites.xml into m_lists once, and most getters reduce their argument to a place in one list and
 * leave the bounds to Get(). Pictures of characters and buffs are built from fields of the data
 * tables instead, with an empty name when the row is not found.
 */
#include "shell/SpriteManager.h"

#include <cstdint>
#include <pugixml.hpp>

#include "core/Error.h"
#include "core/Format.h"
#include "core/Numbers.h"
#include "engine/base/Resources.h"
#include "engine/base/XmlFile.h"
#include "engine/draw/Pictures.h"
#include "gamedata/Data.h"
#include "gamedata/tables/BuffData.h"
#include "gamedata/tables/CharacterData.h"
#include "shell/TextColors.h"

namespace game {
namespace {

// Ends the loading with a DataError that quotes the text, so a mistyped colour is noticed at the
// start and not when a title is drawn.
engine::Color ReadColor(pugi::xml_attribute attribute) {
  const auto color = engine::Color::Parse(attribute.value());
  if (!color) throw DataError(Format("\"{0}\" is no colour", attribute.value()));
  return *color;
}

}  // namespace

void SpriteManager::Initialize() {
  pugi::xml_document document;
  engine::ReadXml(engine::Resources::Folder() / "Sprites.xml", document);
  for (const pugi::xml_node element : document.child("sprites").children("list")) {
    Names& names = m_lists.Add(element.attribute("name").value());
    // A list without the attribute counts from 1; lists asked for number 0 need first="0".
    names.First = element.attribute("first").as_int(1);
    std::string_view rest = element.attribute("pictures").value();
    // Trimming in each round drops the separator that the previous name left behind, so the loop
    // also ends on trailing blanks.
    while (!(rest = Trim(rest)).empty()) {
      const std::string_view name = rest.substr(0, rest.find_first_of(" \n"));
      // A dash keeps its place as an empty name, so that later numbers do not shift: in "a - b"
      // counted from 1, b is number 3 and number 2 has no picture.
      names.All.emplace_back(name == "-" ? "" : name);
      rest.remove_prefix(name.size());
    }
  }
  const pugi::xml_node titles = document.child("sprites").find_child_by_attribute("name", "EventTitleVerTexGradients");
  for (const pugi::xml_node gradient : titles.children()) {
    EventTitleVerTexGradients.push_back(
        {ReadColor(gradient.attribute("top")), ReadColor(gradient.attribute("bottom"))});
  }
}

std::string SpriteManager::Get(std::string_view list, int number) const {
  const Names& names = m_lists.At(list);
  // Subtracts in 64 bits, since an extreme number from the data could overflow an int. With First
  // 1, number 5 is place 4.
  const std::int64_t place = std::int64_t{number} - names.First;
  return place >= 0 && place < std::ssize(names.All) ? names.All[static_cast<std::size_t>(place)] : "";
}

std::string SpriteManager::GetNamed(std::string_view list, std::string_view name) const {
  const std::string wanted(name);
  // A name that the list lacks becomes empty, so names from the data lead only to listed pictures.
  // First plays no part here.
  return m_lists.At(list).All.Contains(wanted) ? wanted : "";
}

List<std::string> SpriteManager::AllPictures() const {
  List<std::string> pictures;
  for (const auto& [list, names] : m_lists) {
    for (const std::string& name : names.All) {
      // Skips the dashes of the lists. A picture that stands in several lists is returned once for
      // each.
      if (!name.empty()) pictures.push_back(name);
    }
  }
  return pictures;
}

// --- Grades

engine::Color SpriteManager::GetIconGradeColor(int grade) {
  if (grade < 2) return {60, 113, 0, 255};
  if (grade < 4) return {0, 101, 166, 255};
  if (grade < 6) return {125, 0, 216, 255};
  return {};
}

engine::Color SpriteManager::GetGradeTextColor(int grade) {
  // Takes the same string that StringBagStorage puts into its colour tags, so both ways of
  // colouring a grade agree.
  return engine::Color::Parse(GetGradeTextColorString(grade)).value();
}

namespace {

// The background for a grade; 0 is the plain one.
int GroundOf(int grade) {
  // The limits are exclusive: grade 7 gives 1, grade 12 gives 3 and grade 16 gives 4.
  if (grade < 6) return 0;
  if (grade < 8) return 1;
  if (grade < 10) return 2;
  return grade < 16 ? 3 : 4;
}

}  // namespace

std::string SpriteManager::GetGradeBGSprite(int grade) const { return Get("GradeBgSprites", GroundOf(grade)); }
std::string SpriteManager::GetGradeIngameBgSprites(int grade) const {
  return Get("GradeCharacterBgSprites", GroundOf(grade));
}

std::string SpriteManager::GetGradeIconSprite(int grade) const {
  // Each grade below 10 has its own icon, 10 to 15 share number 10, and from 16 on it is 11.
  return Get("GradeIconSprites", grade < 10 ? grade : grade < 16 ? 10 : 11);
}

std::string SpriteManager::GetGradeRoundSprite(int grade) const {
  if (grade >= 10) return Get("GradeRoundSprites", grade < 16 ? 0 : 2);
  // Below 10 two neighbouring grades share a picture: 6 and 7 both give 3.
  return Get("GradeRoundSprites", grade / 2);
}

std::string SpriteManager::GetStrengthenStar(int count) const {
  // With six steps a count of 6 gives number 0 again, and 7 gives 1.
  return Get("StrengthenSprites", count % kStrengThenConst);
}

// --- Characters

namespace {

std::string CharacterPicture(std::string_view folder, int characterID) {
  const auto character = Data().CharacterDataStorage()->GetCharacterData(characterID);
  // An unknown character answers an empty name rather than a path without a file, which
  // GetCharacterProfile() relies on to notice it.
  return character ? Format("CharacterSprites/{0}/{1}", folder, character->Icon) : "";
}

}  // namespace

std::string SpriteManager::GetCharacterProfile(int characterID) const {
  return CharacterPicture("Profile", characterID);
}

int SpriteManager::ProfileID(std::string_view profileImage) {
  if (profileImage.empty() || profileImage == "0") return kBaseCharacterID;
  // Text that is no number becomes 0, which does not fall back to the base character as an unknown
  // number does.
  return ParseInt(profileImage).value_or(0);
}

std::string SpriteManager::GetCharacterProfile(std::string_view profileImage) const {
  const int id = ProfileID(profileImage);
  const std::string chosen = GetCharacterProfile(id);
  const bool isUnknown = chosen.empty() && id != 0;  // another player's game may be newer than these tables
  return isUnknown ? GetCharacterProfile(kBaseCharacterID) : chosen;
}

std::string SpriteManager::GetCharacterPortrait(int characterID) const {
  return CharacterPicture("Portrait", characterID);
}

std::string SpriteManager::GetCutsceneCharacterImage(const CharacterData& characterData) const {
  // A character without a cutscene gets no picture, but one whose cutscene is named and has no
  // picture of its own gets the default.
  if (characterData.MainSkillCutscene.empty()) return "";
  const std::string own = "CharacterSprites/Cutscene/" + characterData.MainSkillCutscene;
  return engine::HasPicture(own) ? own : "CharacterSprites/Cutscene/skill_ef_img_default";
}

List<std::string> SpriteManager::ProfileSprites() const {
  List<std::string> profiles;
  for (const auto& [id, character] : Data().CharacterDataStorage()->CharacterDataDict()) {
    profiles.push_back(GetCharacterProfile(id));
  }
  return profiles;
}

namespace {

int PieceOf(int grade) {
  // All grades other than rare and heroic share number 0.
  if (grade == GradeEnum::kRare) return 1;
  return grade == GradeEnum::kHeroic ? 2 : 0;
}

}  // namespace

std::string SpriteManager::GetCharacterPieceFrame(int grade) const {
  return Get("CharacterPieceFrames", PieceOf(grade));
}
std::string SpriteManager::GetCharacterPieceBackground(int grade) const {
  return Get("CharacterPieceBackgrounds", PieceOf(grade));
}

// Targets are numbered in tens, by their kind: realms, jobs, weapons, places in the party.
std::string SpriteManager::GetInstanceTargetIcon(int targetType) const {
  // The last digit is the number within the kind: 313 asks for job 3, 322 for equipment type 2.
  // Targets outside the known ranges end at number 0 of InstanceTargetIcons.
  const int number = targetType % 10;
  if (targetType >= 301 && targetType <= 304) return GetIconCharacterRealm(number);
  if (targetType >= 311 && targetType <= 315) return GetJobIconSprite(number);
  if (targetType == 321 || targetType == 322) return GetEquipType(number);
  return Get("InstanceTargetIcons", targetType == 331 || targetType == 332 ? number : 0);
}

// --- Items, skills, buffs

std::string SpriteManager::GetEquipmentSprite(std::string_view name) const {
  // The name is not checked against a list; GetSkillIconSprite() takes this way too.
  return "TempSprites/" + std::string(name);
}

std::string SpriteManager::GetBuffIconSprite(int buffID) const {
  const auto buff = Data().BuffDataStorage()->GetBuffData(buffID);
  return buff && !buff->Icon.empty() ? "BuffSprites/" + buff->Icon : "";
}

std::string SpriteManager::GetGuildEmblemSprite(int index, bool isSmall) const {
  return Get(isSmall ? "SmallEmblemSprites" : "LargeEmblemSprites", index);
}

}  // namespace game
