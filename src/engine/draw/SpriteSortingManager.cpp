/*
 * Gives the sprites of stacked objects consecutive orders, so that later objects lie in front.
 * Both pushes get the object's entry from TakeEntry(), insert it at their end of the list and
 * renumber everything; Pop() writes the remembered orders back. These are read from the nodes only
 * when an object enters the stack, since renumbering overwrites them there.
 */
#include "engine/draw/SpriteSortingManager.h"

#include <algorithm>
#include <optional>

namespace engine {
namespace {

void SetOrder(const Weak<Node>& sprite, int order) {
  // The node may be gone, or have lost its sort key, since it was remembered.
  if (sprite && sprite->Sorting()) sprite->SetSorting({sprite->Sorting()->In, order});
}

}  // namespace

void SpriteSortingManager::PushFront(Node& object, SortingType sortingType) {
  // Taken before begin() is asked for, because TakeEntry() may erase from the list and make
  // iterators invalid.
  Entry entry = TakeEntry(object, sortingType);
  m_list.insert(m_list.begin(), std::move(entry));
  Renumber();
}

void SpriteSortingManager::PushEnd(Node& object, SortingType sortingType) {
  m_list.push_back(TakeEntry(object, sortingType));
  Renumber();
}

void SpriteSortingManager::Pop(const Node& object) {
  const auto entry = Find(object);
  if (entry == m_list.end()) return;
  for (const Sprite& sprite : entry->Sprites) SetOrder(sprite.Of, sprite.OwnOrder);
  m_list.erase(entry);
}

auto SpriteSortingManager::Find(const Node& object) -> std::vector<Entry>::iterator {
  return std::ranges::find_if(m_list, [&object](const Entry& entry) { return entry.Object == &object; });
}

// The entry of an object. One that is on the stack already keeps what was remembered at its first push.
SpriteSortingManager::Entry SpriteSortingManager::TakeEntry(Node& object, SortingType sortingType) {
  Entry entry{object, {}, sortingType};
  if (const auto known = Find(object); known != m_list.end()) {
    entry.Sprites = std::move(known->Sprites);
    m_list.erase(known);
  } else {
    FindSprites(object, entry.Sprites);
  }
  return entry;
}

void SpriteSortingManager::FindSprites(Node& node, std::vector<Sprite>& sprites) {
  if (const SortKey* key = node.Sorting()) sprites.push_back({node, key->Order});
  for (const auto& child : node.Children()) FindSprites(*child, sprites);
}

auto SpriteSortingManager::InDrawOrder(const Entry& entry) -> std::vector<Sprite> {
  std::vector<Sprite> sprites = entry.Sprites;
  // Sprites with equal orders stay in the order of the tree.
  if (entry.Type == SortingType::kSpriteOrder) std::ranges::stable_sort(sprites, {}, &Sprite::OwnOrder);
  return sprites;
}

// Numbers all sprites anew, beginning at the own order of the lowest sprite of the stack.
void SpriteSortingManager::Renumber() {
  std::erase_if(m_list, [](const Entry& entry) { return !entry.Object; });
  std::optional<int> order;
  for (const Entry& entry : m_list) {
    for (const Sprite& sprite : InDrawOrder(entry)) {
      // Own orders 5, 9 and 2, in this drawing order, become 5, 6 and 7.
      order = order ? *order + 1 : sprite.OwnOrder;
      SetOrder(sprite.Of, *order);
    }
  }
}

}  // namespace engine
