/*
 * Runs the town: its entries, its shortcuts and the way into the guild. A player may join or lose
 * a guild while the game runs, so membership is asked of the server again at certain points, and
 * the answer refreshes the town's badges and the tab's. Entering the guild is a chain of requests,
 * each sent from the answer to the one before, which ends at the guild's screen or at the screen
 * for joining one.
 */
#include "ui/frame/UIVoziv.h"

#include "core/TimeUtility.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/GuildManager.h"
#include "ui/frame/Entry.h"
#include "ui/frame/UIMain.h"
#include "ui/routes/GuildRoutes.h"
#include "ui/routes/ShopRoutes.h"
#include "ui/widgets/ShortcutManager.h"
#include "ui/widgets/UINoticeBase.h"

namespace game {
namespace {

const RegisterClass<UIVoziv> kClass;

const RegisterEntry kEntries[] = {
    {"InGameShop",
     {ContentLimitDataType::kIngameShop, UIType::kInGameShop,
      [](const Call<>&) {
        // `open` is left unused, because the shop needs a route that says which group to show.
        Api().SendShopInfo([] { Ui().Open(ItemShopRoute{.Shows = ItemShopRoute::Group::kTown}); });
      }}},
    {"LevelSync", {ContentLimitDataType::kTraining, UIType::kLevelSync}},
    {"Facility", {ContentLimitDataType::kFacility, UIType::kFacility}},
    {"Recycle", {ContentLimitDataType::kRecycle, UIType::kRecycle}},
    {"Guild", {ContentLimitDataType::kGuild, UIType::kGuild, [](const Call<>&) { Ui().Get<UIVoziv>()->EnterGuild(); }}},
    {"Dispatch",
     {ContentLimitDataType::kDispatch, UIType::kDispatch,
      [](const Call<>& open) { Api().GetDispatchInfo(false, open); }}},
};

const RegisterShortcut kShortcuts[] = {
    {ShortcutType::IngameShop, ShortcutType::Voziv, [] { FindEntry("InGameShop")->Enter(); }},
    {ShortcutType::Trainning, ShortcutType::Voziv, [] { FindEntry("LevelSync")->Enter(); }},
    {ShortcutType::Facility, ShortcutType::Voziv, [] { FindEntry("Facility")->Enter(); }},
    {ShortcutType::Guild, ShortcutType::Voziv, [] { FindEntry("Guild")->Enter(); }},
    {ShortcutType::Dispatch, ShortcutType::Voziv, [] { FindEntry("Dispatch")->Enter(); }},
};

void OpenJoinScreen() {
  Api().SendGuildRecommendRequest([](const Guilds& guilds) { Ui().Open(GuildJoinRoute{.Recommended = guilds}); });
}

// Needs GuildInfo, which FetchGuild has checked. The members come first, then the applications if
// the player may answer them, and only then the screen.
void OpenGuildScreen() {
  Api().SendGuildUserInfos(MyGuild().GuildInfo->UID, [] {
    const auto open = [] { Ui().Open(UIType::kGuild); };
    MyGuild().MayDo(GuildAction::kAnswerApplications) ? Api().SendGuildJoinUserListRequest(open) : open();
  });
}

}  // namespace

void UIVoziv::Bind(Binder& b) { b("m_uiNotices", m_uiNotices, 3); }

void UIVoziv::RefreshNotices() {
  // With an old membership the badges wait for the answer, as FetchMembership updates them itself.
  if (!IsMembershipOld()) return UpdateAllNotices();
  FetchMembership();
}

void UIVoziv::FetchMembership(const Call<>& done) {
  Api().SendGuildUserInfoRequest(Alive(this, [this, done] {
    m_guilduserLastCheckTime = TimeUtility::ServerBaseUtcNow();
    UpdateAllNotices();
    Ui().Get<UIMain>()->UpdateNotice(BottomToggleType::kVoziv);
    // `done` is empty when only the badges were wanted.
    if (done) done();
  }));
}

// Whether the membership has to be asked for again: somebody may have let a player without a guild in meanwhile.
bool UIVoziv::IsMembershipOld() const {
  if (MyGuild().HasGuild()) return false;
  // For a player without a guild checked at 12:00:00, opening the town at 12:01:00 asks nothing,
  // at 12:01:01 it asks again.
  return TimeUtility::ServerBaseUtcNow() - m_guilduserLastCheckTime > TimeSpan::FromMinutes(1);
}

void UIVoziv::EnterGuild() {
  if (MyGuild().HasGuild()) return FetchGuild();
  // Asks whatever the time of the last check, so a player who was accepted a moment ago gets to
  // the guild and not to the list of others.
  FetchMembership([this] { MyGuild().HasGuild() ? FetchGuild() : OpenJoinScreen(); });
}

// The answer has no guild when the player was sent away meanwhile, or when the guild was disbanded.
void UIVoziv::FetchGuild() {
  Api().SendGuildInfoRequest(Alive(this, [this] {
    if (MyGuild().GuildInfo) return OpenGuildScreen();
    // The old membership is cleared before it is asked for again. The way then leads straight to
    // joining and not back through EnterGuild, so it cannot go round in circles.
    MyGuild().LeaveGuildProcess();
    FetchMembership(OpenJoinScreen);
  }));
}

void UIVoziv::UpdateNotice(NoticeType type) {
  m_uiNotices[static_cast<std::size_t>(type)]->UpdateAllNotices();
  // The tab's badge stands for the town's badges too, so it has to follow each change of one.
  Ui().Get<UIMain>()->UpdateNotice(BottomToggleType::kVoziv);
}

}  // namespace game
