#pragma once

#include <string>

#include "core/List.h"
#include "core/Signal.h"
#include "engine/Component.h"
#include "engine/Node.h"
#include "engine/look/Attributes.h"
#include "shell/phone/DeviceBridge.h"

namespace game {

// The first scene: learns where and what it runs on, shows who made it, and leads on to the login scene. The look says
// how long each logo takes, in seconds:
//
//   <node class="ApplicationMain" fade-in="0.4" show="1" fade-out="0.4"> <node id="m_logos[0]"/> ... </node>
class ApplicationMain : public engine::Component {
 public:
  void Read(engine::Attributes& in) override;
  void Bind(engine::Binder& b) override;
  void OnCreate() override;
  void OnShow(bool first) override;

 private:
  engine::Task StartUp();
  engine::Task FadeAction(engine::Weak<engine::Node> logo);
  void SetCountryCode(CountrySource source, const std::string& code);

  List<engine::Weak<engine::Node>> m_logos;
  float m_logoFadeInTime = 1;
  float m_logoShowTime = 1;
  float m_logoFadeOutTime = 1;
  CountrySource m_countryCodeType = CountrySource::kNothing;
  Connection m_country;
};

}  // namespace game
