/*
 * Lets the player mark an emblem and confirm it. SetInfo has to come first, as it supplies the
 * marked emblem and the guild's level. A tap then moves the mark and sets up the rows again, and
 * only OK hands the choice to OnChosen.
 */
#include "features/social/guild/UIGuildEmblemPopup.h"

#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UIGuildEmblemPopup> kClass;

// The numbers of all emblems that have a picture.
List<int> AllEmblems() {
  List<int> emblems;
  // Stops at the first number without a picture: if 4 has none, the list is 1, 2, 3, even if 5 has
  // one.
  for (int emblem = 1; !Sprites().GetGuildEmblemSprite(emblem, /*isSmall=*/false).empty(); ++emblem) {
    emblems.push_back(emblem);
  }
  return emblems;
}

}  // namespace

void UIGuildEmblemPopup::Bind(Binder& b) {
  b("m_content", m_content)("m_itemTemplate", m_itemTemplate).On("OnClickOk", &UIGuildEmblemPopup::OnClickOk);
}

void UIGuildEmblemPopup::SetInfo(int emblem, int guildLevel) {
  m_currentIndex = emblem;
  m_guildLevel = guildLevel;
  ShowEmblems();
}

void UIGuildEmblemPopup::ShowEmblems() {
  ShowRows(*m_content, m_itemTemplate, AllEmblems(), [this](UIGuildEmblemItem& item, int emblem) {
    item.Setup(emblem, m_guildLevel, emblem == m_currentIndex);
    // Once is enough for an item, since the handler captures just the popup and gets the emblem as
    // its argument.
    if (!item.OnCheck) item.OnCheck = [this](int checked) { OnCheck(checked); };
  });
}

void UIGuildEmblemPopup::OnCheck(int emblem) {
  Accept();
  m_currentIndex = emblem;
  ShowEmblems();
}

void UIGuildEmblemPopup::OnClickOk() {
  Accept();
  OnChosen(m_currentIndex);
  Close();
}

}  // namespace game
