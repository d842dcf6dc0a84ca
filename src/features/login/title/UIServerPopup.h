/*
 * The server list of the login screen, whose rows are each filled from a ServerChoice and report a
 * tap by their index.
 */
#pragma once

#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"

namespace game {

struct ServerChoice {
  int Index = 0;  // from 0
  bool IsCurrent = false;
};

class UIServerItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const ServerChoice& server);

 private:
  void OnClickItem();

  Weak<Label> m_textServer;
  Weak<Node> m_check;
  int m_index = 0;
};

// On which server a new account begins.
class UIServerPopup : public Popup<UIType::kSeverSelect> {
 public:
  void Bind(Binder& b) override;
  void SetInfo(int index);
  void Choose(int index);

 private:
  void OnClickOk();

  PooledList<UIServerItem> m_servers;
  // The index that is marked now; closing without OK leaves the login screen's server as it was.
  int m_currentIndex = 0;
};

}  // namespace game
