/*
 * Drives a ValidateWorker from buttons, toggles and a coroutine that runs once a frame. Begin()
 * creates the worker, which the button handlers use, so it has to come before any click. Switching
 * on starts ValidateRepeater(), which awaits one ValidatePvP() after another while m_isValidatorOn
 * holds. Each of these starts a cycle, calls ContinueCycle() every frame until the worker is done,
 * and then shows the verdict through the mascot. A game server is optional and serves only the
 * sign-in and the downloaded data.
 */
#include "tools/operator/ValidateSceneMaster.h"

#include <cstdlib>
#include <utility>

#include "core/Format.h"
#include "core/Numbers.h"
#include "engine/base/Settings.h"
#include "gamedata/Data.h"
#include "net/api/HalvenorNetworkManager.h"
#include "net/client/NetworkConfig.h"
#include "shell/UserManager.h"
#include "ui/start/DownloadBundles.h"
#include "ui/start/EventPopupManager.h"
#include "ui/start/ServerStatus.h"

namespace game {
namespace {

const RegisterClass<ValidateSceneMaster> kClass;

bool HasGameServer() { return !engine::Settings::GetString("server").empty(); }

std::string FromEnvironment(const char* name) {
  // getenv() gives null for a variable that is not set, and a std::string must not be built from
  // null.
  const char* value = std::getenv(name);
  return value ? value : "";
}

}  // namespace

void ValidateSceneMaster::Bind(Binder& b) {
  b("m_idInputField", m_idInputField)("m_pwInputField", m_pwInputField)("m_versionText", m_versionText);
  b("m_validateOnButton", m_validateOnButton)("m_validateOffButton", m_validateOffButton);
  b("m_detailCheck", m_detailCheck)("m_includePvPCheck", m_includePvPCheck);
  b("m_guildHuntHackCheck", m_guildHuntHackCheck)("m_guildHuntDetailCheck", m_guildHuntDetailCheck);
  b("m_resultSuccess", m_resultSuccess)("m_resultFailure", m_resultFailure)("m_log", m_log)("m_mascot", m_mascot);
  b.On("OnClickValidateOn", &ValidateSceneMaster::OnClickValidateOn);
  b.On("OnClickValidateOff", &ValidateSceneMaster::OnClickValidateOff);
  b.On("AbortCoroutine", &ValidateSceneMaster::AbortCoroutine).On("ClearErrorLog", &ValidateSceneMaster::ClearErrorLog);
  b.On("OnClickRefreshURL", &ValidateSceneMaster::OnClickRefreshURL);
  b.On("OnClickLogin", &ValidateSceneMaster::OnClickLogin);
}

void ValidateSceneMaster::Begin(std::filesystem::path settingsFile) {
  m_settingsFile = std::move(settingsFile);
  // The worker has to exist before OnClickRefreshURL() below, which reads the settings file into
  // it. Its lines go to the log on the screen.
  m_worker.emplace(Data(), WorkerSettings(),
                   [this](ValidateWorker::Tone tone, std::string_view line) { m_log->CreateErrorLogText(line, tone); });
  SetValidatorOn(false);
  OnClickRefreshURL();
  m_idInputField->SetSilently(FromEnvironment("VALIDATE_ID"));
  m_pwInputField->SetSilently(FromEnvironment("VALIDATE_PASSWORD"));
  m_versionText->SetText(Format("Version : {0}", NetworkConfig::ClientVersion));
  if (HasGameServer()) Start(ConnectToGameServer());
}

// --- The game server, which no cycle needs

Task ValidateSceneMaster::ConnectToGameServer() {
  Ui().OnLoadingActive(true);
  ServerStatus status;
  co_await status.Load();
  m_versionText->SetText(
      Format("Version : {0}.{1}", ParseVersion(NetworkConfig::ClientVersion), ServerStatus::GetAssetBundleVersion()));
  if (!status.CanPlay()) co_return;  // The status has opened a popup that leads out of the program.
  co_await DownloadBundles(nullptr);
  co_await EventPopupManager::Instance()->LoadEventPopupData();
  Ui().OnLoadingActive(false);
}

void ValidateSceneMaster::OnClickLogin() {
  if (!HasGameServer()) {
    return m_log->CreateErrorLogText("The sign-in needs a game server: start with --server",
                                     ValidateWorker::Tone::kBad);
  }
  UserManager::Instance()->SaveUserInfo(m_idInputField->GetText(), m_pwInputField->GetText());
  Api().initNetwork([](bool) {});
}

// --- The controls

void ValidateSceneMaster::OnClickValidateOn() {
  // Switching off lets the running cycle end, so the repeater may still be alive here. A second
  // one would drive the same worker at the same time.
  if (m_repeater.IsRunning()) return Ui().ShowToastText("The last cycle has not ended yet.");
  OnClickRefreshURL();
  if (m_worker->Settings().RequestURL.empty()) return;  // No settings were ever read; a red line has said why.
  // The flag is set before the start, because the repeater tests it before its first cycle and
  // would otherwise end at once.
  SetValidatorOn(true);
  m_repeater = Start(ValidateRepeater());
}

// This only clears the flag. ValidateRepeater() looks at it between cycles, so a cycle under way,
// and the pause after an empty one, still run to their end.
void ValidateSceneMaster::OnClickValidateOff() { SetValidatorOn(false); }

void ValidateSceneMaster::AbortCoroutine() {
  m_repeater.Stop();
  m_worker->AbortCycle();
  // A stopped task does not reach the line behind its pause that clears this, so it is cleared
  // here.
  m_isWaiting = false;
  SetValidatorOn(false);
}

void ValidateSceneMaster::OnClickRefreshURL() { m_worker->RefreshSettings(m_settingsFile); }

void ValidateSceneMaster::ClearErrorLog() { m_log->ClearErrorLog(); }

void ValidateSceneMaster::SetValidatorOn(bool isOn) {
  m_isValidatorOn = isOn;
  m_validateOnButton->SetActive(!isOn);
  m_validateOffButton->SetActive(isOn);
}

// --- The cycles

Task ValidateSceneMaster::ValidateRepeater() {
  while (m_isValidatorOn) co_await ValidatePvP();
  m_mascot->Loop("Idle");
}

Task ValidateSceneMaster::ValidatePvP() {
  m_mascot->Loop("SubSkill3");
  m_worker->StartCycle();
  // At least one frame passes in each cycle, even if the worker is done at its first step, so the
  // loop in ValidateRepeater() cannot hold up the window.
  do {
    co_await NextFrame();
  } while (ContinueCycle());
  if (const auto& verdict = m_worker->CycleVerdict()) {
    m_mascot->PlayOnce(verdict->IsValid() ? "Victory" : "Death");
  }
  // After a cycle that had a battle the next one follows without a pause.
  if (!m_worker->WasEmpty()) co_return;
  m_mascot->Loop("Freezing");
  m_isWaiting = true;
  co_await Seconds(static_cast<float>(ValidateWorker::WaitTimeWhenEmpty.Seconds()));
  m_isWaiting = false;
}

// The switches count as they stand when the battle arrives. The marks change only for a battle that was fought again.
bool ValidateSceneMaster::ContinueCycle() {
  // This refers to the worker's own settings, not to a copy. The toggles are written before the
  // worker goes on, so in each step they win over what the settings held for these four rules.
  JudgeRules& rules = m_worker->Settings().Rules;
  rules.CheckDetail = m_detailCheck->IsOn();
  rules.IncludeArena = m_includePvPCheck->IsOn();
  rules.CheckHunt = m_guildHuntHackCheck->IsOn();
  rules.CheckHuntDetail = m_guildHuntDetailCheck->IsOn();
  const bool goesOn = m_worker->ContinueCycle();
  const auto& verdict = m_worker->CycleVerdict();
  // A verdict of another kind leaves both marks as they were, though ValidatePvP() still plays
  // "Victory" or "Death" for it.
  if (verdict && (verdict->What == Verdict::Kind::kTrue || verdict->What == Verdict::Kind::kFalse)) {
    m_resultSuccess->SetActive(verdict->IsValid());
    m_resultFailure->SetActive(!verdict->IsValid());
  }
  return goesOn;
}

}  // namespace game
