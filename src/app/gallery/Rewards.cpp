/*
 * Supplies the gallery with pictures of the reward screens: missions, passes, events, attendance
 * and mail. Most samples first write a fixed state into the player's data held by the client, such
 * as points, days and rewards already taken, then open the screen and click through to the wanted
 * tab or item. The edits are not undone here afterwards. The table at the end ties screens and
 * variants to the functions.
 */
#include "app/gallery/GallerySamples.h"
#include "features/rewards/events/UIEvent.h"
#include "features/rewards/events/UIEventRewardPopup.h"
#include "features/rewards/mail/UIPostPopup.h"
#include "features/rewards/missions/UIMissionPopup.h"
#include "features/rewards/passes/UIPremiumShop.h"
#include "gamedata/Data.h"
#include "player/ClientDataManager.h"
#include "player/PassManager.h"
#include "protocol/growth/Attendance.h"

namespace game {
namespace {

using protocol::MissionType;
using PassTab = UIPremiumShop::ToggleType;

// The daily group is edited even when the type asks for the achievements. It needs at least two
// missions, since the first and the second get counts.
void ShowMissions(MissionType type) {
  const auto daily = Player().GetMissionGroupInfo(MissionType::Daily);
  daily->MissionPoint->Point = 70;
  daily->ReceivedRewardTier = {1};
  daily->MissionList[0]->Count = 3;
  daily->MissionList[1]->Count = 1;
  Ui().Open<UIMissionPopup>()->OnClickTap(type);
}

// The first tier's rewards are taken.
void ShowPass(PassTab tab, int passID, int gauge) {
  const auto pass = PassManager::Instance()->GetPassInfo(passID);
  pass->Guage = gauge;
  // The ID of the taken reward is worked out from the pass: pass 2 gives 200, entered as both the
  // free and the premium one.
  pass->ReceivedFreeRewardList = pass->ReceivedPremiumRewardList = {passID * 100};
  PassManager::Instance()->UpdateCurrentPassIndex(passID);
  LeaveHome();
  Ui().Open<UIPremiumShop>()->OnClickToggle(tab);
}

void ShowEvents() {
  LeaveHome();
  Ui().Open(UIType::kEvent);
}

// Every attendance is at its third day, and the first one is taken.
void ShowEvent(int eventID) {
  // All attendances get the same state, so the event's ID need not be matched to one of them.
  for (const auto& attendance : Player().AttendanceList) {
    attendance->Day = 3;
    attendance->ReceivedRewardList = {1};
  }
  ShowEvents();
  // The click goes to the screen that ShowEvents has just opened, so it has to come last.
  Ui().Get<UIEvent>()->OnShortCutClickItem(eventID);
}

// Nothing in the game opens this popup, so it is built here, and destroyed once its picture is taken.
void ShowEventReward() {
  auto& popup = Blueprint<UIEventRewardPopup>::Load("UIEventRewardPopup").Spawn(Ui().Open(UIType::kEvent)->GetNode());
  popup.SetInfo(*Data().EventDataStorage()->GetEventData(2));
  popup.Open();
  // The closure holds only a reference to the popup, so Alive ties it to the popup's life.
  Ui().SleepEndEvent(1, Alive(&popup, [&popup] { popup.Destroy(); }));
}

// The place counts from 0, so the samples "gift", "many" and "letter" rest on the order of the
// player's first three mails.
void ShowMail(std::size_t place) { Ui().Open<UIPostPopup>()->OpenInfoPopup(Player().PostInfos[place]); }

const RegisterSamples kSamples{
    {.Screen = UIType::kMission, .Open = [] { ShowMissions(MissionType::Daily); }},
    {.Screen = UIType::kMission, .Variant = "achievements", .Open = [] { ShowMissions(MissionType::Achievement); }},
    {.Screen = UIType::kPremiumShop, .Open = [] { ShowPass(PassTab::kChapterPass, 1, 1); }},
    {.Screen = UIType::kPremiumShop, .Variant = "missions", .Open = [] { ShowPass(PassTab::kMissionPass, 2, 420); }},
    {.Screen = UIType::kPremiumShop, .Variant = "tower", .Open = [] { ShowPass(PassTab::kInfinityPass, 3, 3); }},
    {.Screen = UIType::kPremiumShop, .Variant = "dungeon", .Open = [] { ShowPass(PassTab::kInstancePass, 4, 70); }},
    {.Screen = UIType::kEvent, .Open = ShowEvents},
    {.Screen = UIType::kEvent, .Variant = "reward", .Open = ShowEventReward},
    {.Screen = UIType::kAttendanceSpecial, .Open = [] { ShowEvent(1); }},
    {.Screen = UIType::kAttendanceSpecial, .Variant = "second", .Open = [] { ShowEvent(6); }},
    {.Screen = UIType::kAttendance, .Open = [] { ShowEvent(4); }},
    {.Screen = UIType::kAttendance, .Variant = "long", .Open = [] { ShowEvent(5); }},
    {.Screen = UIType::kEventShortcut, .Open = [] { ShowEvent(2); }},
    {.Screen = UIType::kEventShortcut, .Variant = "pickup", .Open = [] { ShowEvent(3); }},
    {.Screen = UIType::kPost, .Variant = "gift", .Open = [] { ShowMail(0); }},
    {.Screen = UIType::kPost, .Variant = "many", .Open = [] { ShowMail(1); }},
    {.Screen = UIType::kPost, .Variant = "letter", .Open = [] { ShowMail(2); }},
};

}  // namespace
}  // namespace game
