/*
 * Stacks objects in a SpriteSortingManager and reads the orders of their sprites back. The fixture
 * gives the objects known orders, a push renumbers the sprites across the stack, and a pop hands
 * the object its own orders again. The numbers run without gaps from the bottom object upwards.
 */
#include <gmock/gmock.h>

#include "engine/draw/SpriteSortingManager.h"
#include "support/EngineTest.h"

using namespace engine;
using ::testing::ElementsAre;
using enum SpriteSortingManager::SortingType;

namespace {

class SpriteSortingTest : public EngineTest {
 protected:
  static Node& ObjectWith(std::initializer_list<int> orders) {
    Node& object = Root().AddChild("object");
    for (const int order : orders) object.AddChild("sprite").SetSorting({Layer::kCharacter, order});
    return object;
  }
  static std::vector<int> OrdersOf(const Node& object) {
    std::vector<int> orders;
    for (const auto& sprite : object.Children()) orders.push_back(sprite->Sorting()->Order);
    return orders;
  }

  SpriteSortingManager stack;
  Node& three = ObjectWith({30, 10, 20});
  Node& two = ObjectWith({1, 2});
};

TEST_F(SpriteSortingTest, CountsUpFromTheBottomAndGivesOrdersBack) {
  stack.PushEnd(three, kSpriteOrder);
  stack.PushEnd(two, kSpriteOrder);
  // The ranks of 30, 10 and 20 are 2, 0 and 1, counted up from 10, the lowest order in the bottom
  // object; `two` goes on at 13.
  EXPECT_THAT(OrdersOf(three), ElementsAre(12, 10, 11));
  EXPECT_THAT(OrdersOf(two), ElementsAre(13, 14));
  EXPECT_EQ(two.Children()[0]->Sorting()->In, Layer::kCharacter);
  stack.Pop(three);
  // A second pop of the same object must change nothing.
  stack.Pop(three);
  EXPECT_THAT(OrdersOf(three), ElementsAre(30, 10, 20));
  EXPECT_THAT(OrdersOf(two), ElementsAre(13, 14));
}

TEST_F(SpriteSortingTest, AnObjectThatMovesRemembersItsFirstOrders) {
  stack.PushEnd(three, kSpriteOrder);
  stack.PushEnd(two, kSpriteOrder);
  stack.PushFront(two, kSpriteOrder);
  // With only its 13 and 14 in memory, `two` could not begin at 1 here.
  EXPECT_THAT(OrdersOf(two), ElementsAre(1, 2));
  stack.PushEnd(three, kZ);
  EXPECT_THAT(OrdersOf(three), ElementsAre(3, 4, 5));
}

TEST_F(SpriteSortingTest, ObjectsWithoutSpritesAndDestroyedOnesTakeNoNumbers) {
  stack.PushEnd(ObjectWith({}), kSpriteOrder);
  stack.PushEnd(two, kSpriteOrder);
  two.Destroy();
  Step();
  stack.PushEnd(three, kSpriteOrder);
  EXPECT_THAT(OrdersOf(three), ElementsAre(12, 10, 11));
}

}  // namespace
