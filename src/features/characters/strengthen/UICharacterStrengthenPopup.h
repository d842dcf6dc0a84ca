/*
 * Stands between the strengthening tab and the success screen, and keeps what it was given until
 * the answer to its request arrives.
 */
#pragma once

#include "features/characters/strengthen/UICharacterRow.h"
#include "features/characters/strengthen/UIStrengthenStats.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UIClickingPopup.h"
#include "ui/routes/RewardRoutes.h"

namespace game {

// Shows what a strengthening will give and use up, and sends it.
class UICharacterStrengthenPopup : public Popup<UIType::kCharacterStrengthenPopup, UIClickingPopup> {
 public:
  void Bind(Binder& b) override;

  // Must be called before the player can confirm, since OnClickStrengthen sends what this stored.
  void SetInfo(const Strengthening& strengthening);

 private:
  void OnClickStrengthen();
  void OnStrengthened(const RewardRoute& returned);

  Weak<UICharacterItem> m_currentCharacter;
  Weak<UICharacterItem> m_nextCharacter;
  Weak<UICharacterRow> m_materialCharacters;
  Weak<UIStrengthenStats> m_stats;
  Strengthening m_strengthening;
  // The target's stats as they were before the request.
  UIStrengthenStats::StatTexts m_preStatusList;
};

}  // namespace game
