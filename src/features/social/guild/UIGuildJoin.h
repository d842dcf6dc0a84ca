#pragma once

#include "features/social/guild/UIGuildInfoItem.h"
#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"
#include "ui/routes/GuildRoutes.h"

namespace game {

// Answers GuildJoinRoute: the screen on which a player without a guild finds one, or founds his own.
class UIGuildJoin : public Screen<UIType::kGuildJoin> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;

 protected:
  void OnOpen() override { m_searchField->SetText(""); }

 private:
  void ShowRecommended(const GuildJoinRoute& route) { UpdateScrollRect(route.Recommended); }
  void UpdateScrollRect(const List<Ref<protocol::GuildInfo>>& guilds);

  void OnClickRefresh();
  void OnClickSearch();
  void OnClickDelete();
  void OnClickCreate();

  Weak<InputField> m_searchField;  // takes the public id of a guild
  PooledList<UIGuildInfoItem> m_guilds;
  Weak<Node> m_emptyGo;
};

}  // namespace game
