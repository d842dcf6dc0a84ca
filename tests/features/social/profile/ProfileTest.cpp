/*
 * Drives the player's own profile and the card of another player by taps and typing, and compares
 * the screen with the player's data and with the requests sent. The own profile is opened through
 * its UIType, another player's card through a PlayerInfoRoute that may carry a guild member and a
 * callback. Answers and refusals of the server are set before the tap that sends the request.
 * Taking or exchanging the recorded requests empties the list, so each later check sees new ones
 * alone.
 */
#include "engine/Screen.h"
#include "engine/draw/RichText.h"
#include "features/social/SocialTest.h"
#include "ui/routes/PlayerRoutes.h"

using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

class ProfileTest : public SocialTest {
 protected:
  ProfileTest() {
    EditPlayer().ProfileImage = "0";
    for (const int id : {1, 2}) {
      Player().EncyclopediaInfo->CharacterEncInfoList.push_back(
          MakeRef(EncyclopediaCharacterInfo{.CharacterDataID = id}));
    }
  }

  // Leaves the popup open with the name typed in, so that the caller can confirm it with m_okOn or
  // go back.
  void TypeNickname(const char* nickname) {
    Tap("m_buttonNickname");
    Tap("m_inputField");
    person.Type(nickname);
    person.NextFrame();
  }
  void ShowMember(const char* nickname, GuildPosition position) {
    const auto member = MakeRef(GuildUserInfo{.GuildPosition = position});
    // The callback holds this and counts into the fixture, so a test can tell whether an action
    // was reported to whoever opened the card.
    Ui().Open(PlayerInfoRoute{
        .Player = Somebody(nickname), .GuildMember = member, .OnMemberChanged = [this] { ++membersChanged; }});
    person.Wait(0.5F);
  }

  int membersChanged = 0;
};

TEST_F(ProfileTest, TheOwnCardHasTheIdAndTheGuildButNoLastLogin) {
  EditPlayer().CSID = "HV7";
  EditPlayer().GuildName = "Bellringers";
  Open(UIType::kProfile);
  EXPECT_EQ(TextOf("m_textCSID"), "ID: HV7 / Server: S001");
  EXPECT_EQ(TextOf("m_textGuildName"), "Bellringers");
  EXPECT_FALSE(person.Sees("m_textLastLoginTime"));
  Tap("m_buttonCopy");
  EXPECT_EQ(engine::Clipboard(), "HV7");
}

TEST_F(ProfileTest, OnlyTheServersAnswerChangesThePortrait) {
  Open(UIType::kProfile);
  Tap("m_buttonPortrait");
  Tap("UIProfileSelectItem");
  Back();
  Tap("m_buttonPortrait");
  EXPECT_FALSE(person.Sees("m_checkGo")) << "the choice of the last opening is forgotten";
  Tap("m_buttonOk");
  // OK without a fresh choice sends nothing, so the choice made before going back is gone from
  // more than the picture.
  EXPECT_THAT(TakeRequests(), IsEmpty());

  Tap("UIProfileSelectItem");
  Server->Refuses(static_cast<int>(RequestErrorType::kUserNicknameChangeNotAllow));
  Tap("m_buttonOk");
  // A refusal leaves the old portrait, which a change made before the answer would not.
  EXPECT_EQ(Player().ProfileImage, "0");
  Network().ForgetRequests();  // as the login does, to which the refusal leads
  // No portrait is tapped again: the popup has stayed open and kept its choice, so the second OK
  // sends it once more.
  Tap("m_buttonOk");
  EXPECT_EQ(Player().ProfileImage, "1");
  EXPECT_EQ(Player().MyPlayerInfo()->ProfileImage, "1");
  EXPECT_FALSE(person.Sees("m_portraitPopup"));
}

TEST_F(ProfileTest, ANicknameMustBeFitAndAffordable) {
  const struct {
    int Cash;
    const char* Nickname;
    // A fit name fails at 199 and passes at 200, so the price is 200. The other rows try no
    // letter, one letter and a space, then the accepted lengths of two and ten.
    bool IsAllowed;
  } cases[] = {{199, "Anna", false}, {200, "", false},  {200, "A", false},
               {200, "a b", false},  {200, "Al", true}, {200, "Abcdefghij", true}};
  Open(UIType::kProfile);
  for (const auto& [cash, nickname, isAllowed] : cases) {
    EditPlayer().SetPrimaryCount(ItemID::Cash, cash);
    TypeNickname(nickname);
    EXPECT_EQ(person.Sees("m_okOn"), isAllowed) << nickname;
    // The popup has to close before the next case, since TypeNickname starts from the button on
    // the profile.
    Ui().OnBackPressed();
    person.Wait(0.5F);
  }
}

TEST_F(ProfileTest, OnlyANewNicknameIsPaidFor) {
  Give(ItemID::Cash, 250);
  Open(UIType::kProfile);
  // "Me" is the name the player already has, so confirming it sends nothing and costs nothing.
  // "Anna" then takes 200 of the 250.
  TypeNickname("Me");
  Tap("m_okOn");
  EXPECT_THAT(TakeRequests(), IsEmpty());
  TypeNickname("Anna");
  Tap("m_okOn");
  EXPECT_EQ(TextOf("m_textNickName"), "Anna");
  EXPECT_EQ(Player().Cash(), 50);
}

TEST_F(ProfileTest, ALeaderConfirmsEachActionOnAMember) {
  const struct {
    GuildPosition Position;
    const char* Button;
    const char* Question;
    // The four rows need three types of request, so each is kept in its encoded form, which fits
    // one field and covers message type and payload alike.
    std::string Request;
  } cases[] = {
      {GuildPosition::Member, "m_buttonKick", "Send a<size=99>b away? They can join a guild again after 24 h.",
       Encode(*PackMessage(GuildUserKickRequest{"a<size=99>b"}))},
      {GuildPosition::Member, "m_buttonLeader", "Hand the guild over to a<size=99>b?",
       Encode(*PackMessage(GuildLeaderDelegateRequest{"a<size=99>b"}))},
      {GuildPosition::Member, "m_buttonElder", "Make a<size=99>b an elder?",
       Encode(*PackMessage(GuildElderAppointRequest{"a<size=99>b", true}))},
      {GuildPosition::Elder, "m_buttonDismissElder", "a<size=99>b will not be an elder any more. Go on?",
       Encode(*PackMessage(GuildElderAppointRequest{"a<size=99>b", false}))},
  };
  GuildManager::Instance()->GuildInfo = MakeRef<GuildInfo>();
  EditPlayer().GuildUserInfo = MakeRef<GuildUserInfo>();
  for (const auto& [position, button, question, request] : cases) {
    SCOPED_TRACE(button);
    ShowMember("a<size=99>b", position);
    Tap(button);
    // The name holds a tag on purpose. ReadTags returns the letters left after tags are read, so
    // the name must come out whole, as plain letters, and not change the size of the question.
    EXPECT_EQ(engine::ReadTags(TextOf("m_message")).Letters, question);
    EXPECT_THAT(Server->Requests, IsEmpty());
    Tap("OK");
    // Empties the list, so the next case again starts without requests. If nothing was sent, at(0)
    // throws.
    const auto sent = std::exchange(Server->Requests, {}).at(0);
    EXPECT_EQ(Encode(MessagePacket{.MessageType = sent.Type, .Payload = Bytes(sent.Message)}), request);
    EXPECT_FALSE(Ui().IsPopupOpened());
  }
  EXPECT_EQ(membersChanged, 4);
}

TEST_F(ProfileTest, SendingAwayAMemberWhoHasLeftSucceeds) {
  GuildManager::Instance()->GuildInfo = MakeRef(GuildInfo{.MemberUIDs = {"me", "anna"}});
  ShowMember("anna", GuildPosition::Member);
  Tap("m_buttonKick");
  // This refusal says that the member is gone already. The card treats it like a success: "anna"
  // leaves the list and the change is reported once.
  Server->Refuses(static_cast<int>(RequestErrorType::kGuildManagementKickUserInvalidID));
  Tap("OK");
  EXPECT_THAT(GuildManager::Instance()->GuildInfo->MemberUIDs, ElementsAre("me"));
  EXPECT_EQ(membersChanged, 1);

  // Without a GuildMember in the route, the card has no button for sending anyone away.
  Ui().Open(PlayerInfoRoute{.Player = Somebody("stranger")});
  EXPECT_FALSE(person.Sees("m_buttonKick"));
  EXPECT_FALSE(person.Sees("m_buttonDelete"));
}

}  // namespace
