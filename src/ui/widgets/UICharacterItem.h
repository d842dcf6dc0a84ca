#pragma once

#include "core/List.h"
#include "core/Ref.h"
#include "engine/Color.h"
#include "engine/Component.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "engine/controls/Label.h"
#include "player/UICharacterItemData.h"

namespace game {

// A character as a small square, wherever one is shown. Lists that react to taps derive from it. Its look is
// UICharacterItem.xml; derived items use that file with their own class.
class UICharacterItem : public engine::Component {
 public:
  using CheckState = game::UICharacterItemData::CheckState;

  void Bind(engine::Binder& b) override;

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
  void ShowLevel(int level, engine::Color color);
  int LevelShown() const;
  void ShowFrame(int grade);

  engine::Weak<engine::Button> m_button;
  engine::Weak<engine::Image> m_profileImage;
  engine::Weak<engine::Label> m_textLevel;
  engine::Weak<engine::Image> GradeBG;
  engine::Weak<engine::Image> Realm;
  engine::Weak<engine::Node> StrengthenEdge;
  engine::Weak<engine::Image> StrengthenStar;
  List<engine::Weak<engine::Node>> m_lineGos;  // the frames of normal and of top grades
  engine::Color m_levelColor;                  // when not greyed
};

}  // namespace game
