/*
 * Draws a tier's marker, its two texts and the bar towards the next marker. Setup takes the look
 * from MarkerOf and then has ShowTexts choose the wording by the pass's gauge type. Nothing is
 * kept between calls, so Setup must run again when the gauge moves.
 */
#include "features/rewards/passes/UIPassIcon.h"

#include "core/Format.h"
#include "player/PassManager.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UIPassIcon> kClass;

// The other passes count chapters or floors.
bool CountsPoints(const PassData& tier) {
  return tier.passGaugeType == PassGuageType::kMission || tier.passGaugeType == PassGuageType::kInstanceDungeo;
}

bool IsStart(const PassData& tier, int index) {
  // Only the first pass of each group has a start. The first tier of a later pass shows its gauge
  // value like the rest.
  return index == 0 &&
         (tier.passID == PassManager::ChapterPassIDs.front() || tier.passID == PassManager::InfinityPassIDs.front());
}

std::string BarOf(const PassData& tier) {
  const bool isFirst = tier.passGaugeType == PassGuageType::kChapter || tier.passGaugeType == PassGuageType::kMission;
  return Sprites().Get("PassBars", isFirst ? 1 : 2);
}

}  // namespace

void UIPassIcon::Bind(Binder& b) {
  b("m_iconImage", m_iconImage)("m_textNumber", m_textNumber)("m_textLabel", m_textLabel);
  b("m_connector", m_connector)("m_rectGaugebar", m_rectGaugebar);
}

void UIPassIcon::Setup(const PassData& tier, int index) {
  const PassMarker marker = MarkerOf(tier, index);
  // The lit pictures differ by gauge type, while the unlit ones come in two kinds only.
  m_iconImage->SetPicture(marker.IsOn ? Sprites().Get("PassEnableIcons", static_cast<int>(tier.passGaugeType))
                                      : Sprites().Get("PassDisableIcons", CountsPoints(tier) ? 2 : 1));
  // The last tier has no marker after it, so nothing leads on.
  m_connector->SetActive(index + 1 < std::ssize(TiersOf(tier.passID)));
  m_rectGaugebar->SetActive(marker.Fill > 0);
  m_rectGaugebar->SetPicture(BarOf(tier));
  // The connector's height is the full way: a fill of 0.25 on a height of 200 gives 50.
  m_rectGaugebar->GetNode().SetHeight(marker.Fill * m_connector->Size().Y);
  ShowTexts(tier, index);
}

void UIPassIcon::ShowTexts(const PassData& tier, int index) {
  const std::string gauge = Format("{0:N0}", tier.passGaugeTier);
  if (CountsPoints(tier)) {
    // Here the number is the tier's place, counted from 0, and the gauge value moves to the label.
    m_textNumber->SetText(std::to_string(index));
    m_textLabel->SetText(gauge);
  } else if (IsStart(tier, index)) {
    m_textNumber->SetText("-");
    m_textLabel->SetText(Texts().GetString("premium_shop_pass_start"));
  } else {
    const bool isChapter = tier.passGaugeType == PassGuageType::kChapter;
    m_textNumber->SetText(gauge);
    m_textLabel->SetText(
        Texts().GetString(isChapter ? "premium_shop_pass_chapter_gauge" : "premium_shop_pass_infinity_gauge", gauge));
  }
}

}  // namespace game
