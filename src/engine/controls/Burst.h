#pragma once

#include "engine/controls/Visual.h"
#include "engine/draw/Pictures.h"

namespace engine {

// Pictures that fly apart from the middle of the node and fade: sparks, coins, petals. Begins anew at each show.
//
//   <burst picture="star" tint="#FFD040" count="12" distance="160" size="30 30" time="0.7" fall="200"/>
class Burst : public Visual {
 public:
  void Read(Attributes& in) override;
  void OnShow(bool /*first*/) override { m_age = 0; }
  void OnUpdate(float seconds) override { m_age += seconds; }
  void OnDraw(Painter& painter) override;

 private:
  Picture m_picture;
  int m_count = 12;
  float m_distance = 150;  // units that the fastest pictures fly
  float m_time = 0.6f;
  float m_fall = 0;  // units that the pictures drop meanwhile
  float m_age = 0;
};

}  // namespace engine
