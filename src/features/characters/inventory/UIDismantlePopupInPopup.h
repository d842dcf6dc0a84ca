#pragma once

#include "protocol/core/Option.h"
#include "ui/kit/Kit.h"

namespace game {

// One switch for each grade of equipment that the server is to dismantle as soon as it is won. Switch i is for grade
// i + 1. The server keeps the switches among the account's options.
class UIDismantlePopupInPopup : public UIPopupInPopup {
 public:
  void Bind(Binder& b) override;
  void Open() override;
  // Every way out saves the changed switches first. The panel closes when the server has agreed.
  void Close() override;

 private:
  void OnClickToggle(int index);
  List<protocol::OptionInfo> ChangedOptions() const;

  List<Weak<Node>> m_toggleOns;
  List<Weak<Label>> m_textGrades;
};

}  // namespace game
