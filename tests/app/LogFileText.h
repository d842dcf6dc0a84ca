/*
 * Turns a reported battle into two lines of text, the column names and below them the values, both
 * separated by commas. The constructor walks the user's log, the two parties, the bonuses and the
 * skills used, and hands each value to Add, which extends both lines together. So the n-th name
 * belongs to the n-th value, and the order of the calls is the order of the columns. The battle is
 * read only during construction.
 */
#pragma once

#include <string>

#include "core/Format.h"
#include "protocol/battle/PlayLog.h"

// Writes a reported battle as the bench's log file has it. The columns of the outcome are only for people and tests.
class LogFileText {
 public:
  explicit LogFileText(const protocol::ValidationLogInfo& battle) {
    const protocol::PlayLogInfo& user = *battle.User;
    Add("User.Seed", user.Seed);
    Add("User.Type", static_cast<int>(user.Type));
    Add("User.TypeID", user.TypeID);
    // Written as 1 or 0, so that the column holds a number like its neighbours.
    Add("User.IsPlayerWin", user.IsPlayerWin ? 1 : 0);
    AddParty("User.Player.", *user.Player);
    AddParty("User.Enemy.", *user.Enemy);
    // The bonuses come from the server's half of the record, unlike the parties, which come from
    // the user's.
    AddBonuses("Server.Player.", *battle.Server->Player);
    for (std::size_t i = 0; i < user.SkillUseList.size(); ++i) {
      Add(game::Format("User.SkillUseList.{0}.Frame", i), user.SkillUseList[i]->Frame);
      Add(game::Format("User.SkillUseList.{0}.BattleID", i), user.SkillUseList[i]->BattleID);
    }
  }
  // Every column starts with a comma, so the first character is dropped: ",User.Seed,User.Type"
  // becomes "User.Seed,User.Type". The constructor adds columns for any battle, so substr(1) never
  // meets an empty string.
  std::string Text() const { return m_names.substr(1) + "\n" + m_values.substr(1) + "\n"; }

 private:
  template <class Value>
  void Add(const std::string& column, const Value& value) {
    m_names += "," + column;
    // Values are not quoted, so none may hold a comma or a line break.
    m_values += game::Format(",{0}", value);
  }
  void AddParty(const std::string& side, const protocol::PlayLogUserInfo& party) {
    // Counts by the deck but reads the character list at the same index, so that list must be at
    // least as long and in the same order.
    for (std::size_t i = 0; i < party.Deck.size(); ++i) {
      const protocol::GameCharacterInfo& character = *party.GameCharacterLogInfoList[i]->GameCharacter;
      const std::string column = game::Format("{0}GameCharacterLogInfoList.{1}.GameCharacter.", side, i);
      Add(column + "UID", character.UID);
      Add(column + "DataID", character.DataID);
      Add(column + "Grade", character.Grade);
      Add(column + "Level", character.Level);
      Add(column + "SyncLevel", character.SyncLevel);
      Add(game::Format("{0}Deck.{1}.Position", side, i), party.Deck[i]->Position);
      Add(game::Format("{0}Deck.{1}.UID", side, i), party.Deck[i]->UID);
    }
    for (std::size_t i = 0; i < party.EquipmentList.size(); ++i) {
      const protocol::EquipmentInfo& piece = *party.EquipmentList[i];
      const std::string column = game::Format("{0}EquipmentList.{1}.", side, i);
      Add(column + "UID", piece.UID);
      Add(column + "DataID", piece.DataID);
      Add(column + "EquipedCharacterUID", piece.EquipedCharacterUID);
      Add(column + "Grade", piece.Grade);
      Add(column + "Strengthen", piece.Strengthen);
    }
  }
  void AddBonuses(const std::string& side, const protocol::PlayLogUserInfo& party) {
    // The list must have a first entry; only this one is written.
    Add(side + "EncyclopediaList.0.Level", party.EncyclopediaList[0]->Level);
    for (const auto& facility : party.FacilityList) {
      if (facility->FacilityType != protocol::FacilityType::Research) continue;
      for (std::size_t i = 0; i < facility->PerkList.size(); ++i) {
        // The 3 is part of the column's name, not the facility's place in the list. Research found
        // at index 1 still writes its second perk as
        // "Server.Player.FacilityList.3.PerkList.1.Level".
        Add(game::Format("{0}FacilityList.3.PerkList.{1}.PerkType", side, i), facility->PerkList[i]->PerkType);
        Add(game::Format("{0}FacilityList.3.PerkList.{1}.Level", side, i), facility->PerkList[i]->Level);
      }
    }
  }

  std::string m_names;
  std::string m_values;
};
