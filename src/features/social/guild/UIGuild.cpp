#include "features/social/guild/UIGuild.h"

#include "features/social/hunt/UIGuildHuntPanel.h"
#include "model/GuildRules.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "player/GuildManager.h"
#include "ui/routes/ShopRoutes.h"

namespace game {
namespace {

const RegisterClass<UIGuild> kClass;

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
  m_wasOpenedFromResult = Ui().ClosedUIType == UIType::kBattleResult;
  Ui().Close(UIType::kMain);
  Ui().Close(UIType::kVoziv);
  if (const auto sounds = SoundManager::Instance()) sounds->PlayBGM(SoundType::bgm_voziv, false, false);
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

// When the list shows that the player's own place in the guild has changed, the guild's record may be old too.
void UIGuild::FetchMembers() {
  const Call<> show = Alive(this, [this] { ShowMembers(); });
  Api().SendGuildUserInfos(MyGuild().GuildInfo->UID, [show, position = MyGuild().GuildUserInfo()->GuildPosition] {
    if (MyGuild().IsMyGuildUser(Player().UserUID) && MyGuild().GuildUserInfo()->GuildPosition == position) {
      return show();
    }
    Api().SendGuildInfoRequest(show);
  });
}

// There is no guild to show when the player was sent away meanwhile, or when the guild was disbanded.
void UIGuild::ShowMembers() {
  if (!MyGuild().GuildInfo) {
    MyGuild().LeaveGuildProcess();
    Close();
    return Ui().ShowToastMessage("ui_guild_membership_ended");
  }
  const Call<> show = Showing(GuildPanelEnum::kInfo);
  MyGuild().MayDo(GuildAction::kAnswerApplications) ? Api().SendGuildJoinUserListRequest(show) : show();
}

// The leader board counts down to the end of the hunt's season, so it needs a hunt.
void UIGuild::FetchLeaderBoard() {
  const Call<> fetchRanking = [show = Showing(GuildPanelEnum::kLeaderBoard)] { Api().SendGuildRankList(show); };
  MyGuild().CurrentGuildHuntInfo ? fetchRanking() : FetchHuntInfo(fetchRanking);
}

void UIGuild::FetchHunt() {
  const auto onPlays = Alive(this, [this](const List<Ref<protocol::GuildHuntPlayInfo>>& plays) {
    static_cast<UIGuildHuntPanel&>(PanelOf(GuildPanelEnum::kHunt)).SetInfo(GuildManager::kBaseHuntID, plays);
    OnPanel(GuildPanelEnum::kHunt);
  });
  FetchHuntInfo([onPlays] {
    const protocol::GuildHuntInfo& hunt = *MyGuild().CurrentGuildHuntInfo;
    Api().SendGuildHuntListRequest(hunt.HuntID, hunt.SeasonID, MyGuild().GuildInfo->UID, onPlays);
  });
}

// Only a hunt that was fought to its end has changed the records.
void UIGuild::OnStageEnd(StageType) {
  OnPanel(GuildPanelEnum::kHunt);
  if (m_wasOpenedFromResult) OnClickPanel(GuildPanelEnum::kHunt);
}

}  // namespace game
