/*
 * Builds the farm's list, one row for each perk group, and scrolls the group of a selected perk to
 * the top. Initialize() must run before SetInfo() and Select(), as it makes the toggles and counts
 * the groups they depend on. Select() lengthens the list and starts the scrolling task, and
 * Deselect() undoes both.
 */
#include "features/content/facilities/UIFacilityFarm.h"

#include <cmath>

#include "engine/FrameLoop.h"
#include "features/content/facilities/UIFacilityPerk.h"
#include "features/content/facilities/UIFacilityToggle.h"
#include "ui/kit/TouchBlock.h"

namespace game {
namespace {

const RegisterClass<UIFacilityFarm> kClass;

constexpr float kScrollSeconds = 0.2f;
constexpr float kShortestScroll = 0.01f;  // as a share of the whole way

}  // namespace

void UIFacilityFarm::Bind(Binder& b) {
  b("m_perkTemplate", m_perkTemplate)("m_itemScrollRect", m_itemScrollRect);
  b("m_contentTransform", m_contentTransform)("m_spaceGo", m_spaceGo);
}

void UIFacilityFarm::Initialize() {
  const List<FarmPerkGroup> groups = FarmPerkGroups();
  m_groupCount = static_cast<int>(groups.size());
  ShowRows(*m_contentTransform, m_perkTemplate, groups,
           [](UIFacilityPerk& row, const FarmPerkGroup& group) { row.Initialize(group); });
  // The spacer must follow the rows just made to add its room at the end.
  m_spaceGo->SetAsLastSibling();
}

void UIFacilityFarm::OnShow(bool) { m_itemScrollRect->SetVerticalPosition(1); }

void UIFacilityFarm::SetToggle(UIFacilityToggle& toggle, const Perk& perk) {
  toggle.SetInfo(perk, Texts().GetItemIDString(perk.RaisedItem()));
}

void UIFacilityFarm::Select(const UIFacilityToggle& selected) {
  UIFacilityBase::Select(selected);
  const Node& group = selected.GetNode().GetInParents<UIFacilityPerk>()->GetNode();
  // In a view 900 high, a group of 300 gets a spacer of 600, which together fill the view.
  m_spaceGo->SetHeight(m_itemScrollRect->GetNode().Size().Y - group.Size().Y);
  m_spaceGo->Show();
  m_scrolling.Stop();
  m_scrolling = Start(FarmScrollMove(group.SiblingIndex()));
}

void UIFacilityFarm::Deselect() {
  UIFacilityBase::Deselect();
  // Stopping comes first, or a task still waiting for its first frame could lock the list again
  // after it is released below.
  m_scrolling.Stop();
  m_spaceGo->Hide();
  m_itemScrollRect->SetEnabled(true);
}

Task UIFacilityFarm::FarmScrollMove(int place) {
  co_await NextFrame();  // the layout has to make room for m_spaceGo first
  // A single group would make the division below one by zero.
  if (m_groupCount < 2) co_return;
  m_itemScrollRect->SetEnabled(false);
  const float from = m_itemScrollRect->Position().Y;
  // Position 1 is the top and 0 the bottom: of 5 groups, place 1 goes to 0.75 and place 4 to 0.
  const float to = 1 - static_cast<float>(place) / static_cast<float>(m_groupCount - 1);
  if (std::abs(to - from) < kShortestScroll) co_return;
  const TouchBlock block;
  for (float time = 0; time < kScrollSeconds; time += engine::Frames().RealSeconds()) {
    m_itemScrollRect->SetVerticalPosition(std::lerp(from, to, time / kScrollSeconds));
    co_await NextFrame();
  }
  // The loop ends before it draws the full share, so the exact target is set here. The list stays
  // disabled until Deselect().
  m_itemScrollRect->SetVerticalPosition(to);
}

}  // namespace game
