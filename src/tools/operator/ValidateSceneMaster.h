#pragma once

#include <filesystem>
#include <optional>

#include "tools/operator/Mascot.h"
#include "tools/operator/OperatorLog.h"
#include "tools/validation/ValidateWorker.h"
#include "ui/kit/Kit.h"

namespace game {

// The operator's screen: it switches a ValidateWorker on and off and shows what that does. The worker's requests are
// continued once a frame, so the window answers while one is out.
class ValidateSceneMaster : public Component {
 public:
  void Bind(Binder& b) override;
  // Call it once, when the design data is loaded.
  void Begin(std::filesystem::path settingsFile);

  // True during the pause after a cycle that had no battle to judge.
  bool IsWaiting() const { return m_isWaiting; }

 private:
  Task ConnectToGameServer();
  void OnClickLogin();

  void OnClickValidateOn();
  void OnClickValidateOff();
  void AbortCoroutine();
  void OnClickRefreshURL();
  void ClearErrorLog();
  void SetValidatorOn(bool isOn);

  Task ValidateRepeater();
  Task ValidatePvP();
  bool ContinueCycle();

  Weak<InputField> m_idInputField;
  Weak<InputField> m_pwInputField;
  Weak<Label> m_versionText;
  Weak<Node> m_validateOnButton;
  Weak<Node> m_validateOffButton;
  Weak<Toggle> m_detailCheck;
  Weak<Toggle> m_includePvPCheck;
  Weak<Toggle> m_guildHuntHackCheck;
  Weak<Toggle> m_guildHuntDetailCheck;
  Weak<Node> m_resultSuccess;
  Weak<Node> m_resultFailure;
  Weak<OperatorLog> m_log;
  Weak<Mascot> m_mascot;

  std::filesystem::path m_settingsFile;
  std::optional<ValidateWorker> m_worker;
  bool m_isValidatorOn = false;
  bool m_isWaiting = false;
  TaskHandle m_repeater;  // runs until the last cycle has ended
};

}  // namespace game
