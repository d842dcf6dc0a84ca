/*
 * Gives the shared loader its gauge, its question for trouble and both addresses before the
 * version check, and starts the download only when that check is over.
 */
#include "ui/start/DownloadBundles.h"

#include "net/client/NetworkConfig.h"
#include "shell/AssetBundleDownLoader.h"
#include "ui/start/TryAgain.h"

namespace game {

engine::Task DownloadBundles(LoadingGauge* gauge) {
  AssetBundleDownLoader& loader = *AssetBundleDownLoader::Instance();
  loader.SetGauge(gauge);
  loader.SetTrouble([] { return AskToTryAgain(); });
  loader.ClearLoadedBundles();
  loader.SetURL(NetworkConfig::AssetBundleDownloadPath, NetworkConfig::AssetBundleDownloadSecondPath);
  co_await loader.CheckNewVersion([](bool) {});
  co_await loader.Download();
}

}  // namespace game
