/*
 * Turns the controls, or a logged battle, into a BenchBattle and plays it on the game's own battle
 * screen. Both ways of starting go through StartBattle, which ends the battle before, reloads the
 * design data if needed, stages the new battle and shows it; an exception from the reload onwards
 * becomes a line in the error box. OnUpdate copies speed and frame into the labels and starts the
 * automatic rerun. The two are tied by m_isStartBattle, which Show sets and EndBattle clears.
 */
#include "tools/testbench/TestMain.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "battleview/BattleViewer.h"
#include "battleview/EffectManager.h"
#include "battleview/UIBattle.h"
#include "core/Numbers.h"
#include "core/RandomUtility.h"
#include "engine/FrameLoop.h"
#include "gamedata/TextFileDataLoader.h"
#include "gamedata/tables/CharacterData.h"
#include "player/ClientDataManager.h"
#include "player/StageManager.h"
#include "ui/routes/BattleRoutes.h"

namespace game {
namespace {

const RegisterClass<TestMain> kClass;

constexpr int kFilledRage = 1000;

// Text that ParseInt refuses counts as 0 and raises no error.
int NumberIn(const Weak<InputField>& field) { return ParseInt(field->GetText()).value_or(0); }

UIBattle& BattleScreen() { return *Ui().Get<UIBattle>(); }

bool IsBattleOver() { return Battles().Manager().State == battle::BattleManagerState::AfterBattle; }

// The battle's screen stays open for all battles. The bench has switches of its own in place of the player's, and no
// screen to leave a battle for.
void OpenBattleScreen() {
  UIBattle& screen = *Ui().Open<UIBattle>();
  screen.CanBeLeft = false;
  for (const auto& toggle : screen.GetNode().GetAllBelow<Toggle>()) toggle->Hide();
}

// No result screen follows a battle here.
Task KeepLastPoses() { co_return; }

}  // namespace

void TestMain::Bind(Binder& b) {
  b("m_allRandomCharacterMode", m_allRandomCharacterMode)("m_lastCharacterID", m_lastCharacterID);
  b("m_mustCharacterID", m_mustCharacterID)("m_useManualSkillAuto", m_useManualSkillAuto)("m_skipCutscene",
                                                                                          m_skipCutscene);
  b("m_bossBattleTestToggle", m_bossBattleTestToggle)("m_bossBattleInputField", m_bossBattleInputField);
  b("m_autoReloadAtStart", m_autoReloadAtStart)("m_autoRerunAfterBattle", m_autoRerunAfterBattle);
  b("m_currentSeed", m_currentSeed)("m_seedField", m_seedField)("m_speedSlider", m_speedSlider)("m_speedText",
                                                                                                m_speedText);
  // The two sides are plain structs, so their fields are bound here one by one under names of
  // their own.
  b("leftEncyclopediaLevel", m_left.EncyclopediaLevel)("leftPerkLevels", m_left.Perks);
  b("rightEncyclopediaLevel", m_right.EncyclopediaLevel)("rightPerkLevels", m_right.Perks);
  b("m_frameText", m_frameText)("m_errorText", m_errorText)("m_errorBox", m_errorBox);
  b.On("Reload", &TestMain::Reload).On("OnClickLoadJson", &TestMain::OnClickLoadJson);
  b.On("OnClickRandomSeed", &TestMain::OnClickRandomSeed).On("OnChangeSlider", &TestMain::OnChangeSlider);
  b.On("OnBossBattleToggle", &TestMain::OnBossBattleToggle).On("ShowLastBattleReport", &TestMain::ShowLastBattleReport);
}

void TestMain::Begin(BenchFiles files) {
  m_files = std::move(files);
  // EndBattle reaches into the battle's screen, so the screen has to be open before it.
  OpenBattleScreen();
  EndBattle();
  // Brings the number field in line with the toggle's first state, before anyone has clicked it.
  OnBossBattleToggle(m_bossBattleTestToggle->IsOn());
  m_key = engine::Input::Create().OnKey.Connect([this](int key) {
    if (key == '1') FillRage();
  });
}

void TestMain::OnUpdate(float) {
  // The pause of the battle's screen sets the speed too.
  m_speedSlider->SetSilently(engine::Frames().TimeScale());
  m_speedText->SetText(Format("Speed {0:F1}", engine::Frames().TimeScale()));
  m_frameText->SetText(std::to_string(Battles().Manager().Frame));
  // A start that failed has cleared m_isStartBattle through EndBattle, so the rerun does not
  // repeat the failure in every frame.
  if (!m_autoRerunAfterBattle->IsOn() || !m_isStartBattle || !IsBattleOver()) return;
  const int seed = NumberIn(m_currentSeed);
  // BattleOfControls takes its seed from m_seedField, so this comes before Reload. With 41 in
  // m_currentSeed the rerun gets 41 and the field then shows 42 for the one after. The sum is made
  // in 64 bits, since 2147483647 + 1 would overflow an int.
  m_seedField->SetText(std::to_string(seed));
  m_currentSeed->SetText(std::to_string(std::int64_t{seed} + 1));
  // The rerun is staged from the controls even when the battle before came from the log.
  Reload();
}

// --- The controls

void TestMain::Reload() { StartBattle(&TestMain::BattleOfControls); }
void TestMain::OnClickLoadJson() { StartBattle(&TestMain::BattleOfLog); }

void TestMain::OnClickRandomSeed() {
  using Limits = std::numeric_limits<std::int32_t>;
  m_seedField->SetText(std::to_string(RandomUtility::GenerateRange(Limits::min(), Limits::max())));
}

void TestMain::OnChangeSlider(float value) { engine::Frames().SetTimeScale(value); }

void TestMain::OnBossBattleToggle(bool isOn) {
  m_bossBattleInputField->SetEnabled(isOn);
  m_bossBattleInputField->GetNode().SetAlpha(isOn ? 1.0F : 0.4F);
}

void TestMain::ShowLastBattleReport() {
  // Until a battle has ended there is no winner to report, so the click does nothing.
  if (!IsBattleOver()) return;
  battle::BattleManager& manager = Battles().Manager();
  EditPlayer().PlayLog = MakeRef<protocol::PlayLogInfo>();
  // The flag for a win is told from the view of side 1.
  manager.BattleLogger->TestUpdatePlayLogInfo(manager, *Player().PlayLog, manager.WinSide == 1, 0,
                                              "left side for tests", "");
  Ui().Open(BattleReportRoute{{Player().PlayLog}});
}

// Gives full rage to the first character of side 1 with the ID in m_mustCharacterID and stops
// there. Without a match nothing happens.
void TestMain::FillRage() {
  for (battle::BattleCharacter* character : Battles().Manager().TotalCharacters) {
    if (character->Side == 1 && character->CharacterLogicData->ID == NumberIn(m_mustCharacterID)) {
      return character->SetRage(kFilledRage);
    }
  }
}

// --- Which battle

battle::SideBonuses TestMain::BonusFields::Bonuses() const {
  PerkLevels levels{};
  // Both arrays have the same length, since Perks takes its size from PerkLevels; field i gives
  // level i.
  std::ranges::transform(Perks, levels.begin(), NumberIn);
  return BenchBonuses(NumberIn(EncyclopediaLevel), levels);
}

BenchBattle TestMain::BattleOfControls() {
  BenchBattle staged;
  // The random mode goes before the boss toggle, and the table is used when both are off.
  if (m_allRandomCharacterMode->IsOn()) {
    staged = RandomBattle(NumberIn(m_lastCharacterID), NumberIn(m_mustCharacterID));
  } else if (m_bossBattleTestToggle->IsOn()) {
    staged = BossBattle(m_files.Table, NumberIn(m_bossBattleInputField));
  } else {
    staged = TableBattle(m_files.Table);
  }
  // The branches above replace the whole of `staged`, so what all three kinds share can be set
  // only after them.
  staged.Seed = NumberIn(m_seedField);
  staged.UseManualSkillAuto = m_useManualSkillAuto->IsOn();
  staged.SetUp.Left.Bonuses = m_left.Bonuses();
  staged.SetUp.Right.Bonuses = m_right.Bonuses();
  return staged;
}

BenchBattle TestMain::BattleOfLog() {
  BenchBattle staged = LoggedBattle(m_files.Log);
  // The log's seed goes into the field, so a later Reload from the controls starts with the same
  // one. The fields for bonuses and manual skills are not read for a logged battle.
  m_seedField->SetText(std::to_string(staged.Seed));
  return staged;
}

void TestMain::ReloadCharacterDatas() {
  TextFileDataLoader loader(m_files.DesignData);
  LogicDataManager::Instance()->ReloadCharacterDatas(loader);
  Texts().Load(loader);
  // Set last, so a reload that throws is tried again at the next start, even with the automatic
  // reload switched off.
  m_isReloaded = true;
}

// --- Starting it

// The battle before ends first, since it holds rows of the tables that a reload frees.
void TestMain::StartBattle(BenchBattle (TestMain::*stage)()) {
  EndBattle();
  try {
    // The first start reloads in any case, because the data in memory then still comes from the
    // bundles and not from the bench's own folder.
    if (m_autoReloadAtStart->IsOn() || !m_isReloaded) ReloadCharacterDatas();
    Show((this->*stage)());
  } catch (const std::exception& error) {
    // Show may have thrown halfway, so what it began is cleared again. EndBattle also hides the
    // error box, which is why ShowError follows it.
    EndBattle();
    ShowError(error.what());
  }
}

// Must work with no battle at hand: Begin calls it before the first one, and a failed start calls
// it a second time.
void TestMain::EndBattle() {
  m_isStartBattle = false;
  m_errorBox->Hide();
  if (Ui().IsOpen(UIType::kBattleReportPopup)) Ui().Close(UIType::kBattleReportPopup);
  for (int slot = 0; slot < UIBattle::kSlots; ++slot) BattleScreen().StatusButton(slot).Cleanup();
  BattleScreen().HuntProgressBar().Hide();
  Battles().CleanUp(true);
  Effects().TurnOffAllEffects();
  // Show appends to this list, so the party of the battle before would otherwise stay in it.
  EditPlayer().TempCharacterInfos.clear();
}

// The stage has no row here, so the right side always fights as it was staged.
void TestMain::Show(const BenchBattle& staged) {
  Stage().SetCurrentStageType(staged.StageType);
  for (const auto& [slot, fighter] : staged.SetUp.Left.Participants) {
    EditPlayer().TempCharacterInfos.push_back(fighter->CharacterInfo);
  }
  battle::BattleManager& manager = Battles().Manager();
  manager.SkipCutscene = m_skipCutscene->IsOn();
  manager.UseManualSkillAuto = staged.UseManualSkillAuto;
  manager.ManualSkillLogData = staged.SkillUses;
  Battles().Play(staged.Seed, staged.SetUp, KeepLastPoses);
  // EndBattle has hidden the bar, so it appears for guild hunts alone.
  if (staged.StageType == StageType::kGuildHunt) {
    BattleScreen().HuntProgressBar().TestInitialize(staged.HuntID);
    BattleScreen().HuntProgressBar().Show();
  }
  // Comes last, so that the flag stays false when a step above throws.
  m_isStartBattle = true;
}

// A damaged table tells of all its rows, a line each; the first one is enough here.
void TestMain::ShowError(std::string_view error) {
  // Without a line break find gives npos, and substr then keeps the whole text.
  m_errorText->SetText(error.substr(0, error.find('\n')));
  m_errorBox->Show();
}

}  // namespace game
