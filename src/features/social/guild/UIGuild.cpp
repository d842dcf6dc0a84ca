#include "features/social/guild/UIGuild.h"

#include "model/GuildRules.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/GuildManager.h"
#include "ui/routes/ShopRoutes.h"

namespace game {
namespace {

const RegisterClass<UIGuild> kClass;

const RegisterClass<UIPanel> kEmptyHuntPanel;

// Without a hunt in this season the player is told so, and `done` does not run.
void FetchHuntInfo(const Call<>& done) {
  Api().SendGuildHuntInfoRequest([done] {
    if (!MyGuild().CurrentGuildHuntInfo) return Ui().ShowToastMessage("mn_subcampaign_toast_01");
    done();
  });
}

}  // namespace

void UIGuild::Bind(Binder& b) {
  b("m_uiPanels", m_uiPanels, static_cast<int>(GuildPanelEnum::kGuildShop));
  b.On("OnClickPanel", &UIGuild::OnClickPanel).On("OnClickBack", &UIGuild::OnClickBack);
}

void UIGuild::Initialize() {
  for (const auto& panel : m_uiPanels) panel->Initalize();
}

void UIGuild::OnOpen() {
  Ui().Close(UIType::kMain);
  Ui().Close(UIType::kVoziv);
  if (const auto sounds = SoundManager::Instance()) sounds->PlayBGM(SoundType::bgm_voziv);
  OnClickPanel(GuildPanelEnum::kMain);
}

// The town opens the main frame and chooses its own tab there.
void UIGuild::Close() {
  if (!IsActive()) return;
  Accept();
  Screen::Close();
  Ui().Open(UIType::kVoziv);
}

bool UIGuild::OnBackPressed() {
  if (!IsActive()) return false;
  OnClickBack();
  return true;
}

void UIGuild::OnClickBack() {
  if (PanelOf(GuildPanelEnum::kMain).IsActive()) return Close();
  Accept();
  OnPanel(GuildPanelEnum::kMain);
}

// --- The panels

void UIGuild::OnClickPanel(GuildPanelEnum panel) {
  Accept(SoundType::sfx_UI_screen_change);
  switch (panel) {
    case GuildPanelEnum::kMain: return OnPanel(panel);
    case GuildPanelEnum::kInfo: return FetchMembers();
    case GuildPanelEnum::kLeaderBoard: return FetchLeaderBoard();
    case GuildPanelEnum::kHunt: return FetchHunt();
    case GuildPanelEnum::kMessageBoard: return Api().SendGuildMessageBoardListRequest(Showing(panel));
    case GuildPanelEnum::kGuildShop:
      return Api().SendShopInfo([] { Ui().Open(ItemShopRoute{.Shows = ItemShopRoute::Group::kGuild}); });
  }
}

void UIGuild::OnPanel(GuildPanelEnum panel) {
  for (const auto& other : m_uiPanels) {
    if (other.Get() != &PanelOf(panel)) other->ClosePanel();
  }
  PanelOf(panel).OnPanel();
}

Call<> UIGuild::Showing(GuildPanelEnum panel) {
  return Alive(this, [this, panel] { OnPanel(panel); });
}

void UIGuild::FetchMembers() {
  Api().SendGuildUserInfos(MyGuild().GuildInfo->UID, [show = Showing(GuildPanelEnum::kInfo)] {
    if (!MyGuild().MayDo(GuildAction::kAnswerApplications)) return show();
    Api().SendGuildJoinUserListRequest(show);
  });
}

// The leader board counts down to the end of the hunt's season, so it needs a hunt.
void UIGuild::FetchLeaderBoard() {
  const Call<> fetchRanking = [show = Showing(GuildPanelEnum::kLeaderBoard)] { Api().SendGuildRankList(show); };
  MyGuild().CurrentGuildHuntInfo ? fetchRanking() : FetchHuntInfo(fetchRanking);
}

void UIGuild::FetchHunt() { FetchHuntInfo(Showing(GuildPanelEnum::kHunt)); }

}  // namespace game
