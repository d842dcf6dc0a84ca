/*
 * Fills the widget of one recruit. The record is wrapped in a UICharacterItemData, which feeds the
 * icon and leads to the table row with the name, while job and combat power come from the recruit
 * itself.
 */
#include "features/content/dungeon/UIInstanceRecruit.h"

#include "core/Numbers.h"
#include "gamedata/tables/CharacterData.h"
#include "model/TempCharacterInfo.h"
#include "shell/SpriteManager.h"
#include "ui/widgets/UICharacterItem.h"

namespace game {
namespace {

const RegisterClass<UIInstanceRecruit> kClass;

}  // namespace

void UIInstanceRecruit::Bind(Binder& b) {
  b("m_icon", m_icon)("m_job", m_job)("m_textName", m_textName)("m_textTotalPower", m_textTotalPower);
}

void UIInstanceRecruit::Setup(const Ref<TempCharacterInfo>& recruit) {
  const auto data = MakeRef<UICharacterItemData>(recruit);
  m_icon->Setup(data, false);
  m_job->SetPicture(Sprites().GetJobIconSprite(static_cast<int>(recruit->JobType())));
  // The row's Name is a text key and must be looked up.
  m_textName->SetText(Texts().GetString(data->CharacterData->Name));
  m_textTotalPower->SetText(ToFormatString(recruit->CombatPower()));
}

}  // namespace game
