/*
 * Fills a fixed set of rows with the player's battles of the current hunt each time the popup
 * opens, and shows the empty sign if there are none.
 */
#include "features/social/hunt/UIGuildMyHuntLogPopup.h"

#include "player/GuildManager.h"

namespace game {
namespace {

const RegisterClass<UIGuildMyHuntLogPopup> kClass;

List<Ref<protocol::GuildHuntPlayInfo>> MyPlays() {
  const auto& hunt = MyGuild().CurrentGuildHuntInfo;
  // Without a current hunt, or without an entry for it, the result is an empty list, so OpenInit()
  // needs no null check.
  const auto* plays = hunt ? MyGuild().MyGuildHuntInfoDict.Find(hunt->HuntID) : nullptr;
  return plays ? *plays : List<Ref<protocol::GuildHuntPlayInfo>>();
}

}  // namespace

void UIGuildMyHuntLogPopup::Bind(Binder& b) { b("m_huntItems", m_huntItems)("m_emptyGo", m_emptyGo); }

void UIGuildMyHuntLogPopup::OpenInit() {
  const auto plays = MyPlays();
  m_emptyGo->SetActive(plays.empty());
  // With five rows and two battles, rows 0 and 1 are filled and the other three are hidden.
  for (std::size_t i = 0; i < m_huntItems.size(); ++i) {
    m_huntItems[i]->SetActive(i < plays.size());
    if (i < plays.size()) m_huntItems[i]->Setup(plays[i]);
  }
}

}  // namespace game
