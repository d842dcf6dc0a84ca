/*
 * Holds the chosen realm of a list and tests characters against it.
 */
#include "ui/widgets/UIRealmFilter.h"

#include "gamedata/tables/CharacterData.h"

namespace game {
namespace {

const RegisterClass<UIRealmFilter> kClass;

}  // namespace

void UIRealmFilter::Bind(Binder& b) {
  b("m_filterMarks", m_filterMarks, kAllRealms).On("OnClickFilter", &UIRealmFilter::OnClickFilter);
}

void UIRealmFilter::SetRealm(int realm) {
  m_realm = realm;
  // Realms count from 1 and marks from 0: realm 1 lights mark 0, and kAllRealms, 5, lights the
  // last mark, 4.
  ShowOnly(m_filterMarks, realm - 1);
}

bool UIRealmFilter::Accepts(const CharacterData& character) const {
  return m_realm == kAllRealms || static_cast<int>(character.Realm) == m_realm;
}

}  // namespace game
