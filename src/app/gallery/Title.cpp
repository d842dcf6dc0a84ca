/*
 * Shows the choice of server, and a message with a cancel button on top of the nickname popup.
 */
#include "app/gallery/GallerySamples.h"
#include "features/login/title/UIServerPopup.h"
#include "ui/messages/UIMessagePopupInPopup.h"

namespace game {
namespace {

void ShowMessageOverNickname() {
  Ui().Open(UIType::kNickname);
  // The nickname popup is opened before this one, so that the message lies over it.
  Ui().MessageInPopup().Open();
  Ui().MessageInPopup().SetMessagePopup(
      {.message = Texts().GetString("ui_nickname_explain_default"), .cancelButton = true});
}

const RegisterSamples kSamples{
    {.Screen = UIType::kSeverSelect, .Open = [] { Ui().Open<UIServerPopup>()->SetInfo(0); }},
    {.Screen = UIType::kNickname, .Variant = "message", .Open = ShowMessageOverNickname},
};

}  // namespace
}  // namespace game
