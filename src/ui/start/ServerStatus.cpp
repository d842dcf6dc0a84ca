/*
 * Fetches the status file of the device's platform, picks the entry for the client's version, and
 * stores its addresses in NetworkConfig. Load() repeats Fetch() until a file could be read.
 * Fetch() reads the whole file into a local object before Apply() runs, so a broken file changes
 * no setting. ShowState() sets m_canPlay from the server's state, and the version check in Apply()
 * can only take it back.
 */
#include "ui/start/ServerStatus.h"

#include <utility>

#include "core/Error.h"
#include "core/Log.h"
#include "core/Numbers.h"
#include "net/client/NetworkConfig.h"
#include "shell/StringBagStorage.h"
#include "shell/SystemManager.h"
#include "ui/UIManager.h"
#include "ui/start/TryAgain.h"
#include "ui/start/WebList.h"
#include "ui/start/WebPage.h"

namespace game {
namespace {

// --- The file

ServerStatusData ReadStatus(const PList& block) {
  return {.notice = block.At("notice").AsText(),
          .state = static_cast<ServerStateType>(block.At("state").AsInt()),
          .minClientVersion = ParseVersion(block.At("minClientVersion").AsText()),
          .maxServer = block.At("maxServer").AsInt(),
          .recommendServer = block.At("recommendServer").AsInt()};
}

// The block may stand at the top of the file and in each entry, and may be absent in both. Apply()
// deals with what is absent.
std::optional<ServerStatusData> StatusIn(const PList& dict) {
  const PValue* block = dict.Find("status");
  return block ? std::optional(ReadStatus(block->AsDict())) : std::nullopt;
}

ServerConfigData ReadEntry(const PList& entry) {
  return {.status = StatusIn(entry),
          .request = entry.At("request").AsText(),
          .storeURL = entry.At("storeURL").AsText(),
          .assetBundle = entry.At("assetBundle").AsText(),
          .assetBundle_china = entry.At("assetBundle_china").AsText(),
          .eventPopUp = entry.At("eventPopUp").AsText()};
}

const char* FileName() {
  const bool isApplePhone = NetworkConfig::Platform == protocol::DevicePlatformType::kApple;
  return isApplePhone ? "networkconfig_ios.xml" : "networkconfig_aos.xml";
}

// The client's version; 0 when it is not known, which is older than every entry.
std::int32_t VersionOfClient() {
  try {
    return ParseVersion(NetworkConfig::ClientVersion);
  } catch (const DataError&) {
    return 0;
  }
}

// The newest entry that is not newer than the client.
const ServerConfigData* EntryFor(const NetworkConfigData& config, std::int32_t version) {
  // Looks at all entries, so their order does not matter. With entries 100, 120 and 150, a client
  // of version 130 gets 120, and one of version 90 gets none.
  const std::pair<const std::int32_t, ServerConfigData>* best = nullptr;
  for (const auto& entry : config.serverConfigDict) {
    if (entry.first <= version && (!best || entry.first > best->first)) best = &entry;
  }
  return best ? &best->second : nullptr;
}

// --- What the player sees

void Quit() { SystemManager::Instance()->Quit(); }

// Title and isOnlyWayOn are the same for every message here and overwrite what the caller has set.
// The loading sign is taken away before the question is put.
void Show(MessageSettings popup) {
  popup.title = Texts().GetString("common_ui_title_01");
  popup.isOnlyWayOn = true;
  Ui().OnLoadingActive(false);
  Ui().Ask(std::move(popup));
}

// Shows a message whose only button ends the game.
void ShowEnd(const std::string& message) { Show({.message = message, .ok = Quit}); }

// Opens the page and ends the game. When the device cannot open it, the player sees the message again.
std::function<void()> OpenThenQuit(const std::string& url, const std::string& message) {
  // Address and text are captured as copies, because the button is pressed long after the caller
  // has returned.
  return [=] { SystemManager::Instance()->QuitToPage(url, [message] { ShowEnd(message); }); };
}

}  // namespace

NetworkConfigData::NetworkConfigData(const PList& file) : status(StatusIn(file)) {
  for (const auto& [version, entry] : file.At("server").AsDict()) {
    serverConfigDict.Add(ParseVersion(version), ReadEntry(entry.AsDict()));
  }
}

// Ends as soon as a file was read and applied, even if it says that the server is closed. That the
// task is over does not mean that the game may be played; m_canPlay tells that.
engine::Task ServerStatus::Load() {
  while (true) {
    co_await Fetch();
    if (m_loaded) co_return;
    co_await AskToTryAgain();
  }
}

engine::Task ServerStatus::Fetch() {
  const WebList file(ServerFile(FileName()));
  while (!file.IsDone()) co_await engine::NextFrame();
  // Declared outside the try block because it is still needed after it, and C++ allows no co_await
  // inside a handler.
  std::optional<NetworkConfigData> config;
  try {
    config.emplace(file.Read());
  } catch (const std::exception& error) {
    // Often this is a page of the network that the player is in, which asks to sign in there.
    LogWarning(std::string("the server's status cannot be read: ") + error.what());
    co_return;
  }
  co_await MessageRead();
  Apply(*config);
  m_loaded = true;
}

void ServerStatus::Apply(const NetworkConfigData& config) {
  const std::int32_t version = VersionOfClient();
  const ServerConfigData* entry = EntryFor(config, version);
  // Without an own status nothing in NetworkConfig is touched, and kInvalid leads to the message
  // that ends the game.
  if (!entry || !entry->status) {
    LogError("the server's status has nothing for the version \"" + NetworkConfig::ClientVersion.Str() + "\"");
    return ShowState(ServerStateType::kInvalid, {});
  }
  const ServerStatusData& own = *entry->status;
  NetworkConfig::StoreURL = entry->storeURL;
  NetworkConfig::RequestUrl = entry->request;
  NetworkConfig::AssetBundleDownloadPath = entry->assetBundle;
  NetworkConfig::AssetBundleDownloadSecondPath = entry->assetBundle_china;
  NetworkConfig::EventPopUp = entry->eventPopUp;
  NetworkConfig::MaxSever = own.maxServer;
  NetworkConfig::RecommendServer = own.recommendServer;

  // The common status decides on the state, and its notice goes first. If it says maintenance with
  // an empty notice, the player reads the entry's notice, even where the entry itself is live. The
  // server numbers and the minimum version come from the entry in any case.
  const ServerStatusData& common = config.status ? *config.status : own;
  ShowState(common.state, common.notice.empty() ? own.notice : common.notice);
  // Must follow ShowState(), which sets m_canPlay anew and would let an outdated client play on a
  // live server.
  if (version >= own.minClientVersion) return;
  m_canPlay = false;
  const std::string message = Texts().GetString("error_message_update");
  Show({.message = message,
        .okText = Texts().GetString("error_message_update_button"),
        .ok = OpenThenQuit(entry->storeURL, message),
        .cancel = Quit,
        .cancelButton = true});
}

void ServerStatus::ShowState(ServerStateType state, const std::string& notice) {
  m_canPlay = state == ServerStateType::kLive;
  const auto orElse = [&](const char* text) { return notice.empty() ? text : notice; };
  switch (state) {
    case ServerStateType::kLive:
      // The only state in which play goes on: the notice can be closed, and without a notice
      // nothing is shown.
      if (!notice.empty()) Show({.message = notice, .closeButton = true});
      return;
    case ServerStateType::kMaintenance:
      return Show({.message = orElse("Maintenance Mode."),
                   .okText = Texts().GetString("error_message_maintanance_info"),
                   .cancelText = Texts().GetString("ui_main_03"),
                   .ok = OpenThenQuit(PageAddress("community"), orElse("Maintenance Mode.")),
                   .cancel = Quit,
                   .cancelButton = true});
    case ServerStateType::kClose: return ShowEnd(orElse("Server Closed."));
    default: return ShowEnd("Unknown error");
  }
}

// Takes what follows the last "_" in the name of the folder before the last "/":
// "files/bundle_42/aos" becomes "files/bundle_42", then "bundle_42", then "42". When a separator
// is not found, rfind() gives npos, and adding 1 makes that 0, so the whole piece is kept.
std::string ServerStatus::GetAssetBundleVersion() {
  std::string_view path = NetworkConfig::AssetBundleDownloadPath;
  path = path.substr(0, path.rfind('/'));
  path = path.substr(path.rfind('/') + 1);
  return std::string(path.substr(path.rfind('_') + 1));
}

}  // namespace game
