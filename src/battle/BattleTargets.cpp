/*
 * Moves characters and chooses whom they aim at. The finders return one character, by passing a
 * filter and a key to PickBest or by drawing with PickRandom; GetAdditionalSkillTargets collects
 * several through TargetTaker, which sorts with BattleSort. Candidates come from TotalCharacters
 * or from the line lists, and the order of those lists decides between equal keys, so reordering
 * them changes targets. Draws share the battle's Random: one draw more or less shifts the later
 * ones and with them the rest of the battle.
 */
#include <algorithm>
#include <functional>
#include <limits>

#include "battle/BattleManager.h"
#include "battle/BattleSort.h"
#include "gamedata/tables/CharacterData.h"

namespace game::battle {
namespace {

constexpr int kGreatest = std::numeric_limits<int>::max();

// Characters that are still running in cannot be aimed at, even though they are already on the
// field.
bool IsCandidate(const BattleCharacter& character) {
  return !character.IsGone() && character.State != CharacterState::RunAppear &&
         character.CharacterLogicData->Targetable;
}

// Everybody on the finder's side, or everybody on the other, who can be aimed at.
auto Seen(const BattleCharacter& finder, bool sameSide) {
  // Holds the finder by reference, so the filter must not outlive it. With sameSide the finder
  // itself passes.
  return [&finder, sameSide](const BattleCharacter& character) {
    return character.IsOnSideOf(finder) == sameSide && IsCandidate(character);
  };
}

// Leaves the finder out. In a search by distance it would otherwise win with distance 0.
auto SeenOthers(const BattleCharacter& finder, bool sameSide) {
  return [&finder, seen = Seen(finder, sameSide)](const BattleCharacter& character) {
    return &character != &finder && seen(character);
  };
}

// The character whose key beats the best so far; on equal keys the earlier one stays. best holds the start value and
// then the winner's key.
template <class Accept, class Key, class KeyOf, class Better>
BattleCharacter* PickBest(const std::vector<BattleCharacter*>& characters, Accept accept, Key& best, KeyOf keyOf,
                          Better better) {
  BattleCharacter* winner = nullptr;
  for (BattleCharacter* character : characters) {
    if (!accept(*character)) continue;
    const Key key = keyOf(*character);
    // A key that merely equals the start value does not win either, so the result can be null
    // although somebody was accepted.
    if (!better(key, best)) continue;
    best = key;
    winner = character;
  }
  return winner;
}

template <class Accept, class KeyOf>
BattleCharacter* PickLowest(const std::vector<BattleCharacter*>& characters, Accept accept, KeyOf keyOf) {
  // The call to front() only names the key's type and is never run, so an empty list is fine and
  // gives null.
  auto best = std::numeric_limits<decltype(keyOf(*characters.front()))>::max();
  return PickBest(characters, accept, best, keyOf, std::less<>());
}

template <class Accept, class KeyOf>
BattleCharacter* PickHighest(const std::vector<BattleCharacter*>& characters, Accept accept, KeyOf keyOf) {
  // Starting at -1 lets a key of 0 win, but a key of -1 or less never does: this works for keys
  // that are not negative.
  decltype(keyOf(*characters.front())) best = -1;
  return PickBest(characters, accept, best, keyOf, std::greater<>());
}

// A random number is drawn only when there is somebody to choose from.
template <class Accept>
BattleCharacter* PickRandom(BattleRandomGenerator& random, const std::vector<BattleCharacter*>& characters,
                            Accept accept) {
  const auto accepts = [&](const BattleCharacter* character) { return accept(*character); };
  const auto count = std::count_if(characters.begin(), characters.end(), accepts);
  if (count == 0) return nullptr;
  // The index counts accepted characters only. With those at places 1, 3 and 4 accepted and index
  // 1 drawn, the one at place 3 is returned.
  int index = random.Range(0, static_cast<int>(count));
  return *std::find_if(characters.begin(), characters.end(),
                       [&](const BattleCharacter* character) { return accepts(character) && index-- == 0; });
}

auto DistanceTo(const BattleCharacter& from) {
  return [&from](const BattleCharacter& to) { return Distance(to.Position, from.Position); };
}

auto CurrentStat(StatType stat) {
  return [stat](const BattleCharacter& character) { return character.GetCurrentStatValue(stat); };
}

// A whole percentage, so 50.1 and 50.2 percent are equal and the earlier character in the list is
// taken.
int LifeRatio(BattleCharacter& character) { return ToInt(Ratio(character.CurrentHP(), character.MaxHP()) * 100.0F); }
// Whole numbers here too: 100.1 and 100.2 tie. GetAdditionalSkillTargets compares the unrounded
// stat through CurrentStat instead.
int Atk(const BattleCharacter& character) { return ToInt(character.GetCurrentStatValue(StatType::Atk)); }
// With slash defence 80 and blow defence 50 this gives 50 and HigherDef gives 80, whatever the
// finder attacks with.
int LowerDef(const BattleCharacter& character) {
  return std::min(ToInt(character.GetCurrentStatValue(StatType::SlashDef)),
                  ToInt(character.GetCurrentStatValue(StatType::BlowDef)));
}
int HigherDef(const BattleCharacter& character) {
  return std::max(ToInt(character.GetCurrentStatValue(StatType::SlashDef)),
                  ToInt(character.GetCurrentStatValue(StatType::BlowDef)));
}

constexpr bool HasLines(int side) { return side == 1 || side == 2; }
// 3 - side swaps 1 and 2, so it holds only for sides that pass HasLines.
constexpr int SideSeen(int side, bool sameSide) { return sameSide ? side : 3 - side; }

// Takes the characters of a skill with several targets out of those that could be hit.
class TargetTaker {
 public:
  // A count of 0 or less is allowed and takes nobody.
  TargetTaker(std::vector<BattleCharacter*> candidates, int count) : m_left(std::move(candidates)), m_count(count) {
    m_taken.reserve(m_left.size());
  }

  template <class KeyOf>
  void TakeLowest(KeyOf keyOf) {
    Sort(keyOf);
    while (WantsMore()) Take(0);
  }
  template <class KeyOf>
  void TakeHighest(KeyOf keyOf) {
    // Sorts upwards like TakeLowest and takes from the end. Sorting downwards and taking from the
    // front could choose differently among equal keys.
    Sort(keyOf);
    while (WantsMore()) Take(m_left.size() - 1);
  }
  void TakeRandom(BattleRandomGenerator& random) {
    while (WantsMore()) Take(static_cast<std::size_t>(random.Range(0, static_cast<int>(m_left.size()))));
  }
  // First out of the line, then out of all.
  void TakeRandom(BattleRandomGenerator& random, std::vector<BattleCharacter*> line) {
    // With a count of 3 and a line of two, both are taken in random order and the third is drawn
    // from the remaining candidates.
    while (m_count > 0 && !line.empty()) {
      const int index = random.Range(0, static_cast<int>(line.size()));
      const auto chosen = line.begin() + index;
      m_taken.push_back(*chosen);
      const auto known = std::find(m_left.begin(), m_left.end(), *chosen);
      // Without this the draw from all below could take the same character twice.
      if (known != m_left.end()) m_left.erase(known);
      line.erase(chosen);
      --m_count;
    }
    TakeRandom(random);
  }

  // Hands the list over and leaves the taker without it, so call it once, at the end.
  std::vector<BattleCharacter*> Taken() { return std::move(m_taken); }

 private:
  // The comparison never answers "equal": between equal keys the steps of the sort decide.
  template <class KeyOf>
  void Sort(KeyOf keyOf) {
    BattleSort(m_left,
               [&](const BattleCharacter* a, const BattleCharacter* b) { return keyOf(*a) > keyOf(*b) ? 1 : -1; });
  }
  bool WantsMore() const { return m_count > 0 && !m_left.empty(); }
  void Take(std::size_t index) {
    const auto chosen = m_left.begin() + static_cast<std::ptrdiff_t>(index);
    m_taken.push_back(*chosen);
    m_left.erase(chosen);
    --m_count;
  }

  std::vector<BattleCharacter*> m_left;
  std::vector<BattleCharacter*> m_taken;
  int m_count;
};

}  // namespace

// --- Places

void BattleManager::Move(BattleCharacter& character, Vector2 move) {
  const Vector2 target = character.Position + move;
  // Both may be outside the box. Clamping a character that runs in would put it on the edge at
  // once and spoil the timing of its arrival.
  if (character.IsProjectile() || character.State == CharacterState::RunAppear) {
    character.Position = target;
    PublishMove(character);
  } else {
    SetPosition(character, target);
  }
}

void BattleManager::SetPosition(BattleCharacter& character, Vector2 target) {
  character.Position = IntoBox(target);
  PublishMove(character);
}

Vector2 BattleManager::IntoBox(Vector2 position) const {
  return {Clamped(position.x, m_bottomLeft.x, m_topRight.x), Clamped(position.y, m_bottomLeft.y, m_topRight.y)};
}

// Most events of a battle are steps, which are only shown.
void BattleManager::PublishMove(const BattleCharacter& character) {
  if (!ForSimulate) Publish(BattleLog::EventType::Move, character, character.Position.x, character.Position.y);
}

// Asks the line lists that CreateCharacter fills, not the position on the field, so walking
// forward changes nothing and a summon stands in neither line.
bool BattleManager::IsStandOn(const BattleCharacter& character, bool frontLine) const {
  if (!HasLines(character.Side)) return false;
  const Line& line = LineOf(character.Side, frontLine);
  return std::find(line.begin(), line.end(), &character) != line.end();
}

// Wider than the finders' filter: an enemy that is running in or cannot be targeted still counts
// as living.
bool BattleManager::HasLivingEnemy(const BattleCharacter& character) const {
  return std::any_of(TotalCharacters.begin(), TotalCharacters.end(),
                     [&](const BattleCharacter* other) { return !other->IsOnSideOf(character) && !other->IsDead(); });
}

// --- Finders

BattleCharacter* BattleManager::FindNearestTarget(BattleCharacter& requester, bool sameSide) const {
  BattleCharacter* found = PickLowest(TotalCharacters, SeenOthers(requester, sameSide), DistanceTo(requester));
  // Alone on its side, the requester gets itself. The Nearest and Farthest rules in FindByRule
  // lack this fallback and give null.
  return !found && sameSide ? &requester : found;
}

BattleCharacter* BattleManager::FindFarthestTarget(BattleCharacter& requester, bool sameSide) const {
  BattleCharacter* found = PickHighest(TotalCharacters, SeenOthers(requester, sameSide), DistanceTo(requester));
  return !found && sameSide ? &requester : found;
}

BattleCharacter* BattleManager::FindJobType(BattleCharacter& requester, JobType targetJob, bool sameSide) {
  const auto others = SeenOthers(requester, sameSide);
  const auto ofJob = [&](const BattleCharacter& character) {
    return character.CharacterLogicData->Job == targetJob && others(character);
  };
  BattleCharacter* found = PickRandom(Random, TotalCharacters, ofJob);
  // Falls back to any other character of that side. The failed search above drew no number, so one
  // call makes at most one draw.
  return found ? found : PickRandom(Random, TotalCharacters, others);
}

BattleCharacter* BattleManager::GetLowestLifeRatioCharacter(BattleCharacter& finder, bool sameSide, int& ratio) const {
  // When nobody is found, ratio keeps this value and the result is null.
  ratio = kGreatest;
  return PickBest(TotalCharacters, Seen(finder, sameSide), ratio, LifeRatio, std::less<>());
}

// The line lists keep their dead: a line rule may name one.
BattleCharacter* BattleManager::FindInLine(const BattleCharacter& finder, bool sameSide, bool frontLine) {
  const auto anybody = [](const BattleCharacter&) { return true; };
  BattleCharacter* found = nullptr;
  // A finder on neither side 1 nor 2 has no line and goes straight to the draw from all.
  if (HasLines(finder.Side)) found = PickRandom(Random, LineOf(SideSeen(finder.Side, sameSide), frontLine), anybody);
  return found ? found : PickRandom(Random, TotalCharacters, Seen(finder, sameSide));
}

BattleCharacter* BattleManager::FindSamePosition(const BattleCharacter& finder, bool sameSide) {
  if (HasLines(finder.Side)) {
    for (BattleCharacter* character : LineOf(SideSeen(finder.Side, sameSide), finder.StartIndex < 2)) {
      // The opposite slot is returned without asking whether it can be aimed at, and no number is
      // drawn. A finder from slot 3 searches the rear line for StartIndex 3.
      if (character->StartIndex == finder.StartIndex) return character;
    }
  }
  return PickRandom(Random, TotalCharacters, Seen(finder, sameSide));
}

std::optional<BattleCharacter*> BattleManager::FindByRule(SkillTargetType rule, BattleCharacter& finder,
                                                          bool sameSide) {
  const auto& all = TotalCharacters;
  const auto seen = Seen(finder, sameSide);
  const auto others = SeenOthers(finder, sameSide);
  switch (rule) {
    case SkillTargetType::None: break;
    case SkillTargetType::Random: return PickRandom(Random, all, seen);
    case SkillTargetType::Self: return &finder;
    case SkillTargetType::Nearest: return PickLowest(all, others, DistanceTo(finder));
    case SkillTargetType::Farthest: return PickHighest(all, others, DistanceTo(finder));
    case SkillTargetType::LowLife: return PickLowest(all, seen, LifeRatio);
    case SkillTargetType::HighLife: return PickHighest(all, seen, LifeRatio);
    case SkillTargetType::LowAtk: return PickLowest(all, seen, Atk);
    case SkillTargetType::HighAtk: return PickHighest(all, seen, Atk);
    case SkillTargetType::LowDef: return PickLowest(all, seen, LowerDef);
    case SkillTargetType::HighDef: return PickHighest(all, seen, HigherDef);
    case SkillTargetType::Front: return FindInLine(finder, sameSide, true);
    case SkillTargetType::Rear: return FindInLine(finder, sameSide, false);
    case SkillTargetType::SamePosition: return FindSamePosition(finder, sameSide);
  }
  // No value means that the rule names no search, while a null pointer inside the optional means
  // that a search found nobody.
  return std::nullopt;
}

std::vector<BattleCharacter*> BattleManager::GetAdditionalSkillTargets(BattleCharacter& user,
                                                                       const BattleCharacter* mainTarget,
                                                                       SkillType targetClass, SkillTargetType rule,
                                                                       int count, bool includeMainTarget) {
  const auto canBeHit = [&](const BattleCharacter* character) {
    return IsCandidate(*character) && (includeMainTarget || character != mainTarget);
  };
  const auto isOnItsSide = [&](const BattleCharacter* character) {
    if (targetClass == SkillType::FriendTargetSkill) return character->IsOnSideOf(user);
    if (targetClass == SkillType::EnemyTargetSkill) return !character->IsOnSideOf(user);
    return true;
  };
  std::vector<BattleCharacter*> candidates;
  candidates.reserve(TotalCharacters.size());
  std::copy_if(TotalCharacters.begin(), TotalCharacters.end(), std::back_inserter(candidates),
               [&](const BattleCharacter* character) {
                 // The user is at distance 0 from itself and would use up a place under Nearest.
                 return canBeHit(character) && isOnItsSide(character) &&
                        (rule != SkillTargetType::Nearest || character != &user);
               });

  // The main target counts towards the number: a skill with 3 targets takes 2 more here when it is
  // left out, and one with a single target takes none.
  TargetTaker taker(std::move(candidates), includeMainTarget ? count : count - 1);
  // Plain HP, not the percentage that FindByRule compares: 200 of 200 is lower here than 300 of
  // 1000.
  const auto currentHP = [](const BattleCharacter& character) { return character.CurrentHP(); };
  // Only the defence that meets the user's kind of attack counts, unlike LowerDef and HigherDef,
  // which look at both.
  const bool isBlow = user.CharacterLogicData->AtkType == AttackType::Blow;
  const auto defence = CurrentStat(isBlow ? StatType::BlowDef : StatType::SlashDef);
  switch (rule) {
    // Spreads out from the main target, or from the user when there is none.
    case SkillTargetType::None: taker.TakeLowest(DistanceTo(mainTarget ? *mainTarget : user)); break;
    case SkillTargetType::Random: taker.TakeRandom(Random); break;
    // The user stays among the candidates under Self, so at distance 0 it sorts to the front
    // unless somebody shares its spot.
    case SkillTargetType::Self:
    case SkillTargetType::Nearest: taker.TakeLowest(DistanceTo(user)); break;
    case SkillTargetType::Farthest: taker.TakeHighest(DistanceTo(user)); break;
    case SkillTargetType::LowLife: taker.TakeLowest(currentHP); break;
    case SkillTargetType::HighLife: taker.TakeHighest(currentHP); break;
    case SkillTargetType::LowAtk: taker.TakeLowest(CurrentStat(StatType::Atk)); break;
    case SkillTargetType::HighAtk: taker.TakeHighest(CurrentStat(StatType::Atk)); break;
    case SkillTargetType::LowDef: taker.TakeLowest(defence); break;
    case SkillTargetType::HighDef: taker.TakeHighest(defence); break;
    case SkillTargetType::Front:
    case SkillTargetType::Rear: {
      // A friend skill looks at the user's own line and an enemy skill at the opposite one: an
      // enemy skill of side 2 gives side 1.
      const bool isFirstSide = targetClass == SkillType::FriendTargetSkill
                                   ? user.Side == 1
                                   : targetClass == SkillType::EnemyTargetSkill && user.Side == 2;
      const Line& members = LineOf(isFirstSide ? 1 : 2, rule == SkillTargetType::Front);
      Line line;
      // FindInLine accepts every member of a line; here each has to pass canBeHit first. If the
      // line runs short, the taker goes on with the other candidates.
      std::copy_if(members.begin(), members.end(), std::back_inserter(line), canBeHit);
      taker.TakeRandom(Random, std::move(line));
      break;
    }
    // This rule adds no targets, so the list comes back empty.
    case SkillTargetType::SamePosition: break;
  }
  return taker.Taken();
}

}  // namespace game::battle
