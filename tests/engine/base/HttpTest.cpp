/*
 * Tests HTTP requests against a server on this machine. A request is started by Get, Head or
 * PostForm and makes progress only inside PollHttp, which serves all open requests together.
 * Finished polls until one request is done, whether by an answer, an error or the end of its
 * patience, and the tests then read the result from the request itself.
 */
#include "engine/base/Http.h"

#include <gtest/gtest.h>

#include <chrono>
#include <string>
#include <vector>

#include "support/LocalServer.h"

using engine::HttpRequest;
using game::TimeSpan;
using namespace std::chrono_literals;

namespace {

const TimeSpan kFrame{TimeSpan::kTicksPerSecond / 100};

// The result refers to the argument. A temporary request may be passed, but its result has to be
// read within the same expression, before the temporary is gone.
const HttpRequest& Finished(const HttpRequest& request) {
  while (!request.IsDone()) engine::PollHttp(kFrame);
  return request;
}

TEST(Http, AnswersArriveOnlyWhenPolled) {
  LocalServer server;
  server.On("/a", "hello");
  const HttpRequest request = HttpRequest::Get(server.Url("/a"));
  EXPECT_FALSE(request.IsDone());
  Finished(request);
  EXPECT_EQ(request.Error(), "");
  EXPECT_EQ(request.Status(), 200);
  EXPECT_EQ(request.Body(), "hello");
  EXPECT_EQ(request.Progress(), 1.0F);
}

TEST(Http, AFormFieldSurvivesEveryCharacter) {
  LocalServer server;
  server.On("/game", "ok");
  // Unescaped, the & would begin a second field and the + would be read as a space. The server
  // records the decoded field, so the text must come back exactly.
  EXPECT_EQ(Finished(HttpRequest::PostForm(server.Url("/game"), "r", "a+b&c=d %한")).Body(), "ok");
  EXPECT_EQ(server.TakeRequests(), std::vector<std::string>{"POST /game r=a+b&c=d %한"});
}

// Companies and universities set it for every program.
TEST(Http, NoProxyIsAskedForThisMachine) {
  LocalServer server;
  server.On("/a", "hello");
  for (const char* name : {"http_proxy", "ALL_PROXY"}) {
    // The proxy points to a port where no server of the test listens, so a request sent through it
    // would fail.
    setenv(name, "http://127.0.0.1:1", 1);
    EXPECT_EQ(Finished(HttpRequest::Get(server.Url("/a"))).Body(), "hello") << name;
    unsetenv(name);
  }
}

TEST(Http, HeadAsksForTheSizeAlone) {
  LocalServer server;
  server.On("/big", std::string(2048, 'x'));
  const HttpRequest request = HttpRequest::Head(server.Url("/big"));
  EXPECT_EQ(Finished(request).ContentLength(), 2048);
  EXPECT_EQ(request.Body(), "");
}

TEST(Http, EveryBadAnswerIsAnError) {
  LocalServer server;
  // This server differs only in its certificate, so the request has to fail before the body is
  // handed over.
  LocalServer untrusted(LocalServer::Kind::kUntrustedCertificate);
  std::string nobody;
  {
    // The server ends with this block, which leaves an address where nobody answers any more.
    const LocalServer gone;
    nobody = gone.Url("/");
  }
  server.On("/refused", {.Body = "no", .Status = 500});
  server.On("/half", {.Body = std::string(100'000, 'x'), .What = Answer::Fault::kHalf});
  // A redirect must not lead from the web to a local file, even where that file exists.
  server.On("/elsewhere", {.Status = 302, .Location = "file:///etc/hostname"});
  untrusted.On("/secret", "not reached");
  const std::vector<std::string> addresses = {server.Url("/refused"),
                                              server.Url("/half"),
                                              server.Url("/elsewhere"),
                                              server.Url("/unknown"),
                                              untrusted.Url("/secret"),
                                              nobody,
                                              "file:///etc/hostname",
                                              "no address",
                                              ""};
  for (const std::string& address : addresses) {
    const HttpRequest request = HttpRequest::Get(address);
    EXPECT_NE(Finished(request).Error(), "") << address;
    // An error alone is not enough: the text behind the untrusted certificate must not be passed
    // on with it.
    EXPECT_NE(request.Body(), "not reached") << address;
  }
}

TEST(Http, OnlyQuestionsFollowARedirect) {
  LocalServer server;
  server.On("/moved", {.Status = 302, .Location = server.Url("/target")});
  server.On("/target", "here");
  EXPECT_EQ(Finished(HttpRequest::Get(server.Url("/moved"))).Body(), "here");
  // Four is the length of the target's text, so the size comes from the end of the redirect.
  EXPECT_EQ(Finished(HttpRequest::Head(server.Url("/moved"))).ContentLength(), 4);
  // A form is not sent on to another address, so the redirect itself ends the request with an
  // error.
  const HttpRequest posted = HttpRequest::PostForm(server.Url("/moved"), "r", "secret");
  EXPECT_NE(Finished(posted).Error(), "");
}

TEST(Http, ASlowAnswerDoesNotHoldUpTheFrame) {
  LocalServer server;
  server.On("/slow", {.Body = "late", .Pause = 300ms});
  server.On("/fast", "soon");
  const HttpRequest slow = HttpRequest::Get(server.Url("/slow"));
  const auto start = std::chrono::steady_clock::now();
  // Called without a time, the poll must not wait for the answer. The bound of 200 ms lies below
  // the server's pause of 300 ms, so waiting for it would show.
  engine::PollHttp();
  EXPECT_LT(std::chrono::steady_clock::now() - start, 200ms);
  EXPECT_EQ(Finished(HttpRequest::Get(server.Url("/fast"))).Body(), "soon");
  // Both requests were polled together, yet the fast one ended first. This needs the fast answer
  // to arrive within the pause of the slow one.
  EXPECT_FALSE(slow.IsDone());
  EXPECT_EQ(Finished(slow).Body(), "late");
}

TEST(Http, ASilentServerIsLeftByTheCallerOrAfterAWhile) {
  LocalServer server;
  server.On("/", {.What = Answer::Fault::kSilent});
  HttpRequest cancelled = HttpRequest::Get(server.Url("/"));
  // PollHttp returns whether a request is still open, which turns false once the only one is
  // cancelled.
  EXPECT_TRUE(engine::PollHttp(kFrame));
  cancelled.Cancel();
  EXPECT_TRUE(cancelled.IsDone());
  EXPECT_NE(cancelled.Error(), "");
  EXPECT_FALSE(engine::PollHttp(kFrame)) << "nothing is open any more";

  // One byte every 100 ms never leaves the line silent for a second, so a limit on silence alone
  // would not end this request.
  server.On("/drips", {.Body = "x", .Pause = 100ms, .What = Answer::Fault::kEndless});
  HttpRequest::SetPatience(TimeSpan::FromSeconds(1));
  const HttpRequest patient = HttpRequest::Get(server.Url("/"));
  const HttpRequest fed = HttpRequest::Get(server.Url("/drips"));
  // The patience is static and would outlast this test. It is changed back before either of the
  // two requests is polled.
  HttpRequest::SetPatience(TimeSpan::FromSeconds(10));
  EXPECT_NE(Finished(patient).Error(), "");
  EXPECT_NE(Finished(fed).Error(), "") << "ten bytes a second are no answer";
}

TEST(Http, AnAnswerWithoutAnEndIsCutOff) {
  LocalServer server;
  // Each body is 1 << 20 bytes and is sent again and again, so the limit is met after about
  // sixteen of them.
  server.On("/", {.Body = std::string(1 << 20, 'x'), .What = Answer::Fault::kEndless});
  EXPECT_EQ(Finished(HttpRequest::Get(server.Url("/"))).Error(), "the server sends more than 16 MB");
}

}  // namespace
