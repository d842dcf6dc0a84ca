/*
 * Lets the player exchange whole parties by dragging, and keeps the new order in the rows until it
 * is confirmed. Show prepares the popup for a campaign stage or for the arena. Both ways run
 * SetMyInfo first, because it sets the party count that SetLayout and the loops over the opponents
 * read. Press, drag and release then share m_currentDownPlacementIndex, which is -1 while no party
 * is carried. The decks are written in OnClickConfirm alone, so closing the popup any other way
 * leaves them as they were.
 */
#include "features/campaign/party/UIPartyChangeOrderPopup.h"

#include <utility>

#include "engine/draw/RichText.h"
#include "engine/look/Attributes.h"
#include "features/campaign/party/UIChangeOrderItem.h"
#include "features/campaign/party/UICharacterSelect.h"
#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/StageInfoData.h"
#include "gamedata/tables/StageMonsterData.h"
#include "model/DeckTypes.h"
#include "player/ArenaManager.h"
#include "player/ClientDataManager.h"
#include "player/LocalChanges.h"
#include "shell/SpriteManager.h"
#include "ui/widgets/UIPartyStageToggleBack.h"

namespace game {
namespace {

const RegisterClass<UIPartyChangeOrderPopup> kClass;

constexpr int kPartyMax = UIPartyStageToggleBack::kPartyMax;

}  // namespace

void UIPartyChangeOrderPopup::Read(Attributes& in) {
  in("normal-width", m_normalLayout.Width)("normal-decks-pos", m_normalLayout.MyDeckPos);
  in("defence-width", m_defenceLayout.Width)("defence-decks-pos", m_defenceLayout.MyDeckPos);
  // The normal layout has no scale to read and keeps the default of 1.
  in("defence-decks-scale", m_defenceLayout.MyDeckScale);
}

void UIPartyChangeOrderPopup::Bind(Binder& b) {
  b("m_background", m_background)("m_separator", m_separator)("m_profileGo", m_profileGo);
  b("m_leftChangeOrderItems", m_leftChangeOrderItems, kPartyMax);
  b("m_rightChangeOrderItems", m_rightChangeOrderItems, kPartyMax);
  b("m_myDeckRect", m_myDeckRect)("m_currentChangeOrderItem", m_currentChangeOrderItem);
  b("m_profileImage", m_profileImage)("m_enemyProfileImage", m_enemyProfileImage);
  b("m_textNickName", m_textNickName)("m_textRightTitle", m_textRightTitle);
  b.On("OnClickConfirm", &UIPartyChangeOrderPopup::OnClickConfirm);
}

void UIPartyChangeOrderPopup::Initialize() {
  using engine::Touch;
  using engine::TouchEvent;
  Ui().Answer<PartyOrderRoute>(*this, &UIPartyChangeOrderPopup::Show);
  for (int party = 0; party < kPartyMax; ++party) {
    engine::TouchArea& touches = MyRow(party).Touches();
    touches.On(Touch::kPress, [this, party](const TouchEvent&) { OnBeginDrag(party); });
    touches.On(Touch::kDrag, [this](const TouchEvent& event) { OnDrag(event); });
    touches.On(Touch::kRelease, [this](const TouchEvent& event) { OnDrop(event); });
  }
}

// --- What it shows

void UIPartyChangeOrderPopup::Show(const PartyOrderRoute& route) {
  // A stage ID without a row in the table leads to the arena, where the front deck type tells
  // which parties to show.
  const auto stage = Data().StageInfoDataStorage()->GetStageInfoData(route.StageID);
  stage ? SetInfo(*stage) : SetInfo(route.FirstDeck);
}

void UIPartyChangeOrderPopup::SetInfo(const StageInfoData& stageInfoData) {
  SetMyInfo(protocol::DeckType::ChapterMultiParty01, stageInfoData.PartyCount);
  SetLayout(/*isArenaDefence=*/false);
  for (int party = 0; party < m_partyCount; ++party) {
    EnemyRow(party).Setup(MonsterLineUp(stageInfoData, party), party, /*hasWon=*/false);
  }
  ShowBoss(stageInfoData);
}

void UIPartyChangeOrderPopup::SetInfo(protocol::DeckType arenaFrontDeckType) {
  // Any front deck other than the one for attack counts as defence.
  const bool isDefence = arenaFrontDeckType != protocol::DeckType::ArenaAttackGlobalMulty01;
  SetMyInfo(arenaFrontDeckType, ArenaManager::kGlobalArenaPartyCount);
  SetLayout(isDefence);
  // Defence has no opponents, and the right rows are still hidden from SetMyInfo.
  if (isDefence) return;
  for (int party = 0; party < m_partyCount; ++party) {
    EnemyRow(party).Setup(DefenderLineUp(party), party, /*hasWon=*/false);
  }
  const auto opponent = ArenaManager::Instance()->OpponentBasicInfo();
  if (!opponent) return ShowOpponent({}, {});
  ShowOpponent(Sprites().GetCharacterProfile(opponent->ProfileImage.Str()),
               engine::EscapeTags(opponent->Nickname.Str()));
}

void UIPartyChangeOrderPopup::SetMyInfo(protocol::DeckType frontDeckType, int partyCount) {
  m_frontDeckType = frontDeckType;
  m_partyCount = partyCount;
  // Exchanges that were never confirmed are forgotten here, since the rows are filled from the
  // stored decks again.
  m_isUpdate = false;
  m_currentDownPlacementIndex = -1;
  m_currentChangeOrderItem->Hide();
  // All rows are hidden first, so that going from five parties to three leaves no old rows behind.
  for (const auto& row : m_leftChangeOrderItems) row->Hide();
  for (const auto& row : m_rightChangeOrderItems) row->Hide();
  for (int party = 0; party < partyCount; ++party) {
    // The last argument marks a party that has won its battle already. TargetOf refuses such a row
    // as a place to drop.
    MyRow(party).Setup(StoredLineUp(DeckTypeAfter(frontDeckType, party)), party, Stage().GetClearPartyBattle(party));
  }
  m_profileImage->SetPicture(Sprites().GetCharacterProfile(Player().ProfileImage));
  // A nickname is free text, so tags in it are escaped to be shown as typed and not read as
  // formatting.
  m_textNickName->SetText(engine::EscapeTags(Player().Nickname));
}

void UIPartyChangeOrderPopup::SetLayout(bool isArenaDefence) {
  const Layout& layout = isArenaDefence ? m_defenceLayout : m_normalLayout;
  // Three parties give 3 * 143 = 429, so the background is 406 + 429 = 835 high and the separator
  // 429 long.
  const float rows = static_cast<float>(m_partyCount) * kBackgroundHeightUnit;
  m_background->SetSize({layout.Width, kBaseBackgroundHeight + rows});
  m_separator->SetWidth(rows);
  m_separator->SetActive(!isArenaDefence);
  m_profileGo->SetActive(!isArenaDefence);
  m_myDeckRect->SetOffset(layout.MyDeckPos);
  m_myDeckRect->SetScale(layout.MyDeckScale);
}

void UIPartyChangeOrderPopup::ShowBoss(const StageInfoData& stage) {
  // BossCharacterNumber counts from 1 and the slots from 0, so boss number 3 is looked up at slot
  // 2.
  const auto monster = MonsterAt(stage, stage.BossCharacterNumber - 1);
  const auto boss = monster ? Data().CharacterDataStorage()->GetCharacterData(monster->CharacterID) : nullptr;
  if (!boss) return ShowOpponent({}, {});
  ShowOpponent(Sprites().GetCharacterProfile(boss->ID), Texts().GetString(boss->Name));
}

void UIPartyChangeOrderPopup::ShowOpponent(const std::string& picture, const std::string& name) {
  // Without a picture the image is hidden, so that the last opponent's face does not remain.
  m_enemyProfileImage->SetActive(!picture.empty());
  m_enemyProfileImage->SetPicture(picture);
  m_textRightTitle->SetText(name);
}

// --- Dragging a party

void UIPartyChangeOrderPopup::OnBeginDrag(int id) {
  UIChangeOrderItem& row = MyRow(id);
  // An empty row cannot be picked up. The index stays at -1, which makes OnDrag and OnDrop leave
  // the rows alone.
  if (!row.HasCharacters()) return;
  m_currentDownPlacementIndex = id;
  m_currentChangeOrderItem->Setup(row.Data(), id, /*hasWon=*/false);
  m_currentChangeOrderItem->GetNode().SetWorldPosition(row.GetNode().WorldPosition());
  // Only the look of the row goes: its data must stay, because OnDrop reads the carried line-up
  // from it.
  row.HideCharacters();
}

void UIPartyChangeOrderPopup::OnDrag(const engine::TouchEvent& event) {
  if (m_currentDownPlacementIndex < 0) return;
  const Vec2 start = MyRow(m_currentDownPlacementIndex).GetNode().WorldPosition();
  // Moving by the distance from the start of the touch keeps the copy from jumping to the finger.
  // A finger that went from x 100 to x 130 puts it 30 to the right of its row.
  m_currentChangeOrderItem->GetNode().SetWorldPosition(start + event.Position - event.Start);
}

void UIPartyChangeOrderPopup::OnDrop(const engine::TouchEvent& event) {
  Accept(SoundType::sfx_UI_character_place_swap);
  if (m_currentDownPlacementIndex < 0) return;
  // The index is reset together with its use, so the drag is over whichever way the method
  // returns.
  UIChangeOrderItem& dragged = MyRow(std::exchange(m_currentDownPlacementIndex, -1));
  m_currentChangeOrderItem->Hide();
  // This has to be a copy, since the row's own data is overwritten before the target receives it.
  const LineUp carried = dragged.Data();
  const auto target = TargetOf(event);
  // A drop outside the rows, or back on the same one, restores the characters that OnBeginDrag
  // hid.
  if (!target || target.Get() == &dragged) return dragged.SetData(carried);
  dragged.SetData(target->Data());
  target->SetData(carried);
  m_isUpdate = true;
}

Checked<UIChangeOrderItem> UIPartyChangeOrderPopup::TargetOf(const engine::TouchEvent& event) const {
  // The finger may be over an icon inside a row, so the search goes up through the parents.
  // Comparing with the left rows then rules out the opponents and the floating copy.
  const auto under = event.Under ? event.Under->GetInParents<UIChangeOrderItem>() : nullptr;
  for (const auto& row : m_leftChangeOrderItems) {
    if (row.Get() == under.Get() && !row->HasWon()) return under;
  }
  return nullptr;
}

// The party screen then loads the decks anew, which tells each character its new place.
void UIPartyChangeOrderPopup::OnClickConfirm() {
  // Storing has to come before SetRestartInfo, which would otherwise load the old order. All
  // parties are written, even if just two changed places.
  if (m_isUpdate) {
    for (int party = 0; party < m_partyCount; ++party) {
      StoreParty(DeckOf(MyRow(party).Data(), m_frontDeckType, party));
    }
  }
  Ui().Get<UICharacterSelect>()->SetRestartInfo();
  Close();
}

}  // namespace game
