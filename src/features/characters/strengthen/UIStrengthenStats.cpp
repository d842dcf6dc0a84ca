/*
 * Formats a character's numbers as a list of texts and writes two such lists into their labels by
 * position.
 */
#include "features/characters/strengthen/UIStrengthenStats.h"

#include "core/Numbers.h"
#include "features/characters/sheet/CharacterStatus.h"
#include "model/TempCharacterInfo.h"

namespace game {
namespace {

const RegisterClass<UIStrengthenStats> kClass;

}  // namespace

UIStrengthenStats::StatTexts UIStrengthenStats::TextsOf(const UICharacterItemData& character) {
  // Combat power comes first and the four stats follow, so the labels must be bound in this same
  // order.
  StatTexts texts{ToFormatString(character.TempCharacterInfo->CombatPower())};
  for (const StatType stat : {StatType::HP, StatType::Atk, StatType::BlowDef, StatType::SlashDef}) {
    texts.push_back(GetCharacterStatus(character, stat, true));
  }
  return texts;
}

void UIStrengthenStats::Bind(Binder& b) { b("m_textsBefore", m_textsBefore)("m_textsAfter", m_textsAfter); }

void UIStrengthenStats::SetInfo(const StatTexts& before, const StatTexts& after) {
  // The length of `before` rules the loop, so `after` and both label lists need at least as many
  // entries. TextsOf yields five.
  for (std::size_t i = 0; i < before.size(); ++i) {
    m_textsBefore[i]->SetText(before[i]);
    m_textsAfter[i]->SetText(after[i]);
  }
}

}  // namespace game
