#include "standin/server/Fight.h"

#include "battle/PlayLogBattle.h"
#include "core/Numbers.h"
#include "gamedata/tables/CharacterData.h"
#include "protocol/CopyData.h"

namespace game::server {

namespace {

// A client would write the name in its player's language.
void NameMonster(const ServerTables& data, protocol::UserBasicInfo& enemy) {
  const auto monster = data.CharacterDataStorage()->GetCharacterData(ParseInt(enemy.ProfileImage).value_or(0));
  if (monster) enemy.Nickname = data.EnglishTexts.GetValue<std::string>(monster->Name);
}

}  // namespace

Ref<protocol::PlayLogInfo> Fight(const ServerTables& data, const protocol::PlayLogInfo& start) {
  const auto log = protocol::CopyData(start);  // A battle writes into its records, and these belong to accounts.
  const protocol::PlayLogInfo report = battle::PlayLogBattle(data, *log).Fight();
  report.Player->BasicInfo = log->Player->BasicInfo;
  if (log->Enemy) {
    report.Enemy->BasicInfo = log->Enemy->BasicInfo;
  } else {
    NameMonster(data, *report.Enemy->BasicInfo);
  }
  log->Player = report.Player;
  log->Enemy = report.Enemy;
  log->IsPlayerWin = report.IsPlayerWin;
  log->SkillUseList = report.SkillUseList;
  return log;
}

}  // namespace game::server
