/*
 * Shows a slot's character in one of three panels and sends its release. The two comparing panels
 * draw the character twice, once synced and once not. When the release has succeeded, the same
 * popup switches to the result panel and has the centre redraw the slot.
 */
#include "features/characters/levelsync/UILevelSyncInfoPopup.h"

#include "core/Format.h"
#include "features/characters/levelsync/UILevelSync.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "ui/widgets/UICharacterItem.h"

namespace game {
namespace {

const RegisterClass<UILevelSyncInfoPopup> kClass;

}  // namespace

void UILevelSyncInfoPopup::Bind(Binder& b) {
  b("m_panels", m_panels, 3)("m_compareGo", m_compareGo)("m_compareIcons", m_compareIcons, 2);
  b("m_textPowers", m_textPowers, 2)("m_releasedIcon", m_releasedIcon)("m_equipmentRow", m_equipmentRow);
  b.On("OnClickAsyncLevel", &UILevelSyncInfoPopup::OnClickAsyncLevel);
}

void UILevelSyncInfoPopup::SetInfo(int slotNum, const Ref<TempCharacterInfo>& character, PanelType panelType,
                                   const List<Ref<Item>>& released) {
  m_slotNum = slotNum;
  m_tempCharacterInfo = character;
  ShowOnly(m_panels, static_cast<int>(panelType));
  m_compareGo->SetActive(panelType != PanelType::SyncReleaseResult);
  if (panelType == PanelType::SyncReleaseResult) {
    m_releasedIcon->Setup(MakeRef<UICharacterItemData>(character), false);
    return m_equipmentRow.SetData(released);
  }
  // A release draws side 0 as synced and side 1 as not, a placement the other way round, so the
  // change always reads from side 0 to side 1.
  ShowSide(0, panelType == PanelType::SyncRelease);
  ShowSide(1, panelType == PanelType::LevelSync);
}

// It draws a copy, so the player's character stays as it is.
void UILevelSyncInfoPopup::ShowSide(std::size_t side, bool isSynced) {
  const auto copy = MakeRef<TempCharacterInfo>(*m_tempCharacterInfo);
  copy->IsLevelSyncCharacter = isSynced;
  m_compareIcons[side]->Setup(MakeRef<UICharacterItemData>(copy), false);
  m_textPowers[side]->SetText(Format("{0:N0}", copy->CalculateCombatPower()));
}

void UILevelSyncInfoPopup::OnClickAsyncLevel() {
  Accept();
  // The equipment is read while the callback is made, before the request goes out, because the
  // release takes it off the character.
  const auto onReleased = [this, worn = Player().GetEquipItem(m_tempCharacterInfo->UID())] {
    SetInfo(m_slotNum, m_tempCharacterInfo, PanelType::SyncReleaseResult, worn);
    Ui().Get<UILevelSync>()->UpdateSelectedSyncCharacter(m_slotNum);
  };
  // The empty id stands for nobody and so releases the slot; a placement sends the character's id
  // through the same request.
  Api().SendSyncCenterRequest(m_slotNum, {}, Alive(this, onReleased));
}

}  // namespace game
