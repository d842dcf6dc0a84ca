/*
 * Draws one stage as passed, current or still ahead by comparing its number with the player's
 * current stage, and hands a click on to the map. Initialize() has to come before any click, as it
 * sets the row and the flag that OnClickStageNum() relies on.
 */
#include "features/campaign/chapters/UIStageIcon.h"

#include "features/campaign/chapters/ChapterRules.h"
#include "features/campaign/chapters/UICampaignMap.h"
#include "gamedata/StageNumbers.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

const RegisterClass<UIStageIcon> kClass;

constexpr float kLargeFont = 26;
constexpr float kSmallFont = 22;

}  // namespace

void UIStageIcon::Bind(Binder& b) {
  b("m_stageIcon", m_stageIcon)("m_textStageNum", m_textStageNum)("m_goBossIcon", m_goBossIcon);
  b("m_currentGo", m_currentGo).On("OnClickStageNum", &UIStageIcon::OnClickStageNum);
}

void UIStageIcon::Initialize(Row<game::StageInfoData> sData, int lastStage) {
  StageInfoData = sData;
  GetNode().Rename(std::to_string(sData->ID));
  const int number = NumberInChapter(sData->ID);
  const bool isCurrent = number == Player().CurrentStageNum;
  m_isCleared = number < Player().CurrentStageNum;
  m_currentGo->SetActive(isCurrent);
  // If the current stage is 5, stage 4 gets "passed" while 5 and 6 both get "next"; m_currentGo is
  // what marks 5.
  m_stageIcon->SetPicture(StageIconPicture(m_isCleared ? "passed" : "next", sData->StageSubType));
  m_stageIcon->SetNativeSize();

  auto style = m_textStageNum->Style();
  style.Size = sData->StageSubType == 1 && !isCurrent ? kSmallFont : kLargeFont;
  m_textStageNum->SetStyle(style);
  m_textStageNum->SetText(std::to_string(number));
  // The last stage shows the boss in place of its number.
  m_textStageNum->SetActive(number != lastStage);
  m_goBossIcon->SetActive(number == lastStage);
}

void UIStageIcon::OnClickStageNum() {
  if (m_isCleared) return Refuse();
  Accept(SoundType::sfx_UI_toggle_onoff);
  Ui().Get<UICampaignMap>()->OnToggleStageInfo(*this);
}

}  // namespace game
