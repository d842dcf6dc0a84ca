#pragma once

#include <functional>

#include "core/Row.h"
#include "ui/kit/Kit.h"

namespace game {

struct InstanceStageData;

// One slot on the dungeon's map: a battle with its number, a camp or a chest. Only the current slot takes taps.
class InstanceStageIcon : public Component {
 public:
  enum class IconState { Disable = 0, Enable = 1, Current = 2 };  // locked, done, next to play

  void Bind(Binder& b) override;
  void Setup(Row<InstanceStageData> data, int stageNum, bool isLast);
  // Plants the flag that marks a camp or a chest as done.
  void OnFlagAnimation();

  std::function<void(const InstanceStageData&)> Clicked;

 private:
  IconState State() const;
  void ShowCampOrChest(bool isLast);
  void OnClickIcon() { Clicked(*m_data); }

  List<Weak<Node>> m_stageGos;     // by IconState
  List<Weak<Animator>> m_iconGos;  // a camp, a chest, and the last chest
  Weak<Label> m_textStage;
  Weak<Animator> m_flagAnimator;
  Row<InstanceStageData> m_data;
};

}  // namespace game
