#pragma once

#include <string>

#include "core/Text.h"

#include "protocol/core/Platform.h"

namespace game {

// What the start and the server's status file say about this run.
struct NetworkConfig {
  // From the status file
  inline static std::string RequestUrl = "http://127.0.0.1:8080/request";  // takes every request
  inline static std::string AssetBundleDownloadPath;
  inline static std::string AssetBundleDownloadSecondPath;
  inline static std::string EventPopUp;  // address of the notice list
  inline static std::string StoreURL;    // where a newer client is found
  inline static int MaxSever = 0;        // the highest server that a new player may choose
  inline static int RecommendServer = 0;

  // From the start
  inline static Text ClientVersion;
  inline static Text CountryCode;
  inline static Text Referrer;  // of the installation
  inline static std::string SupportMail = "support@halvenor.example";
  inline static protocol::DevicePlatformType Platform = protocol::DevicePlatformType::kGoogle;
};

}  // namespace game
