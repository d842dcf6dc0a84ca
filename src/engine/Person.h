#pragma once

#include <filesystem>
#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "core/DateTime.h"
#include "engine/Guard.h"
#include "engine/Node.h"
#include "engine/Screen.h"

namespace engine {

// What a person could not do: the thing is hidden, off the screen, or something else lies on it.
class PersonError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// A player for tests. Starts an engine of its own without display and sound, with a clock that stands still, and plays
// by real input events, frame after frame:
//
//   Person person;
//   ... open the first screen
//   person.Tap("UIMain/m_shopButton");   // the end of a node's path
//   person.Tap("Buy");                   // or the text that it shows
//   person.WaitFor("Thank you!");
//   person.Shot("/tmp/shop.png");
//
// An error that the engine caught meanwhile comes out of the next frame as a PersonError, so that catching hides
// nothing; one that comes too late for that, while all is taken down, ends the program.
class Person {
 public:
  explicit Person(const ScreenSetup& screen = {}, game::DateTime now = game::DateTime::From(2024, 3, 5, 12));
  Person(const Person&) = delete;
  Person& operator=(const Person&) = delete;
  ~Person();

  // --- the finger
  void Tap(std::string_view what);
  void TapAt(Vec2 place);
  void Hold(std::string_view what, float seconds);
  void Drag(Vec2 from, Vec2 to, float seconds = 0.3f);
  void DragOnto(std::string_view what, std::string_view onto);
  void Press(Vec2 place);
  void Slide(Vec2 to, float seconds = 0.3f);
  void Release();
  // Steps away from the person count upwards.
  void TurnWheel(Vec2 place, int steps);

  // --- the keyboard
  void Type(std::string_view letters);
  // Letters that are still being put together: Compose("ㅎ"), Compose("하"), Compose("한"), then Type("한").
  void Compose(std::string_view letters);
  void PressKey(int key);  // SDLK_...
  void HoldKey(int key, float seconds);
  void Back();

  // --- time
  void Wait(float seconds);
  void NextFrame();
  // Until it is so, or until it is seen; gives up after so many seconds of the game.
  void WaitFor(const std::function<bool()>& condition, float seconds = 10);
  void WaitFor(std::string_view what, float seconds = 10);

  // --- the eyes
  bool Sees(std::string_view what) const;
  // A visible node by the end of its path or by its text. Throws PersonError when there is none.
  Node& Find(std::string_view what) const;
  void Shot(const std::filesystem::path& file);

 private:
  Node* Look(std::string_view what) const;
  // A place where a finger would touch it.
  Vec2 Reach(std::string_view what) const;
  void Push(unsigned type, Vec2 place);

  std::vector<std::string> m_errors;
  CaughtListener m_listenerBefore;
  Vec2 m_finger;
};

}  // namespace engine
