/*
 * Holds a target with its material slots and works out from them how a listed character is marked.
 */
#include "features/characters/strengthen/StrengthenChoice.h"

#include <utility>

namespace game {

StrengthenChoice::StrengthenChoice(Ref<TempCharacterInfo> target) : m_target(std::move(target)) {
  // The slots start as empty references, which Add looks for and IsComplete takes as unfilled.
  m_slots.resize(static_cast<std::size_t>(MaterialRuleOf(*m_target).Count));
}

int StrengthenChoice::Add(const Ref<TempCharacterInfo>& material) {
  const int slot = m_slots.IndexOf(nullptr);
  if (slot >= 0) m_slots[static_cast<std::size_t>(slot)] = material;
  return slot;
}

StrengthenState StrengthenChoice::GetState(const Ref<TempCharacterInfo>& character) const {
  using enum StrengthenState;
  if (character->Grade() == GradeEnum::kMax) return kMaxLevel;
  if (!m_target) {
    if (IsAtHighestGrade(*character)) return kMaxLevel;
    return OwnsMaterialsFor(*character) ? kStrengthenAble : kNone;
  }
  // The target is tested before IsMaterialFor, which rejects the target's own UID and would lead
  // to kLock.
  if (character == m_target) return kTarget;
  if (m_slots.Contains(character)) return kMaterial;
  return IsMaterialFor(*character, *m_target) ? kMaterialRound : kLock;
}

}  // namespace game
