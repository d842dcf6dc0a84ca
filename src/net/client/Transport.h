#pragma once

#include <optional>
#include <string>

#include "engine/base/Http.h"

namespace game {

struct Reply {
  std::string Body;
  std::string Error;  // empty when the server answered
};

// Sends one HTTP post at a time. Tests replace it through NetworkManager::SetTransport().
class Transport {
 public:
  virtual ~Transport() = default;
  virtual void Post(const std::string& url, const std::string& packet) = 0;
  virtual std::optional<Reply> Poll() = 0;  // nothing while the server has not answered
  virtual void Cancel() = 0;
};

class HttpTransport : public Transport {
 public:
  void Post(const std::string& url, const std::string& packet) override;
  std::optional<Reply> Poll() override;
  void Cancel() override { m_request.reset(); }

 private:
  std::optional<engine::HttpRequest> m_request;
};

}  // namespace game
