/*
 * Offers the portraits of the characters in the player's encyclopedia and sends the chosen one to
 * the server. A tap only moves the mark in m_profileID and rebuilds the choices; the OK button
 * sends the request, whose callback closes the popup.
 */
#include "features/social/profile/UIProfileSelectPopup.h"

#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "protocol/growth/Encyclopedia.h"

namespace game {
namespace {

const RegisterClass<UIProfileSelectPopup> kClass;

}  // namespace

void UIProfileSelectPopup::Bind(Binder& b) { b("m_grid", m_grid).On("OnClickOk", &UIProfileSelectPopup::OnClickOk); }

void UIProfileSelectPopup::OnCreate() {
  m_grid.WhenMade([this](UIProfileSelectItem& item) { item.OnCheck = [this](int id) { OnCheck(id); }; });
}

void UIProfileSelectPopup::Open() {
  UIPopupInPopup::Open();
  // Each opening starts from the portrait in use, so a mark that was not confirmed is dropped.
  m_profileID = Player().ProfileImage;
  m_grid.Initialize(Choices());
}

void UIProfileSelectPopup::Close() {
  Accept();
  UIPopupInPopup::Close();
}

List<UIProfileSelectData> UIProfileSelectPopup::Choices() const {
  List<UIProfileSelectData> choices;
  for (const auto& entry : Player().EncyclopediaInfo->CharacterEncInfoList) {
    // Entries whose character the tables do not have are left out.
    if (!Data().CharacterDataStorage()->GetCharacterData(entry->CharacterDataID)) continue;
    choices.push_back({.ID = entry->CharacterDataID, .Check = std::to_string(entry->CharacterDataID) == m_profileID});
  }
  return choices;
}

void UIProfileSelectPopup::OnCheck(int characterID) {
  Accept();
  m_profileID = std::to_string(characterID);
  m_grid.SetData(Choices());
}

void UIProfileSelectPopup::OnClickOk() {
  Accept();
  // An unchanged choice sends nothing and leaves the popup open.
  if (m_profileID == Player().ProfileImage) return;
  Api().SendUserSetProfile(Player().Nickname, m_profileID, /*isPrivate=*/false, Alive(this, [this] { Close(); }));
}

}  // namespace game
