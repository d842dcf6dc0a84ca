/*
 * Sends the start, finish and reward requests of the battle modes and carries each answer back to
 * the caller. A start sends a deck and leaves its answer to OnStarted, which gets the seed
 * callback. A finish sends the log made by FinishedPlayLog, or the logs held by the stage. Where
 * an answer changes the player, that happens before done, so the callback sees the new state.
 * Player() and Stage() are shared state and must still describe the battle when it finishes.
 */
#include "player/answers/Battles.h"
#include "gamedata/tables/StageInfoData.h"
#include "net/api/PlayLogs.h"
#include "player/StageManager.h"
#include "protocol/battle/Bounty.h"
#include "protocol/battle/Chapter.h"
#include "protocol/battle/InfiniteDungeon.h"
#include "protocol/battle/SubCampaign.h"

namespace game {

using namespace protocol;

// Chapter and stage come from the player's current state, not from the caller, so both must be
// right before this call. The deck is dereferenced at once and must not be null.
void HalvenorNetworkManager::SendChapterStartReqeust(const Ref<DeckInfo>& deck, Call<int> onSeed) {
  const ChapterStartReqeust request{
      .Chapter = Player().CurrentChapter,
      .Stage = Player().GetCurrentStageID(),
      .Deck = deck->Deck,
      .DeckType = deck->Type,
  };
  Send(request, OnStarted(onSeed));
}

void HalvenorNetworkManager::SendChapterFinishReqeust(bool isWin, Call<RewardResult> done) {
  // Cleared before the request leaves, so the clearing cannot wipe anything written while the
  // answer is handled.
  EditPlayer().ClearBattleResultMission();
  Send(ChapterFinishRequest{.PlayLog = FinishedPlayLog(isWin)}, [=](ChapterFinishResult& answer) {
    // A loss applies nothing here, yet done still receives whatever reward the answer carries.
    if (isWin) ApplyChapterFinish(answer.LevelUpRewardResultList);
    LoadingOff();
    done(answer.RewardResult);
  });
}

void HalvenorNetworkManager::SendChapterMultiPartyFinishReqeust(Call<RewardResult> done) {
  const auto& playLogs = Stage().PartyStagePlayLogList;
  // There is no isWin parameter: every party's log is marked as won, so this call fits only a won
  // battle. The entries are shared with the stage, which sees the mark too.
  for (const auto& playLog : playLogs) playLog->IsPlayerWin = true;
  EditPlayer().ClearBattleResultMission();
  Send(ChapterMultiPartyFinishRequest{.PlayLogList = playLogs}, [=](ChapterMultiPartyFinishResult& answer) {
    ApplyChapterFinish(answer.LevelUpRewardResultList);
    LoadingOff();
    done(answer.RewardResult);
  });
}

void HalvenorNetworkManager::SendChapterPlayStatus(int chapter, Call<Players> done) {
  Send(ChapterPlayStatusRequest{.Chapter = chapter}, [=](ChapterPlayStatusResult& answer) {
    done(answer.PlayInfoList);
    LoadingOff();
  });
}

void HalvenorNetworkManager::SendChapterAutoBattleReward(bool isQuick, Call<RewardResult, List<RewardResult>> done) {
  Send(ChapterAutoBattleRewardRequest{.IsQuick = isQuick}, [=](ChapterAutoBattleRewardResult& answer) {
    LoadingOff();
    ApplyChapterAutoBattleReward(isQuick, answer.RewardResult, answer.LevelUpRewardResultList);
    done(answer.RewardResult, answer.LevelUpRewardResultList);
  });
}

void HalvenorNetworkManager::SendPlayLogRequest(PlayType type, int stageID, Call<const PlayLogResult&> done) {
  Send(PlayLogRequest{.Type = type, .Stage = stageID}, [=](PlayLogResult& answer) {
    // The caller gets the answer by reference and should copy what it needs after the callback
    // returns.
    done(answer);
    LoadingOff();
  });
}

void HalvenorNetworkManager::SendPlayerInfoRequest(List<Text> uids, Call<Players> done) {
  Send(PlayerInfoRequest{.UIDList = uids}, [=](PlayerInfoResult& answer) {
    done(answer.PlayInfoList);
    LoadingOff();
  });
}

void HalvenorNetworkManager::SendBountyStart(int bountyID, int stageID, const Ref<DeckInfo>& deck, Call<int> onSeed) {
  Send(BountyStartReqeust{.BountyID = bountyID, .Stage = stageID, .Deck = deck->Deck}, OnStarted(onSeed));
}

void HalvenorNetworkManager::SendBountyFinish(bool isWin, Call<RewardResult> done) {
  EditPlayer().ClearBattleResultMission();
  Send(BountyFinishRequest{.PlayLog = FinishedPlayLog(isWin)}, [=](BountyFinishResult& answer) {
    if (isWin) ApplyBountyFinish();
    LoadingOff();
    done(answer.RewardResult);
  });
}

void HalvenorNetworkManager::BuyBountyTicket(bool isAD, Call<> done) {
  Send(BountyBuyTicketRequest{.isAD = isAD}, [=] {
    ApplyBuyBountyTicket(isAD);
    LoadingOff();
    done();
  });
}

void HalvenorNetworkManager::SendSubCampaignChapterStart(int chapterID, int stageID, const Ref<DeckInfo>& deck,
                                                         Call<int> onSeed) {
  Send(SubCampaignChapterStartReqeust{.SubCampaignChapterID = chapterID, .Stage = stageID, .Deck = deck->Deck},
       OnStarted(onSeed));
}

void HalvenorNetworkManager::SendSubCampaignChapterFinish(bool isWin, Call<RewardResult> done) {
  Send(SubCampaignChapterFinishRequest{.PlayLog = FinishedPlayLog(isWin)}, [=](SubCampaignChapterFinishResult& answer) {
    // Chapter and stage are read when the answer arrives, not when the request is sent, so the
    // stage must not be swapped in between.
    if (isWin) EditPlayer().ClearSendSubCampaignChapter(Stage().StageInfoData->ChapterNumber, Stage().StageID);
    LoadingOff();
    done(answer.RewardResult);
  });
}

void HalvenorNetworkManager::SendSubCampaignClaimStarCollectReward(int chapterID, int rewardTier,
                                                                   Call<RewardResult> done) {
  const SubCampaignClaimStarCollectRewardRequest request{.SubCampaignChapterID = chapterID, .RewardTier = rewardTier};
  Send(request, [=](SubCampaignClaimStarCollectRewardResult& answer) {
    // Chapter and tier are the ones sent with the request, so the claim is booked under exactly
    // what was asked for.
    ApplySubCampaignClaimStarCollectReward(chapterID, rewardTier, answer.RewardResult);
    done(answer.RewardResult);
    LoadingOff();
  });
}

void HalvenorNetworkManager::SendInfiniteDungeonStart(int stageTypeID, int stageID, const Ref<DeckInfo>& deck,
                                                      Call<int> onSeed) {
  Send(InfiniteDungeonStartReqeust{.InfiniteDungeonID = stageTypeID, .Stage = stageID, .Deck = deck->Deck},
       OnStarted(onSeed));
}

void HalvenorNetworkManager::SendInfiniteDungeonFinish(bool isWin, Call<RewardResult> done) {
  EditPlayer().ClearBattleResultMission();
  Send(InfiniteDungeonFinishRequest{.PlayLog = FinishedPlayLog(isWin)}, [=](InfiniteDungeonFinishResult& answer) {
    // Stage() is read late here as well, so it must still hold the stage that was fought.
    if (isWin) EditPlayer().ClearInfinityDungeonStage(Stage().StageType, Stage().StageID);
    LoadingOff();
    done(answer.RewardResult);
  });
}

}  // namespace game
