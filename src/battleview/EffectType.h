/*
 * Numbers the effects in one list macro, which takes another macro and applies it to every pair of
 * name and number, so that both are written in one place. EffectManager keys its pools by these
 * values and turns a value into its name to find the blueprint. A member's spelling is therefore
 * part of the lookup: if it differs from the blueprint's name, the type counts as one without a
 * look and nothing is shown. The numbers run without a gap from 0 to 55, then jump to 9999.
 */
#pragma once

#include "protocol/Enum.h"

namespace game {

// Every effect of the battle and a few of the screens. Design data (skills, hits, buffs) and the battle's log carry the
// numbers; each member's look is the blueprint of its name.
#define EFFECT_TYPE_MEMBERS(MEMBER)    \
  MEMBER(None, 0)                      \
  MEMBER(Damage, 1)                    \
  MEMBER(Heal, 2)                      \
  MEMBER(AutoBattleDrop, 3)            \
  MEMBER(CutEffect, 4)                 \
  MEMBER(BlowEffect, 5)                \
  MEMBER(GasEffect, 6)                 \
  MEMBER(SwordsmanNormal, 7)           \
  MEMBER(SwordsmanSubSkill, 8)         \
  MEMBER(SwordsmanMainSkill, 9)        \
  MEMBER(BuffNoticeEffect, 10)         \
  MEMBER(Bleeding_debuff_ef, 11)       \
  MEMBER(Burn_debuff_ef, 12)           \
  MEMBER(Poison_debuff_ef, 13)         \
  MEMBER(Provocation_debuff_ef, 14)    \
  MEMBER(Shield_buff_ef, 15)           \
  MEMBER(Break_debuff_ef, 16)          \
  MEMBER(Dark_debuff_ef, 17)           \
  MEMBER(Heal_buff_ef, 18)             \
  MEMBER(Buff_UP_ef, 19)               \
  MEMBER(Buff_Down_ef, 20)             \
  MEMBER(HalvenorRiflemanSubSkill, 21) \
  MEMBER(PunchMachine, 22)             \
  MEMBER(MagicianBox, 23)              \
  MEMBER(MagicianSubSkill, 24)         \
  MEMBER(FencerSubSkill, 25)           \
  MEMBER(FencerSword, 26)              \
  MEMBER(FirebugSubSkill2, 27)         \
  MEMBER(FirebugMolotovBurning, 28)    \
  MEMBER(FirebugMolotovExplosion, 29)  \
  MEMBER(MechanicSkill, 30)            \
  MEMBER(ShamanSubSkill1, 31)          \
  MEMBER(ShamanSubSkill2, 32)          \
  MEMBER(MonkBuff, 33)                 \
  MEMBER(MonkNormal, 34)               \
  MEMBER(MonkSkill, 35)                \
  MEMBER(BellBuff, 36)                 \
  MEMBER(CrownSubSkill3, 37)           \
  MEMBER(CrownSkill, 38)               \
  MEMBER(SingerRadio, 39)              \
  MEMBER(DancerBoombox, 40)            \
  MEMBER(CutEffectCritical, 41)        \
  MEMBER(BlowEffectCritical, 42)       \
  MEMBER(UIOjbectMove, 43)             \
  MEMBER(CutEffectRanged, 44)          \
  MEMBER(CutEffectRangedCritical, 45)  \
  MEMBER(SilenceDebuff, 46)            \
  MEMBER(RageDebuff, 47)               \
  MEMBER(SeductionDebuff, 48)          \
  MEMBER(StoneBlade, 49)               \
  MEMBER(TattooistTattoo1, 50)         \
  MEMBER(TattooistTattoo2, 51)         \
  MEMBER(TattooistTattooSkill, 52)     \
  MEMBER(Boss_01Puncture, 53)          \
  MEMBER(PrimeMinisterMainSkill, 54)   \
  MEMBER(PrimeMinisterHand, 55)        \
  MEMBER(ScreenTouch, 9999)

using protocol::EnumMember;
// The list is handed over together with the name of the type. As data refers to members by number,
// a new one takes a free number, such as 56, and the others keep theirs. Its line needs the
// closing backslash unless it is the last.
PROTOCOL_ENUM(EffectType, EFFECT_TYPE_MEMBERS)

}  // namespace game
