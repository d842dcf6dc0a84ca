#include "features/characters/strengthen/BulkStrengthening.h"

#include <algorithm>
#include <tuple>

#include "core/OrderedMap.h"
#include "core/Records.h"
#include "model/CharacterInfoComparer.h"
#include "player/ClientDataManager.h"
#include "ui/kit/Tap.h"
#include "ui/widgets/UINoticeBase.h"

namespace game {
namespace {

constexpr int kSuggestedGrade = 3;

const RegisterNotice kNotice("CharacterStrengthen", [] {
  return !IsLocked(ContentLimitDataType::kStrengthen) && !FastStrengthenings().empty();
});

// Characters of one grade that can be materials of each other, in the order in which they were found.
using Groups = OrderedMap<int, CharacterList>;

// The first members become the targets, and the next ones are dealt to them in turn.
// Those that are too few for another target stay out.
List<Strengthening> Deal(const CharacterList& group) {
  const auto unit = static_cast<std::size_t>(GradeRowOf(group.front()->Grade())->MaterialNum1) + 1;
  const std::size_t targets = group.size() / unit;
  List<Strengthening> dealt;
  for (std::size_t i = 0; i < targets; ++i) dealt.push_back({.Target = group[i]});
  for (std::size_t i = targets; i < targets * unit; ++i) dealt[i % targets].Materials.push_back(group[i]);
  return dealt;
}

template <class Order>
List<Strengthening> DealAll(const Groups& groups, Order order) {
  List<Strengthening> all;
  for (const auto& [key, members] : groups) {
    CharacterList sorted = members;
    std::ranges::sort(sorted, order);
    Append(all, Deal(sorted));
  }
  return all;
}

bool OwnsHeroicCopyOf(const TempCharacterInfo& character) {
  return std::ranges::any_of(Player().TempCharacterInfos, [&character](const auto& other) {
    return other->DataID() == character.DataID() && other->Grade() == GradeEnum::kHeroic;
  });
}

// Among equal levels, a character with a heroic copy comes first: the next grade needs copies of one character.
bool IsSuggestedBefore(const Ref<TempCharacterInfo>& a, const Ref<TempCharacterInfo>& b) {
  const auto rank = [](const TempCharacterInfo& one) {
    return std::tuple(one.Level(), OwnsHeroicCopyOf(one), one.DataID());
  };
  const auto order = rank(*a) <=> rank(*b);
  return order != 0 ? order > 0 : a->UID() < b->UID();
}

}  // namespace

List<Strengthening> FastStrengthenings() {
  Groups groups;
  for (const auto& character : Player().TempCharacterInfos) {
    const int grade = character->Grade();
    if (grade != GradeEnum::kRare && grade != GradeEnum::kHeroic) continue;
    groups[grade * 10000 + character->DataID()].push_back(character);
  }
  return DealAll(groups, CharacterInfoComparer(CharacterSortType::kLevel));
}

List<Strengthening> SuggestedStrengthenings() {
  Groups groups;
  for (const auto& character : Player().TempCharacterInfos) {
    if (character->Grade() == kSuggestedGrade) groups[static_cast<int>(character->RealmType())].push_back(character);
  }
  return DealAll(groups, IsSuggestedBefore);
}

}  // namespace game
