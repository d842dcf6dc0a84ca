#pragma once

#include "core/Row.h"
#include "model/Item.h"
#include "player/UICharacterItemData.h"
#include "protocol/core/Records.h"
#include "ui/kit/Kit.h"

namespace game {

class UICharacterItem;
class UIItemIcon;
struct PackageData;

// One reward: an item or a character. Changes show at the next Setup() of its cell.
struct UIRewardItemData {
  explicit UIRewardItemData(Ref<game::Item> item) : Item(std::move(item)) {}
  explicit UIRewardItemData(Ref<game::UICharacterItemData> character) : UICharacterItemData(std::move(character)) {}

  Ref<game::Item> Item;
  Ref<game::UICharacterItemData> UICharacterItemData;
  bool Check = false;  // shows the check mark of a reward that was already received

  void SetDisable(bool isDisable);
  void SetCheck(bool isCheck) { Check = isCheck; }
};

using RewardList = List<Ref<UIRewardItemData>>;

// RewardsOf() makes the entries of a reward list. For one answer of the server: its characters, then its items.
RewardList RewardsOf(const Ref<protocol::RewardResultInfo>& reward);
// For several answers, stacks of the same item are added up. The answers themselves are not changed.
RewardList RewardsOf(const List<Ref<protocol::RewardResultInfo>>& rewards);
RewardList RewardsOf(const List<Ref<protocol::RewardInfo>>& definitions);
RewardList RewardsOf(const List<Ref<Item>>& items);
// Makes the entry for one row of a package; empty when the row is neither an item nor a known character.
Ref<UIRewardItemData> RewardOf(const PackageData& packageData);

// The cell of a reward: an item's icon or a character's. Its look is UIRewardItem.xml.
class UIRewardItem : public Component {
 public:
  void Bind(Binder& b) override;
  virtual void Setup(Ref<UIRewardItemData> uiRewardItemData);
  void CharacterButtonEnable();

  Ref<UIRewardItemData> Data;

 private:
  Weak<UIItemIcon> m_uiItemIcon;
  Weak<UICharacterItem> m_uiCharacterItem;
  Weak<Node> m_checkGo;  // optional in the look
};

}  // namespace game
