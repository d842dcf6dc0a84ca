#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "core/OrderedMap.h"
#include "core/PList.h"
#include "engine/Task.h"

namespace game {

enum class ServerStateType : std::int32_t { kInvalid = 0, kLive = 1, kMaintenance = 2, kClose = 3 };

struct ServerStatusData {
  std::string notice;
  ServerStateType state = ServerStateType::kInvalid;
  std::int32_t minClientVersion = 0;
  std::int32_t maxServer = 0;
  std::int32_t recommendServer = 0;
};

// What the server tells the clients of one version and all later ones up to the next entry.
struct ServerConfigData {
  std::optional<ServerStatusData> status;
  std::string request;
  std::string storeURL;
  std::string assetBundle;
  std::string assetBundle_china;
  std::string eventPopUp;
};

// The file that the client asks for first; an example is content/server/networkconfig_aos.xml. Versions are numbers of
// ParseVersion().
struct NetworkConfigData {
  std::optional<ServerStatusData> status;  // for all versions; its state and notice come before those of an entry
  OrderedMap<std::int32_t, ServerConfigData> serverConfigDict;

  // Throws DataError or AbsentError where something is missing.
  explicit NetworkConfigData(const PList& file);
};

// Whether the game is open to this client, and where everything else is found: that goes into NetworkConfig. Every
// answer but "open" ends in a popup, most of them with the way out of the game.
//
//   ServerStatus status;
//   co_await status.Load();
//   if (status.CanPlay()) ...
class ServerStatus {
 public:
  // Ends when the server has answered; until then the player is asked whether to try again.
  engine::Task Load();
  bool CanPlay() const { return m_canPlay; }

  // The content's version as the address of the bundles says it: 1007 for ".../AssetBundle_1007/".
  static std::string GetAssetBundleVersion();

 private:
  engine::Task Fetch();
  void Apply(const NetworkConfigData& config);
  void ShowState(ServerStateType state, const std::string& notice);

  bool m_loaded = false;
  bool m_canPlay = true;
};

}  // namespace game
