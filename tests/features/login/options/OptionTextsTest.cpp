#include <gtest/gtest.h>

#include <filesystem>
#include <regex>
#include <set>
#include <string>

#include "core/Folders.h"
#include "core/PList.h"
#include "engine/base/Files.h"

using namespace game;

namespace {

PList TextsOf(const std::string& language) {
  return PList::FromText(*engine::ReadFile(ProjectPath("content/LogicData/StringBag_" + language + ".xml")));
}

// Every key of an English text that stands in quotes in a file of the options.
std::set<std::string> KeysOfTheOptions() {
  const PList english = TextsOf("en");
  const std::regex quoted("\"(\\w+)\"");
  std::set<std::string> keys;
  for (const auto& file : std::filesystem::directory_iterator(ProjectPath("src/features/login/options"))) {
    const std::string code = *engine::ReadFile(file.path());
    for (std::sregex_iterator word(code.begin(), code.end(), quoted), end; word != end; ++word) {
      if (english.Find(word->str(1))) keys.insert(word->str(1));
    }
  }
  return keys;
}

// A text without a translation is shown in English. Those of the options must all have theirs, or a player could not
// find the way to the languages.
TEST(OptionTexts, ExistInEveryLanguage) {
  std::set<std::string> keys = KeysOfTheOptions();
  ASSERT_TRUE(keys.contains("ui_option_title"));
  for (const std::string language : {"en", "kr", "jp", "tw", "id", "th", "vi"}) {
    EXPECT_EQ(keys.erase("ui_option_language_" + language), 1U) << "its own name is the same in every language";
  }
  for (const std::string language : {"kr", "jp", "tw", "id", "th", "vi"}) {
    const PList texts = TextsOf(language);
    for (const std::string& key : keys) EXPECT_TRUE(texts.Find(key)) << language << ' ' << key;
  }
}

}  // namespace
