#include "features/characters/sheet/LevelUp.h"

#include "gamedata/Data.h"
#include "gamedata/tables/CharacterLevelData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "player/LevelSyncManager.h"
#include "ui/widgets/UICurrency.h"
#include "ui/widgets/UINeedCurrencyBar.h"

namespace game {
namespace {

int OwnLevel(const TempCharacterInfo& character) { return character.GameCharacterInfo->Level; }

void Pay(const LevelUpNeed& need) {
  Player().DecreaseItem(ItemID::CharacterEXP, need.Exp, true);
  if (need.Coin != 0) Player().DecreaseItem(ItemID::Gold, need.Coin, true);
  if (need.Pill != 0) Player().DecreaseItem(ItemID::GrowthPill, need.Pill, true);
}

void GiveBack(const LevelUpNeed& need) {
  Player().DecreaseItem(ItemID::CharacterEXP, -need.Exp, false);
  Player().DecreaseItem(ItemID::Gold, -need.Coin, false);
  Player().DecreaseItem(ItemID::GrowthPill, -need.Pill, false);
  Player().CurrencyChanged(false);
}

LevelUpNeed NeedOf(int fromLevel, int toLevel) {
  return Data().CharacterLevelDataStorage()->GetLevelUpNeed(fromLevel, toLevel);
}

void TakeLevels(TempCharacterInfo& character, int levels) {
  const int level = OwnLevel(character);
  character.SetLevel(level + levels);
  Pay(NeedOf(level, level + levels));
}

// The topmost levels: those of a later hold may have come on top, and the server will count them lower.
void TakeLevelsBack(TempCharacterInfo& character, int levels) {
  const int level = OwnLevel(character);
  character.SetLevel(level - levels);
  GiveBack(NeedOf(level - levels, level));
}

// A battle does not start while a level differs from what is noted here.
void NoteLevel(const TempCharacterInfo& character) {
  Player().LastCheckedCharacterLevelDict[character.UID()] = OwnLevel(character);
}

void Confirm(const TempCharacterInfo& character) {
  LevelSyncManager::Instance()->LevelUpCheck(character.UID());
  NoteLevel(character);
}

}  // namespace

void ShowPrice(UINeedCurrencyBar& bar, int level) {
  const LevelUpNeed need = NeedOf(level, level + 1);
  bar.SetInfo(UICurrency::GetCurrencySpriteString(ItemID::CharacterEXP, need.Exp),
              UICurrency::GetCurrencySpriteString(ItemID::Gold, need.Coin),
              UICurrency::GetCurrencySpriteString(ItemID::GrowthPill, need.Pill));
}

void PayPrice(int level) { Pay(NeedOf(level, level + 1)); }

void TakeLevel(TempCharacterInfo& character) { TakeLevels(character, 1); }

void ReportLevels(const Ref<TempCharacterInfo>& character, int levels, const Call<bool>& settled) {
  const auto done = [=] {
    Confirm(*character);
    settled(true);
  };
  const auto failed = [=] {
    TakeLevelsBack(*character, levels);
    NoteLevel(*character);
    settled(false);
  };
  Api().SendCharacterLevelUp(character->UID(), levels, done, failed);
}

void RequestLevels(const Ref<TempCharacterInfo>& character, int levels, const Call<>& done) {
  Api().SendCharacterLevelUp(character->UID(), levels, [=] {
    TakeLevels(*character, levels);
    Confirm(*character);
    done();
  });
}

}  // namespace game
