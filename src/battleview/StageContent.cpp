#include "battleview/StageContent.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "engine/Input.h"
#include "gamedata/Data.h"
#include "gamedata/tables/StageInfoData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "net/client/ErrorPolicy.h"
#include "player/ArenaManager.h"
#include "player/BountyToday.h"
#include "player/ClientDataManager.h"
#include "player/LocalChanges.h"
#include "player/StageManager.h"
#include "shell/StringBagStorage.h"
#include "ui/Story.h"
#include "ui/UIManager.h"
#include "ui/kit/Tap.h"

namespace game {
namespace {

using Deck = Ref<protocol::DeckInfo>;

// Puts the dialogue of a won battle between the answer to the finish request and `done`.
Call<RewardResult> WithDialogueIfWon(bool isWin, StartType moment, Call<RewardResult> done) {
  if (!isWin) return done;
  return [moment, done](const RewardResult& reward) {
    PlayDialogue(moment, Stage().StageID, [done, reward] { done(reward); });
  };
}

// --- The campaign

void StartChapter(const Deck& deck, Call<int> onSeed) {
  Api().SendChapterStartReqeust(deck, [onSeed](int seed) {
    PlayDialogue(StartType::kStageBattleStart, Stage().StageID, [onSeed, seed] { onSeed(seed); });
  });
}

// The server hears of the battles of several parties only when the last party has won.
void FinishParty(bool isWin, Call<RewardResult> done) {
  const auto& log = FinishedPlayLog(isWin);
  if (!isWin) Stage().SetPartyStagePlayLog(log);
  if (isWin && Stage().SetClearPartyStage(log)) return Api().SendChapterMultiPartyFinishReqeust(std::move(done));
  done(MakeRef<protocol::RewardResultInfo>());
}

void FinishChapter(bool isWin, Call<RewardResult> done) {
  if (Stage().isPartyStage) return FinishParty(isWin, std::move(done));
  Api().SendChapterFinishReqeust(isWin, WithDialogueIfWon(isWin, StartType::kStageBattleEnd, std::move(done)));
}

// The dialogue is that of the next stage.
void AfterChapter(Call<> then) {
  PlayDialogue(StartType::kStageEndCampaign, Player().GetCurrentStageID(), std::move(then));
}

// --- The arena. Its matches are started and finished before they are shown, so its row needs neither function.

void RefreshArena(Call<> then) {
  Api().SendArenaInfoRquest([then] {
    Arenas().UpdateCurrentArenaInfo();
    if (!Arenas().CurrentArenaInfo) return then();  // the arena has closed meanwhile
    Api().SendArenaRankingRequest(Arenas().CurrentArenaInfo->ArenaID, then);
  });
}

// --- Side stories

void StartSideStory(const Deck& deck, Call<int> onSeed) {
  if (ErrorPolicy::TakeDailyReset()) return ErrorPolicy::ResetRefreshDailyTime();  // the dialogue plays only once
  PlayDialogue(StartType::kSubChapterStageBattleStart, Stage().StageID, [deck, onSeed] {
    Api().SendSubCampaignChapterStart(Stage().StageInfoData->ChapterNumber, Stage().StageID, deck, onSeed);
  });
}

void FinishSideStory(bool isWin, Call<RewardResult> done) {
  Api().SendSubCampaignChapterFinish(isWin,
                                     WithDialogueIfWon(isWin, StartType::kSubChapterStageBattleEnd, std::move(done)));
}

void AfterSideStory(Call<> then) {
  PlayDialogue(StartType::kSubChapterStageEndCampaign, Stage().StageID, std::move(then));
}

// --- Guild hunts

void StartHunt(const Deck& deck, Call<int> onSeed) {
  Api().SendGuildHuntStartRequest(deck, Stage().SubTypeID, std::move(onSeed));
}

// The boss never falls, so every hunt is reported as won.
void FinishHunt(bool, Call<RewardResult> done) { Api().SendGuildHuntFinishReqeust(true, std::move(done)); }

// --- Bounties and towers

// The bounty may have closed while the party was chosen. The server would refuse it, which leads to the login scene.
void StartBounty(const Deck& deck, Call<int> onSeed) {
  if (!IsOpenToday(*Data().BountyDataStorage()->GetBountyData(Stage().SubTypeID))) return Refuse("ui_bounty_over");
  Api().SendBountyStart(Stage().SubTypeID, Stage().StageID, deck, std::move(onSeed));
}
void FinishBounty(bool isWin, Call<RewardResult> done) { Api().SendBountyFinish(isWin, std::move(done)); }

void StartTower(const Deck& deck, Call<int> onSeed) {
  Api().SendInfiniteDungeonStart(static_cast<int>(Stage().StageType), Stage().StageID, deck, std::move(onSeed));
}
void FinishTower(bool isWin, Call<RewardResult> done) { Api().SendInfiniteDungeonFinish(isWin, std::move(done)); }

// --- The dungeon

void StartDungeon(const Deck& deck, Call<int> onSeed) { Api().SendInstanceDungeonStart(deck, std::move(onSeed)); }
void FinishDungeon(bool isWin, Call<RewardResult> done) { Api().SendInstanceDungeonFinish(isWin, std::move(done)); }

constexpr StageContent kContents[] = {
    {StageType::kChapter, StartChapter, FinishChapter, UIType::kCampaign, AfterChapter},
    {StageType::kSubCampaignChapter, StartSideStory, FinishSideStory, UIType::kSubCampaignChapter, AfterSideStory},
    {StageType::kArena, nullptr, nullptr, UIType::kArena, nullptr, RefreshArena},
    {StageType::kBounty, StartBounty, FinishBounty, UIType::kBounty},
    {StageType::kInstance, StartDungeon, FinishDungeon, UIType::kInstanceDungeon},
    {StageType::kInfinite, StartTower, FinishTower, UIType::kInfinityDungeon},
    {StageType::kHalvenor, StartTower, FinishTower, UIType::kInfinityDungeon},
    {StageType::kVoziv, StartTower, FinishTower, UIType::kInfinityDungeon},
    {StageType::kDaruzed, StartTower, FinishTower, UIType::kInfinityDungeon},
    {StageType::kOutlaw, StartTower, FinishTower, UIType::kInfinityDungeon},
    {StageType::kGuildHunt, StartHunt, FinishHunt, UIType::kGuild},
};

}  // namespace

void ReturnTo(UIType screen) {
  const auto opened = Ui().Open(screen);
  engine::Input::Create().Spare();  // whoever taps on means the way back, not what lies there now
  if (auto* origin = dynamic_cast<StageScreen*>(opened.Get())) origin->OnStageEnd(Stage().StageType);
}

Row<StageContent> ContentOf(StageType type) {
  const auto* found = std::find_if(std::begin(kContents), std::end(kContents),
                                   [type](const StageContent& content) { return content.StageType == type; });
  return found == std::end(kContents) ? nullptr : found;
}

void OpenStageScreen() {
  if (const auto content = ContentOf(Stage().StageType)) ReturnTo(content->Screen);
}

void TryStageAgain(const Call<>& leave) {
  if (ErrorPolicy::TakeDailyReset()) return ErrorPolicy::ResetRefreshDailyTime();
  leave();
  ReturnTo(UIType::kCharacterSelect);
}

void ConfirmLeavingStage(Call<> leave) {
  if (!Stage().HasUnreportedVictories()) return leave();
  const auto giveUp = [leave] {
    Stage().ClearedPartyStageList.clear();
    leave();
  };
  Ui().Ask(
      {.message = Texts().GetString("mn_chr_forming_28"), .ok = giveUp, .cancelButton = true, .closeButton = true});
}

}  // namespace game
