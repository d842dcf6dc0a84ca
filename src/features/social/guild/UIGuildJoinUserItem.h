/*
 * Declares the row of one applicant: Setup ties it to a player, and a tap passes his uid and the
 * answer on.
 */
#pragma once

#include <functional>
#include "protocol/core/Player.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UIProfilePanel.h"

namespace game {

// An applicant in the list of UIGuildJoinListPopup.
class UIGuildJoinUserItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const Ref<protocol::PlayerInfo>& applicant);

  // Must be set before the first tap, as OnClickAnswer calls it without a test.
  std::function<void(const Text& uid, bool isAccept)> OnAnswer;

 private:
  void OnClickAnswer(bool isAccept) { OnAnswer(m_uid, isAccept); }

  Text m_uid;
  Weak<UIProfilePanel> m_profilePanel;
};

}  // namespace game
