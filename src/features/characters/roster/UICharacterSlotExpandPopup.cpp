/*
 * Sells more room for characters: it shows the room before and after, the price beside the
 * player's cash, and a message that fits the reason for coming. The purchase is sent to the
 * server, and the answer updates the count in the character menu and closes the popup. The price
 * and the size of a step come from the game constants.
 */
#include "features/characters/roster/UICharacterSlotExpandPopup.h"

#include "core/Format.h"
#include "features/characters/roster/UICharacterMenu.h"
#include "gamedata/tables/GameConstantsData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "ui/widgets/UICurrency.h"

namespace game {
namespace {

const RegisterClass<UICharacterSlotExpandPopup> kClass;

Cost Price() { return {ItemID::Cash, Player().GameConstants().CharacterInvenAddCash}; }
int Room() { return Player().GameConstants().CharacterInvenAdd; }

// A player who wanted to send a letter comes here without asking for it, so the message says why.
std::string Message() {
  const std::ptrdiff_t heroes = std::ssize(Player().TempCharacterInfos);
  // With 99 heroes for 100 places this is the plain offer; from 100 on the message says that the
  // roster is full and gives both numbers.
  if (heroes < Player().CharacterInven) return Texts().GetString("mn_character_43", Room());
  return Texts().GetString("mn_character_full", heroes, Player().CharacterInven, Room());
}

void ShowNewRoom() {
  const auto menu = Ui().Get<UICharacterMenu>();
  // A closed menu needs no update, because it draws the roster with its count when it opens.
  if (menu && menu->IsActive()) menu->UpdateCharacterInven();
}

}  // namespace

void UICharacterSlotExpandPopup::Bind(Binder& b) {
  b("m_textCurrentSlotNum", m_textCurrentSlotNum)("m_textNextSlotNum", m_textNextSlotNum);
  b("m_textPriceValue", m_textPriceValue)("m_textMessage", m_textMessage);
  b.On("OnClickExpand", &UICharacterSlotExpandPopup::OnClickExpand);
}

void UICharacterSlotExpandPopup::OpenInit() {
  m_textMessage->SetText(Message());
  m_textCurrentSlotNum->SetText(std::to_string(Player().CharacterInven));
  m_textNextSlotNum->SetText(std::to_string(Player().CharacterInven + Room()));
  m_textPriceValue->SetText(Format("<color=#{0}>{1:N0}</color>/{2:N0}", UICurrency::GetCurrencyColor(CanPay(Price())),
                                   Player().Cash(), Price().Amount));
}

void UICharacterSlotExpandPopup::OnClickExpand() {
  if (!CanPay(Price())) return Refuse("mn_nom_shop_09");
  Accept();
  const Call<> close = Alive(this, [this] { Close(); });
  // Only the closing depends on the popup still being there. The new room is shown in the menu
  // even if the popup has gone before the answer comes.
  Api().SendCharacterInvenIncrease([close] {
    ShowNewRoom();
    close();
  });
}

}  // namespace game
