#pragma once

#include "model/Item.h"
#include "model/TempCharacterInfo.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UIRewardGridController.h"

namespace game {

class UICharacterItem;

// Shows what a slot of the centre does for its character, and releases the character from it.
class UILevelSyncInfoPopup : public Popup<UIType::kLevelSyncInfo> {
 public:
  // After a placement, before a release, and after a release.
  enum class PanelType { LevelSync = 0, SyncRelease = 1, SyncReleaseResult = 2 };

  void Bind(Binder& b) override;
  // `released` is the equipment that came off with the release.
  void SetInfo(int slotNum, const Ref<TempCharacterInfo>& character, PanelType panelType,
               const List<Ref<Item>>& released = {});

 private:
  void ShowSide(std::size_t side, bool isSynced);
  void OnClickAsyncLevel();

  List<Weak<Node>> m_panels;
  Weak<Node> m_compareGo;
  List<Weak<UICharacterItem>> m_compareIcons;  // before and after
  List<Weak<Label>> m_textPowers;
  Weak<UICharacterItem> m_releasedIcon;
  UIRewardGridController m_equipmentRow;

  int m_slotNum = 0;
  Ref<TempCharacterInfo> m_tempCharacterInfo;
};

}  // namespace game
