/*
 * Fills the dispatch board with made-up missions and opens it, its popups and the management
 * popup. OpenDispatch replaces the player's dispatch data before the screen opens, and the samples
 * for grade, staffing and fast dispatch go on from there. The management samples open their popup
 * alone and then, for two of them, a smaller popup inside it.
 */
#include "app/gallery/GallerySamples.h"
#include "core/TimeUtility.h"
#include "features/content/dispatch/UIDispatch.h"
#include "features/content/dispatch/UIDispatchManagementPopup.h"
#include "features/content/dispatch/UIDispatchSelectPopup.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

using namespace protocol;

// Sets just the ID, so the state and the finish time keep their defaults.
Ref<DispatchMissionInfo> Ready(int id) { return MakeRef(DispatchMissionInfo{.DispatchID = id}); }

// Counts from the server's clock, so the time left is right whenever the gallery runs. With 0
// minutes the mission is at its end though still marked as ongoing; with 15 it has a quarter of an
// hour to go.
Ref<DispatchMissionInfo> Ongoing(int id, int minutesLeft) {
  const DateTime finish = TimeUtility::ServerBaseUtcNow() + TimeSpan::FromMinutes(minutesLeft);
  return MakeRef(DispatchMissionInfo{.DispatchID = id, .State = DispatchMissionState::ONGOING, .FinishTime = finish});
}

UIDispatch& OpenDispatch() {
  // The list mixes waiting, finished and running missions, so one picture shows the three cases.
  EditPlayer().InitDispatchInfo(MakeRef(DispatchInfo{
      .Grade = 2, .ClearCount = 9, .MissionList = {Ready(19), Ongoing(7, 0), Ongoing(1, 15), Ready(14), Ready(8)}}));
  return *Ui().Open<UIDispatch>();
}

void ShowStaffing() {
  OpenDispatch();
  DispatchTeam team = DispatchMissions().front();
  // Puts the first candidate into slot 0, so the popup shows a team partly staffed. That slot
  // needs at least one candidate.
  team.Pick(0, team.Candidates(0).front());
  Ui().Open<UIDispatchSelectPopup>()->SetInfo(team);
}

UIDispatchManagementPopup& OpenManagement() {
  UIDispatchManagementPopup& popup = *Ui().Open<UIDispatchManagementPopup>();
  popup.SetInfo();
  return popup;
}

void ShowManagementGrid() {
  // The inner popup is a member of the management popup, not a screen of Ui(), so it is opened and
  // filled by hand after its owner.
  const auto inner = OpenManagement().UIDispatchCharacterSelectPopup;
  inner->Open();
  inner->SetInfo();
}

void ShowManagementCharacter() {
  const auto inner = OpenManagement().UIDispatchCharacteReleasePopup;
  inner->Open();
  inner->SetInfo(MakeRef<UICharacterItemData>(Player().TempCharacterInfos[0]));
}

const RegisterSamples kSamples{
    {.Screen = UIType::kDispatch, .Open = OpenDispatch},
    {.Screen = UIType::kDispatchGrade, .Open = [] { OpenDispatch().OnClickGarde(); }},
    {.Screen = UIType::kDispatchSelect, .Open = ShowStaffing},
    {.Screen = UIType::kFastDispatch, .Open = [] { OpenDispatch().OnClickFastDispatch(); }},
    {.Screen = UIType::kDispatchManagement, .Open = OpenManagement},
    {.Screen = UIType::kDispatchManagement, .Variant = "select", .Open = ShowManagementGrid},
    {.Screen = UIType::kDispatchManagement, .Variant = "release", .Open = ShowManagementCharacter},
};

}  // namespace
}  // namespace game
