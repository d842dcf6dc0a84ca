/*
 * Checks that Instance never creates, that a repeated Create returns the living object without
 * initializing it again, and that Destroy allows a fresh start.
 */
#include "core/Singleton.h"

#include <gtest/gtest.h>

using namespace game;

namespace {

// Lives outside the class, so the count survives Destroy.
int s_initialized = 0;

class Manager : public TMonoSingleton<Manager> {
  void Initialize() override { ++s_initialized; }
};

TEST(TMonoSingleton, IsSetUpOnceInItsLife) {
  EXPECT_FALSE(Manager::Instance());
  Manager& first = Manager::Create();
  EXPECT_EQ(&Manager::Create(), &first);
  EXPECT_EQ(s_initialized, 1);
  Manager::Destroy();
  EXPECT_FALSE(Manager::Instance());
  Manager::Create();
  EXPECT_EQ(s_initialized, 2);
  Manager::Destroy();
}

}  // namespace
