#pragma once

#include "engine/Color.h"
#include "player/UICharacterItemData.h"
#include "ui/kit/Kit.h"

namespace game {

// A character as a small square, wherever one is shown. Lists that react to taps derive from it. Its look is
// UICharacterItem.xml; derived items use that file with their own class.
class UICharacterItem : public Component {
 public:
  using CheckState = game::UICharacterItemData::CheckState;

  void Bind(Binder& b) override;

  // syncCheckByLevel: the common level of level-synced characters counts where it is higher than the own one.
  // The button is off afterwards, until whoever reacts to taps turns it on.
  virtual void Setup(Ref<game::UICharacterItemData> data, bool syncCheckByLevel);
  virtual void SetState(CheckState state);
  virtual void UpdateCurrentLevel();  // to its own level, whatever the sync says
  virtual void OnClickItem() {}

  void SetGrayScale();       // fell in battle
  void SetResetLevelText();  // level 1, as a reset would leave it
  void SetButtonEnabled(bool enabled) { m_button->SetEnabled(enabled); }

  Ref<game::UICharacterItemData> UICharacterItemData;

 private:
  void ShowLevel(int level, Color color);
  int LevelShown() const;
  void ShowFrame(int grade);

  Weak<Button> m_button;
  Weak<Image> m_profileImage;
  Weak<Label> m_textLevel;
  Weak<Image> GradeBG;
  Weak<Image> Realm;
  Weak<Node> StrengthenEdge;
  Weak<Image> StrengthenStar;
  List<Weak<Node>> m_lineGos;  // the frames of normal and of top grades
  Color m_levelColor;          // when not greyed
};

}  // namespace game
