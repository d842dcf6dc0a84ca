#pragma once

#include <functional>

#include "ui/kit/Kit.h"

namespace game {

struct CharacterData;

// The buttons above a list of characters that narrow it to one realm.
class UIRealmFilter : public Component {
 public:
  static constexpr int kAllRealms = 5;

  void Bind(Binder& b) override;

  int Realm() const { return m_realm; }
  void SetRealm(int realm);
  bool Accepts(const CharacterData& character) const;

  // A tap only calls this; the list decides whether to call SetRealm().
  std::function<void(int realm)> Clicked;

 private:
  void OnClickFilter(int realm) { Clicked(realm); }

  List<Weak<Node>> m_filterMarks;  // the realms by number, then all
  int m_realm = kAllRealms;
};

}  // namespace game
