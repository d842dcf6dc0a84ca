#pragma once

#include "ui/kit/Kit.h"

namespace game {

class UIInstanceItem;

// Lists the items that help for the rest of the run.
class UIInstanceItemStoragePopup : public Popup<UIType::kInstanceItemStorage> {
 public:
  void Bind(Binder& b) override;

 private:
  void OpenInit() override;

  Blueprint<UIInstanceItem> m_itemTemplate;
  Weak<Node> m_contentTransform;
  Weak<Node> m_emptyGo;
};

}  // namespace game
