#pragma once

#include <functional>

#include "protocol/core/Records.h"
#include "ui/kit/Kit.h"
#include "ui/routes/RewardRoutes.h"
#include "ui/widgets/UIRewardGridController.h"

namespace game {

class UIBattlePlace;

// Shows the account's new levels, one or several. Their rewards wait in Player().LevelUpRewards, one entry a level,
// until the player closes this screen.
class UIAccountLevelup : public Screen<UIType::kAccountLevelup> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;
  void Close() override;
  bool OnBackPressed() override;

  bool IsLevelUp() const;
  // Runs once, when it closes.
  void SetEndFunction(std::function<void()> endFunc) { m_endFunc = std::move(endFunc); }

 private:
  void OnOpen() override;
  void Show(const LevelUpRoute& route) { SetEndFunction(route.Then); }
  // Shows the new level and then the rewards, one by one.
  Task Celebrate();
  // A tap shortens the show; the next one closes the screen.
  void OnClickScreen();
  void OnClickClose();

  Weak<UIBattlePlace> m_place;
  Weak<Label> m_textLevel;
  UIRewardGridController m_uiRewardGridController;
  TaskHandle m_celebration;
  std::function<void()> m_endFunc;
};

}  // namespace game
