#include "player/LocalChanges.h"

#include <utility>

#include "core/TimeUtility.h"
#include "protocol/core/Post.h"

namespace game {

void StoreParty(const Ref<protocol::DeckInfo>& deck, bool calculateCombatPower) {
  EditPlayer().SetDeckInfo(deck, calculateCombatPower);
}

void SetPlayLog(const Ref<protocol::PlayLogInfo>& log) { EditPlayer().PlayLog = log; }

bool RemoveExpiredPosts() {
  const DateTime now = TimeUtility::ServerBaseUtcNow();
  return std::erase_if(EditPlayer().PostInfos, [now](const auto& post) { return post->ExpiredTime <= now; }) > 0;
}

void ForgetShops() { EditPlayer().ResetClientData(); }

void ForgetCharacterShops() { EditPlayer().CharacterShopList.reset(); }

void ForgetPlatform() {
  EditPlayer().PlatformInfo = MakeRef<protocol::PlatformInfo>();
  EditPlayer().PrePlatformInfo = {};
}

void ReturnToFormerPlatform() {
  if (Player().PrePlatformInfo) EditPlayer().PlatformInfo = Player().PrePlatformInfo;
}

}  // namespace game
