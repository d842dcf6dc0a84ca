#pragma once

#include "app/GameTest.h"
#include "core/Clock.h"
#include "core/Records.h"
#include "engine/FrameLoop.h"
#include "ui/UIManager.h"

// The main scene of a player who has the missions, the passes, the events and the mail in the side menu.
class RewardsTest : public GameTest {
 protected:
  using Login = protocol::UserLoginResultMessage;

  static constexpr const char* kMissionDot = "m_buttons[1]/m_uiNotices[0]";
  static constexpr const char* kEventDot = "m_leftTapNotices[0]";
  static constexpr const char* kPassDot = "m_leftTapNotices[1]";
  static constexpr const char* kMailDot = "m_rightTapNotices[0]";

  void Arrive(int lastClearedStage = 10201) {
    Start();
    ReachMainScene([=](Login& player) {
      player.LastClearedStage = lastClearedStage;
      for (const auto& character : player.CharacterInfos) character->Level = 30;
    });
  }
  // Missions and attendances exist only after the first login, so the account is changed between two logins.
  void ArriveWith(const std::function<void(Login&)>& change) {
    Arrive();
    ChangeAccount(change);
    LogInAgain();
  }
  void LogInAgain() {
    GameTest::LogInAgain();
    TakeRequests();
  }
  // Scrolls the list in the middle of the screen to its end.
  void ScrollDown() {
    person->TurnWheel({}, -50);
    person->Wait(0.5f);
  }
  // Until they have reached the track and its bar has grown.
  void WaitForPoints() { person->Wait(1.7f); }
  template <class T>
  std::size_t CountShown() const {
    const auto all = engine::Frames().Root().GetAllBelow<T>();
    return static_cast<std::size_t>(std::ranges::count_if(all, [](const T* one) { return one->IsVisible(); }));
  }
};
