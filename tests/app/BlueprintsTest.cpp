#include <gmock/gmock.h>

#include <filesystem>
#include <map>
#include <regex>
#include <set>
#include <sstream>

#include "app/GameTest.h"
#include "app/Looks.h"
#include "engine/base/Resources.h"
#include "engine/look/BlueprintLibrary.h"
#include "shell/StringBagStorage.h"
#include "shell/TextLoaders.h"
#include "ui/SceneData.h"
#include "ui/UIBase.h"

using namespace game;
using ::testing::ElementsAre;
using ::testing::HasSubstr;

namespace {

// The game's looks and English texts, without a running game.
class Blueprints : public ::testing::Test {
 protected:
  Blueprints() {
    engine::SetDataFolder(folder.Path() / "device");
    engine::ReopenPrefs();
    AddLooks();
    TextResourcesLoader texts;
    StringBagStorage::Create().Load(texts);
  }
  ~Blueprints() override { StringBagStorage::Destroy(); }

  // All looks but the wrong ones that tests have written, which stay known to this program.
  static std::vector<std::string> LooksOfTheGame() {
    auto names = engine::BlueprintNames();
    std::erase_if(names, [](const std::string& name) { return name.starts_with("Wrong"); });
    return names;
  }
  void Write(const std::string& name, const std::string& look) {
    engine::WriteFile(folder.Path() / (name + ".xml"), look);
    engine::AddBlueprintFolder(folder.Path());
  }

  TempFolder folder;
};

// The number of the screen or popup that is the class of this element, if it has one.
std::optional<UIType> ScreenOf(pugi::xml_node element) {
  const auto& classes = engine::BlueprintLibrary::Instance().Classes;
  engine::Node node("");
  std::istringstream names(element.attribute("class").value());
  for (std::string name; names >> name;) {
    if (classes.contains(name)) classes.at(name)(node);
  }
  const auto screen = node.Get<IUI>();
  return screen ? std::optional(screen->GetUIType()) : std::nullopt;
}

// Says what is missing when this is the look of a screen that no scene would ever build.
std::string CheckSceneRow(const std::string& name) {
  static const SceneTable scenes = ReadSceneTable(engine::Resources::Read("LogicData/Scene.xml").value());
  const auto file = engine::BlueprintLibrary::Instance().Load(name);
  const pugi::xml_node root = file->Document.document_element();
  const auto screen = ScreenOf(root);
  if (!screen) return "";
  for (const auto& [type, scene] : scenes) {
    const std::string* path = scene.uiList.Find(*screen);
    if (path && path->ends_with('/' + name)) return "";
  }
  return Format("{0}:{1}: no row {2} of Scene.xml names {3}", file->Name, file->LineOf(root), static_cast<int>(*screen),
                name);
}

// A renamed field or handler, an unknown text key, picture or badge is found here, not by a player.
TEST_F(Blueprints, AllFitTheirClassesAndNameOnlyWhatExists) {
  for (const std::string& name : LooksOfTheGame()) EXPECT_EQ(engine::CheckBlueprint(name), "");
}

TEST_F(Blueprints, EveryScreenHasARowInTheSceneTable) {
  for (const std::string& name : LooksOfTheGame()) EXPECT_EQ(CheckSceneRow(name), "");
  Write("WrongScreen", "<popup class='UITermPopup'/>");
  EXPECT_EQ(CheckSceneRow("WrongScreen"), "WrongScreen.xml:1: no row 157 of Scene.xml names WrongScreen");
}

// The gallery takes a picture of every screen in the scene table that has a look.
TEST_F(Blueprints, EveryNumberOfAScreenHasALookInTheGallery) {
  const std::map<std::string, std::string> withoutScreen{
      {"0", "no screen"},
      {"36", "the arena's result panel shows the new rank"},
  };
  std::set<std::string> inGallery;
  for (const auto& [type, scene] : ReadSceneTable(engine::Resources::Read("LogicData/Scene.xml").value())) {
    for (const auto& [ui, path] : scene.uiList) {
      EXPECT_TRUE(engine::HasBlueprint(path.substr(path.find('/') + 1))) << path;
      inGallery.insert(std::to_string(static_cast<int>(ui)));
    }
  }
  const std::string numbers = engine::ReadFile(ProjectPath("src/ui/UIType.h")).value();
  const std::regex number(R"((k\w+) = (\d+),)");
  for (std::sregex_iterator found(numbers.begin(), numbers.end(), number), end; found != end; ++found) {
    EXPECT_NE(inGallery.contains(found->str(2)), withoutScreen.contains(found->str(2))) << found->str(1);
  }
}

TEST_F(Blueprints, AWrongNameIsReportedWithFileAndLine) {
  const std::pair<std::string, std::string> cases[] = {
      {"<text key='mn_character_skill_growz'/>", "text key mn_character_skill_growz"},
      {"<node tooltip='ui_mian_03'/>", "text key ui_mian_03"},
      {"<image sprite='arow-rigt'/>", "picture arow-rigt"},
      {"<burst picture='stra'/>", "picture stra"},
      {"<image style='badge' notice='QuikAuto'/>", "notice QuikAuto"},
      {"<use blueprint='HubCard' title='ui_mian_03'/>", "text key ui_mian_03"},
      {"<use blueprint='HubCard' figure='pokets'/>", "portrait pokets"},
      {"<use blueprint='HubCard' leads='Bountie'/>", "entry Bountie"},
      {"<template id='m_row'><image sprite='arow-rigt'/></template>", "picture arow-rigt"},
  };
  int count = 0;
  for (const auto& [element, error] : cases) {
    const std::string name = Format("WrongName{0}", ++count);
    Write(name, "<node>\n" + element + "</node>");
    EXPECT_THAT(engine::CheckBlueprint(name), HasSubstr(name + ".xml:2: unknown " + error));
  }
}

// No test plays every refusal, so the keys that stand literally in the usual calls are looked up here.
TEST_F(Blueprints, TheTextKeysInTheCodeExist) {
  const std::regex call(R"re((?:Texts\(\)\.GetString|\bRefuse|ShowToastMessage|ConfirmSpend)\("(\w+)"[,)])re");
  for (const auto& entry : std::filesystem::recursive_directory_iterator(ProjectPath("src"))) {
    if (entry.path().extension() != ".cpp") continue;
    std::istringstream source(engine::ReadFile(entry.path()).value());
    int number = 0;
    for (std::string line; std::getline(source, line);) {
      ++number;
      if (line.find("(\"") == std::string::npos) continue;  // much quicker than the expression
      for (std::sregex_iterator found(line.begin(), line.end(), call), end; found != end; ++found) {
        if (Texts().HasString(found->str(1))) continue;
        ADD_FAILURE_AT(entry.path().c_str(), number) << "unknown text key " << found->str(1);
      }
    }
  }
}

using Mistakes = GameTest;

TEST_F(Mistakes, AnUnknownTextKeyReachesTheFixture) {
  Start();
  EXPECT_EQ(Texts().GetString("ui_mian_03"), "String Bag Key Not Found");
  EXPECT_THAT(mistakes.Take(), ElementsAre(HasSubstr("ui_mian_03")));
}

}  // namespace
