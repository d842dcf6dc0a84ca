/*
 * Checks that loaded resources are kept by path until the scene changes, that an empty result is
 * kept too, and that a path cannot change its type.
 */
#include "engine/base/ResourceManager.h"

#include <gtest/gtest.h>

namespace {

class ResourceManagerTest : public ::testing::Test {
 protected:
  // Only "seven" exists.
  template <class T>
  std::shared_ptr<const T> Load(const std::string& path) {
    // The manager calls this loader only for a path it does not know, so reads counts real loads.
    return resources.Load<T>(path, [&] {
      ++reads;
      return path == "seven" ? std::make_shared<T>(7) : nullptr;
    });
  }

  engine::ResourceManager resources;
  int reads = 0;
};

TEST_F(ResourceManagerTest, ReadsAPathOnceEvenIfItHoldsNothing) {
  EXPECT_FALSE(resources.IsLoaded("eight"));
  EXPECT_FALSE(Load<int>("eight"));
  EXPECT_FALSE(Load<float>("eight"));
  EXPECT_TRUE(resources.IsLoaded("eight"));
  const auto seven = Load<int>("seven");
  EXPECT_EQ(Load<int>("seven"), seven);
  EXPECT_EQ(reads, 2);

  resources.ChangeSceneClearResources();
  // The old pointer is still held, so the new object cannot have the same address by chance.
  EXPECT_NE(Load<int>("seven"), seven);
  EXPECT_EQ(*seven, 7);
}

TEST_F(ResourceManagerTest, APathHoldsOneType) {
  Load<int>("seven");
  EXPECT_THROW(Load<float>("seven"), game::DataError);
}

}  // namespace
