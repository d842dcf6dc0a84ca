#pragma once

#include "app/GameTest.h"
#include "features/campaign/party/UICharacterSelect.h"
#include "features/campaign/story/DialogManager.h"
#include "gamedata/Data.h"

// The whole game for tests that fight stages.
class StageTest : public GameTest {
 protected:
  explicit StageTest(World world = World::kEmpty) : GameTest(world) {}

  // The first five heroes are strong enough for any stage.
  void Arrive(int lastClearedStage, const std::function<void(protocol::UserLoginResultMessage&)>& change = {}) {
    Start();
    ReachMainScene([&](protocol::UserLoginResultMessage& player) {
      player.LastClearedStage = lastClearedStage;
      for (const auto& hero : player.CharacterInfos) hero->Level = 40;
      if (change) change(player);
    });
    server.TakeExchanges();
  }

  void Choose(std::initializer_list<int> heroes) {
    for (const int hero : heroes) Tap("m_characters/Content/" + std::to_string(hero));
  }
  // Goes from the campaign screen to the first preset, saves these heroes in it, and comes back.
  void SavePreset(std::initializer_list<int> heroes) {
    Tap(kHeroesTab);
    Tap("Parties");
    Tap("unlock");
    Tap(kOk);
    Tap("edit");
    EXPECT_FALSE(person->Sees("m_partyStageToggleBack") || person->Sees("m_subChapterEnableObject"));
    Choose(heroes);
    Tap("m_formingEnableObjects[0]");
    Tap(kCampaignTab);
  }
  void LoadFirstPreset() {
    Tap("m_toggleDeck");
    Tap("m_presets/Content/UICharacterDeckItem");
  }
  void WaitForResult() {
    person->WaitFor("UIBattleResult", 120);
    person->Wait(0.7f);
  }
  void Fight() {
    Tap(kFight);
    WaitForResult();
  }
  // The kinds of those who stand in a party, without the free slots.
  static std::vector<int> Kinds(const game::LineUp& lineUp) {
    std::vector<int> kinds;
    for (const auto& member : lineUp) {
      if (member) kinds.push_back(member->DataID());
    }
    return kinds;
  }
  static std::vector<int> Placed() { return Kinds(game::Ui().Get<game::UICharacterSelect>()->Party().Members()); }
  bool SeesText(const char* key) const { return person->Sees(game::Texts().GetString(key)); }

  // Skips the open dialogue, and returns its moment and its stage.
  std::string SkipDialogue() {
    person->WaitFor([] { return game::Ui().IsOpen(game::UIType::kDialog) && !game::Ui().IsTouchDisabled(); }, 120);
    const auto first = game::Dialogs().DialogueData();
    Tap("UIDialog/Skip");
    return std::to_string(first->StartType) + " " + std::to_string(first->StartIndex);
  }
};
