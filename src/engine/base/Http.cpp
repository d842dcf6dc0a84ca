/*
 * Runs web requests side by side on one shared libcurl multi handle. Each factory function sets up
 * an Exchange, and the HttpRequest around it starts it at once. After that, bytes move only while
 * PollHttp() runs: libcurl hands them to AppendBody(), and FinishDone() passes each ended transfer
 * to Exchange::Finish(), which makes IsDone() true. The multi handle and the count of open
 * requests are shared without a lock, so requests and polling belong on one thread.
 */
#include "engine/base/Http.h"

#include <curl/curl.h>

#include <algorithm>
#include <array>
#include <stdexcept>
#include <utility>

#include "engine/base/Encoding.h"

namespace engine {
namespace {

constexpr long kRedirects = 5;
constexpr long kConnectSeconds = 30;
// Further requests wait for a free connection: a small server gives each open one a thread of its own.
constexpr long kConnectionsPerHost = 6;
// A server that sends less than this counts as silent. The worst phone lines still carry a thousand bytes a second,
// which all open connections share.
constexpr long kSlowestBytesPerSecond = 100;

long s_silenceSeconds = 10;
// How many exchanges are in the multi handle. It changes together with their IsOpen, in Start(),
// Finish() and the destructor.
int s_open = 0;

// Never freed: a manager that outlives everything may still hold a request.
CURLM* Multi() {
  static CURLM* const multi = [] {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    CURLM* made = curl_multi_init();
    curl_multi_setopt(made, CURLMOPT_MAX_HOST_CONNECTIONS, kConnectionsPerHost);
    return made;
  }();
  return multi;
}

}  // namespace

// One transfer and its results. Libcurl keeps pointers to this object and to its Reason buffer, so
// it must stay at one address: it cannot be copied, and HttpRequest moves only the pointer to it.
struct HttpRequest::Exchange {
  explicit Exchange(const std::string& url);
  ~Exchange();
  Exchange(const Exchange&) = delete;
  Exchange& operator=(const Exchange&) = delete;

  template <class Value>
  void Set(CURLoption option, Value value) {
    // curl_easy_setopt takes variable arguments and converts nothing, so the caller must pass the
    // exact type that the option wants, such as 0L and not 0.
    if (curl_easy_setopt(Easy, option, value) != CURLE_OK) throw std::runtime_error("libcurl refuses an option");
  }
  void FollowRedirects();
  // A time of 0 turns the limit for slow transfers off; the limit for connecting stays.
  void WaitWhileSilent() { Set(CURLOPT_LOW_SPEED_TIME, 0L); }
  void Start();
  void Finish(CURLcode result);
  curl_off_t Info(CURLINFO info) const;

  CURL* Easy;
  bool IsOpen = false;
  std::size_t LargestBody = kLargestAnswer;
  int Status = 0;
  std::string Body;
  std::string Error;
  std::array<char, CURL_ERROR_SIZE> Reason{};
};

namespace {

// Libcurl ends the request when it hears that fewer bytes were taken than there are.
std::size_t AppendBody(const char* data, std::size_t, std::size_t size, void* context) {
  // The unnamed parameter is the size of one element, which libcurl always gives as 1, so `size`
  // is the number of bytes.
  auto& exchange = *static_cast<HttpRequest::Exchange*>(context);
  // Tested before appending, so the body never grows beyond the limit.
  if (exchange.Body.size() + size > exchange.LargestBody) {
    exchange.Error = "the server sends more than " + std::to_string(exchange.LargestBody >> 20) + " MB";
    return 0;
  }
  exchange.Body.append(data, size);
  return size;
}

}  // namespace

// Multi() comes first because it initialises libcurl as a whole, which must happen before the
// first handle is made.
HttpRequest::Exchange::Exchange(const std::string& url) : Easy((Multi(), curl_easy_init())) {
  if (!Easy) throw std::runtime_error("no memory for a web request");
  Set(CURLOPT_URL, url.c_str());
  if (url.starts_with("http://127.0.0.1:")) Set(CURLOPT_PROXY, "");  // a proxy would look for it on its own machine
  Set(CURLOPT_PROTOCOLS_STR, "http,https");
  // Keeps libcurl from using signals for its timeouts, which would disturb other threads.
  Set(CURLOPT_NOSIGNAL, 1L);
  Set(CURLOPT_CONNECTTIMEOUT, kConnectSeconds);
  Set(CURLOPT_LOW_SPEED_LIMIT, kSlowestBytesPerSecond);
  Set(CURLOPT_LOW_SPEED_TIME, s_silenceSeconds);
  Set(CURLOPT_ERRORBUFFER, Reason.data());
  Set(CURLOPT_WRITEFUNCTION, &AppendBody);
  Set(CURLOPT_WRITEDATA, this);
  // FinishDone() gets the exchange back from the handle through this pointer.
  Set(CURLOPT_PRIVATE, this);
}

HttpRequest::Exchange::~Exchange() {
  // The request may be dropped while it runs. Its handle must leave the multi handle before it is
  // freed.
  if (IsOpen) {
    curl_multi_remove_handle(Multi(), Easy);
    --s_open;
  }
  curl_easy_cleanup(Easy);
}

void HttpRequest::Exchange::FollowRedirects() {
  Set(CURLOPT_FOLLOWLOCATION, 1L);
  Set(CURLOPT_MAXREDIRS, kRedirects);
  // Redirects have a list of their own, so that a server cannot lead to another protocol.
  Set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
}

void HttpRequest::Exchange::Start() {
  if (curl_multi_add_handle(Multi(), Easy) != CURLM_OK) throw std::runtime_error("libcurl refuses a request");
  IsOpen = true;
  ++s_open;
}

// Takes the handle out of the multi handle but does not free it, so Info() still works on a
// finished request.
void HttpRequest::Exchange::Finish(CURLcode result) {
  curl_multi_remove_handle(Multi(), Easy);
  IsOpen = false;
  --s_open;
  long status = 0;
  curl_easy_getinfo(Easy, CURLINFO_RESPONSE_CODE, &status);
  Status = static_cast<int>(status);
  // AppendBody() has already named the reason; libcurl would only report a failed write.
  if (!Error.empty()) return;
  if (result != CURLE_OK) {
    // Libcurl does not fill the buffer for every error, so the general text for the code is the
    // fallback.
    Error = Reason.front() != '\0' ? Reason.data() : curl_easy_strerror(result);
  } else if (Status >= 300) {
    Error = "the server answers with status " + std::to_string(Status);
  }
}

curl_off_t HttpRequest::Exchange::Info(CURLINFO info) const {
  // Libcurl writes through the pointer in the type that belongs to the info, so only those with a
  // curl_off_t value may be asked for.
  curl_off_t value = 0;
  curl_easy_getinfo(Easy, info, &value);
  return value;
}

HttpRequest HttpRequest::Get(const std::string& url, std::size_t largestAnswer) {
  auto exchange = std::make_unique<Exchange>(url);
  exchange->LargestBody = largestAnswer;
  exchange->FollowRedirects();
  return HttpRequest(std::move(exchange));
}

HttpRequest HttpRequest::GetPatiently(const std::string& url) {
  auto exchange = std::make_unique<Exchange>(url);
  exchange->WaitWhileSilent();
  exchange->FollowRedirects();
  return HttpRequest(std::move(exchange));
}

HttpRequest HttpRequest::PostForm(const std::string& url, const std::string& field, const std::string& value) {
  auto exchange = std::make_unique<Exchange>(url);
  const std::string form = EscapeUrl(field) + "=" + EscapeUrl(value);
  exchange->WaitWhileSilent();
  // The size must be set before the fields, because libcurl copies that many bytes. It has to copy
  // them, as `form` ends with this function.
  exchange->Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(form.size()));
  exchange->Set(CURLOPT_COPYPOSTFIELDS, form.data());
  return HttpRequest(std::move(exchange));
}

HttpRequest HttpRequest::Head(const std::string& url) {
  auto exchange = std::make_unique<Exchange>(url);
  // Asks for the headers alone, so the body stays empty while Status() and ContentLength() can be
  // read.
  exchange->Set(CURLOPT_NOBODY, 1L);
  exchange->FollowRedirects();
  return HttpRequest(std::move(exchange));
}

// Destroying the unique_ptr needs the complete Exchange, so these defaults stand below its
// definition.
HttpRequest::HttpRequest() = default;
HttpRequest::HttpRequest(std::unique_ptr<Exchange> exchange) : m_exchange(std::move(exchange)) { m_exchange->Start(); }
HttpRequest::HttpRequest(HttpRequest&&) noexcept = default;
HttpRequest& HttpRequest::operator=(HttpRequest&&) noexcept = default;
HttpRequest::~HttpRequest() = default;

// At least one second, since 0 would turn the limit off. Requests that already exist keep the old
// value.
void HttpRequest::SetPatience(game::TimeSpan silence) { s_silenceSeconds = std::max<long>(1, silence.TotalSeconds()); }

void HttpRequest::Cancel() { m_exchange.reset(); }

// A cancelled or empty request counts as done too; its Error() is then not empty.
bool HttpRequest::IsDone() const { return !m_exchange || !m_exchange->IsOpen; }

const std::string& HttpRequest::Error() const {
  static const std::string cancelled = "no request is under way";
  return m_exchange ? m_exchange->Error : cancelled;
}

int HttpRequest::Status() const { return m_exchange ? m_exchange->Status : 0; }

const std::string& HttpRequest::Body() const {
  static const std::string none;
  return m_exchange ? m_exchange->Body : none;
}

std::int64_t HttpRequest::ContentLength() const {
  return m_exchange ? m_exchange->Info(CURLINFO_CONTENT_LENGTH_DOWNLOAD_T) : -1;
}

float HttpRequest::Progress() const {
  if (!m_exchange) return 0;
  if (IsDone()) return m_exchange->Error.empty() ? 1.0F : 0.0F;
  // Without a known length the progress stays 0 until the end; with 1000 bytes announced and 250
  // received it is 0.25.
  const std::int64_t length = ContentLength();
  return length > 0 ? static_cast<float>(m_exchange->Body.size()) / static_cast<float>(length) : 0.0F;
}

namespace {

void FinishDone() {
  int left = 0;
  while (const CURLMsg* message = curl_multi_info_read(Multi(), &left)) {
    if (message->msg != CURLMSG_DONE) continue;
    const CURLcode result = message->data.result;  // the message is gone once its request leaves the multi handle
    HttpRequest::Exchange* exchange = nullptr;
    curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &exchange);
    exchange->Finish(result);
  }
}

}  // namespace

bool PollHttp(game::TimeSpan wait) {
  if (s_open == 0) return false;
  const int before = s_open;
  int running = 0;
  curl_multi_perform(Multi(), &running);
  FinishDone();
  // Waits only if the first pass finished nothing, so that a finished request reaches the caller
  // without delay. The wait ends early when there is something to do on a connection.
  if (wait.Ticks > 0 && s_open == before) {
    curl_multi_poll(Multi(), nullptr, 0, static_cast<int>(wait.Ticks / (game::TimeSpan::kTicksPerSecond / 1000)),
                    nullptr);
    curl_multi_perform(Multi(), &running);
    FinishDone();
  }
  return s_open > 0;
}

}  // namespace engine
