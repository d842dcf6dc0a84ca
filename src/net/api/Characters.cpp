/*
 * Asks the server to change characters, equipment, training slots and options, and repeats the
 * change on the local player once the answer is there. The values sent are captured by the
 * callbacks, because the local update needs them again. Local state is updated before done runs,
 * so a caller can redraw from it at once. SendTakenLevels differs in that its answer settles
 * levels the caller has already taken.
 */
#include "player/answers/Characters.h"
#include "core/Records.h"
#include "net/api/Send.h"
#include "protocol/core/Option.h"
#include "protocol/growth/Character.h"
#include "protocol/growth/Equipment.h"
#include "protocol/growth/Training.h"

namespace game {

using namespace protocol;

namespace {

// Looks at these three lists only; a single entry in one of them makes the reward count as not
// empty.
bool IsEmpty(const RewardResultInfo& reward) {
  return reward.AutoDismantleRewardInfos.empty() && reward.CharacterInfos.empty() && reward.ItemInfos.empty();
}

// An empty characterUID stands for taking the item off, which is how SendEquipmentEquip releases
// items.
Ref<EquipmentEquipInfo> Equip(const Text& characterUID, const Text& itemUID) {
  return MakeRef(EquipmentEquipInfo{.CharacterUID = characterUID, .EquipmentUID = itemUID});
}

void SendEquip(const EquipmentEquipReqeust& request, const Call<>& done) {
  // The list is copied into the callback because request is a local of the calling method and may
  // be gone when the answer arrives.
  Send(request, LoadingOffThen([changes = request.EquipRequestList, done] {
         ApplyEquipmentEquip(changes);
         done();
       }));
}

}  // namespace

void HalvenorNetworkManager::SendCharacterLevelUp(Text uid, int levelUpCount, Call<> done, Call<> failed) {
  // The caller hears of the failure before the general error handling runs. The callback is
  // optional, hence the test.
  const auto onFail = [failed](RequestErrorType error) {
    if (failed) failed();
    RequestErrorProcess(error);
  };
  const auto onAnswer = [=] {
    ApplyCharacterLevelUp(uid, levelUpCount);
    done();
  };
  Send(CharacterLevelUpReqeust{.TargetUID = uid, .LevelUpCount = levelUpCount}, LoadingOffThen(onAnswer),
       {.OnFail = onFail});
}

// Sends the same request as SendCharacterLevelUp, but for levels already taken on the local side.
// Success keeps them, while a refusal returns them: with levels at 3, those 3 are given back and
// settled gets false.
void HalvenorNetworkManager::SendTakenLevels(Text uid, int levels, Call<bool> settled) {
  const auto onKept = [=] {
    KeepTakenLevels(uid);
    settled(true);
  };
  const auto onRefused = [=](RequestErrorType error) {
    // The levels go back before settled runs, so the caller sees the restored character.
    GiveTakenLevelsBack(uid, levels);
    settled(false);
    RequestErrorProcess(error);
  };
  Send(CharacterLevelUpReqeust{.TargetUID = uid, .LevelUpCount = levels}, LoadingOffThen(onKept),
       {.OnFail = onRefused});
}

void HalvenorNetworkManager::SendCharacterStrengthen(Text targetUID, List<Text> materialUIDs, Call<RewardResult> done) {
  // One target is a batch of one, so the answer handling lives in a single place.
  SendFastCharacterStrengthen(
      {MakeRef(TargetMaterialInfo{.TargetUID = targetUID, .MaterialUIDList = materialUIDs, .StrengthenCount = 1})},
      done);
}

void HalvenorNetworkManager::SendFastCharacterStrengthen(List<Ref<TargetMaterialInfo>> targets,
                                                         Call<RewardResult> done) {
  Send(CharacterStrengthenReqeust{.TargetMaterialList = targets}, [=](CharacterStrengthenResult& answer) {
    LoadingOff();
    // The local update gets the answer's reward as it came, even if empty or null; only the
    // caller's copy is filtered below.
    ApplyCharacterStrengthen(targets, answer.RewardResult);
    // An answer that grants nothing gives the caller no reward to show.
    const bool isReward = answer.RewardResult && !IsEmpty(*answer.RewardResult);
    // Callers must therefore accept null, which covers both a missing reward and an empty one.
    done(isReward ? answer.RewardResult : nullptr);
  });
}

void HalvenorNetworkManager::SendChracterDismantle(List<Text> uids, Call<RewardResult> done) {
  Send(CharacterDismantleReqeust{.MaterialUIDList = uids}, [=](CharacterDismantleResult& answer) {
    LoadingOff();
    ApplyCharacterDismantle(uids, answer.RewardResult);
    done(answer.RewardResult);
  });
}

void HalvenorNetworkManager::SendCharacterReset(Text uid, Call<> done) {
  Send(CharacterResetReqeust{.MaterialUIDList = {uid}}, [=](CharacterResetResult& answer) {
    LoadingOff();
    // The reward is applied to the player but not handed on, as done takes no argument.
    ApplyCharacterReset(uid, answer.RewardResult);
    done();
  });
}

void HalvenorNetworkManager::SendCharacterRevertRquest(List<Text> uids, Call<RewardResult> done) {
  Send(CharacterRevertReqeust{.MaterialUIDList = uids}, [=](CharacterRevertResult& answer) {
    ApplyCharacterRevert(uids, answer.RewardResult);
    done(answer.RewardResult);
    LoadingOff();
  });
}

void HalvenorNetworkManager::SendCharacterInvenIncrease(Call<> done) {
  Send(CharacterInvenIncreaseReqeust{}, LoadingOffThen([done] {
         ApplyCharacterInvenIncrease();
         done();
       }));
}

void HalvenorNetworkManager::SendTrainSlotUpdate(Ref<TrainingSlotInfo> slot, Call<> done, Call<> failed) {
  const auto onAnswer = [=] {
    // The slot is read only when the answer arrives, and it is shared with the caller, who must
    // leave it unchanged until then.
    ApplyTrainSlotUpdate(*slot);
    done();
  };
  Send(TrainingSlotUpdateReqeust{.Slot = slot}, LoadingOffThen(onAnswer), {.OnFail = AndThen(failed)});
}

void HalvenorNetworkManager::SendEquipmentEquip(const List<Text>& equipItems, Text characterUID,
                                                const List<Text>& releaseItems, Call<> done) {
  EquipmentEquipReqeust request;
  for (const Text& item : equipItems) request.EquipRequestList.push_back(Equip(characterUID, item));
  // Releases follow the equips in the same request: two items to equip and one to release give
  // three entries, the last without a character.
  for (const Text& item : releaseItems) request.EquipRequestList.push_back(Equip({}, item));
  SendEquip(request, done);
}

void HalvenorNetworkManager::SendChangeEquipmentEquip(const List<Text>& equipItems, const List<Text>& characterUIDs,
                                                      Call<> done) {
  EquipmentEquipReqeust request;
  // The lists run in parallel, item i going to character i, so characterUIDs needs at least as
  // many entries as equipItems.
  for (std::size_t i = 0; i < equipItems.size(); ++i) {
    request.EquipRequestList.push_back(Equip(characterUIDs[i], equipItems[i]));
  }
  SendEquip(request, done);
}

void HalvenorNetworkManager::SendEquipmentStrengthen(Text itemUID, Call<> done) {
  Send(EquipmentStrengthenReqeust{.TargetUID = itemUID}, LoadingOffThen([=] {
         ApplyEquipmentStrengthen(itemUID);
         done();
       }));
}

void HalvenorNetworkManager::SendDismantle(List<Text> itemUIDs, Call<RewardResult> done) {
  Send(EquipmentDismantleReqeust{.TargetList = itemUIDs}, [=](EquipmentDismantleResult& answer) {
    ApplyDismantle(itemUIDs, answer.RewardResult);
    done(answer.RewardResult);
    LoadingOff();
  });
}

void HalvenorNetworkManager::UpdateOptionSetting(const List<OptionInfo>& changes, Call<> done) {
  List<Ref<OptionInfo>> options;
  // Each option is copied, so merging the changes leaves the player's own options alone until the
  // server has answered.
  for (const auto& option : Player().OptionInfos) options.push_back(MakeRef<OptionInfo>(*option));
  // The request carries the full set with the changes laid over it: with A at 1 and B at 2,
  // changing B to 3 sends A at 1 and B at 3. For a repeated option the last change wins.
  for (const auto& change : changes) FindOrAdd(options, &OptionInfo::Option, change.Option)->Setting = change.Setting;

  Send(OptionSettingRequest{.OptionList = options}, ThenLoadingOff([changes, done] {
         for (const auto& change : changes) EditPlayer().SetOptionSetting(change.Option, change.Setting);
         done();
       }));
}

}  // namespace game
