#pragma once

#include <span>

#include "ui/frame/Entry.h"
#include "ui/kit/Kit.h"

namespace game {

class EntryButton;

// A home screen that is a board of large entries. The look has an m_entries[i] for each row of the table.
class HubScreen : public UIBase {
 public:
  void Bind(Binder& b) override;
  void OnShow(bool first) override;
  void Close() override;
  bool OnBackPressed() override { return false; }  // the main frame asks whether to leave the game

  void OnClickEntry(int entry);

 protected:
  virtual std::span<const Entry> Entries() const = 0;
  void OnOpen() override;
  virtual void RefreshNotices() { UpdateAllNotices(); }
  void UpdateAllNotices();

 private:
  List<Weak<EntryButton>> m_entries;
};

}  // namespace game
