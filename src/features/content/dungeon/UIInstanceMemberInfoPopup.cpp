/*
 * Shows the run's members in a grid and opens a member's sheet over the popup on a tap.
 */
#include "features/content/dungeon/UIInstanceMemberInfoPopup.h"

#include "features/content/dungeon/MemberSheet.h"
#include "player/InstanceDungeonManager.h"

namespace game {
namespace {

const RegisterClass<UIInstanceMemberInfoPopup> kClass;

}  // namespace

void UIInstanceMemberInfoPopup::Bind(Binder& b) {
  b("m_uiInstanceCharacterGridController", m_uiInstanceCharacterGridController);
}

void UIInstanceMemberInfoPopup::Initialize() {
  // The handler goes in when an item is made, because UIInstanceCharacterItem::Setup enables touch
  // only if Clicked is already set.
  m_uiInstanceCharacterGridController.WhenMade([this](UIInstanceCharacterItem& item) {
    item.Clicked = [this](const Ref<UICharacterItemData>& member) { OpenSheetOver(GetNode(), member); };
  });
}

void UIInstanceMemberInfoPopup::OpenInit() {
  m_uiInstanceCharacterGridController.Initialize(InstanceDungeonManager::GetInstanceCharacterItemDatas());
}

}  // namespace game
