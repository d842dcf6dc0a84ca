#pragma once

#include "ui/kit/Kit.h"
#include "ui/widgets/UICharacterItem.h"

namespace game {

// A slot for one material. While it is empty it shows what it needs: a grade, and a realm or one certain character.
class UIGradeMaterialSlot : public Component {
 public:
  void Bind(Binder& b) override;

  // An empty `profileSprite` means that any character of the realm will do.
  void SetInfo(int realm, int grade, const std::string& profileSprite);
  // An empty reference empties the slot.
  void SetMaterial(const Ref<TempCharacterInfo>& material);
  Node& Icon() const { return m_icon->GetNode(); }

 private:
  Weak<Image> m_gradeBackground;
  Weak<Image> m_profileImage;
  Weak<Image> m_realmSymbol;
  Weak<Image> m_realmImage;
  Weak<Node> m_strengthenEdge;
  Weak<UICharacterItem> m_icon;
};

}  // namespace game
