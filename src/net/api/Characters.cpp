#include "core/Records.h"
#include "net/api/Send.h"
#include "protocol/core/Option.h"
#include "protocol/growth/Character.h"
#include "protocol/growth/Equipment.h"
#include "protocol/growth/Training.h"

namespace game {

using namespace protocol;

namespace {

// An answer that grants nothing gives the caller no reward to show.
auto OnStrengthened(Call<RewardResult> done) {
  return [done](CharacterStrengthenResult& answer) {
    LoadingOff();
    auto& reward = answer.RewardResult;
    const bool isEmpty = reward && reward->AutoDismantleRewardInfos.empty() && reward->CharacterInfos.empty() &&
                         reward->ItemInfos.empty();
    if (isEmpty) reward = nullptr;
    Player().GiveReward(reward, false, true);
    done(reward);
  };
}

Ref<EquipmentEquipInfo> Equip(const Text& characterUID, const Text& itemUID) {
  return MakeRef(EquipmentEquipInfo{.CharacterUID = characterUID, .EquipmentUID = itemUID});
}

}  // namespace

void HalvenorNetworkManager::SendCharacterLevelUp(Text uid, int levelUpCount, Call<> done, Call<> failed) {
  const auto onFail = [failed](RequestErrorType error) {
    if (failed) failed();
    RequestErrorProcess(error);
  };
  Send(CharacterLevelUpReqeust{.TargetUID = uid, .LevelUpCount = levelUpCount}, LoadingOffThen(done),
       {.OnFail = onFail});
}

void HalvenorNetworkManager::SendCharacterStrengthen(Text targetUID, List<Text> materialUIDs, Call<RewardResult> done) {
  SendFastCharacterStrengthen(
      {MakeRef(TargetMaterialInfo{.TargetUID = targetUID, .MaterialUIDList = materialUIDs, .StrengthenCount = 1})},
      done);
}

void HalvenorNetworkManager::SendFastCharacterStrengthen(List<Ref<TargetMaterialInfo>> targets,
                                                         Call<RewardResult> done) {
  Send(CharacterStrengthenReqeust{.TargetMaterialList = targets}, OnStrengthened(done));
}

void HalvenorNetworkManager::SendChracterDismantle(List<Text> uids, Call<RewardResult> done) {
  Send(CharacterDismantleReqeust{.MaterialUIDList = uids}, [=](CharacterDismantleResult& answer) {
    LoadingOff();
    Player().GiveReward(answer.RewardResult, false, true);
    for (const Text& uid : uids) Player().RemoveCharacter(uid);
    done(answer.RewardResult);
  });
}

void HalvenorNetworkManager::SendCharacterReset(Text uid, Call<> done) {
  Send(CharacterResetReqeust{.MaterialUIDList = {uid}}, [=](CharacterResetResult& answer) {
    LoadingOff();
    Player().GiveReward(answer.RewardResult, true, true);
    done();
  });
}

void HalvenorNetworkManager::SendCharacterRevertRquest(List<Text> uids, Call<RewardResult> done) {
  Send(CharacterRevertReqeust{.MaterialUIDList = uids}, [=](CharacterRevertResult& answer) {
    done(answer.RewardResult);
    LoadingOff();
  });
}

void HalvenorNetworkManager::SendCharacterInvenIncrease(Call<> done) {
  Send(CharacterInvenIncreaseReqeust{}, LoadingOffThen(done));
}

void HalvenorNetworkManager::SendTrainSlotUpdate(Ref<TrainingSlotInfo> slot, Call<> done, Call<> failed) {
  Send(TrainingSlotUpdateReqeust{.Slot = slot}, LoadingOffThen(done), {.OnFail = AndThen(failed)});
}

void HalvenorNetworkManager::SendEquipmentEquip(const List<Text>& equipItems, Text characterUID,
                                                const List<Text>& releaseItems, Call<> done) {
  EquipmentEquipReqeust request;
  for (const Text& item : equipItems) request.EquipRequestList.push_back(Equip(characterUID, item));
  for (const Text& item : releaseItems) request.EquipRequestList.push_back(Equip({}, item));
  Send(request, LoadingOffThen(done));
}

void HalvenorNetworkManager::SendChangeEquipmentEquip(const List<Text>& equipItems, const List<Text>& characterUIDs,
                                                      Call<> done) {
  EquipmentEquipReqeust request;
  for (std::size_t i = 0; i < equipItems.size(); ++i) {
    request.EquipRequestList.push_back(Equip(characterUIDs[i], equipItems[i]));
  }
  Send(request, LoadingOffThen(done));
}

void HalvenorNetworkManager::SendEquipmentStrengthen(Text itemUID, Call<> done) {
  Send(EquipmentStrengthenReqeust{.TargetUID = itemUID}, LoadingOffThen(done));
}

void HalvenorNetworkManager::SendDismantle(List<Text> itemUIDs, Call<RewardResult> done) {
  Send(EquipmentDismantleReqeust{.TargetList = itemUIDs}, [=](EquipmentDismantleResult& answer) {
    Player().GiveReward(answer.RewardResult, false, true);
    done(answer.RewardResult);
    LoadingOff();
  });
}

void HalvenorNetworkManager::UpdateOptionSetting(const List<OptionInfo>& changes, Call<> done) {
  List<Ref<OptionInfo>> options;
  for (const auto& option : Player().OptionInfos) options.push_back(MakeRef<OptionInfo>(*option));
  for (const auto& change : changes) FindOrAdd(options, &OptionInfo::Option, change.Option)->Setting = change.Setting;

  Send(OptionSettingRequest{.OptionList = options}, ThenLoadingOff([changes, done] {
         for (const auto& change : changes) Player().SetOptionSetting(change.Option, change.Setting);
         done();
       }));
}

}  // namespace game
