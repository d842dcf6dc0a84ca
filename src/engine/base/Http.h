#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>

#include "core/DateTime.h"

namespace engine {

// One exchange with a web server, driven by PollHttp(). It is never finished inside the call that started it.
// All requests belong to one thread.
// Certificates are checked, only http and https are spoken, and a redirect is followed unless something was posted. An
// answer that grows too large ends the request. So does a server that falls silent for a while; who posts or waits
// patiently keeps a time limit of his own and cancels.
//
//   m_request = HttpRequest::Get(url);
//   ... each frame: if (!m_request.IsDone()) return;
//   if (!m_request.Error().empty()) ...
class HttpRequest {
 public:
  // The largest answers measured: 140 KB for a game server's and 2 KB for a list. The limit leaves room for players who
  // own a hundred times as much, and an answer without an end still does no harm.
  static constexpr std::size_t kLargestAnswer = 16 << 20;

  static HttpRequest Get(const std::string& url, std::size_t largestAnswer = kLargestAnswer);
  // Like Get(), for an answer over which the server may take long.
  static HttpRequest GetPatiently(const std::string& url);
  // Posts one field of a form. The value is escaped here.
  static HttpRequest PostForm(const std::string& url, const std::string& field, const std::string& value);
  // Asks only for the size of the content.
  static HttpRequest Head(const std::string& url);

  HttpRequest();
  HttpRequest(HttpRequest&&) noexcept;
  HttpRequest& operator=(HttpRequest&&) noexcept;
  ~HttpRequest();  // cancels

  bool IsDone() const;
  // Empty when all went well. A status of 300 or more is an error too.
  const std::string& Error() const;
  int Status() const;  // 0 without an answer
  const std::string& Body() const;
  float Progress() const;              // of the download, 0 to 1; 0 while the size is unknown
  std::int64_t ContentLength() const;  // as the server says; -1 when it does not
  void Cancel();

  // Sets how long a server may send next to nothing before a request of Get or Head ends by itself, in whole seconds.
  static void SetPatience(game::TimeSpan silence);

  struct Exchange;

 private:
  explicit HttpRequest(std::unique_ptr<Exchange> exchange);
  std::unique_ptr<Exchange> m_exchange;
};

// Moves all open exchanges on; the frame loop calls it once a frame. Waits up to `wait` for
// something to happen while an exchange is open: for programs without a window, and for frames stepped by hand, whose
// time would otherwise run far ahead of the server's. Answers whether an exchange is still open.
bool PollHttp(game::TimeSpan wait = {});

}  // namespace engine
