#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

#include "core/Error.h"
#include "core/List.h"
#include "engine/Weak.h"
#include "ui/lists/ListView.h"

namespace game {

// A list of any length, as a field of the screen that it stands in. An item is a class with one function that draws one
// entry; the list holds the entries.
//
//   class UIFriendItem : public engine::Component { public: void Setup(const Ref<PlayerInfo>& player); ... };
//
//   PooledList<UIFriendItem> m_friends;                       // <list id="m_friends" item="UIFriendItem" .../>
//   b("m_friends", m_friends);
//   m_friends.WhenMade([this](UIFriendItem& item) { item.OnClickSend = ...; });
//   m_friends.Initialize(Player().FriendPlayerInfos);
template <class Item>
class PooledList : public engine::Weak<ListView> {
  template <class Owner, class Argument>  // the owner may be a base class of the item
  static std::remove_cvref_t<Argument> DataOf(void (Owner::*)(Argument));

 public:
  using Data = decltype(DataOf(&Item::Setup));

  // Shows another list, from its start.
  void Initialize(List<Data> entries) {
    SetData(std::move(entries));
    (*this)->ScrollToStart();
  }
  // Shows the same list with changes: it keeps its position.
  void SetData(List<Data> entries) {
    m_held->Entries = std::move(entries);
    Refresh();
  }
  const List<Data>& Entries() const { return m_held->Entries; }

  void Add(Data entry) { Insert(Count(), std::move(entry)); }
  void Insert(int index, Data entry) {
    if (index != Count()) CheckIndex(index);
    m_held->Entries.insert(m_held->Entries.begin() + index, std::move(entry));
    Refresh();
  }
  void Remove(const Data& entry) {
    const int index = m_held->Entries.IndexOf(entry);
    if (index >= 0) RemoveAt(index);
  }
  void RemoveAt(int index) {
    CheckIndex(index);
    m_held->Entries.erase(m_held->Entries.begin() + index);
    Refresh();
  }
  void Clear() { SetData({}); }

  // Draws the visible entries anew, after their records have changed.
  void Refresh() {
    (*this)->SetSource({[held = m_held] { return static_cast<int>(held->Entries.size()); },
                        [held = m_held](engine::Node& item) {
                          if (held->Made) held->Made(*item.Get<Item>());
                        },
                        [held = m_held](engine::Node& item, int index) {
                          item.Get<Item>()->Setup(held->Entries[static_cast<std::size_t>(index)]);
                        }});
    (*this)->Refresh();
  }

  // Calls `made` once for each item that is made. The screen sets the item's callbacks there.
  void WhenMade(std::function<void(Item&)> made) { m_held->Made = std::move(made); }
  void ForEachShown(const std::function<void(Item&, const Data&)>& f) const {
    for (int i = (*this)->Begin(); i < (*this)->End(); ++i) {
      f(*(*this)->ItemAt(i)->template Get<Item>(), m_held->Entries[static_cast<std::size_t>(i)]);
    }
  }
  int Count() const { return static_cast<int>(m_held->Entries.size()); }

 private:
  struct Held {
    List<Data> Entries;
    std::function<void(Item&)> Made;
  };

  void CheckIndex(int index) const {
    if (index < 0 || index >= Count()) ThrowOutOfRange(static_cast<std::size_t>(index), m_held->Entries.size());
  }

  // shared with the list view, which may outlive the screen
  std::shared_ptr<Held> m_held = std::make_shared<Held>();
};

}  // namespace game
