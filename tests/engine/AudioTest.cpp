#include "engine/Audio.h"

#include "Table.h"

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
  m_source.SetMuted(true);
  m_source.SetVolume(0);
  EXPECT_TRUE(m_source.IsPlaying());
  person.Wait(0.3f);
  m_source.Pause();
  EXPECT_FALSE(m_source.IsPlaying());
  person.Wait(1);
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

}  // namespace
