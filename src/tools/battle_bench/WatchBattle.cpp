/*
 * Runs a battle frame by frame and prints its log as sentences. After a processed frame the
 * Spectator first learns the names of new characters, then tells the events added since its last
 * call, then compares states to report deaths. It takes part in nothing and reads all it tells
 * from the manager.
 */
#include "tools/battle_bench/WatchBattle.h"

#include <iostream>
#include <map>
#include <string>

#include "core/Format.h"
#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/BuffData.h"
#include "gamedata/tables/CharacterData.h"
#include "tools/battle_bench/SampleBattle.h"

namespace game::battle {
namespace {

using EventType = BattleLog::EventType;

// Everything but the movement of bodies, effects and cameras.
const std::map<EventType, std::string_view> kLines{
    {EventType::Attack, "{0} hits {1} for {2:F0}, {3:F0} HP left"},
    {EventType::AttackCri, "{0} hits {1} critically for {2:F0}, {3:F0} HP left"},
    {EventType::AttackMiss, "{0} misses {1}"},
    {EventType::AttackBlock, "{0} is blocked by {1}"},
    {EventType::AttackDoT, "{0} suffers {2:F0} from what {1} did, {3:F0} HP left"},
    {EventType::Heal, "{0} heals {1} by {5:F0}, {3:F0} HP now"},
    {EventType::HealHoT, "{0} recovers {5:F0} thanks to {1}, {3:F0} HP now"},
    {EventType::UseManualSkill, "{0} uses the manual skill"},
    {EventType::AddBuff, "{0} gets {6} of {4:0.###} for {3:F0} frames"},
    {EventType::RemoveBuff, "{0} loses {6}"},
    {EventType::SummonCharacter, "{0} summons {1}"},
    {EventType::StackByTotalDamageUpdate, "{0} has brought {1} to stack {2:F0} with {3:F0} damage"},
};

// Remembers how far the log has been told, and names and states by battle id. It holds a reference
// to the manager, which must outlive it.
class Spectator {
 public:
  explicit Spectator(BattleManager& manager) : m_manager(manager) {}

  // What has happened since the last call.
  void Tell() {
    // Names come before events, and from the waiting list too, so that an event about a character
    // who has just been summoned finds its name.
    for (const BattleCharacter* character : m_manager.TotalCharacters) Meet(*character);
    for (const BattleCharacter* character : m_manager.AddListBeforeProcess) Meet(*character);
    const auto& events = m_manager.BattleLogger->battleLogs;
    for (; m_told < events.size(); ++m_told) Tell(events[m_told]);
    for (const BattleCharacter* character : m_manager.TotalCharacters) {
      // The state is compared with that of the last call, so a fall is told when the state changes
      // and not again for as long as the character lies there.
      CharacterState& known = m_states[character->BattleID];
      if (known != character->State && character->IsDead()) Print(NameOf(character->BattleID) + " falls");
      known = character->State;
    }
  }

 private:
  void Meet(const BattleCharacter& character) {
    const std::string side = character.Side == 1 ? "<" : ">";
    // An id that is already known keeps its entry. Entries are not removed, so later events can
    // still name a character who has left the lists.
    m_names.emplace(character.BattleID,
                    side + character.CharacterLogicData->NameForLog + "#" + std::to_string(character.BattleID) + side);
  }

  void Tell(const BattleLog& event) {
    // An event type without a line in the table is passed over in silence.
    const auto line = kLines.find(event.Type);
    if (line == kLines.end()) return;
    // The meaning of the values depends on the type: for the two buff events Value2 is the buff's
    // id, for the others in the table Value1 is taken as the other character's battle id.
    const bool isBuff = event.Type == EventType::AddBuff || event.Type == EventType::RemoveBuff;
    const auto buff = m_manager.Data().BuffDataStorage()->GetBuffData(isBuff ? static_cast<int>(event.Value2) : 0);
    const std::string other = isBuff ? std::string() : NameOf(static_cast<int>(event.Value1));
    // Placeholders {2} to {5} are Value2 to Value5 and {6} is the buff's name, which stays empty
    // when no row was found.
    Print(Format(line->second, NameOf(event.OwnerID), other, event.Value2, event.Value3, event.Value4, event.Value5,
                 buff ? buff->Name : std::string()));
  }

  // An id that was never met is printed as its bare number, such as #17.
  std::string NameOf(int battleId) const {
    const auto name = m_names.find(battleId);
    return name == m_names.end() ? "#" + std::to_string(battleId) : name->second;
  }

  void Print(const std::string& text) const { std::cout << Format("{0:D5}  {1}\n", m_manager.Frame, text); }

  BattleManager& m_manager;
  std::size_t m_told = 0;
  std::map<int, std::string> m_names;
  std::map<int, CharacterState> m_states;
};

}  // namespace

void WatchBattle(SampleBattle& battle) {
  BattleManager& manager = battle.Manager();
  battle.Begin();
  Spectator spectator(manager);
  while (manager.Process() && !battle.IsOver()) spectator.Tell();
  spectator.Tell();
  std::cout << Format("The battle ends after {0} frames; side {1} wins.\n", manager.ActualBattleFrame, manager.WinSide);
}

}  // namespace game::battle
