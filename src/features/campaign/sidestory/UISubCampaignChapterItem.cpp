/*
 * Fills the rows for side stories and seasons, which share one banner with picture, title and star
 * bar. A side story also has a lock that depends on the player's last cleared stage. Tapping an
 * open one passes its chapter to Chosen, and tapping a locked one says what is still needed.
 */
#include "features/campaign/sidestory/UISubCampaignChapterItem.h"

#include "core/Format.h"
#include "features/campaign/sidestory/SideStory.h"
#include "gamedata/Data.h"
#include "gamedata/tables/SeasonAdventureChapterData.h"
#include "gamedata/tables/StageInfoData.h"
#include "gamedata/tables/SubCampaignChapterData.h"
#include "player/ClientDataManager.h"
#include "shell/SpriteManager.h"
#include "ui/kit/NameOfStage.h"

namespace game {
namespace {

const RegisterClass<UIChapterBanner> kBanner;
const RegisterClass<UISubCampaignChapterItem> kClass;
const RegisterClass<UISeasonAdventureChapterItem> kSeason;

// Both kinds of row use this name, so it does not tell a side story from a season with the same
// ID.
std::string NameOfRow(int chapterID) { return Format("UISubCampaignChapterItem_{0}", chapterID); }

// The result is empty when LimitStage has no row in the table, which both callers check.
Row<StageInfoData> LimitStageOf(const SubCampaignChapterData& chapter) {
  return Data().StageInfoDataStorage()->GetStageInfoData(chapter.LimitStage);
}

}  // namespace

void UIChapterBanner::Bind(Binder& b) {
  b("m_bannerImage", m_bannerImage)("m_textTitle", m_textTitle);
  b("m_textStarValue", m_textStarValue)("m_barRect", m_barRect);
}

void UIChapterBanner::Setup(int chapterID, const List<std::int32_t>& stages, const std::string& title,
                            const std::string& picture) {
  const ChapterStars stars = StarsOfChapter(chapterID, stages);
  m_bannerImage->SetPicture(Sprites().GetSubCampaignChapterBg(picture));
  m_textTitle->SetText(title);
  m_textStarValue->SetText(stars.Text());
  // Half of the stars give half of kMaxBarSize, and Share never exceeds 1.
  m_barRect->SetWidth(stars.Share() * kMaxBarSize);
}

// --- A side story

void UISubCampaignChapterItem::Bind(Binder& b) {
  b("m_banner", m_banner)("m_disableGo", m_disableGo)("m_textLimit", m_textLimit);
  b.On("OnClickItem", &UISubCampaignChapterItem::OnClickItem);
}

void UISubCampaignChapterItem::Setup(const Row<SubCampaignChapterData>& chapter) {
  m_subCampaignChapterData = chapter;
  const int id = chapter->ID;
  GetNode().Rename(NameOfRow(id));
  // The picture's number is not padded, unlike the one in the title key: chapter 3 uses
  // strong_chapter_bg3.
  m_banner->Setup(id, chapter->StageList, TitleOfChapter(id), Format("strong_chapter_bg{0}", id));
  m_disableGo->SetActive(!IsOpen());
  const auto limit = LimitStageOf(*chapter);
  // Rows are reused, so the text is emptied when there is no limit stage to name.
  m_textLimit->SetText(limit ? Texts().GetString("mn_subcampaign_limit_01", limit->ChapterNumber) : "");
}

bool UISubCampaignChapterItem::IsOpen() const {
  // Stage IDs are compared by size, which relies on later stages having higher IDs. Clearing the
  // limit stage itself is enough.
  return Player().LastClearedStage >= m_subCampaignChapterData->LimitStage;
}

void UISubCampaignChapterItem::OnClickItem() {
  // The locked look does not stop taps, so the lock is checked again here.
  if (IsOpen()) {
    Accept();
    return Chosen(m_subCampaignChapterData);
  }
  const auto limit = LimitStageOf(*m_subCampaignChapterData);
  // Without a row there is no stage to name, and a general message is shown.
  if (!limit) return Refuse("ui_main_29");
  RefuseSaying(Texts().GetString("content_limit_toast_01", NameOfStage(*limit)));
}

// --- A season

void UISeasonAdventureChapterItem::Bind(Binder& b) {
  b("m_banner", m_banner).On("OnClick", &UISeasonAdventureChapterItem::OnClick);
}

void UISeasonAdventureChapterItem::Setup(const SeasonAdventureChapterData& season) {
  GetNode().Rename(NameOfRow(season.ID));
  // A season's title is a text key from its own row, whereas a side story's is made from its ID.
  m_banner->Setup(season.ID, season.StageList, Texts().GetString(season.Title), season.BannerImage);
}

}  // namespace game
