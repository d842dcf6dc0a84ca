/*
 * Shows a player's profile card and one defence deck at a time. SetInfo stores the player and
 * draws party 0, and the toggle calls SetDeckInfos again with another party for the same stored
 * player. Each deck member then goes through ShowMember, which fills the figure and the level of
 * the slot that its Position names.
 */
#include "features/social/arena/UIArenaProfilePopup.h"

#include <algorithm>

#include "core/Format.h"
#include "core/Numbers.h"
#include "core/Records.h"
#include "features/social/arena/UIArenaFigure.h"
#include "player/ArenaManager.h"
#include "player/ClientDataManager.h"
#include "player/StageManager.h"
#include "ui/widgets/UIPartyStageToggleBack.h"
#include "ui/widgets/UIPlayerDeckPanel.h"
#include "ui/widgets/UIProfilePanel.h"

namespace game {
namespace {

const RegisterClass<UIArenaProfilePopup> kClass;

// Null for a uid that the client does not hold, which makes ShowMember leave the slot empty.
Ref<protocol::GameCharacterInfo> OwnRecord(const Text& uid) {
  const auto character = Player().GetCharacterInfo(uid);
  return character ? character->GameCharacterInfo : nullptr;
}

}  // namespace

void UIArenaProfilePopup::OpenFor(const Ref<protocol::PlayerInfo>& player) {
  if (!player) return Refuse("error_message_unknown_issue");
  Accept();
  Ui().Open<UIArenaProfilePopup>()->SetInfo(player);
}

void UIArenaProfilePopup::Bind(Binder& b) {
  b("m_profilePanel", m_profilePanel)("m_deckPanel", m_deckPanel)("m_textCombatPower", m_textCombatPower);
  b("m_figures", m_figures, StageManager::kPartySize)("m_textLevels", m_textLevels, StageManager::kPartySize);
  b("m_uiPartyToggle", m_uiPartyToggle);
}

void UIArenaProfilePopup::Initialize() {
  m_uiPartyToggle->Initialize(ArenaManager::kGlobalArenaPartyCount, [this](int party) { SetDeckInfos(party); });
}

void UIArenaProfilePopup::SetInfo(const Ref<protocol::PlayerInfo>& player) {
  // Has to be stored before the deck is drawn, since SetDeckInfos and IsMine read the player from
  // here.
  m_playerInfo = player;
  m_profilePanel->SetInfo(player);
  m_uiPartyToggle->SetActive(Arenas().IsGlobalArenaCurrent());
  m_uiPartyToggle->OnToggleObject(0);
  SetDeckInfos(0);
}

void UIArenaProfilePopup::SetDeckInfos(int party) {
  const auto type = Arenas().GetArenaDeckType(/*isAttack=*/false, party, ArenaType::kInvalid);
  const auto deck = FindBy(m_playerInfo->DeckList, &protocol::DeckInfo::Type, type);
  m_deckPanel->SetInfo(*m_playerInfo, type, IsMine());
  m_textCombatPower->SetText(ToFormatString(deck ? deck->CombatPower : 0.0F));
  // Cleared before the early return, so a party without a deck shows empty slots and a power of 0
  // rather than the members of the party shown before.
  for (const auto& figure : m_figures) figure->Clear();
  for (const auto& level : m_textLevels) level->SetText("");
  if (!deck) return;
  for (const auto& member : deck->Deck) ShowMember(*member);
}

void UIArenaProfilePopup::ShowMember(const protocol::DeckGameCharacterInfo& member) {
  const auto record = IsMine() ? OwnRecord(member.UID)
                               : FindBy(m_playerInfo->CharacterList, &protocol::GameCharacterInfo::UID, member.UID);
  const auto slot = static_cast<std::size_t>(member.Position);
  // The cast turns a negative Position into a huge number, so this one comparison rejects both
  // ends of the range. For the player's own profile, a record also proves that GetCharacterInfo
  // finds the character, which the level below relies on.
  if (!record || !IsKnownCharacter(record) || slot >= m_figures.size()) return;
  m_figures[slot]->ShowCharacter(record->DataID);
  // The player's own records hold no SyncLevel.
  const int syncLevel = IsMine() ? Player().GetCharacterInfo(member.UID)->Level() : record->SyncLevel;
  // The higher level counts: a record at level 40 with a sync level of 55 shows "Lv.55".
  m_textLevels[slot]->SetText(Format("Lv.{0}", std::max(record->Level, syncLevel)));
}

bool UIArenaProfilePopup::IsMine() const { return m_playerInfo->UID == Player().UserUID; }

}  // namespace game
