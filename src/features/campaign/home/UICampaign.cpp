/*
 * Draws the player's progress and the idle box, and leads on to the map, the rewards and the next
 * battle. OnOpen() reads everything anew and starts a task that looks at the box once a second; a
 * claim restarts that task. Each way out of the screen goes through Close(), which also hides the
 * idle battle and the side menu.
 */
#include "features/campaign/home/UICampaign.h"

#include <algorithm>

#include "battleview/AutoBattleViewer.h"
#include "core/Format.h"
#include "engine/base/Settings.h"
#include "features/campaign/chapters/UICampaignMap.h"
#include "features/campaign/home/IdleBox.h"
#include "features/campaign/home/UIAutoBattleRewardPopup.h"
#include "gamedata/Data.h"
#include "gamedata/tables/ChapterInfoData.h"
#include "gamedata/tables/GameConstantsData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "net/client/ErrorPolicy.h"
#include "player/ClientDataManager.h"
#include "ui/Story.h"
#include "ui/frame/SubMenus.h"
#include "ui/services/QORVNotificationManager.h"
#include "ui/start/EventPopupManager.h"
#include "ui/start/StageBackground.h"
#include "ui/widgets/ShortcutManager.h"

namespace game {
namespace {

const RegisterClass<UICampaign> kClass;

// Only after a later stage than this is the player asked for the permission to notify.
constexpr int kLastStageWithoutNotifications = 10106;

// The screen is fetched inside the function, when the shortcut is used, so registering it needs no
// screen.
const RegisterShortcut kPlay(ShortcutType::MainChapterSelect, ShortcutType::Main,
                             [] { Ui().Get<UICampaign>()->OnClickPlayGame(); });
const RegisterShortcut kQuick(ShortcutType::MainQuickAutoBattle,
                              [] { Ui().Get<UICampaign>()->OnClickQuickBattleReward(); });

constexpr float kMarkerGap = 5;

// Waits for the lesson, the question for a name and the notices that may open right after this screen: the phone's
// question would lie on them.
Task AskForNotifications() {
  // Without this frame the test below could pass before any of those windows had opened.
  co_await NextFrame();
  co_await Until([] {
    return !IsTutorialShowing() && !Ui().IsPopupOpened() && !Ui().IsOpen(UIType::kAccountLevelup) &&
           !EventPopupManager::Instance()->IsShowing();
  });
  QORVNotificationManager::Instance()->RequestLocalPushAuthorization();
}

}  // namespace

void UICampaign::Bind(Binder& b) {
  b("m_autoBattleRewardImage", m_autoBattleRewardImage)("m_imageStageBar", m_imageStageBar);
  b("m_stageMarker", m_stageMarker)("m_imageStageIcon", m_imageStageIcon)("m_bossGo", m_bossGo);
  b("m_textStageNum", m_textStageNum)("m_textChapterNum", m_textChapterNum);
  b("m_fastAutoBattleButtonGo", m_fastAutoBattleButtonGo)("m_guideMissionItem", m_guideMissionItem);
  // ShowAutoReward() indexes this list from 0 to kFull - 1, so it needs that many entries.
  b("m_autoBattleRewardObjectList", m_autoBattleRewardObjectList, IdleBox::kFull)("m_uiNotices", m_uiNotices);
  b.On("OnClickPlayGame", &UICampaign::OnClickPlayGame).On("OnClickChapterMap", &UICampaign::OnClickChapterMap);
  b.On("OnClickChapterButton", &UICampaign::OnClickChapterButton);
  b.On("OnClickAutoBattleReward", &UICampaign::OnClickAutoBattleReward);
  b.On("OnClickQuickBattleReward", &UICampaign::OnClickQuickBattleReward);
  b("m_developerButton", m_developerButton).On("OnClickDeveloper", &UICampaign::OnClickDeveloper);
}

void UICampaign::Initialize() {
  m_developerButton->SetActive(engine::Settings::GetInt("developer") != 0);
  // After a reward is received, the next uncleared mission takes the place of the old one.
  m_guideMissionItem->Received = [this](int) {
    Ui().UpdateCurrency(true);
    UpdateGuideMission();
  };
}

void UICampaign::OnOpen() {
  ShowProgress();
  SetBgPos(BgPosType::kMain, false);
  ResetAutoReward();
  // The viewer gets a function rather than a point, so it can ask where the box is at that moment.
  // It is set before the idle battle is shown.
  AutoBattles().RewardBoxPos = [this] { return GetRewardBoxPos(); };
  AutoBattles().ShowAutoBattle();
  UpdateNotice();
  OpenSubMenus(UIType::kCampaign);
  m_fastAutoBattleButtonGo->SetActive(!IsLocked(ContentLimitDataType::kIconQuickAutoBattleReward));
  UpdateGuideMission();
  if (Player().LastClearedStage > kLastStageWithoutNotifications) Start(AskForNotifications());
}

void UICampaign::Close() {
  AutoBattles().HideAutoBattle();
  Screen::Close();
  Ui().Close(UIType::kSideMenu);
}

// --- How far the player is

void UICampaign::ShowProgress() {
  const int stage = Player().CurrentStageNum;
  const auto chapter = Data().ChapterInfoDataStorage()->GetChapterData(Player().CurrentChapter);
  // Without a row for the chapter the count is 1, so the player appears to be at the last stage.
  const int count = chapter ? chapter->StageNumber : 1;
  const bool isLast = stage >= count;
  // The bar measures the gaps between stages, not the stages. At stage 3 of 5, two of four gaps
  // lie behind the player, so the bar is half of kMaxStageBarSize, about 130 wide. At stage 1 it
  // has no width.
  const float width = Share(stage - 1, count - 1) * kMaxStageBarSize;
  m_imageStageBar->GetNode().SetWidth(width);
  m_stageMarker->SetOffset({width + kMarkerGap, 0});
  m_imageStageBar->SetPicture(isLast ? "stage-bar/last" : "stage-bar/way");
  m_imageStageIcon->SetPicture(isLast ? "stage-mark/last" : "stage-mark/way");
  m_textStageNum->SetText(std::to_string(stage));
  m_textStageNum->SetActive(!isLast);
  m_bossGo->SetActive(isLast);
  m_textChapterNum->SetText(Texts().GetString("ui_campaign_chapter", Player().CurrentChapter));
}

void UICampaign::UpdateNotice() const {
  for (const auto& notice : m_uiNotices) notice->UpdateAllNotices();
}

void UICampaign::UpdateGuideMission() {
  const auto missions = Player().GetGuideMissionInfos();
  // The first uncleared mission in the list's order is shown; when none is left, or the list is
  // empty, the item is hidden.
  const auto next = std::ranges::find_if(missions, [](const auto& mission) { return !mission->IsClear; });
  m_guideMissionItem->SetActive(next != missions.end());
  if (next != missions.end()) m_guideMissionItem->Setup(*next);
}

// --- The box of idle rewards

Task UICampaign::ShowAutoReward() {
  const auto& minutes = Player().GameConstants().AutoBattleRewardBoxTimes;
  // No stage is -1, so the first pass always draws the box.
  int shown = -1;
  while (true) {
    const int stage = IdleBox::OfPlayer().Stage(minutes);
    // The look is checked each second but touched only when the stage changes. Stage 3 lights
    // parts 0, 1 and 2 and turns the rest off.
    if (stage != shown) {
      m_autoBattleRewardImage->SetPicture(Format("idle-box/{0}", stage));
      for (int part = 0; part < IdleBox::kFull; ++part) {
        m_autoBattleRewardObjectList[static_cast<std::size_t>(part)]->SetActive(part < stage);
      }
    }
    shown = stage;
    // The loop has no end of its own; ResetAutoReward() stops it through m_boxTask.
    co_await Seconds(1);
  }
}

void UICampaign::ResetAutoReward() {
  // The old task is stopped first, or two loops would draw the same box.
  m_boxTask.Stop();
  m_boxTask = Start(ShowAutoReward());
}

Vec2 UICampaign::GetRewardBoxPos() const { return m_autoBattleRewardImage->GetNode().WorldPosition(); }

void UICampaign::OnClickAutoBattleReward() {
  // With no time passed there is nothing to claim, so the popup opens without a request. The
  // missing reward also keeps it from emptying the box.
  if (IdleBox::OfPlayer().IsEmpty()) return ShowReward({});
  const auto onReward = [this](const RewardResult& reward, const auto&) {
    // This comes before the restart because the popup's SetInfo() empties the box; the new task
    // then starts from the new claim time.
    ShowReward(reward);  // empty within the first minute
    ResetAutoReward();
  };
  Api().SendChapterAutoBattleReward(false, Alive(this, onReward));
}

void UICampaign::ShowReward(const Ref<protocol::RewardResultInfo>& reward) {
  Ui().Open<UIAutoBattleRewardPopup>()->SetInfo(reward);
}

void UICampaign::OnClickQuickBattleReward() {
  // OnOpen() hides the button while this is locked, but the shortcut above gets here without the
  // button, so the lock is tested again.
  if (!Gated(ContentLimitDataType::kIconQuickAutoBattleReward, SoundType::None)) return;
  LeadTo(UIType::kFastAutoBattleConfirm);
}

void UICampaign::OnClickDeveloper() { LeadTo(UIType::kTempGetItem); }

// --- Into the next stage

void UICampaign::OnClickPlayGame() { StartCurrentStage(kType); }

void UICampaign::OnPlayGame() {
  // The login of a new day would cut off the dialogue or lesson that begins here, and a lesson counts as seen at once.
  if (ErrorPolicy::TakeDailyReset()) return ErrorPolicy::ResetRefreshDailyTime();
  // Read once, so that the dialogue and the lesson are for the same stage.
  const int stage = Player().GetCurrentStageID();
  Close();
  Ui().Close(UIType::kMain);
  // The party screen opens before the dialogue and the lesson start, so both have it beneath them.
  OpenPartyForCurrentStage(kType);
  PlayDialogue(StartType::kStageBattleBefore, stage, {});
  StartTutorial(StartType::kStageBattleBefore, stage);
}

void UICampaign::OnClickChapterMap() { LeaveFor(UIType::kCampaignInfo); }

void UICampaign::OnClickChapterButton() {
  // The map keeps the way back it was last given, so it is set on each visit from here; otherwise
  // an earlier kCampaignInfo could lead the player to the chapter list.
  Ui().Get<UICampaignMap>()->SetPreUI(UIType::kMain);
  LeaveFor(UIType::kCampaignMap);
}

void UICampaign::LeaveFor(UIType screen) {
  Accept(SoundType::sfx_UI_screen_change);
  // The next screen opens before this one and the main frame close.
  Ui().Open(screen);
  Ui().Close(UIType::kMain);
  Close();
}

}  // namespace game
