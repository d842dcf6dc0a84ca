#include "features/social/hunt/UIGuildHuntRewardPopup.h"

#include "gamedata/Data.h"
#include "gamedata/tables/GuildHuntRewardData.h"
#include "player/GuildManager.h"

namespace game {
namespace {

const RegisterClass<UIGuildHuntRewardPopup> kClass;

}  // namespace

void UIGuildHuntRewardPopup::Bind(Binder& b) {
  b("m_huntItem", m_huntItem)("m_rewardGo", m_rewardGo)("m_rewardLayout", m_rewardLayout);
}

// The answer's own player is shown, because the best hunter may have left the guild.
void UIGuildHuntRewardPopup::SetInfo(const Ref<protocol::GuildHuntPlayInfo>& play, const protocol::PlayerInfo& player) {
  m_huntItem->Setup(play);
  m_huntItem->SetPlayerInfo(player);
  const std::int32_t huntID = MyGuild().CurrentGuildHuntInfo->HuntID;
  const auto step = Data().GuildHuntRewardDataStorage()->CalculateGuildHuntRewardData(huntID, play->Damage);
  m_rewardGo->SetActive(!!step);
  if (step) m_rewardLayout->SetInfo(step->ResultRewardPackageID);
}

}  // namespace game
