/*
 * Lists the proposed teams and sends them in one request when the player confirms.
 */
#include "features/content/dispatch/UIFastDispatchPopup.h"

#include "features/content/dispatch/UIDispatch.h"
#include "features/content/dispatch/UIFastDispatchItem.h"

namespace game {
namespace {

const RegisterClass<UIFastDispatchPopup> kClass;

}  // namespace

void UIFastDispatchPopup::Bind(Binder& b) {
  b("m_itemTemplate", m_itemTemplate)("m_contentTransform", m_contentTransform);
  b.On("OnClickOK", &UIFastDispatchPopup::OnClickOK);
}

void UIFastDispatchPopup::SetInfo(const List<DispatchTeam>& teams) {
  // Kept for OnClickOK, so that the teams sent are the ones shown in the rows.
  m_teams = teams;
  ShowRows(*m_contentTransform, m_itemTemplate, teams,
           [](UIFastDispatchItem& row, const DispatchTeam& team) { row.SetInfo(team); });
}

void UIFastDispatchPopup::OnClickOK() {
  Accept();
  // With no team there is nothing to send, and the popup stays open.
  if (m_teams.empty()) return;
  StartDispatch(m_teams, Alive(this, [this] {
                  Ui().Get<UIDispatch>()->SetInfo();
                  Close();
                }));
}

}  // namespace game
