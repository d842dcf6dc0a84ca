#pragma once

#include <vector>

#include "core/Singleton.h"
#include "engine/Node.h"
#include "engine/Weak.h"

namespace engine {

// A stack of objects that are drawn in the order of the stack, the last one in front. The sprites of an object are the
// nodes in its branch that have a sort key. They get new orders, one after another, and keep their layers.
class SpriteSortingManager : public game::TMonoSingleton<SpriteSortingManager> {
 public:
  // How the sprites of one object follow each other: by their own orders, or by depth. Nodes have no depth, so kZ
  // keeps the order of the tree.
  enum class SortingType { kSpriteOrder = 0, kZ = 1 };

  // Puts an object, or moves it, to the bottom of the stack, behind all others.
  void PushFront(Node& object, SortingType sortingType);
  // Puts an object, or moves it, to the top of the stack, in front of all others.
  void PushEnd(Node& object, SortingType sortingType);
  // Gives its sprites their own orders back. The other objects keep the orders that they have.
  void Pop(const Node& object);

 private:
  struct Sprite {
    Weak<Node> Of;
    int OwnOrder = 0;  // before the object was first pushed
  };
  struct Entry {
    Weak<Node> Object;
    std::vector<Sprite> Sprites;  // in the order of the tree
    SortingType Type = SortingType::kSpriteOrder;
  };

  static void FindSprites(Node& node, std::vector<Sprite>& sprites);
  static std::vector<Sprite> InDrawOrder(const Entry& entry);
  std::vector<Entry>::iterator Find(const Node& object);
  Entry TakeEntry(Node& object, SortingType sortingType);
  void Renumber();

  std::vector<Entry> m_list;
};

}  // namespace engine
