/*
 * Draws one dungeon item from two sources: the table row gives the picture and grade, while the
 * item record gives the target symbol, its backing and the description.
 */
#include "features/content/dungeon/UIInstanceItem.h"

#include "features/content/dungeon/DungeonRules.h"
#include "gamedata/tables/InstanceItemData.h"
#include "shell/SpriteManager.h"
#include "ui/widgets/UIEquipGradeBanner.h"

namespace game {
namespace {

const RegisterClass<UIInstanceItem> kClass;

constexpr Color kBlack{0, 0, 0, 255};
constexpr Color kWhite;

}  // namespace

void UIInstanceItem::Bind(Binder& b) {
  b("m_itemImage", m_itemImage)("m_symbolBackImage", m_symbolBackImage)("m_symbolImage", m_symbolImage);
  b("m_uiGradeBanner", m_uiGradeBanner)("m_textDescription", m_textDescription);
}

void UIInstanceItem::Setup(const protocol::InstanceItemnInfo& item) {
  const InstanceItemData& row = *ItemDataOf(item);
  // Only kTargetRandom makes the backing black. Other apply types set kWhite explicitly, so a
  // widget that is filled again does not keep an earlier black.
  m_symbolBackImage->SetTint(item.ApplyType == protocol::InstanceItemApplyType::kTargetRandom ? kBlack : kWhite);
  m_symbolImage->SetPicture(Sprites().GetInstanceTargetIcon(static_cast<int>(item.TargetType)));
  m_itemImage->SetPicture(Sprites().GetInstanceItemIcons(row.Icon));
  m_uiGradeBanner->SetInfo(row.Grade);
  m_textDescription->SetText(DescriptionOf(item));
}

}  // namespace game
