/*
 * Decides whether a reported battle is true by fighting it again. Judge asks Gate whether the
 * rules and the kind of battle call for a re-run, lets PlayLogBattle fight on a copy of the logs,
 * and gives both results to Objection. That compares the winner first and then, as far as the
 * rules ask, the numbers of the fighters. Throughout the helpers an empty text means that nothing
 * speaks against the report.
 */
#include "tools/judge/ReplayJudge.h"

#include <algorithm>

#include "battle/PlayLogBattle.h"
#include "core/Error.h"
#include "core/Format.h"
#include "core/Numbers.h"
#include "protocol/CopyData.h"

namespace game {
namespace {

using protocol::PlayLogGameCharacterInfo;
using protocol::PlayLogInfo;
using protocol::PlayLogUserInfo;
using protocol::PlayType;

// An unreadable version counts as 0, so with a positive MinVersion the report passes as
// kOldVersion and does not end in an error.
int VersionOf(const std::string& text) {
  try {
    return ParseVersion(text);
  } catch (const DataError&) {
    return 0;
  }
}

// The empty list is static because the function returns a reference, which must outlive the call.
const List<Ref<PlayLogGameCharacterInfo>>& FightersOf(const Ref<PlayLogUserInfo>& user) {
  static const List<Ref<PlayLogGameCharacterInfo>> kNone;
  return user ? user->GameCharacterLogInfoList : kNone;
}

int LevelOf(const Ref<PlayLogUserInfo>& user) { return user && user->BasicInfo ? user->BasicInfo->Level : 0; }

// Fighters without a GameCharacter match nobody, not even each other.
bool IsSame(const PlayLogGameCharacterInfo& left, const PlayLogGameCharacterInfo& right) {
  return left.GameCharacter && right.GameCharacter && left.GameCharacter->UID == right.GameCharacter->UID;
}

}  // namespace

Verdict ReplayJudge::Judge(const protocol::ValidationLogInfo& battle) const {
  // Gate and the re-run use both logs without testing them again.
  if (!battle.User || !battle.Server) throw DataError("half of the battle's log is missing");
  const Verdict::Kind gate = Gate(battle);
  if (gate != Verdict::Kind::kTrue) return {gate};

  const auto copy = protocol::CopyData(battle);  // A re-run writes into the records that it fights with.
  game::battle::PlayLogBattle rerun(m_data, *copy->Server);
  const std::string objection = Objection(*battle.User, rerun.Rerun(*copy->User));
  // LeftOut is looked at after this, so a report that agrees is accepted even if the re-run had to
  // leave something out.
  if (objection.empty()) return {};
  // The game may be newer than these tables: nobody is accused for that.
  if (!rerun.LeftOut().empty()) throw DataError("cannot judge without " + rerun.LeftOut());
  return {Verdict::Kind::kFalse, objection};
}

// Only kTrue leads to a re-run. The content and client versions are tested before the kind of
// battle, so an old arena report is kOldBundle or kOldVersion, not kNotRun.
Verdict::Kind ReplayJudge::Gate(const protocol::ValidationLogInfo& battle) const {
  const auto bundle = ParseInt(battle.User->BundleVersion);
  if (!bundle) return Verdict::Kind::kNoBundle;
  if (*bundle < m_rules.MinBundle) return Verdict::Kind::kOldBundle;
  if (VersionOf(battle.User->LogicVersion) < m_rules.MinVersion) return Verdict::Kind::kOldVersion;
  switch (battle.Server->Type) {
    // The log does not hold all that these battles are fought with.
    case PlayType::SubCampaignChapter:
    case PlayType::InstanceDungeon: return Verdict::Kind::kNotRun;
    case PlayType::Arena:
      return m_rules.IncludeArena && battle.Server->Enemy ? Verdict::Kind::kTrue : Verdict::Kind::kNotRun;
    default: return Verdict::Kind::kTrue;
  }
}

std::string ReplayJudge::Objection(const PlayLogInfo& reported, const PlayLogInfo& rerun) const {
  // The re-run has the kind of battle from the server, so the player's report cannot lie about it.
  if (rerun.Type != PlayType::GuildHunt) {
    // The text tells what the re-run found: a reported win that the re-run loses gives "it was
    // lost".
    if (reported.IsPlayerWin != rerun.IsPlayerWin) return reported.IsPlayerWin ? "it was lost" : "it was won";
    return m_rules.CheckDetail ? Difference(reported, rerun) : "";
  }
  if (!m_rules.CheckHunt) return m_rules.CheckDetail ? Difference(reported, rerun) : "";
  // Without enemies there is nothing to weigh, and Implausible needs a first one.
  if (FightersOf(reported.Enemy).empty()) return "";
  const std::string implausible = Implausible(reported);
  return implausible.empty() && m_rules.CheckHuntDetail ? Difference(reported, rerun) : implausible;
}

// Takes the first enemy as the boss. A player without basic information has level 0 and so counts
// as a beginner.
std::string ReplayJudge::Implausible(const PlayLogInfo& hunt) const {
  const PlayLogGameCharacterInfo& boss = *FightersOf(hunt.Enemy)[0];
  const int level = LevelOf(hunt.Player);
  // With the default rules 100,000,000 damage is implausible at level 100 but not at level 101.
  if (level <= m_rules.MinLevel && boss.DamageTaken >= m_rules.OverDamage) {
    return Format("{0} damage to the boss at level {1}", boss.DamageTaken, level);
  }
  return boss.DamageDealt == 0 ? "the boss did nothing" : "";
}

std::string ReplayJudge::Difference(const PlayLogInfo& reported, const PlayLogInfo& rerun) const {
  const Fighters& party = FightersOf(reported.Player);
  // The comparison below starts from the reported fighters, so it would not notice one whom the
  // report leaves out.
  if (party.size() != FightersOf(rerun.Player).size()) return "another number of fighters";
  const std::string difference = Difference(party, FightersOf(rerun.Player), true);
  if (!difference.empty()) return difference;
  // In a guild hunt the remaining HP of the enemies is not compared, just the damage.
  return Difference(FightersOf(reported.Enemy), FightersOf(rerun.Enemy), rerun.Type != PlayType::GuildHunt);
}

std::string ReplayJudge::Difference(const Fighters& reported, const Fighters& rerun, bool withHP) const {
  struct Number {
    std::string_view Name;
    std::int32_t PlayLogGameCharacterInfo::*Field;
  };
  static constexpr Number kNumbers[]{{"DamageDealt", &PlayLogGameCharacterInfo::DamageDealt},
                                     {"DamageTaken", &PlayLogGameCharacterInfo::DamageTaken},
                                     {"RemainHP", &PlayLogGameCharacterInfo::RemainHP}};
  for (const auto& fighter : reported) {
    const auto again = std::find_if(rerun.begin(), rerun.end(), [&](const auto& f) { return IsSame(*f, *fighter); });
    if (again == rerun.end()) return "somebody who did not fight";
    for (const auto& [name, field] : kNumbers) {
      if (field == &PlayLogGameCharacterInfo::RemainHP && !withHP) continue;
      const std::int32_t claimed = (*fighter).*field;
      const std::int32_t found = (**again).*field;
      if (Agrees(claimed, found)) continue;
      // The number from the re-run comes first, then the claimed one.
      return Format("{0} of {1} is {2}, not {3}", name, fighter->GameCharacter->UID, found, claimed);
    }
  }
  return "";
}

// The margin is a share of the reported number: with an Epsilon of 0.2, 1000 allows 800 to 1200,
// and -1000 allows -1200 to -800. A reported 0 agrees with 0 alone. The braces matter: minmax of a
// list returns values, while minmax of two arguments would return references to temporaries.
bool ReplayJudge::Agrees(double reported, double rerun) const {
  // A fighter whom damage heals has a negative total.
  const auto [low, high] = std::minmax({(1 - m_rules.Epsilon) * reported, (1 + m_rules.Epsilon) * reported});
  return low <= rerun && rerun <= high;
}

}  // namespace game
