/*
 * Shows one step of a bounty with its number, state and clear reward. SetInfo keeps the stage ID,
 * which OnClickTry hands to UIBounty::TryStage, where the day and the tickets are checked.
 */
#include "features/content/bounty/UIBountyStageItem.h"

#include "core/Format.h"
#include "features/content/bounty/UIBounty.h"
#include "gamedata/Data.h"
#include "gamedata/tables/StageInfoData.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

const RegisterClass<UIBountyStageItem> kClass;

}  // namespace

void UIBountyStageItem::Bind(Binder& b) {
  b("m_textLevel", m_textLevel)("m_stateTexts", m_stateTexts, 3)("m_uiPackageRewardLayout", m_uiPackageRewardLayout);
  b("m_enableButton", m_enableButton)("m_disablePanel", m_disablePanel);
  b.On("OnClickTry", &UIBountyStageItem::OnClickTry).On("OnClickDisable", &UIBountyStageItem::OnClickDisable);
}

void UIBountyStageItem::SetInfo(int bountyID, int index, int stageID) {
  m_stageID = stageID;
  // `index` counts from 0 but is shown from 1, so the first step reads 1.
  m_textLevel->SetText(Format("{0}. {1}", Texts().GetString("mn_character_10"), index + 1));
  const BountyStageState state = Player().GetBountyStageState(bountyID, index);
  // The state's number picks the text, so the three bound texts must follow the order of
  // BountyStageState.
  ShowOnly(m_stateTexts, static_cast<int>(state));
  ShowTwin(m_enableButton, m_disablePanel, state != BountyStageState::kLock);
  m_uiPackageRewardLayout->SetInfo(Data().StageInfoDataStorage()->GetStageInfoData(stageID)->ClearRewardIndex);
}

void UIBountyStageItem::OnClickTry() { Ui().Get<UIBounty>()->TryStage(m_stageID); }

}  // namespace game
