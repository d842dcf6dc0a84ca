/*
 * Holds the table of named entries and opens the screen an entry leads to.
 */
#include "ui/frame/Entry.h"

#include <string>

#include "core/OrderedMap.h"
#include "ui/UIManager.h"

namespace game {
namespace {

OrderedMap<std::string, Entry>& Entries() {
  // Built at first use, so that a RegisterEntry constant in another file finds it whatever the
  // order of initialization.
  static OrderedMap<std::string, Entry> entries;
  return entries;
}

}  // namespace

RegisterEntry::RegisterEntry(std::string_view name, const Entry& entry) { Entries().Add(std::string(name), entry); }

Row<Entry> FindEntry(std::string_view name) { return Entries().Find(name); }

bool Entry::MayEnter() const { return IsOpen() || Gated(Gate); }

void Entry::Open() const {
  // Copies the type, so that Before() may keep `open` and call it later.
  const auto open = [leads = Leads] { Ui().Open(leads); };
  Before ? Before(open) : open();
}

}  // namespace game
