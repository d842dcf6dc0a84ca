/*
 * Fills a row of icons from a line-up, slot by slot.
 */
#include "features/campaign/party/UILineUp.h"

#include "ui/widgets/UICharacterItem.h"

namespace game {
namespace {

const RegisterClass<UILineUp> kClass;

}  // namespace

void UILineUp::Bind(Binder& b) { b("m_uiCharacterItems", m_uiCharacterItems, StageManager::kPartySize); }

void UILineUp::Setup(const LineUp& lineUp) {
  for (std::size_t slot = 0; slot < lineUp.size(); ++slot) {
    // An icon from an earlier line-up must not stay in a slot that is now empty.
    m_uiCharacterItems[slot]->Hide();
    if (!lineUp[slot]) continue;
    m_uiCharacterItems[slot]->Setup(MakeRef<UICharacterItemData>(lineUp[slot]), /*syncCheckByLevel=*/false);
  }
}

}  // namespace game
