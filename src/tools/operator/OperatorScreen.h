#pragma once

#include <filesystem>

#include "core/ManagersInOrder.h"
#include "gamedata/LogicDataManager.h"
#include "net/api/HalvenorNetworkManager.h"
#include "net/client/NetworkManager.h"
#include "player/PlayerManagers.h"
#include "shell/AssetBundleDownLoader.h"
#include "shell/SystemManager.h"
#include "shell/UserManager.h"
#include "tools/operator/ValidateSceneMaster.h"
#include "ui/start/EventPopupManager.h"

namespace game {

// The running operator's screen with the managers that its sign-in fills; it needs an open engine::Screen. The design
// data comes from the bundles of this build. The setting "server" names the game server, if there is one.
class OperatorScreen {
 public:
  // Throws DataError when the design data cannot be loaded.
  explicit OperatorScreen(const std::filesystem::path& settingsFile);

  const ValidateSceneMaster& Master() const { return *m_master; }

 private:
  ManagersInOrder<StringBagStorage, UserManager, LogicDataManager, SystemManager, AssetBundleDownLoader, PlayerManagers,
                  NetworkManager, HalvenorNetworkManager, UIManager, EventPopupManager>
      m_managers;
  Weak<ValidateSceneMaster> m_master;
};

}  // namespace game
