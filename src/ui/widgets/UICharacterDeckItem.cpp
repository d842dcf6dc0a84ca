/*
 * Shows a saved party as a row of members and decides what a tap on it may do. Setup() puts each
 * member into the slot of its position and stores a check state there. OnClickDeck() later reads
 * those states to refuse, to ask, or to call Clicked at once. StateOf must therefore be set before
 * Setup().
 */
#include "ui/widgets/UICharacterDeckItem.h"

#include "player/ClientDataManager.h"
#include "player/InstanceDungeonManager.h"
#include "player/StageManager.h"
#include "ui/widgets/UICharacterSelectItem.h"

namespace game {
namespace {

const RegisterClass<UICharacterDeckItem> kClass;

using CheckState = UICharacterItemData::CheckState;

bool HasFallen(std::string_view uid) {
  return Stage().StageType == StageType::kInstance && InstanceDungeonManager::Instance()->IsDeadCharacter(uid);
}

}  // namespace

std::string NameOfPreset(const protocol::DeckInfo& deck) {
  if (!deck.Name.IsEmpty()) return deck.Name.Str();
  // Default names are numbered from deck type 1000: that type gives mn_chr_forming_01, and 1009
  // gives mn_chr_forming_10.
  return Texts().GetString(Format("mn_chr_forming_{0:D2}", static_cast<int>(deck.Type) - 999));
}

void UICharacterDeckItem::Bind(Binder& b) {
  b("m_uiCharacterSelectItems", m_uiCharacterSelectItems, StageManager::kPartySize)("m_textName", m_textName);
  b.On("OnClickDeck", &UICharacterDeckItem::OnClickDeck);
}

void UICharacterDeckItem::Setup(const Ref<protocol::DeckInfo>& deckInfo) {
  m_deckInfo = deckInfo;
  m_textName->SetText(NameOfPreset(*deckInfo));
  for (const auto& item : m_uiCharacterSelectItems) {
    // Slots are cleared first, because a party may have gaps and the row may have shown another
    // party before.
    item->UICharacterItemData = {};
    item->Hide();
  }
  for (const auto& member : deckInfo->Deck) {
    const auto character = Player().GetCharacterInfo(member->UID);
    const bool isInside = member->Position >= 0 && member->Position < StageManager::kPartySize;
    // A member that the player no longer has, or whose position lies outside the row, leaves its
    // slot empty.
    if (!character || !isInside) continue;
    const auto& item = m_uiCharacterSelectItems[static_cast<std::size_t>(member->Position)];
    const auto data = MakeRef<UICharacterItemData>(character);
    if (StateOf) data->SetState(StateOf(*character));
    // Comes after StateOf so that a fallen character is disabled whatever the screen says.
    if (HasFallen(member->UID)) data->SetState(CheckState::Disable);
    item->Setup(data);
  }
}

void UICharacterDeckItem::OnClickDeck() {
  Accept();
  if (!Clicked) return;
  if (!Stage().isPartyStage) return Clicked(*m_deckInfo);
  bool takesFromOthers = false;
  for (const auto& item : m_uiCharacterSelectItems) {
    // An empty slot counts as free. The first member that cannot join decides the message, and the
    // question has to wait until all slots are checked, since a later one may still refuse.
    const CheckState state = item->UICharacterItemData ? item->UICharacterItemData->State : CheckState::Enable;
    if (state == CheckState::Disable) return Ui().ShowToastMessage("mn_chr_forming_20");
    if (state == CheckState::CantUse) return Ui().ShowToastMessage("mn_chr_forming_27");
    takesFromOthers |= state == CheckState::OtherCheck;
  }
  if (!takesFromOthers) return Clicked(*m_deckInfo);
  Ui().Ask({.message = Texts().GetString("mn_chr_forming_26"),
            .ok = Alive(this, [this, deck = m_deckInfo] { Clicked(*deck); }),
            .cancelButton = true,
            .closeButton = true,
            .backgroundCloses = true});
}

}  // namespace game
