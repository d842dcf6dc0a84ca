#pragma once

#include "engine/Component.h"

namespace engine {

// Marks a branch that no row of quick taps reaches, however long it goes on, unless it began there (TapRow.h). It is
// for what costs something, changes something without a word, or leads away.
//
//   <button click="OnClickBuy" deliberate="true"/>
class Deliberate : public Component {
 public:
  void Read(Attributes& in) override;

  bool NeedsRest = true;  // off while there is nothing to decide: then it is spared like any news, for a while
};

}  // namespace engine
