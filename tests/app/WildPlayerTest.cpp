#include <cstdio>
#include <cstdlib>
#include <functional>
#include <limits>
#include <map>
#include <random>
#include <vector>

#include "app/GameTest.h"
#include "core/Format.h"
#include "core/Records.h"
#include "engine/FrameLoop.h"
#include "engine/Input.h"
#include "engine/base/Resources.h"
#include "engine/controls/Button.h"
#include "engine/controls/InputField.h"
#include "engine/controls/Toggle.h"
#include "features/campaign/tutorial/TutorialManager.h"
#include "features/campaign/tutorial/TutorialPath.h"
#include "features/campaign/tutorial/UITutorial.h"
#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "net/client/ErrorPolicy.h"
#include "net/client/NetworkManager.h"
#include "player/ClientDataManager.h"
#include "support/PlayerParts.h"
#include "ui/SceneData.h"
#include "ui/Story.h"
#include "ui/UIManager.h"

using namespace game;

namespace {

// A child with the phone, on a bad line. Another SEED in the environment is another child, and
// STEPS is for how long the one with full pockets plays.
class WildPlayer : public GameTest {
 protected:
  using Kind = GameServer::Fault::Kind;

  WildPlayer() : GameTest(World::kWithSimulatedPlayers) {}

  int Pick(int count) { return static_cast<int>(m_random() % static_cast<unsigned>(count)); }

  // The targets that no popup covers. Taps on all others would mostly close that popup before anything is done in it.
  // A curious player comes back to what he has tapped least.
  void AddPlaces(const engine::Node& node, std::vector<engine::Vec2>& places) {
    if (!node.IsVisible()) return;
    if (node.Get<engine::Button>() || node.Get<engine::Toggle>() || node.Get<engine::InputField>()) {
      const engine::Vec2 place = node.WorldRect().Center();
      const auto hit = engine::Input::Create().NodeAt(place);
      if (hit && hit->IsInside(node)) places.push_back(place);
    }
    for (const auto& child : node.Children()) AddPlaces(*child, places);
  }
  // A lesson's veil is no button. Most taps follow the lesson, or its skip button would end it at the first step.
  static void AddLessonPlaces(std::vector<engine::Vec2>& places) {
    const UITutorial* lesson = IsTutorialShowing() ? Ui().Get<UITutorial>().Get() : nullptr;
    if (lesson) places.insert(places.end(), 12, lesson->Target() ? lesson->Target()->WorldRect().Center() : Vec2{});
  }
  // The eager player mostly taps what leads to the next win, and never skips a lesson.
  void FavourTheWayOn(std::vector<engine::Vec2>& places) const {
    if (const auto skip = FindVisibleNode("UITutorial/skip")) std::erase(places, skip->WorldRect().Center());
    for (const char* way : {kCampaignTab, kPlay, kFight, kOnwards, "UIDialog/Skip"}) {
      if (!person->Sees(way)) continue;
      const engine::Vec2 place = person->Find(way).WorldRect().Center();
      places.insert(places.end(), places.size(), place);
    }
  }
  // The rows of a list have one path, and so they count as one target.
  int& TapsAt(engine::Vec2 place) { return m_taps[engine::Input::Create().NodeAt(place)->Path()]; }
  void KeepLeastTapped(std::vector<engine::Vec2>& places) {
    int least = std::numeric_limits<int>::max();
    for (const engine::Vec2 place : places) least = std::min(least, TapsAt(place));
    std::erase_if(places, [&](engine::Vec2 place) { return TapsAt(place) > least; });
  }
  // Whoever taps into a text field writes a few letters.
  void TapOrWrite(engine::Vec2 place) {
    const auto node = engine::Input::Create().NodeAt(place);
    const bool isField = node && node->Get<engine::InputField>();
    person->TapAt(place);
    if (isField) person->Type(Format("Owl{0}", Pick(1000)));
  }
  // Sees the end of most battles. Taps alone would leave them.
  void WatchBattleForAWhile() {
    for (int i = 0; i < 60 && Ui().IsOpen(UIType::kBattle) && !person->Sees("m_pausePanel"); ++i) person->Wait(1);
  }
  // A battle that no lesson or pause holds up must come to its end.
  void WatchBattle() {
    const auto isOver = [this] {
      return !Ui().IsOpen(UIType::kBattle) || IsTutorialShowing() || person->Sees("m_pausePanel");
    };
    person->WaitFor(isOver, 150);
  }
  void DoAnything() {
    constexpr Kind kFaults[] = {Kind::kLose,   Kind::kDrop,        Kind::kCut,  Kind::kGarble,
                                Kind::kRepeat, Kind::kDropSession, Kind::kFail, Kind::kRefuse};
    if (Pick(StepsPerFault) == 0) {
      server.Next({.What = kFaults[Pick(std::size(kFaults))], .Error = protocol::RequestErrorType::kSessionKeyInvalid},
                  1 + Pick(3));
    } else if (HasDays && Pick(20) == 0) {
      server.Next({.Delay = std::chrono::milliseconds(Pick(200))});
    }
    // The answer to a login that is under way would tell of the day before.
    if (HasDays && Pick(250) == 0 && Network().IsIdle()) Clock::Advance(TimeSpan::FromHours(24));
    std::vector<engine::Vec2> places;
    AddPlaces(engine::Frames().Root(), places);
    AddLessonPlaces(places);
    if (IsEager) FavourTheWayOn(places);
    if (IsCurious && Pick(4) != 0) KeepLeastTapped(places);
    if (places.empty() || Pick(IsCurious ? 40 : 10) == 0 || (AvoidsOptions && Ui().IsOpen(UIType::kOption))) {
      person->Back();
    } else {
      const engine::Vec2 place = places[static_cast<std::size_t>(Pick(static_cast<int>(places.size())))];
      ++TapsAt(place);
      for (int taps = Pick(4) == 0 ? 2 : 1; taps > 0; --taps) TapOrWrite(place);
    }
    person->Wait(static_cast<float>(Pick(3) == 0 ? Pick(90) : Pick(12)) / 60);
    if (Pick(50) == 0) person->Wait(15);
    if (IsCurious && Pick(5) == 0) WatchBattleForAWhile();
    std::erase_if(m_unreached, [](const auto& screen) { return Ui().IsOpen(screen.first); });
  }
  // While a request is on its way or tried again, the server may know more than the client.
  bool IsHome() const {
    return Network().IsIdle() && Ui().IsOpen(UIType::kCampaign) && Ui().IsOpen(UIType::kMain) &&
           !Ui().IsPopupOpened() && Scenes().IsSceneLoadedCompletly() && !Ui().IsOpen(UIType::kAccountLevelup) &&
           !IsTutorialShowing();
  }

  // Plays from this account on. Back at home, the client must believe what the server knows.
  void Play(const std::function<void(protocol::UserLoginResultMessage&)>& prepare, int steps) {
    if (const char* seed = std::getenv("SEED")) m_random.seed(static_cast<unsigned>(std::atoi(seed)));
    Start();
    ReachMainScene(prepare);
    PlayOn(steps);
  }
  void PlayOn(int steps) {
    for (int i = 0; i < steps; ++i) DoAnything();
    for (int i = 0; i < 5000 && !IsHome(); ++i) DoAnything();
    Look("wild-player");
    ASSERT_TRUE(IsHome());
    ChangeAccount(ExpectTheClientAgrees);
  }
  void PlayUntilCleared(int stage) {
    for (int i = 0; i < 3000 && Player().LastClearedStage < stage; ++i) {
      DoAnything();
      WatchBattle();
      ASSERT_LE(IsTutorialShowing() + Ui().IsOpen(UIType::kDialog) + Ui().IsOpen(UIType::kEventPopup), 1)
          << "a lesson, a dialogue and a notice never lie over one another";
    }
    EXPECT_GE(Player().LastClearedStage, stage);
    PlayOn(0);
  }

  PlayerParts TakeParts() {
    // A login tells of the membership alone, and a guild may have accepted the player since.
    Api().SendGuildUserInfoRequest([] { Api().SendGuildInfoRequest([] {}); });
    Settle();
    PlayerParts parts = PlayerParts::Take();
    // Friends' requests give up without a new login, so hearts whose answer was lost show only after the next one. The
    // server hears of a party when it fights or is saved.
    for (const char* part : {"hearts", "item 14", "parties"}) parts.erase(part);
    return parts;
  }

  static void ExpectTheClientAgrees(const protocol::UserLoginResultMessage& player) {
    EXPECT_EQ(Player().LastClearedStage, player.LastClearedStage);
    for (const auto& item : player.ItemInfos) {
      // The friends' requests give up without a new login, so hearts whose answer was lost show only after the next
      // one.
      if (item->ItemID == ItemID::FriendPoint) continue;
      if (!item->Equipment) {
        EXPECT_EQ(Player().GetItemCount(item->ItemID), item->Count) << "item " << item->ItemID;
        continue;
      }
      const auto piece = Player().GetItem(item->Equipment->UID);
      ASSERT_TRUE(piece) << "a piece of item " << item->ItemID;
      EXPECT_EQ(piece->ItemInfo->Equipment->EquipedCharacterUID.Str(), item->Equipment->EquipedCharacterUID.Str());
      EXPECT_EQ(piece->ItemInfo->Equipment->Strengthen, item->Equipment->Strengthen);
    }
    ASSERT_EQ(Player().TempCharacterInfos.size(), player.CharacterInfos.size());
    for (const auto& hero : player.CharacterInfos) {
      const auto mine = Player().GetCharacterInfo(hero->UID)->GameCharacterInfo;
      EXPECT_EQ(mine->Level, hero->Level) << "hero " << hero->DataID;
      EXPECT_EQ(mine->Grade, hero->Grade) << "hero " << hero->DataID;
    }
  }

  int StepsPerFault = 40;
  bool IsEager = false;
  bool IsCurious = false;      // mostly taps what he has tapped least
  bool HasDays = false;        // with slow answers, and now and then the next day
  bool AvoidsOptions = false;  // where the account can be deleted
  std::mt19937 m_random{7};
  std::map<std::string, int> m_taps;  // by the path of what was tapped
  std::map<UIType, std::string> m_unreached;
};

TEST_F(WildPlayer, FindsNoWayToBreakTheGame) {
  const auto beginner = [](protocol::UserLoginResultMessage& player) {
    player.LastClearedStage = 10103;
    for (const auto& hero : player.CharacterInfos) hero->Level = 40;
  };
  Play(beginner, 400);
}

// After the first stage, strong heroes carry this player through the chapter, and so through the later lessons. With
// them the first battle would be over before its skill lesson.
TEST_F(WildPlayer, FindsNoWayToBreakTheDialoguesAndLessons) {
  TurnStoryOn();
  PublishSampleNotices();
  IsEager = AvoidsOptions = true;
  Play({}, 0);
  PlayUntilCleared(10101);
  ChangeAccount([](protocol::UserLoginResultMessage& player) {
    for (const auto& hero : player.CharacterInfos) hero->Level = 40;
  });
  ErrorPolicy::ToLogin();
  PlayUntilCleared(10110);
}

// This player lacks the copies for the promotion, and cannot pay for a level.
TEST_F(WildPlayer, FindsNoWayToBreakALessonThatDoesNotFitThePlayer) {
  IsEager = AvoidsOptions = true;
  Play([](protocol::UserLoginResultMessage& player) { player.LastClearedStage = 10110; }, 0);
  for (const int stage : {10102, 10103, 10104, 10105, 10107, 10201}) {
    EXPECT_TRUE(Tutorials().CheckAndStartTutorial(StartType::kStageEndCampaign, stage)) << stage;
    PlayOn(30);
  }
}

// What waits for this player on each screen is enough to spend, and something to do.
class PlayerWithFullPockets : public WildPlayer {
 protected:
  // The next stage leads to a new nickname, takes two parties, leads to the wish for a rating, or takes three parties.
  static constexpr int kStages[] = {10106, 10208, 10210, 10308};
  static constexpr const char* kScreensWithoutAWay[] = {
      "UITutorial",                 // no lessons here
      "UIDialog",                   // and no dialogues
      "UITempGetItemPopup",         // for developers
      "UICurrency",                 // a part of UIMain
      "UITrainingInstructorPopup",  // the training hall has no door
      "UIDispatchManagementPopup",  // nor has this one
  };

  static void AddHero(protocol::UserLoginResultMessage& player, std::int32_t id, std::int32_t grade, int level) {
    const std::string uid = Format("hero {0}", player.CharacterInfos.size());
    player.CharacterInfos.push_back(
        MakeRef(protocol::GameCharacterInfo{.UID = uid, .DataID = id, .Grade = grade, .Level = level}));
  }
  static void AddPiece(protocol::UserLoginResultMessage& player, std::int32_t id, const Text& wearer = {}) {
    const std::string uid = Format("piece {0}", player.ItemInfos.size());
    const auto piece =
        MakeRef(protocol::EquipmentInfo{.UID = uid, .DataID = id, .EquipedCharacterUID = wearer, .Grade = 2});
    player.ItemInfos.push_back(MakeRef(protocol::ItemInfo{.ItemID = id, .Count = 1, .Equipment = piece}));
  }
  void FillPockets(protocol::UserLoginResultMessage& player) {
    player.LastClearedStage = kStages[Pick(std::size(kStages))];
    player.Level = 10;
    // The next level opens a skill for all but five. Those are at the level limit: they can unlock the resonance, and
    // win any battle. Of some there are copies to promote and to revert.
    for (const auto& hero : player.CharacterInfos) hero->Level = 4;
    for (const std::int32_t id : {6, 8, 10, 11, 12}) AddHero(player, id, 10, 260);
    AddHero(player, 8, 9, 4);
    for (const std::int32_t id : {6, 6, 6, 10, 10}) AddHero(player, id, 5, 4);
    for (const std::int32_t id : {54, 54, 54, 1, 1, 2, 2}) AddHero(player, id, 2, 4);
    for (const std::int32_t id : {19, 20, 20}) AddHero(player, id, 1, 4);
    // Everybody wears a weapon that can be changed for another.
    for (const auto& hero : player.CharacterInfos) {
      const int weapon = 10100 + Data().CharacterDataStorage()->GetCharacterData(hero->DataID)->EquipType;
      AddPiece(player, weapon, hero->UID);
      AddPiece(player, weapon + 100);
    }
    for (const std::int32_t id : {10101, 10101, 10101, 10112, 10122, 10132}) AddPiece(player, id);
    for (const std::int32_t id : {1, 3, 4, 5, 8, 9, 10, 11, 21, 28, 29, 43, 44, 46}) {
      FindOrAdd(player.ItemInfos, &protocol::ItemInfo::ItemID, id)->Count = 10'000'000;
    }
    for (const std::int32_t id : {6, 13, 30, 31, 32, 33, 34, 45, 51, 53, 71}) {
      FindOrAdd(player.ItemInfos, &protocol::ItemInfo::ItemID, id)->Count = 20;
    }
  }
  // Where applicants come to.
  void FoundGuild() {
    Settle();
    Api().SendGuildCreateRequest(1, "Owls", "Hoo", 1, protocol::GuildJoinType::Approve, [] {});
    Settle();
    Clock::Advance(TimeSpan::FromMinutes(5));
  }
  // A new login must tell what the client believes.
  void CompareWithANewLogin() {
    HasDays = false;  // what a new day brings is known after its login
    StepsPerFault = std::numeric_limits<int>::max();
    PlayOn(100);
    for (int request = 0; request < 10; ++request) {  // these take the faults that are left
      Api().SendGuildUserInfoRequest([] {});
      PlayOn(0);
    }
    PlayerParts believed = TakeParts();
    while (!IsHome()) {  // on a new day the first request ends at the login
      PlayOn(0);
      believed = TakeParts();
    }
    ErrorPolicy::ToLogin();
    TapToBegin();
    WaitForMainScene();
    PlayerParts told = TakeParts();
    for (const auto& [part, content] : told) EXPECT_EQ(believed[part], content) << part;
    for (const auto& [part, content] : believed) EXPECT_EQ(content, told[part]) << part;
  }
};

// Every gate is open. The days pass, and many answers are slow.
TEST_F(PlayerWithFullPockets, FindsNoWayToBreakTheGame) {
  const SceneTable scenes = ReadSceneTable(engine::Resources::Read("LogicData/Scene.xml").value());
  for (const auto& [ui, path] : scenes.At(SceneType::kMain).uiList) {
    const std::string name = path.substr(path.find('/') + 1);
    if (std::ranges::count(kScreensWithoutAWay, name) == 0) m_unreached.emplace(ui, name);
  }
  PublishSampleNotices();
  StepsPerFault = std::numeric_limits<int>::max();
  AvoidsOptions = IsCurious = HasDays = true;
  const char* steps = std::getenv("STEPS");
  Play([this](protocol::UserLoginResultMessage& player) { FillPockets(player); }, 0);
  if (Pick(2) == 0) FoundGuild();  // where nobody answers a lost request
  StepsPerFault = 200;
  PlayOn(steps ? std::atoi(steps) : 800);
  CompareWithANewLogin();
  std::printf("Screens that this player has not reached:");
  for (const auto& [ui, name] : m_unreached) std::printf(" %s", name.c_str());
  std::puts("");
}

}  // namespace
