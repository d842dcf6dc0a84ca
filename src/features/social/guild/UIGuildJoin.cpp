/*
 * Fills one list of guilds from three sources: the route that opens the screen, a new
 * recommendation, and a search by id. All three end in UpdateScrollRect, which replaces the rows
 * and sets the empty sign, so a new result takes the place of the last. Creating a guild leads to
 * another popup.
 */
#include "features/social/guild/UIGuildJoin.h"

#include "core/TimeUtility.h"
#include "features/social/guild/UIGuildPopup.h"
#include "model/GuildRules.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

const RegisterClass<UIGuildJoin> kClass;

}  // namespace

void UIGuildJoin::Bind(Binder& b) {
  b("m_searchField", m_searchField)("m_guilds", m_guilds)("m_emptyGo", m_emptyGo);
  b.On("OnClickRefresh", &UIGuildJoin::OnClickRefresh)
      .On("OnClickSearch", &UIGuildJoin::OnClickSearch)
      .On("OnClickDelete", &UIGuildJoin::OnClickDelete)
      .On("OnClickCreate", &UIGuildJoin::OnClickCreate);
}

void UIGuildJoin::Initialize() { Ui().Answer<GuildJoinRoute>(*this, &UIGuildJoin::ShowRecommended); }

void UIGuildJoin::UpdateScrollRect(const Guilds& guilds) {
  m_emptyGo->SetActive(guilds.empty());
  m_guilds.Initialize(guilds);
}

void UIGuildJoin::OnClickRefresh() {
  Accept();
  Api().SendGuildRecommendRequest(Alive(this, [this](const Guilds& guilds) { UpdateScrollRect(guilds); }));
}

void UIGuildJoin::OnClickSearch() {
  const std::string& csID = m_searchField->GetText();
  // An empty id is refused here, so no request is sent for it.
  if (csID.empty()) return Refuse("ui_guild_search_placeholder");
  Accept();
  Api().SendGuildSearchRequest(csID, Alive(this, [this](const Guilds& guilds) { UpdateScrollRect(guilds); }));
}

void UIGuildJoin::OnClickDelete() {
  Accept();
  // Clears just the field. The list keeps its last result until the next search or refresh.
  m_searchField->SetText("");
}

void UIGuildJoin::OnClickCreate() {
  // The wait is measured by server time, so it does not hang on the device's clock.
  if (!HasWaitedForGuild(Player().GameConstants(), *Player().GuildUserInfo, TimeUtility::ServerBaseUtcNow())) {
    return Refuse("ui_guild_join_application_waiting");
  }
  Accept();
  Ui().Open<UIGuildPopup>()->ShowCreation();
}

}  // namespace game
