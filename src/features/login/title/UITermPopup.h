#pragma once

#include "engine/controls/Toggle.h"
#include "ui/UIPopup.h"

namespace game {

// Once on each device, before anything else: the player agrees to both, or does not play.
class UITermPopup : public Popup<UIType::kTermAgree> {
 public:
  void Bind(engine::Binder& b) override;
  bool OnBackPressed() override { return true; }
  bool CheckBackgroundClose() override { return false; }

  static bool IsAgreed();
  static void Agree();

 protected:
  void OpenInit() override;

 private:
  void OnClickAgree();
  void OnClickTerms();
  void OnClickPersonalInformation();
  void OnCheckAgree();

  engine::Weak<engine::Toggle> m_agree1;  // the privacy policy
  engine::Weak<engine::Toggle> m_agree2;  // the terms of service
  engine::Weak<engine::Node> m_agreeOn;
  engine::Weak<engine::Node> m_agreeOff;
};

}  // namespace game
