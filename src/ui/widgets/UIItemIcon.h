#pragma once

#include "model/Item.h"
#include "ui/kit/Kit.h"

namespace game {

class UICharacterPiece;

// An item, wherever one is shown: its picture on the ground of its grade, with its count. A tap tells what it is.
// The icons of the inventory and of equipment derive from it. Its look is UIItemIcon.xml.
class UIItemIcon : public Component {
 public:
  void Bind(Binder& b) override;

  virtual void Setup(int id, std::int64_t count);
  virtual void Setup(Ref<game::Item> item);
  void SetDisable(bool isDisable);    // only the look, not the item's own flag
  void SetValue(std::int64_t value);  // an amount other than the item's count
  void OnClick();

  Ref<game::Item> Item;

 private:
  void ShowCharacterPiece();

  Weak<Image> m_gradeBackImage;
  Weak<Node> m_gradeEdgeGo;
  Weak<Image> m_ImageItem;
  Weak<Image> m_imageSthrengthen;
  Weak<Label> m_textValue;
  Weak<UICharacterPiece> m_uICharacterPiece;  // made on first need and kept
};

}  // namespace game
