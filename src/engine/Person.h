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

// Thrown when Person cannot do what a test asks: the node is hidden, off the screen or covered, or a wait timed out.
class PersonError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// A simulated player for tests. It starts the engine without display and sound, and plays by real input events. The
// clock moves only when it steps a frame of 1/60 s:
//
//   Person person;
//   ... open the first screen
//   person.Tap("UIMain/m_shopButton");   // the end of a node's path
//   person.Tap("Buy");                   // or the text that it shows
//   person.WaitFor("Thank you!");
//   person.Shot("/tmp/shop.png");
//
// An error that the engine catches during a frame is thrown again as a PersonError, so that it fails the test. One that
// is caught during the destructor aborts the program.
class Person {
 public:
  explicit Person(const ScreenSetup& screen = {}, game::DateTime now = game::DateTime::From(2024, 3, 5, 12));
  Person(const Person&) = delete;
  Person& operator=(const Person&) = delete;
  ~Person();

  // --- Touches. `what` names a node as in Find(); places are in design units, with the origin in the middle and y up.
  void Tap(std::string_view what);
  void TapAt(Vec2 place);
  void Hold(std::string_view what, float seconds);
  void Drag(Vec2 from, Vec2 to, float seconds = 0.3f);
  void DragOnto(std::string_view what, std::string_view onto);
  void Press(Vec2 place);
  void Slide(Vec2 to, float seconds = 0.3f);
  void Release();
  // In a hurry. Before each of the other touches a person looks at the screen.
  void TapBlindly(Vec2 place);
  void PressBlindly(Vec2 place);
  // Turns the mouse wheel; positive steps scroll up.
  void TurnWheel(Vec2 place, int steps);

  // Enters these letters, as a keyboard does.
  void Type(std::string_view letters);
  // Sends the unfinished text of an input method: Compose("ㅎ"), Compose("하"), Compose("한"), then Type("한").
  void Compose(std::string_view letters);
  void PressKey(int key);  // SDLK_...
  void HoldKey(int key, float seconds);
  void Back();

  // --- Time. These are seconds of the game. They pass at once, except that a frame waits up to 1/60 s of real time for
  // the answer that a server owes.
  void Wait(float seconds);
  void NextFrame();
  // Steps frames until the condition holds or the node is visible. Throws PersonError after `seconds`.
  void WaitFor(const std::function<bool()>& condition, float seconds = 10);
  void WaitFor(std::string_view what, float seconds = 10);

  // --- What is on the screen
  bool Sees(std::string_view what) const;
  // Finds a visible node by the end of its path or by its text. Throws PersonError when there is none.
  Node& Find(std::string_view what) const;
  void Shot(const std::filesystem::path& file);

 private:
  Node* Look(std::string_view what) const;
  // Returns the middle of the node's visible part. Throws PersonError when it is off the screen or covered.
  Vec2 Reach(std::string_view what) const;
  void Push(unsigned type, Vec2 place);

  std::vector<std::string> m_errors;
  CaughtListener m_listenerBefore;
  Vec2 m_finger;
};

}  // namespace engine
