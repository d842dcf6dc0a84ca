/*
 * Fills one calendar cell with the day's name, a mark if it is today, and the reward pictures of
 * its bounties.
 */
#include "features/content/bounty/UIBountyDayOfWeekItem.h"

#include "features/content/bounty/Bounties.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UIBountyDayOfWeekItem> kClass;

}  // namespace

void UIBountyDayOfWeekItem::Bind(Binder& b) {
  b("m_textDay", m_textDay)("m_OnBackground", m_OnBackground)("m_images", m_images);
}

void UIBountyDayOfWeekItem::SetInfo(Weekday day) {
  m_textDay->SetText(NameOfWeekday(day));
  m_OnBackground->SetActive(day == BountyToday());
  const auto bounties = BountiesOn(day);
  // The pictures set the limit: with three of them and two bounties the third is hidden, while a
  // fourth bounty would not appear.
  for (std::size_t i = 0; i < m_images.size(); ++i) {
    m_images[i]->SetActive(i < bounties.size());
    if (i < bounties.size()) m_images[i]->SetPicture(Sprites().GetItemSprite(bounties[i]->RewardDisplay));
  }
}

}  // namespace game
