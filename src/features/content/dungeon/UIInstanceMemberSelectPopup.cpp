/*
 * Lets the player look at the offered recruits, choose one and send the choice. OpenInit stores
 * the offer in m_offered, which the info and OK handlers index through Offered(). Choose moves the
 * index, tick and OK button together. Once the server has answered, the map is redrawn and the
 * popup closes.
 */
#include "features/content/dungeon/UIInstanceMemberSelectPopup.h"

#include "features/content/dungeon/DungeonRules.h"
#include "features/content/dungeon/MemberSheet.h"
#include "features/content/dungeon/UIInstanceDungeon.h"
#include "features/content/dungeon/UIInstanceRecruit.h"
#include "net/api/HalvenorNetworkManager.h"

namespace game {
namespace {

const RegisterClass<UIInstanceMemberSelectPopup> kClass;

constexpr int kOffers = 3;

}  // namespace

void UIInstanceMemberSelectPopup::Bind(Binder& b) {
  b("m_offers", m_offers, kOffers)("m_recruits", m_recruits, kOffers)("m_checkGos", m_checkGos, kOffers);
  b("m_buttons", m_buttons, 2).On("OnChangeToggle", &UIInstanceMemberSelectPopup::OnChangeToggle);
  b.On("OnClickInfo", &UIInstanceMemberSelectPopup::OnClickInfo);
  b.On("OnClickOK", &UIInstanceMemberSelectPopup::OnClickOK);
  b.On("OnClickDisabledOK", &UIInstanceMemberSelectPopup::OnClickDisabledOK);
}

void UIInstanceMemberSelectPopup::OpenInit() {
  m_offered = OfferedRecruits();
  ShowFirst(m_offers, static_cast<int>(m_offered.size()));
  // Stops at the shorter of the two lists, so neither a short offer nor a long one runs past its
  // end.
  for (std::size_t i = 0; i < m_offered.size() && i < m_offers.size(); ++i) m_recruits[i]->Setup(m_offered[i]);
  Choose(-1);
}

void UIInstanceMemberSelectPopup::Choose(int index) {
  m_currentIndex = index;
  ShowOnly(m_checkGos, index);
  ShowTwin(m_buttons[1], m_buttons[0], index >= 0);
}

void UIInstanceMemberSelectPopup::OnChangeToggle(int index) {
  Accept(SoundType::sfx_UI_toggle_onoff);
  Choose(index);
}

// The sheet shows a recruit's own equipment only for a record of the dungeon's kind.
void UIInstanceMemberSelectPopup::OnClickInfo(int index) {
  // Looking at a recruit does not choose it; m_currentIndex stays as it was.
  OpenSheetOver(GetNode(), MakeRef<UIInstanceCharacterItemData>(Offered(index), nullptr));
}

void UIInstanceMemberSelectPopup::OnClickOK() {
  Accept();
  const auto onJoined = [this] {
    // The map is looked up when the answer arrives and used unchecked, so its screen must still
    // exist then.
    Ui().Get<UIInstanceDungeon>()->NextLevelOpen();
    Close();
  };
  // Needs an index of 0 or more, which Choose ensures by showing the usable button only then.
  Api().SendInstanceSelectCharacterRequest(Offered(m_currentIndex)->UID(), Alive(this, onJoined));
}

}  // namespace game
