#pragma once

#include <chrono>
#include <concepts>
#include <memory>
#include <string>
#include <vector>

// How the server answers one path.
struct Answer {
  enum class Fault { kNone, kHalf, kSilent, kEndless };

  std::string Body;
  int Status = 200;
  std::chrono::milliseconds Pause{};  // before the first byte
  // kHalf: hangs up in the middle of the body; kSilent: never answers; kEndless: sends the body again and again, with
  // the pause before each time
  Fault What = Fault::kNone;
  std::string Location;  // where a redirect points to
};

// A web server of this machine that answers as a test needs it: also slowly, wrongly, half, or not at all.
class LocalServer {
 public:
  enum class Kind { kPlain, kUntrustedCertificate };

  explicit LocalServer(Kind kind = Kind::kPlain);
  ~LocalServer();

  std::string Url(const std::string& path) const;
  // May be changed at any time; a path without an answer gives 404.
  void On(const std::string& path, Answer answer);
  template <std::convertible_to<std::string> Body>
  void On(const std::string& path, const Body& body) {
    On(path, Answer{.Body = body});
  }

  // What was asked since the last look, in order: "GET /a", "HEAD /a", "POST /a r=1". Queries are left out.
  std::vector<std::string> TakeRequests();

 private:
  struct Running;
  std::unique_ptr<Running> m_running;
};
