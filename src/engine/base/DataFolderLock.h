#pragma once

#include "engine/base/Files.h"

namespace engine {

// Makes DataFolder() this program's own for as long as the object lives. Take it before anything is written there: a
// second program would write its stale preferences over those of the first.
class DataFolderLock {
 public:
  // Throws DataError while another program has the folder, and when a file that cannot be made again is there but
  // cannot be read. Otherwise it removes what a kill has left half written.
  DataFolderLock();

 private:
  FileLock m_lock;
};

}  // namespace engine
