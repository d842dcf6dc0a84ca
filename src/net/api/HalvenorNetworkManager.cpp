/*
 * Creates the network client as the singleton initializes, ready for the first request.
 */
#include "net/api/HalvenorNetworkManager.h"

#include "net/client/NetworkManager.h"

namespace game {

void HalvenorNetworkManager::Initialize() { NetworkManager::Create(); }

}  // namespace game
