#pragma once

#include <gmock/gmock.h>

#include <fstream>
#include <string>
#include <string_view>
#include <vector>

#include "engine/FrameLoop.h"
#include "engine/Person.h"
#include "engine/look/Binder.h"
#include "engine/look/Blueprint.h"
#include "support/TempFolder.h"

// A screen that writes down what it was told: click="Say hello", change="SayValue".
class Story : public engine::Component {
 public:
  void Bind(engine::Binder& b) override {
    b.On("Say", &Story::Say).On("SayOn", &Story::SayOn).On("SayValue", &Story::SayValue);
    b.On("SayText", &Story::SayText).On("Break", &Story::Break).On("Leave", &Story::Leave);
  }
  std::vector<std::string> Take() { return std::exchange(m_told, {}); }

  void Say(const std::string& what) { m_told.push_back(what); }

 private:
  void SayOn(bool on) { Say(on ? "on" : "off"); }
  void SayValue(float value) { Say(std::to_string(std::lround(value * 100)) + "%"); }
  void SayText(const std::string& text) { Say('"' + text + '"'); }
  void Break() { throw std::runtime_error("a broken button"); }
  void Leave() { Destroy(); }

  std::vector<std::string> m_told;
};

// Lays a page in front of a person. The texts in it are all that a test needs to know.
class TableTest : public ::testing::Test {
 protected:
  // What stands in the file, inside an element as large as the screen.
  Story& Lay(std::string_view content) {
    static int s_pages = 0;
    const std::string name = "TestPage" + std::to_string(++s_pages);
    std::ofstream(m_folder.Path() / (name + ".xml")) << "<node class='Story' fill='parent'>" << content << "</node>";
    engine::AddBlueprintFolder(m_folder.Path());
    Story& story = engine::Blueprint<Story>::Load(name).Spawn(engine::Frames().Root());
    person.NextFrame();
    return story;
  }
  template <class T>
  T& Get(std::string_view what) {
    return *person.Find(what).Get<T>();
  }

  TempFolder m_folder;
  engine::Person person;
};
