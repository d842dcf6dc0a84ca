/*
 * Declares the row that the mailbox fills with a mail and that hands the mail back when tapped.
 */
#pragma once

#include <functional>

#include "features/rewards/mail/MailRules.h"
#include "ui/kit/Kit.h"

namespace game {

// The row of one mail in the mailbox.
class UIPostItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const Post& post);
  void UpdateRemainTime();

  // Has to be set before a tap: OnClick calls it unchecked.
  std::function<void(const Post&)> Clicked;

 private:
  void OnClick();

  Post m_post;
  Weak<Node> m_postGo;
  Weak<Node> m_mailGo;
  Weak<Node> m_noticeGo;
  Weak<Node> m_disablePanelGo;
  Weak<Label> m_textTitle;
  Weak<Label> m_textSender;
  Weak<Label> m_textRemainTime;
};

}  // namespace game
