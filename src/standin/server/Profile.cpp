/*
 * Answers a player's requests about the account: profile, settings, deletion, sign-ins, mail and
 * coupons. The handlers share the Turn, refuse a bad request through Require and otherwise read or
 * change the records it holds; the list at the end makes them known to the server. A coupon's
 * rewards arrive as mail, so they pass through PostReceive before the player owns them.
 */
#include "core/Numbers.h"
#include "engine/Words.h"
#include "engine/controls/InputField.h"
#include "gamedata/tables/CharacterData.h"
#include "model/Nickname.h"
#include "protocol/Core.h"
#include "protocol/Growth.h"
#include "standin/server/Answers.h"
#include "standin/server/Friendships.h"
#include "standin/server/Mail.h"
#include "standin/server/Platforms.h"
#include "standin/server/Players.h"
#include "standin/server/Reward.h"
#include "standin/server/arena/Arena.h"
#include "standin/server/guild/Guilds.h"

namespace game::server {

using namespace protocol;

namespace {

bool IsFitNickname(std::string_view nickname) {
  // Length is counted in UTF-16 units, so a letter outside the Basic Multilingual Plane counts as
  // two.
  const int length = engine::Utf16Length(nickname);
  return engine::HasOnlyWordCharacters(nickname) && length >= kShortestNickname && length <= kLongestNickname;
}

// An empty text and "0" stand for the default portrait.
bool IsPortrait(const Turn& turn, const Text& image) {
  if (image.IsEmpty() || image.Str() == "0") return true;
  const auto character = turn.Data.CharacterDataStorage()->GetCharacterData(ParseInt(image).value_or(0));
  // Comparing the text with the id written out again turns away other spellings of a number: "007"
  // may parse to 7 but isn't "7".
  return character && std::to_string(character->ID) == image.Str();
}

void ChangeNickname(Turn& turn, const Text& nickname) {
  Require(IsFitNickname(nickname), Reason::kUserNicknameChangeNotAllow);
  // This sees only the changes made before; the count goes up afterwards, so the present change
  // can't make itself cost cash.
  if (!IsNicknameChangeFree(turn.Player.LastClearedStage, turn.Player.NicknameChnageCount)) {
    turn.PayCash(turn.Constants.ChangeNicknamePrice);
  }
  if (IsNicknameChangeCounted(turn.Player.LastClearedStage)) ++turn.Player.NicknameChnageCount;
  turn.Player.Nickname = nickname;
}

UserSetProfileResultMessage UserSetProfile(Turn& turn, const UserSetProfileRequestMessage& request) {
  // Comes before the nickname, so that a bad portrait is refused before any cash is spent. The
  // portrait already in use is accepted without a lookup.
  Require(request.ProfileImage == turn.Player.ProfileImage || IsPortrait(turn, request.ProfileImage),
          Reason::kCharacterNotExists);
  if (request.Nickname != turn.Player.Nickname) ChangeNickname(turn, request.Nickname);
  turn.Player.ProfileImage = request.ProfileImage;
  turn.Player.ProfilePrivate = request.IsPrivate;
  turn.Player.ProfileChangeAvailableTime = turn.Now + TimeSpan::FromDays(1);
  return {};
}

UserDeleteResultMessage UserDelete(Turn& turn, const UserDeleteRequestMessage&) {
  EndAllFriendships(turn);
  LeaveArenas(turn);
  LeaveAllGuilds(turn);
  // The record stays and is only marked. With its platform names cleared, a sign-in no longer
  // leads to it and can be joined to another account.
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
    const auto account = turn.All().Find(uid);
    // Unknown UIDs are skipped, so the answer can be shorter than the request.
    if (!account) continue;
    result.PlayInfoList.push_back(PlayerOf(turn.Data, *account));
    NoteShownProfile(turn, *account);
  }
  return result;
}

// Sign-ins

PlatformJoinResultMessage PlatformJoin(Turn& turn, const PlatformJoinRequestMessage& request) {
  const std::string name = PlatformName(request.PlatformInfo);
  Require(!name.empty(), Reason::kPlatformInvalidData);
  const auto owner = FindByPlatform(turn.All(), name);
  // A sign-in belongs to one account at a time: with IsOverwrite it is taken from its former owner
  // before it is added here. Joining the same account again passes without adding the name twice.
  if (owner && owner->Player->UID != turn.Player.UID) {
    Require(request.IsOverwrite, Reason::kPlatformAlreadyJoined);
    std::erase(turn.Other(owner->Player->UID).Platforms, Text(name));
  }
  if (!turn.Mine.Platforms.Contains(name)) turn.Mine.Platforms.push_back(name);
  turn.Player.Platform = request.PlatformInfo->PlatformType;
  return {};
}

PlatformSignOutResultMessage PlatformSignOut(Turn& turn, const PlatformSignOutRequestMessage&) {
  // The name stays in Platforms, so the same sign-in still finds this account.
  turn.Player.Platform = PlatformType::kGuest;
  return {};
}

// Mail

PostDataResultMessage PostData(Turn& turn, const PostDataRequestMessage&) {
  // A mail is gone at the very moment of ExpiredTime, matching PostReceive, which demands a time
  // before it.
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
    // Marked inside the loop, so a UID listed twice in one request is refused the second time.
    mail->IsReceived = true;
  }
  return {.RewardResult = reward.ResultIfAny()};
}

PostRemoveResultMessage PostRemove(Turn& turn, const PostRemoveRequestMessage& request) {
  for (const Text& uid : request.PostList) RemoveRecords(turn.Mine.Mails, {MailOf(turn, uid)});
  return {};
}

CouponUseResult CouponUse(Turn& turn, const CouponUseRequest& request) {
  const PValue* package = turn.Data.Coupons.Find(request.CouponKey);
  Require(!!package, Reason::kCouponInvalidKey);
  Require(!turn.Mine.Coupons.Contains(request.CouponKey), Reason::kCouponAlreadyUsedKey);
  // The used key is kept apart from the mail, so it stays used after the mail has expired or been
  // removed.
  turn.Mine.Coupons.push_back(request.CouponKey);
  const auto code = LiteralText(request.CouponKey);
  SendMail(turn, turn.Mine, {.Title = code, .Description = code, .Rewards = RewardsOfPackage(turn, package->AsInt())});
  return {};
}

// The handlers are local to this source, so a new one is out of reach until it is listed here.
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
});

}  // namespace
}  // namespace game::server
