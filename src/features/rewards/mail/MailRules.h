#pragma once

#include <string>

#include "core/DateTime.h"
#include "protocol/core/Post.h"

namespace game {

using Post = Ref<protocol::PostInfo>;

// The title, sender or description of a mail, as a label takes it. Players write the mail of the type kFriend, so tags
// in it are shown as they stand.
std::string GetPostString(const protocol::PostInfo& post, const Ref<protocol::StringInfo>& text);
// Whole days, hours or minutes, whichever is the largest unit that is left; at least one minute.
std::string GetPostRemainTimeString(TimeSpan remaining);
TimeSpan RemainingTime(const protocol::PostInfo& post);

}  // namespace game
