#pragma once

#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Ease.h"

namespace pugi {
class xml_node;
}

namespace engine {

struct BlueprintFile;

// What a file says about movement, shared by all copies of a blueprint. Values are relative to how the blueprint has
// the node: x, y, rotation, width and height are added to it, scale and alpha multiplied.
//
//   <animation default="Open">
//     <state name="Open" time="0.2" next="Idle" end="OnOpenEnd">
//       <key prop="scale" ease="out-back" from="0.85" to="1"/>              over the whole state
//       <key node="m_arm" prop="rotation" at="0.12" to="-110"/>             moment by moment
//       <call at="0.1" do="OnHit"/>
//     </state>
//     <state name="Idle" time="1" end="loop">...
//
// end: "hold" (as without it), "loop", "hide", or a handler of the class around it.
class Animation {
 public:
  enum class Property { kX, kY, kScale, kScaleX, kScaleY, kRotation, kAlpha, kWidth, kHeight, kColor, kShown };
  enum class End { kHold, kLoop, kHide };
  using Value = std::array<float, 4>;

  // One property of one node that some state moves.
  struct Channel {
    std::size_t Target = 0;
    Property What = Property::kX;
  };
  struct Key {
    float At = 0;
    Value To{};
    Ease How = Ease::kLinear;  // how the value moves from the key before to this one
  };
  struct Track {
    std::size_t Channel = 0;
    std::vector<Key> Keys;  // by time; before the first key the value comes from where the state found it
  };
  struct Call {
    float At = 0;
    std::size_t Handler = 0;
  };
  struct State {
    std::string Name;
    float Time = 0;
    End AtEnd = End::kHold;
    std::string Next;
    std::vector<Track> Tracks;
    std::vector<Call> Calls;  // by time; the call at the state's end is the last
  };

  const State* Find(std::string_view name) const;

  std::string Default;
  std::vector<State> States;
  std::vector<Channel> Channels;
  std::vector<std::string> Targets{""};  // ids of the animated nodes; the first is the node with the animation itself
  std::vector<std::string> Handlers;
};

// Reads the animation in an element. Throws DataError with everything that is wrong, a line each.
std::shared_ptr<const Animation> ParseAnimation(const BlueprintFile& file, const pugi::xml_node& element);

}  // namespace engine
