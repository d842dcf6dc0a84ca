/*
 * A button that takes a text key from its markup, or a finished text from code, and hands one of
 * the two to the shared tooltip when it is tapped.
 */
#include "ui/messages/UITooltipItem.h"

#include "engine/look/Blueprint.h"
#include "gamedata/Data.h"
#include "gamedata/tables/ItemData.h"
#include "shell/StringBagStorage.h"
#include "ui/UIManager.h"

namespace game {

const engine::RegisterTrait<UITooltipItem> kTooltipItem("tooltip");

void UITooltipItem::Read(engine::Attributes& in) {
  Button::Read(in);
  in.TextKey("tooltip", m_key);
}

void UITooltipItem::SetItemID(int itemID) {
  const auto item = Data().ItemDataStorage()->GetItemData(itemID);
  m_text = Texts().GetString("ui_tooltip_item", Texts().GetItemName(item), Texts().GetString(item->Desc));
}

void UITooltipItem::OnClicked() {
  Button::OnClicked();
  // The smaller Y is the lower edge, where the bubble's top is placed.
  const float below = GetNode().WorldRect().Min.Y;
  Ui().ShowTooltip(m_text.empty() ? Texts().GetString(m_key) : m_text, {GetNode().WorldPosition().X, below});
}

}  // namespace game
