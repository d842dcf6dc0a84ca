/*
 * Shows a batch of strengthenings as rows and sends them all when the player confirms. SetInfo
 * fills the rows, OnClickStrengthen turns each entry into a target with its materials, and the
 * answer closes the popup and hands the reward to the character menu.
 */
#include "features/characters/strengthen/UIFastCharacterUpgradePopup.h"

#include <utility>

#include "features/characters/roster/UICharacterMenu.h"
#include "net/api/HalvenorNetworkManager.h"
#include "protocol/Growth.h"
#include "ui/routes/RewardRoutes.h"

namespace game {
namespace {

const RegisterClass<UIFastCharacterUpgradePopup> kClass;

}  // namespace

void UIFastCharacterUpgradePopup::Bind(Binder& b) {
  b("m_textTitle", m_textTitle)("m_rows", m_rows);
  b.On("OnClickStrengthen", &UIFastCharacterUpgradePopup::OnClickStrengthen);
}

void UIFastCharacterUpgradePopup::SetInfo(List<Strengthening> strengthenings, std::string_view titleKey) {
  m_textTitle->SetText(Texts().GetString(titleKey));
  m_rows.Initialize(std::move(strengthenings));
}

void UIFastCharacterUpgradePopup::OnClickStrengthen() {
  // With no rows the tap does nothing, and the popup stays open.
  if (m_rows.Count() == 0) return;
  Accept();
  List<Ref<protocol::TargetMaterialInfo>> wishes;
  for (const auto& [target, materials] : m_rows.Entries()) {
    wishes.push_back(MakeRef(protocol::TargetMaterialInfo{
        .TargetUID = target->UID(), .MaterialUIDList = UidsOf(materials), .StrengthenCount = 1}));
  }
  // The materials' equipment is collected here, before the request goes out, and travels with the
  // callback to OnStrengthened.
  const auto onStrengthened = [this, worn = EquipmentOfMaterials(m_rows.Entries())](const RewardResult& reward) {
    PlaySound(SoundType::sfx_UI_character_enforce_enforce);
    Close();
    Ui().Get<UICharacterMenu>()->OnStrengthened({.Reward = reward, .Equipment = worn});
  };
  Api().SendFastCharacterStrengthen(wishes, Alive(this, onStrengthened));
}

}  // namespace game
