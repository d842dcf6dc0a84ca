/*
 * Builds a running battle for other tests to drive: it creates the managers, opens the sample
 * scene, sets up the battle overlay and the result screen in it, and fills the data tables from
 * text. A test calls Fight, which hands two parties to the battle and starts it, and then reads
 * the outcome through Fighter, ViewOf, IsFresh and Shown. The helpers work on global singletons,
 * so what one step leaves behind is still there for the next step of the same test; the
 * constructor and the destructor mark the limits of that shared state.
 */
#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "battleview/BattleViewer.h"
#include "battleview/CharacterInstanceManager.h"
#include "battleview/EffectManager.h"
#include "battleview/UIBattle.h"
#include "engine/Scene.h"
#include "gamedata/tables/ContentLimitData.h"
#include "player/StageManager.h"
#include "shell/SoundManager.h"
#include "shell/UserManager.h"
#include "support/DesignData.h"
#include "support/UiTest.h"

using namespace game;

// The battle's screens with a small world of their own. Fighter 1 is a plain one who hits from near; 2 has a manual
// skill too. Nobody has drawn them.
class BattleViewTest : public UiTest {
 protected:
  // Matches both the key and the Buff column of row 15 in BuffData below, so the two have to
  // change together.
  static constexpr int kSeduction = 15;  // a buff

  // Tables is a member, so its rows are in place before this body runs although it is declared
  // last. The scene has to be open before InitUI, because the root is looked up in it.
  BattleViewTest() : UiTest({"src/battleview", "content/characters", "content/effects", "tests/battleview/looks"}) {
    UserManager::Create();
    SoundManager::Create();
    StageManager::Create();
    EffectManager::Create();
    CharacterInstanceManager::Create();
    engine::OpenScene("SampleBattle");
    Ui().InitUI(*engine::Scene()->GetAllBelow<UIRoot>().front(),
                {{UIType::kBattle, "Canvas/UIBattle"}, {UIType::kBattleResult, "Canvas/UIBattleResult"}});
  }
  ~BattleViewTest() override {
    // The scene goes first, so that its objects can still reach the managers while they are torn
    // down. The managers follow in the reverse order of their creation.
    engine::Scene()->Destroy();
    CharacterInstanceManager::Destroy();
    EffectManager::Destroy();
    StageManager::Destroy();
    SoundManager::Destroy();
    UserManager::Destroy();
  }

  // Fighters by slot; 0 for nobody.
  static battle::BattleParticipants Party(std::initializer_list<int> fighters) {
    battle::BattleParticipants party;
    int slot = 0;
    for (const int id : fighters) {
      if (id > 0) {
        const auto participant = MakeRef<battle::BattleParticipant>();
        participant->CharacterInfo->SetDataID(id);
        participant->CharacterInfo->SetLevel(1);
        participant->CharacterInfo->SetGrade(1);
        party.Add(slot, participant);
      }
      // Counts a 0 as well: {2, 0, 0, 1} puts fighter 2 in slot 0 and fighter 1 in slot 3.
      ++slot;
    }
    return party;
  }
  // The seed has a fixed default, so a test that names none starts from the same one on every run.
  static void Fight(std::initializer_list<int> left, std::initializer_list<int> right, int seed = 1) {
    Battles().LeftSideParticipants = Party(left);
    Battles().RightSideParticipants = Party(right);
    Ui().Open(UIType::kBattle);
    Battles().StartBattle(seed, {});
  }
  // The place is an index into TotalCharacters, not a slot.
  static const battle::BattleCharacter& Fighter(std::size_t place) {
    return *Battles().Manager().TotalCharacters[place];
  }
  static CharacterInstance& ViewOf(const battle::BattleCharacter& fighter) {
    return *Battles().Stage().ViewOf(fighter.BattleID);
  }

  // Whether it was played in the last moment. Asking counts as playing.
  static bool IsFresh(SoundType sound) { return !SoundManager::Instance()->CanPlay(sound); }

  // Where the effects of this type are that can be seen now.
  static std::vector<engine::Vec2> Shown(EffectType type) {
    std::vector<engine::Vec2> places;
    const auto pool = engine::Frames().Root().Find("EffectManager/" + std::string(protocol::NameOf(type)));
    // Without a pool node for the type the answer is empty, the same as when its holders are all
    // inactive.
    if (!pool) return places;
    for (const auto& holder : pool->Children()) {
      if (holder->IsActive()) places.push_back(holder->WorldPosition());
    }
    return places;
  }

  // The rows refer to each other by number: monster 9001 is character 3, whose skill 30 names
  // passive 30. Other tests calculate with these values, such as RageMax, the stage indices and
  // the experience per level, so a change here can move their expected results.
  DesignData Tables{{
      {"GameConstants",
       "DefenseConstant=1000.0 DefRateConstant=1000 AttackRage=10 SkillAttackRage=20 HitRage=5 "
       "AutoBattleMaxMob=10"},
      {"CharacterLevelDataModified", "1"},
      {"CharacterStrengthenDataModified", "1"},
      {"CharacterDataModified", R"(
          1 Name=ch_name_1 Prefab=plain Icon=plain Targetable=1 RageMax=50 Scale=1.0 MoveSpeed=5.0 SkillList=[10]
          2 Name=ch_name_2 MainSkillCutscene=caster SkillReadyFrame=20 Prefab=caster Icon=caster Targetable=1 RageMax=50 Scale=1.0 MoveSpeed=5.0 SkillList=[10,20]
          3 Name=ch_name_3 Prefab=plain Icon=plain Targetable=1 RageMax=50 Scale=1.0 MoveSpeed=5.0 SkillList=[10,30]
            )"},
      {"StatusDataModified", R"(
          1 HPConst=1200.0 AtkConst=100.0 HitRatio=1.0 AtkSpeed=1.0 MoveSpeed=1.0 CriDmg=1.5
          2 HPConst=1200.0 AtkConst=100.0 HitRatio=1.0 AtkSpeed=1.0 MoveSpeed=1.0 CriDmg=1.5
          3 HPConst=1200.0 AtkConst=100.0 HitRatio=1.0 AtkSpeed=1.0 MoveSpeed=1.0 CriDmg=1.5)"},
      {"SkillData", R"(
          10 RequireLevel=1 SkillMotionName=Attack TotalFrame=30 EffectFrame=[15] RangeX=100 RangeY=40 SkillDamage=1.0
          20 RequireLevel=1 SkillKind=1 SkillMotionName=MainSkill TotalFrame=30 EffectFrame=[15] RangeX=400 RangeY=400 SkillDamage=2.0
          30 RequireLevel=1 SkillKind=3 Passive1=30)"},
      {"PassiveData", "30 Type=131 Buff1=3 BuffValue1=50.0"},
      {"StageInfoDataModified",
       "10101 StageType=1 ChapterNumber=1 PartyCount=1\n 10205 StageType=1 ChapterNumber=2 ConditionStageIndex=10101"},
      {"StageMonsterDataModified", "9001 CharacterID=3 Level=1 Grade=1"},
      {"AutoBattleDataModified", "1 ChapterNumber=1 MonsterID=9001 AppearanceRate=1"},
      {"MissionData", "1 Type=3 ClearConditionType=1001 ClearIndex=10205\n 2 Type=1 ClearIndex=4"},
      {"AccountLevelData", "7 NextAccountLevelExp=100\n 8 NextAccountLevelExp=150"},
      {"BuffData", "3 StatType=3\n 7 Name=buff_name_5 Icon=burn Effect=12 BuffX=5 BuffY=60\n 15 Buff=15"},
      {"ContentLimitData",
       "1 ConditionValue=-1\n 5 ConditionValue=0\n 6 ConditionValue=-1\n 21 ConditionValue=0\n 30 ConditionValue=0"},
  }};
};
