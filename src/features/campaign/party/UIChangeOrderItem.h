#pragma once

#include "engine/controls/TouchArea.h"
#include "features/campaign/party/LineUp.h"
#include "gamedata/Data.h"
#include "ui/kit/Kit.h"

namespace game {

class UILineUp;

// One party in the popup that changes the order of the parties.
class UIChangeOrderItem : public Component {
 public:
  void Bind(Binder& b) override;

  // Shows the row as that of this party. A party that has won gets a mark.
  void Setup(const LineUp& data, int index, bool hasWon);
  // Changes the characters only: the number and the mark stay with the row.
  void SetData(const LineUp& data);
  const LineUp& Data() const { return m_data; }
  bool HasCharacters() const;
  bool HasWon() const { return m_clearPanelGo->IsActive(); }
  // Shows empty slots while the characters are being dragged. SetData() shows them again.
  void HideCharacters();

  engine::TouchArea& Touches() const { return *GetNode().Get<engine::TouchArea>(); }

 private:
  Weak<UILineUp> m_lineUp;
  Weak<Label> m_textName;
  Weak<Node> m_clearPanelGo;
  LineUp m_data;
};

}  // namespace game
