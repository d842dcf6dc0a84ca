/*
 * Loads sounds and plays them through SDL_mixer. FindClip() decodes short files at once and leaves
 * long ones to be streamed; an AudioSource hands its clip to the one Mixer, which gives it a free
 * channel and remembers which source holds it. Volume, pause and stop then reach the card by
 * looking up the channels of that source. The source itself keeps time by the game's clock, so its
 * answers stay the same when no channel was free or there is no card.
 */
#include "engine/Audio.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <filesystem>
#include <unordered_map>

#include "core/Clock.h"
#include "core/Log.h"
#include "engine/MusicStream.h"
#include "engine/base/Files.h"
#include "engine/base/ResourceManager.h"
#include "engine/base/Resources.h"
#include "engine/look/Attributes.h"
#include "engine/look/Blueprint.h"

namespace engine {
namespace {

const RegisterElement<AudioSource> kAudio("audio");

// The card is opened with this format, LengthOf() counts bytes by it and MusicStream is told to
// deliver it, so all of them have to change together.
constexpr int kFrequency = 44100;
constexpr int kOutputs = 2;
constexpr game::TimeSpan kLongestSound{10 * game::TimeSpan::kTicksPerSecond};

}  // namespace

// Either a short sound, which is decoded when it is read, or music, which is decoded while it plays.
class AudioClip {
 public:
  // Takes over the chunk, which must not be null, and frees it in the destructor.
  explicit AudioClip(Mix_Chunk* sound) : m_sound(sound), m_length(LengthOf(*sound)) {}
  AudioClip(std::filesystem::path music, game::TimeSpan length) : m_music(std::move(music)), m_length(length) {}
  AudioClip(const AudioClip&) = delete;
  AudioClip& operator=(const AudioClip&) = delete;
  // For music the chunk is null, which Mix_FreeChunk() ignores.
  ~AudioClip() { Mix_FreeChunk(m_sound); }

  bool IsMusic() const { return !m_sound; }
  Mix_Chunk* Sound() const { return m_sound; }
  const std::filesystem::path& MusicFile() const { return m_music; }
  game::TimeSpan Length() const { return m_length; }

 private:
  static game::TimeSpan LengthOf(const Mix_Chunk& sound) {
    // Two bytes a sample: 44100 * 2 * 2 = 176400 bytes a second, so 352800 bytes last 2 seconds.
    // Multiplying by the ticks before dividing keeps the fractions of a second.
    constexpr std::int64_t kBytesPerSecond = std::int64_t{kFrequency} * kOutputs * 2;
    return {static_cast<std::int64_t>(sound.alen) * game::TimeSpan::kTicksPerSecond / kBytesPerSecond};
  }

  Mix_Chunk* m_sound = nullptr;
  std::filesystem::path m_music;
  game::TimeSpan m_length;
};

// Knows which source plays on which channel of the sound card.
class Mixer {
 public:
  static Mixer& Get() {
    static Mixer* const mixer = new Mixer;  // sources may stop after the program's last line
    return *mixer;
  }

  bool IsOpen() const { return m_open; }

  void Play(const AudioSource& source, const Clip& clip, bool loops) {
    const int channel = Mix_GroupAvailable(-1);
    if (channel < 0 || !clip) return;  // all channels are busy: in so much noise nobody misses one sound
    // The entry stays after a short sound has ended, until the channel is used again or the source
    // stops. Since the destructor of a source stops it, no entry points to a source that is gone.
    m_players[static_cast<std::size_t>(channel)] = {&source, clip, nullptr};
    Mix_Volume(channel, VolumeOf(source));
    if (clip->IsMusic()) return PlayMusic(channel, *clip, loops);
    Mix_PlayChannel(channel, clip->Sound(), loops ? -1 : 0);
  }
  // One source can hold several channels, as PlayOneShot() adds one each time. The function may
  // clear the entry it is called for, as Stop() does.
  template <class F>
  void ForEach(const AudioSource& source, F&& f) {
    for (int channel = 0; channel < kChannels; ++channel) {
      if (m_players[static_cast<std::size_t>(channel)].Source == &source) f(channel);
    }
  }
  void Stop(const AudioSource& source) {
    ForEach(source, [this](int channel) {
      // Halting also removes the channel's effect. Only then may the entry and its MusicStream go,
      // or the sound card's thread would write from a destroyed stream.
      Mix_HaltChannel(channel);
      m_players[static_cast<std::size_t>(channel)] = {};
    });
  }
  void ShowVolume(const AudioSource& source) {
    ForEach(source, [&](int channel) { Mix_Volume(channel, VolumeOf(source)); });
  }
  void SetLevel(std::string_view group, float decibels) {
    // Kept as a factor, also for sources that start later: -20 dB gives 10 to the power of -1,
    // which is 0.1.
    m_gains[std::string(group)] = std::pow(10.0f, decibels / 20);
    for (const Player& player : m_players) {
      if (player.Source) ShowVolume(*player.Source);
    }
  }

 private:
  static constexpr int kChannels = 32;
  struct Player {
    const AudioSource* Source = nullptr;
    // Holds the clip while it plays, because freeing its chunk would cut the sound off.
    Clip Playing;
    std::unique_ptr<MusicStream> Music;
  };

  Mixer() {
    m_open = OpenCard();
    if (!m_open) {
      game::LogInfo("No sound card: the game is silent");
      // SDL reads the driver hint when its audio starts, so audio is shut down first and the next
      // OpenCard() starts it with the silent driver. The override priority wins over an
      // environment variable.
      SDL_QuitSubSystem(SDL_INIT_AUDIO);
      SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
      m_open = OpenCard();
    }
    Mix_AllocateChannels(kChannels);
  }
  // Clips and music have this format, so SDL converts it for a card that wants another.
  static bool OpenCard() { return Mix_OpenAudioDevice(kFrequency, AUDIO_S16SYS, kOutputs, 1024, nullptr, 0) == 0; }

  // SDL_mixer can stream only one piece of music at a time. So the channel loops silence until it is stopped, and an
  // effect writes the music over that, on the sound card's thread.
  void PlayMusic(int channel, const AudioClip& clip, bool loops) {
    auto& music = m_players[static_cast<std::size_t>(channel)].Music;
    music = std::make_unique<MusicStream>(clip.MusicFile(), loops, kFrequency, kOutputs);
    // SDL wants a plain function here, so the lambda captures nothing and gets the stream through
    // the last argument.
    const auto fill = [](int, void* samples, int size, void* stream) {
      static_cast<MusicStream*>(stream)->Fill({static_cast<std::byte*>(samples), static_cast<std::size_t>(size)});
    };
    // The silence repeats even for music that does not loop, so a piece that is over keeps its
    // channel until its source stops.
    Mix_PlayChannel(channel, &m_silentChunk, -1);
    Mix_RegisterEffect(channel, fill, nullptr, music.get());
  }
  int VolumeOf(const AudioSource& source) const {
    const auto gain = m_gains.find(source.m_group);
    // A group without a level counts as 1. The limit comes after the gain, so a positive level
    // cannot exceed full volume. Volume 0.5 at -20 dB gives 0.05 * 128 = 6.4, rounded to 6.
    const float volume = source.m_muted ? 0 : source.m_volume * (gain == m_gains.end() ? 1 : gain->second);
    return static_cast<int>(std::lround(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME));
  }

  bool m_open = false;
  std::array<Uint8, 4096> m_silence{};
  // Points into m_silence, so the Mixer must stay where it is. The leading 0 says that SDL_mixer
  // does not own these bytes.
  Mix_Chunk m_silentChunk{0, m_silence.data(), sizeof m_silence, MIX_MAX_VOLUME};
  std::array<Player, kChannels> m_players;
  std::unordered_map<std::string, float> m_gains;
};

void SetMixerLevel(std::string_view group, float decibels) { Mixer::Get().SetLevel(group, decibels); }

Clip ReadClip(std::string_view bytes) {
  if (!Mixer::Get().IsOpen()) return nullptr;
  // Decodes everything now, so the bytes are not needed afterwards; the 1 lets SDL_mixer close the
  // reader. Empty content gives no reader and thus no clip.
  Mix_Chunk* sound = Mix_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1);
  return sound ? std::make_shared<AudioClip>(sound) : nullptr;
}

namespace {

Clip ReadClipAt(std::string_view path) {
  const auto file = Resources::Find(path, {".ogg", ".wav"});
  if (!file) {
    game::LogWarning("No sound: " + std::string(path));
    return nullptr;
  }
  const auto length = MusicStream::LengthOf(*file);
  if (length && *length > kLongestSound) return std::make_shared<AudioClip>(*file, *length);
  // The content lives until the end of this statement, which is long enough as ReadClip() keeps
  // none of it. A file that cannot be read counts as empty and ends in the warning below.
  const Clip clip = ReadClip(TryReadFile(*file).value_or(""));
  if (!clip) game::LogWarning("Not a sound: " + file->string());
  return clip;
}

}  // namespace

Clip FindClip(std::string_view path) {
  // The function holds only a view of the path, so it must run before this call returns.
  return ResourceManager::Create().Load<AudioClip>(std::string(path), [path] { return ReadClipAt(path); });
}

// --- A source. Whether it plays goes by the game's clock, so it does not depend on a sound card.

AudioSource::~AudioSource() { Stop(); }

void AudioSource::Read(Attributes& in) {
  in("group", m_group)("loop", m_loops)("volume", m_volume)("plays", m_playsOnShow);
  if (in.Has("clip")) m_clip = FindClip(in.Text("clip"));
}

void AudioSource::OnShow(bool) {
  // Hiding stops the source, so the clip starts from its beginning each time the node is shown.
  if (m_playsOnShow) Play();
}

void AudioSource::SetClip(Clip clip) {
  // Setting the same clip again lets it play on instead of cutting it off.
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
  // Also ends the source's one-shots and a pause, so the new start counts from zero.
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
  // A second pause would overwrite m_pausedAt and count the time in between as played.
  if (m_paused) return;
  m_paused = true;
  m_pausedAt = game::Clock::Monotonic();
  Mixer::Get().ForEach(*this, [](int channel) { Mix_Pause(channel); });
}

void AudioSource::Unpause() {
  if (!m_paused) return;
  m_paused = false;
  // Started at 100 s, paused at 103 s and resumed at 110 s, the start moves to 107 s, so 3 s still
  // count as played.
  m_startedAt = m_startedAt + (game::Clock::Monotonic() - m_pausedAt);
  Mixer::Get().ForEach(*this, [](int channel) { Mix_Resume(channel); });
}

game::TimeSpan AudioSource::Played() const { return game::Clock::Monotonic() - m_startedAt; }

// Play() sets m_playing only when there is a clip, so its length can be read here. Nothing resets
// the flag when a clip runs out; the comparison of times ends it.
bool AudioSource::IsPlaying() const { return m_playing && !m_paused && (m_loops || Played() < m_clip->Length()); }

// Leaves m_playing alone, so IsPlaying() does not count one-shots.
void AudioSource::PlayOneShot(const Clip& clip) { Mixer::Get().Play(*this, clip, false); }

}  // namespace engine
