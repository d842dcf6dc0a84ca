#pragma once

#include <cstdint>
#include <string>

#include "core/List.h"
#include "core/Ref.h"
#include "protocol/battle/PlayLog.h"

namespace game {

class LogicDataManager;

struct JudgeRules {
  std::int32_t MinBundle = 0;   // reports of older content or an older client are taken as true
  std::int32_t MinVersion = 0;  // as ParseVersion gives it
  bool IncludeArena = false;
  bool CheckDetail = false;  // damage and HP have to agree too, not the winner alone
  double Epsilon = 0.2;      // by how much of the reported number the re-run may miss it

  // Nobody wins a guild hunt. So its report is taken as true, or has to be plausible, or has to agree in detail.
  bool CheckHunt = false;
  bool CheckHuntDetail = false;
  std::int32_t MinLevel = 100;  // up to this level nobody can do OverDamage to a boss
  std::int32_t OverDamage = 100'000'000;
};

struct Verdict {
  enum class Kind {
    kTrue,
    kFalse,
    kNotRun,  // this kind of battle is not run again, and its report taken as true. So are the next three:
    kNoBundle,
    kOldBundle,
    kOldVersion,
  };

  Kind What = Kind::kTrue;
  std::string Reason;  // what speaks against the report

  bool IsValid() const { return What != Kind::kFalse; }
};

// Says whether the report of a battle is true: fights the battle again and compares.
class ReplayJudge {
 public:
  ReplayJudge(const LogicDataManager& data, const JudgeRules& rules) : m_data(data), m_rules(rules) {}

  // Throws DataError or AbsentError for a battle that cannot be judged.
  Verdict Judge(const protocol::ValidationLogInfo& battle) const;

  // What speaks against a report when a re-run ended like this; empty when nothing does.
  std::string Objection(const protocol::PlayLogInfo& reported, const protocol::PlayLogInfo& rerun) const;

 private:
  using Fighters = List<Ref<protocol::PlayLogGameCharacterInfo>>;

  Verdict::Kind Gate(const protocol::ValidationLogInfo& battle) const;
  std::string Implausible(const protocol::PlayLogInfo& hunt) const;
  std::string Difference(const protocol::PlayLogInfo& reported, const protocol::PlayLogInfo& rerun) const;
  std::string Difference(const Fighters& reported, const Fighters& rerun, bool withHP) const;
  bool Agrees(double reported, double rerun) const;

  const LogicDataManager& m_data;
  JudgeRules m_rules;
};

}  // namespace game
