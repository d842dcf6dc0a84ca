#include "core/Records.h"
#include "gamedata/Enums.h"
#include "gamedata/tables/InstanceItemData.h"
#include "net/api/PlayLogs.h"
#include "player/InstanceDungeonManager.h"
#include "player/PassManager.h"

namespace game {

using namespace protocol;

namespace {

void FillDungeonPass(const RewardResult& reward) {
  const auto tokens = reward ? FindBy(reward->ItemInfos, &ItemInfo::ItemID, ItemID::InstanceToken) : nullptr;
  if (tokens) PassManager::Instance()->IncreasePassGuage(PassManager::kInstancePassID, static_cast<int>(tokens->Count));
}

}  // namespace

void HalvenorNetworkManager::SendInstanceDungeonStart(const Ref<DeckInfo>& deck, Call<int> onSeed) {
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
  Player().ClearBattleResultMission();
  Send(request, [=](InstanceDungeonFinishResult& answer) {
    if (isWin) Dungeon().SetClearItemAndCharacter(answer.InstanceItemSelectList, answer.CampCharacterSelectList);
    FillDungeonPass(answer.RewardResult);
    LoadingOff();
    done(answer.RewardResult);
  });
}

void HalvenorNetworkManager::SendInstanceDungeonRewardRequest(int instanceDungeonID, int stage,
                                                              Call<RewardResult> done) {
  const InstanceDungeonRewardRequest request{.InstanceDungeonID = instanceDungeonID, .Stage = stage};
  Send(request, [=](InstanceDungeonRewardResult& answer) {
    Dungeon().ClearStage(stage);
    Player().GiveReward(answer.RewardResult, false, true);
    done(answer.RewardResult);
    LoadingOff();
  });
}

void HalvenorNetworkManager::SendInstanceSelectItemRequest(int instanceDungeonID, int stage, int itemID, Call<> done) {
  const InstanceDungeonSelectItemRequest request{
      .InstanceDungeonID = instanceDungeonID, .Stage = stage, .InstanceItemID = itemID};
  Send(request, [=](InstanceDungeonSelectItemResult& answer) {
    Dungeon().SelectInstanceItem(itemID);
    Dungeon().SelectItemAffectedCharacter(answer.AffectedCharacterList);
    if (itemID == InstanceItemData::kHpChargeItemID) Dungeon().InstanceDungeonInfo->StartHP = 1;
    if (itemID == InstanceItemData::kRageChargeItemID) Dungeon().InstanceDungeonInfo->StartSkillGuage = 1;
    done();
    LoadingOff();
  });
}

void HalvenorNetworkManager::SendInstanceSelectCharacterRequest(Text characterUID, Call<> done) {
  const InstanceDungeonInfo& run = *Dungeon().InstanceDungeonInfo;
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
    Dungeon().SelectItemAffectedCharacter(answer.AffectedCharacterList);
    Dungeon().InstanceDungeonInfo->StartHP = 1;
    Dungeon().InstanceDungeonInfo->StartSkillGuage = 1;
    done();
    LoadingOff();
  });
}

}  // namespace game
