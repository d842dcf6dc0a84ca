#include "gamedata/tables/DispatchData.h"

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

ADD_LOAD_STEPS(DispatchDataStorage);

}  // namespace game
