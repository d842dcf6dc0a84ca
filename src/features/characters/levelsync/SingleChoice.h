#pragma once

#include "ui/lists/PooledList.h"
#include "ui/widgets/UICharacterSelectItem.h"

namespace game {

// Marks the entry of this character and takes the mark off all others. With an empty character none is marked.
inline void CheckOnly(PooledList<UICharacterCheckItem>& grid, const Ref<TempCharacterInfo>& character) {
  for (const auto& entry : grid.Entries()) entry->IsCheck = entry->TempCharacterInfo == character;
  grid.ForEachShown([](UICharacterCheckItem& item, const auto&) { item.UpdateCheck(); });
}

}  // namespace game
