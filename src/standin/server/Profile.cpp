#include "core/Numbers.h"
#include "engine/Words.h"
#include "engine/controls/InputField.h"
#include "gamedata/tables/CharacterData.h"
#include "protocol/Core.h"
#include "protocol/Growth.h"
#include "protocol/Wire.h"
#include "standin/server/Answers.h"
#include "standin/server/Mail.h"
#include "standin/server/Platforms.h"
#include "standin/server/Players.h"
#include "standin/server/Reward.h"

namespace game::server {

// A player has this record, under the UID, once the game's own question for a name has been answered.
struct FreeNicknameUse {
  static constexpr std::string_view kKind = "free nickname use";
  DateTime Time{};
};

}  // namespace game::server

namespace protocol {
PROTOCOL_CODEC(game::server::FreeNicknameUse)
}  // namespace protocol

namespace game::server {

using namespace protocol;

namespace {

bool IsFitNickname(std::string_view nickname) {
  constexpr int kShortest = 2;
  constexpr int kLongest = 10;
  const int length = engine::Utf16Length(nickname);
  return engine::HasOnlyWordCharacters(nickname) && length >= kShortest && length <= kLongest;
}

// An empty text and "0" stand for the default portrait.
bool IsPortrait(const Turn& turn, const Text& image) {
  if (image.IsEmpty() || image.Str() == "0") return true;
  const auto character = turn.Data.CharacterDataStorage()->GetCharacterData(ParseInt(image).value_or(0));
  return character && std::to_string(character->ID) == image.Str();
}

// The game asks for a name right after this stage. Its request looks like any other, so the first one that comes at
// that stage counts as the answer, also when it keeps the name.
bool UseFreeNickname(Turn& turn) {
  constexpr std::int32_t kNicknameStage = 10107;
  if (turn.Player.LastClearedStage != kNicknameStage) return false;
  if (turn.Records.Read<FreeNicknameUse>(turn.Player.UID)) return false;
  turn.Records.Change<FreeNicknameUse>(turn.Player.UID).Time = turn.Now;
  return true;
}

UserSetProfileResultMessage UserSetProfile(Turn& turn, const UserSetProfileRequestMessage& request) {
  const bool isNewName = request.Nickname != turn.Player.Nickname;
  Require(!isNewName || IsFitNickname(request.Nickname), Reason::kUserNicknameChangeNotAllow);
  Require(request.ProfileImage == turn.Player.ProfileImage || IsPortrait(turn, request.ProfileImage),
          Reason::kCharacterNotExists);
  const bool isFree = UseFreeNickname(turn);
  if (isNewName && !isFree) turn.PayCash(turn.Constants.ChangeNicknamePrice);
  if (isNewName) ++turn.Player.NicknameChnageCount;
  turn.Player.Nickname = request.Nickname;
  turn.Player.ProfileImage = request.ProfileImage;
  turn.Player.ProfilePrivate = request.IsPrivate;
  turn.Player.ProfileChangeAvailableTime = turn.Now + TimeSpan::FromDays(1);
  return {};
}

UserDeleteResultMessage UserDelete(Turn& turn, const UserDeleteRequestMessage&) {
  turn.Mine.IsDeleted = true;
  turn.Mine.Platforms.clear();
  return {};
}

OptionSettingResult OptionSetting(Turn& turn, const OptionSettingRequest& request) {
  turn.Player.OptionInfos = request.OptionList;
  return {};
}

PlayerInfoResult GetPlayerInfo(Turn& turn, const PlayerInfoRequest& request) {
  PlayerInfoResult result;
  for (const Text& uid : request.UIDList) {
    if (const auto account = turn.All().Find(uid)) result.PlayInfoList.push_back(PlayerOf(turn.Data, *account));
  }
  return result;
}

// Sign-ins

PlatformJoinResultMessage PlatformJoin(Turn& turn, const PlatformJoinRequestMessage& request) {
  const std::string name = PlatformName(request.PlatformInfo);
  Require(!name.empty(), Reason::kPlatformInvalidData);
  const auto owner = FindByPlatform(turn.All(), name);
  if (owner && owner->Player->UID != turn.Player.UID) {
    Require(request.IsOverwrite, Reason::kPlatformAlreadyJoined);
    std::erase(turn.Other(owner->Player->UID).Platforms, Text(name));
  }
  if (!turn.Mine.Platforms.Contains(name)) turn.Mine.Platforms.push_back(name);
  turn.Player.Platform = request.PlatformInfo->PlatformType;
  return {};
}

PlatformSignOutResultMessage PlatformSignOut(Turn& turn, const PlatformSignOutRequestMessage&) {
  turn.Player.Platform = PlatformType::kGuest;
  return {};
}

// Mail

PostDataResultMessage PostData(Turn& turn, const PostDataRequestMessage&) {
  std::erase_if(turn.Mine.Mails, [&](const auto& mail) { return mail->ExpiredTime <= turn.Now; });
  return {.PostList = turn.Mine.Mails};
}

Ref<PostInfo> MailOf(const Turn& turn, const Text& uid) {
  const auto mail = FindBy(turn.Mine.Mails, &PostInfo::UID, uid);
  Require(!!mail, Reason::kPostReceiveNotExists);
  return mail;
}

PostReceiveResultMessage PostReceive(Turn& turn, const PostReceiveRequestMessage& request) {
  Reward reward(turn);
  for (const Text& uid : request.PostList) {
    const auto mail = MailOf(turn, uid);
    Require(!mail->IsReceived, Reason::kPostAlreadyReceived);
    Require(turn.Now < mail->ExpiredTime, Reason::kPostReceiveExpired);
    for (const auto& info : mail->RewardList) reward.Info(*info);
    mail->IsReceived = true;
  }
  return {.RewardResult = reward.Result()};
}

PostRemoveResultMessage PostRemove(Turn& turn, const PostRemoveRequestMessage& request) {
  for (const Text& uid : request.PostList) RemoveRecords(turn.Mine.Mails, {MailOf(turn, uid)});
  return {};
}

CouponUseResult CouponUse(Turn& turn, const CouponUseRequest& request) {
  const PValue* package = turn.Data.Coupons.Find(request.CouponKey);
  Require(!!package, Reason::kCouponInvalidKey);
  Require(!turn.Mine.Coupons.Contains(request.CouponKey), Reason::kCouponAlreadyUsedKey);
  turn.Mine.Coupons.push_back(request.CouponKey);
  const auto code = LiteralText(request.CouponKey);
  SendMail(turn, turn.Mine, {.Title = code, .Description = code, .Rewards = RewardsOfPackage(turn, package->AsInt())});
  return {};
}

GuildUserInfoResult GetGuildUserInfo(Turn& turn, const GuildUserInfoRequest&) {
  return {.GuildUserInfo = turn.Player.GuildUserInfo};
}

const RegisterAnswers kAnswers([](Answers& answers) {
  answers.On(UserSetProfile);
  answers.On(UserDelete);
  answers.On(OptionSetting);
  answers.On(GetPlayerInfo);
  answers.On(PlatformJoin);
  answers.On(PlatformSignOut);
  answers.On(PostData);
  answers.On(PostReceive);
  answers.On(PostRemove);
  answers.On(CouponUse);
  answers.On(GetGuildUserInfo);
});

}  // namespace
}  // namespace game::server
