#pragma once

#include "core/DateTime.h"
#include "net/client/Call.h"
#include "ui/frame/HubScreen.h"
#include "ui/kit/Kit.h"

namespace game {

class UINoticeBase;

// The player's town: shop, buildings, guild and errands.
class UIVoziv : public Screen<UIType::kVoziv, HubScreen> {
 public:
  enum class NoticeType { Dispatch, Facility, LevelSync };

  void Bind(Binder& b) override;
  // Called by the screens behind these badges when they close.
  void UpdateNotice(NoticeType type);
  // Opens the guild screen, or the join screen for a player without a guild, after fetching what that screen shows.
  void EnterGuild();

 protected:
  void RefreshNotices() override;

 private:
  bool IsMembershipOld() const;
  void FetchMembership(const Call<>& done = {});
  void FetchGuild();

  List<Weak<UINoticeBase>> m_uiNotices;
  DateTime m_guilduserLastCheckTime;  // server time
};

}  // namespace game
