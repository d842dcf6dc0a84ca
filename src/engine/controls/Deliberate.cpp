/*
 * Reads the attribute deliberate, which may only be true: the value false is reported through
 * Fail(), since leaving the attribute out says the same.
 */
#include "engine/controls/Deliberate.h"

#include "engine/look/Attributes.h"
#include "engine/look/Blueprint.h"

namespace engine {

namespace {
const RegisterTrait<Deliberate> kDeliberate("deliberate");
}  // namespace

void Deliberate::Read(Attributes& in) {
  bool isDeliberate = true;
  in("deliberate", isDeliberate);
  if (!isDeliberate) in.Fail("an element that takes quick taps has no attribute deliberate");
}

}  // namespace engine
