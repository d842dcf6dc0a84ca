/*
 * Works out which realm and job bonuses a party gets, and supplies the texts, icons and tiers to
 * show them. SetBonusesOf() counts the members once by realm and once by job through the same
 * template. Each resulting SetBonus keeps only category, type and count; its methods look up the
 * rest when asked.
 */
#include "ui/widgets/SetBonus.h"

#include "core/Format.h"
#include "core/Numbers.h"
#include "core/OrderedMap.h"
#include "gamedata/Data.h"
#include "gamedata/tables/BuffData.h"
#include "gamedata/tables/SynergyData.h"
#include "shell/SpriteManager.h"
#include "shell/StringBagStorage.h"

namespace game {
namespace {

template <class Shared>
void Append(List<SetBonus>& bonuses, SynergyCategoryType category, const RealmsAndJobs& members, Shared shared) {
  // Members with realms A, B, A, C give the counts A 2, B 1, C 1, so only A becomes a bonus.
  OrderedMap<int, int> counts;
  for (const auto& member : members) ++counts[static_cast<int>(member.*shared)];
  for (const auto& [type, count] : counts) {
    if (count > 1) bonuses.push_back({category, type, count});
  }
}

}  // namespace

List<SetBonus> SetBonusesOf(const RealmsAndJobs& members) {
  using Member = RealmsAndJobs::value_type;
  List<SetBonus> bonuses;
  Append(bonuses, SynergyCategoryType::Realm, members, &Member::first);
  Append(bonuses, SynergyCategoryType::Job, members, &Member::second);
  return bonuses;
}

std::string SetBonus::Name() const {
  // Type is a plain number whose meaning depends on Category, so the two must be read together.
  return Category == SynergyCategoryType::Realm ? Texts().GetRealmName(Type) : Texts().GetJobString(Type);
}

std::string SetBonus::Icon() const {
  return Category == SynergyCategoryType::Realm ? Sprites().GetIconCharacterRealm(Type)
                                                : Sprites().GetJobIconSprite(Type);
}

List<Row<SynergyData>> SetBonus::Tiers() const {
  return Data().SynergyDataStorage()->GetSynergyDataList(Category, Type);
}

std::string AmountOf(const SynergyData& tier) {
  const auto buff = Data().BuffDataStorage()->GetBuffData(tier.BuffType);
  const bool isRate = buff && buff->ValueType != 0;
  // A rate is stored as a fraction: 0.12 becomes "+12%". Other values are shown as they are, and
  // so is the value of a buff that has no row.
  return isRate ? Format("+{0}%", ToFormatString(tier.BuffValue * 100)) : "+" + ToFormatString(tier.BuffValue);
}

std::string NameOf(const SynergyData& tier) {
  const auto buff = Data().BuffDataStorage()->GetBuffData(tier.BuffType);
  return buff ? Texts().GetString(buff->Name) : std::string();
}

}  // namespace game
