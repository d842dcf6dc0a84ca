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

  // Shows the character. With syncCheckByLevel it shows the record's SyncLevel where that is higher than its Level.
  // Setup() disables the button; call SetButtonEnabled(true) afterwards to get taps.
  virtual void Setup(Ref<game::UICharacterItemData> data, bool syncCheckByLevel);
  virtual void SetState(CheckState state);
  virtual void UpdateCurrentLevel();  // shows the character's own level, ignoring level sync
  virtual void OnClickItem() {}

  void SetGrayScale();       // greys the icon of a character that fell in battle
  void SetResetLevelText();  // shows level 1, to preview a reset
  void SetButtonEnabled(bool enabled) { m_button->SetEnabled(enabled); }

  Ref<game::UICharacterItemData> UICharacterItemData;

 private:
  void ShowLevel(int level, Color color);
  int LevelShown() const;
  void ShowFrame(int grade);

  Weak<Button> m_button;
  Weak<Image> m_profileImage;
  Weak<Label> m_textLevel;
  Weak<Image> m_gradeBG;
  Weak<Image> m_realm;
  Weak<Node> m_strengthenEdge;
  Weak<Image> m_strengthenStar;
  List<Weak<Node>> m_lineGos;  // the frames of normal and of top grades
  Color m_levelColor;          // the level text's colour while the icon is not grey
};

}  // namespace game
