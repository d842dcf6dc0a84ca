/*
 * Previews one strengthening, sends it and passes the outcome on. SetInfo stores the strengthening
 * and shows the target beside a preview of its next grade. OnClickStrengthen sends the UIDs, and
 * the answer leads to OnStrengthened, which takes the materials out of the tab's list and opens
 * the success screen.
 */
#include "features/characters/strengthen/UICharacterStrengthenPopup.h"

#include "features/characters/roster/UICharacterMenu.h"
#include "features/characters/sheet/CharacterPreview.h"
#include "features/characters/strengthen/UICharacterStrengthenPanel.h"
#include "features/characters/strengthen/UICharacterStrengthenSuccess.h"
#include "net/api/HalvenorNetworkManager.h"

namespace game {
namespace {

const RegisterClass<UICharacterStrengthenPopup> kClass;

}  // namespace

void UICharacterStrengthenPopup::Bind(Binder& b) {
  b("m_currentCharacter", m_currentCharacter)("m_nextCharacter", m_nextCharacter);
  b("m_materialCharacters", m_materialCharacters)("m_stats", m_stats);
  b.On("OnClickStrengthen", &UICharacterStrengthenPopup::OnClickStrengthen);
}

void UICharacterStrengthenPopup::SetInfo(const Strengthening& strengthening) {
  m_strengthening = strengthening;
  const TempCharacterInfo& target = *strengthening.Target;
  const auto current = MakeRef<UICharacterItemData>(strengthening.Target);
  // The preview keeps the target's level and takes its grade from the NextGrade column of the
  // current grade's row.
  const auto next = MakePreview(target.DataID(), GradeRowOf(target.Grade())->NextGrade, target.Level());
  next->TempCharacterInfo->SetUID(target.UID());  // so that the target's equipment counts
  m_currentCharacter->Setup(current, false);
  m_nextCharacter->Setup(next, false);
  m_materialCharacters->SetInfo(strengthening.Materials);
  // Kept as the "before" side for the success screen, which reads the "after" side from the target
  // itself.
  m_preStatusList = UIStrengthenStats::TextsOf(*current);
  m_stats->SetInfo(m_preStatusList, UIStrengthenStats::TextsOf(*next));
}

void UICharacterStrengthenPopup::OnClickStrengthen() {
  Accept();
  // The equipment is collected before the request goes out, because it comes off once the
  // materials are used up.
  const auto onAnswer = [this, worn = EquipmentOfMaterials({m_strengthening})](const RewardResult& reward) {
    OnStrengthened({.Reward = reward, .Equipment = worn});
  };
  Api().SendCharacterStrengthen(m_strengthening.Target->UID(), UidsOf(m_strengthening.Materials),
                                Alive(this, onAnswer));
}

void UICharacterStrengthenPopup::OnStrengthened(const RewardRoute& returned) {
  PlaySound(SoundType::sfx_UI_character_enforce_enforce);
  UICharacterStrengthenPanel& panel = Ui().Get<UICharacterMenu>()->StrengthenPanel();
  for (const auto& material : m_strengthening.Materials) panel.RemoveMaterialCharacter(material->UID());
  Ui().Open<UICharacterStrengthenSuccess>()->SetInfo(m_strengthening.Target, m_preStatusList, returned);
  // Closes last, after the success screen has received the strengthening and the texts that this
  // popup holds.
  CloseWithBackings();
}

}  // namespace game
