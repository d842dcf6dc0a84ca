/*
 * Draws parties, fighters, equipment and taps from a single seeded generator. Party calls Fighter,
 * which calls Equipment, and each takes its draws in a fixed order, so one number gives the same
 * result wherever it is used.
 */
#include "tools/battle_bench/SampleDraws.h"

#include <string>

namespace game::battle {
namespace {

// Rows of tests/data/battle.
constexpr int kFirstCharacter = 101;
constexpr int kCharacterCount = 34;
constexpr int kFirstItem = 1001;  // kinds are 10 apart; two grades of each
constexpr int kItemKinds = 6;

}  // namespace

BattleParticipants SampleDraws::Party() {
  BattleParticipants party;
  // Three parties in four are full and draw nothing for their slots; in the others each slot is
  // filled with a chance of one half.
  const bool isFull = Draw(0, 3) > 0;
  for (int slot = 0; slot < 5; ++slot) {
    if (isFull || Draw(0, 1) == 1) party.Add(slot, Fighter());
  }
  if (party.IsEmpty()) {
    // Drawn in a statement of its own because the order in which a call's arguments are evaluated
    // is up to the compiler.
    const Ref<BattleParticipant> fighter = Fighter();
    party.Add(Draw(0, 4), fighter);
  }
  return party;
}

Ref<BattleParticipant> SampleDraws::Fighter() {
  auto fighter = MakeRef<BattleParticipant>();
  TempCharacterInfo& info = *fighter->CharacterInfo;
  info.SetDataID(kFirstCharacter + Draw(0, kCharacterCount - 1));
  info.SetLevel(Draw(1, 40));
  info.SetGrade(Draw(1, 6));
  info.SetUID("fighter " + std::to_string(Draw(1, 1'000'000)));
  fighter->StartHPRatio = m_random.Range(0.3F, 1.0F);
  fighter->StartRageRatio = m_random.Range(0.0F, 1.0F);
  fighter->EquipItemInfos = Equipment();
  return fighter;
}

List<Ref<protocol::ItemInfo>> SampleDraws::Equipment() {
  List<Ref<protocol::ItemInfo>> items;
  for (int kind = 0; kind < kItemKinds; ++kind) {
    // About one kind in three is worn.
    if (Draw(0, 2) > 0) continue;
    // Kind 2 with draw 1 gives id 1022, and from that the grade below is 21 % 10 + 1 = 2.
    const int id = kFirstItem + kind * 10 + Draw(0, 1);
    const auto quality = static_cast<protocol::EquipmentQuality>(Draw(0, 2));
    const int strengthen = Draw(0, 3);
    items.push_back(MakeRef(protocol::ItemInfo{
        .ItemID = id,
        .Count = 1,
        .Equipment = MakeRef(protocol::EquipmentInfo{
            .DataID = id, .Quality = quality, .Grade = (id - kFirstItem) % 10 + 1, .Strengthen = strengthen})}));
  }
  return items;
}

void SampleDraws::TapSomewhere(BattleManager& manager) {
  for (const BattleCharacter* character : manager.TotalCharacters) {
    // Drawn before the side is looked at, so the right side's characters use up draws too.
    const bool isTapped = Draw(0, 39) == 0;
    if (isTapped && character->Side == 1) character->ActivateManualSkillAtThisFrame = true;
  }
}

}  // namespace game::battle
