/*
 * Shows how a battle ended and leads the player on. The three public setters share ShowOutcome,
 * which resets the panels, and ShowParty, which fills the scene behind them. A victory or an arena
 * match then starts Celebrate, a coroutine held in m_celebration, which OnClickScreen can cut
 * short by putting everything into its final state at once. OnClickNext goes on to the next party
 * or through CloseAndOpenMain and LeaveForStageScreen back to the stage's own screen. Items taken
 * apart on arrival wait in m_autoDismantleItems until Close shows them.
 */
#include "battleview/UIBattleResult.h"

#include <utility>

#include "battleview/RewardDrop.h"
#include "battleview/StageContent.h"
#include "battleview/UIBattleMissionLine.h"
#include "battleview/UIBattlePlace.h"
#include "battleview/UIGuildHuntProgressBar.h"
#include "battleview/UISubCampaignChapterBattleResult.h"
#include "battleview/arena/UIArenaBattleResultPanel.h"
#include "engine/Input.h"
#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/StageInfoData.h"
#include "model/ArenaRules.h"
#include "model/Nickname.h"
#include "net/client/ErrorPolicy.h"
#include "player/ArenaManager.h"
#include "player/ClientDataManager.h"
#include "player/StageManager.h"
#include "shell/SoundManager.h"
#include "ui/kit/TouchBlock.h"
#include "ui/routes/BattleRoutes.h"
#include "ui/routes/RewardRoutes.h"
#include "ui/widgets/ShortcutManager.h"
#include "ui/widgets/UIGetItemPopup.h"

namespace game {
namespace {

const RegisterClass<UIBattleResult> kClass;

constexpr Color kLocked{84, 84, 84, 255};
constexpr Color kOpen{204, 204, 204, 255};

// A place where a defeated player can get stronger. A shortcut leads there.
struct GrowthContent {
  ContentLimitDataType Limit;
  ShortcutType Shortcut;
};
constexpr GrowthContent kGrowth[] = {{ContentLimitDataType::kCharacterMenu, ShortcutType::CharacterMenu},
                                     {ContentLimitDataType::kIngameShop, ShortcutType::IngameShop}};

// The arena's parties fight all their rounds before the result screen opens.
bool ArePartiesLeft() {
  // With this false for the arena, OnClickNext leaves its result instead of starting the stage
  // again.
  return Stage().isPartyStage && !Stage().IsAllClearPartyStage && Stage().StageType != StageType::kArena;
}

using Fighters = List<Ref<protocol::PlayLogGameCharacterInfo>>;

// The kinds that the player has never had, each once. His album lacks them until the reward is given.
List<int> NewHeroes(const Ref<protocol::RewardResultInfo>& reward) {
  List<int> heroes;
  if (!reward) return heroes;
  for (const auto& hero : reward->CharacterInfos) {
    // A hero taken apart on arrival does not join the party, so he is no newcomer even if his kind
    // was never owned.
    if (!IsKnownCharacter(hero) || hero->AutoDismantled || Player().GetEncyclopediaInfo(hero->DataID)) continue;
    if (!heroes.Contains(hero->DataID)) heroes.push_back(hero->DataID);
  }
  return heroes;
}

// A new hero is the greatest reward of all.
std::string HeadingOf(const Ref<protocol::RewardResultInfo>& reward) {
  List<std::string> names;
  for (const int hero : NewHeroes(reward)) {
    names.push_back(Texts().GetString(Data().CharacterDataStorage()->GetCharacterData(hero)->Name));
  }
  if (names.empty()) return Texts().GetString("ui_battle_rewards");
  if (names.size() == 1) return Texts().GetString("ui_battle_new_hero", names[0]);
  // The last name stays apart because the text takes it as its own argument. With A, B and C the
  // loop adds only B, so the arguments are A and B joined, and then C.
  std::string allButLast = names[0];
  for (std::size_t i = 1; i + 1 < names.size(); ++i) allButLast += Texts().GetString("ui_list_joint") + names[i];
  return Texts().GetString("ui_battle_new_heroes", allButLast, names.back());
}

}  // namespace

void UIBattleResult::Bind(Binder& b) {
  b("m_winObjects", m_winObjects)("m_loseObjects", m_loseObjects)("m_missionBlock", m_missionBlock);
  b("m_rewardsGo", m_rewardsGo)("m_uiRewardGridController", m_uiRewardGridController)("m_textRewards", m_textRewards);
  b("m_guildHuntProgressBar", m_guildHuntProgressBar);
  b("gifts", m_gifts)("m_place", m_place)("m_textNewHero", m_textNewHero)("m_chapterWinPanel", m_chapterWinPanel)(
      "m_subChapterWinPanel", m_subChapterWinPanel);
  b("m_partyStageDisableGos", m_partyStageDisableGos)("m_nextPartyGo", m_nextPartyGo);
  b("m_uiArenaBattleResultPanel", m_uiArenaBattleResultPanel)("m_chapterEnableGos", m_chapterEnableGos);
  b("m_textPartiesWon", m_textPartiesWon)("m_textNextParty", m_textNextParty);
  b("m_textFailShortCut", m_textFailShortCut)("m_failMoveButtons", m_failMoveButtons);
  b.On("OnClickNext", &UIBattleResult::OnClickNext).On("OnClickRetry", &UIBattleResult::OnClickRetry);
  b.On("OnClickBattleReport", &UIBattleResult::OnClickBattleReport);
  b.On("OnClickFailShortcut", &UIBattleResult::OnClickFailShortcut).On("OnClickScreen", &UIBattleResult::OnClickScreen);
}

void UIBattleResult::Close() {
  Ui().UpdateCurrency(true);
  // The list is emptied as it is taken, so closing twice does not open the popup twice.
  const auto dismantled = std::exchange(m_autoDismantleItems, {});
  if (!dismantled.empty()) Ui().Open<UIGetItemPopup>()->SetAutoDismantleItems(dismantled);
  m_place->Dismiss();
  Screen::Close();
}

// --- What it shows

void UIBattleResult::SetResult(const Ref<battle::BattleLogger>& result, const Ref<protocol::RewardResultInfo>& reward) {
  m_battleLogger = result;
  // Only a victory fills this list again, so after a defeat Close must not find the items of an
  // earlier battle in it.
  m_autoDismantleItems.clear();
  // This comes first because it hides and shows whole panels, and the steps after it adjust that
  // state.
  ShowOutcome(result->IsLeftSideWin);
  ShowParty(Player().PlayLog, result->IsLeftSideWin, reward);
  if (result->IsLeftSideWin) {
    ShowWin(reward);
  } else {
    ShowLoss();
  }
}

void UIBattleResult::SetGuildHuntResult(const UIGuildHuntProgressBar& ingameProgressBar,
                                        const Ref<battle::BattleLogger>& result,
                                        const Ref<protocol::RewardResultInfo>& reward) {
  // The win is written into the shared logger itself, not just passed on. SetResult picks the
  // victory branch by it, and CloseAndOpenMain and LeaveForStageScreen read it again when the
  // player leaves.
  result->IsLeftSideWin = true;
  SetResult(result, reward);
  // The bar can be shown only after SetResult, since ShowOutcome hides it. The reward block is
  // shown here even if ShowWin found nothing to put into it.
  m_guildHuntProgressBar->CopyProgressBar(ingameProgressBar);
  m_guildHuntProgressBar->Show();
  m_rewardsGo->Show();
}

void UIBattleResult::ShowPartiesLeft() {
  for (const auto& node : m_partyStageDisableGos) node->SetActive(!ArePartiesLeft());
  m_nextPartyGo->SetActive(ArePartiesLeft());
  if (!ArePartiesLeft()) return;
  const int won = static_cast<int>(Stage().ClearedPartyStageList.size());
  m_textPartiesWon->SetText(Texts().GetString("ui_party_stage_won", won, Stage().StageInfoData->PartyCount));
  // The index counts from 0 and the text from 1, so index 1 is announced as party 2.
  m_textNextParty->SetText(Texts().GetString("ui_party_stage_next", Stage().CurrentPartyStageIndex + 1));
}

void UIBattleResult::SetArenaResult(const Ref<protocol::RewardResultInfo>& reward) {
  const bool isWin = IsArenaMatchWon(Arenas().PlayLogs);
  ShowOutcome(isWin);
  // ShowOutcome has just shown these nodes, so hiding them before that call would have no effect.
  for (const auto& node : m_chapterEnableGos) node->Hide();
  m_chapterWinPanel->Hide();
  m_subChapterWinPanel->Hide();
  PlaySound(isWin ? SoundType::sfx_UI_battle_exit_victory : SoundType::sfx_UI_battle_exit_defeat);
  if (reward) m_autoDismantleItems = reward->AutoDismantleRewardInfos;
  // The last round supplies the party that is shown and its fallen, so PlayLogs must hold at least
  // one round.
  ShowParty(Arenas().PlayLogs.back(), isWin, reward);
  m_uiArenaBattleResultPanel->SetInfo(isWin, reward);
  // The show runs after a lost match too, whereas SetResult starts it only for a victory.
  m_celebration = Start(Celebrate(m_uiArenaBattleResultPanel->Rewards()));
}

void UIBattleResult::ShowOutcome(bool isWin) {
  Start(IgnoreHaste());
  // A show left over from an earlier result must not go on animating the panels that are filled
  // anew here.
  m_celebration.Stop();
  SoundManager::Instance()->StopBGM();
  m_winObjects->SetActive(isWin);
  m_loseObjects->SetActive(!isWin);
  m_uiArenaBattleResultPanel->Hide();
  m_guildHuntProgressBar->Hide();
  for (const auto& node : m_chapterEnableGos) node->Show();
  ShowPartiesLeft();
}

void UIBattleResult::ShowParty(const Ref<protocol::PlayLogInfo>& log, bool isWin,
                               const Ref<protocol::RewardResultInfo>& reward) {
  List<UIBattlePlace::Fighter> party;
  // Without a log, or without a player in it, the party is empty, and the place shows only its
  // picture and any newcomers.
  for (const auto& fighter : log && log->Player ? log->Player->GameCharacterLogInfoList : Fighters()) {
    if (IsKnownCharacter(fighter->GameCharacter)) party.push_back({fighter->GameCharacter->DataID, fighter->IsDead});
  }
  // NewHeroes compares the reward with the encyclopedia as it is now, and so does HeadingOf below.
  // Both have to run before the reward is entered there.
  m_place->Gather(party, isWin, NewHeroes(reward));
  m_textNewHero->SetText(HeadingOf(reward));
}

void UIBattleResult::ShowWin(const Ref<protocol::RewardResultInfo>& reward) {
  const bool isSideStory = Stage().StageType == StageType::kSubCampaignChapter;
  m_chapterWinPanel->SetActive(!isSideStory);
  m_subChapterWinPanel->SetActive(isSideStory);
  if (isSideStory) {
    m_subChapterWinPanel->SetInfo();
    // The empty list makes Celebrate end with the stars instead of dropping rewards. A side story
    // returns here, so the mission line and the reward grid are left alone.
    m_celebration = Start(Celebrate({}));
    return;
  }
  PlaySound(SoundType::sfx_UI_battle_exit_victory);
  if (reward) m_autoDismantleItems = reward->AutoDismantleRewardInfos;
  m_uiRewardGridController.SetData(reward);
  m_rewardsGo->SetActive(!m_uiRewardGridController.IsNoneItem());
  m_textRewards->SetText(HeadingOf(reward));
  m_missionBlock->SetMissionString(Player().GetBattleResultMission());
  m_celebration = Start(Celebrate(m_uiRewardGridController));
}

void UIBattleResult::ShowLoss() {
  PlaySound(SoundType::sfx_UI_battle_exit_defeat);
  // The labels and buttons are bound in the order of kGrowth, so a new entry there needs a third
  // element in both arrays. A locked place keeps its label in grey but loses its button.
  for (std::size_t i = 0; i < std::size(kGrowth); ++i) {
    const bool isLocked = IsLocked(kGrowth[i].Limit);
    m_textFailShortCut[i]->SetTint(isLocked ? kLocked : kOpen);
    m_failMoveButtons[i]->SetActive(!isLocked);
  }
}

// Plays the opening, then the scene of the newcomers if there are any, then the gifts. Each
// co_await is a point where OnClickScreen may stop it for good, so whatever a later step would set
// up has to be done there as well.
Task UIBattleResult::Celebrate(Weak<ListView> rewards) {
  // Remembered for OnClickScreen, which has to drop what is left of the list after stopping this
  // coroutine.
  m_rewardsToCome = rewards;
  SetGiftsTouchable(false);
  const auto animator = GetNode().Get<Animator>();
  co_await animator->PlayToEnd("Open");
  if (m_place->Welcome()) {
    PlaySound(SoundType::sfx_UI_gacha_result_effect);
    co_await animator->PlayToEnd("Join");
  }
  // Not awaited, so the rewards or stars begin to arrive while this animation is still playing.
  animator->Play("Gifts");
  SetGiftsTouchable(true);
  if (rewards) {
    co_await DropRewards(rewards);
  } else {
    co_await m_subChapterWinPanel->PlayStars();
  }
}

// A tap on what cannot be seen yet is one on the screen.
void UIBattleResult::SetGiftsTouchable(bool isTouchable) {
  m_gifts->SetTouchable(isTouchable);
  m_uiArenaBattleResultPanel->GetNode().SetTouchable(isTouchable);
}

void UIBattleResult::OnClickScreen() {
  // Once the show has ended, a tap on the screen has nothing left to shorten.
  if (!m_celebration.IsRunning()) return;
  // Stopped before anything else, or the coroutine could carry on and play its next animation over
  // the final state set below.
  m_celebration.Stop();
  // The newcomers may or may not be visible already. Showing them a second time changes nothing,
  // so the point reached by the show does not matter.
  m_place->Welcome();
  SetGiftsTouchable(true);
  GetNode().Get<Animator>()->Play("Idle");
  // The list is empty for a side story, which has stars in place of rewards.
  if (m_rewardsToCome) DropRemainingRewards(*m_rewardsToCome);
  m_subChapterWinPanel->EndStars();
}

// --- Where it leads

void UIBattleResult::CloseAndOpenMain() {
  const auto content = ContentOf(Stage().StageType);
  // A stage type without an entry leads nowhere from here, and the screen stays open.
  if (!content) return;
  auto leave = Alive(this, [this] { LeaveForStageScreen(); });
  // Each hook receives the way out as a callback and is responsible for calling it. A refresh
  // takes precedence over AfterWonResult, which is used only after a victory. Without either hook
  // the screen is left at once.
  if (content->RefreshScreenData) return content->RefreshScreenData(leave);
  if (!content->AfterWonResult || !m_battleLogger->IsLeftSideWin) return leave();
  content->AfterWonResult(leave);
}

void UIBattleResult::LeaveForStageScreen() {
  const bool isCampaignWin = Stage().StageType == StageType::kChapter && m_battleLogger->IsLeftSideWin;
  // A lesson or a question that the next screen begins would be lost in the login of a new day.
  if (ErrorPolicy::TakeDailyReset()) {
    Stage().IsVictoryToBeFollowed = isCampaignWin;
    // With no level to celebrate, the reset runs directly. Otherwise it is handed to the level-up
    // screen as what comes next, so the two do not run at the same time.
    if (Player().LevelUpRewards.empty()) return ErrorPolicy::ResetRefreshDailyTime();
    Ui().Open(LevelUpRoute{.Then = ErrorPolicy::ResetRefreshDailyTime});  // the login would not celebrate the level
    return;
  }
  Ui().Close(UIType::kBattleResult);  // closed first, since the screen that opens asks which one was closed
  OpenStageScreen();
  // Asked for only after the stage screen has been opened, so that the question follows it.
  if (isCampaignWin && Player().LastClearedStage == kNicknameStage) Ui().Open(UIType::kNickname);
}

bool UIBattleResult::OnBackPressed() {
  if (!IsActive()) return false;
  // The back key does the same as the next button, including the start of the next party, and
  // counts as handled.
  OnClickNext();
  return true;
}

void UIBattleResult::OnClickNext() {
  // Whoever taps on from the battle sees what it has brought before he leaves.
  if (m_celebration.IsRunning() && engine::Input::Create().IsTappingOn()) {
    OnClickScreen();
    return engine::Input::Create().Spare(engine::Input::kNext);
  }
  // While parties remain, going on means fighting the same stage again with the next one, which is
  // the same path as a retry.
  if (ArePartiesLeft()) return OnClickRetry();
  Accept();
  CloseAndOpenMain();
}

void UIBattleResult::OnClickRetry() {
  Accept();
  // The screen is not closed here but by the callback, so it stays until TryStageAgain calls that.
  TryStageAgain([] { Ui().Close(UIType::kBattleResult); });
}

void UIBattleResult::OnClickBattleReport() {
  const bool isArena = Stage().StageType == StageType::kArena;
  // The arena's report gets the logs of all rounds, any other battle a list with its single log.
  Ui().Open(isArena ? BattleReportRoute{Arenas().PlayLogs} : BattleReportRoute{{Player().PlayLog}});
}

void UIBattleResult::OnClickFailShortcut(int index) {
  if (index == MoveChangePos) return OnClickRetry();
  // The buttons count from 1 for growth, since 0 is the retry handled above: index 1 gives
  // kGrowth[0] and index 2 gives kGrowth[1]. Any other index would read outside the table.
  const GrowthContent& content = kGrowth[index - CharacterUpgrade];
  // Checked before closing, so that a refused player still has this screen.
  if (!Gated(content.Limit, SoundType::None)) return;
  Ui().Close(UIType::kBattleResult);
  Ui().Open(UIType::kCampaign);
  ShortcutManager::Create().OnClickShortCut(content.Shortcut);
}

}  // namespace game
