#pragma once

#include "player/UICharacterItemData.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UICharacterManagementItem.h"

namespace game {

// The inner popup of the dispatch management that shows one character.
class UIDispatchCharacteReleasePopup : public UIPopupInPopup {
 public:
  void Bind(Binder& b) override { b("m_uiCharacterItem", m_uiCharacterItem); }
  void SetInfo(const Ref<UICharacterItemData>& character) { m_uiCharacterItem->Setup(character, false); }

 private:
  Weak<UICharacterItem> m_uiCharacterItem;
};

// The inner popup of the dispatch management with a grid of characters, which is always empty.
class UIDispatchCharacterSelectPopup : public UIPopupInPopup {
 public:
  void Bind(Binder& b) override { b("m_grid", m_grid); }
  void SetInfo() { m_grid.Initialize({}); }

 private:
  UICharacterManagementGridController m_grid;
};

// An empty list with two inner popups. No button of the game leads here; the gallery shows it.
class UIDispatchManagementPopup : public Popup<UIType::kDispatchManagement> {
 public:
  void Bind(Binder& b) override;
  void SetInfo() { m_contentTransform->DestroyChildren(); }

  Weak<game::UIDispatchCharacterSelectPopup> UIDispatchCharacterSelectPopup;
  Weak<game::UIDispatchCharacteReleasePopup> UIDispatchCharacteReleasePopup;

 protected:
  void OpenInit() override;

 private:
  Weak<Node> m_contentTransform;
};

}  // namespace game
