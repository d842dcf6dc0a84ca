/*
 * Fills an item's cell from the item and its table row. An id with a count is first made into an
 * item, so both forms of Setup() take the same path: pictures by grade and strengthening, then
 * grey, character piece and count. A character piece hides the plain picture and shows a
 * UICharacterPiece instead. SetDisable() reads Item and needs a Setup() before it, while
 * SetValue() also works without an item.
 */
#include "ui/widgets/UIItemIcon.h"

#include <utility>

#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/ItemData.h"
#include "model/ItemFactory.h"
#include "shell/SpriteManager.h"
#include "ui/widgets/Amounts.h"
#include "ui/widgets/UICharacterPiece.h"

namespace game {
namespace {

const RegisterClass<UIItemIcon> kClass;

constexpr Color kGrey{128, 128, 128, 255};

// A server newer than the tables may give items that they do not know. Such an item shows as an empty cell with its
// count.
const ItemData& DataOf(const Item& item) {
  // Static, so the reference returned stays valid after the call.
  static const ItemData kUnknown;
  return item.LogicData ? *item.LogicData : kUnknown;
}

bool IsEquipment(const ItemData& item) { return item.MainCategory == ItemData::MainCategoryType::Equipment; }
bool IsCharacterPiece(const ItemData& item) {
  // For a piece, SubCategory is the id of its character; 0 means that the package belongs to none.
  return item.UseType == ItemData::ItemUseType::kPackage && item.SubCategory != 0;
}

}  // namespace

void UIItemIcon::Bind(Binder& b) {
  b("m_gradeBackImage", m_gradeBackImage)("m_gradeEdgeGo", m_gradeEdgeGo)("m_ImageItem", m_ImageItem);
  b("m_imageStrengthen", m_imageStrengthen)("m_textValue", m_textValue).On("OnClick", &UIItemIcon::OnClick);
}

std::string UIItemIcon::DescriptionOf(const ItemData& item) {
  if (!IsCharacterPiece(item)) return Texts().GetString(item.Desc);
  const auto character = Data().CharacterDataStorage()->GetCharacterData(item.SubCategory);
  return Texts().GetString(item.Desc, Texts().GetString(character->Name));
}

void UIItemIcon::Setup(int id, std::int64_t count) {
  Setup(ItemFactory::Create(MakeRef(protocol::ItemInfo{.ItemID = id, .Count = count})));
}

void UIItemIcon::Setup(Ref<game::Item> item) {
  // Stored first, because the calls below read Item rather than a parameter.
  Item = std::move(item);
  const ItemData& data = DataOf(*Item);
  const int grade = Item->ItemGrade();
  m_ImageItem->SetPicture(IsEquipment(data) ? Sprites().GetEquipmentSprite(data.Icon)
                                            : Sprites().GetItemSprite(Item->ItemID()));
  m_gradeBackImage->SetPicture(Sprites().GetGradeBGSprite(grade));
  // Equipment gets the edge at odd grades from 3 up: 3 and 5 have it, 1, 2 and 4 do not.
  m_gradeEdgeGo->SetActive(IsEquipment(data) && grade > 1 && grade % 2 == 1);
  m_imageStrengthen->SetPicture(Sprites().GetStrengthenStar(Item->Strengthen()));
  // Follows SetPicture(), as the size is that of the new picture.
  m_imageStrengthen->SetNativeSize();
  SetDisable(Item->IsDiable);
  ShowCharacterPiece();
  SetValue(Item->Count());
  Show();
}

void UIItemIcon::ShowCharacterPiece() {
  const bool isPiece = IsCharacterPiece(DataOf(*Item));
  m_ImageItem->SetActive(!isPiece);
  if (isPiece && !m_uICharacterPiece) {
    m_uICharacterPiece = Blueprint<UICharacterPiece>::Load("UICharacterPiece").Spawn(GetNode());
    // Takes the count label's place among the siblings, so that the count stays in front of the
    // portrait.
    m_uICharacterPiece->GetNode().SetSiblingIndex(m_textValue->GetNode().SiblingIndex());
  }
  // A cell that has never held a piece has nothing to hide.
  if (!m_uICharacterPiece) return;
  m_uICharacterPiece->SetActive(isPiece);
  if (isPiece) m_uICharacterPiece->SetInfo(Item->LogicData->SubCategory);
}

void UIItemIcon::SetDisable(bool isDisable) {
  const int grade = Item->ItemGrade();
  const bool hasOwnGround = grade >= GradeEnum::kEpic;  // lower grades have a plain ground in the colour of the grade
  m_ImageItem->SetGrey(isDisable);
  m_imageStrengthen->SetGrey(isDisable);
  // From kEpic up the picture itself is greyed and keeps the tint of its grade; below that the
  // tint gives way to grey. Both are set on each call, so SetDisable(false) undoes either.
  m_gradeBackImage->SetGrey(isDisable && hasOwnGround);
  m_gradeBackImage->SetTint(isDisable && !hasOwnGround ? kGrey : SpriteManager::GetIconGradeColor(grade));
  m_textValue->SetTint(isDisable ? kGrey : Color());
}

void UIItemIcon::SetValue(std::int64_t value) {
  // A count of 1 or less leaves the label empty. Without an item the number is formatted for
  // ItemID::None.
  m_textValue->SetText(value < 2 ? "" : AmountText(Item ? Item->ItemID() : ItemID::None, value));
}

void UIItemIcon::OnClick() {
  // An item that the tables do not know has no name or description to show.
  if (!Item || !Item->LogicData) return;
  const Vec2 below{GetNode().WorldPosition().X, m_gradeBackImage->GetNode().WorldRect().Min.Y};
  const std::string name = Texts().GetItemName(Item->LogicData);
  Ui().ShowTooltip(Texts().GetString("ui_tooltip_item", name, DescriptionOf(*Item->LogicData)), below);
}

}  // namespace game
