/*
 * Sends the requests of an instance dungeon run, from start through item, character and revive
 * choices to the finish and its reward. Dungeon() holds the shared state of the run: several
 * methods read their ids from it, so it must be loaded before they are called. Answers are applied
 * to the local state before done is called.
 */
#include "player/answers/Dungeon.h"
#include "net/api/PlayLogs.h"
#include "player/InstanceDungeonManager.h"

namespace game {

using namespace protocol;

void HalvenorNetworkManager::SendInstanceDungeonStart(const Ref<DeckInfo>& deck, Call<int> onSeed) {
  // Both the dungeon info and the stage info are dereferenced here, so a run and a stage must have
  // been chosen.
  const InstanceDungeonStartReqeust request{
      .InstanceDungeonID = Dungeon().InstanceDungeonInfo->InstanceDungeonID,
      .Stage = Dungeon().InstanceStageInfo->Stage,
      .Deck = deck->Deck,
  };
  Send(request, OnStarted(onSeed));
}

void HalvenorNetworkManager::SendInstanceDungeonFinish(bool isWin, Call<RewardResult> done) {
  const InstanceDungeonFinishRequest request{
      .PlayLog = FinishedPlayLog(isWin),
      .InstanceCharacterPlayList = Dungeon().CurrentInstanceCharacterPlayInfos,
  };
  // Comes after the request is built, so the play log and character list are gathered before
  // anything is cleared.
  EditPlayer().ClearBattleResultMission();
  Send(request, [=](InstanceDungeonFinishResult& answer) {
    // Runs after a loss too, unlike the finishes of other modes that apply only a win; isWin is
    // passed on to tell the cases apart.
    ApplyInstanceDungeonFinish(isWin, answer);
    LoadingOff();
    done(answer.RewardResult);
  });
}

void HalvenorNetworkManager::SendInstanceDungeonRewardRequest(int instanceDungeonID, int stage,
                                                              Call<RewardResult> done) {
  const InstanceDungeonRewardRequest request{.InstanceDungeonID = instanceDungeonID, .Stage = stage};
  Send(request, [=](InstanceDungeonRewardResult& answer) {
    ApplyInstanceDungeonReward(stage, answer.RewardResult);
    done(answer.RewardResult);
    LoadingOff();
  });
}

void HalvenorNetworkManager::SendInstanceSelectItemRequest(int instanceDungeonID, int stage, int itemID, Call<> done) {
  const InstanceDungeonSelectItemRequest request{
      .InstanceDungeonID = instanceDungeonID, .Stage = stage, .InstanceItemID = itemID};
  Send(request, [=](InstanceDungeonSelectItemResult& answer) {
    ApplyInstanceSelectItem(itemID, answer.AffectedCharacterList);
    done();
    LoadingOff();
  });
}

void HalvenorNetworkManager::SendInstanceSelectCharacterRequest(Text characterUID, Call<> done) {
  const InstanceDungeonInfo& run = *Dungeon().InstanceDungeonInfo;
  // The choice belongs to the stage after the last cleared one: with LastClearedStage at 4, stage
  // 5 is sent.
  const InstanceDungeonSelectCharacterRequest request{
      .InstanceDungeonID = run.InstanceDungeonID, .Stage = run.LastClearedStage + 1, .CharacterUID = characterUID};
  Send(request, [=] {
    Dungeon().SelectInstanceCampCharacter(characterUID);
    done();
    LoadingOff();
  });
}

void HalvenorNetworkManager::SendInstanceReviveCharacterRequest(Call<> done) {
  const InstanceDungeonReviveCharacterRequest request{Dungeon().InstanceDungeonInfo->InstanceDungeonID};
  Send(request, [=](InstanceDungeonReviveCharacterResult& answer) {
    // Only the characters listed in the answer are passed on, so the server decides who is
    // affected.
    ApplyInstanceReviveCharacter(answer.AffectedCharacterList);
    done();
    LoadingOff();
  });
}

}  // namespace game
