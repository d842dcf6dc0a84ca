#pragma once

#include <string>

#include "core/Text.h"

#include "protocol/core/Platform.h"

namespace game {

// The addresses and versions that requests use. They are set while the game starts.
struct NetworkConfig {
  // From the server's status file, content/server/networkconfig_aos.xml
  inline static std::string RequestUrl = "http://127.0.0.1:8080/request";  // takes every request
  inline static std::string AssetBundleDownloadPath;
  inline static std::string AssetBundleDownloadSecondPath;
  inline static std::string EventPopUp;  // the address of the list of event popups
  inline static std::string StoreURL;    // where a newer client is found
  inline static int MaxSever = 0;        // the highest server that a new player may choose
  inline static int RecommendServer = 0;

  // From the device and the client's settings
  inline static Text ClientVersion;
  inline static Text CountryCode;
  inline static Text Referrer;  // the tracking link through which the game was installed
  inline static std::string SupportMail = "support@halvenor.example";
  inline static protocol::DevicePlatformType Platform = protocol::DevicePlatformType::kGoogle;
};

}  // namespace game
