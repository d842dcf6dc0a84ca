/*
 * Runs an httplib server on a thread of its own and lets the test steer it while it runs. On
 * stores answers by path; Handle notes each request, picks its answer under the mutex, then pauses
 * and replies without holding it. The destructor wakes paused handlers before it stops the server,
 * so a long pause can't hold up the end of a test.
 */
#include "support/LocalServer.h"

#include <httplib.h>
#include <openssl/evp.h>
#include <openssl/x509.h>

#include <condition_variable>
#include <map>
#include <mutex>
#include <thread>
#include <utility>

namespace {

// It vouches for itself, so nobody may believe it.
std::unique_ptr<httplib::Server> UntrustedServer() {
  const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(EVP_EC_gen("P-256"), EVP_PKEY_free);
  const std::unique_ptr<X509, decltype(&X509_free)> certificate(X509_new(), X509_free);
  // Valid from now on for 3600 seconds, one hour.
  X509_gmtime_adj(X509_getm_notBefore(certificate.get()), 0);
  X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 3600);
  X509_set_pubkey(certificate.get(), key.get());
  // This name belongs to the certificate and is edited in place, so it isn't freed here.
  X509_NAME* name = X509_get_subject_name(certificate.get());
  const unsigned char host[] = "127.0.0.1";
  X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, host, -1, -1, 0);
  // Issuer and subject are the same, which makes the certificate self-signed. The signature covers
  // all these fields, so signing comes last.
  X509_set_issuer_name(certificate.get(), name);
  X509_sign(certificate.get(), key.get(), EVP_sha256());
  return std::make_unique<httplib::SSLServer>(certificate.get(), key.get());
}

}  // namespace

// Shared by the test's thread and the server's. Mutex guards IsClosing, Answers and Requests; the
// handlers keep a plain reference to this object, so it must outlive the thread.
struct LocalServer::Running {
  std::unique_ptr<httplib::Server> Server;
  std::string Scheme;
  int Port = 0;
  std::thread Thread;

  std::mutex Mutex;
  std::condition_variable Closing;
  bool IsClosing = false;
  std::map<std::string, Answer> Answers;
  std::vector<std::string> Requests;

  void Handle(const httplib::Request& request, httplib::Response& response);
  void Wait(std::chrono::milliseconds pause);
};

// Returns when the pause is over or the server closes, and at once if it is closing already.
void LocalServer::Running::Wait(std::chrono::milliseconds pause) {
  std::unique_lock lock(Mutex);
  Closing.wait_for(lock, pause, [this] { return IsClosing; });
}

void LocalServer::Running::Handle(const httplib::Request& request, httplib::Response& response) {
  Answer answer{.Status = 404};
  {
    // The lock ends with this block because Wait takes the same mutex. The answer is copied, so On
    // may replace it meanwhile.
    const std::scoped_lock lock(Mutex);
    std::string line = request.method + " " + request.path;
    if (request.method == "POST") {
      for (const auto& [field, value] : request.params) line += " " + field + "=" + value;
    }
    Requests.push_back(std::move(line));
    const auto found = Answers.find(request.path);
    if (found != Answers.end()) answer = found->second;
  }
  Wait(answer.What == Answer::Fault::kSilent ? std::chrono::hours(1) : answer.Pause);
  response.status = answer.Status;
  if (!answer.Location.empty()) response.set_header("Location", answer.Location);
  if (answer.What == Answer::Fault::kEndless) {
    // Runs after Handle has returned, hence the copy of the answer. The pause also comes before
    // the first body: with 100 ms, the headers follow after 100 ms and the body 100 ms later.
    return response.set_chunked_content_provider("application/octet-stream", [this, answer](std::size_t, auto& sink) {
      Wait(answer.Pause);
      return sink.write(answer.Body.data(), answer.Body.size());
    });
  }
  if (answer.What != Answer::Fault::kHalf) return response.set_content(answer.Body, "application/octet-stream");
  // Announces the full length but sends half: of 10 bytes, 5 go out, then the call with offset 5
  // returns false and the connection is dropped.
  response.set_content_provider(answer.Body.size(), "application/octet-stream",
                                [body = answer.Body](std::size_t offset, std::size_t, httplib::DataSink& sink) {
                                  if (offset > 0) return false;
                                  sink.write(body.data(), body.size() / 2);
                                  return true;
                                });
}

LocalServer::LocalServer(Kind kind) : m_running(std::make_unique<Running>()) {
  Running& running = *m_running;
  const bool isPlain = kind == Kind::kPlain;
  running.Server = isPlain ? std::make_unique<httplib::Server>() : UntrustedServer();
  running.Scheme = isPlain ? "http" : "https";
  const auto handle = [&running](const auto& request, auto& response) { running.Handle(request, response); };
  running.Server->Get(".*", handle);  // serves HEAD as well
  running.Server->Post(".*", handle);
  running.Server->set_keep_alive_max_count(1);  // a connection left open would hold up the end of the server
  // Binding before the thread starts makes the port known to Url; the system picks a free one.
  running.Port = running.Server->bind_to_any_port("127.0.0.1");
  running.Thread = std::thread([&running] { running.Server->listen_after_bind(); });
  while (!running.Server->is_running()) std::this_thread::yield();
}

// The flag is set under the lock, or a handler between its check and its sleep would miss the
// wake-up. The join comes before the members go, as the thread uses them.
LocalServer::~LocalServer() {
  {
    const std::scoped_lock lock(m_running->Mutex);
    m_running->IsClosing = true;
  }
  m_running->Closing.notify_all();
  m_running->Server->stop();
  m_running->Thread.join();
}

// The path has to bring its own leading slash.
std::string LocalServer::Url(const std::string& path) const {
  return m_running->Scheme + "://127.0.0.1:" + std::to_string(m_running->Port) + path;
}

void LocalServer::On(const std::string& path, Answer answer) {
  const std::scoped_lock lock(m_running->Mutex);
  m_running->Answers[path] = std::move(answer);
}

std::vector<std::string> LocalServer::TakeRequests() {
  const std::scoped_lock lock(m_running->Mutex);
  return std::exchange(m_running->Requests, {});
}
