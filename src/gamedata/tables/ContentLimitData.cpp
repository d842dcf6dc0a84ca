/*
 * Decides whether a content is still locked by comparing the last cleared stage with the one its
 * row asks for, and can tell the player why. Progress, texts and messages come through functions
 * that SetServices stores in one object shared by all instances. Until they are set, index 0 is
 * taken as it stands and no message appears.
 */
#include "gamedata/tables/ContentLimitData.h"

#include "core/Format.h"
#include "core/Log.h"
#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"
#include "gamedata/LogicDataManager.h"

namespace game {

namespace {

// Created on first use, so the services can be set before any table exists.
ContentLimitServices& Services() {
  static ContentLimitServices services;
  return services;
}

}  // namespace

void ContentLimitData::Read(Columns& in) { in("ConditionValue", ConditionValue); }

void ContentLimitDataStorage::SetServices(ContentLimitServices services) { Services() = std::move(services); }

bool ContentLimitDataStorage::IsLimitCondition(ContentLimitDataType type, std::int32_t index, bool isShowToast) const {
  const Row<ContentLimitData> row = Find(static_cast<std::int32_t>(type));
  if (!row) return true;
  const std::int32_t cleared = index == 0 && Services().LastClearedStage ? Services().LastClearedStage() : index;
  // Clearing the very stage asked for opens the content: 12 is not below 12. The closed mark needs
  // its own test, as 5 is not below -1 either and would pass.
  const bool isLocked = cleared < row->ConditionValue || row->ConditionValue == kPostLaunchDevelopmentIndex;
  if (isLocked && isShowToast) ShowWhyLocked(row->ConditionValue);
  return isLocked;
}

std::int32_t ContentLimitDataStorage::GetLimitStage(ContentLimitDataType type) const {
  const Row<ContentLimitData> row = Find(static_cast<std::int32_t>(type));
  // Also the value of a content open from the start, so 0 alone does not tell whether
  // IsLimitCondition would lock it.
  return row ? row->ConditionValue : 0;
}

void ContentLimitDataStorage::ShowWhyLocked(std::int32_t condition) const {
  const ContentLimitServices& ask = Services();
  if (!ask.ShowToast || !ask.GetString) return;
  if (condition == kPostLaunchDevelopmentIndex) {
    return ask.ShowToast(ask.GetString("ui_main_29"));
  }
  // The condition is a stage id, so its name comes from the stage table, which must be loaded by
  // then.
  const Row<StageInfoData> stage = m_data.StageInfoDataStorage()->GetStageInfoData(condition);
  if (!stage || !ask.GetStageName) {
    return LogWarning(Format("a content is opened by stage {0}, which does not exist", condition));
  }
  ask.ShowToast(Format(ask.GetString("content_limit_toast_01"), ask.GetStageName(*stage)));
}

ADD_LOAD_STEPS(ContentLimitDataStorage);

}  // namespace game
