/*
 * Scripts what the phone answers, builds a self-test page on the frame root and reads its labels,
 * its picture and the clipboard to see what the bridge brought back. Pictures and answers have to
 * be in place before the page is built, because just one frame passes before the labels are read.
 */
#include "app/services/ServicesTest.h"
#include "engine/FrameLoop.h"
#include "engine/controls/Image.h"
#include "engine/look/Blueprint.h"
#include "shell/phone/DeviceBridge.h"

using namespace game;

namespace {

class Bridge : public ServicesTest {
 protected:
  // The page replaces the one before.
  void RunSelfTest() {
    // The handle is weak and still empty on the first run. Later runs remove the old page, or its
    // labels could be found in place of the new ones.
    if (m_page) m_page->Destroy();
    m_page = engine::AnyBlueprint::Load("GalleryBridge").Build(engine::Frames().Root());
    person->NextFrame();
  }
  std::string FileWith(const std::string& name, const std::string& content) {
    Publish(name, content);
    return files.Path() / name;
  }

 private:
  engine::Weak<engine::Node> m_page;
};

TEST_F(Bridge, TheSelfTestShowsTheCountriesAndThePickedPicture) {
  const auto photo = files.Path() / "photo.png";
  Script("country.sim", "kr");
  Script("pick-image", photo);
  Start();
  person->Wait(0.6f);
  person->Shot(photo);
  RunSelfTest();
  Look("bridge");
  EXPECT_EQ(engine::Clipboard(), "please save text");
  EXPECT_EQ(TextOf("m_simCountry"), "kr");
  EXPECT_EQ(TextOf("m_networkCountry"), "None");
  const engine::Vec2 size{750, 1334};
  EXPECT_EQ(person->Find("RawImage").Get<engine::Image>()->GetPicture()->NaturalSize(), size);
  EXPECT_EQ(DeviceBridge::LoadImageFromFile(photo)->NaturalSize(), size);
}

TEST_F(Bridge, WhatIsNoPngOrJpegIsAFailedPick) {
  const std::string otherFormat = FileWith("dot.ppm", "P3 1 1 255 0 0 0\n");
  // The engine itself can read this picture, so its "invalid" below comes from the bridge's
  // narrower choice of formats and not from a broken file.
  ASSERT_TRUE(engine::ReadPicture(*engine::ReadFile(otherFormat)));
  // Pairs the scripted answer with the expected code. The file cut.png holds just the eight
  // signature bytes of a PNG: it looks right at its start and still yields no picture.
  const std::pair<std::string, std::string> cases[] = {{"", ""},
                                                       {"failed:17", "17"},
                                                       {files.Path() / "missing.png", "unreadable"},
                                                       {FileWith("cut.png", "\x89PNG\r\n\x1A\n"), "invalid"},
                                                       {otherFormat, "invalid"}};
  Start();
  for (const auto& [pick, code] : cases) {
    Script("pick-image", pick);
    RunSelfTest();
    EXPECT_EQ(TextOf("m_pick"), "Failed with the code \"" + code + "\"");
    EXPECT_FALSE(DeviceBridge::LoadImageFromFile(pick));
  }
}

}  // namespace
