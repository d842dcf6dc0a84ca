/*
 * Joins elements of blueprints to the SoundManager. Sound numbers, from attributes or from an
 * animation's call, go through Play() to PlayFX(), while an audio source shown on an element is
 * registered as music until it hides. The manager is asked for anew at each use, and without one
 * nothing happens.
 */
#include "shell/SoundPlayer.h"

#include "engine/controls/Toggle.h"
#include "engine/look/Attributes.h"
#include "engine/look/Binder.h"
#include "engine/look/Blueprint.h"
#include "shell/SoundManager.h"

namespace game {
namespace {

const engine::RegisterTrait<SoundPlayer> kSound("sound");
const engine::RegisterClass<SoundPlayerForAnimator> kForAnimator;
const engine::RegisterClass<AudioSourceVolumeSetter> kVolumeSetter;

void Play(int soundType) {
  if (const auto sounds = SoundManager::Instance()) sounds->PlayFX(static_cast<SoundType>(soundType));
}

}  // namespace

void SoundPlayer::Read(engine::Attributes& in) {
  in("sound", m_on)("sound-off", m_off)("sound-power", m_onPower).Link("power", m_powerObject);
}

void SoundPlayer::OnCreate() {
  const auto control = GetNode().Get<engine::Control>();
  control->BeforeClick = [this] {
    // The click has not switched the toggle yet, so a toggle that is off gets the sound of turning
    // on. A plain button has no toggle and counts as turned on.
    const auto toggle = GetNode().Get<engine::Toggle>();
    PlaySFX(!toggle || !toggle->IsOn());
  };
}

void SoundPlayer::PlaySFX(bool isOn) const {
  // A negative m_off means that no sound-off was given.
  if (!isOn) return Play(m_off < 0 ? m_on : m_off);
  Play(m_powerObject && m_powerObject->IsVisible() ? m_onPower : m_on);
}

void SoundPlayerForAnimator::Bind(engine::Binder& b) { b.On("PlayFX", &SoundPlayerForAnimator::PlayFX); }

void SoundPlayerForAnimator::PlayFX(SoundType soundType) { Play(static_cast<int>(soundType)); }

void AudioSourceVolumeSetter::OnShow(bool) {
  if (const auto sounds = SoundManager::Instance()) sounds->RegisterBGMSource(*GetNode().Get<engine::AudioSource>());
}

void AudioSourceVolumeSetter::OnHide() {
  if (const auto sounds = SoundManager::Instance()) sounds->UnregisterBGMSource(*GetNode().Get<engine::AudioSource>());
}

}  // namespace game
