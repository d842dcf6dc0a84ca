/*
 * Draws the map of the current run and sends a tap on a slot to its battle, camp or chest. The run
 * is read afresh through Run() each time, and its LastClearedStage decides which slot is current,
 * whether a battle lies ahead and where the map scrolls. Opening offers pending items first, then
 * draws, then scrolls. A battle closes the screen, while a camp and a chest come back through
 * NextLevelOpen, which redraws the same icons.
 */
#include "features/content/dungeon/UIInstanceDungeon.h"

#include <algorithm>

#include "features/content/dungeon/DungeonRules.h"
#include "features/content/dungeon/InstanceStageIcon.h"
#include "gamedata/Data.h"
#include "gamedata/tables/InstanceStageData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/InstanceDungeonManager.h"
#include "player/StageManager.h"
#include "ui/frame/SubMenus.h"
#include "ui/lists/ScrollToCenter.h"
#include "ui/routes/BattleRoutes.h"
#include "ui/routes/RewardRoutes.h"
#include "ui/widgets/UIRemainTimeText.h"

namespace game {
namespace {

const RegisterClass<UIInstanceDungeon> kClass;

// The run is dereferenced unchecked, so one must exist before the screen opens.
const protocol::InstanceDungeonInfo& Run() { return *Dungeon().InstanceDungeonInfo; }

}  // namespace

void UIInstanceDungeon::Bind(Binder& b) {
  b("m_instanceStageIcons", m_instanceStageIcons)("m_scrollRect", m_scrollRect)("m_textRemainTime", m_textRemainTime);
  b.On("OnClickMemberInfo", &UIInstanceDungeon::OnClickMemberInfo).On("OnClickInfo", &UIInstanceDungeon::OnClickInfo);
  b.On("OnClickItemStorage", &UIInstanceDungeon::OnClickItemStorage);
  b.On("OnClickEmergency", &UIInstanceDungeon::OnClickEmergency).On("OnClickClose", &UIInstanceDungeon::OnClickClose);
}

void UIInstanceDungeon::Initialize() {
  for (const auto& icon : m_instanceStageIcons) {
    // Hooked up once, since SetInfo later fills these same icons again instead of making new ones.
    icon->Clicked = [this](const InstanceStageData& slot) { OnClickSlot(slot); };
  }
}

void UIInstanceDungeon::OnOpen() {
  LeaveContentsHub();
  // With ten slots the offer opens while LastClearedStage is 8 or less; at 9 only the last slot
  // remains and the offer is skipped.
  if (IsBattleAhead() && !OfferedItems().empty()) Ui().Open(UIType::kInstanceItemSelect);
  // This comes after the offer: the countdown of an expired run asks for a login at once, which must cover it.
  SetInfo();
  // Scrolling comes last because SetInfo decides which icons are visible, and so where the current
  // one lies.
  ScrollToCurrentSlot();
}

bool UIInstanceDungeon::OnBackPressed() {
  if (!IsActive()) return false;
  Accept();
  ReturnToContentsHub(*this);
  return true;
}

// --- The map

int UIInstanceDungeon::SlotCount() const {
  const int lastSlot = Data().InstanceStageDataStorage()->GetInstanceLastSlot(Run().InstanceDungeonID);
  // Taking the smaller number keeps IconOf(SlotCount()) inside the list: 12 slots in the table and
  // 10 icons give 10.
  return std::min(lastSlot, static_cast<int>(m_instanceStageIcons.size()));
}

// Items and revives are of no use when only the last chest is left.
bool UIInstanceDungeon::IsBattleAhead() const { return Run().LastClearedStage < SlotCount() - 1; }

InstanceStageIcon& UIInstanceDungeon::IconOf(int slotNumber) const {
  // Slot numbers start at 1 and list positions at 0, so slot 3 is icon 2. Nothing checks the range
  // here; callers must pass 1 up to the number of icons.
  return *m_instanceStageIcons[static_cast<std::size_t>(slotNumber - 1)];
}

void UIInstanceDungeon::SetInfo() {
  // NextLevelOpen runs SetInfo again while the screen is open. The earlier countdown is stopped
  // before its handle is overwritten, as nothing here could reach it afterwards.
  m_countdown.Stop();
  m_countdown =
      Start(UIRemainTimeText::UpdateRemainTime(Run().ExpireTime, m_textRemainTime, ErrorPolicy::ResetRefreshDailyTime));
  // The loop runs over the icons and not up to SlotCount(), so that icons without a row in this
  // dungeon get hidden.
  for (int slot = 1; slot <= std::ssize(m_instanceStageIcons); ++slot) {
    const auto row = DungeonSlot(slot);
    IconOf(slot).SetActive(!!row);
    if (row) IconOf(slot).Setup(row, BattleNumberOf(slot), slot == SlotCount());
  }
}

void UIInstanceDungeon::ScrollToCurrentSlot() {
  // SetInfo may just have shown or hidden icons, so the layout is brought up to date before
  // positions are read.
  GetNode().LayoutNow();
  // With all slots cleared there is no next one: at 10 of 10 the line below would ask for slot 11.
  if (Run().LastClearedStage >= SlotCount()) return m_scrollRect->SetVerticalPosition(1);
  ScrollToCenter(*m_scrollRect, IconOf(Run().LastClearedStage + 1).GetNode());
}

void UIInstanceDungeon::MoveScrollLastStage() { ScrollToCenterSmoothly(*m_scrollRect, IconOf(SlotCount()).GetNode()); }

void UIInstanceDungeon::MoveScrollCurrentStage() {
  // The minimum keeps a finished run on its last slot, where adding 1 would go past it.
  ScrollToCenterSmoothly(*m_scrollRect, IconOf(std::min(Run().LastClearedStage + 1, SlotCount())).GetNode());
}

void UIInstanceDungeon::NextLevelOpen() {
  SetInfo();
  // LastClearedStage must already count the slot just finished, for the flag goes there. It must
  // be at least 1, since slot 0 has no icon.
  IconOf(Run().LastClearedStage).OnFlagAnimation();
}

// --- The slots

void UIInstanceDungeon::OnClickSlot(const InstanceStageData& slot) {
  switch (slot.StageType) {
    case InstanceDungeonStageType::kStage: return EnterBattle(slot);
    case InstanceDungeonStageType::kCamp: return EnterCamp();
    case InstanceDungeonStageType::kReward: return OpenChest(slot);
  }
}

void UIInstanceDungeon::EnterBattle(const InstanceStageData& slot) {
  // The stage is set first, and InstanceStageInfo is tested only after that. A refusal leaves this
  // screen open.
  Dungeon().SetCurrentStage(slot.SlotNumber);
  if (!Dungeon().InstanceStageInfo) return Refuse("ui_instance_nobody_here");
  Accept();
  Close();
  // The stage manager gets the number of the battle, not that of the slot.
  Stage().SetCurrentStage(StageType::kInstance, BattleNumberOf(slot.SlotNumber), 0, true);
  Ui().Open(PartyRoute{PartyRoute::ListType::Instance, protocol::DeckType::InstanceDungeon, kType});
}

void UIInstanceDungeon::EnterCamp() {
  // Refusing here keeps the recruit popup from opening with nothing to choose.
  if (OfferedRecruits().empty()) return Refuse("ui_instance_nobody_here");
  LeadTo(UIType::kInstanceMemberSelect);
}

void UIInstanceDungeon::OpenChest(const InstanceStageData& slot) {
  Accept();
  const auto showReward = [this](const RewardResult& reward) {
    // The redraw and the flag are handed to the reward screen as its follow-up instead of running
    // at once. This callback has its own Alive, apart from the one around the request, because it
    // is kept beyond the server's answer.
    Ui().Open(RewardRoute{.Reward = reward, .Then = Alive(this, [this] { NextLevelOpen(); })});
  };
  Api().SendInstanceDungeonRewardRequest(slot.DungeonIndex, slot.SlotNumber, Alive(this, showReward));
}

void UIInstanceDungeon::OnClickEmergency() {
  // The same test as for the item offer in OnOpen, so both end at the last slot.
  IsBattleAhead() ? LeadTo(UIType::kInstanceRevive) : Refuse("ui_instance_revive_needless");
}

}  // namespace game
