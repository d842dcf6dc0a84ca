#pragma once

#include "app/GameTest.h"
#include "features/campaign/party/UICharacterSelect.h"
#include "gamedata/Data.h"
#include "gamedata/tables/DialogueData.h"
#include "ui/Story.h"

// The whole game for tests that fight stages. It stands in for the dialogue screen: a dialogue that the design data has
// is open until the test calls EndDialogue().
class StageTest : public GameTest {
 protected:
  using GameTest::GameTest;
  ~StageTest() override { game::TellStory({}); }

  // The first five heroes are strong enough for any stage.
  void Arrive(int lastClearedStage, const std::function<void(protocol::UserLoginResultMessage&)>& change = {}) {
    Start();
    ReachMainScene([&](protocol::UserLoginResultMessage& player) {
      player.LastClearedStage = lastClearedStage;
      for (const auto& hero : player.CharacterInfos) hero->Level = 40;
      if (change) change(player);
    });
    Settle();
    server.TakeExchanges();
  }

  void Choose(std::initializer_list<int> heroes) {
    for (const int hero : heroes) Tap("m_characters/Content/" + std::to_string(hero));
  }
  // Goes from the campaign screen to the first preset, saves these heroes in it, and comes back.
  void SavePreset(std::initializer_list<int> heroes) {
    Tap("Heroes");
    Tap("Parties");
    Tap("unlock");
    Tap("OK");
    Tap("edit");
    EXPECT_FALSE(person->Sees("m_partyStageToggleBack") || person->Sees("SubChapterEnableObject"));
    Choose(heroes);
    Tap("FormaingEnableObjects[0]");
    Tap("Campaign");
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
    Tap("Fight!");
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

  void ShowDialogues() {
    game::TellStory({.PlayDialogue = [this](game::StartType moment, int stage, std::function<void()> then) {
      if (!game::Data().DialogueDataStorage()->GetStartDialogueData(static_cast<int>(moment), stage)) return false;
      dialogue = std::to_string(static_cast<int>(moment)) + " " + std::to_string(stage);
      m_afterDialogue = std::move(then);
      return true;
    }});
  }
  // Returns the moment and the stage of the dialogue that was open.
  std::string EndDialogue() {
    const std::string ended = std::exchange(dialogue, {});
    if (const auto then = std::exchange(m_afterDialogue, {})) then();
    Settle();
    return ended;
  }

  std::string dialogue;  // empty while none is open

 private:
  std::function<void()> m_afterDialogue;
};
