#pragma once

#include <string>
#include <string_view>

#include "engine/Component.h"

namespace engine {

// Dresses a figure: one skeleton for all, and a set of pictures for each.
//
//   <node parts="tamsin" anim="person"> <image id="head" part="head" pos="0 60"/> ... </node>
//
// shows the picture "tamsin/head" with its pivot on that place. What the set lacks is not shown.
class Parts : public Component {
 public:
  void Read(Attributes& in) override;
  void OnCreate() override;
  void Wear(std::string_view set);

 private:
  std::string m_set;
};

}  // namespace engine
