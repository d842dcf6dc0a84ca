#pragma once

#include "ui/kit/Kit.h"

namespace game {

// A home screen that is a board of large entries, each an EntryButton.
class HubScreen : public UIBase {
 public:
  void Close() override;
  bool OnBackPressed() override { return false; }  // the main frame asks whether to leave the game

 protected:
  void OnOpen() override;
  virtual void RefreshNotices() { UpdateAllNotices(); }
  void UpdateAllNotices();
};

}  // namespace game
