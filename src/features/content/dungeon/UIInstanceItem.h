#pragma once

#include "protocol/battle/InstanceDungeon.h"
#include "ui/kit/Kit.h"

namespace game {

class UIEquipGradeBanner;

// An item of a dungeon run, held or on offer: its picture, whom it helps, its grade and what it does.
class UIInstanceItem : public Component {
 public:
  void Bind(Binder& b) override;
  // The item must have a row.
  void Setup(const protocol::InstanceItemnInfo& item);

 private:
  Weak<Image> m_itemImage;
  Weak<Image> m_symbolBackImage;
  Weak<Image> m_symbolImage;
  Weak<UIEquipGradeBanner> m_uiGradeBanner;
  Weak<Label> m_textDescription;
};

}  // namespace game
