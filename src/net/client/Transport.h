#pragma once

#include <optional>
#include <string>

namespace game {

struct Reply {
  std::string Body;
  std::string Error;  // empty when the server answered
};

// Carries one post at a time.
class Transport {
 public:
  virtual ~Transport() = default;
  // The text is a form's only field, "r".
  virtual void Post(const std::string& url, const std::string& text) = 0;
  virtual std::optional<Reply> Poll() = 0;  // nothing while the server has not answered
  virtual void Cancel() = 0;
};

}  // namespace game
