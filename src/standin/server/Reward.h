#pragma once

#include "standin/server/Turn.h"

namespace game {
struct ItemData;
struct PackageData;
}  // namespace game

namespace game::server {

// What one request gives: it is the player's at once, and the answer tells it.
//   return {.RewardResult = Reward(turn).Package(row->PackageIndex).Result()};
class Reward {
 public:
  explicit Reward(Turn& turn) : m_turn(turn) {}

  // For goods that the player has chosen and paid for: what is added after this call is kept, whatever his options say.
  Reward& WithoutAutoDismantling();

  Reward& Item(std::int32_t itemID, std::int64_t count);
  // Of the grade that it is born with, unless a higher one is asked for.
  Reward& Character(std::int32_t characterID, std::int32_t grade = 0);
  // All rows of a package, or one of them drawn by weight.
  Reward& Package(std::int32_t packageID);
  Reward& OneOf(std::int32_t packageID);
  Reward& OneOf(const List<Row<PackageData>>& rows);
  Reward& Info(const protocol::RewardInfo& info);  // of a mail or a shop

  // What is left of equipment and characters that the player gives away.
  Reward& Dismantled(const protocol::ItemInfo& equipment);
  Reward& Dismantled(const protocol::GameCharacterInfo& character);
  // All that was paid for the character's levels.
  Reward& LevelCosts(const protocol::GameCharacterInfo& character);

  const Ref<protocol::RewardResultInfo>& Result() const { return m_result; }
  // Empty when nothing was given, so that the client opens no reward popup.
  Ref<protocol::RewardResultInfo> ResultIfAny() const;

 private:
  using Items = List<Ref<protocol::ItemInfo>>;
  void AddRow(const PackageData& row);
  void Equipment(const ItemData& data, std::int32_t strengthen, protocol::EquipmentQuality quality);
  // Also puts it in the player's bag.
  void Stack(Items& told, std::int32_t itemID, std::int64_t count);
  bool IsDismantledBy(protocol::OptionType option) const;

  Turn& m_turn;
  bool m_mayDismantle = true;
  Ref<protocol::RewardResultInfo> m_result = MakeRef<protocol::RewardResultInfo>();
};

// Raises the account's level as far as its experience reaches. One reward for each level.
List<Ref<protocol::RewardResultInfo>> RaiseAccountLevel(Turn& turn);

}  // namespace game::server
