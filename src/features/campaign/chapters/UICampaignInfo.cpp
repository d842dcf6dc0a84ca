/*
 * Shows a card for each chapter in a scroll view and snaps to the nearest one after a drag. OnOpen
 * builds the cards and jumps to the player's chapter. Each scroll change then updates
 * m_currentChapterIndex and the cards, and may start the one glide task, which reads that index
 * once the movement has died down.
 */
#include "features/campaign/chapters/UICampaignInfo.h"

#include <cmath>
#include <utility>

#include "engine/Input.h"
#include "engine/animation/Tween.h"
#include "gamedata/Data.h"
#include "gamedata/tables/GameConstantsData.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

const RegisterClass<UICampaignInfo> kClass;

constexpr float kItemsSizeHeight = 349;
constexpr float kRestingChange = 0.0015f;  // of the scroll position in one frame
constexpr float kGlideSeconds = 0.2f;

bool IsFingerDown() { return engine::Input::Create().IsHeld(); }

}  // namespace

void UICampaignInfo::Bind(Binder& b) {
  b("m_scrollRect", m_scrollRect)("m_contentTransform", m_contentTransform);
  b("m_spaceStart", m_spaceStart)("m_spaceEnd", m_spaceEnd)("m_navigateItemTemplate", m_navigateItemTemplate);
  b.On("OnValueChange", &UICampaignInfo::OnValueChange).On("OnClickBack", &UICampaignInfo::OnClickBack);
}

void UICampaignInfo::OnOpen() {
  ShowCards();
  // Half of what the view leaves beside a card: a view 1049 high gives (1049 - 349) / 2 = 350.
  const float space = (m_scrollRect->GetNode().Size().Y - kItemsSizeHeight) / 2;
  for (const auto& spacer : {m_spaceStart, m_spaceEnd}) spacer->SetHeight(space);
  // The new cards and spacers have to be laid out first, since a scroll position is a share of the
  // content's height.
  GetNode().LayoutNow();
  m_scrollRect->SetVerticalPosition(PositionOfChapter(Player().CurrentChapter, m_maxChapterIndex));
  m_scrollRect->SetEnabled(true);
}

void UICampaignInfo::ShowCards() {
  List<Row<ChapterInfoData>> chapters;
  for (int number = 1; number <= Player().GameConstants().LastChapter; ++number) {
    if (const auto chapter = Data().ChapterInfoDataStorage()->GetChapterData(number)) chapters.push_back(chapter);
  }
  // The count also serves as the highest chapter number, so the chapters found have to run from 1
  // without a gap.
  m_maxChapterIndex = static_cast<int>(chapters.size());
  ShowRows(*m_contentTransform, m_navigateItemTemplate, chapters,
           [](UICampaignItem& card, const auto& chapter) { card.Setup(*chapter); });
}

// The mouse wheel starts no glide, which would undo each of its small steps.
void UICampaignInfo::OnValueChange() {
  m_currentChapterIndex = ChapterAtPosition(m_scrollRect->Position().Y, m_maxChapterIndex);
  for (UICampaignItem* card : m_contentTransform->GetAllBelow<UICampaignItem>()) {
    card->SetAnimation(card->ChapterIndex == m_currentChapterIndex);
  }
  if (IsFingerDown() && !m_glide.IsRunning()) m_glide = Start(GlideWhenAtRest());
}

Task UICampaignInfo::GlideWhenAtRest() {
  float position = m_scrollRect->Position().Y;
  for (bool isMoving = true; isMoving;) {
    co_await NextFrame();
    const float before = std::exchange(position, m_scrollRect->Position().Y);
    // Rest needs both a lifted finger and a small change since the last frame; a finger that
    // merely stops keeps the loop waiting.
    isMoving = IsFingerDown() || std::abs(position - before) >= kRestingChange;
  }
  const float target = PositionOfChapter(m_currentChapterIndex, m_maxChapterIndex);
  const auto step = [=, this](float share) { m_scrollRect->SetVerticalPosition(std::lerp(position, target, share)); };
  // The view stays disabled while Vary moves it. OnOpen enables it again, in case a glide has not
  // come to its end.
  m_scrollRect->SetEnabled(false);
  co_await engine::Vary(GetNode(), step, kGlideSeconds);
  m_scrollRect->SetEnabled(true);
}

void UICampaignInfo::OnClickBack() {
  Accept();
  Ui().Open(UIType::kCampaign);
  Close();
}

bool UICampaignInfo::OnBackPressed() {
  if (!IsActive()) return false;
  OnClickBack();
  return true;
}

}  // namespace game
