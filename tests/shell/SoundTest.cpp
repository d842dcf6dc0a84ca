/*
 * Drives the sound manager on a clock that the tests move by hand, and checks what may sound, what
 * is held back and what the options do to music. The fixture makes a new manager for each test,
 * and Pass moves the time between two requests. CanPlay is more than a question: when it answers
 * true, it also notes the moment, from which the rest of that sound is counted. The last test uses
 * this to find out what a tap has played.
 */
#include "core/Clock.h"
#include "engine/Person.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"
#include "gamedata/Data.h"
#include "gamedata/tables/SkillData.h"
#include "gtest/gtest.h"
#include "shell/SoundManager.h"
#include "shell/TextLoaders.h"
#include "support/EngineTest.h"

using namespace game;

namespace {

constexpr auto kTap = SoundType::sfx_UI_button_onclick_true;

class SoundTest : public ::testing::Test {
 protected:
  // Members are built before this body and destroyed after that of the destructor, so the manager
  // lives entirely within the time that m_person holds the clock.
  SoundTest() { SoundManager::Create(); }
  ~SoundTest() override { SoundManager::Destroy(); }
  static void Pass(int milliseconds) { Clock::Advance({milliseconds * (TimeSpan::kTicksPerSecond / 1000)}); }
  SoundManager& Sounds() { return *SoundManager::Instance(); }

  engine::Person m_person;  // holds the clock
};

TEST_F(SoundTest, TheSameSoundRestsForAMoment) {
  struct Request {
    int After;  // milliseconds since the one before
    bool IsPlayed;
  };
  // Only a true answer starts the rest anew: 150 ms after the first is too soon, 150 + 60 = 210 is
  // enough; then 90 is too soon and 90 + 110 = 200 is enough.
  for (const auto [after, isPlayed] : {Request{0, true}, {150, false}, {60, true}, {90, false}, {110, true}}) {
    Pass(after);
    EXPECT_EQ(Sounds().CanPlay(kTap), isPlayed) << after;
  }
  EXPECT_TRUE(Sounds().CanPlay(SoundType::sfx_UI_popup_open));  // another one
  Pass(500);
  // The second argument is a rest of its own in seconds, and just half a second has passed.
  EXPECT_FALSE(Sounds().CanPlay(kTap, 1));
  // Whoever plays in any case leaves no trace.
  Sounds().PlayFX(kTap, true);
  EXPECT_TRUE(Sounds().CanPlay(kTap));
}

TEST_F(SoundTest, MusicThatPlaysGoesOn) {
  EXPECT_TRUE(Sounds().PlayBGM(SoundType::bgm_main));
  Pass(2000);
  // The answer tells whether a track was started, so false is no failure here: the same track is
  // running.
  EXPECT_FALSE(Sounds().PlayBGM(SoundType::bgm_main));
  EXPECT_TRUE(Sounds().IsPlayingBGM(SoundType::bgm_main));
  EXPECT_FALSE(Sounds().IsPlayingBGM(SoundType::bgm_shop));
  EXPECT_TRUE(Sounds().PlayBGM(SoundType::bgm_shop, false, false));
  Pass(120'000);
  EXPECT_FALSE(Sounds().IsPlayingBGM(SoundType::bgm_shop));  // played once
  // A track that has ended may start again, unlike one that still runs.
  EXPECT_TRUE(Sounds().PlayBGM(SoundType::bgm_shop));
  EXPECT_FALSE(Sounds().PlayBGM(static_cast<SoundType>(999)));
  EXPECT_FALSE(Sounds().PlayBGM(SoundType::None));
}

TEST_F(SoundTest, SilentMusicRunsOn) {
  Sounds().PlayBGM(SoundType::bgm_main);
  for (const bool byVolume : {true, false}) {
    byVolume ? Sounds().ChangeBGMVolume(0) : Sounds().SetBGM(false);
    // Silence by either way does not stop the track. IsPlayingBGM answers false because nothing is
    // heard, PlayBGM because the track still runs, and it is heard again without a new PlayBGM.
    EXPECT_FALSE(Sounds().IsBGMOn());
    EXPECT_FALSE(Sounds().IsPlayingBGM(SoundType::bgm_main));
    EXPECT_FALSE(Sounds().PlayBGM(SoundType::bgm_main));  // it runs already
    byVolume ? Sounds().ChangeBGMVolume(1) : Sounds().SetBGM(true);
    EXPECT_TRUE(Sounds().IsPlayingBGM(SoundType::bgm_main));
  }
  EXPECT_TRUE(Sounds().IsFXOn());
  Sounds().SetFX(false);
  EXPECT_FALSE(Sounds().IsFXOn());
}

TEST_F(SoundTest, MusicOfASceneFollowsTheOptions) {
  Sounds().ChangeBGMVolume(0.5f);
  Sounds().SetBGM(false);
  // The source comes after the options were set, so registering it has to apply them.
  engine::AudioSource brook("BGM");
  Sounds().RegisterBGMSource(brook);
  // Registering twice counts as once: a single Unregister below is enough to leave the source at
  // 0.5.
  Sounds().RegisterBGMSource(brook);
  EXPECT_TRUE(brook.IsMuted());
  EXPECT_EQ(brook.Volume(), 0.5f);
  Sounds().SetBGM(true);
  EXPECT_FALSE(brook.IsMuted());
  Sounds().UnregisterBGMSource(brook);
  Sounds().ChangeBGMVolume(1);
  EXPECT_EQ(brook.Volume(), 0.5f);
}

TEST_F(SoundTest, EverySoundWithANumberHasItsClip) {
  const SoundBox box = SoundBox::Load();
  for (const auto& [type, clip] : box.AudioClipDictionary) {
    // The folder follows from the place in the enumeration, so music has to stay between these two
    // members.
    const std::string& folder =
        type >= SoundType::bgm_main && type <= SoundType::bgm_white_noize_shop ? box.BGM_DIR : box.SFX_DIR;
    EXPECT_TRUE(engine::FindClip(folder + '/' + clip)) << clip;
  }
  // Without a lower bound an empty dictionary would pass the loop above.
  EXPECT_GE(box.AudioClipDictionary.Size(), 60u);

  TextResourcesLoader texts;
  LogicDataManager::Create().LoadLogicData(texts);
  for (const auto& [id, skill] : Data().SkillDataStorage()->SkillDataDict()) {
    // A skill with 0 has no sound.
    EXPECT_TRUE(skill.SFXIndex == 0 || Sounds().GetAudioClip(static_cast<SoundType>(skill.SFXIndex))) << id;
  }
  LogicDataManager::Destroy();
}

TEST_F(SoundTest, VolumesAreRemembered) {
  const TempFolder device;
  engine::SetDataFolder(device.Path());
  engine::ReopenPrefs();
  engine::Prefs().SetFloat(SoundManager::kBGMVolume, 0);
  engine::Prefs().SetFloat(SoundManager::kFXVolume, 0.4f);
  // The manager of the fixture was made before these volumes were stored; a new one has to read
  // them.
  SoundManager::Destroy();
  SoundManager::Create();
  EXPECT_FALSE(Sounds().IsBGMOn());
  EXPECT_TRUE(Sounds().IsFXOn());
  engine::ReopenPrefs();
}

TEST_F(SoundTest, AButtonSoundsWhenItIsPressed) {
  TempFolder folder;
  // The stream is a temporary and closes at the end of the statement, so the file is complete
  // before it is loaded.
  std::ofstream(folder.Path() / "TestSounds.xml")
      << R"(<node fill="parent"><button size="100 100" sound="5"/><toggle pos="0 200" size="100 100" sound="32" sound-off="4"/></node>)";
  engine::AddBlueprintFolder(folder.Path());
  engine::AnyBlueprint::Load("TestSounds").Build(engine::Frames().Root());
  m_person.NextFrame();
  // What was just heard may not be heard again yet.
  const auto isHeard = [this](SoundType type) { return !Sounds().CanPlay(type); };
  m_person.TapAt({0, 0});
  EXPECT_TRUE(isHeard(kTap));
  // The first tap turns the toggle on and plays sound 32, the second turns it off and plays 4.
  m_person.TapAt({0, 200});
  EXPECT_TRUE(isHeard(SoundType::sfx_UI_toggle_onoff));
  m_person.TapAt({0, 200});
  EXPECT_TRUE(isHeard(SoundType::sfx_UI_button_onclick_false));
}

}  // namespace
