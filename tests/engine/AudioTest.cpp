/*
 * Checks when an AudioSource counts as playing, and which bytes a MusicStream delivers. The source
 * tests let time pass through person.Wait, while the stream tests call Fill directly and compare
 * the samples, so they need no playback.
 */
#include "engine/Audio.h"

#include <algorithm>
#include <chrono>
#include <thread>

#include "Table.h"
#include "core/Folders.h"
#include "engine/MusicStream.h"

using namespace engine;

namespace {

class AudioTest : public TableTest {
 protected:
  AudioTest() { m_source.SetClip(FindClip("sounds/chime")); }  // half a second
  AudioSource m_source;
};

TEST_F(AudioTest, ASourcePlaysAsLongAsItsClip) {
  ASSERT_TRUE(m_source.GetClip());
  EXPECT_FALSE(m_source.IsPlaying());
  m_source.Play();
  // Muting and volume 0 change what is heard, not whether the source counts as playing.
  m_source.SetMuted(true);
  m_source.SetVolume(0);
  EXPECT_TRUE(m_source.IsPlaying());
  person.Wait(0.3f);
  m_source.Pause();
  EXPECT_FALSE(m_source.IsPlaying());
  person.Wait(1);
  // The second spent in pause does not count: 0.3 s before it and 0.3 s after it make 0.6 s, more
  // than the clip's half second.
  m_source.Unpause();
  EXPECT_TRUE(m_source.IsPlaying());
  person.Wait(0.3f);
  EXPECT_FALSE(m_source.IsPlaying());
}

TEST_F(AudioTest, ALoopEndsWhenItIsStopped) {
  m_source.SetLoop(true);
  m_source.Play();
  person.Wait(5);
  EXPECT_TRUE(m_source.IsPlaying());
  m_source.PlayOneShot(FindClip("sounds/chime"));
  m_source.Stop();
  EXPECT_FALSE(m_source.IsPlaying());
  EXPECT_FALSE(FindClip("sounds/nothing"));
  m_source.PlayOneShot(nullptr);
}

// The sound card's thread decodes meanwhile, so a stream that is freed too early shows here under a memory checker.
TEST_F(AudioTest, MusicCanBeChangedAndDroppedWhileItIsDecoded) {
  const Clip pieces[] = {FindClip("sounds/bgm/main"), FindClip("sounds/bgm/battle")};
  ASSERT_TRUE(pieces[0] && pieces[1]);
  for (int round = 0; round < 40; ++round) {
    AudioSource music("BGM");
    for (const Clip& piece : pieces) {
      music.SetClip(piece);
      music.Play();
      music.PlayOneShot(m_source.GetClip());
      std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
    // Even rounds destroy the source while it is paused, odd ones while it plays.
    if (round % 2 == 0) music.Pause();
  }
  m_source.SetClip(pieces[0]);
  m_source.Play();
  person.Wait(10);
  EXPECT_TRUE(m_source.IsPlaying());
}

// The next so many bytes of it.
std::vector<std::byte> Hear(MusicStream& music, std::size_t size) {
  // Filled with ones first, so zeros in the result were written by Fill and are not left over from
  // the buffer.
  std::vector<std::byte> samples(size, std::byte{1});
  music.Fill(samples);
  return samples;
}

bool IsSilent(const std::vector<std::byte>& samples) {
  return std::ranges::all_of(samples, [](std::byte one) { return one == std::byte{0}; });
}

TEST(MusicStream, BeginsAgainWithoutAGapOrFallsSilent) {
  const auto file = game::ProjectPath("content/sounds/sfx/victory.ogg");
  const auto frames = std::lround(44100.0 * static_cast<double>(MusicStream::LengthOf(file).value().Ticks) /
                                  game::TimeSpan::kTicksPerSecond);
  // Four bytes a frame: two channels of two bytes, so one second is 176400 bytes.
  const std::size_t whole = static_cast<std::size_t>(frames) * 4;
  MusicStream once(file, false, 44100, 2);
  MusicStream loop(file, true, 44100, 2);
  const auto piece = Hear(once, whole);
  EXPECT_FALSE(IsSilent(piece));
  EXPECT_TRUE(IsSilent(Hear(once, whole)));
  EXPECT_TRUE(Hear(loop, whole) == piece);
  // The second pass equals the first byte by byte; a gap of a single frame would shift it all.
  EXPECT_TRUE(Hear(loop, whole) == piece);
}

TEST(MusicStream, OfAnotherKindOfFileIsSilent) {
  const auto file = game::ProjectPath("content/sounds/chime.wav");
  EXPECT_FALSE(MusicStream::LengthOf(file));
  // Even with looping on, a file without a readable length must fill the buffer with zeros and
  // return.
  MusicStream music(file, true, 44100, 2);
  EXPECT_TRUE(IsSilent(Hear(music, 4096)));
}

}  // namespace
