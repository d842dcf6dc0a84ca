/*
 * Claims the data folder, then checks its irreplaceable files, and last removes leftovers, which
 * only the holder of the lock may do.
 */
#include "engine/base/DataFolderLock.h"

#include "core/Error.h"

namespace engine {

DataFolderLock::DataFolderLock() : m_lock(DataFolder() / "device") {
  if (!m_lock.IsHeld()) throw game::DataError("another game is running with the folder " + DataFolder().string());
  // The contents are dropped; the call matters because ReadFile() throws on an unreadable file.
  for (const std::string_view name : {kPreferencesFile, kDeviceKeyFile, kDeviceIdFile}) ReadFile(DataFolder() / name);
  RemoveUnfinishedWritesIn(DataFolder());
}

}  // namespace engine
