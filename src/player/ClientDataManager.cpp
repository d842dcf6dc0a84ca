/*
 * Gives access to the player's state: options, battle switches, a profile of the player and the
 * check for a daily reset. Options live in OptionInfos, while the two battle switches go to the
 * device's preferences. The profile is a cached copy of the fields here, which has to be refreshed
 * after they change.
 */
#include "player/ClientDataManager.h"

#include "core/Numbers.h"
#include "core/Records.h"
#include "core/TimeUtility.h"
#include "engine/base/Preferences.h"
#include "gamedata/Data.h"
#include "gamedata/tables/GameConstantsData.h"
#include "player/PlayerModelServices.h"
#include "protocol/core/Option.h"
#include "protocol/core/Player.h"

namespace game {
namespace {

constexpr std::string_view kAutoBattleKey = "AutoBattle";
constexpr std::string_view kDoubleSpeedKey = "DoubleSpeed";

// Written to the disk at once: players close the game in the middle of a battle.
void SaveSwitch(std::string_view key, bool isOn) {
  engine::Prefs().SetInt(key, isOn ? 1 : 0);
  engine::Prefs().Flush();
}

// Any stored number other than 1 counts as off.
bool IsSwitchedOn(std::string_view key) { return engine::Prefs().GetInt(key) == 1; }

}  // namespace

void ClientDataManager::Initialize() {
  // Static, so the object outlives the manager and the pointer handed over stays valid. The
  // destructor withdraws it.
  static const PlayerModelServices kServices;
  SetModelServices(&kServices);
}

ClientDataManager::~ClientDataManager() { SetModelServices(nullptr); }

const GameConstantsData& ClientDataManager::GameConstants() const {
  return Data().GameConstantsDataStorage()->GameConstantsData();
}

// An option without a record reads as 0, and reading it adds none; SetOptionSetting adds the
// record when needed.
int ClientDataManager::GetOptionSetting(protocol::OptionType optionType) const {
  const auto option = FindBy(OptionInfos, &protocol::OptionInfo::Option, optionType);
  return option ? option->Setting : 0;
}

void ClientDataManager::SetOptionSetting(protocol::OptionType optionType, int value) {
  FindOrAdd(OptionInfos, &protocol::OptionInfo::Option, optionType)->Setting = value;
}

void ClientDataManager::SaveAutoBattle(bool isOnAuto) { SaveSwitch(kAutoBattleKey, isOnAuto); }
void ClientDataManager::SaveDoubleSpeed(bool isOnDouble) { SaveSwitch(kDoubleSpeedKey, isOnDouble); }
bool ClientDataManager::IsOnAutoBattle() { return IsSwitchedOn(kAutoBattleKey); }
bool ClientDataManager::IsOnDoubleSpeed() { return IsSwitchedOn(kDoubleSpeedKey); }

// Builds the profile on the first call only. Later calls return it as it was last filled, so call
// UpdateMyPlayerInfo first when current values matter.
const Ref<protocol::PlayerInfo>& ClientDataManager::MyPlayerInfo() const {
  if (!m_playerInfo) UpdateMyPlayerInfo();
  return m_playerInfo;
}

void ClientDataManager::UpdateMyPlayerInfo() const {
  // The same object is filled again each time, so whoever holds the Ref sees the new values too.
  if (!m_playerInfo) m_playerInfo = MakeRef<protocol::PlayerInfo>();
  m_playerInfo->Level = Level;
  m_playerInfo->Nickname = Nickname;
  m_playerInfo->Stage = LastClearedStage;
  m_playerInfo->ProfileImage = ProfileImage;
  m_playerInfo->UID = UserUID;
  m_playerInfo->CSID = CSID;
  m_playerInfo->Server = ServerIndex;
  m_playerInfo->GuildName = GuildName;
  m_playerInfo->GuildEmblemIndex = GuildEmblemIndex;
  m_playerInfo->CombatPower = Truncate(UpdateTotalPower());
  m_playerInfo->Deck = GetDeckInfo(protocol::DeckType::Chapter);
  m_playerInfo->DeckList = DeckList;
}

// Due once the server's time is more than a day past the reset found for lastCheck. If that reset
// was Monday 04:00, the result turns true just after Tuesday 04:00, and at exactly 04:00 it is
// still false.
bool ClientDataManager::IsDailyResetDue(DateTime lastCheck) const {
  const DateTime lastReset = TimeUtility::CalculateLastHourResetTime(lastCheck, GameConstants().DailyRefreshTime);
  return lastReset + TimeSpan::FromDays(1) < TimeUtility::ServerBaseUtcNow();
}

}  // namespace game
