/*
 * Fills one card of the chapter list from the player's progress. Setup stores the chapter's number
 * first, since the captions depend on it, and puts the animator into a resting pose. From then on
 * SetAnimation follows the scrolling of the list and plays only changes. A click opens the map on
 * the card of the player's current chapter and is refused on the others.
 */
#include "features/campaign/chapters/UICampaignItem.h"

#include "features/campaign/chapters/UICampaignMap.h"
#include "gamedata/Data.h"
#include "player/ClientDataManager.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UICampaignItem> kClass;

constexpr int kStagesShown = 5;

// `distance` counts stages from the player's. Whoever has finished the campaign stands on its last stage.
std::string IconPicture(int distance) {
  if (distance < 0) return StageIconPicture("passed", 1);
  const auto stages = Data().StageInfoDataStorage();
  // The current stage is the one after the last cleared, hence the + 1: distance 2 asks for the
  // third stage after that one. A stage without a row gets the plain picture.
  const auto stage = stages->GetStageInfoData(stages->GetStageIDModify(Player().LastClearedStage, distance + 1));
  return StageIconPicture(distance == 0 ? "current" : "next", stage ? stage->StageSubType : 1);
}

}  // namespace

void UICampaignItem::Bind(Binder& b) {
  b("m_imageChapter", m_imageChapter)("m_chapterComplete", m_chapterComplete)("m_lockObject", m_lockObject);
  b("m_textChapterLabels", m_textChapterLabels, 2)("m_textChapterNames", m_textChapterNames, 2);
  b("m_stages", m_stages)("m_imageStageIcons", m_imageStageIcons, kStagesShown);
  b("m_textStages", m_textStages, kStagesShown)("m_imageLines", m_imageLines, kStagesShown);
  b("m_friendIcons", m_friendIcons)("m_animator", m_animator).On("OnClickCampaign", &UICampaignItem::OnClickCampaign);
}

void UICampaignItem::Setup(const ChapterInfoData& chapter) {
  ChapterIndex = chapter.Chapter;
  GetNode().Rename(std::to_string(ChapterIndex));
  m_imageChapter->SetPicture(Sprites().GetCampaignChapterBg(chapter.ChapterImage));
  m_chapterComplete->SetActive(ChapterIndex < Player().CurrentChapter);
  ShowCaptions(chapter);
  m_friendIcons->SetInfo(OthersInChapter(Player().FriendPlayerInfos, ChapterIndex));
  // SetAnimation compares with this value, so it has to match the pose that is played below.
  m_isCurrent = ChapterIndex == Player().CurrentChapter;
  m_stages->SetActive(m_isCurrent);
  if (m_isCurrent) ShowStages(chapter);
  m_animator->Play(m_isCurrent ? "Idle" : "Close_Idle");
}

void UICampaignItem::ShowCaptions(const ChapterInfoData& chapter) {
  const bool isLocked = ChapterIndex > Player().CurrentChapter;
  m_lockObject->SetActive(isLocked);
  m_imageChapter->SetGrey(isLocked);
  for (std::size_t i = 0; i < m_textChapterLabels.size(); ++i) {
    // A locked card shows index 0 and hides index 1; any other card does the reverse.
    const bool isShown = isLocked == (i == 0);
    m_textChapterLabels[i]->SetText(Texts().GetString("ui_campaign_chapter", ChapterIndex));
    m_textChapterLabels[i]->SetActive(isShown);
    m_textChapterNames[i]->SetText(Texts().GetString(chapter.Title));
    m_textChapterNames[i]->SetActive(isShown);
  }
}

void UICampaignItem::ShowStages(const ChapterInfoData& chapter) {
  for (std::size_t slot = 0; slot < kStagesShown; ++slot) {
    // Slots 0 to 4 become distances -2 to 2. On stage 1 the numbers are -1, 0, 1, 2 and 3, so the
    // first two slots stay hidden.
    const int distance = static_cast<int>(slot) - kStagesShown / 2;
    const int number = Player().CurrentStageNum + distance;
    const bool exists = number >= 1 && number <= chapter.StageNumber;
    m_imageStageIcons[slot]->SetActive(exists);
    // A line leads on to the next stage, so the chapter's last stage has none.
    m_imageLines[slot]->SetActive(exists && number != chapter.StageNumber);
    if (!exists) continue;
    m_imageStageIcons[slot]->SetPicture(IconPicture(distance));
    m_textStages[slot]->SetText(std::to_string(number));
    m_imageLines[slot]->SetPicture(distance < 0 ? "stage-line-passed/straight" : "stage-line-ahead/straight");
  }
}

void UICampaignItem::SetAnimation(bool isCurrent) {
  // The list calls this for every card at each scroll change; without the check the animation
  // would start over each time.
  if (isCurrent == m_isCurrent) return;
  m_isCurrent = isCurrent;
  m_animator->Play(isCurrent ? "Open" : "Close");
}

void UICampaignItem::OnClickCampaign() {
  if (ChapterIndex != Player().CurrentChapter) return Refuse();
  Accept();
  Ui().Close(UIType::kCampaignInfo);
  Ui().Open<UICampaignMap>()->SetPreUI(UIType::kCampaignInfo);
}

}  // namespace game
