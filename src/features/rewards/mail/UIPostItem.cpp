/*
 * Fills a mailbox row from a mail and reports taps on it. Setup keeps the record, so that
 * UpdateRemainTime can redraw the time alone, as the mailbox asks once a second, and OnClick can
 * pass the same record to Clicked.
 */
#include "features/rewards/mail/UIPostItem.h"

#include "core/Format.h"

namespace game {
namespace {

const RegisterClass<UIPostItem> kClass;

}  // namespace

void UIPostItem::Bind(Binder& b) {
  b("m_postGo", m_postGo)("m_mailGo", m_mailGo)("m_noticeGo", m_noticeGo)("m_disablePanelGo", m_disablePanelGo);
  b("m_textTitle", m_textTitle)("m_textSender", m_textSender)("m_textRemainTime", m_textRemainTime);
  b.On("OnClick", &UIPostItem::OnClick);
}

void UIPostItem::Setup(const Post& post) {
  m_post = post;
  // A type other than kGift and kFriend leaves both of these nodes hidden.
  m_postGo->SetActive(post->PostType == protocol::PostType::kGift);
  m_mailGo->SetActive(post->PostType == protocol::PostType::kFriend);
  m_noticeGo->SetActive(!post->IsReceived);
  m_disablePanelGo->SetActive(post->IsReceived);
  m_textTitle->SetText(GetPostString(*post, post->Title));
  m_textSender->SetText(Format("{0}{1} ", Texts().GetString("mail_system_04"), GetPostString(*post, post->Sender)));
  UpdateRemainTime();
}

void UIPostItem::UpdateRemainTime() { m_textRemainTime->SetText(GetPostRemainTimeString(RemainingTime(*m_post))); }

void UIPostItem::OnClick() {
  Accept();
  Clicked(m_post);
}

}  // namespace game
