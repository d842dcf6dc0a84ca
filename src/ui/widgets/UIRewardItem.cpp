/*
 * Turns the various forms of rewards into cells and shows one such cell. The RewardsOf() overloads
 * take server answers, reward definitions or finished items, and RewardOf() takes a package entry;
 * all end in UIRewardItemData, which holds either an item or a character. UIRewardItem::Setup()
 * picks the matching icon from that.
 */
#include "ui/widgets/UIRewardItem.h"

#include <algorithm>

#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/ItemData.h"
#include "gamedata/tables/PackageData.h"
#include "model/ItemFactory.h"
#include "model/TempCharacterInfo.h"
#include "player/ClientDataManager.h"
#include "protocol/core/NotSent.h"
#include "ui/widgets/UICharacterItem.h"
#include "ui/widgets/UIItemIcon.h"

namespace game {
namespace {

const RegisterClass<UIRewardItem> kClass;

Ref<UIRewardItemData> Cell(const Ref<TempCharacterInfo>& character) {
  return MakeRef<UIRewardItemData>(MakeRef<UICharacterItemData>(character));
}
Ref<UIRewardItemData> Cell(const Ref<Item>& item) { return MakeRef<UIRewardItemData>(item); }

void AddCharacters(const protocol::RewardResultInfo& reward, RewardList& cells) {
  for (const auto& record : reward.CharacterInfos) {
    // A character that this client does not know gets no cell, so the list can be shorter than the
    // answer.
    if (!IsKnownCharacter(record)) continue;
    const auto character = MakeRef<TempCharacterInfo>();
    character->GameCharacterInfo = record;
    cells.push_back(Cell(character));
  }
}

// Adds the stack to the cell of its item. A new cell gets a copy: the count must not grow in the answer.
void AddStack(const protocol::ItemInfo& stack, RewardList& cells) {
  const auto known =
      std::ranges::find_if(cells, [&](const auto& cell) { return cell->Item && cell->Item->ItemID() == stack.ItemID; });
  // Adds to the cell already there: 10 held and a stack of 5 make one cell with 15.
  if (known != cells.end()) return (*known)->Item->SetCount((*known)->Item->Count() + stack.Count);
  cells.push_back(Cell(ItemFactory::Create(MakeRef(protocol::ItemInfo{stack.ItemID, stack.Count}))));
}

}  // namespace

// A cell has either an item or a character, so each is tested before its state is set. This
// changes only the data; a cell on screen follows at its next Setup().
void UIRewardItemData::SetDisable(bool isDisable) {
  using CheckState = game::UICharacterItemData::CheckState;
  if (Item) Item->IsDiable = isDisable;
  if (UICharacterItemData) UICharacterItemData->SetState(isDisable ? CheckState::Disable : CheckState::Enable);
}

// --- What a list of rewards shows

RewardList RewardsOf(const Ref<protocol::RewardResultInfo>& reward) {
  RewardList cells;
  if (!reward) return cells;
  AddCharacters(*reward, cells);
  // A single answer keeps one cell for each record, even when two have the same item. Only the
  // overload for several answers adds stacks together.
  for (const auto& record : reward->ItemInfos) cells.push_back(Cell(ItemFactory::Create(record)));
  return cells;
}

RewardList RewardsOf(const List<Ref<protocol::RewardResultInfo>>& rewards) {
  RewardList cells;
  for (const auto& reward : rewards) {
    AddCharacters(*reward, cells);
    for (const auto& record : reward->ItemInfos) {
      // Equipment keeps a cell of its own, made from its full record, because AddStack() carries
      // over only item and count and would lose the piece's details.
      record->Equipment ? cells.push_back(Cell(ItemFactory::Create(record))) : AddStack(*record, cells);
    }
  }
  return cells;
}

RewardList RewardsOf(const List<Ref<protocol::RewardInfo>>& definitions) {
  RewardList cells;
  for (const auto& definition : definitions) {
    // The character is tried first. One that is found but unknown to this client is dropped here
    // and not tried as an item; a definition that is neither adds nothing.
    if (const auto character = ClientDataManager::GetRewardToCharacterInfo(*definition)) {
      if (IsKnownCharacter(character->GameCharacterInfo)) cells.push_back(Cell(character));
    } else if (const auto item = ClientDataManager::GetRewardToItemInfo(*definition)) {
      cells.push_back(Cell(ItemFactory::Create(item)));
    }
  }
  return cells;
}

RewardList RewardsOf(const List<Ref<Item>>& items) {
  RewardList cells;
  for (const auto& item : items) cells.push_back(Cell(item));
  return cells;
}

namespace {

Ref<UIRewardItemData> CharacterOf(const PackageData& row) {
  const auto data = Data().CharacterDataStorage()->GetCharacterData(row.ReceiveID);
  if (!data) return {};
  const auto character = MakeRef<TempCharacterInfo>();
  character->SetDataID(data->ID);
  // The entry can raise the grade but not lower it: with a table grade of 3, a ReceiveParam of 0
  // gives 3 and one of 5 gives 5.
  character->SetGrade(std::max(data->Grade, row.ReceiveParam));
  return Cell(character);
}

Ref<UIRewardItemData> ItemOf(const PackageData& row) {
  const auto record = MakeRef(protocol::ItemInfo{.ItemID = row.ReceiveID, .Count = row.MinValue});
  const auto data = Data().ItemDataStorage()->GetItemData(row.ReceiveID);
  // A package entry holds only an id and numbers, so the equipment part of the record is made
  // here, with the grade from the item table. An id without item data gets a plain record.
  if (data && data->MainCategory == ItemData::MainCategoryType::Equipment) {
    record->Equipment = MakeRef(protocol::EquipmentInfo{.DataID = row.ReceiveID, .Grade = data->ItemGrade});
  }
  return Cell(ItemFactory::Create(record));
}

}  // namespace

Ref<UIRewardItemData> RewardOf(const PackageData& packageData) {
  switch (static_cast<protocol::PackageReceiveType>(packageData.ReceiveType)) {
    case protocol::PackageReceiveType::Character: return CharacterOf(packageData);
    case protocol::PackageReceiveType::Item: return ItemOf(packageData);
    // Other kinds of entry give an empty reference, which callers must test before Setup(), since
    // that reads the data at once.
    default: return {};
  }
}

// --- The cell

void UIRewardItem::Bind(Binder& b) {
  b("m_uiItemIcon", m_uiItemIcon)("m_uiCharacterItem", m_uiCharacterItem).Optional("m_checkGo", m_checkGo);
}

void UIRewardItem::Setup(Ref<UIRewardItemData> uiRewardItemData) {
  // Kept so that a caller can change the data and pass it in again, as
  // UIPackageRewardLayout::SetChecked() does.
  Data = std::move(uiRewardItemData);
  // The item decides which of the two icons shows. Without an item, the data must hold a
  // character.
  m_uiItemIcon->SetActive(Data->Item != nullptr);
  m_uiCharacterItem->SetActive(Data->Item == nullptr);
  Data->Item ? m_uiItemIcon->Setup(Data->Item) : m_uiCharacterItem->Setup(Data->UICharacterItemData, false);
  if (m_checkGo) m_checkGo->SetActive(Data->Check);
  Show();
}

void UIRewardItem::CharacterButtonEnable() { m_uiCharacterItem->SetButtonEnabled(true); }

}  // namespace game
