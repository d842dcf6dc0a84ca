/*
 * Builds the texts and rewards that a mail carries and puts the finished mail into an account's
 * mailbox. The caller fills in the content, and SendMail() adds the UID, the owner and the times.
 */
#include "standin/server/Mail.h"

#include "gamedata/tables/PackageData.h"

namespace game::server {

using namespace protocol;

namespace {
constexpr int kDaysKept = 30;
}

Ref<StringInfo> LiteralText(std::string_view text) {
  return MakeRef(StringInfo{.StringType = StringType::kText, .StringValue = text});
}

Ref<StringInfo> KeyedText(std::string_view key, std::string_view argument) {
  const auto text = MakeRef(StringInfo{.StringType = StringType::kStringBag, .StringValue = key});
  // StringParam stays unset when there is no argument.
  if (!argument.empty()) text->StringParam = argument;
  return text;
}

List<Ref<RewardInfo>> RewardsOfPackage(const Turn& turn, std::int32_t packageID) {
  List<Ref<RewardInfo>> rewards;
  for (const auto& row : turn.Data.PackageDataStorage()->GetPackageDataList(packageID)) {
    // A ReceiveType of 0 gives an item, and any other value a character.
    rewards.push_back(MakeRef(RewardInfo{.RewardType = row->ReceiveType == 0 ? RewardType::Item : RewardType::Character,
                                         .TypeID = row->ReceiveID,
                                         .Amount = row->MinValue,
                                         .TypeParam1 = row->ReceiveParam}));
  }
  return rewards;
}

void SendMail(Turn& turn, Account& receiver, const Mail& mail) {
  // The owner is the receiver, whoever's turn it is. Both times come from the same turn.Now, so a
  // mail sent on 1 March at noon expires on 31 March at noon.
  receiver.Mails.push_back(MakeRef(PostInfo{.UID = turn.NewUid(),
                                            .Title = mail.Title,
                                            .Description = mail.Description,
                                            .Sender = mail.Sender,
                                            .Owner = receiver.Player->UID,
                                            .ExpiredTime = turn.Now + TimeSpan::FromDays(kDaysKept),
                                            .RewardList = mail.Rewards,
                                            .PostType = mail.Type,
                                            .SendTime = turn.Now}));
}

}  // namespace game::server
