#pragma once

#include "battleview/StageContent.h"
#include "core/Row.h"
#include "features/campaign/party/Parties.h"
#include "features/campaign/party/PartyRoster.h"
#include "gamedata/tables/StageInfoData.h"
#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"
#include "ui/routes/BattleRoutes.h"
#include "ui/widgets/UICharacterDeckItem.h"
#include "ui/widgets/UICharacterSelectItem.h"

namespace game {

class UIBattlePreviewPlacement;
class UIPackageRewardLayout;
class UIPartyStageToggleBack;
class UIRealmFilter;
class UISetBonusRow;

// Every battle begins here, and saved parties are changed here: the player's party stands on the left, its opponents on
// the right, and below are all characters who could join. Others open it by PartyRoute.
class UICharacterSelect : public Screen<UIType::kCharacterSelect>, public StageScreen {
 public:
  using ListType = PartyRoute::ListType;

  void Bind(Binder& b) override;
  void Initialize() override;
  void Close() override;
  bool OnBackPressed() override;
  void OnStageEnd(StageType) override { SetRestartInfo(); }  // opened again for another try, or for the next party

  void SetInfo(ListType listType, protocol::DeckType deckType);
  void SetRestartInfo() { SetInfo(m_currentListType, m_currentDeckType); }
  const game::Party& Party() const { return m_parties.Current(); }

  // A lesson drags a character from one slot to another with these two calls.
  void OnTutorialBeginDrag(int slot) { m_tutorialDragSlot = Party().At(slot) ? slot : -1; }
  void TutorialOnDrop(int slot);

 private:
  void Show(const PartyRoute& route);
  void FillRoster();

  // --- What is seen
  void ShowStage();
  std::string Title() const;
  void ShowSideStory();
  void ShowEnemies();
  LineUp Enemies() const;
  void ShowParty();
  void ShowPower();
  void OnClickBuffInfo();
  void ShowRoster();
  void InviteGuest();
  void Refresh();

  // --- The list
  void OnClickCharacter(const UICharacterItemData& entry);
  void AskToBringOver(const Ref<TempCharacterInfo>& character);
  void Join(const Ref<TempCharacterInfo>& character);
  void OnClickSort();
  void OnClickFilter(int realm);
  void OnClickPresets();
  void OnClickClearAll();
  void LoadPreset(const protocol::DeckInfo& preset);

  // --- The places
  void WatchPlacement(int slot);
  void OnDrop(int slot, const engine::TouchEvent& event);
  void MoveCharacter(int from, int to);
  void TakeOut(int slot);
  int SlotUnder(const Weak<Node>& node) const;

  // --- Several parties
  void ShowTabs();
  void OnToggleStage(int index);
  void OnClickChangeParty();

  // --- The ways out
  void OnClickComplete();
  void StartBattle(int randomSeed);
  void OnClickDeckSave();
  void OnClickClose();

  Parties m_parties;
  // The decks that are being edited, as they were before. A change of party tab stores the edits in the player's
  // decks, so leaving without saving puts these back.
  Parties::Decks m_initPartyDeckList;
  PartyRoster m_roster;
  ListType m_currentListType = ListType::Stage;
  protocol::DeckType m_currentDeckType = protocol::DeckType::Chapter;
  UIType m_preUI = UIType::kInvalid;
  Row<StageInfoData> m_stageInfoData;
  bool m_showsPresets = false;
  int m_tutorialDragSlot = -1;

  List<Weak<UIBattlePreviewPlacement>> m_battlePreviewPlacements;
  List<Weak<UIBattlePreviewPlacement>> m_battlePreviewEnemyPlacements;
  Weak<UISetBonusRow> m_mySetBonuses;
  Weak<UISetBonusRow> m_enemySetBonuses;
  Weak<Label> m_textTotalPower;
  Weak<Label> m_textInstanceBonusPowerPercentage;
  Weak<Label> m_textTotalEnemyPower;
  Weak<Label> m_textChapterNum;
  Weak<Label> m_textPartyName;
  Weak<Label> m_sortText;
  List<Weak<Node>> m_chapterEnableObjects;  // before a battle
  List<Weak<Node>> m_formingEnableObjects;  // while a saved party is changed
  Weak<Node> m_infinityEnableObject;
  Weak<UIPackageRewardLayout> m_infinityPackageRewardLayout;
  Weak<Node> m_subChapterEnableObject;
  List<Weak<UIPackageRewardLayout>> m_uiPackageRewardLayouts;  // a side story's reward for each star
  List<Weak<Node>> m_subChapterRewardGos;                      // the stars that are won already
  Weak<UIPartyStageToggleBack> m_partyStageToggleBack;
  List<Weak<Node>> m_partyEnableGos;  // shown while there are several parties
  PooledList<UICharacterSelectItem> m_characters;
  PooledList<UIInstanceCharacterSelectItem> m_dungeonCharacters;  // takes the place of m_characters in the dungeon
  PooledList<UICharacterDeckItem> m_presets;
  Weak<UIRealmFilter> m_filter;
  Weak<Node> m_sortTogglesGo;
  Weak<Node> m_toggleDeck;  // switches to the saved parties and back
  Weak<Node> m_presetsMark;
  Weak<Node> m_noneDataGo;
  Weak<Node> m_emptyGo;
};

}  // namespace game
