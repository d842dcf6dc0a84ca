/*
 * Hands out waiting battles and collects the verdicts on them over HTTP on 127.0.0.1. Both pages
 * pass through one check of the key and one lock; one page takes from the queue that HandOut
 * fills, the other fills the list that TakeVerdicts empties. The constructor returns when the
 * server runs, and the destructor joins its thread before the shared state goes.
 */
#include "standin/ValidationService.h"

#include <httplib.h>

#include <deque>
#include <mutex>
#include <stdexcept>
#include <thread>
#include <utility>

#include "standin/OpenPort.h"

namespace game {

struct ValidationService::Running {
  std::string Key;
  httplib::Server Server;
  int Port = 0;
  std::thread Thread;

  // Of Waiting and Verdicts. The key is set before the thread starts and only read after that.
  std::mutex Mutex;
  std::deque<std::string> Waiting;
  List<Verdict> Verdicts;

  void Answer(const httplib::Request& request, httplib::Response& response,
              std::string (Running::*answer)(const httplib::Request&)) {
    // Checked before the handler runs, so a wrong key takes no battle from the queue.
    if (request.get_param_value("apiKey") != Key) {
      response.status = 403;
      return;
    }
    const std::scoped_lock lock(Mutex);
    response.set_content((this->*answer)(request), "text/plain");
  }
  std::string NextBattle(const httplib::Request&) {
    if (Waiting.empty()) return {};
    std::string battle = std::move(Waiting.front());
    Waiting.pop_front();
    return battle;
  }
  std::string TakeVerdict(const httplib::Request& request) {
    // Only the text 1 counts as true: uid=17, validation_result=1 and type=0 become a valid
    // verdict for 17 that is no guild hunt.
    Verdicts.push_back({.UID = request.get_param_value("uid"),
                        .IsValid = request.get_param_value("validation_result") == "1",
                        .IsGuildHunt = request.get_param_value("type") == "1"});
    return {};
  }
};

std::string ValidationService::Verdict::Line() const {
  return UID + ": " + (IsValid ? "true" : "false") + (IsGuildHunt ? ", a guild hunt" : "");
}

ValidationService::ValidationService(const std::string& key, int port) : m_running(std::make_unique<Running>()) {
  Running& running = *m_running;
  running.Key = key;
  // The handlers outlive the constructor; they refer to the Running object itself, which stays in
  // place behind m_running.
  const auto serve = [&running](const char* page, auto answer) {
    running.Server.Get(
        page, [&running, answer](const auto& request, auto& response) { running.Answer(request, response, answer); });
  };
  serve("/playlogvalidaterequest.aspx", &Running::NextBattle);
  serve("/playlogvalidateresult.aspx", &Running::TakeVerdict);
  running.Server.set_keep_alive_timeout(1);  // a connection left open would hold up the end
  running.Server.set_tcp_nodelay(true);
  running.Port = OpenPort(running.Server, port);
  if (running.Port == 0) throw std::runtime_error("port " + std::to_string(port) + " is taken");
  running.Thread = std::thread([&running] { running.Server.listen_after_bind(); });
  while (!running.Server.is_running()) std::this_thread::yield();
}

ValidationService::~ValidationService() {
  m_running->Server.stop();
  m_running->Thread.join();
}

void ValidationService::HandOut(std::string text) {
  const std::scoped_lock lock(m_running->Mutex);
  m_running->Waiting.push_back(std::move(text));
}

List<ValidationService::Verdict> ValidationService::TakeVerdicts() {
  const std::scoped_lock lock(m_running->Mutex);
  return std::exchange(m_running->Verdicts, {});
}

std::string ValidationService::SettingsText() const {
  const std::string server = "http://127.0.0.1:" + std::to_string(m_running->Port);
  // The numbers in braces stay in the text, for the reader of the settings to fill in.
  return "requestURL," + server + "/playlogvalidaterequest.aspx\nrespondURL," + server +
         "/playlogvalidateresult.aspx?uid={0}&validation_result={1}&type={2}\n";
}

}  // namespace game
