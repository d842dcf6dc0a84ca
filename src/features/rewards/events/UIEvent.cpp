/*
 * Lists the running events as banners and passes taps, times and notices on to them. Initialize
 * builds the rows, while each opening only restarts their countdowns and refreshes their notices.
 * The attendance popups call UpdateNotice when they close.
 */
#include "features/rewards/events/UIEvent.h"

#include "ui/frame/SubMenus.h"
#include "ui/frame/UISideMenu.h"
#include "ui/widgets/ShortcutManager.h"

namespace game {
namespace {

const RegisterClass<UIEvent> kClass;
// The event's id does not come with the call: it is read from ShortcutManager, so it must be set
// there before the shortcut is followed.
const RegisterShortcut kShortcut(ShortcutType::MainEventSelect, ShortcutType::MainEvent, [] {
  Ui().Get<UIEvent>()->OnShortCutClickItem(ShortcutManager::Create().CurrentEventID());
});

}  // namespace

void UIEvent::Bind(Binder& b) { b("m_content", m_content)("m_itemTemplate", m_itemTemplate)("m_emptyGo", m_emptyGo); }

void UIEvent::Initialize() {
  const auto events = ListedEvents();
  ShowRows(*m_content, m_itemTemplate, events, [](UIEventItem& item, Row<EventData> event) { item.Setup(event); });
  m_emptyGo->SetActive(events.empty());
}

void UIEvent::OnOpen() {
  for (UIEventItem* item : Items()) item->SetTime();
  UpdateNotice();
}

void UIEvent::Close() {
  Accept();
  CloseSideMenu();
  Ui().Get<UISideMenu>()->UpdateNotice(UISideMenu::NoticeType::LeftTap);
  Screen::Close();
}

void UIEvent::UpdateNotice() {
  for (UIEventItem* item : Items()) item->UpdateNotice();
}

void UIEvent::OnShortCutClickItem(int eventID) {
  for (UIEventItem* item : Items()) {
    // A banner hides itself when its countdown ends, and this test then keeps a shortcut from
    // opening its event.
    if (item->IsActive() && item->Event().ID == eventID) return item->OnClick();
  }
}

}  // namespace game
