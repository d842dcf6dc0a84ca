#pragma once

#include <array>

#include "core/List.h"
#include "core/Signal.h"
#include "engine/controls/Image.h"
#include "engine/controls/Label.h"
#include "engine/controls/Slider.h"
#include "player/ClientDataManager.h"
#include "ui/UIBase.h"

namespace game {

class EntryButton;
class UICurrency;
class UINoticeBase;

// The frame of the main scene, over whichever home screen is open: who the player is above, the five tabs below.
class UIMain : public Screen<UIType::kMain> {
 public:
  void Bind(engine::Binder& b) override;
  void OnShow(bool first) override;
  void OnHide() override;
  bool OnBackPressed() override;

  static BottomToggleType TabOf(UIType home);  // the campaign's for any other screen

  // As a tap on a tab.
  void OnClickBottomToggle(BottomToggleType tab);
  void OnClickProfile();
  void OnClickOption();
  // Marks the tab of a home screen that has been opened in another way.
  void SetCurrentBottom(BottomToggleType tab);
  // Off while a home screen shows something of its own there.
  void SetActiveTopBar(bool isActive) { m_topGo->SetActive(isActive); }
  void UpdateTopBar();
  void UpdateCombatpower();
  void UpdateNotice(BottomToggleType tab);

 protected:
  void OnOpen() override;

 private:
  static void GreetAfterBattle();

  engine::Weak<engine::Node> m_topGo;
  engine::Weak<engine::Label> m_textLevel;
  engine::Weak<engine::Label> m_textID;
  engine::Weak<engine::Gauge> m_accountExpBar;
  engine::Weak<engine::Label> m_textTotalPower;
  engine::Weak<engine::Image> m_profileImage;
  engine::Weak<UICurrency> m_currency;
  List<engine::Weak<EntryButton>> m_toggles;
  List<engine::Weak<UINoticeBase>> UINotices;
  BottomToggleType m_currentBottomToggleType = BottomToggleType::kCharacter;
  std::array<Connection, 3> m_changes;
};

}  // namespace game
