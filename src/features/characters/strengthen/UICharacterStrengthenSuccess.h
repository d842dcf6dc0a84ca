#pragma once

#include "battleview/CharacterInstance.h"
#include "features/characters/strengthen/UIStrengthenStats.h"
#include "ui/kit/Kit.h"
#include "ui/routes/RewardRoutes.h"

namespace game {

class UICharacterItem;
class UIGradeMark;

// Celebrates a character's new grade.
class UICharacterStrengthenSuccess : public Screen<UIType::kCharacterStrengthenSuccess> {
 public:
  void Bind(Binder& b) override;
  void Close() override;
  bool OnBackPressed() override;

  // `returned` is what the materials leave behind; it is shown when the player leaves this screen.
  void SetInfo(const Ref<TempCharacterInfo>& character, const UIStrengthenStats::StatTexts& before,
               const RewardRoute& returned);

 private:
  void OnClickBack();

  Weak<Image> m_stage;
  Weak<Node> m_modelPivot;
  Weak<UICharacterItem> m_characterItem;
  Weak<Label> m_textName;
  Weak<UIGradeMark> m_grade;
  Weak<UIStrengthenStats> m_stats;
  Weak<CharacterInstance> m_model;
  RewardRoute m_returned;
};

}  // namespace game
