#pragma once

#include "model/Item.h"
#include "ui/kit/Kit.h"

namespace game {

class UICharacterPiece;

// The icon of an item: its picture on the background of its grade, with its count. A tap shows its tooltip.
// A list item with a tap of its own uses the look UIItemIcon.xml with touch="false".
class UIItemIcon : public Component {
 public:
  void Bind(Binder& b) override;

  // The item's description. That of a character piece names the character.
  static std::string DescriptionOf(const ItemData& item);

  virtual void Setup(int id, std::int64_t count);
  virtual void Setup(Ref<game::Item> item);
  void SetDisable(bool isDisable);    // greys the icon; Item::IsDiable stays as it is
  void SetValue(std::int64_t value);  // shows this number in place of the item's count
  void OnClick();

  Ref<game::Item> Item;

 private:
  void ShowCharacterPiece();

  Weak<Image> m_gradeBackImage;
  Weak<Node> m_gradeEdgeGo;
  Weak<Image> m_ImageItem;
  Weak<Image> m_imageStrengthen;
  Weak<Label> m_textValue;
  Weak<UICharacterPiece> m_uICharacterPiece;  // made on first need and kept
};

}  // namespace game
