#pragma once

#include "battleview/StageContent.h"
#include "core/List.h"
#include "core/Row.h"
#include "engine/Weak.h"
#include "engine/controls/Label.h"
#include "features/campaign/party/Party.h"
#include "features/campaign/party/PartyRoster.h"
#include "gamedata/tables/StageInfoData.h"
#include "ui/UIBase.h"
#include "ui/lists/PooledList.h"
#include "ui/routes/BattleRoutes.h"
#include "ui/widgets/UICharacterDeckItem.h"
#include "ui/widgets/UICharacterSelectItem.h"

namespace game {

class UIBattlePreviewPlacement;
class UIPackageRewardLayout;
class UISetBonusRow;

// Every battle begins here, and every saved party is changed here: the player's party to the left, whom it will meet to
// the right, and below all who could join. Others open it by PartyRoute.
class UICharacterSelect : public Screen<UIType::kCharacterSelect>, public StageScreen {
 public:
  using ListType = PartyRoute::ListType;

  void Bind(engine::Binder& b) override;
  void Initialize() override;
  void Close() override;
  bool OnBackPressed() override;
  void OnStageEnd(StageType type) override;  // another try with the same party

  void SetInfo(ListType listType, protocol::DeckType deckType);
  const game::Party& Party() const { return m_party; }

 private:
  void Show(const PartyRoute& route);

  // --- What is seen (UICharacterSelect.cpp)
  void ShowStage();
  void ShowEnemies();
  void ShowParty();
  void ShowRoster();
  void InviteGuest();
  void Refresh();

  // --- The list
  void OnClickCharacter(const UICharacterItemData& entry);
  void OnClickSort();
  void OnClickFilter(int realm);
  void OnClickPresets();
  void OnClickClearAll();
  void LoadPreset(const protocol::DeckInfo& preset);

  // --- The places
  void WatchPlacement(int slot);
  void OnDrop(int slot, const engine::TouchEvent& event);
  void TakeOut(int slot);
  int SlotUnder(const engine::Weak<engine::Node>& node) const;

  // --- The ways out
  void OnClickComplete();
  void StartBattle(int randomSeed);
  void OnClickDeckSave();
  void OnClickClose();

  game::Party m_party;
  PartyRoster m_roster;
  ListType CurrentListType = ListType::Stage;
  protocol::DeckType CurrentDeckType = protocol::DeckType::Chapter;
  UIType m_preUI = UIType::kInvalid;
  Row<StageInfoData> m_stageInfoData;
  bool m_showsPresets = false;

  List<engine::Weak<UIBattlePreviewPlacement>> BattlePreviewPlacements;
  List<engine::Weak<UIBattlePreviewPlacement>> BattlePreviewEnemyPlacements;
  engine::Weak<UISetBonusRow> m_mySetBonuses;
  engine::Weak<UISetBonusRow> m_enemySetBonuses;
  engine::Weak<engine::Label> m_textTotalPower;
  engine::Weak<engine::Label> m_textTotalEnemyPower;
  engine::Weak<engine::Label> m_textChapterNum;
  engine::Weak<engine::Label> m_textPartyName;
  engine::Weak<engine::Label> SortText;
  List<engine::Weak<engine::Node>> ChapterEnableObjects;   // before a battle
  List<engine::Weak<engine::Node>> FormaingEnableObjects;  // while a saved party is changed
  engine::Weak<engine::Node> InfinityEnableObject;
  engine::Weak<UIPackageRewardLayout> m_infinityPackageRewardLayout;
  PooledList<UICharacterSelectItem> m_characters;
  PooledList<UICharacterDeckItem> m_presets;
  List<engine::Weak<engine::Node>> m_filterMarks;  // by realm; the last one for all
  engine::Weak<engine::Node> m_sortTogglesGo;
  engine::Weak<engine::Node> m_toggleDeck;  // to the saved parties and back
  engine::Weak<engine::Node> m_presetsMark;
  engine::Weak<engine::Node> m_noneDataGo;
  engine::Weak<engine::Node> m_emptyGo;
};

}  // namespace game
