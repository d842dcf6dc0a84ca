#include "ui/frame/UITutorialContentItem.h"

#include "ui/frame/EntryButton.h"
#include "ui/kit/TouchBlock.h"

namespace game {
namespace {

const RegisterClass<UITutorialContentItem> kClass;

constexpr float kUnlockSeconds = 1.5F;

// Keeps a button grey for as long as it lives, so the colours also return when the lesson ends in the middle.
class GreyButton {
 public:
  explicit GreyButton(EntryButton& button) : m_button(button) { button.SetPicturesGrey(true); }
  GreyButton(const GreyButton&) = delete;
  GreyButton& operator=(const GreyButton&) = delete;
  ~GreyButton() {
    if (m_button) m_button->SetPicturesGrey(false);
  }

 private:
  Weak<EntryButton> m_button;
};

}  // namespace

void UITutorialContentItem::Bind(Binder& b) { b("m_unlockEffect", m_unlockEffect); }

Task UITutorialContentItem::StartUnlockContentTutorial() {
  const TouchBlock block;
  const GreyButton grey(*GetNode().Get<EntryButton>());
  m_unlockEffect->Show();  // the effect hides itself
  co_await Seconds(kUnlockSeconds);
}

}  // namespace game
