/*
 * Shows one emblem as open, locked or checked, and reports a tap with the emblem's number. Setup
 * can run again on the same item, so it sets each state both ways.
 */
#include "features/social/guild/UIGuildEmblemItem.h"

#include "gamedata/Data.h"
#include "model/GuildRules.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UIGuildEmblemItem> kClass;

constexpr Color kFullBrightness{255, 255, 255, 255};
constexpr Color kHalfBrightness{128, 128, 128, 255};

}  // namespace

void UIGuildEmblemItem::Bind(Binder& b) {
  b("m_emblem", m_emblem)("m_textLevel", m_textLevel)("m_lockGo", m_lockGo)("m_checkGo", m_checkGo);
  b.On("OnClickEmblem", &UIGuildEmblemItem::OnClickEmblem);
}

void UIGuildEmblemItem::Setup(int emblem, int guildLevel, bool isChecked) {
  m_index = emblem;
  const bool isOpen = IsGuildEmblemOpen(Data(), guildLevel, emblem);
  m_emblem->SetPicture(Sprites().GetGuildEmblemSprite(emblem, /*isSmall=*/false));
  m_emblem->SetTint(isOpen ? kFullBrightness : kHalfBrightness);
  m_textLevel->SetText(Format("Lv.{0}", GuildLevelOfEmblem(Data(), emblem)));
  m_lockGo->SetActive(!isOpen);
  // A locked emblem gets no check mark, even if it is the current one.
  m_checkGo->SetActive(isOpen && isChecked);
  // This keeps taps on a locked emblem from OnCheck, since OnClickEmblem itself tests nothing.
  GetNode().Get<Button>()->SetEnabled(isOpen);
}

}  // namespace game
