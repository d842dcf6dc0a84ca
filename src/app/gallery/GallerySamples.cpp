/*
 * Collects the gallery's samples from static objects and gives out those of one screen, adding a
 * plain opening where none is registered. The rest are helpers for the samples: some build records
 * from the player's characters, others change the player or the open screens. A change to the
 * player is undone by a task that waits for the screen to close.
 */
#include "app/gallery/GallerySamples.h"

#include <algorithm>

#include "core/Records.h"
#include "player/ClientDataManager.h"
#include "player/StageManager.h"
#include "protocol/battle/Deck.h"

namespace game {
namespace {

// A static inside the function exists from the first call on, so the kSamples of any file can
// register before main(), in whatever order the files are initialized.
List<GallerySample>& Registered() {
  static List<GallerySample> samples;
  return samples;
}

Task RunWhenClosed(UIType screen, std::function<void()> undo) {
  co_await NextFrame();  // the sample may open the screen only after it has asked for this
  while (Ui().IsOpen(screen)) co_await NextFrame();
  undo();
}

}  // namespace

RegisterSamples::RegisterSamples(std::initializer_list<GallerySample> samples) {
  Registered().insert(Registered().end(), samples);
}

List<GallerySample> SamplesOf(UIType screen) {
  List<GallerySample> samples = Registered();
  std::erase_if(samples, [screen](const GallerySample& sample) { return sample.Screen != screen; });
  if (std::ranges::none_of(samples, [](const GallerySample& sample) { return sample.Variant.empty(); })) {
    // Options.cpp registers four variants of kOption and no plain one, so the result there has
    // five samples, the plain one first.
    samples.insert(samples.begin(), {.Screen = screen, .Open = [screen] { Ui().Open(screen); }});
  }
  return samples;
}

Ref<protocol::RewardResultInfo> SampleReward() {
  const auto reward = MakeRef<protocol::RewardResultInfo>();
  for (std::size_t i = 0; i < 2; ++i) {
    reward->CharacterInfos.push_back(Player().TempCharacterInfos[i]->GameCharacterInfo);
  }
  for (const auto& [id, count] : {std::pair(ItemID::Gold, 25000), {ItemID::Cash, 1200}, {ItemID::SyncCard, 3}}) {
    reward->ItemInfos.push_back(MakeRef(protocol::ItemInfo{.ItemID = id, .Count = count}));
  }
  return reward;
}

Ref<protocol::PlayLogInfo> SampleBattle(int fallen) {
  const auto party = MakeRef<protocol::PlayLogUserInfo>();
  // The slots take the characters from index 2 on, so the player needs at least kPartySize + 2 of
  // them. With fallen = 2, slots 0 and 1 are dead.
  for (int slot = 0; slot < StageManager::kPartySize; ++slot) {
    const auto& hero = Player().TempCharacterInfos[static_cast<std::size_t>(slot) + 2]->GameCharacterInfo;
    party->GameCharacterLogInfoList.push_back(
        MakeRef(protocol::PlayLogGameCharacterInfo{.GameCharacter = hero, .IsDead = slot < fallen}));
  }
  return MakeRef(protocol::PlayLogInfo{.Player = party});
}

void KeepOnlyParty(UIType screen) {
  // The full list is copied into the undo before erase_if() shortens it.
  WhenClosed(screen, [all = Player().TempCharacterInfos] { EditPlayer().TempCharacterInfos = all; });
  const auto party = Player().GetDeckInfo(protocol::DeckType::Chapter);
  std::erase_if(EditPlayer().TempCharacterInfos, [&party](const auto& character) {
    return !FindBy(party->Deck, &protocol::DeckGameCharacterInfo::UID, character->UID());
  });
}

void GoToTab(BottomToggleType tab) { Ui().Get<UIMain>()->OnClickBottomToggle(tab); }

void LeaveHome() {
  for (const UIType home : {UIType::kCampaign, UIType::kMain}) Ui().Close(home);
}

void WhenClosed(UIType screen, std::function<void()> undo) { Ui().StartTask(RunWhenClosed(screen, std::move(undo))); }

}  // namespace game
