#pragma once

#include <functional>

#include "ui/kit/Kit.h"

namespace game {

// A row of tabs, one for each party of a stage or an arena match. Parties count from 0.
class UIPartyStageToggleBack : public Component {
 public:
  static constexpr int kPartyMax = 5;

  void Bind(Binder& b) override;

  // Shows that many tabs, all of them usable. Which one is chosen does not change.
  void Initialize(int partyCount, std::function<void(int party)> onToggleAction);
  // Chooses a tab as a tap does, with the action and the sound. A disabled tab refuses.
  void OnClickToggle(int index);
  // Only marks a tab as the chosen one.
  void OnToggleObject(int index) { ShowOnly(m_toggleOns, index); }
  // Marks the tab of a party that has won. It takes no tap until the next Initialize().
  void Disable(int index) { m_disableGos[static_cast<std::size_t>(index)]->Show(); }

  void ActiveNoticeIcons(int index, bool active) { m_NoticeIcons[static_cast<std::size_t>(index)]->SetActive(active); }
  void TurnOffAllNotices();

 private:
  List<Weak<Node>> m_toggleOffs;  // the tabs themselves; the other three lie on them
  List<Weak<Node>> m_toggleOns;
  List<Weak<Node>> m_NoticeIcons;
  List<Weak<Node>> m_disableGos;
  std::function<void(int party)> m_onToggleAction;
};

}  // namespace game
