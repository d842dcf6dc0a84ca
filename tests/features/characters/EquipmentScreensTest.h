#pragma once

#include <string>
#include <vector>

#include "features/characters/CharactersTest.h"
#include "gamedata/Data.h"
#include "gamedata/TextFileDataLoader.h"
#include "gamedata/tables/ItemData.h"
#include "shell/SoundManager.h"
#include "ui/lists/ListView.h"

// The screens of equipment and of the inventory, with the sample data. Characters 1 and 2 have weapon class 1 and the
// jobs 1 and 2.
class EquipmentScreensTest : public CharactersTest {
 protected:
  static constexpr int kWeapon = 10101;  // of class 1 and grade 2, like the armour
  static constexpr int kArmor = 10111;
  static constexpr int kBlade = 10102;
  static constexpr int kHeroicWeapon = 10201;

  EquipmentScreensTest() {
    TextFileDataLoader loader(ProjectPath("content/LogicData"));
    LogicDataManager::Instance()->LoadLogicData(loader);
    GiveSavings();
    SoundManager::Create();
    EditPlayer().LastClearedStage = 10105;
  }
  ~EquipmentScreensTest() override { SoundManager::Destroy(); }

  // Gives the player a piece of equipment.
  static Ref<Item> Piece(const char* uid, int id, const char* wearer = "") {
    const int grade = Data().ItemDataStorage()->GetItemData(id)->ItemGrade;
    const auto piece =
        MakeRef(protocol::EquipmentInfo{.UID = uid, .DataID = id, .EquipedCharacterUID = wearer, .Grade = grade});
    EditPlayer().GiveItemInfos(MakeRef(protocol::ItemInfo{.ItemID = id, .Count = 1, .Equipment = piece}));
    return Player().Items.back();
  }
  static Ref<Item> Stack(int id, std::int64_t count) {
    EditPlayer().GiveItemInfos(MakeRef(protocol::ItemInfo{.ItemID = id, .Count = count}));
    return Player().GetItem(id);
  }

  // Taps, and waits for the answer and the animations.
  void Tap(std::string_view what) {
    person.Tap(what);
    person.Wait(0.5F);
  }
  // The node of a list's entry; empty when the list has no such entry in sight.
  Checked<Node> EntryAt(std::string_view list, int index) const {
    return person.Find(list).Get<ListView>()->ItemAt(index);
  }
  bool EntryShows(std::string_view list, int index, std::string_view part) const {
    return EntryAt(list, index)->Find(part)->IsVisible();
  }
  void TapEntry(std::string_view list, int index) {
    person.TapAt(EntryAt(list, index)->WorldRect().Center());
    person.Wait(0.5F);
  }
  void Back() {
    person.Back();
    person.Wait(0.5F);
  }
  void RefuseNextRequest() { Server->Refuses(static_cast<int>(protocol::RequestErrorType::kItemInvalidUseType)); }
  // The one request that was sent since the last look.
  template <class Request>
  Ref<Request> TakeRequest() {
    const auto requests = std::exchange(Server->Requests, {});
    EXPECT_EQ(requests.size(), 1U);
    EXPECT_EQ(requests.at(0).Type, Request::kMessageType);
    return protocol::Decode<Request>(requests.at(0).Message);
  }
};
