#include <map>

#include "app/Contents.h"
#include "app/StageTest.h"
#include "core/Format.h"
#include "core/Records.h"
#include "engine/FrameLoop.h"
#include "engine/Input.h"
#include "features/campaign/tutorial/UITutorial.h"
#include "gamedata/tables/GameConstantsData.h"
#include "player/ClientDataManager.h"
#include "ui/Story.h"
#include "ui/kit/Tap.h"

using namespace game;

namespace {

// The campaign from a new device on, with all dialogues, lessons and notices. Each content is visited when it opens.
class Evening : public StageTest {
 protected:
  Evening() : StageTest(World::kWithSimulatedPlayers) {
    TurnStoryOn();
    PublishSampleNotices();
  }

  // What opens by itself and takes the player's taps.
  static std::string Interruption() {
    std::string open;
    if (IsTutorialShowing()) open += "lesson ";
    if (Ui().IsOpen(UIType::kDialog)) open += "dialogue ";
    if (Ui().IsOpen(UIType::kEventPopup) || Ui().IsOpen(UIType::kRateUS)) open += "notice ";
    if (Ui().IsOpen(UIType::kAccountLevelup)) open += "reward ";
    return open;
  }
  // To be called in each frame. A new account level is a reward, which may stand between the others.
  void Watch() {
    const std::string now = Interruption();
    if (now == m_open) return;
    m_open = now;
    EXPECT_LE(std::ranges::count(now, ' '), 1) << "over one another: " << now;
    m_sinceMove += now;
    if (!now.empty()) m_isNew = true;
    if (now.empty() || now == "reward ") return;
    EXPECT_LE(++m_count, 2) << "without a move of the player's own: " << m_sinceMove << "at "
                            << Player().GetCurrentStageID();
  }
  void Wait(float seconds) {
    const double end = engine::Frames().RealTime() + seconds;
    person->WaitFor(
        [&] {
          Watch();
          return engine::Frames().RealTime() >= end;
        },
        seconds + 1);
  }
  // A tap that nothing has asked for; without a target, the back key.
  void Move(std::string_view what) {
    m_sinceMove.clear();
    m_count = 0;
    what.empty() ? person->Back() : person->Tap(what);
    Rest();
    LookAtIt("after " + std::string(what));
  }
  void Rest() {
    do Wait(0.4f);
    while (!Network().IsIdle() || Ui().IsTouchDisabled());
  }

  void LookAtIt(std::string_view what) {
    Look(Format("evening-{0:D3}-{1}-{2}", ++m_pictures, Player().GetCurrentStageID(), what));
  }

  // Does what an interruption asks for. False when there is none.
  bool Answer() {
    if (std::exchange(m_isNew, false) || IsTutorialShowing()) LookAtIt(Interruption());
    if (IsTutorialShowing()) {
      const auto& lesson = *Ui().Get<UITutorial>();
      if (lesson.IsStepShown()) person->TapAt(lesson.Target() ? lesson.Target()->WorldRect().Center() : engine::Vec2{});
    } else if (Ui().IsOpen(UIType::kDialog)) {
      person->Tap("UIDialog/Skip");
    } else if (Ui().IsOpen(UIType::kAccountLevelup)) {
      person->Tap(kOk);
    } else if (Ui().IsOpen(UIType::kEventPopup) || Ui().IsOpen(UIType::kRateUS) ||
               (Ui().IsPopupOpened() && !Ui().IsOpen(UIType::kPartyStage))) {
      person->Back();
    } else {
      return false;
    }
    Rest();
    return true;
  }
  void AnswerAll() {
    for (int i = 0; i < 100 && Answer(); ++i) {
    }
  }

  void WinNextStage() {
    const int before = Player().LastClearedStage;
    // The first lesson has tapped the button itself, and others end on a screen of theirs.
    if (!Ui().IsOpen(UIType::kCharacterSelect)) {
      if (!CanTap(kPlay)) GoHome();
      Move(kPlay);
    }
    AnswerAll();
    if (person->Sees("Form parties")) Move("Form parties");
    while (Player().LastClearedStage == before) {
      Move(kFight);
      const auto isOver = [this] {
        Watch();
        return !Interruption().empty() || person->Sees("UIBattleResult");
      };
      while (!person->Sees("UIBattleResult")) {
        person->WaitFor(isOver, 150);
        Rest();
        AnswerAll();
      }
      ASSERT_FALSE(person->Sees("Defeat")) << before;
      person->Tap(kOnwards);  // which is no move of the player's own
      Rest();
      AnswerAll();
    }
  }
  bool CanTap(std::string_view what) const {
    if (!person->Sees(what)) return false;
    const engine::Node& node = person->Find(what);
    const auto hit = engine::Input::Create().NodeAt(node.WorldRect().Center());
    return hit && hit->IsInside(node);
  }
  void GoHome() {
    for (int i = 0; i < 4 && !CanTap(kCampaignTab); ++i) Move("");
    Move(kCampaignTab);
    AnswerAll();
  }
  void VisitNewContents() {
    for (const ContentOnScreen& content : kContentsOnScreen) {
      if (IsLocked(content.Gate) || !m_visited.insert(content.Screen).second) continue;
      GoHome();
      Move(content.Tab);
      AnswerAll();
      if (*content.Entry) Move(content.Entry);
      EXPECT_TRUE(Ui().IsOpen(content.Screen)) << static_cast<int>(content.Screen);
    }
  }
  void ComeBack() {
    m_count = 0;
    m_sinceMove.clear();
    LogInAgain();
    Rest();
    AnswerAll();
  }

 private:
  std::string m_open;
  std::string m_sinceMove;
  int m_count = 0;
  int m_pictures = 0;
  bool m_isNew = false;  // an interruption that has no picture yet
  std::set<UIType> m_visited;
};

// After the first stage, strong heroes keep the battles short. With them the first would be over before its lesson.
TEST_F(Evening, NothingOpensOverAnotherAndTheGameNeverTalksThreeTimesInARow) {
  Start();
  ReachMainScene();
  Rest();
  AnswerAll();
  WinNextStage();
  ChangeAccount([](protocol::UserLoginResultMessage& player) {
    for (const auto& hero : player.CharacterInfos) {
      hero->Level = 40;
      hero->Grade = 8;
    }
    // Before the stages of several parties.
    using protocol::DeckType;
    for (const auto& [type, place] : {std::pair(DeckType::ChapterMultiParty01, 0),
                                      {DeckType::ChapterMultiParty02, 1},
                                      {DeckType::ChapterMultiParty03, 2}}) {
      const auto uid = player.CharacterInfos[static_cast<std::size_t>(place)]->UID;
      FindBy(player.DeckList, &protocol::DeckInfo::Type, type)->Deck = {
          MakeRef(protocol::DeckGameCharacterInfo{.Position = place * 5, .UID = uid})};
    }
  });
  ComeBack();
  while (Player().LastClearedStage < Player().GameConstants().CampaignStageLimit) {
    WinNextStage();
    VisitNewContents();
    if (Player().LastClearedStage % 5 == 0) ComeBack();
    if (HasFailure()) break;
  }
}

}  // namespace
