/*
 * Plays sample battles in a loop without a server. PrepareSampleBattle loads the data and creates
 * the managers, and must run before OpenBattle, which reads the tables. OpenBattle draws a stage
 * and a party from one seeded generator, stores the seed in the play log and starts the fight.
 * When the player returns to one of the sample screens, it reads that seed and calls OpenBattle
 * again. ShowBattle drives all this, either in a window or frame by frame into pictures.
 */
#include "battleview/OpenBattle.h"

#include <limits>

#include "battleview/BattleViewer.h"
#include "battleview/CharacterInstanceManager.h"
#include "battleview/EffectManager.h"
#include "battleview/StageContent.h"
#include "battleview/UIBattle.h"
#include "core/Format.h"
#include "engine/FrameLoop.h"
#include "engine/Scene.h"
#include "engine/Screen.h"
#include "engine/base/Resources.h"
#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/ContentLimitData.h"
#include "gamedata/tables/StageInfoData.h"
#include "gamedata/tables/StageMonsterData.h"
#include "player/LocalChanges.h"
#include "player/PlayerManagers.h"
#include "shell/SoundManager.h"
#include "shell/StringBagStorage.h"
#include "shell/SystemManager.h"
#include "shell/TextLoaders.h"
#include "shell/UserManager.h"
#include "ui/UIManager.h"
#include "ui/UIRoot.h"

namespace game {
namespace {

// Stands in for the campaign's and the party's screen: coming back from a battle starts the next one, or the same one
// again.
template <UIType type, int step>
class SampleScreen : public Screen<type>, public StageScreen {
 public:
  // After a battle with seed 7 the campaign screen opens seed 8 and the party screen seed 7 again.
  void OnStageEnd(StageType) override { OpenBattle(Player().PlayLog->Seed + step); }
};
class SampleCampaign : public SampleScreen<UIType::kCampaign, 1> {};
class SampleParty : public SampleScreen<UIType::kCharacterSelect, 0> {};
const engine::RegisterClass<SampleCampaign> kCampaign;
const engine::RegisterClass<SampleParty> kParty;

void OpenSampleScene() {
  engine::Node& scene = engine::OpenScene("SampleBattle");
  // Leaving a chapter stage opens kCampaign and trying again opens kCharacterSelect, so both types
  // need a sample screen here or the loop would end.
  Ui().InitUI(*scene.GetAllBelow<UIRoot>().front(), {{UIType::kBattle, "Canvas/UIBattle"},
                                                     {UIType::kBattleResult, "Canvas/UIBattleResult"},
                                                     {UIType::kCampaign, "Canvas/SampleCampaign"},
                                                     {UIType::kCharacterSelect, "Canvas/SampleParty"},
                                                     {UIType::kMessagePopup, "CanvasPopup/UIMessagePopup"}});
  Battles().IsReported = false;
}

List<Row<CharacterData>> Heroes() {
  List<Row<CharacterData>> heroes;
  for (const auto& [id, row] : Data().CharacterDataStorage()->CharacterDataDict()) {
    // The list takes the address of each row, so the loop must bind by reference; a copy would be
    // gone after its turn.
    if (row.IsPlayable() && row.Targetable && row.RageMax > 0) heroes.push_back(&row);
  }
  return heroes;
}

// Five different heroes, as strong as those whom they meet.
battle::BattleParticipants SampleParticipants(BattleRandomGenerator& random, const StageMonsterData& enemy) {
  // The same seed gives the same party only while this list keeps its content and order, since the
  // draws are positions in it.
  List<Row<CharacterData>> heroes = Heroes();
  battle::BattleParticipants party;
  // Ends early when there are fewer suitable heroes than slots, leaving the last slots without a
  // participant.
  for (int slot = 0; slot < StageManager::kPartySize && !heroes.empty(); ++slot) {
    const int place = random.Range(0, static_cast<int>(heroes.size()));
    const auto participant = MakeRef<battle::BattleParticipant>();
    TempCharacterInfo& info = *participant->CharacterInfo;
    info.SetDataID(heroes[static_cast<std::size_t>(place)]->ID);
    info.SetLevel(enemy.Level);
    info.SetGrade(heroes[static_cast<std::size_t>(place)]->Grade);
    // The slot number keeps the UIDs apart: "sample 0", "sample 1" and so on.
    info.SetUID("sample " + std::to_string(slot));
    party.Add(slot, participant);
    // Taking the drawn hero out prevents duplicates. It comes last because the position is still
    // needed for the ID and the grade.
    heroes.erase(heroes.begin() + place);
  }
  return party;
}

}  // namespace

void PrepareSampleBattle() {
  // These paths start at the parent of the resource folder, which must hold both src and content.
  for (const char* looks : {"src/ui", "src/battleview", "content/characters", "content/effects"}) {
    engine::AddBlueprintFolder(engine::Resources::Folder().parent_path() / looks);
  }
  TextResourcesLoader texts;
  LogicDataManager::Create().LoadLogicData(texts);
  StringBagStorage::Create().Load(texts);
  UserManager::Create();
  SystemManager::Create();
  SoundManager::Create();
  PlayerManagers::Create();
  EffectManager::Create();
  CharacterInstanceManager::Create();
  UIManager::Create();
  // No content is locked here.
  ContentLimitDataStorage::SetServices({.LastClearedStage = [] { return std::numeric_limits<int>::max(); }});
}

void ShowBattle(const BattleShow& show) {
  engine::Screen& screen = engine::Screen::Create();
  screen.Open({.HasWindow = show.Pictures.empty(), .Title = "Battle"});
  PrepareSampleBattle();
  OpenBattle(show.Seed);
  if (show.Pictures.empty()) return screen.Run();
  std::filesystem::create_directories(show.Pictures);
  // With the defaults this runs 30 * 40 = 1200 frames and saves 40 pictures, from 00000.png to
  // 01170.png. Each step has the same length, however long a picture takes to save.
  for (int frame = 0; frame < show.Every * show.Count; ++frame) {
    engine::Frames().Step(engine::FrameLoop::kFixedStep);
    if (frame % show.Every == 0) screen.SavePicture(show.Pictures / Format("{0:D5}.png", frame));
  }
}

void OpenBattle(int seed) {
  // The scene is built for the first battle only; those that follow find UIBattle and use it
  // again.
  if (!Ui().GetUI(UIType::kBattle)) OpenSampleScene();
  BattleRandomGenerator random;
  // The stage is drawn first and the heroes after it from the same generator. Another draw in
  // between would change the party that belongs to a seed.
  random.InitSeed(seed);
  const auto& stages = Data().StageInfoDataStorage()->GetTypeStages(StageType::kChapter);
  const auto stage = stages[static_cast<std::size_t>(random.Range(0, static_cast<int>(stages.size())))];
  game::Stage().SetCurrentStage(StageType::kChapter, stage->ID, 0, true);
  game::Stage().isPartyStage = false;  // one party fights, also where the stage has several
  // OnStageEnd takes the next seed from this log, so it has to be set for every battle.
  SetPlayLog(MakeRef(protocol::PlayLogInfo{.Seed = seed, .Stage = stage->ID}));

  BattleViewer& viewer = Battles();
  // The level of the stage's first monster sets the level of the whole party.
  viewer.LeftSideParticipants =
      SampleParticipants(random, *Data().StageMonsterDataStorage()->GetStageMonsterData(stage->MonsterID_01));
  // The screen opens before the fight starts, because UIBattle::OnOpen sets the speed and the
  // automatic skills for it.
  Ui().Open(UIType::kBattle);
  viewer.StartBattle(seed, {});
}

}  // namespace game
