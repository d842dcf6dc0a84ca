#pragma once

#include "core/Ref.h"
#include "engine/Component.h"
#include "engine/controls/Image.h"
#include "engine/controls/Label.h"
#include "model/Item.h"

namespace game {

class UICharacterPiece;

// An item, wherever one is shown: its picture on the ground of its grade, with its count. A tap tells what it is.
// The icons of the inventory and of equipment derive from it. Its look is UIItemIcon.xml.
class UIItemIcon : public engine::Component {
 public:
  void Bind(engine::Binder& b) override;

  virtual void Setup(int id, std::int64_t count);
  virtual void Setup(Ref<game::Item> item);
  void SetDisable(bool isDisable);    // only the look, not the item's own flag
  void SetValue(std::int64_t value);  // an amount other than the item's count
  void OnClick();

  Ref<game::Item> Item;

 private:
  void ShowCharacterPiece();

  engine::Weak<engine::Image> m_gradeBackImage;
  engine::Weak<engine::Node> m_gradeEdgeGo;
  engine::Weak<engine::Image> m_ImageItem;
  engine::Weak<engine::Image> m_imageSthrengthen;
  engine::Weak<engine::Label> m_textValue;
  engine::Weak<UICharacterPiece> m_uICharacterPiece;  // made on first need and kept
};

}  // namespace game
