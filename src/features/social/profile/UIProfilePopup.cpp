/*
 * Draws the player's own card and campaign party from one shared record, once on each opening and
 * again on every ProfileChanged signal. The portrait and nickname buttons open further popups
 * inside this one, and the copy button puts the player's CSID on the clipboard.
 */
#include "features/social/profile/UIProfilePopup.h"

#include "player/ClientDataManager.h"
#include "ui/kit/CopyToClipboard.h"

namespace game {
namespace {

const RegisterClass<UIProfilePopup> kClass;

}  // namespace

void UIProfilePopup::Bind(Binder& b) {
  b("m_profilePanel", m_profilePanel)("m_deckPanel", m_deckPanel);
  b("m_portraitPopup", m_portraitPopup)("m_nicknamePopup", m_nicknamePopup);
  b.On("OnClickPortrait", &UIProfilePopup::OnClickPortrait)
      .On("OnClickNickname", &UIProfilePopup::OnClickNickname)
      .On("OnClickCopy", &UIProfilePopup::OnClickCopy);
}

void UIProfilePopup::Initialize() {
  m_profileChanged = Player().ProfileChanged.Connect([this] { UpdateInfo(); });
}

void UIProfilePopup::UpdateInfo() {
  // MyPlayerInfo() is brought up to date first, since both panels draw from it.
  Player().UpdateMyPlayerInfo();
  m_profilePanel->SetInfo(Player().MyPlayerInfo());
  m_deckPanel->SetInfo(*Player().MyPlayerInfo(), protocol::DeckType::Chapter, /*isMyDeck=*/true);
}

void UIProfilePopup::OnClickPortrait() {
  Accept();
  m_portraitPopup->Open();
}

void UIProfilePopup::OnClickNickname() {
  Accept();
  m_nicknamePopup->Open();
}

void UIProfilePopup::OnClickCopy() { CopyToClipboard(Player().CSID); }

}  // namespace game
