#pragma once

#include <array>

#include "core/Signal.h"
#include "player/ClientDataManager.h"
#include "ui/kit/Kit.h"

namespace game {

class EntryButton;
class UICurrency;
class UINoticeBase;

// The frame of the main scene, which lies over whichever home screen is open: the player's profile above, the five tabs
// below.
class UIMain : public Screen<UIType::kMain> {
 public:
  void Bind(Binder& b) override;
  void OnShow(bool first) override;
  void OnHide() override;
  bool OnBackPressed() override;

  static BottomToggleType TabOf(UIType home);  // the campaign's for any other screen

  // Acts like a tap on a tab.
  void OnClickBottomToggle(BottomToggleType tab);
  void OnClickProfile();
  void OnClickOption();
  // Marks the tab of a home screen that has been opened in another way.
  void SetCurrentBottom(BottomToggleType tab);
  // A home screen that shows something of its own there turns the bar off.
  void SetActiveTopBar(bool isActive) { m_topGo->SetActive(isActive); }
  void UpdateTopBar();
  void UpdateCombatpower();
  void UpdateNotice(BottomToggleType tab);

 protected:
  void OnOpen() override;

 private:
  static void GreetAfterBattle();

  Weak<Node> m_topGo;
  Weak<Label> m_textLevel;
  Weak<Label> m_textID;
  Weak<Gauge> m_accountExpBar;
  Weak<Label> m_textTotalPower;
  Weak<Image> m_profileImage;
  Weak<UICurrency> m_currency;
  List<Weak<EntryButton>> m_toggles;
  List<Weak<UINoticeBase>> m_uiNotices;
  BottomToggleType m_currentBottomToggleType = BottomToggleType::kCharacter;
  std::array<Connection, 3> m_changes;
};

}  // namespace game
