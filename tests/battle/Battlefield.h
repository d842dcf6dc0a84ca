/*
 * Gives battle tests a field on which they control the design data, the fighters and the passing
 * of time. A test collects rows as text; the first use of the manager turns them into design data
 * and builds the manager on them, and later uses get that same manager. Fighters are then placed
 * on a side, frames are run one at a time, and results are read from the fighters or from the
 * battle log.
 */
#pragma once

#include <gtest/gtest.h>

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "battle/BattleManager.h"
#include "battle/PassiveSkill.h"
#include "battle/Skill.h"
#include "model/TempCharacterInfo.h"
#include "support/DesignData.h"

using namespace game;
using namespace game::battle;
using Event = BattleLog::EventType;

// A wide field with fighters put where the test wants them. Design rows are added first, as lines of DesignData; the
// first fighter loads them. Character 1 is a plain one: HP 1000, attack 100, 5 units a frame, no skills, no luck.
class Battlefield : public testing::Test {
 protected:
  static constexpr int kPlain = 1;

  Battlefield() {
    Add("GameConstants", "DefenseConstant=1000.0 DefRateConstant=1000 AttackRage=10 SkillAttackRage=20 HitRage=5");
    for (const char* level : {"1", "10", "25"}) Add("CharacterLevelDataModified", level);
    Add("CharacterStrengthenDataModified", "1");
    AddCharacter(kPlain);
  }

  void Add(const std::string& table, const std::string& line) { m_tables[table] += line + "\n"; }
  void AddCharacter(int id, const std::string& columns = "") {
    Add("CharacterDataModified", std::to_string(id) + " Targetable=1 RageMax=100 Scale=1.0 MoveSpeed=5.0 " + columns);
    Add("StatusDataModified",
        std::to_string(id) + " HPConst=1000.0 AtkConst=100.0 HitRatio=1.0 AtkSpeed=1.0 MoveSpeed=1.0 CriDmg=1.5");
  }

  BattleManager& Manager() {
    if (!m_manager) {
      m_data.emplace(m_tables);
      m_manager = std::make_unique<BattleManager>(**m_data, *Services, Vector2{-1000, -1000}, Vector2{1000, 1000});
      m_manager->Initialize();
    }
    return *m_manager;
  }

  BattleCharacter& Fighter(int side, Vector2 position, int id = kPlain, int slot = -1, int level = 1) {
    TempCharacterInfo info;
    info.SetDataID(id);
    info.SetGrade(1);
    info.SetLevel(level);
    BattleCharacter* fighter = Manager().CreateCharacter(info, side, position, slot);
    // Throws rather than returning null, because the result is a reference and a missing row must
    // end the test here.
    if (!fighter) throw std::runtime_error("no such character");
    // Full HP and Idle are set by hand, so a test can count frames from its first Step().
    fighter->SetCurrentHPToMax();
    fighter->State = CharacterState::Idle;
    return *fighter;
  }

  void Step(int frames = 1) {
    for (int i = 0; i < frames; ++i) Manager().Process();
  }

  // Returns copies, so the result stays valid while further steps add to the log.
  std::vector<BattleLog> Events(Event type) {
    std::vector<BattleLog> found;
    for (const BattleLog& event : Manager().BattleLogger->battleLogs) {
      if (event.Type == type) found.push_back(event);
    }
    return found;
  }

  // Declared before the private members and therefore destroyed after the manager that was built
  // with it.
  std::unique_ptr<BattleServices> Services = std::make_unique<BattleServices>();

 private:
  DesignData::Tables m_tables;
  std::optional<DesignData> m_data;
  std::unique_ptr<BattleManager> m_manager;
};
