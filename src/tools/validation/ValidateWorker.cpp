/*
 * Fetches one reported battle per cycle, replays it and sends the verdict back. StartCycle sends
 * the question; ContinueCycle is called until it gives false and passes the reply through
 * TakeBattle to Judge, which sends the answer as a second request of the same cycle. One request
 * is under way at a time, described by m_step, m_request, m_page and m_deadline, which Send sets
 * together.
 */
#include "tools/validation/ValidateWorker.h"

#include <exception>
#include <utility>

#include "core/Clock.h"
#include "core/Format.h"
#include "engine/base/Encoding.h"
#include "protocol/Base64Url.h"
#include "protocol/Codec.h"

namespace game {
namespace {

// Counted anew from each Send, so the question and the answer have 15 seconds each.
constexpr TimeSpan kPatience = TimeSpan::FromSeconds(15);

}  // namespace

ValidateWorker::ValidateWorker(const LogicDataManager& data, WorkerSettings settings, Print print)
    : m_data(data), m_settings(std::move(settings)), m_print(std::move(print)) {}

void ValidateWorker::RefreshSettings(const std::filesystem::path& file) {
  try {
    // The assignment happens only after ReadSettings has returned, so a throw leaves the settings
    // in force untouched.
    m_settings = ReadSettings(m_settings, file);
  } catch (const std::exception& error) {
    m_print(Tone::kBad, Format("the settings stay as they were: {0}", error.what()));
  }
}

TimeSpan ValidateWorker::RunCycle() {
  StartCycle();
  while (ContinueCycle()) engine::PollHttp({TimeSpan::kTicksPerSecond / 10});
  return m_wasEmpty ? WaitTimeWhenEmpty : TimeSpan();
}

void ValidateWorker::StartCycle() {
  m_verdict.reset();
  // Stands until TakeBattle finds something new, so a failed request is followed by a wait too.
  m_wasEmpty = true;
  Send(Step::kAsking, m_settings.RequestURL);
}

bool ValidateWorker::ContinueCycle() {
  if (m_step == Step::kNone) return false;
  if (!m_request.IsDone() && Clock::Monotonic() < m_deadline) return true;
  // The step is cleared before the reply is handled, because Judge may set it to kAnswering
  // through Send. Clearing it afterwards would lose that request.
  const Step ended = std::exchange(m_step, Step::kNone);
  const std::string problem = m_request.IsDone() ? m_request.Error() : "no answer in time";
  if (problem.empty()) {
    // The reply to an answer is not read; that it came without an error is enough.
    if (ended == Step::kAsking) TakeBattle(m_request.Body());
  } else {
    const std::string start = ended == Step::kAnswering ? Format("UID : {0} - not answered: ", m_validationUID) : "";
    m_print(Tone::kBad, start + m_page + ": " + problem);
    AbortCycle();
  }
  return m_step != Step::kNone;
}

void ValidateWorker::AbortCycle() {
  m_step = Step::kNone;
  m_request.Cancel();
}

void ValidateWorker::Send(Step step, const std::string& address) {
  m_step = step;
  m_request = engine::HttpRequest::GetPatiently(address);
  // Messages name the address without its query: "host/ask?n=1" becomes "host/ask".
  m_page = address.substr(0, address.find('?'));
  m_deadline = Clock::Monotonic() + kPatience;
}

void ValidateWorker::TakeBattle(const std::string& body) {
  // Such a reply brings no battle, so m_wasEmpty stays true and the wait follows.
  if (body.empty() || body == "Unknown Error") return;
  try {
    Judge(*protocol::Decode<protocol::ValidationLogInfo>(protocol::FromBase64Url(body)));
  } catch (const std::exception& error) {
    m_print(Tone::kBad, Format("{0}: no battle: {1}", m_page, error.what()));
  }
  // Remembers the hashes of replies that got no verdict, so that one served again leads to a wait
  // and not to a rapid loop. For A, B, A without verdicts, the first two count as new and the next
  // cycle follows at once; the third is known, clears the set and brings the wait. A verdict
  // clears the set as well.
  const bool isNew = m_verdict || m_unjudged.insert(engine::HashOf(body)).second;
  if (m_verdict || !isNew) m_unjudged.clear();
  m_wasEmpty = !isNew;
}

void ValidateWorker::Judge(const protocol::ValidationLogInfo& battle) {
  m_validationUID = battle.ValidationUID;
  try {
    const Verdict verdict = ReplayJudge(m_data, m_settings.Rules).Judge(battle);
    Tell(battle, verdict);
    Answer(battle, verdict);
    // Set last: when the replay, the message or the sending throws, the battle counts as unjudged.
    m_verdict = verdict;
  } catch (const std::exception& error) {
    m_print(Tone::kBad, Format("UID : {0} - {1}", m_validationUID, error.what()));
  }
}

void ValidateWorker::Tell(const protocol::ValidationLogInfo& battle, const Verdict& verdict) {
  const auto tellOfGate = [&](Tone tone, std::string_view reason) {
    m_print(tone, Format("UID : {0} - {1}", battle.ValidationUID, reason));
  };
  const auto tellOfRerun = [&](Tone tone, const std::string& result) {
    m_print(tone, Format("UID : {0} - [{1}] - {2}", battle.ValidationUID, NameOf(battle.User->Type), result));
  };
  switch (verdict.What) {
    case Verdict::Kind::kTrue: return tellOfRerun(Tone::kGood, "SUCCESS");
    case Verdict::Kind::kFalse: return tellOfRerun(Tone::kBad, "FAILURE (" + verdict.Reason + ")");
    // Nothing is printed for this kind, yet Judge still sends the answer.
    case Verdict::Kind::kNotRun: return;
    case Verdict::Kind::kNoBundle: return tellOfGate(Tone::kUnknown, "No bundle Information?!");
    case Verdict::Kind::kOldBundle: return tellOfGate(Tone::kOld, "< Min bundle");
    case Verdict::Kind::kOldVersion: return tellOfGate(Tone::kOld, "< Min Version");
  }
}

void ValidateWorker::Answer(const protocol::ValidationLogInfo& battle, const Verdict& verdict) {
  const bool isHunt = battle.User->Type == protocol::PlayType::GuildHunt;
  // The address takes the UID, then 1 or 0 for a valid battle, then 1 or 0 for a guild hunt. The
  // UID is escaped because it becomes part of a URL.
  const std::string address =
      Format(m_settings.RespondURL, engine::EscapeUrl(battle.ValidationUID), verdict.IsValid() ? 1 : 0, isHunt ? 1 : 0);
  Send(Step::kAnswering, address);
}

}  // namespace game
