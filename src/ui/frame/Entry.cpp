#include "ui/frame/Entry.h"

#include "ui/UIManager.h"

namespace game {

bool Entry::IsOpen() const { return Gate == ContentLimitDataType::kNone || !IsLocked(Gate); }

bool Entry::MayEnter() const { return (IsOpen() || Gated(Gate)) && CanOpen(Leads); }

void Entry::Open() const {
  const auto open = [leads = Leads] { Ui().Open(leads); };
  Before ? Before(open) : open();
}

}  // namespace game
