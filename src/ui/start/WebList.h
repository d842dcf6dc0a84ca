#pragma once

#include <string>

#include "core/PList.h"
#include "engine/base/Http.h"

namespace game {

// A property list on its way from a web server, past all caches.
//
//   const WebList list(url);
//   while (!list.IsDone()) co_await engine::NextFrame();
//   const PList content = list.Read();
class WebList {
 public:
  explicit WebList(const std::string& url);
  bool IsDone() const { return m_request.IsDone(); }
  // Throws DataError when there was no answer or when it cannot be read.
  PList Read() const;

 private:
  std::string m_url;
  engine::HttpRequest m_request;
};

}  // namespace game
