/*
 * Lists a shop's characters with their chances. Each row turns back to the popup for its ground
 * and its rate, since both depend on the whole list: the row's position and the sum of all
 * weights.
 */
#include "features/rewards/summon/UIGachaPercentagePopup.h"

#include "features/rewards/summon/GachaRules.h"
#include "ui/widgets/UICharacterItem.h"

namespace game {
namespace {

const RegisterClass<UIGachaPercentagePopup> kClass;
const RegisterClass<UIGachaPercentageItem> kItemClass;

}  // namespace

void UIGachaPercentageItem::Bind(Binder& b) {
  b("m_backGo", m_backGo)("m_icon", m_icon)("m_textName", m_textName)("m_textRate", m_textRate);
}

void UIGachaPercentageItem::Setup(const Row<PackageData>& packageData) {
  m_backGo->SetActive(Ui().Get<UIGachaPercentagePopup>()->IsBackOn(packageData));
  m_icon->Setup(DesignCharacter(packageData->ReceiveID), false);
  m_textName->SetText(CharacterNameOf(packageData->ReceiveID));
  m_textRate->SetText(RateText(Ui().Get<UIGachaPercentagePopup>()->PercentOf(*packageData)));
}

void UIGachaPercentagePopup::Bind(Binder& b) { b("m_list", m_list); }

float UIGachaPercentagePopup::PercentOf(const PackageData& packageData) const {
  int weight = 0;
  // Rate is a weight and not a percentage: among weights of 1, 3 and 6, the 3 gives 3 / 10 * 100 =
  // 30.
  for (const auto& listed : m_list.Entries()) weight += listed->Rate;
  return static_cast<float>(packageData.Rate) / static_cast<float>(weight) * 100;
}

}  // namespace game
