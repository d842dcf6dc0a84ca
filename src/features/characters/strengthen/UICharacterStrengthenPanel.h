#pragma once

#include <string_view>

#include "battleview/CharacterInstance.h"
#include "features/characters/roster/CharacterMenuPanel.h"
#include "features/characters/strengthen/UICharacterStrengthenItem.h"
#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"

namespace game {

class UIGradeMark;
class UIGradeMaterialSlot;
class UIRealmFilter;

// The strengthening tab. The player picks a target from the list, then the materials that raise its grade.
class UICharacterStrengthenPanel : public CharacterMenuPanel {
 public:
  void Bind(Binder& b) override;
  void OnCreate() override;
  void OnPanel() override;
  // Drops the choice and lists the player's characters anew.
  void UpdatePanel();
  // Takes a character that has been used up out of the list.
  void RemoveMaterialCharacter(std::string_view uid);

  // `position` is the place in the world from which the character's icon flies to its slot.
  void OnClickCharacterIcon(const Ref<TempCharacterInfo>& character, Vec2 position);

 private:
  using Entries = List<Ref<UICharacterStrengthenData>>;

  void ListCharacters();
  void UpdateStates();
  Entries SortedEntries() const;
  void LoadGrid(Entries entries);
  void OnClickFilter(int realm);

  void ResetTable();
  Task SetTable(Vec2 from);
  void PrepareSlots();
  void ShowTarget();
  void ShowChoice();
  void AddMaterial(const Ref<TempCharacterInfo>& material, Vec2 from);
  Task FlyMaterial(Weak<Node> icon, Vec2 from);
  void OnClickTargetSlot();
  void OnClickMaterialSlot(int slot);

  void ButtonUpdate();
  void OnClickStrengthen();
  void OnClickBlocked();
  void OnClickFastStrengthen(bool isFast);
  void OnClickNoFastStrengthen();
  void OnClickInfo();

  PooledList<UICharacterStrengthenItem> m_grid;
  Weak<UIRealmFilter> m_filter;
  Weak<Node> m_emptyGo;
  Weak<Node> m_targetPrompt;
  Weak<Node> m_slotsGo;
  Weak<UICharacterItem> m_targetCharacterItem;
  List<Weak<UIGradeMaterialSlot>> m_uiGradeMaterialSlots;
  Weak<Node> m_topPanel;  // what appears when the target's icon has arrived
  Weak<Animator> m_effect;
  Weak<Label> m_textName;
  Weak<UIGradeMark> m_grade;
  Weak<Label> m_textDescription;
  Weak<Node> m_modelPivot;
  Weak<Node> m_strengthenButton;
  Weak<Node> m_strengthenButtonOff;
  Weak<Node> m_fastButton;
  Weak<Node> m_suggestButton;
  Weak<Node> m_fastButtonOff;

  Entries m_characterStrengthenDatas;  // of all realms
  StrengthenChoice m_choice;
  Weak<CharacterInstance> m_model;
  TaskHandle m_targetFlight;
};

}  // namespace game
