#pragma once

#include "core/DateTime.h"
#include "ui/frame/HubScreen.h"
#include "ui/kit/Kit.h"

namespace game {

class UINoticeBase;

// The player's town: shop, buildings, guild and errands.
class UIVoziv : public Screen<UIType::kVoziv, HubScreen> {
 public:
  enum { kIngameShop, kTrainingRoom, kFacility, kRecycle, kGuild, kDispatch, kRank };  // for OnClickEntry()
  enum class NoticeType { Dispatch, Facility, LevelSync };

  void Bind(Binder& b) override;
  // For the screens behind these badges, when they close.
  void UpdateNotice(NoticeType type);

 protected:
  void RefreshNotices() override;

 private:
  std::span<const Entry> Entries() const override;
  bool IsMembershipOld() const;

  List<Weak<UINoticeBase>> UINotices;
  DateTime m_guilduserLastCheckTime;  // server time
};

}  // namespace game
