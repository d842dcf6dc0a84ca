#include "features/campaign/party/UILineUp.h"

#include "ui/widgets/UICharacterItem.h"

namespace game {
namespace {

const RegisterClass<UILineUp> kClass;

}  // namespace

void UILineUp::Bind(Binder& b) { b("UICharacterItems", UICharacterItems, StageManager::kPartySize); }

void UILineUp::Setup(const LineUp& lineUp) {
  for (std::size_t slot = 0; slot < lineUp.size(); ++slot) {
    UICharacterItems[slot]->Hide();
    if (!lineUp[slot]) continue;
    UICharacterItems[slot]->Setup(MakeRef<UICharacterItemData>(lineUp[slot]), /*syncCheckByLevel=*/false);
  }
}

}  // namespace game
