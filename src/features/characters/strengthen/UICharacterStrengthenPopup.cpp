#include "features/characters/strengthen/UICharacterStrengthenPopup.h"

#include "features/characters/sheet/CharacterPreview.h"
#include "features/characters/strengthen/ApplyStrengthenings.h"
#include "features/characters/strengthen/UICharacterStrengthenSuccess.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/LevelSyncManager.h"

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
  const auto next = MakePreview(target.DataID(), GradeRowOf(target.Grade())->NextGrade, target.Level());
  next->TempCharacterInfo->SetUID(target.UID());  // so that the target's equipment counts
  m_currentCharacter->Setup(current, false);
  m_nextCharacter->Setup(next, false);
  m_materialCharacters->SetInfo(strengthening.Materials);
  m_preStatusList = UIStrengthenStats::TextsOf(*current);
  m_stats->SetInfo(m_preStatusList, UIStrengthenStats::TextsOf(*next));
}

void UICharacterStrengthenPopup::OnClickStrengthen() {
  Accept();
  Api().SendCharacterStrengthen(m_strengthening.Target->UID(), UidsOf(m_strengthening.Materials),
                                Alive(this, [this](const RewardResult& reward) { OnStrengthened(reward); }));
}

void UICharacterStrengthenPopup::OnStrengthened(const RewardResult& reward) {
  PlaySound(SoundType::sfx_UI_character_enforce_enforce);
  const RewardRoute returned{.Reward = reward, .Equipment = ApplyStrengthenings({m_strengthening})};
  Ui().Open<UICharacterStrengthenSuccess>()->SetInfo(m_strengthening.Target, m_preStatusList, returned);
  LevelSyncManager::Instance()->UpdateUnLimitCharacterMaxLevel();
  CloseWithBackings();
}

}  // namespace game
