#pragma once

#include "features/characters/strengthen/Strengthening.h"

namespace game {

// How the strengthening tab marks a character. Its list is sorted by these values.
enum class StrengthenState { kStrengthenAble, kNone, kLock, kTarget, kMaterial, kMaterialRound, kMaxLevel };

// What the player has picked on the strengthening tab so far: nothing, or a target and some of its materials.
class StrengthenChoice {
 public:
  StrengthenChoice() = default;
  explicit StrengthenChoice(Ref<TempCharacterInfo> target);

  const Ref<TempCharacterInfo>& Target() const { return m_target; }
  // One for each material that the target needs. A slot that is not filled holds an empty reference.
  const CharacterList& Slots() const { return m_slots; }

  // Puts the character into the first empty slot and returns its number, or -1 when all are filled.
  int Add(const Ref<TempCharacterInfo>& material);
  // The other materials keep their slots.
  void EmptySlot(int slot) { m_slots[static_cast<std::size_t>(slot)] = nullptr; }
  bool IsComplete() const { return m_target && !m_slots.Contains(nullptr); }

  StrengthenState GetState(const Ref<TempCharacterInfo>& character) const;

 private:
  Ref<TempCharacterInfo> m_target;
  CharacterList m_slots;
};

}  // namespace game
