#include "gamedata/tables/DispatchData.h"

#include <algorithm>

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void DispatchData::Read(Columns& in) {
  in.Id(ID);
  in("Grade", Grade);
  in("Ratio", Ratio);
  in("Title", Title);
  in("Description", Description);
  in("Duration", Duration);
  in("CharacterFaction01", CharacterFaction01);
  in("CharacterGrade01", CharacterGrade01);
  in("CharacterFaction02", CharacterFaction02);
  in("CharacterGrade02", CharacterGrade02);
  in("CharacterFaction03", CharacterFaction03);
  in("CharacterGrade03", CharacterGrade03);
  in("DispatchFaction01", DispatchFaction01);
  in("DispatchGrade01", DispatchGrade01);
  in("RewardIndex", RewardIndex);
  in("RewardAmount", RewardAmount);
}

List<DispatchSlot> DispatchData::Slots() const {
  constexpr std::int32_t kUnused = 999;
  const List<DispatchSlot> all{{CharacterFaction01, CharacterGrade01},
                               {CharacterFaction02, CharacterGrade02},
                               {CharacterFaction03, CharacterGrade03}};
  const auto isUsed = [](const DispatchSlot& slot) { return slot.Realm != kUnused && slot.Grade != kUnused; };
  return {all.begin(), all.begin() + std::ranges::count_if(all, isUsed)};
}

ADD_LOAD_STEPS(DispatchDataStorage);

}  // namespace game
