#pragma once

#include <string>

#include "engine/draw/Pictures.h"

namespace engine {

// A picture of a blueprint's figure, taken in the middle of a movement: its portrait can never differ from it. Painted
// on first use, as sharp as it is shown.
class FigurePicture : public Artwork {
 public:
  struct Setting {
    std::string Frame;   // the blueprint around it, which holds a node "figure"
    std::string Figure;  // the blueprint that is built there; the frame's parts are those of the same name
    std::string State;   // of the figure's animation
    float Moment = 0;    // the share of that state's time
    Vec2 Size;
  };
  // Makes the picture; empty when there is no such figure.
  static Picture Make(const Setting& setting);

  explicit FigurePicture(Setting setting) : m_setting(std::move(setting)) {}
  Vec2 NaturalSize() const override { return m_setting.Size; }
  void Paint(_cairo* target, Vec2 size) const override;

 private:
  Setting m_setting;
};

}  // namespace engine
