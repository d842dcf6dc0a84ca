#pragma once

#include "engine/Component.h"

namespace engine {

// Marks a branch that quick taps never reach, however long they go on, unless they began there, or beside it on no
// control, and nothing has opened since (Input::Spare). It is for what costs something, changes something without a
// word, or leads away.
//
//   <button click="OnClickBuy" deliberate="true"/>
class Deliberate : public Component {
 public:
  void Read(Attributes& in) override;

  bool NeedsRest = true;  // off while there is nothing to decide: then it is spared like any news, for a while
};

}  // namespace engine
