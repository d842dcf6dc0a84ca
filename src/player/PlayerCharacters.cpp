/*
 * Manages the characters the player owns, what they wear, their saved decks, and the place reached
 * in the campaign. Characters are looked up by UID in TempCharacterInfos, and equipment points to
 * its wearer by the same UID. Changes to equipment mark the wearer's combat power as stale instead
 * of adding it up on the spot. Campaign progress is derived from LastClearedStage alone and handed
 * on to the chapter passes.
 */
#include "core/Format.h"
#include "core/Log.h"
#include "core/Records.h"
#include "gamedata/Data.h"
#include "gamedata/StageNumbers.h"
#include "gamedata/tables/ChapterInfoData.h"
#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/StageInfoData.h"
#include "player/ClientDataManager.h"
#include "player/LevelSyncManager.h"
#include "player/PassManager.h"
#include "protocol/battle/Deck.h"
#include "protocol/core/Player.h"
#include "protocol/growth/Training.h"

namespace game {

// Every character of the player comes through here, so what reads TempCharacterInfos finds a row for each of them.
void ClientDataManager::AddCharacter(const Ref<protocol::GameCharacterInfo>& character) {
  if (!IsKnownCharacter(character)) {
    return LogWarning(Format("The player's character {0} is not in the design data and left out", character->DataID));
  }
  auto owned = MakeRef<TempCharacterInfo>();
  owned->GameCharacterInfo = character;
  TempCharacterInfos.push_back(std::move(owned));
  LastCheckedCharacterLevelDict.Set(character->UID, character->Level);
}

Ref<TempCharacterInfo> ClientDataManager::GetCharacterInfo(std::string_view uid) const {
  return FindBy(TempCharacterInfos, &TempCharacterInfo::UID, uid);
}

void ClientDataManager::StrengthenCharacter(std::string_view uid, int strengthenCount) {
  const auto character = GetCharacterInfo(uid);
  if (character) character->SetGrade(character->Grade() + strengthenCount);
}

void ClientDataManager::StrengthenEquipment(std::string_view uid) {
  const auto item = GetItem(uid);
  if (!item) return;
  item->SetStrengthen(item->Strengthen() + 1);
  item->CalculateCombatPower();
  // IsEquipped is asked before Equipment is followed, since a free piece has no wearer to look up.
  // The piece's own power is already up to date when its wearer is marked.
  const auto wearer = item->IsEquipped() ? GetCharacterInfo(item->ItemInfo->Equipment->EquipedCharacterUID) : nullptr;
  if (wearer) wearer->MarkCombatPowerStale();
}

void ClientDataManager::RemoveCharacter(std::string_view uid) {
  // This Ref keeps the record alive to the last line, where its UID is needed after
  // TempCharacterInfos has let go of it. Equipment and decks refer to the character by UID and are
  // cleared here too, or they would point to nobody.
  const auto character = GetCharacterInfo(uid);
  if (!character) return;
  TakeOffEquipment(uid);
  for (const auto& deck : DeckList) RemoveBy(deck->Deck, &protocol::DeckGameCharacterInfo::UID, character->UID());
  RemoveRecords(TempCharacterInfos, {character});
  LevelSyncManager::Instance()->UpdateHighLevelCharacterInfos(character->UID());
}

void ClientDataManager::TakeOffEquipment(std::string_view characterUID) {
  for (const auto& item : GetEquipItem(characterUID)) item->SetEquipCharacterUID({});
}

bool ClientDataManager::IsTrainingCharacter(int currentSlot, std::string_view uid, bool isTrainer) const {
  for (const auto& slot : TrainingSlotList) {
    // In other slots either role makes a character busy, but in the current slot only the opposite
    // role does. Asked as trainer for slot 2, its present trainer gives false, one of its trainees
    // true, and anybody in slot 1 true.
    const bool isOtherSlot = slot->TrainerSlot != currentSlot;
    if (slot->Trainer == uid && (isOtherSlot || !isTrainer)) return true;
    if (slot->TraineeList.Contains(Text(uid)) && (isOtherSlot || isTrainer)) return true;
  }
  return false;
}

void ClientDataManager::UpdateCharacterCombatPowerByJob(JobType jobType) {
  for (const auto& character : TempCharacterInfos) {
    if (character->JobType() == jobType) character->MarkCombatPowerStale();
  }
}

float ClientDataManager::UpdateTotalPower() const {
  // Starts from zero, so repeated calls do not add up.
  TotalPower = 0;
  for (const auto& character : TempCharacterInfos) TotalPower += character->CombatPower();
  return TotalPower;
}

Ref<protocol::DeckInfo> ClientDataManager::GetDeckInfo(protocol::DeckType deckType) const {
  return FindBy(DeckList, &protocol::DeckInfo::Type, deckType);
}

void ClientDataManager::SetDeckInfo(const Ref<protocol::DeckInfo>& deckInfo, bool calculateCombatPower) {
  // Only replaces a deck: a type that the player has no deck of yet is ignored, not added.
  if (!deckInfo || !GetDeckInfo(deckInfo->Type)) return;
  if (calculateCombatPower) {
    deckInfo->CombatPower = 0;
    for (const auto& member : deckInfo->Deck) {
      const auto character = GetCharacterInfo(member->UID);
      // Members the player no longer owns add nothing to the sum.
      if (character) deckInfo->CombatPower += character->CombatPower();
    }
  }
  for (auto& deck : DeckList) {
    if (deck->Type == deckInfo->Type) deck = deckInfo;
  }
  // The login record has a list of its own, which must show the new deck as well.
  if (m_playerInfo) m_playerInfo->DeckList = DeckList;
}

void ClientDataManager::UpdateCurrentStageInofs() {
  if (LastClearedStage == 0) {
    CurrentChapter = 1;
    CurrentStageNum = 1;
    return;
  }
  const auto stage = Data().StageInfoDataStorage()->GetStageInfoData(LastClearedStage);
  // A stage without design data leaves the chapter, the stage and the passes as they were.
  if (!stage) return;

  const int number = NumberInChapter(LastClearedStage);
  const auto chapter = Data().ChapterInfoDataStorage()->GetChapterData(stage->ChapterNumber);
  // If chapter 3 has 20 stages, clearing stage 12 leads to 3-13 and clearing stage 20 to 4-1. If 3
  // is also the last chapter, the place stays at 3-20. A chapter without a row counts as
  // unfinished.
  const bool isChapterFinished = chapter && chapter->StageNumber == number;
  const bool isLastChapter = stage->ChapterNumber + 1 > GameConstants().LastChapter;
  if (!isChapterFinished) {
    CurrentChapter = stage->ChapterNumber;
    CurrentStageNum = number + 1;
  } else if (isLastChapter) {
    CurrentChapter = GameConstants().LastChapter;
    CurrentStageNum = number;
  } else {
    CurrentChapter = stage->ChapterNumber + 1;
    CurrentStageNum = 1;
  }

  const bool isCampaignOver = LastClearedStage >= GameConstants().CampaignStageLimit;
  // Standing in chapter 4 means that 3 are finished. After the end of the campaign the current
  // chapter no longer moves on, so it has to be counted itself.
  const int finishedChapters = isCampaignOver ? CurrentChapter : CurrentChapter - 1;
  for (const int passID : PassManager::ChapterPassIDs) {
    // Sets just the gauge, and has no effect before the player is logged in.
    PassManager::Instance()->UpdateStagePass(passID, finishedChapters);
  }
}

int ClientDataManager::GetCurrentStageID() const {
  return Data().StageInfoDataStorage()->GetNextStageID(LastClearedStage);
}

int ClientDataManager::GetAutoBattleRewardLimitTime() const { return GameConstants().AutoBattleMaxTimeDefault * 60; }

}  // namespace game
