/*
 * Spawns character widgets from their blueprints, hands them data through Setup and checks through
 * the test's person what lies over the picture. The fixture supplies what the widgets look up: the
 * two managers, a design row for character 1 and a player who owns "tock". The last test needs
 * none of this and checks how a party's realms and jobs become set bonuses.
 */
#include "player/InstanceDungeonManager.h"
#include "player/StageManager.h"
#include "support/DesignData.h"
#include "support/UiTest.h"
#include "ui/widgets/SetBonus.h"
#include "ui/widgets/UICharacterDeckItem.h"
#include "ui/widgets/UICharacterSelectItem.h"

using namespace game;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

using CheckState = UICharacterItemData::CheckState;

// Characters in lists: Tock (1), whom the player owns as "tock", and what lies over his picture.
class CharacterList : public UiTest {
 protected:
  // The data member is built before this body runs, so the design row is there when Tock() is
  // called.
  CharacterList() {
    StageManager::Create();
    InstanceDungeonManager::Create();
    EditPlayer().TempCharacterInfos.push_back(Tock());
  }
  ~CharacterList() override {
    InstanceDungeonManager::Destroy();
    StageManager::Destroy();
  }
  // Each call makes a new object. What a test changes on its own Tock, such as IsFixedCharacter,
  // does not touch the player's; the two share just the UID.
  static Ref<TempCharacterInfo> Tock() {
    const auto tock = MakeRef<TempCharacterInfo>();
    tock->SetUID("tock");
    tock->SetDataID(1);
    tock->SetLevel(7);
    return tock;
  }
  // The blueprint is looked up by the widget's type name, so both must match.
  template <class Widget>
  static Widget& Make() {
    return engine::Blueprint<Widget>::Load(TypeName<Widget>()).Spawn(engine::Frames().Root());
  }

  DesignData data{{{"CharacterDataModified", "1 Icon=tock Realm=2 Grade=3"}}};
};

TEST_F(CharacterList, EachStateHasItsMark) {
  auto& item = Make<UICharacterSelectItem>();
  const auto tock = MakeRef<UICharacterItemData>(Tock());
  int taps = 0;
  item.Clicked = [&](UICharacterSelectItem&) { ++taps; };
  item.Setup(tock);
  // Enable has no row here: in its round all four marks must be hidden.
  constexpr std::pair<CheckState, const char*> kMarks[] = {{CheckState::Check, "m_selectedBG"},
                                                           {CheckState::Disable, "m_disableSelectGo"},
                                                           {CheckState::OtherCheck, "m_otherCheckGo"},
                                                           {CheckState::CantUse, "m_cantUseGo"}};
  for (const CheckState state :
       {CheckState::Enable, CheckState::Check, CheckState::Disable, CheckState::OtherCheck, CheckState::CantUse}) {
    // The state changes on the data given to Setup earlier; UpdateState alone must pick it up.
    tock->State = state;
    item.UpdateState();
    for (const auto& [its, mark] : kMarks) EXPECT_EQ(person.Sees(mark), its == state) << mark;
  }
  // The loop ends at CantUse, and a tap is still passed on in that state.
  person.Tap("1");
  EXPECT_EQ(taps, 1);
  tock->TempCharacterInfo->IsFixedCharacter = true;
  item.Setup(tock);
  person.Tap("1");
  EXPECT_EQ(taps, 1) << "a guest of the stage stays";
}

TEST_F(CharacterList, WoundsOfADungeonRunShow) {
  struct Case {
    Ref<protocol::InstanceCharacterPlayInfo> Carried;
    float Hp;
    float Rage;
  };
  auto& run = *InstanceDungeonManager::Instance();
  run.InstanceDungeonInfo = MakeRef(protocol::InstanceDungeonInfo{.StartHP = 1, .StartSkillGuage = 0.5f});
  const auto carried = [](float hp, float rage, bool isDead) {
    return MakeRef(protocol::InstanceCharacterPlayInfo{.RemianHP = hp, .SkillGuage = rage, .IsDead = isDead});
  };
  auto& item = Make<UIInstanceCharacterSelectItem>();
  int taps = 0;
  item.Item().Clicked = [&](UICharacterSelectItem&) { ++taps; };
  // Without carried values the run's start values count: 1 fills the health bar to 117, and 0.5 of
  // rage gives 58. Carried health of 0.25 gives 0.25 * 117 = 29.25. Death empties both bars,
  // whatever was carried.
  for (const Case& one :
       {Case{{}, 117, 58}, {carried(0.25f, 0.5f, false), 29.25f, 58}, {carried(0.25f, 0.5f, true), 0, 0}}) {
    item.Setup(MakeRef<UIInstanceCharacterItemData>(Tock(), one.Carried));
    person.NextFrame();
    EXPECT_EQ(person.Find("m_hpBar").Size().X, one.Hp);
    EXPECT_EQ(person.Find("m_rageBar").Size().X, one.Rage);
    item.OnClickItem();
  }
  EXPECT_EQ(taps, 2) << "who has fallen stays down";
}

TEST_F(CharacterList, ASavedPartyShowsWhoIsLeftOfIt) {
  using protocol::DeckGameCharacterInfo;
  const auto member = [](int place, const char* uid) { return MakeRef(DeckGameCharacterInfo{place, uid}); };
  auto& row = Make<UICharacterDeckItem>();
  // Two of three members cannot be shown: the player does not own "gone", and place 7 lies beyond
  // the five cells.
  row.Setup(MakeRef(protocol::DeckInfo{.Type = protocol::DeckType::Preset03,
                                       .Deck = {member(1, "gone"), member(2, "tock"), member(7, "tock")}}));
  EXPECT_TRUE(person.Sees("Party 3"));
  EXPECT_TRUE(person.Sees("m_lineGos[0]"));
  const auto cells = row.GetNode().GetAllBelow<UICharacterSelectItem>();
  EXPECT_EQ(cells.size(), 5U);
  // The row is used again with an empty deck, so the cell filled before must drop its data. A
  // deck's own name replaces "Party" and its number.
  row.Setup(MakeRef(protocol::DeckInfo{.Type = protocol::DeckType::Preset04, .Name = "Soup"}));
  EXPECT_TRUE(person.Sees("Soup"));
  for (const UICharacterSelectItem* cell : cells) EXPECT_FALSE(cell->IsActive() || cell->UICharacterItemData);
}

TEST(SetBonuses, NeedTwoWhoShareARealmOrAJob) {
  const auto party = [](std::initializer_list<std::pair<int, int>> members) {
    RealmsAndJobs all;
    for (const auto& [realm, job] : members) {
      all.emplace_back(static_cast<RealmType>(realm), static_cast<JobType>(job));
    }
    return SetBonusesOf(all);
  };
  using enum SynergyCategoryType;
  EXPECT_THAT(party({{1, 1}}), IsEmpty());
  // Realm 3 occurs twice, realm 1 once, and no job repeats, which leaves one bonus with a count of
  // 2.
  EXPECT_THAT(party({{3, 1}, {1, 2}, {3, 4}}), ElementsAre(SetBonus{Realm, 3, 2}));
  EXPECT_THAT(party({{1, 1}, {1, 2}, {2, 3}, {3, 4}, {3, 5}}),
              ElementsAre(SetBonus{Realm, 1, 2}, SetBonus{Realm, 3, 2}));
  // Realms come before jobs, and realm 3 before realm 1 as in the party, not sorted by number. Job
  // 2 is shared by three.
  EXPECT_THAT(party({{3, 2}, {1, 1}, {3, 2}, {1, 2}}),
              ElementsAre(SetBonus{Realm, 3, 2}, SetBonus{Realm, 1, 2}, SetBonus{Job, 2, 3}));
}

}  // namespace
