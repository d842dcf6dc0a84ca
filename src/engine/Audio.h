#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "core/DateTime.h"
#include "engine/Component.h"

namespace engine {

class AudioClip;
using Clip = std::shared_ptr<const AudioClip>;

// The file content/PATH.ogg or .wav, kept for the next time. Empty when there is none. An .ogg of more than ten seconds
// is music: it is decoded in the background while it plays, and nothing of it is kept.
Clip FindClip(std::string_view path);
// The content of a sound file, from a bundle for example. Empty when it cannot be read.
Clip ReadClip(std::string_view bytes);

// Sets the level that all sources of a group share: 0 dB is as loud as they are, -20 dB a tenth of that.
void SetMixerLevel(std::string_view group, float decibels);

// Plays one clip, and short ones over it. Without a sound card everything runs the same, in silence. It needs no node,
// but it can sit on one: <audio clip="sounds/bgm/main" loop="true" group="BGM" plays="true"/>.
class AudioSource : public Component {
 public:
  explicit AudioSource(std::string_view group = "FX") : m_group(group) {}
  ~AudioSource() override;
  void Read(Attributes& in) override;
  void OnShow(bool first) override;
  void OnHide() override { Stop(); }

  void SetClip(Clip clip);  // stops the clip before
  const Clip& GetClip() const { return m_clip; }
  void SetLoop(bool loop) { m_loops = loop; }  // takes effect with the next Play()
  float Volume() const { return m_volume; }
  void SetVolume(float volume);  // 0 to 1
  bool IsMuted() const { return m_muted; }
  void SetMuted(bool muted);

  void Play();  // from the beginning
  void Stop();
  void Pause();
  void Unpause();
  // True for a muted source too, but not for a paused one.
  bool IsPlaying() const;
  // Plays the clip on top of whatever plays, as loud as the source is now.
  void PlayOneShot(const Clip& clip);

 private:
  friend class Mixer;
  game::TimeSpan Played() const;

  std::string m_group;
  Clip m_clip;
  bool m_loops = false;
  bool m_playsOnShow = false;
  float m_volume = 1;
  bool m_muted = false;
  bool m_playing = false;
  bool m_paused = false;
  game::TimeSpan m_startedAt;  // each pause moves it on
  game::TimeSpan m_pausedAt;
};

}  // namespace engine
