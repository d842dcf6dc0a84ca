#pragma once

#include <gtest/gtest.h>

#include <fstream>
#include <string>
#include <string_view>
#include <vector>

#include "engine/FrameLoop.h"
#include "engine/Guard.h"
#include "engine/look/Blueprint.h"
#include "support/TempFolder.h"

// A tree of its own for each test, without a screen; frames of 1/60 s are stepped by hand. An error that the engine
// caught fails the test, unless the test took it.
class EngineTest : public ::testing::Test {
 protected:
  EngineTest() {
    engine::FrameLoop::Destroy();
    m_before = engine::SetCaughtListener([this](std::string_view error) { m_errors.emplace_back(error); });
  }
  ~EngineTest() override {
    engine::FrameLoop::Destroy();
    engine::SetCaughtListener(m_before);
    for (const std::string& error : m_errors) ADD_FAILURE() << "caught: " << error;
  }

  static engine::Node& Root() { return engine::Frames().Root(); }
  static void Step(int frames = 1) {
    for (int i = 0; i < frames; ++i) engine::Frames().Step(1.0f / 60);
  }
  std::vector<std::string> TakeErrors() { return std::exchange(m_errors, {}); }

 private:
  engine::CaughtListener m_before;
  std::vector<std::string> m_errors;
};
