#pragma once

#include "app/GameTest.h"
#include "support/LogLines.h"

// The whole game, and what it tells the phone's services.
class ServicesTest : public GameTest {
 protected:
  ~ServicesTest() override { Stop(); }

  // An empty answer leaves it to the panel.
  static void Script(const std::string& service, const std::string& answers) {
    engine::Settings::Set("standin." + service, answers);
  }
  void StartUpToTheTerms() {
    Start();
    person->WaitFor("UITermPopup", 30);
    person->Wait(0.5f);
  }

  LogLines log;
};
