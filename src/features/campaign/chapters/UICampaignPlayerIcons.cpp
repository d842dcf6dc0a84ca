/*
 * Fills a row of portrait slots from a list of players and, on a click, leads to the list of them
 * all.
 */
#include "features/campaign/chapters/UICampaignPlayerIcons.h"

#include <algorithm>

#include "shell/SpriteManager.h"
#include "ui/routes/PlayerRoutes.h"

namespace game {
namespace {

const RegisterClass<UICampaignPlayerIcons> kClass;

}  // namespace

void UICampaignPlayerIcons::Bind(Binder& b) {
  b("m_iconGos", m_iconGos)("m_profileImages", m_profileImages).On("OnClickIcon", &UICampaignPlayerIcons::OnClickIcon);
}

void UICampaignPlayerIcons::SetInfo(const PlayerInfos& playerInfos) {
  m_playerInfos = playerInfos;
  // With five players and three slots, three portraits show, but the click still lists all five
  // from m_playerInfos.
  const std::size_t shown = std::min(playerInfos.size(), m_iconGos.size());
  ShowFirst(m_iconGos, static_cast<int>(shown));
  for (std::size_t i = 0; i < shown; ++i) {
    m_profileImages[i]->SetPicture(Sprites().GetCharacterProfile(playerInfos[i]->ProfileImage.Str()));
  }
}

void UICampaignPlayerIcons::OnClickIcon() {
  // The first player supplies the stage, so a click needs a list that is not empty.
  LeadTo(ApproachedPlayersRoute{.StageID = m_playerInfos[0]->Stage, .Players = m_playerInfos});
}

}  // namespace game
