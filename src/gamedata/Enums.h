/*
 * Gives the numbers of the design data types that the compiler can tell apart. Columns reads an
 * enumeration as a 32-bit integer and casts it unchecked, so a field can hold a number that has no
 * name here, and a switch over one must cope with that. An absent column leaves its field
 * untouched, so in a record that starts at 0 a missing value reads as the name at 0, if there is
 * one. Renumbering a name changes the meaning of data already written; a new one takes a free
 * number.
 */
#pragma once

#include <cstdint>

namespace game {

// The words of the design data. The numbers stand in the tables, in stored battles and on the wire.

enum class StatType : std::int32_t {
  None = 0,
  HP = 1,
  Barrier = 2,
  Atk = 3,
  SlashDef = 4,
  BlowDef = 5,
  CriPer = 6,
  CriDmg = 7,
  HitRatio = 8,
  EvdRatio = 9,
  BlkRatio = 10,
  MoveSpeed = 11,
  AtkSpeed = 12,
  DmgReduction = 13,
  DmgReflect = 14,
  DmgHeal = 15,
  Rage = 16,
  NearDmgReduction = 17,
  FarDmgReduction = 18,
  // Counts on from the last stat, so it is 19 and includes None; an array of this size can be
  // indexed by the stat itself. A gap in the numbers above would break that count.
  kCount,  // stays last; gamedata/Stats.h has a row for each stat
};

// The same order returns in StageType, 30 higher, and in the battle-begin passives, 110 higher:
// Daruzed is 3, its stage 33 and its passive 113.
enum class RealmType : std::int32_t { None = 0, Halvenor = 1, Voziv = 2, Daruzed = 3, Outlaw = 4 };
// TargetType lists these jobs 10 higher: Healer is 5 here and 15 there.
enum class JobType : std::int32_t {
  None = 0,
  Attacker = 1,
  Defender = 2,
  Supporter = 3,
  Controller = 4,
  Healer = 5,
};
enum class CharacterType : std::int32_t { Player = 0, Monster = 1 };
// 0 is a real attack, Cut, not "none". PassiveType names blow before cut, 121 and 122, so its
// order is the reverse of this one.
enum class AttackType : std::int32_t { Cut = 0, Blow = 1, Heal = 2 };

// The named steps; the numbers between them are grades too. An enumeration in a struct, since grades are numbers
// everywhere else.
struct GradeEnum {
  // Unscoped, so the names turn into plain integers and compare with them directly. Test a grade
  // by range: 12 lies between kMyth and kTranscendence, and a switch over the names would miss it.
  enum : std::int32_t {
    kNone = 0,
    kNormal = 1,
    kRare = 2,
    kHeroic = 4,
    kHeroicPlus = 5,
    kEpic = 6,
    kLegend = 8,
    kMyth = 10,
    kTranscendence = 16,
    kMax = 21,
  };
};

// The rule by which a character picks its enemy.
enum class TargetType : std::int32_t {
  Nearest = 0,
  Farthest = 1,
  Attacker = 11,
  Defender = 12,
  Supporter = 13,
  Controller = 14,
  Healer = 15,
};

enum class SkillKind : std::int32_t { Normal = 0, Manual = 1, Active = 2, Passive = 3 };
enum class SkillType : std::int32_t { EnemyTargetSkill = 0, FriendTargetSkill = 1 };
// Not interchangeable with TargetType, though names recur: Nearest is 3 here and 0 there, and 11
// is LowLife here but Attacker there. The low and high choices are neighbours, low first.
enum class SkillTargetType : std::int32_t {
  None = 0,
  Random = 1,
  Self = 2,
  Nearest = 3,
  Farthest = 4,
  LowLife = 11,
  HighLife = 12,
  LowAtk = 21,
  HighAtk = 22,
  LowDef = 31,
  HighDef = 32,
  Front = 41,
  Rear = 42,
  SamePosition = 51,
};
enum class SkillEffectType : std::int32_t { OnCenter = 0, OnCharacter = 1, OnTarget = 2 };
enum class InvokeCondition : std::int32_t {
  Cooltime = 0,
  OwnerLifeLow = 1,
  PartnerLifeLow = 2,
  Once = 3,
  Hit = 4,
  OwnerDead = 5,
  PartnerDead = 6,
};
enum class ObjType : std::int32_t { None = 0, Projectile = 1, Summon = 2 };
enum class RangeType : std::int32_t { OwnerFrontBox = 0, OwnerCenterBox = 1, TargetCenterBox = 2, TargetCircle = 3 };

// What a buff does. The stat modifiers come in pairs, up and down, 100 apart; which stat they change is the row's own
// StatType.
enum class BuffType : std::int32_t {
  None = 0,
  Taunt = 1,
  Protect = 2,
  DoT = 3,
  Halt = 4,
  Barrier = 5,
  WeaponBreak = 9,
  BattleOut = 10,
  OhMyEyes = 11,
  IgnoreDamage = 12,
  IgnoreHitActionAndDebuff = 13,
  Invincible = 14,
  Seduction = 15,
  Marking = 16,
  RangeXUp = 17,
  RemoveBuff = 18,
  ActiveManualSkillBlockBuff = 20,
  HoTByAtk = 51,
  HoTByHP = 52,

  // Each entry from 101 to 133 has its opposite exactly 100 higher: StatUpMoveSpeedRatio is 125
  // and StatDownMoveSpeedRatio 225. The rage pair follows this too, 129 and 229, despite its
  // different names. A new modifier needs both numbers.
  StatUpAtk = 101,
  // Blow stands before cut here, while StatType has SlashDef before BlowDef, so a stat can't be
  // had from a buff number by a fixed offset.
  StatUpDefBlow = 102,
  StatUpDefCut = 103,
  StatUpHP = 104,
  StatUpBothDef = 105,
  StatUpCriRatio = 121,
  StatUpCriDmgRatio = 122,
  StatUpHitRatio = 123,
  StatUpEvdRatio = 124,
  StatUpMoveSpeedRatio = 125,
  StatUpAtkSpeedRatio = 126,
  StatUpBlkRatio = 127,
  StatUpDmgReductionRatio = 128,
  IncreaseRage = 129,
  StatUpDmgReflect = 130,
  StatUpDmgHeal = 131,
  StatUpNearDmgReduction = 132,
  StatUpFarDmgReduction = 133,

  StatDownAtk = 201,
  StatDownDefBlow = 202,
  StatDownDefCut = 203,
  StatDownHP = 204,
  StatDownBothDef = 205,
  StatDownCriRatio = 221,
  StatDownCriDmgRatio = 222,
  StatDownHitRatio = 223,
  StatDownEvdRatio = 224,
  StatDownMoveSpeedRatio = 225,
  StatDownAtkSpeedRatio = 226,
  StatDownBlkRatio = 227,
  StatDownDmgReductionRatio = 228,
  DecreaseRage = 229,
  StatDownDmgReflect = 230,
  StatDownDmgHeal = 231,
  StatDownNearDmgReduction = 232,
  StatDownFarDmgReduction = 233,
};

enum class PassiveType : std::int32_t {
  None = 0,
  PunchMachine = 1,
  NearOnDamagedStat = 11,
  FarOnDamagedStat = 12,
  FrontOnAttackStat = 21,
  RearOnAttackStat = 22,
  OnLifeDownStat = 31,
  ApplyBuffOnKnockDown = 41,
  On60FrameStatusDown = 51,
  On60FrameStatusUp = 52,
  BuffStackPassive = 61,
  OnSameSideDeath = 71,
  OnOtherSideDeath = 72,
  FrontLineOnBattleBegin = 81,
  RearLineOnBattleBegin = 82,
  StackStatOnDebuff = 91,
  StackStatOnBuff = 92,
  StackStatOnDamaged = 101,
  StackStatOnTotalDamaged = 102,
  HalvenorOnBattleBegin = 111,
  VozivOnBattleBegin = 112,
  DaruZedOnBattleBegin = 113,
  OutlawOnBattleBegin = 114,
  BlowTypeOnBattleBegin = 121,
  CutTypeOnBattleBegin = 122,
  OnBattleBegin = 131,
  OnBattleBeginSameSideAll = 132,
  OnBattleBeginOtherSideAll = 133,
  IncreaseRageSameSideAllOn60Frame = 135,
  BonusDamageToSkillLowerDefenderRemainHP = 141,
  BonusDamageToSkillHigherDefenderRemainHP = 142,
  BonusDamageToSkillLowerOwnerRemainHP = 143,
  BonusDamageToSkillHigherOwnerRemainHP = 144,
  ChangeLevelOnTotalDamaged = 151,
};

enum class SynergyCategoryType : std::int32_t { Realm = 1, Job = 2 };

// The kind of content a stage belongs to, and the kind of a running battle.
enum class StageType : std::int32_t {
  kNone = 0,
  kChapter = 1,
  kBounty = 2,
  kSubCampaignChapter = 4,
  kInstance = 5,
  kArena = 6,
  kSeasonAdventure = 7,
  kGuildHunt = 8,
  kInfinite = 30,
  kHalvenor = 31,
  kVoziv = 32,
  kDaruzed = 33,
  kOutlaw = 34,
};
// Starts at 1, so a value-initialised field, or Columns::Get on an absent column, gives 0, which
// matches no name.
enum class InstanceDungeonStageType : std::int32_t { kStage = 1, kCamp = 2, kReward = 3 };

enum class AutoBattleConditionType : std::int32_t { Always = 0, Chapter = 1 };
enum class AutoBattleRewardType : std::int32_t { Minute = 0, Random = 1 };
enum class AutoBattleQuickConditionType : std::int32_t { None = 0, AccountLevel = 1, VipLevel = 2 };

enum class ArenaType : std::int32_t { kInvalid = 0, kNormal = 1, kGlobal = 2 };
enum class ArenaSeasonType : std::int32_t { kDay = 0, kWeek = 1, kMonth = 2 };
// Day is 0 here and in ArenaSeasonType, but 1 in ShopReplaceType and RfreshType. Casting between
// them would shift every period by one.
enum class GuildSeasonType : std::int32_t { Day = 0, Week = 1 };
enum class GuildHuntType : std::int32_t { Normal = 1, Manual = 2 };

// The items that the code names; all others exist only as rows. A plain number wherever it is used.
struct ItemID {
  // Unscoped for the same reason as the grades. A struct with a member called ItemID, such as
  // Cost, hides this name inside itself; write game::ItemID there.
  enum : std::int32_t {
    None = 0,
    CharacterEXP = 1,
    AccountEXP = 2,
    EquipmentEXP = 3,
    Gold = 4,
    Cash = 5,
    CharacterShopTicket = 6,
    Mileage = 7,
    FacilityMaterial = 8,
    FarmMaterial = 9,
    IndustryMaterial = 10,
    ResearchMaterial = 11,
    ArenaTicket = 13,
    FriendPoint = 14,
    GrowthPill = 21,
    DisMiss = 28,
    SyncCard = 29,
    RealmCharacterShopTicket = 30,
    RerePiece = 31,
    HeroicPiece = 32,
    InstanceToken = 43,
    GlobalArenaToken = 44,
    GlobalArenaTicket = 45,
    GuildToken = 46,
  };
};

// Daily, weekly and monthly carry the same numbers as in RfreshType, but Group has no counterpart
// there.
enum class ShopReplaceType : std::int32_t { NoExpire = 0, Daily = 1, Weekly = 2, Monthly = 3, Group = 4 };

enum class PassGuageType : std::int32_t { kChapter = 1, kMission = 2, kInfintieDungeon = 3, kInstanceDungeo = 4 };
enum class EventType : std::int32_t {
  Attendance = 1,
  ShortCut = 2,
  PickupGacha = 3,
  LimitedIAP = 4,
  FristIAPReward = 99,
};
enum class RfreshType : std::int32_t { once = 0, daily = 1, weekly = 2, monthly = 3 };

enum class ContentLimitDataType : std::int32_t {
  // Numbered by position, from 0 here to 35 for kSideMenu. A name put in the middle would move all
  // that follow, so add new ones at the end.
  kNone,
  kCharacterMenu,
  kCashShop,
  kVoziv,
  kContent,
  kAutoSkill,
  kDoubleSpeed,
  kBounty,
  kDispatch,
  kSubChapter,
  kStrengthen,
  kInfinity,
  KInfinityRealm,
  kCharacterDismiss,
  kTraining,
  kCharacterDictionary,
  kCharacterDeckSetting,
  kInstanceDungeon,
  kPvP,
  kFacility,
  kGuild,
  kIngameShop,
  kIconChating,
  kIconQuickAutoBattleReward,
  kIconShop,
  kIconEvent,
  kIconAD,
  kIconPackageShop,
  kIconMission,
  kIconFriends,
  kBattlePause,
  kFacilityFarm,
  kFacilityIndustry,
  kFacilityResearch,
  kRecycle,
  kSideMenu,
};

}  // namespace game
