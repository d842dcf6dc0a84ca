#include <memory>
#include <utility>

#include "app/SceneSteps.h"
#include "engine/FrameLoop.h"
#include "engine/Scene.h"
#include "features/campaign/tutorial/TutorialManager.h"
#include "model/Nickname.h"
#include "net/api/HalvenorNetworkManager.h"
#include "net/client/ErrorPolicy.h"
#include "player/ArenaManager.h"
#include "player/ClientDataManager.h"
#include "player/InstanceDungeonManager.h"
#include "player/LevelSyncManager.h"
#include "player/LocalChanges.h"
#include "player/StageManager.h"
#include "protocol/core/RequestErrorType.h"
#include "protocol/growth/Guild.h"
#include "ui/ScreenManager.h"
#include "ui/Story.h"
#include "ui/UIManager.h"
#include "ui/kit/Tap.h"
#include "ui/start/EventPopupManager.h"
#include "ui/start/StageBackground.h"

// SetUpMain() prepares the main scene after each login.
namespace game {
namespace {

// Counts the requests that are not answered yet. A list whose request fails stays empty and holds up nobody.
struct Waiting {
  int Lists = 0;
  int Others = 0;
};
using Waited = std::shared_ptr<Waiting>;

// The scene waits this many seconds for Waiting::Others at most.
constexpr float kPatience = 3;

void AskForOthers(const Waited& waiting) {
  const Call<> onAnswer = [waiting] { --waiting->Others; };
  waiting->Others = 2;
  Api().GetDispatchInfo(false, onAnswer);
  ForgetCharacterShops();
  Api().UpdateCharacterShopList(onAnswer);
}

void AskForLists(const Waited& waiting) {
  const Call<> onAnswer = [waiting] { --waiting->Lists; };
  waiting->Lists = 3;
  Api().SendFriendListRequest([onAnswer](const auto&...) { onAnswer(); }, onAnswer);
  Api().SendFriendAddRequestListRequest(
      false, [onAnswer](const Players&) { onAnswer(); }, onAnswer);
  Api().SendRankingFirstAchieveListReqeust(onAnswer, onAnswer);
  const auto& guild = Player().GuildUserInfo;
  if (guild && guild->GuildPosition == protocol::GuildPosition::Member) return;
  ++waiting->Lists;
  Api().SendGuildJoinUserListRequest(onAnswer, onAnswer);
}

engine::Task WaitForAnswers(Waited waiting) {
  const auto hasLists = [waiting] { return waiting->Lists == 0; };
  co_await engine::Until(hasLists);
  const double start = engine::Frames().RealTime();
  const auto isOver = [=] { return waiting->Others == 0 || engine::Frames().RealTime() - start > kPatience; };
  co_await engine::Until(isOver);
}

// Opens a screen while the scene is still covered, so that its first real opening is quick.
void OpenForOneFrame(UIType type) {
  if (!Ui().GetUI(type)) return;
  Ui().Open(type);
  Ui().SleepEndEvent(0, [type] { Ui().Close(type); });
}

// Paints the many pictures of the tabs' home screens while nobody waits for the answer to a tap.
engine::Task PaintHomes() {
  for (const UIType type : {UIType::kCharacterMenu, UIType::kContents, UIType::kVoziv}) {
    const engine::Weak<engine::Node> home = Ui().GetUI(type)->GetNode();
    home->Show();
    co_await engine::NextFrame();
    home->Hide();
  }
}

// Starts the lesson or the question for a nickname that follows a campaign victory. Returns false when none follows.
bool FollowVictory() {
  if (StartTutorial(StartType::kStageEndCampaign, Player().GetCurrentStageID())) return true;
  return Player().LastClearedStage == kNicknameStage && Ui().Open(UIType::kNickname);
}

void StartCampaign() {
  Ui().Open(UIType::kCampaign);
  if (StartTutorial(StartType::kMainSceneStart, Player().GetCurrentStageID())) return;
  if (std::exchange(Stage().IsVictoryToBeFollowed, false) && FollowVictory()) return;
  if (!IsLocked(ContentLimitDataType::kSideMenu)) Ui().StartTask(EventPopupManager::Instance()->displayNoticePopups());
}

engine::Task Prepare() {
  Tutorials().InitTutorialManager();
  InstanceDungeonManager::Instance()->StartOver();
  ArenaManager::Instance()->StartOver();
  LevelSyncManager::Instance()->InitCharacterSyncLevel();
  Player().UpdateTotalPower();
  SetBgPos(BgPosType::kMain, true);
  const auto waiting = std::make_shared<Waiting>();
  AskForOthers(waiting);
  OpenForOneFrame(UIType::kCampaignInfo);
  AskForLists(waiting);
  co_await PaintHomes();
  co_await WaitForAnswers(waiting);
  StartCampaign();
  ScreenManager::Instance()->CheckScreenTouchEffect();
}

// Each answer to the message leads to the login scene, which ends this task.
engine::Task LeaveForLogin() {
  ErrorPolicy::ShowOnFailedErrorType(protocol::RequestErrorType::kUnknownLogicError, {});
  co_await engine::Until([] { return false; });
}

}  // namespace

void SetUpMain(StepDone done) { engine::Scene()->Start(SetUpUntilItWorks(Prepare, LeaveForLogin, std::move(done))); }

}  // namespace game
