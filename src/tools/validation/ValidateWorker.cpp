#include "tools/validation/ValidateWorker.h"

#include <stdexcept>
#include <utility>

#include "core/Clock.h"
#include "core/Format.h"
#include "engine/base/Encoding.h"
#include "engine/base/Http.h"
#include "protocol/Base64Url.h"
#include "protocol/Codec.h"

namespace game {
namespace {

constexpr TimeSpan kPatience = TimeSpan::FromSeconds(15);

// The address stands in errors without its query, which holds the access key.
std::string Fetch(const std::string& address) {
  engine::HttpRequest request = engine::HttpRequest::Get(address);
  const TimeSpan end = Clock::Monotonic() + kPatience;
  while (!request.IsDone() && Clock::Monotonic() < end) engine::PollHttp(TimeSpan::FromSeconds(0.1));
  const std::string problem = request.IsDone() ? request.Error() : "no answer in time";
  if (!problem.empty()) throw std::runtime_error(address.substr(0, address.find('?')) + ": " + problem);
  return request.Body();
}

}  // namespace

ValidateWorker::ValidateWorker(const LogicDataManager& data, WorkerSettings settings, Print print)
    : m_data(data), m_settings(std::move(settings)), m_print(std::move(print)) {}

void ValidateWorker::RefreshSettings(const std::filesystem::path& file) {
  try {
    m_settings = ReadSettings(m_settings, file);
  } catch (const std::exception& error) {
    m_print(Tone::kBad, Format("the settings stay as they were: {0}", error.what()));
  }
}

TimeSpan ValidateWorker::RunCycle() {
  try {
    const std::string body = Fetch(m_settings.RequestURL);
    if (body.empty() || body == "Unknown Error") return WaitTimeWhenEmpty;
    const auto battle = protocol::Decode<protocol::ValidationLogInfo>(protocol::FromBase64Url(body));
    try {
      const Verdict verdict = ReplayJudge(m_data, m_settings.Rules).Judge(*battle);
      Tell(*battle, verdict);
      Answer(*battle, verdict);
      return {};
    } catch (const std::exception& error) {
      throw std::runtime_error(Format("UID : {0} - {1}", battle->ValidationUID, error.what()));
    }
  } catch (const std::exception& error) {
    m_print(Tone::kBad, error.what());
    return WaitTimeWhenEmpty;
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
    case Verdict::Kind::kNotRun: return;
    case Verdict::Kind::kNoBundle: return tellOfGate(Tone::kUnknown, "No bundle Information?!");
    case Verdict::Kind::kOldBundle: return tellOfGate(Tone::kOld, "< Min bundle");
    case Verdict::Kind::kOldVersion: return tellOfGate(Tone::kOld, "< Min Version");
  }
}

void ValidateWorker::Answer(const protocol::ValidationLogInfo& battle, const Verdict& verdict) {
  const bool isHunt = battle.User->Type == protocol::PlayType::GuildHunt;
  const std::string address =
      Format(m_settings.RespondURL, engine::EscapeUrl(battle.ValidationUID), verdict.IsValid() ? 1 : 0, isHunt ? 1 : 0);
  try {
    Fetch(address);
  } catch (const std::exception& error) {
    m_print(Tone::kBad, Format("UID : {0} - not answered: {1}", battle.ValidationUID, error.what()));
  }
}

}  // namespace game
