#pragma once

#include <string>

#include "ui/kit/Kit.h"

namespace game {

// Opens over the login screen until the player has agreed to the terms of service and the privacy policy. The device
// remembers it until its data are reset.
class UITermPopup : public Popup<UIType::kTermAgree> {
 public:
  void Bind(Binder& b) override;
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
  // Whoever reads the page agrees to it.
  void ReadPage(const std::string& page, Weak<Toggle> agree);

  Weak<Toggle> m_agree1;  // the privacy policy
  Weak<Toggle> m_agree2;  // the terms of service
  Weak<Node> m_agreeOn;
  Weak<Node> m_agreeOff;
};

}  // namespace game
