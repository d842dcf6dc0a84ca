#pragma once

#include <functional>
#include <string>

#include "features/characters/strengthen/StrengthenChoice.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UICharacterItem.h"

namespace game {

// One entry of the strengthening tab's list.
struct UICharacterStrengthenData : UICharacterItemData {
  using UICharacterItemData::UICharacterItemData;

  StrengthenState State = StrengthenState::kNone;  // hides the CheckState of the base, which this list leaves alone
  std::string TutorialName;                        // the name by which a lesson finds its item; empty for most
};

// A character's icon with the mark of its StrengthenState.
class UICharacterStrengthenItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const Ref<UICharacterStrengthenData>& data);

  // Gets the character, and the icon's place in the world.
  std::function<void(const Ref<TempCharacterInfo>&, Vec2)> Clicked;

 private:
  void OnClickItem() { Clicked(m_icon->UICharacterItemData->TempCharacterInfo, GetNode().WorldPosition()); }

  Weak<UICharacterItem> m_icon;
  List<Weak<Node>> m_marks;  // by StrengthenState
  Weak<Image> m_materialFrame;
};

}  // namespace game
