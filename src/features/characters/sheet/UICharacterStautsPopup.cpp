/*
 * Writes a character's stats into a column of labels, one for each entry of kShown. OpenFor opens
 * the popup before it calls SetInfo, which needs the labels bound. The data is not kept, so a
 * later change of the character appears only after another SetInfo.
 */
#include "features/characters/sheet/UICharacterStautsPopup.h"

#include <array>

#include "features/characters/sheet/CharacterStatus.h"
#include "model/TempCharacterInfo.h"
#include "player/UICharacterItemData.h"

namespace game {
namespace {

const RegisterClass<UICharacterStautsPopup> kClass;

// As the rows of the look name them.
constexpr std::array kShown{StatType::Atk,      StatType::BlowDef,   StatType::SlashDef,    StatType::HP,
                            StatType::AtkSpeed, StatType::MoveSpeed, StatType::BlkRatio,    StatType::EvdRatio,
                            StatType::CriPer,   StatType::CriDmg,    StatType::DmgReduction};

}  // namespace

void UICharacterStautsPopup::OpenFor(const UICharacterItemData& data) {
  Accept();
  Ui().Open<UICharacterStautsPopup>()->SetInfo(data);
}

// The count comes from kShown, 11 entries, so that one index serves both lists; a stat added there
// needs its row in the look.
void UICharacterStautsPopup::Bind(Binder& b) { b("m_textValues", m_textValues, static_cast<int>(kShown.size())); }

void UICharacterStautsPopup::SetInfo(const UICharacterItemData& data) {
  for (std::size_t i = 0; i < kShown.size(); ++i) {
    m_textValues[i]->SetTint(StatusTint(*data.TempCharacterInfo));
    m_textValues[i]->SetText(GetCharacterStatus(data, kShown[i], false));
  }
}

void UICharacterStautsPopup::Close() {
  Accept();
  CloseWithBackings();
}

}  // namespace game
