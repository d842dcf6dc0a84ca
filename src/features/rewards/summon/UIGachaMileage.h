#pragma once

#include <cstdint>

#include "gamedata/tables/CharacterShopData.h"
#include "protocol/core/Records.h"
#include "ui/kit/Kit.h"

namespace game {

// The mileage bar of a character shop. A pickup shop counts its own draws towards its character; all other shops share
// the account's points, which fill one reward box after another.
class UIGachaMileage : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(Row<CharacterShopData> shop, bool isPickup);
  void UpdateMileageData();

  void OnClickMileage();
  void OnClickMileageInfo();
  void OnClickPickupMileage();
  void OnClickPickUpInfo();

 private:
  void ShowProgress(std::int64_t count, int needed);
  void ShowClaimed(const Ref<protocol::RewardResultInfo>& reward);

  Weak<Node> m_accountGo;
  Weak<Node> m_pickupGo;
  Weak<Image> m_imageBox;
  Weak<Image> m_imageProfile;
  Weak<Animator> m_animator;
  Weak<Gauge> m_gauge;
  Weak<Label> m_textCount;
  Row<CharacterShopData> m_characterShopData;
  bool m_isPickup = false;
};

}  // namespace game
