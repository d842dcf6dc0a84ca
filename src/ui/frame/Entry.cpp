#include "ui/frame/Entry.h"

#include "ui/UIManager.h"

namespace game {

bool Entry::MayEnter() const { return IsOpen() || Gated(Gate); }

void Entry::Open() const {
  const auto open = [leads = Leads] { Ui().Open(leads); };
  Before ? Before(open) : open();
}

}  // namespace game
