#pragma once

#include "features/content/tower/UIInfinityDungeonStageItem.h"
#include "ui/lists/PooledList.h"

namespace game {

// The floors of one tower. From a realm's tower two arrows lead to those of the other realms.
class UIInfinityDungeonStagePanel : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(RealmType realm);

 private:
  void OnChangePanel(int step);

  RealmType m_realmType = RealmType::None;
  Weak<Label> m_textTitle;
  Weak<Image> m_bgImage;
  List<Weak<Node>> m_enableRealmGos;  // the arrows and the tickets
  Weak<Node> m_freeHint;              // stands in the place of the tickets
  PooledList<UIInfinityDungeonStageItem> m_floors;
};

}  // namespace game
