#pragma once

#include <string>

#include "core/DateTime.h"
#include "core/List.h"
#include "core/OrderedMap.h"
#include "core/Singleton.h"
#include "engine/Audio.h"
#include "engine/Weak.h"
#include "shell/SoundType.h"

namespace game {

// Levels of the battle's sounds in decibels.
enum class SoundVolumeStandard : std::int32_t { Normal = 0, BattleFXVolume = 0, Half = -15, AutoBattleFXVolume = -20 };

// Which clip belongs to which sound: content/sounds/SoundBox.xml.
struct SoundBox {
  std::string BGM_DIR = "Sounds/BGM";
  std::string SFX_DIR = "Sounds/SFX";
  float BgmFadeInTime = 1;
  // Seconds for which the same sound is not played again, so that rapid taps and repeated events do not add up.
  float DuplicateSFXIgnoreTime = 0.2f;
  OrderedMap<SoundType, std::string> AudioClipDictionary;

  static SoundBox Load();
};

// Plays music, the sounds of the screens and those of the battle.
//
//   SoundManager::Instance()->PlayFX(SoundType::sfx_UI_popup_open);
//
// A sound without a clip is skipped. Blueprints play sounds without code: see SoundPlayer.h.
class SoundManager : public TMonoSingleton<SoundManager> {
 public:
  static constexpr const char* kBGMVolume = "BGMVolume";
  static constexpr const char* kFXVolume = "FXVolume";

  const std::string& BGMFolder() const { return m_soundBox.BGM_DIR; }
  const std::string& SFXFolder() const { return m_soundBox.SFX_DIR; }

  // --- Music. A clip that plays already goes on: false.
  bool PlayBGM(SoundType soundType, bool fadeIn = false, bool isLoop = true);
  bool PlayBGM(const engine::Clip& clip, bool fadeIn = false, bool isLoop = true);
  void StopBGM() { m_bgmSource.Stop(); }
  void PauseBGM(bool pause);
  bool IsPlayingBGM(SoundType bgmType) const;

  // --- Effects. The same sound is held back for DuplicateSFXIgnoreTime. With playAnyway it is not, or only for the
  // seconds of overrideIgnoreTime.
  void PlayFX(SoundType soundType, bool playAnyway = false, float overrideIgnoreTime = -1);
  void PlayBattleFX(SoundType soundType, bool playAnyway = false, float overrideIgnoreTime = -1);
  void PlayFX(const engine::Clip& clip, bool isBattleFX);
  bool CanPlay(SoundType soundType, float overrideIgnoreTime = -1);
  void PauseBattleFX() { m_battleFxSource.Pause(); }
  void UnPauseBattleFX() { m_battleFxSource.Unpause(); }
  engine::Clip GetAudioClip(SoundType soundType) const;

  // --- Volumes from 0 to 1, and the switches of the options.
  void ChangeBGMVolume(float volume);
  void ChangeFXVolume(float volume);
  float BGMVolume() const { return m_bgmSource.Volume(); }
  float FXVolume() const { return m_fxSource.Volume(); }
  // Stores both volumes for the next start, without flushing the preferences.
  void SaveVolumes() const;
  void LoadVolumes();
  void ChangeBattleFXVolume(SoundVolumeStandard level) { ChangeBattleFXVolume(static_cast<float>(level)); }
  void ChangeBattleFXVolume(float decibels) { engine::SetMixerLevel("BattleFX", decibels); }
  void SetBGM(bool listen);
  void SetFX(bool listen);
  bool IsBGMOn() const { return IsHeard(m_bgmSource); }
  bool IsFXOn() const { return IsHeard(m_fxSource); }

  // Music of a scene's own, which follows the volume, the switch and the pause of the music.
  void RegisterBGMSource(engine::AudioSource& source);
  void UnregisterBGMSource(const engine::AudioSource& source);

 protected:
  void Initialize() override;

 private:
  static bool IsHeard(const engine::AudioSource& source) { return !source.IsMuted() && source.Volume() > 0; }
  engine::Clip FindClip(const std::string& folder, SoundType soundType) const;
  void PlayOn(engine::AudioSource& source, SoundType soundType, bool playAnyway, float overrideIgnoreTime);
  template <class F>
  void ForAllMusic(F&& f);

  SoundBox m_soundBox;
  engine::AudioSource m_bgmSource{"BGM"};
  engine::AudioSource m_fxSource{"FX"};
  engine::AudioSource m_battleFxSource{"BattleFX"};
  OrderedMap<SoundType, TimeSpan> m_recentSoundPlayTimeDict;
  List<engine::Weak<engine::AudioSource>> m_otherBGMSources;
};

}  // namespace game
