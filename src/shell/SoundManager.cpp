/*
 * Plays music and sound effects and keeps their volumes. Initialize reads the sound box, which
 * maps sound types to clip names, and then the saved volumes. Music has one main source, and
 * others can register to share its volume and muting. Effects have two sources, ordinary and
 * battle, but one common record of when each type was last played, which holds back quick repeats.
 */
#include "shell/SoundManager.h"

#include <pugixml.hpp>

#include "core/Clock.h"
#include "core/Error.h"
#include "core/Mistakes.h"
#include "engine/base/Preferences.h"
#include "engine/base/Resources.h"
#include "engine/base/XmlFile.h"

namespace game {

// Does not fail when the file cannot be read: the mistake is reported and a box with its default
// values comes back, so no sound type finds a clip.
SoundBox SoundBox::Load() {
  SoundBox box;
  pugi::xml_document file;
  try {
    engine::ReadXml(engine::Resources::Folder() / "sounds/SoundBox.xml", file);
  } catch (const DataError& error) {
    ReportMistake(std::string("No sounds: ") + error.what());
    return box;
  }
  const pugi::xml_node root = file.document_element();
  // An absent attribute keeps the default that the box already has.
  box.BGM_DIR = root.attribute("BGM_DIR").as_string(box.BGM_DIR.c_str());
  box.SFX_DIR = root.attribute("SFX_DIR").as_string(box.SFX_DIR.c_str());
  box.BgmFadeInTime = root.attribute("BgmFadeInTime").as_float(box.BgmFadeInTime);
  // A fade-in time of 0 is replaced by 1.
  if (box.BgmFadeInTime == 0) box.BgmFadeInTime = 1;
  box.DuplicateSFXIgnoreTime = root.attribute("DuplicateSFXIgnoreTime").as_float(box.DuplicateSFXIgnoreTime);
  for (const pugi::xml_node sound : root.children("sound")) {
    // A missing id reads as 0 and a missing clip as an empty text, which the lookups treat as no
    // sound.
    box.AudioClipDictionary.Set(static_cast<SoundType>(sound.attribute("id").as_int()),
                                sound.attribute("clip").as_string());
  }
  return box;
}

void SoundManager::Initialize() {
  m_soundBox = SoundBox::Load();
  m_bgmSource.SetLoop(true);
  LoadVolumes();
}

engine::Clip SoundManager::FindClip(const std::string& folder, SoundType soundType) const {
  const std::string* clip = m_soundBox.AudioClipDictionary.Find(soundType);
  return clip && !clip->empty() ? engine::FindClip(folder + '/' + *clip) : nullptr;
}

engine::Clip SoundManager::GetAudioClip(SoundType soundType) const { return FindClip(SFXFolder(), soundType); }

// Applies one change to the main source and all registered ones. Entries whose source is gone are
// skipped.
template <class F>
void SoundManager::ForAllMusic(F&& f) {
  f(m_bgmSource);
  for (const auto& source : m_otherBGMSources) {
    if (source) f(*source);
  }
}

// --- Music

bool SoundManager::PlayBGM(SoundType soundType, bool fadeIn, bool isLoop) {
  return PlayBGM(FindClip(BGMFolder(), soundType), fadeIn, isLoop);
}

// Returns true only when the clip was started. The same clip is not restarted while it plays, and
// then the new isLoop has no effect either.
bool SoundManager::PlayBGM(const engine::Clip& clip, bool /*fadeIn*/, bool isLoop) {
  if (!clip || (clip == m_bgmSource.GetClip() && m_bgmSource.IsPlaying())) return false;
  m_bgmSource.SetClip(clip);
  m_bgmSource.SetLoop(isLoop);
  m_bgmSource.Play();
  return true;
}

void SoundManager::PauseBGM(bool pause) {
  ForAllMusic([pause](engine::AudioSource& source) { pause ? source.Pause() : source.Unpause(); });
}

bool SoundManager::IsPlayingBGM(SoundType bgmType) const {
  const engine::Clip clip = FindClip(BGMFolder(), bgmType);
  return IsBGMOn() && clip && clip == m_bgmSource.GetClip() && m_bgmSource.IsPlaying();
}

// --- Effects

void SoundManager::PlayFX(SoundType soundType, bool playAnyway, float overrideIgnoreTime) {
  PlayOn(m_fxSource, soundType, playAnyway, overrideIgnoreTime);
}

void SoundManager::PlayBattleFX(SoundType soundType, bool playAnyway, float overrideIgnoreTime) {
  PlayOn(m_battleFxSource, soundType, playAnyway, overrideIgnoreTime);
}

// There are three cases. Without playAnyway the box's ignore time applies, whatever the override
// says. With it and an override of 0.2, repeats within 0.2 seconds are dropped. With it and a
// negative override the effect always plays, and its time is not recorded.
void SoundManager::PlayOn(engine::AudioSource& source, SoundType soundType, bool playAnyway, float overrideIgnoreTime) {
  const std::string* clip = m_soundBox.AudioClipDictionary.Find(soundType);
  if (!clip || clip->empty()) return;
  const bool isUnchecked = playAnyway && overrideIgnoreTime < 0;
  if (!isUnchecked && !CanPlay(soundType, playAnyway ? overrideIgnoreTime : -1)) return;
  source.PlayOneShot(GetAudioClip(soundType));
}

// A bare clip has no sound type, so repeats are not checked here.
void SoundManager::PlayFX(const engine::Clip& clip, bool isBattleFX) {
  (isBattleFX ? m_battleFxSource : m_fxSource).PlayOneShot(clip);
}

// Answers and records in one step, so call it only when the sound will be played. With an ignore
// time of 0.1 seconds, a sound played at 5.00 is refused at 5.05 and allowed at 5.12; the refusal
// does not extend the wait.
bool SoundManager::CanPlay(SoundType soundType, float overrideIgnoreTime) {
  const float seconds = overrideIgnoreTime >= 0 ? overrideIgnoreTime : m_soundBox.DuplicateSFXIgnoreTime;
  const TimeSpan rest{static_cast<std::int64_t>(seconds * static_cast<double>(TimeSpan::kTicksPerSecond))};
  // A monotonic clock, so that changing the device's time neither blocks nor frees a sound.
  const TimeSpan now = Clock::Monotonic();
  const TimeSpan* last = m_recentSoundPlayTimeDict.Find(soundType);
  if (last && now < *last + rest) return false;
  m_recentSoundPlayTimeDict.Set(soundType, now);
  return true;
}

// --- Volumes

void SoundManager::ChangeBGMVolume(float volume) {
  ForAllMusic([volume](engine::AudioSource& source) { source.SetVolume(volume); });
}

void SoundManager::ChangeFXVolume(float volume) {
  m_fxSource.SetVolume(volume);
  m_battleFxSource.SetVolume(volume);
}

// The Change functions affect only the sources; without this call a new volume is lost at the next
// start.
void SoundManager::SaveVolumes() const {
  engine::Prefs().SetFloat(kBGMVolume, BGMVolume());
  engine::Prefs().SetFloat(kFXVolume, FXVolume());
}

// Full volume, 1, applies when nothing was saved.
void SoundManager::LoadVolumes() {
  ChangeBGMVolume(engine::Prefs().GetFloat(kBGMVolume, 1));
  ChangeFXVolume(engine::Prefs().GetFloat(kFXVolume, 1));
}

// Muting leaves the volume alone, so the old level is back when the music is turned on.
void SoundManager::SetBGM(bool listen) {
  ForAllMusic([listen](engine::AudioSource& source) { source.SetMuted(!listen); });
}

void SoundManager::SetFX(bool listen) {
  m_fxSource.SetMuted(!listen);
  m_battleFxSource.SetMuted(!listen);
}

void SoundManager::RegisterBGMSource(engine::AudioSource& source) {
  // Removing it first keeps a source from being listed twice.
  UnregisterBGMSource(source);
  m_otherBGMSources.push_back(source);
  source.SetVolume(m_bgmSource.Volume());
  source.SetMuted(m_bgmSource.IsMuted());
}

void SoundManager::UnregisterBGMSource(const engine::AudioSource& source) {
  // Also clears out entries whose source no longer exists.
  std::erase_if(m_otherBGMSources, [&source](const auto& known) { return !known || known.Get() == &source; });
}

}  // namespace game
