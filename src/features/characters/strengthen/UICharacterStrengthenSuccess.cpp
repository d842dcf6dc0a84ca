/*
 * Shows the strengthened character with its old and new stats, and holds back the returned items
 * until the player leaves. SetInfo fills the screen and creates the model, which Close destroys.
 * The back button and the back key both go through OnClickBack, so either one hands the items to
 * the character menu.
 */
#include "features/characters/strengthen/UICharacterStrengthenSuccess.h"

#include <utility>

#include "battleview/CharacterInstanceManager.h"
#include "engine/Input.h"
#include "features/characters/roster/UICharacterMenu.h"
#include "features/characters/sheet/UIGradeMark.h"
#include "gamedata/tables/CharacterData.h"
#include "model/TempCharacterInfo.h"
#include "shell/SpriteManager.h"
#include "ui/widgets/UICharacterItem.h"

namespace game {
namespace {

const RegisterClass<UICharacterStrengthenSuccess> kClass;

}  // namespace

void UICharacterStrengthenSuccess::Bind(Binder& b) {
  b("m_stage", m_stage)("m_modelPivot", m_modelPivot)("m_characterItem", m_characterItem)("m_textName", m_textName);
  b("m_grade", m_grade)("m_stats", m_stats).On("OnClickBack", &UICharacterStrengthenSuccess::OnClickBack);
}

void UICharacterStrengthenSuccess::SetInfo(const Ref<TempCharacterInfo>& character,
                                           const UIStrengthenStats::StatTexts& before, const RewardRoute& returned) {
  engine::Input::Create().Spare();
  m_returned = returned;
  const auto data = MakeRef<UICharacterItemData>(character);
  m_stage->SetPicture(Sprites().Get("RealmStages", static_cast<int>(character->RealmType())));
  m_model = Characters().Create(*data->CharacterData, *m_modelPivot, 1);
  m_model->SetAnimation("Victory");
  m_characterItem->Setup(data, false);
  m_textName->SetText(Texts().GetString(data->CharacterData->Name));
  m_grade->SetGrade(character->Grade());
  // The new stats are read from the character now, so it must already have its new grade.
  m_stats->SetInfo(before, UIStrengthenStats::TextsOf(*data));
}

void UICharacterStrengthenSuccess::OnClickBack() {
  Accept();
  // Empties m_returned while handing it over, so the same items are not passed on twice.
  Ui().Get<UICharacterMenu>()->OnStrengthened(std::exchange(m_returned, {}));
  Close();
}

void UICharacterStrengthenSuccess::Close() {
  // Done in Close itself, so the model goes whichever way the screen is closed.
  if (m_model) std::exchange(m_model, {})->Destroy();
  Screen::Close();
}

bool UICharacterStrengthenSuccess::OnBackPressed() {
  // An inactive screen reports the key as not handled.
  if (!IsActive()) return false;
  OnClickBack();
  return true;
}

}  // namespace game
