#pragma once

#include <cstdint>
#include <functional>

#include "core/Singleton.h"

namespace game {

// The places that a mission or an event can send the player to. The design data and eventpopup.xml store the numbers.
enum class ShortcutType : std::int32_t {
  None = 0,
  CharacterMenu = 100,
  CharacterStrengthen = 101,
  CharacterDictionary = 102,
  CharacterDeckSetting = 103,
  Content = 200,
  Bounty = 210,
  Infinity = 220,
  InfinityHalvenor = 221,
  InfinityVoziv = 222,
  InfinityDaruzed = 223,
  InfinityOutlaw = 224,
  InstanceDungeon = 230,
  SubCampaignChapter = 240,
  BattlePVP = 250,
  Main = 300,
  MainChapterSelect = 301,
  MainChapterMap = 310,
  MainGuide = 311,
  MainChat = 312,
  MainQuickAutoBattle = 313,
  MainShopIcon = 314,
  MainEvent = 315,
  MainAD = 316,
  MainPackageShop = 317,
  MainMission = 318,
  MainInventory = 319,
  MainPost = 320,
  MainFriends = 321,
  MainDismissEquipment = 322,
  MainEventSelect = 323,
  Voziv = 400,
  Facility = 410,
  Dispatch = 420,
  Guild = 430,
  Friends = 440,
  IngameShop = 450,
  Trainning = 460,
  CashShop = 500,
  Gacha = 510,
  GachaRealm = 511,
  GachaFriend = 512,
  GachaPickup = 513,
  ProfilePopupOpen = 520,
  EventPopupURL = 9999,
};

// Takes the player to the place where a task can be done, by pressing what the player would press. So the buttons'
// own refusals, sounds and toasts apply. A refused step ends the shortcut.
class ShortcutManager : public TMonoSingleton<ShortcutManager> {
 public:
  // Does nothing for a shortcut that no RegisterShortcut names.
  void OnClickShortCut(ShortcutType shortcut) const;

  // The event that MainEventSelect opens.
  int CurrentEventID() const { return m_currentEventID; }
  void SetCurrentEventID(int eventID) { m_currentEventID = eventID; }

 private:
  int m_currentEventID = 0;
};

// A screen registers its shortcut in its .cpp file. The shortcut `through` runs first, then `press`:
//
//   const RegisterShortcut kBounty(ShortcutType::Bounty, ShortcutType::Content,
//                                  [] { FindEntry("Bounty")->Enter(); });
struct RegisterShortcut {
  RegisterShortcut(ShortcutType shortcut, ShortcutType through, std::function<void()> press);
  RegisterShortcut(ShortcutType shortcut, std::function<void()> press)
      : RegisterShortcut(shortcut, ShortcutType::None, std::move(press)) {}
};

}  // namespace game
