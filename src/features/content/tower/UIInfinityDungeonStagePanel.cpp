/*
 * Shows the tower of one realm and moves to a neighbour by running SetInfo again with another
 * realm. The realm is kept just to work out that neighbour, and the rest is set anew each time.
 */
#include "features/content/tower/UIInfinityDungeonStagePanel.h"

#include "features/content/tower/TowerRules.h"
#include "gamedata/Data.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UIInfinityDungeonStagePanel> kClass;

std::string TitleOf(RealmType realm) {
  if (realm == RealmType::None) return Texts().GetString("mn_infinity_title_00");
  return Texts().GetString("mn_infinity_title_01", Texts().GetRealmName(static_cast<int>(realm)));
}

}  // namespace

void UIInfinityDungeonStagePanel::Bind(Binder& b) {
  b("m_textTitle", m_textTitle)("m_bgImage", m_bgImage)("m_enableRealmGos", m_enableRealmGos);
  b("m_freeHint", m_freeHint)("m_floors", m_floors);
  b.On("OnChangePanel", &UIInfinityDungeonStagePanel::OnChangePanel);
}

void UIInfinityDungeonStagePanel::SetInfo(RealmType realm) {
  m_realmType = realm;
  Show();
  m_textTitle->SetText(TitleOf(realm));
  m_bgImage->SetPicture(Sprites().GetInfinityTopChapterBg(static_cast<int>(realm)));
  // The arrows and tickets show for a realm's tower, the free hint for the common one, so never
  // both.
  for (const auto& part : m_enableRealmGos) part->SetActive(realm != RealmType::None);
  m_freeHint->SetActive(realm == RealmType::None);
  const auto& floors = Data().StageInfoDataStorage()->GetTypeStages(TowerOf(realm));
  m_floors.Initialize(floors);
  GetNode().LayoutNow();  // The list must know its length before it can scroll.
  m_floors->ScrollTo(FocusIndex(floors));
}

// The realms count from 1, and the last one is followed by the first.
void UIInfinityDungeonStagePanel::OnChangePanel(int step) {
  Accept();
  // Adding kRealms keeps the left side of % from going negative on a step back. From realm 1, step
  // -1 gives (0 - 1 + 4) % 4 + 1 = 4, and from realm 4, step 1 gives 8 % 4 + 1 = 1.
  SetInfo(static_cast<RealmType>((static_cast<int>(m_realmType) - 1 + step + kRealms) % kRealms + 1));
}

}  // namespace game
