/*
 * Lists the servers and gives the chosen one to UILogin. A tap on a row only moves the mark,
 * because the row calls Choose, which builds the list anew; UILogin hears of it in OnClickOk.
 */
#include "features/login/title/UIServerPopup.h"

#include "features/login/title/UILogin.h"
#include "net/client/NetworkConfig.h"

namespace game {
namespace {

const RegisterClass<UIServerPopup> kClass;
const RegisterClass<UIServerItem> kItem;

}  // namespace

void UIServerItem::Bind(Binder& b) {
  b("m_textServer", m_textServer)("m_check", m_check).On("OnClickItem", &UIServerItem::OnClickItem);
}

void UIServerItem::Setup(const ServerChoice& server) {
  m_index = server.Index;
  m_textServer->SetText(UILogin::ServerName(server.Index));
  m_check->SetActive(server.IsCurrent);
}

void UIServerItem::OnClickItem() { Ui().Get<UIServerPopup>()->Choose(m_index); }

void UIServerPopup::Bind(Binder& b) { b("m_servers", m_servers).On("OnClickOk", &UIServerPopup::OnClickOk); }

void UIServerPopup::SetInfo(int index) {
  Choose(index);
  GetNode().LayoutNow();  // the list must know its length before it can scroll
  m_servers->ScrollTo(index);
}

void UIServerPopup::Choose(int index) {
  m_currentIndex = index;
  List<ServerChoice> servers;
  // MaxSever is the highest index and not a count: with 2 the list has three rows, shown as S001
  // to S003.
  for (int i = 0; i <= NetworkConfig::MaxSever; ++i) servers.push_back({.Index = i, .IsCurrent = i == index});
  m_servers.SetData(std::move(servers));
}

void UIServerPopup::OnClickOk() {
  Ui().Get<UILogin>()->SetCurrentServer(m_currentIndex);
  Close();
}

}  // namespace game
