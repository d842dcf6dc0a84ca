#pragma once

#include <functional>

#include "core/List.h"
#include "core/Ref.h"
#include "engine/Weak.h"
#include "engine/controls/Label.h"
#include "protocol/core/Records.h"
#include "ui/Routes.h"
#include "ui/UIBase.h"
#include "ui/widgets/UIRewardGridController.h"

namespace game {

// The account has reached a new level, perhaps several. What that gave waits in Player().LevelUpRewards, one entry a
// level, until the player comes to rest: then whoever sees IsLevelUp() opens this screen.
class UIAccountLevelup : public Screen<UIType::kAccountLevelup> {
 public:
  void Bind(engine::Binder& b) override;
  void Initialize() override;
  void Close() override;
  bool OnBackPressed() override;

  bool IsLevelUp() const;
  // Runs once, when it closes.
  void SetEndFunction(std::function<void()> endFunc) { m_endFunc = std::move(endFunc); }

 private:
  void OnOpen() override;
  void Show(const LevelUpRoute& route) { SetEndFunction(route.Then); }
  void OnClickClose();

  engine::Weak<engine::Label> m_textLevel;
  UIRewardGridController m_uiRewardGridController;
  std::function<void()> m_endFunc;
};

}  // namespace game
