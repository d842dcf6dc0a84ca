#include "app/GameTest.h"

namespace {

TEST_F(GameTest, ANewPlayerReachesTheMainSceneAndIsKnownAtTheNextStart) {
  Start();
  person->Wait(0.6f);
  Look("1-logo");
  person->WaitFor("UITermPopup", 30);
  person->Wait(0.5f);
  Look("2-terms");
  AgreeToTerms();
  Look("3-platforms");
  person->Tap("Play as a guest");
  Look("4-guest");
  person->Tap("OK");
  person->WaitFor("m_touchFirstLoginScreen");
  person->Wait(0.5f);
  Look("5-first-login");
  person->Tap("m_touchFirstLoginScreen");
  WaitForMainScene();
  Look("6-main");

  Start();
  person->WaitFor("m_touchScreen", 30);
  person->Wait(0.5f);
  Look("7-second-start");
  person->Tap("m_touchScreen");
  WaitForMainScene();
}

}  // namespace
