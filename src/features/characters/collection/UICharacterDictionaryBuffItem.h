#pragma once

#include "gamedata/tables/EncyclopediaData.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UIStatusView.h"

namespace game {

// One level of the collection in the list of all levels, with its bonuses.
class UICharacterDictionaryBuffItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(Row<EncyclopediaData> level);

 private:
  Weak<Label> m_textLevel;
  Weak<UIStatusView> m_bonuses;
  Weak<Node> m_currentGo;
  Weak<Node> m_disableGo;
};

}  // namespace game
