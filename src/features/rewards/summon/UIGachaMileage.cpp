/*
 * Shows the progress towards a mileage reward and claims it. SetInfo chooses between two modes, a
 * pickup shop's own count against its ceiling or the account's mileage against the next tier, and
 * UpdateMileageData redraws the chosen one from the player's data. A claim goes from its click
 * handler through a server request to ShowClaimed, which redraws the bar and opens the reward.
 */
#include "features/rewards/summon/UIGachaMileage.h"

#include "core/Format.h"
#include "core/Records.h"
#include "features/rewards/summon/GachaRules.h"
#include "features/rewards/summon/UIPickupGachaInfoPopup.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "shell/SpriteManager.h"
#include "ui/routes/RewardRoutes.h"

namespace game {
namespace {

const RegisterClass<UIGachaMileage> kClass;

// Empty until the player has drawn in that shop.
Ref<protocol::CharacterShopMileageInfo> PickupMileageOf(const CharacterShopData& shop) {
  return FindBy(Player().CharacterShopMileageList, &protocol::CharacterShopMileageInfo::CharacterShopID, shop.ID);
}

}  // namespace

void UIGachaMileage::Bind(Binder& b) {
  b("m_accountGo", m_accountGo)("m_pickupGo", m_pickupGo)("m_imageBox", m_imageBox)("m_imageProfile", m_imageProfile);
  b("m_animator", m_animator)("m_gauge", m_gauge)("m_textCount", m_textCount);
  b.On("OnClickMileage", &UIGachaMileage::OnClickMileage).On("OnClickMileageInfo", &UIGachaMileage::OnClickMileageInfo);
  b.On("OnClickPickupMileage", &UIGachaMileage::OnClickPickupMileage);
  b.On("OnClickPickUpInfo", &UIGachaMileage::OnClickPickUpInfo);
}

void UIGachaMileage::SetInfo(Row<CharacterShopData> shop, bool isPickup) {
  m_characterShopData = shop;
  m_isPickup = isPickup;
  // An empty list asks for the first tier, so outside pickup shops the bar is hidden only when the
  // tier table has no rows.
  SetActive(isPickup || NextMileageTier({}));
  ShowTwin(m_pickupGo, m_accountGo, isPickup);
  m_imageProfile->SetActive(isPickup);
  m_imageBox->SetActive(!isPickup);
  UpdateMileageData();
}

void UIGachaMileage::UpdateMileageData() {
  if (m_isPickup) {
    const auto mileage = PickupMileageOf(*m_characterShopData);
    m_imageProfile->SetPicture(Sprites().GetCharacterProfile(m_characterShopData->PickupCharacterID));
    // No record yet counts as 0 draws, so the bar starts empty instead of failing.
    ShowProgress(mileage ? mileage->Count : 0, m_characterShopData->MileageCeiling);
  } else if (const auto tier = NextMileageTier(Player().ReceivedMileageReward)) {
    m_imageBox->SetPicture(Sprites().GetRewardBoxSmallIcon(tier->ID));
    ShowProgress(Player().GetItemCount(ItemID::Mileage), tier->Point);
  }
}

void UIGachaMileage::ShowProgress(std::int64_t count, int needed) {
  m_textCount->SetText(Format("{0:N0}/{1:N0}", count, needed));
  m_gauge->SetValue(Share(count, needed));
  // Reaching the goal exactly is enough: 99 of 100 plays Idle, 100 of 100 plays Action.
  // OnClickPickupMileage refuses below the same limit.
  m_animator->Play(count < needed ? "Idle" : "Action");
}

void UIGachaMileage::OnClickMileage() {
  // The tier is looked up again at the tap, so the claim follows the rewards received by now and
  // not what the bar last drew.
  const auto tier = NextMileageTier(Player().ReceivedMileageReward);
  if (!tier) return;
  if (!CanPay({ItemID::Mileage, tier->Point})) return Refuse("mn_nom_shop_09");
  Accept();
  Api().SendMileageReward(tier->ID, Alive(this, [this](const RewardResult& reward) { ShowClaimed(reward); }));
}

void UIGachaMileage::OnClickPickupMileage() {
  const auto mileage = PickupMileageOf(*m_characterShopData);
  // The missing record has to be tested first, since Count is read from it.
  if (!mileage || mileage->Count < m_characterShopData->MileageCeiling) return Refuse("mn_nom_shop_09");
  Accept();
  // The request names the shop and no tier, because a pickup shop has a single goal, its
  // MileageCeiling.
  Api().SendCharacterShopMileageReward(m_characterShopData->ID,
                                       Alive(this, [this](const RewardResult& reward) { ShowClaimed(reward); }));
}

void UIGachaMileage::ShowClaimed(const Ref<protocol::RewardResultInfo>& reward) {
  UpdateMileageData();
  Ui().UpdateCurrency(true);  // a box may hold tickets, which change the bar and the prices
  Ui().Open(RewardRoute{reward});
}

void UIGachaMileage::OnClickMileageInfo() { LeadTo(UIType::kMileageRewardInfo); }

void UIGachaMileage::OnClickPickUpInfo() {
  Ui().Open<UIPickupGachaInfoPopup>()->SetInfo(m_characterShopData->PickupCharacterID);
}

}  // namespace game
