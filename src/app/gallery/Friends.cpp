#include "app/gallery/GallerySamples.h"
#include "features/social/friends/UIFriendsPopup.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

using TapType = UIFriendsPopup::TapType;

UIFriendsPopup& OpenFriends() { return *Ui().Open<UIFriendsPopup>(); }

// The server's own players have asked the newcomer. Those who are accepted send a heart at once.
void ShowFriends() {
  List<Text> senders;
  for (const auto& sender : Player().FriendRequestList) senders.push_back(sender->UID);
  Api().SendFriendAcceptRequest(senders, /*isAccept=*/true,
                                [](const List<Text>&) { OpenFriends().OnClickTap(TapType::Friend); });
}

// The requests come first, since ShowFriends() accepts them.
const RegisterSamples kSamples{
    {.Screen = UIType::kFriends, .Variant = "requests", .Open = [] { OpenFriends().OnClickTap(TapType::Request); }},
    {.Screen = UIType::kFriends, .Open = ShowFriends},
    {.Screen = UIType::kFriends, .Variant = "search", .Open = [] { OpenFriends().OnClickTap(TapType::Search); }},
    {.Screen = UIType::kFriends, .Variant = "rules", .Open = [] { OpenFriends().OnClickInfo(); }},
};

}  // namespace
}  // namespace game
