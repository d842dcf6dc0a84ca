/*
 * Shows a guild member and leads a tap to his player info, which gets the guild record for
 * managing him only if MayManage() agrees.
 */
#pragma once

#include "features/social/guild/UIGuildPositionMark.h"
#include "player/GuildManager.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UIProfilePanel.h"

namespace game {

// A member in the list of UIGuildInfoPanel.
class UIGuildUserInfoItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const Ref<UIGuildUserInfoData>& member);

 private:
  bool IsMe() const;
  bool MayManage() const;
  void OnClickProfile();

  // Setup() must come first, since the other methods read this without a null check.
  Ref<UIGuildUserInfoData> m_member;
  Weak<UIProfilePanel> m_profilePanel;
  Weak<UIGuildPositionMark> m_positionMark;
  Weak<Label> m_textContribution;
};

}  // namespace game
