/*
 * Holds the texts of the chosen language by key and builds the phrases made from them, such as
 * remaining times, grades and item names. Load() settles the language, reads English and then the
 * chosen language over it, and hands the engine functions that look texts up here. Everything else
 * goes through GetString(), so Load() has to come first. The language is kept in the preferences,
 * from where the next Load() takes it.
 */
#include "shell/StringBagStorage.h"

#include <array>
#include <iterator>
#include <sstream>
#include <utility>
#include <vector>

#include "core/Error.h"
#include "core/Mistakes.h"
#include "core/PList.h"
#include "core/TimeUtility.h"
#include "engine/base/Device.h"
#include "engine/base/Preferences.h"
#include "engine/controls/Label.h"
#include "engine/draw/TextLayout.h"
#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/ItemData.h"
#include "shell/TextColors.h"

namespace game {
namespace {

constexpr std::string_view kLanguageKey = "StringBagLanguage";

struct Language {
  SupportLanguage Number;
  std::string_view Code;  // in the names of the text file and of the font
  std::string_view OfDevice;
};
// English has to stay first: FindLanguage() falls back to the front entry, and Load() reads its
// file as the base for the others. The two codes differ for some languages: a device set to "ko"
// reads StringBag_kr.
constexpr std::array<Language, 7> kLanguages{{{SupportLanguage::kEnglish, "en", "en"},
                                              {SupportLanguage::kKorean, "kr", "ko"},
                                              {SupportLanguage::kJapanese, "jp", "ja"},
                                              {SupportLanguage::kChineseTC, "tw", "zh-Hant"},
                                              {SupportLanguage::kIndonesian, "id", "id"},
                                              {SupportLanguage::kThai, "th", "th"},
                                              {SupportLanguage::kViet, "vi", "vi"}}};

// The language whose field has this value, or English.
template <class Key>
const Language& FindLanguage(Key Language::*field, const Key& key) {
  for (const Language& language : kLanguages) {
    if (language.*field == key) return language;
  }
  return kLanguages.front();
}

SupportLanguage StartLanguage() {
  const engine::Preferences& prefs = engine::Prefs();
  // A stored language wins over that of the device, which therefore counts only until one has been
  // stored.
  if (prefs.Has(kLanguageKey)) return static_cast<SupportLanguage>(prefs.GetInt(kLanguageKey));
  return FindLanguage<std::string_view>(&Language::OfDevice, engine::Device::Language()).Number;
}

void ReplaceAll(std::string& text, std::string_view code, std::string_view tag) {
  // The search goes on behind the inserted tag, so a replacement is not searched again. The code
  // must not be empty, as an empty one would be found everywhere.
  for (auto at = text.find(code); at != std::string::npos; at = text.find(code, at + tag.size())) {
    text.replace(at, code.size(), tag);
  }
}

// The order of these replacements counts: a colour that begins with "cc" stands right behind "#lco".
std::string Expand(std::string text) {
  // If "#lco" went first, "#lcocc0000#rco" would become "<color=#cc0000#rco", and its "#cc" would
  // be taken for the end of a colour. In this order it becomes "<color=#cc0000>".
  constexpr std::array<std::pair<std::string_view, std::string_view>, 8> kMarkup{{{"\\n", "\n"},
                                                                                  {"#cc", "</color>"},
                                                                                  {"#lco", "<color=#"},
                                                                                  {"#rco", ">"},
                                                                                  {"#lp", "<"},
                                                                                  {"#rp", ">"},
                                                                                  {"#spo", "<sprite name=\""},
                                                                                  {"#spc", "\">"}}};
  for (const auto& [code, tag] : kMarkup) ReplaceAll(text, code, tag);
  return text;
}

// Gives "{0}" the format "{0:N0}", so that a whole number in any text reads "1,000". Words are not touched by it.
std::string GroupNumbers(std::string text) {
  for (std::size_t at = 0; at + 2 < text.size(); ++at) {
    // Matches exactly one character between the braces, so "{0:D2}", which has a format already,
    // stays as it is. Adding to the position in the condition, rather than subtracting from the
    // size, keeps texts shorter than three characters from wrapping around.
    if (text[at] == '{' && text[at + 2] == '}') text.insert(at + 2, ":N0");
  }
  return text;
}

void Read(LogicDataTextLoader& loader, std::string_view code, OrderedMap<std::string, std::string>& texts) {
  const std::string file = "StringBag_" + std::string(code);
  const std::string content = loader.LoadTextAsset(file);
  try {
    for (const auto& [key, text] : PList::FromText(content)) {
      if (!text.IsText()) throw DataError("the text of \"" + key + "\" is none");
      // Set() lets a later file replace the text of the same key, on which the order of reading in
      // Load() builds.
      texts.Set(key, GroupNumbers(Expand(text.AsText())));
    }
  } catch (const DataError& error) {
    // Adds the name of the file, since the error itself may only tell the key.
    throw DataError(file + ": " + error.what());
  }
}

// The words of all names of heroes, monsters and realms.
std::vector<std::string> ReadNames(const OrderedMap<std::string, std::string>& texts) {
  std::vector<std::string> words;
  for (const auto& [key, text] : texts) {
    if (!key.starts_with("ch_name_") && !key.starts_with("ui_faciton_")) continue;
    std::string name = text;
    // Names written with a middle dot, in either of its two forms, count as separate words, just
    // like those with blanks.
    for (const std::string_view dot : {"·", "・"}) ReplaceAll(name, dot, " ");
    std::istringstream parts(name);
    // The stream iterator splits at any white space, and the empty braces stand for its end. A
    // word found in several names is added each time.
    words.insert(words.end(), std::istream_iterator<std::string>(parts), {});
  }
  return words;
}

std::string Colored(std::string_view color, const std::string& text) {
  return Format("<color={0}>{1}</color>", color, text);
}

}  // namespace

// Takes back the functions that Load() gave to the engine, because they look for their texts in
// this storage.
StringBagStorage::~StringBagStorage() { engine::SetTextSource({}); }

void StringBagStorage::ChooseLanguage(std::string_view code) {
  // Stores the choice for the next Load() and leaves the present texts alone. An unknown code is
  // stored as English.
  engine::Prefs().SetInt(kLanguageKey, static_cast<std::int32_t>(FindLanguage(&Language::Code, code).Number));
}

void StringBagStorage::Load(LogicDataTextLoader& loader) {
  const SupportLanguage language = StartLanguage();
  const std::string_view code = FindLanguage(&Language::Number, language).Code;
  const std::string_view english = kLanguages.front().Code;
  // Collected apart from m_texts, so that a file that fails to read leaves the previous texts and
  // language in place.
  OrderedMap<std::string, std::string> texts;
  Read(loader, english, texts);  // read first, for all that the chosen language lacks
  if (code != english) Read(loader, code, texts);
  m_texts = std::move(texts);
  m_language = language;
  // Looks up a text, so it has to follow the move into m_texts.
  m_lv = GetString("mn_character_10") + ".";
  // Also stores a language that came from the device, so a later change of the device's language
  // has no effect here.
  engine::Prefs().SetInt(kLanguageKey, static_cast<std::int32_t>(language));
  engine::SetTextNames(ReadNames(m_texts));
  engine::SetTextLanguage(code);
  engine::SetTextSource({.Get = [](std::string_view key) { return Texts().GetString(key); },
                         .Has = [](std::string_view key) { return Texts().HasString(key); }});
}

std::string StringBagStorage::GetString(std::string_view key) const {
  if (const std::string* text = m_texts.Find(key)) return *text;
  // A missing key is reported but does not stop the game: the player sees a fixed sentence in
  // place of the text.
  ReportMistake("unknown text key \"" + std::string(key) + "\": StringBag_en.xml does not have it");
  return "String Bag Key Not Found";
}

// Changes the number and the preference only; the texts stay those of the last Load(). Flushing at
// once keeps the choice even if the game is closed right after.
void StringBagStorage::SetCurrentLanguage(SupportLanguage language) {
  m_language = language;
  engine::Prefs().SetInt(kLanguageKey, static_cast<std::int32_t>(language));
  engine::Prefs().Flush();
}

std::string StringBagStorage::GetRemainTimeString(DateTime date, bool needSecond, bool isRemain) const {
  const TimeSpan until = date - TimeUtility::ServerBaseUtcNow();
  // Without isRemain the time since the date is meant, so the sign turns and a past date gives a
  // positive span.
  const TimeSpan span = isRemain ? until : -until;
  // Only the first unit above zero is shown, and smaller ones are dropped. A span of zero or less
  // gives an empty text, as do mere seconds without needSecond.
  if (span.TotalDays() > 0) return GetString("ui_message_remaintime_date", span.TotalDays());
  if (span.TotalHours() > 0) return GetString("ui_message_remaintime_hour", span.TotalHours());
  if (span.TotalMinutes() > 0) return GetString("ui_message_remaintime_min", span.TotalMinutes());
  if (span.TotalSeconds() > 0 && needSecond) return GetString("ui_message_remaintime_sec", span.TotalSeconds());
  return {};
}

std::string StringBagStorage::GetRemainTimeString(DateTime date) const {
  const TimeSpan span = date - TimeUtility::ServerBaseUtcNow();
  // These keys are spelled "messege", unlike those of the overload above, and name different
  // entries of the text file. The spelling must stay as the file has it.
  if (span.TotalDays() > 0) return GetString("ui_messege_remaintime_date", span.TotalDays());
  if (span.TotalHours() > 0) return GetString("ui_messege_remaintime_hour", span.TotalHours());
  // Unlike the other overload this one does not answer an empty text: with no days or hours left,
  // or with a date gone by, it says one hour and adds the words for less than that.
  return GetString("ui_messege_remaintime_hour", 1) + " " + GetString("ui_message_remaintime_hour_under");
}

std::string StringBagStorage::GetGradeName(int grade) const {
  // Grades 10 to 15 share one name and so do all from 16 on: 12 reads "ui_grade_10", 20 reads
  // "ui_grade_16", and 3 is padded to "ui_grade_03".
  const int named = grade > 15 ? 16 : grade >= 10 ? 10 : grade;
  return GetString(Format("ui_grade_{0:D2}", named));
}

std::string StringBagStorage::GetRealmName(int realm) const { return GetString(Format("ui_faciton_{0:D2}", realm)); }

std::string StringBagStorage::GetGradeColorText(int grade) const {
  return Colored(GetGradeTextColorString(grade), GetGradeName(grade));
}

std::string StringBagStorage::GetRealmColorText(int realm) const {
  return Colored(GetRealmTextColorString(realm), GetRealmName(realm));
}

// Picks the key at number - first: number 3 with first 1 takes the third key. A number outside the
// list gives an empty text and, unlike an unknown key, no report.
std::string StringBagStorage::ByNumber(int number, int first, std::initializer_list<std::string_view> keys) const {
  const int place = number - first;
  return place >= 0 && place < static_cast<int>(keys.size()) ? GetString(keys.begin()[place]) : std::string();
}

// The second accessory slot has no name of its own.
std::string StringBagStorage::GetEquipmentType(int type) const {
  return ByNumber(type, 0,
                  {"mn_character_33", "mn_character_34", "mn_character_35", "mn_character_36", "mn_character_53"});
}

std::string StringBagStorage::GetJobString(int job) const {
  return ByNumber(job, 1,
                  {"mn_facility_research_perk_01", "mn_facility_research_perk_02", "mn_facility_research_perk_03",
                   "mn_facility_research_perk_04", "mn_facility_research_perk_05"});
}

// Weapon classes, and armour by the job of its wearer.
std::string StringBagStorage::GetEquipTypeString(int type) const {
  // Armour is the wearer's job plus 10, so 13 is named like job 3. Types 5 to 10 belong to neither
  // group and come out empty.
  if (type > 10) return GetJobString(type - 10);
  return ByNumber(type, 1, {"mn_character_29", "mn_character_30", "mn_character_31", "mn_character_32"});
}

std::string StringBagStorage::GetItemIDString(int id) const {
  // Only these seven ids have a text under this key; the check keeps others from being reported as
  // unknown keys.
  return id >= 1 && id <= 7 ? GetString(Format("it_nomal_{0:D2}", id)) : std::string();
}

std::string StringBagStorage::GetMissionTypeString(int type) const {
  return ByNumber(type, 1, {"mn_mission_tab_daily", "mn_mission_tab_weekly", "mn_mission_tab_achievement"});
}

std::string StringBagStorage::GetColonString(std::string_view key) const { return GetString(key) + " :"; }

std::string StringBagStorage::GetItemName(Row<ItemData> item) const {
  // The row must exist, as it is read without a check. For a package, SubCategory is the id of a
  // character whose name is put into the package's own text; 0 means that no character belongs to
  // it.
  if (item->UseType != ItemData::ItemUseType::kPackage || item->SubCategory == 0) return GetString(item->Name);
  const auto character = LogicDataManager::Instance()->CharacterDataStorage()->GetCharacterData(item->SubCategory);
  // An unknown character leaves its place in the name empty.
  return GetString(item->Name, character ? GetString(character->Name) : std::string());
}

}  // namespace game
