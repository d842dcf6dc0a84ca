/*
 * Runs the level sync centre in its two states. Until the resonance is unlocked it shows the
 * leading characters and, when possible, the unlock button; afterwards it shows the resonance's
 * level, points and price. SetInfo chooses between them by IsExceedLevel, and the sorted grid of
 * slots is filled in both. The unlock's reward waits in m_unlockReward while the show plays, and
 * EndUnlock hands it out, whether the show or the closing of the screen gets there first.
 */
#include "features/characters/levelsync/UILevelSync.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "core/Format.h"
#include "core/Records.h"
#include "engine/base/Preferences.h"
#include "features/characters/levelsync/Resonance.h"
#include "features/characters/levelsync/UIExceedRewardPopup.h"
#include "features/characters/levelsync/UISyncCenterCharacterPlacement.h"
#include "features/characters/sheet/LevelUp.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "player/LevelSyncManager.h"
#include "player/answers/LevelSync.h"
#include "ui/frame/UIMain.h"
#include "ui/frame/UIVoziv.h"
#include "ui/messages/UIInfoPopup.h"
#include "ui/widgets/UICurrency.h"
#include "ui/widgets/UINeedCurrencyBar.h"

namespace game {
namespace {

const RegisterClass<UILevelSync> kClass;

constexpr const char* kLevelSyncSortKey = "kLevelSyncSortKey";
constexpr const char* kSortNameKeys[] = {"ui_sort_default", "ui_battle_09", "ui_sort_group"};  // by SortType
constexpr int kSortTypes = static_cast<int>(std::size(kSortNameKeys));

LevelSyncManager& Sync() { return *LevelSyncManager::Instance(); }

// Compares with greater-than, so the highest rank comes first. By grade, a character of grade 5
// precedes one of grade 4 whatever their realms; in the other order the realm decides first and
// the grade second. The UID settles ties, which keeps the order the same from one sort to the
// next.
bool IsCharacterBefore(const TempCharacterInfo& a, const TempCharacterInfo& b, UILevelSync::SortType sortType) {
  const auto rankOf = [sortType](const TempCharacterInfo& character) {
    const int realm = static_cast<int>(character.RealmType());
    return sortType == UILevelSync::SortType::Grade ? std::tuple(character.Grade(), realm, character.UID())
                                                    : std::tuple(realm, character.Grade(), character.UID());
  };
  return rankOf(a) > rankOf(b);
}

}  // namespace

void UILevelSync::Bind(Binder& b) {
  b("m_currency", m_currency)("m_placementsGo", m_placementsGo)("m_unlockExceedButton", m_unlockExceedButton);
  b("m_placements", m_placements, LevelSyncManager::kSyncCharacterNum);
  b("m_textSlotCount", m_textSlotCount)("m_textSort", m_textSort)("m_grid", m_grid);
  b("m_exceedGo", m_exceedGo)("m_textExceedLevel", m_textExceedLevel)("m_expGauge", m_expGauge);
  b("m_textCombatPower", m_textCombatPower)("m_costBar", m_costBar)("m_unlockShow", m_unlockShow);
  b("m_levelupButtons", m_levelupButtons, 2)("m_textLevelups", m_textLevelups, 2);
  b.On("OnClickSort", &UILevelSync::OnClickSort).On("OnLimitLevelInfo", &UILevelSync::OnLimitLevelInfo);
  b.On("OnClickUnlockExceedLevel", &UILevelSync::OnClickUnlockExceedLevel);
  b.On("OnClickExceedLevelup", &UILevelSync::OnClickExceedLevelup);
  b.On("OnClickBlockedLevelup", &UILevelSync::OnClickBlockedLevelup);
  b.On("OnClickExceedLevelInfo", &UILevelSync::OnClickExceedLevelInfo);
}

void UILevelSync::Initialize() {
  m_currency->SetInfo({ItemID::SyncCard, ItemID::Cash});
  // The saved number is used as an index into kSortNameKeys, so it is forced into 0 to 2: a stored
  // 7 becomes 2, a stored -1 becomes 0.
  m_sortType = static_cast<SortType>(std::clamp(engine::Prefs().GetInt(kLevelSyncSortKey), 0, kSortTypes - 1));
}

// --- Coming and going

void UILevelSync::OnOpen() {
  // The list of leaders is set up again unless it has exactly one character for each placement.
  // This must precede SetInfo, which shows that list.
  if (Sync().HighLevelCharacterInfos.size() != LevelSyncManager::kSyncCharacterNum) Sync().InitCharacterSyncLevel();
  SetInfo();
}

void UILevelSync::Close() {
  Accept();
  EndUnlock();  // the reward is not lost when something closes the screen during the show
  for (const auto& placement : m_placements) placement->Clear();
  if (const auto town = Ui().Get<UIVoziv>()) town->UpdateNotice(UIVoziv::NoticeType::LevelSync);
  Player().GoodsChanged(BottomToggleType::kCharacter);  // the roster's badge depends on levels and free equipment
  Screen::Close();
}

void UILevelSync::SetInfo() {
  const bool isExceed = Sync().IsExceedLevel;
  ShowTwin(m_exceedGo, m_placementsGo, isExceed);
  m_unlockExceedButton->SetActive(!isExceed && Sync().IsExceedAble);
  isExceed ? UpdateLevelup() : ShowLeaders();
  UpdateSlotDatas();
}

void UILevelSync::ShowLeaders() {
  const auto& leaders = Sync().HighLevelCharacterInfos;
  // All placements are emptied first, so those beyond the end of a shorter list do not keep an
  // earlier character. The list must not be longer than m_placements.
  for (const auto& placement : m_placements) placement->Clear();
  for (std::size_t i = 0; i < leaders.size(); ++i) m_placements[i]->SetInfo(*leaders[i]);
}

void UILevelSync::ShowTotalPower() {
  m_textCombatPower->SetText(Format("{0:N0}", Player().UpdateTotalPower()));
  Ui().Get<UIMain>()->UpdateCombatpower();
}

void UILevelSync::OnLimitLevelInfo() {
  Ui().Open<UIScrollInfoPopup>()->SetInfo("ui_synccenter_title", "ui_synccenter_info");
}

// --- The slots

void UILevelSync::UpdateSlotDatas() {
  ShowSorted(MakeSyncEntries());
  ShowSlotCount();
}

void UILevelSync::UpdateSelectedSyncCharacter(int slotNum) {
  // Updates the one entry in place without sorting, so the slot does not jump away under the
  // player's finger; it moves at the next sort. The number must belong to a listed entry, because
  // the result of the search is used directly.
  FindBy(m_grid.Entries(), &UILevelSyncData::SlotNum, slotNum)->UpdateSlotInfo();
  m_grid.Refresh();
  ShowSlotCount();
  ShowTotalPower();
}

void UILevelSync::ShowSlotCount() {
  const auto& slots = Sync().LevelSyncList();
  // A slot counts as taken when it holds a character's UID. With 3 taken out of 10 the label reads
  // 3/10.
  const auto taken = std::ranges::count_if(slots, [](const auto& slot) { return !slot->CharacterUID.IsEmpty(); });
  m_textSlotCount->SetText(Format("{0}/{1}", taken, slots.size()));
}

// The slot to unlock and the placeholders have the highest numbers, so they come last in every order.
bool UILevelSync::IsCompareSyncSlotData(const UILevelSyncData& a, const UILevelSyncData& b, SortType sortType) {
  // Entries without slot information are compared by number even when the other one has it. This
  // agrees with the rules below just because their numbers are the highest; otherwise the order
  // would contradict itself, which the sort does not allow.
  if (sortType == SortType::SlotNum || !a.SyncCenterSlotInfo || !b.SyncCenterSlotInfo) return a.SlotNum < b.SlotNum;
  if (a.UICharacterItemData && b.UICharacterItemData) {
    return IsCharacterBefore(*a.UICharacterItemData->TempCharacterInfo, *b.UICharacterItemData->TempCharacterInfo,
                             sortType);
  }
  // Exactly one of the two can be occupied here, and the occupied slot goes before the free one.
  if (a.UICharacterItemData || b.UICharacterItemData) return bool(a.UICharacterItemData);
  // Two free slots: the shorter DelayTime goes first, then the lower number. Slot 7 with a delay
  // of 0 precedes slot 2 with a delay of 600.
  return std::tie(a.SyncCenterSlotInfo->DelayTime, a.SlotNum) < std::tie(b.SyncCenterSlotInfo->DelayTime, b.SlotNum);
}

// Takes the list by value, so that OnClickSort can pass the grid's own entries, have them sorted
// apart and given back to the same grid.
void UILevelSync::ShowSorted(List<Ref<UILevelSyncData>> entries) {
  std::ranges::sort(entries,
                    [this](const auto& a, const auto& b) { return IsCompareSyncSlotData(*a, *b, m_sortType); });
  m_grid.Initialize(std::move(entries));
  m_textSort->SetText(Texts().GetString(kSortNameKeys[static_cast<int>(m_sortType)]));
}

void UILevelSync::OnClickSort() {
  Accept();
  // Steps through the three orders in a circle: 0, 1, 2 and back to 0.
  const int next = (static_cast<int>(m_sortType) + 1) % kSortTypes;
  m_sortType = static_cast<SortType>(next);
  ShowSorted(m_grid.Entries());
  engine::Prefs().SetInt(kLevelSyncSortKey, next);
  engine::Prefs().Flush();
}

// --- The unlock of the resonance

void UILevelSync::OnClickUnlockExceedLevel() {
  Accept();
  Api().SendSyncCenterUnlockLevelLimitRequest(Alive(this, [this](const RewardResult& reward) { ShowUnlock(reward); }));
}

void UILevelSync::ShowUnlock(const RewardResult& reward) {
  // The reward is stored before the show starts, so that Close finds it at any moment. If the
  // screen was closed before the answer came, there is no show and no popup, and the reward is
  // given at once.
  m_unlockReward = reward;
  if (IsActive()) {
    Start(PlayUnlock());
  } else {
    EndUnlock();
  }
}

// The screen changes to its unlocked state one second in, while the show is still up. The reward
// is given at the end, after 1.75 seconds of waiting.
Task UILevelSync::PlayUnlock() {
  PlaySound(SoundType::sfx_UI_content_unlock);
  m_unlockShow->Show();
  m_unlockShow->Play("Start");
  co_await Seconds(1);
  SetInfo();
  ShowTotalPower();
  co_await Seconds(0.25F);
  m_unlockShow->Play("End");
  co_await Seconds(0.5F);
  const RewardResult reward = EndUnlock();
  // The reward is empty here if Close has already taken it; then no popup opens.
  if (reward) Ui().Open<UIExceedRewardPopup>()->SetInfo(reward);
}

// Hides the show and gives the reward that waits, if there is one. Returns that reward.
RewardResult UILevelSync::EndUnlock() {
  m_unlockShow->Hide();
  // Taking the reward out and leaving an empty one behind makes a second call harmless to the
  // count: the same reward is not given twice. Close comes here on ordinary visits too, so
  // GiveUnlockReward is also called with an empty reward.
  const RewardResult reward = std::exchange(m_unlockReward, {});
  GiveUnlockReward(reward);
  return reward;
}

// --- The resonance

void UILevelSync::UpdateLevelup() {
  const protocol::SyncCenterResonatingLevelInfo& resonance = *Player().ResonatingLevelInfo;
  const int cap = Sync().SyncExceedMaxLevel;
  // A cap of 0 is not printed; the level then stands alone.
  m_textExceedLevel->SetText(Format("<size=25>Lv.</size>{0}", resonance.Level) +
                             (cap == 0 ? "" : Format("<size=28><color=white>/{0}", cap)));
  // The gauge is full when one point is missing, not when the level is complete. With 10 points
  // needed it divides by 9, so 9 points fill it, which is also when IsLastResonancePoint turns
  // true.
  m_expGauge->SetValue(Share(resonance.EXP, ResonancePointsNeeded() - 1));
  ShowPrice(*m_costBar, resonance.Level);
  // ShowPrice must run first, as IsAble is read from the bar it fills. The second button needs
  // both a payable price and a level below the cap; in all other cases the first one is shown.
  ShowTwin(m_levelupButtons[1], m_levelupButtons[0], m_costBar->IsAble && !IsResonanceAtCap());
  for (const auto& text : m_textLevelups) {
    text->SetText(Texts().GetString(IsLastResonancePoint() ? "mn_character_04" : "ui_synccenter_button_exp"));
  }
  ShowTotalPower();
}

void UILevelSync::OnClickExceedLevelup() {
  // The point that completes the level is not sent from here but leads to the screen for the
  // level-up. With 10 needed, the points up to the ninth are sent one at a time, and the panel is
  // redrawn after each answer.
  if (IsLastResonancePoint()) return LeadTo(UIType::kSyncLevelup);
  Accept();
  Api().SendSyncCenterLevelUpRequest(1, Alive(this, [this] { UpdateLevelup(); }));
}

void UILevelSync::OnClickBlockedLevelup() {
  // The blocked button appears for two reasons, so below the cap the price is the one that
  // remains. At the cap, a cap of 0 gets a message of its own.
  if (!IsResonanceAtCap()) return Refuse("mn_nom_shop_09");
  Refuse(Sync().SyncExceedMaxLevel == 0 ? "ui_synccenter_exceed_no_cap" : "ui_synccenter_exceed_at_cap");
}

void UILevelSync::OnClickExceedLevelInfo() { LeadTo(UIType::kSyncLevelInfo); }

}  // namespace game
