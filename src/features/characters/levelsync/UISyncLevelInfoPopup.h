#pragma once

#include "ui/kit/Kit.h"
#include "ui/widgets/UICharacterManagementItem.h"

namespace game {

// Explains the cap of the resonance and lists the myth characters that raise it.
class UISyncLevelInfoPopup : public Popup<UIType::kSyncLevelInfo> {
 public:
  void Bind(Binder& b) override;

 protected:
  void OpenInit() override;

 private:
  Weak<Label> m_textDesc;
  Weak<Label> m_textCount;
  UICharacterManagementGridController m_grid;
};

}  // namespace game
