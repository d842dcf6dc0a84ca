#include "standin/GameServer.h"

#include <httplib.h>

#include <condition_variable>
#include <cstdlib>
#include <deque>
#include <mutex>
#include <optional>
#include <thread>
#include <utility>

#include "core/Error.h"
#include "protocol/Base64Url.h"
#include "standin/OpenPort.h"
#include "standin/server/Conversation.h"
#include "standin/server/StaticFiles.h"
#include "standin/server/simulated/SimulatedAccounts.h"

namespace game {

using protocol::RequestErrorType;
using Kind = GameServer::Fault::Kind;

namespace {

constexpr auto kGamePath = "/game";
constexpr std::size_t kLargestBody = 4 * 1024 * 1024;
constexpr std::size_t kMostExchanges = 100;  // nobody may ever look at them

// Nothing when the body is too large. The reader has unpacked what it hands over, so a small gzip hides nothing.
std::optional<std::string> ReadBody(const httplib::ContentReader& reader) {
  std::string body;
  // Returning false makes httplib stop reading, so at most the limit and one more chunk are held.
  // A body of exactly the limit still passes.
  reader([&](const char* data, std::size_t size) { return body.append(data, size).size() <= kLargestBody; });
  if (body.size() > kLargestBody) return std::nullopt;
  return body;
}

// httplib would read the whole body of a request that has no handler, however large it is.
httplib::Server::HandlerResponse RefuseUnknown(const httplib::Request& request, httplib::Response& response) {
  const bool isKnown =
      request.method == "GET" || request.method == "HEAD" || (request.method == "POST" && request.path == kGamePath);
  if (isKnown) return httplib::Server::HandlerResponse::Unhandled;
  response.status = 404;
  return httplib::Server::HandlerResponse::Handled;
}

// The packet in the form's one field. Its alphabet needs no escapes.
std::string PacketIn(const std::string& body) {
  const std::string start = std::string(protocol::RequestPacket::DataFileds) + "=";
  if (!body.starts_with(start)) throw protocol::WireError("not the form of a request");
  return protocol::FromBase64Url(std::string_view(body).substr(start.size()));
}

// How late each answer is, files included. A test that only passes with a quick server fails with this.
std::chrono::milliseconds AnswerDelay() {
  const char* delay = std::getenv("ANSWER_DELAY_MS");
  return std::chrono::milliseconds(delay ? std::atoi(delay) : 0);
}

// Sends a part of the body and hangs up.
void HangUp(httplib::Response& response, std::string body, std::size_t part) {
  // One byte more than the body is promised, so the answer stays short even if the whole body is
  // sent, and an empty body still has something missing. The size is read before the body moves
  // into the lambda.
  const std::size_t size = body.size() + 1;
  response.set_content_provider(
      size, "text/plain", [body = std::move(body), part](std::size_t offset, std::size_t, httplib::DataSink& sink) {
        // httplib asks again with the offset after the part, and false then breaks the connection.
        // With part 0 that happens before any of the body is sent.
        if (offset > 0 || part == 0) return false;
        sink.write(body.data(), part);
        return true;
      });
}

}  // namespace

struct GameServer::Running {
  explicit Running(const Settings& settings)
      : Data(settings.DesignData.string()),
        Store(Data, settings.Accounts),
        Talk(Data, Store, settings.Scenario.empty() ? PList() : PList::FromFile(settings.Scenario.string()),
             settings.RandomSource) {
    if (settings.IsForDevelopers) Talk.AllowGrants();
    if (settings.AddsSimulatedPlayers) server::AddSimulatedAccounts(Data, Store);
  }

  void Listen(const Settings& settings);
  void Answer(const httplib::ContentReader& reader, httplib::Response& response);
  std::string Handle(const std::string& packet, const Fault& fault);
  Fault TakeFault();
  void Wait(std::chrono::milliseconds pause);
  void Stop();

  // Built in this order, since the store is made from the data and the conversation from both.
  server::ServerTables Data;
  server::Store Store;
  server::Conversation Talk;
  // Set before Listener starts and unchanged afterwards, so Url reads it without the lock.
  std::string Address;

  std::mutex Mutex;  // of all below and of the store
  std::condition_variable Closing;
  bool IsClosing = false;
  std::deque<Fault> Faults;
  std::deque<Exchange> Exchanges;

  httplib::Server Http;
  std::thread Listener;
};

void GameServer::Running::Listen(const Settings& settings) {
  Http.set_keep_alive_max_count(1);  // a connection left open would hold up the end
  const int port = OpenPort(Http, settings.Port);
  // Thrown before Listener starts, so Running can be destroyed without a join.
  if (port == 0) throw DataError("port " + std::to_string(settings.Port) + " is taken; another game server may run");
  Address = "http://127.0.0.1:" + std::to_string(port);

  Http.set_pre_routing_handler(RefuseUnknown);
  Http.Post(kGamePath, [this](const httplib::Request&, httplib::Response& response,
                              const httplib::ContentReader& reader) { Answer(reader, response); });
  Http.Get(".*", [files = server::StaticFiles(settings.Files, Address)](const httplib::Request& request,
                                                                        httplib::Response& response) {
    const auto content = files.Read(request.path);
    if (!content) return void(response.status = 404);
    response.set_content(*content, request.path.ends_with(".html") ? "text/html" : "application/octet-stream");
  });
  if (const auto delay = AnswerDelay(); delay.count() > 0) {
    Http.set_post_routing_handler([this, delay](const httplib::Request&, httplib::Response&) { Wait(delay); });
  }
  // The port is bound and the handlers are in place by now. Waiting until httplib runs means that
  // the constructor returns a server that takes requests.
  Listener = std::thread([this] { Http.listen_after_bind(); });
  while (!Http.is_running()) std::this_thread::yield();
}

GameServer::Fault GameServer::Running::TakeFault() {
  const std::scoped_lock lock(Mutex);
  if (Faults.empty()) return {};
  const Fault fault = Faults.front();
  Faults.pop_front();
  return fault;
}

std::string GameServer::Running::Handle(const std::string& packet, const Fault& fault) {
  // Held for the whole handling, so requests reach the store one after another.
  const std::scoped_lock lock(Mutex);
  std::string answer;
  // kRepeat runs the same packet twice, for i = 2 and 1: two exchanges are recorded, and the
  // second answer overwrites the first.
  for (int i = fault.What == Kind::kRepeat ? 2 : 1; i > 0; --i) {
    Exchange told;
    answer = Talk.Answer(packet, fault, told);
    Exchanges.push_back(std::move(told));
  }
  while (Exchanges.size() > kMostExchanges) Exchanges.pop_front();
  return answer;
}

void GameServer::Running::Answer(const httplib::ContentReader& reader, httplib::Response& response) {
  // Taken before the body is read, so a request that ends in 413 or 400 uses up a fault too.
  const Fault fault = TakeFault();
  const auto form = ReadBody(reader);
  if (!form) return void(response.status = 413);
  std::string packet;
  try {
    packet = PacketIn(*form);
  } catch (const protocol::WireError&) {
    response.status = 400;
    return;
  }
  // kLose skips Handle, so nothing changes and no exchange is recorded. kRefuse and kDropSession
  // are left to Talk, which is given the fault.
  std::string body = fault.What == Kind::kLose ? "" : protocol::ToBase64Url(Handle(packet, fault));
  // Handle has released the lock, so other requests go on during the delay.
  Wait(fault.Delay);
  if (fault.What == Kind::kLose || fault.What == Kind::kDrop) return HangUp(response, std::move(body), 0);
  if (fault.What == Kind::kFail) return void(response.status = 500);
  // Of 100 characters 50 are sent, while HangUp promises 101.
  if (fault.What == Kind::kCut) return HangUp(response, body, body.size() / 2);
  if (fault.What == Kind::kGarble) body[body.size() / 2] = '*';
  response.set_content(body, "text/plain");
}

void GameServer::Running::Wait(std::chrono::milliseconds pause) {
  // wait_for gives the mutex back while it waits. Stop ends the pause early.
  std::unique_lock lock(Mutex);
  Closing.wait_for(lock, pause, [this] { return IsClosing; });
}

void GameServer::Running::Stop() {
  Http.stop();
  {
    const std::scoped_lock lock(Mutex);
    // Set under the lock, or a thread that has just checked the flag could go to sleep after the
    // notification and wait out its whole pause.
    IsClosing = true;
  }
  Closing.notify_all();
  // httplib finishes its running handlers before the listening ends, so the delayed ones have to
  // be woken before this join.
  Listener.join();
}

GameServer::GameServer(Settings settings) : m_running(std::make_unique<Running>(settings)) {
  m_running->Listen(settings);
}

GameServer::~GameServer() { m_running->Stop(); }

std::string GameServer::Url(std::string_view path) const { return m_running->Address + std::string(path); }

void GameServer::Next(Fault fault, int times) {
  const std::scoped_lock lock(m_running->Mutex);
  m_running->Faults.insert(m_running->Faults.end(), static_cast<std::size_t>(times), fault);
}

std::vector<GameServer::Exchange> GameServer::TakeExchanges() {
  const std::scoped_lock lock(m_running->Mutex);
  auto& exchanges = m_running->Exchanges;
  std::vector<Exchange> taken(std::make_move_iterator(exchanges.begin()), std::make_move_iterator(exchanges.end()));
  exchanges.clear();
  return taken;
}

// Finds the account by its login id, then opens it for change by its UID. The callback runs with
// the mutex held, so it must not call Next, TakeExchanges or Change of the same server. An
// exception from it skips the commit.
bool GameServer::Change(std::string_view id, const std::function<void(server::Account&)>& change) {
  const std::scoped_lock lock(m_running->Mutex);
  server::Transaction records(m_running->Store);
  const auto known = server::Accounts(records).FindID(id);
  if (!known) return false;
  change(records.Change<server::Account>(known->Player->UID));
  records.Commit();
  return true;
}

}  // namespace game
