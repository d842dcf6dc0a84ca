#pragma once

#include <array>
#include <filesystem>
#include <string_view>

#include "core/Signal.h"
#include "tools/testbench/BenchBattle.h"
#include "ui/kit/Kit.h"

namespace game {

// The files that the bench reads anew for each battle.
struct BenchFiles {
  std::filesystem::path Table;
  std::filesystem::path Log;
  std::filesystem::path DesignData;  // the folder from which skills, characters, buffs, passives and texts are reloaded
};

// The window of the battle test bench: its controls stand on both sides of the game's own battle screen.
class TestMain : public Component {
 public:
  void Bind(Binder& b) override;
  void OnUpdate(float seconds) override;
  // Call it once, when the scene's screens exist.
  void Begin(BenchFiles files);

 private:
  // The fields of one side's bonuses: the collection level, and a field for each of the PerkLevels.
  struct BonusFields {
    Weak<InputField> EncyclopediaLevel;
    std::array<Weak<InputField>, std::tuple_size_v<PerkLevels>> Perks;

    battle::SideBonuses Bonuses() const;
  };

  void Reload();
  void OnClickLoadJson();
  void OnClickRandomSeed();
  void OnChangeSlider(float value);
  void OnBossBattleToggle(bool isOn);
  void ShowLastBattleReport();
  void FillRage();

  BenchBattle BattleOfControls();
  BenchBattle BattleOfLog();
  void ReloadCharacterDatas();
  void StartBattle(BenchBattle (TestMain::*stage)());
  void EndBattle();
  void Show(const BenchBattle& staged);
  void ShowError(std::string_view error);

  Weak<Toggle> m_allRandomCharacterMode;
  Weak<InputField> m_lastCharacterID;
  Weak<InputField> m_mustCharacterID;
  Weak<Toggle> m_bossBattleTestToggle;
  Weak<InputField> m_bossBattleInputField;
  Weak<Toggle> m_useManualSkillAuto;
  Weak<Toggle> m_skipCutscene;
  Weak<Toggle> m_autoReloadAtStart;
  Weak<Toggle> m_autoRerunAfterBattle;
  Weak<InputField> m_currentSeed;  // of the next automatic rerun
  Weak<InputField> m_seedField;
  BonusFields m_left;
  BonusFields m_right;
  Weak<Slider> m_speedSlider;
  Weak<Label> m_speedText;
  Weak<Label> m_frameText;
  Weak<Label> m_errorText;
  Weak<Node> m_errorBox;

  BenchFiles m_files;
  bool m_isReloaded = false;
  bool m_isStartBattle = false;  // a battle was started and has not been rerun yet
  Connection m_key;
};

}  // namespace game
