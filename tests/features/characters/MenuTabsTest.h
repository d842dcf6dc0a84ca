/*
 * Sets up a player and a small set of design tables for tests of the character menu's tabs, and
 * gives those tests their shared steps. A test opens a tab with OpenTab, acts through Tap, and
 * then reads the screen with Shown or the traffic with LastRequest. Both steps let time pass, so
 * that checks meet a settled screen. The table rows serve as worked examples: texts and totals
 * that the tests expect are derived from their numbers.
 */
#pragma once

#include "features/characters/CharactersTest.h"

// A player for whom all tabs of the character menu are open. Characters 54 and 55 are born rare and 101 and 102 heroic,
// all of Halvenor; 60 is a rare one of Voziv, 70 a heroic one without a realm, 1 is born common, and 300 is hidden.
class MenuTabsTest : public CharactersTest {
 protected:
  MenuTabsTest() {
    GiveSavings();
    // Members are initialised before this body runs, so tabsData is already in place here. Level 1
    // points at the first EncyclopediaData row, and tests add to this object without checking that
    // it exists.
    EditPlayer().EncyclopediaInfo = MakeRef(protocol::EncyclopediaInfo{.Level = 1});
  }

  void OpenTab(UICharacterMenu::TapType tab) {
    Ui().Open<UICharacterMenu>()->OnClickContentTap(tab);
    person.Wait(0.2F);
  }
  void Tap(std::string_view what) {
    person.Tap(what);
    person.Wait(0.6F);
  }
  // The visible widgets of a class, in reading order.
  template <class Widget>
  static std::vector<Widget*> Shown() {
    auto widgets = engine::Frames().Root().GetAllBelow<Widget>();
    std::erase_if(widgets, [](const Widget* widget) { return !widget->IsVisible(); });
    std::ranges::sort(widgets, {}, [](const Widget* widget) {
      // Y grows upwards, so it is negated to put the top row first, and X then orders a row from
      // left to right. Widgets at (0, 100), (50, 100) and (0, -20) come out in just that order.
      // Only widgets with exactly the same Y count as one row.
      const Vec2 place = widget->GetNode().WorldPosition();
      return std::pair(-place.Y, place.X);
    });
    return widgets;
  }
  template <class Request>
  Ref<Request> LastRequest() {
    // The expectation does not stop the test, so a wrong type is reported and the message is still
    // decoded as Request. Nothing is taken out of the list, so a second call sees the same request
    // until another one is sent.
    EXPECT_EQ(Server->Requests.at(Server->Requests.size() - 1).Type, Request::kMessageType);
    return protocol::Decode<Request>(Server->Requests.back().Message);
  }

  // Replaces the tables of the base.
  DesignData tabsData{
      {"GameConstants", "AttCombat=1.0 RareCharacterMaxGrade=6 WarnPromoteSameCharacterGrade=7 FormingPrice1=100"},
      {"ItemDataModified", "1 Name=exp\n4 Name=gold\n5 Name=chimes\n21 Name=pills\n10101 MainCategory=1"},
      {"ContentLimitData", "10 ConditionValue=0\n15 ConditionValue=0\n16 ConditionValue=0"},
      {"CharacterDataModified", R"(
          1 Name=ch_name_1 Realm=1 Job=1 Grade=1 Prefab=tamsin
          54 Name=ch_name_1 Realm=1 Job=1 Grade=2 Prefab=tamsin
          55 Name=ch_name_2 Realm=1 Job=1 Grade=2 Prefab=tamsin
          60 Name=ch_name_3 Realm=2 Job=1 Grade=2 Prefab=tamsin
          70 Name=ch_name_4 Realm=0 Job=1 Grade=4 Prefab=tamsin
          101 Name=ch_name_5 Realm=1 Job=1 Grade=4 Prefab=tamsin
          102 Name=ch_name_6 Realm=1 Job=1 Grade=4 Prefab=tamsin
          300 Name=ch_name_7 Realm=1 Job=1 Grade=2 Prefab=tamsin hide=1)"},
      {"StatusDataModified", R"(
          1 ATKCoef=1.0
          54 ATKCoef=1.0
          55 ATKCoef=1.0
          60 ATKCoef=1.0
          70 ATKCoef=1.0
          101 ATKCoef=1.0
          102 ATKCoef=1.0)"},
      {"CharacterLevelDataModified", Levels()},
      {"CharacterStrengthenDataModified", R"(
          1 GradeStatCoefficient=1.0
          2 GradeStatCoefficient=1.0 NextGrade=3 MaterialGrade=2 MaterialNum1=2
          3 GradeStatCoefficient=2.0 NextGrade=4 MaterialGrade=3 MaterialNum1=1
          4 GradeStatCoefficient=3.0 NextGrade=5 MaterialGrade=4 MaterialNum1=2 MaterialSameness1=1 MaterialGrade2=5 MaterialNum2=1
          5 GradeStatCoefficient=4.0 NextGrade=6 MaterialGrade=5 MaterialNum1=1 MaterialGrade2=5 MaterialNum2=0
          6 GradeStatCoefficient=5.0 NextGrade=7 MaterialGrade=6 MaterialNum1=1
          7 GradeStatCoefficient=6.0 NextGrade=8 MaterialGrade=6 MaterialNum1=1
          8 GradeStatCoefficient=7.0 NextGrade=9 MaterialGrade=6 MaterialNum1=1
          21 GradeStatCoefficient=9.0)"},
      {"CharacterEncExpData", R"(
          1 Grade=2 NextGetChracterNum=1 RewardEncEXP=5
          2 Grade=2 NextGetChracterNum=5 RewardPackageID=451
          3 Grade=4 NextGetChracterNum=1 RewardEncEXP=10
          4 Grade=4 NextGetChracterNum=0 RewardEncEXP=1)"},
      {"RewardData", "4511 PackageID=451 ReceiveID=5 MinValue=1200"},
      {"EncyclopediaData", "1 NextEncExp=12 Buff1=2 BuffValue1=1.0\n2 Buff1=2 BuffValue1=4.0 Buff2=3 BuffValue2=7.0"},
      {"BuffData", "2 StatType=3\n3 StatType=1"},
  };
};
