#include "engine/Audio.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <filesystem>
#include <future>
#include <unordered_map>

#include "core/Clock.h"
#include "core/Log.h"
#include "engine/base/Files.h"
#include "engine/base/Resources.h"
#include "engine/look/Attributes.h"
#include "engine/look/Blueprint.h"

namespace engine {
namespace {

const RegisterElement<AudioSource> kAudio("audio");

constexpr int kFrequency = 44100;
constexpr int kOutputs = 2;

}  // namespace

class AudioClip {
 public:
  explicit AudioClip(Mix_Chunk* sound) : m_sound(sound) {}
  AudioClip(const AudioClip&) = delete;
  AudioClip& operator=(const AudioClip&) = delete;
  ~AudioClip() { Mix_FreeChunk(m_sound); }

  Mix_Chunk* Sound() const { return m_sound; }
  game::TimeSpan Length() const {
    constexpr std::int64_t kBytesPerSecond = std::int64_t{kFrequency} * kOutputs * 2;
    return {static_cast<std::int64_t>(m_sound->alen) * game::TimeSpan::kTicksPerSecond / kBytesPerSecond};
  }

 private:
  Mix_Chunk* m_sound;
};

// The channels of the sound card and who plays on them.
class Mixer {
 public:
  static Mixer& Get() {
    static Mixer* const mixer = new Mixer;  // sources may stop after the program's last line
    return *mixer;
  }

  bool IsOpen() const { return m_open; }

  void Play(const AudioSource& source, const Clip& clip, bool loops) {
    const int channel = Mix_GroupAvailable(-1);
    if (channel < 0 || !clip) return;  // so much noise that nobody will miss it
    m_players[static_cast<std::size_t>(channel)] = {&source, clip};
    Mix_Volume(channel, VolumeOf(source));
    Mix_PlayChannel(channel, clip->Sound(), loops ? -1 : 0);
  }
  template <class F>
  void ForEach(const AudioSource& source, F&& f) {
    for (int channel = 0; channel < kChannels; ++channel) {
      if (m_players[static_cast<std::size_t>(channel)].Source == &source) f(channel);
    }
  }
  void Stop(const AudioSource& source) {
    ForEach(source, [this](int channel) {
      Mix_HaltChannel(channel);
      m_players[static_cast<std::size_t>(channel)] = {};
    });
  }
  void ShowVolume(const AudioSource& source) {
    ForEach(source, [&](int channel) { Mix_Volume(channel, VolumeOf(source)); });
  }
  void SetLevel(std::string_view group, float decibels) {
    m_gains[std::string(group)] = std::pow(10.0f, decibels / 20);
    for (const Player& player : m_players) {
      if (player.Source) ShowVolume(*player.Source);
    }
  }

 private:
  static constexpr int kChannels = 32;
  struct Player {
    const AudioSource* Source = nullptr;
    Clip Playing;
  };

  Mixer() {
    Mix_Init(MIX_INIT_OGG);  // what reads music must be there before several threads ask for it
    m_open = Mix_OpenAudio(kFrequency, AUDIO_S16SYS, kOutputs, 1024) == 0;
    if (!m_open) {
      game::LogInfo("No sound card: the game is silent");
      SDL_QuitSubSystem(SDL_INIT_AUDIO);
      SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
      m_open = Mix_OpenAudio(kFrequency, AUDIO_S16SYS, kOutputs, 1024) == 0;
    }
    Mix_AllocateChannels(kChannels);
  }
  int VolumeOf(const AudioSource& source) const {
    const auto gain = m_gains.find(source.m_group);
    const float volume = source.m_muted ? 0 : source.m_volume * (gain == m_gains.end() ? 1 : gain->second);
    return static_cast<int>(std::lround(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME));
  }

  bool m_open = false;
  std::array<Player, kChannels> m_players;
  std::unordered_map<std::string, float> m_gains;
};

void SetMixerLevel(std::string_view group, float decibels) { Mixer::Get().SetLevel(group, decibels); }

Clip ReadClip(std::string_view bytes) {
  if (!Mixer::Get().IsOpen()) return nullptr;
  Mix_Chunk* sound = Mix_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1);
  return sound ? std::make_shared<AudioClip>(sound) : nullptr;
}

namespace {

using Reading = std::shared_future<Clip>;

Clip ReadFileOf(const std::filesystem::path& file) {
  const Clip clip = ReadClip(TryReadFile(file).value_or(""));
  if (!clip) game::LogWarning("Not a sound: " + file.string());
  return clip;
}

// Each path that was ever asked for; not valid where there is no file.
const Reading& ReadingOf(std::string_view path, std::launch when) {
  static std::unordered_map<std::string, Reading> known;
  const auto [entry, isNew] = known.try_emplace(std::string(path));
  if (!isNew) return entry->second;
  const auto file = Resources::Find(path, {".ogg", ".wav"});
  if (file) {
    entry->second = std::async(when, ReadFileOf, *file);
  } else {
    game::LogWarning("No sound: " + std::string(path));
  }
  return entry->second;
}

}  // namespace

Clip FindClip(std::string_view path) {
  const Reading& reading = ReadingOf(path, std::launch::deferred);
  return reading.valid() ? reading.get() : nullptr;
}

void PrepareClip(std::string_view path) {
  if (Mixer::Get().IsOpen()) ReadingOf(path, std::launch::async);
}

// --- A source. Whether it plays goes by the game's clock, so it does not depend on a sound card.

AudioSource::~AudioSource() { Stop(); }

void AudioSource::Read(Attributes& in) {
  in("group", m_group)("loop", m_loops)("volume", m_volume)("plays", m_playsOnShow);
  if (in.Has("clip")) m_clip = FindClip(in.Text("clip"));
}

void AudioSource::OnShow(bool) {
  if (m_playsOnShow) Play();
}

void AudioSource::SetClip(Clip clip) {
  if (m_clip == clip) return;
  Stop();
  m_clip = std::move(clip);
}

void AudioSource::SetVolume(float volume) {
  m_volume = std::clamp(volume, 0.0f, 1.0f);
  Mixer::Get().ShowVolume(*this);
}

void AudioSource::SetMuted(bool muted) {
  m_muted = muted;
  Mixer::Get().ShowVolume(*this);
}

void AudioSource::Play() {
  Stop();
  if (!m_clip) return;
  m_playing = true;
  m_startedAt = game::Clock::Monotonic();
  Mixer::Get().Play(*this, m_clip, m_loops);
}

void AudioSource::Stop() {
  m_playing = false;
  m_paused = false;
  Mixer::Get().Stop(*this);
}

void AudioSource::Pause() {
  if (m_paused) return;
  m_paused = true;
  m_pausedAt = game::Clock::Monotonic();
  Mixer::Get().ForEach(*this, [](int channel) { Mix_Pause(channel); });
}

void AudioSource::Unpause() {
  if (!m_paused) return;
  m_paused = false;
  m_startedAt = m_startedAt + (game::Clock::Monotonic() - m_pausedAt);
  Mixer::Get().ForEach(*this, [](int channel) { Mix_Resume(channel); });
}

game::TimeSpan AudioSource::Played() const { return game::Clock::Monotonic() - m_startedAt; }

bool AudioSource::IsPlaying() const { return m_playing && !m_paused && (m_loops || Played() < m_clip->Length()); }

void AudioSource::PlayOneShot(const Clip& clip) { Mixer::Get().Play(*this, clip, false); }

}  // namespace engine
