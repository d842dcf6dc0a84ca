/*
 * Turns a ranking type and its stage ids into the decks, texts and routes that the ranking screens
 * need. The campaign is handled apart from the towers throughout: it has its own deck and progress
 * value and shows campaign or chapter numbers, while a tower is converted by a cast and numbered
 * by StageSubType.
 */
#include "features/social/ranking/Rankings.h"

#include "gamedata/Data.h"
#include "gamedata/StageNumbers.h"
#include "gamedata/tables/StageInfoData.h"
#include "player/ClientDataManager.h"
#include "shell/StringBagStorage.h"
#include "ui/kit/Tap.h"
#include "ui/routes/PlayerRoutes.h"

namespace game {

using protocol::RankingType;

// The cast holds only while a tower has the same value in both enums; the campaign is mapped by
// name instead.
protocol::DeckType DeckTypeOf(RankingType type) {
  return type == RankingType::Chapter ? protocol::DeckType::Chapter : static_cast<protocol::DeckType>(type);
}

std::int32_t OwnLastStage(RankingType type) {
  if (type == RankingType::Chapter) return Player().LastClearedStage;
  return Player().GetInfiniteDungeonLastClearStage(static_cast<StageType>(type));
}

std::string RankingStageText(RankingType type, std::int32_t stageID) {
  const auto stage = Data().StageInfoDataStorage()->GetStageInfoData(stageID);
  if (!stage) return "-";
  if (type == RankingType::Chapter) return CampaignNumberOf(*stage);
  // A StageSubType of 2 is floor 2, while 0 counts as no floor and gives the dash.
  return stage->StageSubType == 0 ? "-" : Texts().GetString("mn_infinity_ui_01", stage->StageSubType);
}

std::string FirstAchieveTitle(const protocol::RankingFirstAchieveInfo& achievement) {
  const bool isCampaign = achievement.RankingType == RankingType::Chapter;
  const auto stage = Data().StageInfoDataStorage()->GetStageInfoData(achievement.RankingIndex);
  // RankingIndex is a stage id here, which the tables turn into a chapter for the campaign or a
  // floor for a tower.
  const std::string number = stage ? std::to_string(isCampaign ? stage->ChapterNumber : stage->StageSubType) : "-";
  return isCampaign ? Texts().GetString("mn_rankboard_firstachieve_slot_main", number)
                    : Texts().GetString("mn_rankboard_firstachieve_slot_infinity", number);
}

void ShowRankedPlayer(const Ref<protocol::PlayerInfo>& player, RankingType type) {
  if (!player) return;
  LeadTo(PlayerInfoRoute{.Player = player, .Deck = DeckTypeOf(type)});
}

}  // namespace game
