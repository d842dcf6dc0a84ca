#pragma once

#include <any>
#include <memory>
#include <string>
#include <unordered_map>

#include "core/Error.h"
#include "core/Singleton.h"

namespace engine {

// What has been read from the packaged files (Resources.h), by path: pictures and clips. It is made on first use and
// keeps everything for the rest of the run, so nothing that is large belongs here: a clip of music only names its file.
class ResourceManager : public game::TMonoSingleton<ResourceManager> {
 public:
  // Calls `read` the first time that a path is asked for, and never again, even if it found nothing. Throws DataError
  // when the path holds something of another type.
  template <class T, class Read>
  std::shared_ptr<const T> Load(const std::string& path, Read&& read) {
    using Resource = std::shared_ptr<const T>;
    auto entry = m_cachePool.find(path);
    if (entry == m_cachePool.end()) {
      const Resource resource = read();
      entry = m_cachePool.emplace(path, resource ? std::any(resource) : std::any()).first;
    }
    if (!entry->second.has_value()) return nullptr;
    if (const auto* resource = std::any_cast<Resource>(&entry->second)) return *resource;
    throw game::DataError(path + " is no " + std::string(game::TypeName<T>()));
  }

  // True also for a path at which nothing was found.
  bool IsLoaded(const std::string& path) const { return m_cachePool.contains(path); }

  // Forgets all resources; whoever holds one keeps it. The game's scenes share most of their pictures, so a change of
  // the scene does not call this.
  void ChangeSceneClearResources() { m_cachePool.clear(); }

 private:
  std::unordered_map<std::string, std::any> m_cachePool;
};

}  // namespace engine
