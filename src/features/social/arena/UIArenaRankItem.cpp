#include "features/social/arena/UIArenaRankItem.h"

#include "core/Format.h"
#include "core/Numbers.h"
#include "features/social/arena/ArenaScreenRules.h"
#include "features/social/arena/UIArenaFigure.h"
#include "features/social/arena/UIArenaProfilePopup.h"
#include "gamedata/tables/ArenaInfoData.h"
#include "player/ClientDataManager.h"
#include "shell/SpriteManager.h"
#include "ui/widgets/UIProfilePanel.h"

namespace game {
namespace {

const RegisterClass<UIArenaRankItem> kClass;

constexpr int kLastRankWithMedal = 3;

}  // namespace

void UIArenaRankItem::Bind(Binder& b) {
  b("m_profilePanel", m_profilePanel)("m_imageRank", m_imageRank)("m_textRank", m_textRank);
  b("m_textPoint", m_textPoint)("m_textCombatPower", m_textCombatPower).Optional("m_figure", m_figure);
  b.On("OnClickProfile", &UIArenaRankItem::OnClickProfile);
}

void UIArenaRankItem::Setup(const UIArenaRankData& data) {
  m_data = data;
  Show();
  m_profilePanel->SetInfo(data.PlayerInfo);
  if (m_figure) m_figure->ShowPortraitOf(data.PlayerInfo);
  ShowRank();
  m_textPoint->SetText(Format("{0:N0}", data.ArenaRankingInfo ? data.ArenaRankingInfo->Score : 0));
  const auto profile = CurrentProfile();
  const float power = profile ? DefencePower(profile->DeckList, Arenas().CurrentArenaInfoData->ArenaType) : 0;
  m_textCombatPower->SetText(ToFormatString(power));
}

void UIArenaRankItem::ShowRank() {
  const auto& row = m_data.ArenaRankingInfo;
  const bool hasMedal = IsRanked(row) && row->Rank <= kLastRankWithMedal;
  m_imageRank->SetActive(hasMedal);
  m_textRank->SetActive(!hasMedal);
  if (hasMedal) m_imageRank->SetPicture(Sprites().GetRankingIcon(row->Rank));
  m_textRank->SetText(RankText(row));
}

Ref<protocol::PlayerInfo> UIArenaRankItem::CurrentProfile() const {
  const auto& listed = m_data.PlayerInfo;
  if (!listed || listed->UID != Player().UserUID) return listed;
  Player().UpdateMyPlayerInfo();
  return Player().MyPlayerInfo();
}

void UIArenaRankItem::OnClickProfile() { UIArenaProfilePopup::OpenFor(CurrentProfile()); }

}  // namespace game
