/*
 * Turns the text records and the remaining time of a mail into strings for labels. A text is
 * resolved by its type first and then, for mail from players, stripped of the effect of its tags.
 */
#include "features/rewards/mail/MailRules.h"

#include <algorithm>

#include "core/TimeUtility.h"
#include "engine/draw/RichText.h"
#include "shell/StringBagStorage.h"

namespace game {
namespace {

std::string Resolve(const protocol::StringInfo& text) {
  using enum protocol::StringType;
  switch (text.StringType) {
    case kStringBag:
      if (text.StringParam.IsEmpty()) return Texts().GetString(text.StringValue);
      return Texts().GetString(text.StringValue, text.StringParam.Str());
    // These types give an empty text, while a type not listed here shows its value as it stands.
    case kInvalid:
    case kUserID:
    case kRanking: return {};
    default: return text.StringValue.Str();
  }
}

}  // namespace

std::string GetPostString(const protocol::PostInfo& post, const Ref<protocol::StringInfo>& text) {
  if (!text) return {};
  // Escaping follows resolving, so that tags in an inserted parameter are covered too.
  return post.PostType == protocol::PostType::kFriend ? engine::EscapeTags(Resolve(*text)) : Resolve(*text);
}

std::string GetPostRemainTimeString(TimeSpan remaining) {
  if (remaining.TotalDays() > 0) return Texts().GetString("mail_system_remain_date", remaining.TotalDays());
  if (remaining.TotalHours() > 0) return Texts().GetString("mail_system_remain_hour", remaining.TotalHours());
  // With 30 seconds left the whole minutes are 0, which is raised to 1; a time already past also
  // reads as 1.
  return Texts().GetString("mail_system_remain_min", std::max<std::int64_t>(1, remaining.TotalMinutes()));
}

TimeSpan RemainingTime(const protocol::PostInfo& post) { return post.ExpiredTime - TimeUtility::ServerBaseUtcNow(); }

}  // namespace game
