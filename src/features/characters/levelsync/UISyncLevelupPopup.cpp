/*
 * Compares the level and the total power of now with those of the next resonance level, and sends
 * the request to raise it. Opening sets the cost bar for the current level, and the button later
 * asks that bar whether the player can pay.
 */
#include "features/characters/levelsync/UISyncLevelupPopup.h"

#include "core/Format.h"
#include "features/characters/levelsync/Resonance.h"
#include "features/characters/levelsync/UILevelSync.h"
#include "features/characters/sheet/LevelUp.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "player/LevelSyncManager.h"
#include "ui/widgets/UINeedCurrencyBar.h"

namespace game {
namespace {

const RegisterClass<UISyncLevelupPopup> kClass;

std::string LevelText(int level) { return Format("<size=19>Lv.</size>{0}", level); }

}  // namespace

void UISyncLevelupPopup::Bind(Binder& b) {
  b("m_costBar", m_costBar)("m_textCurrentLevel", m_textCurrentLevel)("m_textNextLevel", m_textNextLevel);
  b("m_textCurrentPower", m_textCurrentPower)("m_textNextPower", m_textNextPower);
  b.On("OnClickOk", &UISyncLevelupPopup::OnClickOk);
}

void UISyncLevelupPopup::OpenInit() {
  const int level = LevelSyncManager::Instance()->SyncLevel;
  ShowPrice(*m_costBar, level);
  m_textCurrentLevel->SetText(LevelText(level));
  // At level 200 the two texts show 200 and 201.
  m_textNextLevel->SetText(LevelText(level + 1));
  m_textCurrentPower->SetText(Format("{0:N0}", Player().TotalPower));
  m_textNextPower->SetText(Format("{0:N0}", TotalPowerAtNextResonanceLevel()));
}

void UISyncLevelupPopup::OnClickOk() {
  if (!m_costBar->IsAble) return Refuse("mn_nom_shop_09");
  Accept();
  // Runs after the server's answer. The grid needs a call of its own because the level has
  // changed, and UpdateLevelup redraws only the resonance.
  const auto onRaised = [this] {
    PlaySound(SoundType::sfx_UI_character_info_levelup);
    Ui().Get<UILevelSync>()->UpdateSlotDatas();
    Ui().Get<UILevelSync>()->UpdateLevelup();
    Close();
  };
  Api().SendSyncCenterLevelUpRequest(1, Alive(this, onRaised));
}

}  // namespace game
