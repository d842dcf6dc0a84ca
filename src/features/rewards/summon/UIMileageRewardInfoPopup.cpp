/*
 * Fills the list of mileage tiers from the design data alone, so nothing shown here depends on the
 * player's progress. The popup spawns one item for each row of the mileage table when it is
 * initialized, and each item then looks up its tier's package for the title and the icons.
 */
#include "features/rewards/summon/UIMileageRewardInfoPopup.h"

#include "gamedata/Data.h"
#include "gamedata/tables/MileageData.h"
#include "gamedata/tables/PackageData.h"
#include "shell/SpriteManager.h"
#include "ui/widgets/UIItemIcon.h"
#include "ui/widgets/UIRewardItem.h"

namespace game {
namespace {

const RegisterClass<UIMileageRewardInfoPopup> kClass;
const RegisterClass<UIMileageRewardInfoItem> kItemClass;

// Characters in the package are left out.
List<Ref<Item>> ItemsOf(const List<Row<PackageData>>& package) {
  List<Ref<Item>> items;
  for (const auto& row : package) {
    const auto reward = RewardOf(*row);
    // A row whose reward cannot be resolved is skipped in the same way, so the list can be shorter
    // than the package, or empty.
    if (reward && reward->Item) items.push_back(reward->Item);
  }
  return items;
}

}  // namespace

void UIMileageRewardInfoItem::Bind(Binder& b) {
  b("m_imageBox", m_imageBox)("m_textTitle", m_textTitle)("m_textPoint", m_textPoint);
  b("m_content", m_content)("m_iconTemplate", m_iconTemplate);
}

void UIMileageRewardInfoItem::SetInfo(const MileageData& tier) {
  const auto& package = Data().PackageDataStorage()->GetPackageDataList(tier.PackageID);
  // Without this check package[0] below would read from an empty list. A tier without package rows
  // keeps the texts and the box of its template.
  if (package.empty()) return;
  // The title comes from the first row alone; names in the package's other rows are not read.
  m_textTitle->SetText(Texts().GetString(package[0]->PackageName));
  m_imageBox->SetPicture(Sprites().GetRewardBoxLargeIcon(tier.ID));
  m_textPoint->SetText(Texts().GetString("mm_shop_Mileage_03", tier.Point));
  ShowRows(*m_content, m_iconTemplate, ItemsOf(package), [](UIItemIcon& icon, const auto& item) { icon.Setup(item); });
}

void UIMileageRewardInfoPopup::Bind(Binder& b) { b("m_content", m_content)("m_itemTemplate", m_itemTemplate); }

void UIMileageRewardInfoPopup::Initialize() {
  for (const auto& [id, tier] : Data().MileageDataStorage()->MileageDataDict())
    m_itemTemplate.Spawn(*m_content).SetInfo(tier);
}

}  // namespace game
