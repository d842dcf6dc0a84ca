/*
 * Sets up a player, a fake server and a small set of hand-written tables, so that character
 * screens can be driven without a real backend. The tables are in place first; then the managers,
 * the transport, the screen routes and the savings follow in that order. Helpers write characters
 * and items straight into the player's state, with no request sent, and a screen is then opened on
 * them. What the screens send collects in the fake server's request list, and reading that list
 * through the helper here also empties it.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "battleview/CharacterInstanceManager.h"
#include "battleview/EffectManager.h"
#include "engine/draw/RichText.h"
#include "features/characters/roster/UICharacterMenu.h"
#include "features/characters/sheet/UICharacterInfo.h"
#include "net/NetworkTest.h"
#include "player/UICharacterItemData.h"
#include "protocol/Growth.h"
#include "protocol/core/MessageType.h"
#include "support/UiTest.h"
#include "ui/frame/UIMain.h"
#include "ui/routes/CharacterRoutes.h"

using namespace game;

// A player with the screens of his characters before him. A level costs as much experience as its number, and 10 gold.
// Character 1 is of Halvenor, with a skill that grows at 20, 40 and 60 and one that opens at 46; 2 is of Voziv and has
// none.
class CharactersTest : public UiTest {
 protected:
  CharactersTest() : UiTest({"src/features/characters", "src/battleview", "content/characters"}) {
    // Starts the server's time at the same moment as the local clock, before any manager exists.
    TimeUtility::SetServerBaseTime(Clock::UtcNow());
    UserManager::Create();
    InstanceDungeonManager::Create();
    LevelSyncManager::Create();
    EffectManager::Create();
    CharacterInstanceManager::Create();
    HalvenorNetworkManager::Create();
    auto server = std::make_unique<FakeServer>();
    // The plain pointer has to be taken before the move below, which leaves the local unique_ptr
    // null. From then on the network layer owns the server and this pointer only observes it.
    Server = server.get();
    Network().SetTransport(std::move(server));
    Network().SetSessionData("me", "key");
    Register({{UIType::kMain, "Canvas/UIMain"},
              {UIType::kCharacterMenu, "Canvas/UICharacterMenu"},
              {UIType::kCharacterInfo, "Canvas/UICharacterInfo"},
              {UIType::kCharacterStrengthenSuccess, "Canvas/UICharacterStrengthenSuccess"},
              {UIType::kCharacterDictionrayLevelUp, "Canvas/UICharacterDictionrayLevelup"},
              {UIType::kCharacterStrengthenPopup, "CanvasPopup/UICharacterStrengthenPopup"},
              {UIType::kStrengthenCheck, "CanvasPopup/UIStrengthenCheckPopup"},
              {UIType::kFastStrengthen, "CanvasPopup/UIFastCharacterUpgradePopup"},
              {UIType::kCharacterDictionray, "CanvasPopup/UICharacterDictionrayPopup"},
              {UIType::kDeckNameChange, "CanvasPopup/UIDeckNameChangePopup"},
              {UIType::kGetItem, "CanvasPopup/UIGetItemPopup"},
              {UIType::kBuyCurrencyConfirm, "CanvasPopup/UIBuyCurrencyConfirmPopup"},
              {UIType::kCharacterStatus, "CanvasPopup/UICharacterStautsPopup"},
              {UIType::kSkillUpgradePopup, "CanvasPopup/UISkillUpgradePopup"},
              {UIType::kCharacterSlotExpand, "CanvasPopup/UICharacterSlotExpandPopup"},
              {UIType::kEquipmentPopup, "CanvasPopup/UIEquipmentPopup"},
              {UIType::kEquipmentChangePopup, "CanvasPopup/UIEquipmentChangePopup"},
              {UIType::kEquipmentInfoPopup, "CanvasPopup/UIEquipmentInfoPopup"},
              {UIType::kInventory, "CanvasPopup/UIInventory"},
              {UIType::kItemInfo, "CanvasPopup/UIItemInfoPopup"},
              {UIType::kMessagePopup, "CanvasPopup/UIMessagePopup"}});
    // Works here because the tables are a member with its own initializer, so they are built
    // before this body begins.
    GiveSavings();
  }
  // Takes the managers down in the reverse of the order in which they were created, with the
  // network ahead of them all. Server must not be used once the network has gone.
  ~CharactersTest() override {
    NetworkManager::Destroy();
    HalvenorNetworkManager::Destroy();
    CharacterInstanceManager::Destroy();
    EffectManager::Destroy();
    LevelSyncManager::Destroy();
    InstanceDungeonManager::Destroy();
    UserManager::Destroy();
  }

  // The player's only items. They point at rows of the tables, so a fixture that replaces those calls it again.
  static void GiveSavings() {
    EditPlayer().InitializeItems({});
    // Ample for one character: the 60 level rows together ask for 1830 experience and 600 gold.
    Give(ItemID::CharacterEXP, 10'000);
    Give(ItemID::Gold, 10'000);
  }
  static void Give(int id, int count) { EditPlayer().SetPrimaryCount(id, count); }
  static Ref<TempCharacterInfo> Own(const char* uid, int level = 1, int id = 1, int grade = 1) {
    const auto character = MakeRef<TempCharacterInfo>();
    character->GameCharacterInfo =
        MakeRef(protocol::GameCharacterInfo{.UID = uid, .DataID = id, .Grade = grade, .Level = level});
    // The list and the caller share one object, so a test can change the character later through
    // the returned reference. The uid is not checked here, so using one twice adds two entries.
    EditPlayer().TempCharacterInfos.push_back(character);
    return character;
  }
  static Ref<Item> Wear(const char* character, const char* uid) {
    const auto item = MakeRef(protocol::ItemInfo{.ItemID = 10101, .Count = 1});
    // The link to the wearer is only this uid; no character is looked up or changed here.
    item->Equipment = MakeRef(protocol::EquipmentInfo{.UID = uid, .DataID = 10101, .EquipedCharacterUID = character});
    EditPlayer().GiveItemInfos(item);
    // Relies on the new item being the last in the list.
    return Player().Items.back();
  }
  static Ref<UICharacterItemData> Entry(const Ref<TempCharacterInfo>& character) {
    return MakeRef<UICharacterItemData>(character);
  }
  void Show(const Ref<TempCharacterInfo>& character) {
    Ui().Open(CharacterInfoRoute{.Character = Entry(character)});
    person.Wait(0.2F);
  }

  // How many levels each request since the last look asked for.
  std::vector<int> LevelsAsked() {
    std::vector<int> asked;
    // The exchange leaves the server's list empty, so a second call reports only newer requests.
    // Requests of other types are dropped along with the rest, so a test that needs them must read
    // the list itself first.
    for (const auto& request : std::exchange(Server->Requests, {})) {
      if (request.Type != protocol::MessageType::kCharacterLevelUpRequest) continue;
      asked.push_back(protocol::Decode<protocol::CharacterLevelUpReqeust>(request.Message)->LevelUpCount);
    }
    return asked;
  }
  static std::string Says(const char* key) { return Texts().GetString(key); }

  // Attack is 99 plus the level, so it rises by one per row, from 100 at level 1 to 159 at level
  // 60, while health stays at 1000. The skill mark is 1 in rows 19, 39 and 59, each one below a
  // level that the skill rows require: 19 % 20 is 19, but 20 % 20 is 0.
  static std::string Levels() {
    std::string levels;
    for (int level = 1; level <= 60; ++level) {
      levels += Format("{0} ExpConsume={0} CoinConsume=10 Atk={1}.0 HP=1000.0 LevelUpSkillSlot={2}\n", level,
                       99 + level, level % 20 == 19 ? 1 : 0);
    }
    return levels;
  }

  // SkillList names slot 2 before slot 1, so list order and slot order differ. Of the four rows
  // for slot 1 it names only 1201. Rows 1203 and 1204 share a description, so the text alone
  // cannot tell them apart. The level limit of 50 lies above the 46 that 1301 requires, but below
  // the 60 of 1204.
  DesignData data{
      {"GameConstants", "CharacterInvenAdd=5 CharacterInvenAddCash=100 AttCombat=1.0"},
      {"ItemDataModified", "1 Name=exp\n4 Name=gold\n5 Name=chimes\n21 Name=pills\n10101 MainCategory=1"},
      {"ContentLimitData", "10 ConditionValue=-1\n15 ConditionValue=0\n16 ConditionValue=-1"},
      {"CharacterDataModified",
       "1 Name=character_name_1 Realm=1 Job=1 Grade=1 SkillList=[1301,1201]\n2 Name=character_name_2 Realm=2 Job=2 "
       "Grade=1"},
      {"StatusDataModified",
       "1 ATKCoef=1.0 HPCoef=1.0 AtkSpeed=1.0 CriPer=0.125\n2 ATKCoef=1.0 HPCoef=1.0 AtkSpeed=1.0"},
      {"CharacterLevelDataModified", Levels()},
      {"CharacterStrengthenDataModified", "1 LevelLimit=50 GradeStatCoefficient=1.0"},
      {"BuffData", "1 StatType=3 ValueAlgorithm=1\n2 StatType=3\n3 StatType=1\n4 StatType=6 ValueType=1"},
      {"InstanceItemData", "1 BuffIndex=1 BuffValue=0.5"},
      {"SkillData", R"(
          1201 Slot=1 SkillKind=1 RequireLevel=1 SkillName=skill_name_10111 SkillDesc=skill_desc_10111
          1202 Slot=1 SkillKind=1 RequireLevel=20 SkillName=skill_name_10111 SkillDesc=skill_desc_10112
          1203 Slot=1 SkillKind=1 RequireLevel=40 SkillName=skill_name_10111 SkillDesc=skill_desc_10113
          1204 Slot=1 SkillKind=1 RequireLevel=60 SkillName=skill_name_10111 SkillDesc=skill_desc_10113
          1301 Slot=2 RequireLevel=46 SkillName=skill_name_10121 SkillDesc=skill_desc_10121)"},
  };
  FakeServer* Server = nullptr;
};
