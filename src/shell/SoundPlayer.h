#pragma once

#include "engine/Audio.h"
#include "engine/Component.h"
#include "engine/Weak.h"
#include "shell/SoundType.h"

namespace game {

// The sound of a button or a toggle, by its number:
//
//   <button click="OnClickBuy" sound="5"/>
//   <toggle change="OnBoost" sound="32" sound-off="4" sound-power="16" power="m_powerObject"/>
//
// sound-power is heard in place of sound while the element that power names is shown.
class SoundPlayer : public engine::Component {
 public:
  void Read(engine::Attributes& in) override;
  void OnCreate() override;
  void PlaySFX(bool isOn) const;

 private:
  int m_on = 0;
  int m_off = -1;  // as m_on
  int m_onPower = 0;
  engine::Weak<engine::Node> m_powerObject;
};

// Lets animations and events inside its element play sounds: class="SoundPlayerForAnimator", then
// <call at="0.1" do="PlayFX 5"/> or press="PlayFX 5".
class SoundPlayerForAnimator : public engine::Component {
 public:
  void Bind(engine::Binder& b) override;
  void PlayFX(SoundType soundType);
};

// Makes the <audio> on the same element follow the volume and the switch of the music.
class AudioSourceVolumeSetter : public engine::Component {
 public:
  void OnShow(bool first) override;
  void OnHide() override;
};

}  // namespace game
