#pragma once

#include <vector>

#include "engine/controls/Control.h"
#include "engine/look/Attributes.h"

namespace engine {

// On or off. Shows one of two nodes, if it has them.
//
//   <toggle on="true" change="OnSound" shown-on="m_on" shown-off="m_off"> ... </toggle>
//
// Inside an element with group="true" exactly one is always on: turning on another one turns it off.
class Toggle : public Control {
 public:
  void Read(Attributes& in) override;
  void OnCreate() override;

  bool IsOn() const { return m_on; }
  // Tells the listener when the state changes by it.
  void Set(bool on) { Change(on, true); }
  void SetSilently(bool on) { Change(on, false); }

  Listener<bool> OnChange;

 protected:
  void OnClicked() override;

 private:
  friend class ToggleGroup;
  void Change(bool on, bool tells);
  void ShowState();

  bool m_on = false;
  Weak<Node> m_shownOn;
  Weak<Node> m_shownOff;
};

class ToggleGroup : public Component {
 public:
  void Read(Attributes& in) override;
  void OnCreate() override;
  Checked<Toggle> Current() const;

 private:
  friend class Toggle;
  std::vector<Toggle*> Toggles() const;
  void TurnOffOthers(const Toggle& chosen, bool tells);
};

}  // namespace engine
