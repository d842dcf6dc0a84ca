#include "ui/frame/HubScreen.h"

#include "ui/frame/EntryButton.h"
#include "ui/frame/SubMenus.h"
#include "ui/widgets/UINoticeBase.h"

namespace game {

void HubScreen::Bind(Binder& b) {
  b("m_entries", m_entries, static_cast<int>(Entries().size()));
  b.On("OnClickEntry", &HubScreen::OnClickEntry);
}

void HubScreen::OnShow(bool) {
  for (std::size_t i = 0; i < m_entries.size(); ++i) m_entries[i]->SetLocked(!Entries()[i].IsOpen());
}

void HubScreen::OnOpen() {
  RefreshNotices();
  OpenSubMenus(GetUIType());
}

void HubScreen::Close() {
  UIBase::Close();
  Ui().Close(UIType::kSideMenu);
}

void HubScreen::OnClickEntry(int entry) {
  Entries()[static_cast<std::size_t>(entry)].Enter(SoundType::sfx_UI_screen_change);
}

void HubScreen::UpdateAllNotices() {
  for (UINoticeBase* notice : GetNode().GetAllBelow<UINoticeBase>()) notice->UpdateAllNotices();
}

}  // namespace game
