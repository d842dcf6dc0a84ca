/*
 * Follows the way from the logo to the main scene, for a new player and for one the device already
 * knows, and checks what is settled on it: country, platform, notice, version and language. The
 * tests prepare settings or the status file, start the game and read the result from the screen,
 * from the game's state or from the requests that the server recorded. Two more tests cover the
 * nickname popup, which they open themselves once the main scene is there. Settings and files have
 * to be in place before Start, because the start reads them.
 */
#include <SDL.h>

#include <algorithm>

#include "app/GameTest.h"
#include "core/Folders.h"
#include "net/client/NetworkConfig.h"
#include "net/client/Screens.h"
#include "player/ClientDataManager.h"
#include "protocol/core/Account.h"
#include "protocol/core/MessageType.h"
#include "shell/StringBagStorage.h"
#include "shell/phone/DeviceBridge.h"
#include "shell/phone/Phone.h"
#include "ui/UIManager.h"
#include "ui/messages/UIMessagePopupInPopup.h"

namespace {

TEST_F(GameTest, ANewPlayerReachesTheMainSceneAndIsKnownAtTheNextStart) {
  engine::Settings::Set("server", server.Url(""));  // as people type it, without a slash at its end
  Start();
  person->Wait(0.6f);
  Look("1-logo");
  person->WaitFor("UITermPopup", 30);
  person->Wait(0.5f);
  Look("2-terms");
  person->Tap("Read");  // is to agree, too
  Look("2-terms-read");
  EXPECT_EQ(opened, server.Url("/pages/terms.html"));
  person->Tap("I agree to the terms of service");
  AgreeToTerms();
  Look("3-platforms");
  person->Tap("Play as a guest");
  Look("4-guest");
  person->Tap(kOk);
  person->WaitFor("m_touchFirstLoginScreen");
  person->Wait(0.5f);
  Look("5-first-login");
  // The client's own version comes first, then that of the asset bundles, as in the folder
  // AssetBundle_1010.
  EXPECT_EQ(TextOf("m_versionText"), "version : 1.2.10 1010");
  person->Tap("m_touchFirstLoginScreen");
  WaitForMainScene();
  Look("6-main");

  // The data folder is the same, so the second start skips the terms and the choice of platforms
  // and shows m_touchScreen.
  Start();
  person->WaitFor("m_touchScreen", 30);
  person->Wait(0.5f);
  Look("7-second-start");
  person->Tap("m_touchScreen");
  WaitForMainScene();
}

// The network knows best where the player is, then the SIM card, then the device itself.
TEST_F(GameTest, TheCountryIsThatOfTheNetwork) {
  struct Case {
    const char* Network;
    const char* Sim;
    std::string Country;
  };
  setenv("LC_ALL", "vi_VN.UTF-8", 1);
  // Takes away one source after the other. Without network and SIM the country comes from LC_ALL,
  // where vi_VN gives "VN".
  for (const Case& one : {Case{"kr", "jp", "KR"}, Case{"", "jp", "JP"}, Case{"", "", "VN"}}) {
    engine::Settings::Set("standin.country.network", one.Network);
    engine::Settings::Set("standin.country.sim", one.Sim);
    Start();
    person->Wait(0.5f);
    EXPECT_EQ(game::NetworkConfig::CountryCode, one.Country);
  }
  // What comes later counts only when it knows better.
  const auto hear = [](game::CountrySource source, const char* code) {
    game::Phone<game::DeviceBridge>()->OnCountry(source, code);
    return game::NetworkConfig::CountryCode.Str();
  };
  // The last start left "VN" from the device. The SIM outranks that, the network outranks the SIM,
  // and a later "us" from the SIM changes nothing.
  EXPECT_EQ(hear(game::CountrySource::kSim, "jp"), "JP");
  EXPECT_EQ(hear(game::CountrySource::kNetwork, "kr"), "KR");
  EXPECT_EQ(hear(game::CountrySource::kSim, "us"), "KR");
  unsetenv("LC_ALL");
}

TEST_F(GameTest, AnApplePhoneSaysSoAndHasAStatusOfItsOwn) {
  engine::Settings::Set("standin.apple", "1");
  // Spoils the status file of the other platform. Reaching the terms then proves that this phone
  // reads a different one.
  Publish("networkconfig_aos.xml", "for other phones");
  Start();
  AgreeToTerms();
  MakeGuest();
  const auto exchanges = server.TakeExchanges();
  const auto join =
      std::ranges::find(exchanges, protocol::MessageType::kUserJoinRequest, &game::GameServer::Exchange::Message);
  // Has to stop the test here, because the next line follows the iterator.
  ASSERT_NE(join, exchanges.end());
  const auto request = protocol::Decode<protocol::UserJoinRequestMessage>(join->Payload);
  EXPECT_EQ(request->Platform, protocol::DevicePlatformType::kApple);
}

TEST_F(GameTest, TheOperatorsNoticeIsReadFirst) {
  PublishStatus("<string></string>", "<string>Tonight at ten the bells ring twice.</string>");
  Start();
  person->WaitFor("Tonight at ten the bells ring twice.", 30);
  person->Wait(5);
  Look("notice");
  // The terms may open only after the notice has been closed.
  EXPECT_FALSE(person->Sees("UITermPopup"));
  person->Tap("m_buttonXGo");
  AgreeToTerms();
}

// 1.10 is newer than this client, though "1.10" is a smaller text than "1.2".
TEST_F(GameTest, TheStatusOfTheNearestOlderVersionCounts) {
  const std::string file = *engine::ReadFile(game::ProjectPath("content/server/networkconfig_aos.xml"));
  const std::size_t begin = file.find("<key>1.0.0</key>");
  // The inner rfind finds the last closing tag and the outer one the tag before it, which closes
  // the list of versions. The cut runs from the key 1.0.0 up to there.
  std::string closed = file.substr(begin, file.rfind("</dict>", file.rfind("</dict>") - 1) - begin);
  closed.replace(closed.find("<integer>1<"), 11, "<integer>3<");
  std::string closedLater = closed;
  // The key's tag takes five characters and "1.0.0" the next five, so this renames the copy to
  // 1.10.0.
  closedLater.replace(5, 5, "1.10.0");
  // The file now has 1.0.0 closed, 1.10.0 closed and 1.2.0 open. Client 1.2.10 gets in only if
  // 1.2.0 is chosen; comparing the versions as text would pick one of the others or fail.
  PublishStatus("<key>1.0.0</key>", closed + closedLater + "<key>1.2.0</key>");
  Start();
  person->WaitFor("UITermPopup", 30);
}

TEST_F(GameTest, AnotherLanguageIsSpokenFromTheNextLoginOn) {
  Start();
  ReachMainScene();
  game::Texts().SetCurrentLanguage(game::SupportLanguage::kKorean);
  game::Screens::ToLogin();
  person->WaitFor("터치하여 시작", 30);
  Look("korean");
}

TEST_F(GameTest, TheFirstNicknameIsThePlayersOwn) {
  Start();
  ReachMainScene();
  ChangeAccount([](protocol::UserLoginResultMessage& player) { player.LastClearedStage = 10107; });
  game::Ui().Open(game::UIType::kNickname);
  person->Wait(0.5f);
  const std::string given = game::Player().Nickname;
  person->Tap("m_inputField");
  person->PressKey(SDLK_END);
  // The size counts bytes, so there are at least as many presses as letters and the field ends up
  // empty.
  for (std::size_t i = 0; i < given.size(); ++i) person->PressKey(SDLK_BACKSPACE);
  EXPECT_TRUE(person->Sees(game::Texts().GetString("ui_nickname_error_length")));
  person->Type("a b");
  EXPECT_TRUE(person->Sees("m_okOff"));
  // The space in "a b" switches OK off. Two presses leave "a", and "da" then makes "ada".
  person->PressKey(SDLK_BACKSPACE);
  person->PressKey(SDLK_BACKSPACE);
  person->Type("da");
  Look("nickname");
  person->Tap("m_okOn");
  person->WaitFor([] { return !game::Ui().IsOpen(game::UIType::kNickname); });
  EXPECT_EQ(game::Player().Nickname, "ada");
}

TEST_F(GameTest, TheBackKeyReachesAMessageOverTheNicknamePopupFirst) {
  Start();
  ReachMainScene();
  game::Ui().Open(game::UIType::kNickname);
  game::Ui().MessageInPopup().Open();
  // The first Back closes the message and leaves the nickname popup open; the second closes that
  // popup too.
  for (const bool staysOpen : {true, false}) {
    person->Wait(0.5f);
    person->Back();
    person->Wait(0.5f);
    EXPECT_FALSE(game::Ui().MessageInPopup().IsActive());
    EXPECT_EQ(game::Ui().IsOpen(game::UIType::kNickname), staysOpen);
  }
}

}  // namespace
