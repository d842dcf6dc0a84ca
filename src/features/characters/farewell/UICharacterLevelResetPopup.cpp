/*
 * Previews a level reset or a grade revert for one character and sends the request for it. SetInfo
 * stores the character and the mode and must run before a tap; the mode chooses the texts, the
 * icon of the result, the returned items and the price. In the callback of the request the
 * matching list of UIRecycle is filled again and the popup closes; a revert also opens the reward
 * that came back.
 */
#include "features/characters/farewell/UICharacterLevelResetPopup.h"

#include "features/characters/farewell/Farewell.h"
#include "features/characters/farewell/UIRecycle.h"
#include "gamedata/RevertRules.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "ui/routes/RewardRoutes.h"
#include "ui/widgets/UICharacterItem.h"
#include "ui/widgets/UINeedCurrencySingle.h"

namespace game {
namespace {

const RegisterClass<UICharacterLevelResetPopup> kClass;

// The copy has a record of its own, so the player's character keeps its grade.
Ref<UICharacterItemData> RevertedCopyOf(const TempCharacterInfo& character) {
  const auto copy = MakeRef<TempCharacterInfo>();
  *copy->GameCharacterInfo = *character.GameCharacterInfo;
  copy->SetGrade(kRevertedGrade);
  return MakeRef<UICharacterItemData>(copy);
}

}  // namespace

void UICharacterLevelResetPopup::Bind(Binder& b) {
  b("m_textTitle", m_textTitle)("m_textReturn", m_textReturn)("m_currentIcon", m_currentIcon);
  b("m_afterIcon", m_afterIcon)("m_returnGrid", m_returnGrid)("m_cost", m_cost);
  b.On("OnClickReset", &UICharacterLevelResetPopup::OnClickReset);
}

void UICharacterLevelResetPopup::SetInfo(const Ref<UICharacterItemData>& character, bool isReset) {
  m_uiCharacterItemData = character;
  m_isReset = isReset;
  m_currentIcon->Setup(character, false);
  m_currentIcon->UpdateCurrentLevel();
  isReset ? ShowReset() : ShowRevert();
}

void UICharacterLevelResetPopup::ShowReset() {
  m_textTitle->SetText(Texts().GetString("ui_recycle_initlevel_title"));
  m_textReturn->SetText(Texts().GetString("ui_recycle_initlevel_return"));
  m_afterIcon->Setup(m_uiCharacterItemData, false);
  // Both icons get the same character, so this text is what tells the after icon from the current
  // one. It follows Setup so that Setup cannot draw over it.
  m_afterIcon->SetResetLevelText();
  m_returnGrid.SetData(ResetReturnOf(*m_uiCharacterItemData->TempCharacterInfo));
  m_cost->SetInfo(ItemID::Cash, Player().GameConstants().CharcterResetPrice);
}

void UICharacterLevelResetPopup::ShowRevert() {
  m_textTitle->SetText(Texts().GetString("ui_recycle_revert_title"));
  m_textReturn->SetText(Texts().GetString("ui_recycle_revert_return"));
  m_afterIcon->Setup(RevertedCopyOf(*m_uiCharacterItemData->TempCharacterInfo), false);
  SetCharacterRevertItems(*m_uiCharacterItemData);
  m_cost->SetInfo(ItemID::Cash, Player().GameConstants().CharcterRevertPrice);
}

void UICharacterLevelResetPopup::SetCharacterRevertItems(const UICharacterItemData& character) {
  m_returnGrid.SetData(RevertPreviewOf(*character.TempCharacterInfo));
}

void UICharacterLevelResetPopup::OnClickReset() {
  // IsAble belongs to the price that the last SetInfo call has set; when it is false no request is
  // sent.
  if (!m_cost->IsAble) return Refuse("mn_nom_shop_09");
  Accept();
  m_isReset ? Reset() : Revert();
}

void UICharacterLevelResetPopup::Reset() {
  Api().SendCharacterReset(m_uiCharacterItemData->TempCharacterInfo->UID(), Alive(this, [this] {
                             // The character has lost its levels, so the list behind is filled
                             // anew before the popup goes; at level 1 it is no longer a reset
                             // candidate.
                             Ui().Get<UIRecycle>()->OnCharacterResetPaenl();
                             Close();
                           }));
}

void UICharacterLevelResetPopup::Revert() {
  const auto onReverted = [this](const RewardResult& reward) {
    // The reward comes from the reply, not from the preview that RevertPreviewOf worked out.
    Ui().Open(RewardRoute{.Reward = reward});
    Ui().Get<UIRecycle>()->OnRevertPanel();
    Close();
  };
  // The request takes a list of UIDs; this popup sends one.
  Api().SendCharacterRevertRquest({m_uiCharacterItemData->TempCharacterInfo->UID()}, Alive(this, onReverted));
}

}  // namespace game
