/*
 * Tests what the character sheet shows: stats with all their bonuses, the arrows between
 * characters, the read-only and collection views, and the skill descriptions. The first two tests
 * call the stat formatter directly on list entries, and the others open the sheet and read its
 * texts. The stats start from test data with 100 attack and 1,000 HP at level 1.
 */
#include "features/characters/CharactersTest.h"
#include "features/characters/sheet/CharacterStatus.h"
#include "ui/routes/CharacterRoutes.h"

namespace {

TEST_F(CharactersTest, AStatCountsAllThatAddsToIt) {
  const auto hero = Entry(Own("a"));
  EXPECT_EQ(GetCharacterStatus(*hero, StatType::Atk, true), "100");
  EXPECT_EQ(GetCharacterStatus(*hero, StatType::CriPer, true), "12.5%");

  for (const char* uid : {"ladle", "boots"}) Wear("a", uid)->BuffValueDict = {{1, 0.1F}, {3, 77}};
  EditPlayer().EncyclopediaBuffValueDict = {{2, 50}};
  // Flat bonuses are added before the rates: (100 + 50) * (1 + 0.1 + 0.1) = 180. The order
  // matters, as 100 * 1.2 + 50 would be 170. HP gets 77 from both pieces: 1,000 + 154 = 1,154.
  EXPECT_EQ(GetCharacterStatus(*hero, StatType::Atk, true), "180");
  EXPECT_EQ(GetCharacterStatus(*hero, StatType::Atk, false), "180");
  EXPECT_EQ(GetCharacterStatus(*hero, StatType::HP, false), "1,154");
}

TEST_F(CharactersTest, WhatADungeonRunAddsIsYellow) {
  const auto hero = MakeRef<UIInstanceCharacterItemData>(Own("a"), Ref<protocol::InstanceCharacterPlayInfo>());
  const auto found = MakeRef(
      protocol::InstanceItemnInfo{.InstanceItemID = 1, .TargetType = protocol::InstanceItemTargetType::kAllLive});
  // The manager is shared and the item names no single character but all who live, so the entry
  // needs no play info of its own to be affected.
  InstanceDungeonManager::Instance()->InstanceDungeonInfo =
      MakeRef(protocol::InstanceDungeonInfo{.InstanceItemList = {found}});
  // The found item lifts attack from 100 to 150, and the colour tag is part of the returned text.
  // HP is not raised and comes as a plain number.
  EXPECT_EQ(GetCharacterStatus(*hero, StatType::Atk, true), "<color=#FFFF00>150</color>");
  EXPECT_EQ(GetCharacterStatus(*hero, StatType::HP, false), "1,000");
}

TEST_F(CharactersTest, AllStatsAreThoseOfTheCommonLevel) {
  const auto hero = Own("a");
  hero->IsLevelSyncCharacter = true;
  LevelSyncManager::Instance()->SyncLevel = 30;
  Show(hero);
  person.Tap("m_uICharacterInfoEquipPanel/button");
  person.Wait(0.5F);
  // The character's own level is 1, so the value must come from the common level 30: 100 + 29 =
  // 129. HP and critical chance do not grow with the level in this data.
  EXPECT_EQ(TextOf("m_textValues[0]"), "129") << "attack";
  EXPECT_EQ(TextOf("m_textValues[3]"), "1,000") << "HP";
  EXPECT_EQ(TextOf("m_textValues[8]"), "12.5%") << "critical chance";
  EXPECT_EQ(person.Find("m_textValues[0]").Get<engine::Label>()->Tint(), (engine::Color{0, 255, 255, 255}));
}

TEST_F(CharactersTest, TheArrowsWalkTheListRoundAndRound) {
  List<Ref<UICharacterItemData>> all{Entry(Own("a", 11)), Entry(Own("b", 12)), Entry(Own("c", 13))};
  // Starts in the middle of the list, so that two steps forward cross the end and the step back
  // crosses the beginning.
  Ui().Open(CharacterInfoRoute{.Character = all[1], .Others = all});
  const auto step = [&](const char* arrow) {
    person.Tap(arrow);
    person.NextFrame();
    return TextOf("m_textLevel");
  };
  EXPECT_EQ(step("next"), "13");
  EXPECT_EQ(step("next"), "11");
  EXPECT_EQ(step("back"), "13");
}

TEST_F(CharactersTest, SomebodyElsesCharacterCanOnlyBeLookedAt) {
  Ui().Open(CharacterInfoRoute{.Character = Entry(Own("a")), .As = CharacterInfoRoute::View::kReadOnly});
  person.Wait(0.2F);
  for (const char* tab : {"mn_character_skills", "mn_character_growth"}) {
    person.Tap(Says(tab));
    person.Wait(0.2F);
    // Checked on both tabs, because the parts for spending and for moving to other characters must
    // not return when the tab changes.
    for (const char* part : {"m_enableButtonLevelUp", "m_disableButtonLevelUp", "m_uiNeedCurrencyBar", "m_arrows"}) {
      EXPECT_FALSE(person.Sees(part)) << part << " " << tab;
    }
  }
}

TEST_F(CharactersTest, TheCollectionShowsAKindNewAndFullyGrown) {
  Ui().Open(CharacterInfoRoute{.Character = Entry(Own("a", 7)), .As = CharacterInfoRoute::View::kCollection});
  person.NextFrame();
  person.Tap("m_maxLevelToggleOff");
  person.NextFrame();
  // Tapping the "off" face switches the full level on. Neither state shows the owned character's
  // 7: it is 50 when fully grown and 1 when new.
  EXPECT_EQ(TextOf("m_encyclopediaBottomGo/m_textLevel"), "50");
  person.Tap("m_maxLevelToggleOn");
  person.NextFrame();
  EXPECT_EQ(TextOf("m_encyclopediaBottomGo/m_textLevel"), "1");
}

TEST_F(CharactersTest, ASkillTellsWhatItDoesAndWhatComesNext) {
  Show(Own("a", 45));
  person.Tap(Says("mn_character_skills"));
  person.NextFrame();
  // At level 45 the first skill is at 3 and the second is still locked, which counts as 0. There
  // is no third skill, so its icon is hidden.
  EXPECT_EQ(TextOf("m_uISkillToggleIcons[0]/m_textLevel"), "<size=16>Lv.</size>3");
  EXPECT_EQ(TextOf("m_uISkillToggleIcons[1]/m_textLevel"), "<size=16>Lv.</size>0");
  EXPECT_FALSE(person.Sees("m_uISkillToggleIcons[2]"));

  person.Tap("m_uISkillToggleIcons[0]");
  person.NextFrame();
  EXPECT_EQ(TextOf("m_textSkillName"), "Hot Tray Coming Through (Lv.3)");
  EXPECT_EQ(TextOf("m_textNextSkillDescriptions[0]"), "Lv.2: " + Says("skill_desc_10112"));
  EXPECT_EQ(TextOf("m_textNextSkillDescriptions[1]"), "Lv.3: " + Says("skill_desc_10113"));
  // Levels already reached are listed plainly; the one to come is followed by the character level
  // it needs, in red.
  EXPECT_EQ(TextOf("m_textNextSkillDescriptions[2]"),
            Format("Lv.4: {0} <color=#D02B20>({1} 60)</color>", Says("skill_desc_10113"), Says("mn_character_08")));

  person.Tap("m_uISkillToggleIcons[1]");
  person.NextFrame();
  // A locked skill carries the needed level in its main description, here 46, just one above the
  // character's 45, and it has no list of further levels.
  EXPECT_EQ(TextOf("m_textSkillDescription"),
            Format("{0} <color=#D02B20>({1} 46)</color>", Says("skill_desc_10121"), Says("mn_character_08")));
  EXPECT_FALSE(person.Sees("m_textNextSkillDescriptions[0]"));
  // Any tap outside the tooltip closes it; this point lies away from the icons.
  person.TapAt({0, 300});
  person.NextFrame();
  EXPECT_FALSE(person.Sees("m_skillDescriptionTooltip"));
}

}  // namespace
