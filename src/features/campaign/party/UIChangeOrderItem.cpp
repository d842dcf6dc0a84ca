/*
 * Shows one party as a row and keeps its own line-up, from which Data() and HasCharacters()
 * answer.
 */
#include "features/campaign/party/UIChangeOrderItem.h"

#include <algorithm>

#include "features/campaign/party/UILineUp.h"

namespace game {
namespace {

const RegisterClass<UIChangeOrderItem> kClass;

}  // namespace

void UIChangeOrderItem::Bind(Binder& b) {
  b("m_lineUp", m_lineUp)("m_textName", m_textName)("m_clearPanelGo", m_clearPanelGo);
}

void UIChangeOrderItem::Setup(const LineUp& data, int index, bool hasWon) {
  SetData(data);
  m_textName->SetText(Texts().GetString("ui_party_number", index + 1));
  m_clearPanelGo->SetActive(hasWon);
  Show();
}

void UIChangeOrderItem::SetData(const LineUp& data) {
  m_data = data;
  m_lineUp->Setup(m_data);
}

bool UIChangeOrderItem::HasCharacters() const {
  return std::ranges::any_of(m_data, [](const auto& member) { return !!member; });
}

// m_data stays as it is, so Data() and HasCharacters() still tell of the party while its slots
// look empty.
void UIChangeOrderItem::HideCharacters() { m_lineUp->Setup({}); }

}  // namespace game
