#pragma once

#include "battleview/EffectType.h"
#include "engine/Component.h"
#include "engine/Node.h"

namespace game {

// One copy of an effect, from the pool of its type. It sits on what the blueprint shows; the game moves, turns and
// scales the holder around that, so that an effect's animations can move its own root.
//
// A blueprint's default state plays at each show. It ends with end="hide", which gives the copy back, or loops until it
// is told to end: then the state "Destroy" plays, if there is one.
class EffectController : public engine::Component {
 public:
  explicit EffectController(EffectType type) : m_type(type) {}
  void OnCreate() override;
  void OnHide() override;

  EffectType Type() const { return m_type; }
  engine::Node& Holder() const { return *GetNode().Parent(); }
  // The component of the look that has work of its own, such as the number of a damage.
  template <class T>
  T& Part() const {
    return *GetNode().Get<T>();
  }

  void Begin();
  bool IsDestroyed() const { return m_destroyed; }  // the effect was told to end
  void Destroy();
  void Disable() { Holder().Hide(); }

  // An effect on a character is drawn with the character, not by a layer of its own.
  void DrawWithHolder(bool withHolder);

 private:
  EffectType m_type;
  engine::SortKey m_sorting;
  bool m_destroyed = false;
};

}  // namespace game
