#include "ui/frame/UIVoziv.h"

#include <array>

#include "core/TimeUtility.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "ui/frame/UIMain.h"
#include "ui/routes/ShopRoutes.h"
#include "ui/widgets/ShortcutManager.h"
#include "ui/widgets/UINoticeBase.h"

namespace game {
namespace {

const RegisterClass<UIVoziv> kClass;

constexpr std::array<Entry, 7> kEntries{{
    {ContentLimitDataType::kIngameShop, UIType::kInGameShop,
     [](const Call<>&) { Api().SendShopInfo([] { Ui().Open(ItemShopRoute{.Shows = ItemShopRoute::Group::kTown}); }); }},
    {ContentLimitDataType::kTraining, UIType::kLevelSync},
    {ContentLimitDataType::kFacility, UIType::kFacility},
    {ContentLimitDataType::kRecycle, UIType::kRecycle},
    {ContentLimitDataType::kGuild, UIType::kGuild},
    {ContentLimitDataType::kDispatch, UIType::kDispatch,
     [](const Call<>& open) { Api().GetDispatchInfo(false, open); }},
    {ContentLimitDataType::kNone, UIType::kRankingBoard},
}};

void Press(int entry) { Ui().Get<UIVoziv>()->OnClickEntry(entry); }

const RegisterShortcut kShortcuts[] = {
    {ShortcutType::IngameShop, ShortcutType::Voziv, [] { Press(UIVoziv::kIngameShop); }},
    {ShortcutType::Trainning, ShortcutType::Voziv, [] { Press(UIVoziv::kTrainingRoom); }},
    {ShortcutType::Facility, ShortcutType::Voziv, [] { Press(UIVoziv::kFacility); }},
    {ShortcutType::Guild, ShortcutType::Voziv, [] { Press(UIVoziv::kGuild); }},
    {ShortcutType::Dispatch, ShortcutType::Voziv, [] { Press(UIVoziv::kDispatch); }},
};

}  // namespace

std::span<const Entry> UIVoziv::Entries() const { return kEntries; }

void UIVoziv::Bind(Binder& b) {
  HubScreen::Bind(b);
  b("UINotices", UINotices, 3);
}

void UIVoziv::RefreshNotices() {
  if (!IsMembershipOld()) return UpdateAllNotices();
  Api().SendGuildUserInfoRequest(Alive(this, [this] {
    m_guilduserLastCheckTime = TimeUtility::ServerBaseUtcNow();
    UpdateAllNotices();
  }));
}

// Only of a player without a guild: somebody may have let him in meanwhile.
bool UIVoziv::IsMembershipOld() const {
  const auto& membership = Player().GuildUserInfo;
  if (membership && !membership->GuildUID.IsEmpty()) return false;
  return TimeUtility::ServerBaseUtcNow() - m_guilduserLastCheckTime > TimeSpan::FromMinutes(1);
}

void UIVoziv::UpdateNotice(NoticeType type) {
  UINotices[static_cast<std::size_t>(type)]->UpdateAllNotices();
  Ui().Get<UIMain>()->UpdateNotice(BottomToggleType::kVoziv);
}

}  // namespace game
