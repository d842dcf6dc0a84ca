/*
 * Fills the screen that opens when the collection gains a level. Opening it does more than show:
 * OnOpen applies the new level before it draws the number and the bonuses of that level.
 */
#include "features/characters/collection/UICharacterDictionrayLevelup.h"

#include "engine/Input.h"
#include "features/characters/collection/Collection.h"
#include "gamedata/Data.h"
#include "gamedata/tables/EncyclopediaData.h"
#include "player/ClientDataManager.h"
#include "player/answers/Shops.h"
#include "protocol/growth/Encyclopedia.h"

namespace game {
namespace {

const RegisterClass<UICharacterDictionrayLevelup> kClass;

}  // namespace

void UICharacterDictionrayLevelup::Bind(Binder& b) { b("m_textLevel", m_textLevel)("m_bonuses", m_bonuses); }

void UICharacterDictionrayLevelup::OnOpen() {
  engine::Input::Create().Spare();
  PlaySound(SoundType::sfx_UI_character_codex_levelup);
  // Has to come before the currency update, or the total power would be read without the new
  // bonuses.
  ApplyEncyclopediaLevel();
  Ui().UpdateCurrency(false);  // the main frame reads the total power anew with it
  const int level = Player().EncyclopediaInfo->Level;
  m_textLevel->SetText(std::to_string(level));
  const auto row = Data().EncyclopediaDataStorage()->GetEncyclopediaData(level);
  m_bonuses->SetInfo(row ? BonusesOf(*row) : BuffAmounts(), false);
}

}  // namespace game
