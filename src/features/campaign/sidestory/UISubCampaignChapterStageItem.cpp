/*
 * Draws the button of one stage from the values handed to SetInfo, and keeps the state and the ID
 * for a later tap. An accepted tap passes the ID to Chosen, which the owner must have assigned by
 * then.
 */
#include "features/campaign/sidestory/UISubCampaignChapterStageItem.h"

#include "player/SideStoryStars.h"

namespace game {
namespace {

const RegisterClass<UISubCampaignChapterStageItem> kClass;

}  // namespace

void UISubCampaignChapterStageItem::Bind(Binder& b) {
  b("m_textStageNum", m_textStageNum)("m_lockGo", m_lockGo)("m_currentBack", m_currentBack);
  b("m_starList", m_starList, kStarMax).On("OnClickStage", &UISubCampaignChapterStageItem::OnClickStage);
}

void UISubCampaignChapterStageItem::SetInfo(StageState state, int index, int stageID, int starValue) {
  m_stageState = state;
  m_stageID = stageID;
  GetNode().Rename(std::to_string(stageID));
  // The index counts from 0 and the label from 1, so index 0 reads "1".
  m_textStageNum->SetText(std::to_string(index + 1));
  m_lockGo->SetActive(state == StageState::kLock);
  m_currentBack->SetActive(state == StageState::kCurrent);
  ShowFirst(m_starList, starValue);
}

void UISubCampaignChapterStageItem::OnClickStage() {
  if (m_stageState == StageState::kLock) return Refuse("mn_subcampaign_toast_03");
  if (m_stageState == StageState::kGetAllStar) return Refuse("mn_subcampaign_toast_02");
  // A locked or fully starred stage has returned above, so Chosen runs just for the other states.
  Accept();
  Chosen(m_stageID);
}

}  // namespace game
