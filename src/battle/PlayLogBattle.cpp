/*
 * Plays a recorded battle to its end without showing it: the seed, sides and stage of the server's
 * log go into a BattleManager, and its logger fills a fresh log with the result. Fight and Rerun
 * differ only in how manual skills are decided and whose equipment the player's fighters wear;
 * both end in Run. Run builds its sides with SideOf, which turns the places of a deck into
 * participants. Characters and equipment without design data are noted by LeaveOut and the battle
 * goes on, while an unknown stage throws in the constructor.
 */
#include "battle/PlayLogBattle.h"

#include <algorithm>

#include "battle/SynergyBuffs.h"
#include "core/Format.h"
#include "core/Log.h"
#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/ItemData.h"
#include "gamedata/tables/StageInfoData.h"

namespace game::battle {
namespace {

using protocol::PlayLogUserInfo;

constexpr int kSlots = 5;

// Entries without a character are passed over. An unknown UID gives an empty Ref, and SideOf then
// skips that place.
Ref<protocol::GameCharacterInfo> FindCharacter(const PlayLogUserInfo& user, const std::string& uid) {
  for (const auto& log : user.GameCharacterLogInfoList) {
    if (log->GameCharacter && log->GameCharacter->UID == uid) return log->GameCharacter;
  }
  return {};
}

}  // namespace

PlayLogBattle::PlayLogBattle(const LogicDataManager& data, const protocol::PlayLogInfo& server)
    : m_data(data), m_server(server) {
  // An arena battle has no stage row, so m_stage stays empty; SetUpOf relies on this.
  if (IsArena()) return;
  m_stage = data.StageInfoDataStorage()->GetStageInfoData(m_server.Stage);
  if (!m_stage) throw DataError(Format("stage {0} is not in the design data", m_server.Stage));
}

protocol::PlayLogInfo PlayLogBattle::Fight() {
  BattleManager manager(m_data, *this);
  manager.UseManualSkillAuto = true;
  return Run(manager, m_server.Player);
}

protocol::PlayLogInfo PlayLogBattle::Rerun(const protocol::PlayLogInfo& report) {
  BattleManager manager(m_data, *this);
  // In the arena a rerun also plays manual skills automatically, and the report's SkillUseList is
  // not used.
  manager.UseManualSkillAuto = IsArena();
  if (!IsArena()) manager.ManualSkillLogData = report.SkillUseList;
  return Run(manager, report.Player);
}

BattleSetUp PlayLogBattle::SetUpOf(const LogicDataManager& data, const protocol::PlayLogInfo& log) {
  // Declared before the reader because the reader keeps a reference to it.
  const protocol::PlayLogInfo withoutStage{.Type = protocol::PlayType::Arena};
  PlayLogBattle reader(data, withoutStage);
  return {.Left = reader.SideOf(log.Player, log.Player), .Right = reader.SideOf(log.Enemy, log.Enemy)};
}

protocol::PlayLogInfo PlayLogBattle::Run(BattleManager& manager, const Ref<PlayLogUserInfo>& equipped) {
  manager.CurrentRandomSeed = m_server.Seed;
  manager.ForSimulate = true;
  manager.SkipCutscene = true;
  manager.Initialize();
  BattleSetUp setUp{.Left = SideOf(m_server.Player, equipped), .IsStage = !IsArena()};
  // Only an arena battle takes its right side from the log.
  if (IsArena()) setUp.Right = SideOf(m_server.Enemy, m_server.Enemy);
  manager.InitializeBattle(setUp);
  for (const auto* side : {&setUp.Left, &setUp.Right}) {
    for (const auto& [slot, fighter] : side->Participants) {
      // An ID that is still 0 after InitializeBattle is taken to mean that the character has no
      // design data.
      if (fighter->BattleID == 0) LeaveOut(Format("character {0}", fighter->CharacterInfo->DataID()));
    }
  }
  while (manager.Process()) {
  }

  protocol::PlayLogInfo log{
      .PlayUID = m_server.PlayUID, .Seed = m_server.Seed, .Type = m_server.Type, .Stage = m_server.Stage};
  // A log without a player or basic info gets a default one, so the reads below never meet null.
  const auto player =
      m_server.Player && m_server.Player->BasicInfo ? m_server.Player->BasicInfo : MakeRef<protocol::UserBasicInfo>();
  manager.BattleLogger->UpdatePlayLogInfo(manager, log, manager.WinSide == 1, player->Level, player->Nickname,
                                          player->ProfileImage);
  return log;
}

BattleSide PlayLogBattle::SideOf(const Ref<PlayLogUserInfo>& recorded, const Ref<PlayLogUserInfo>& equipped) {
  BattleSide side;
  if (!recorded) return side;
  // Only the first entry counts; an empty list means level 0.
  const int collection = recorded->EncyclopediaList.empty() ? 0 : recorded->EncyclopediaList[0]->Level;
  side.Bonuses.Encyclopedia = CreateEncyclopediaBuffValueDict(m_data, collection);
  side.Bonuses.Facilities = recorded->FacilityList;
  // The order in which the fighters enter decides the battle, so it is that of the slots and not that of the deck.
  auto places = recorded->Deck;
  std::ranges::stable_sort(places, {}, [](const auto& place) { return place->Position; });
  for (const auto& place : places) {
    const auto character = FindCharacter(*recorded, place->UID);
    if (!character) continue;
    // Valid slots run from 0 to 4.
    if (place->Position < 0 || place->Position >= kSlots) {
      LogWarning(Format("no slot {0}: character {1} is left out", place->Position, character->DataID));
      continue;
    }
    // This changes the shared record, not a copy. Level 10 with SyncLevel 25 becomes 25, and doing
    // it again changes nothing.
    character->Level = std::max(character->Level, character->SyncLevel);
    auto fighter = MakeRef<BattleParticipant>();
    fighter->CharacterInfo->GameCharacterInfo = character;
    // Matching goes by the recorded UID, so a report's equipment must name the same UIDs as the
    // server's log.
    if (equipped) fighter->EquipItemInfos = EquipmentOf(character->UID, equipped->EquipmentList);
    side.Participants.Set(place->Position, fighter);
  }
  return side;
}

List<Ref<protocol::ItemInfo>> PlayLogBattle::EquipmentOf(const std::string& characterUid,
                                                         const List<Ref<protocol::EquipmentInfo>>& equipment) {
  List<Ref<protocol::ItemInfo>> items;
  for (const auto& piece : equipment) {
    if (piece->EquipedCharacterUID != characterUid) continue;
    if (m_data.ItemDataStorage()->GetItemData(piece->DataID)) {
      items.push_back(MakeRef(protocol::ItemInfo{.ItemID = piece->DataID, .Equipment = piece}));
    } else {
      LeaveOut(Format("equipment {0}", piece->DataID));
    }
  }
  return items;
}

void PlayLogBattle::LeaveOut(const std::string& what) {
  LogWarning(what + " is not in the design data and left out");
  // Each call overwrites the last, so m_leftOut names only the latest item; the warnings have them
  // all.
  m_leftOut = what;
}

int PlayLogBattle::CurrentPartyStageIndex() const {
  return m_server.Type == protocol::PlayType::Chapter ? m_server.TypeID : 0;
}

BuffAmounts PlayLogBattle::FacilityBuffs(const List<Ref<protocol::FacilityInfo>>& facilities, JobType job) const {
  return CreateFacilityBuffValueDict(m_data, facilities, job);
}

}  // namespace game::battle
