#pragma once

#include "ui/kit/Kit.h"

namespace game {

// The tickets for the towers of the realms, and the time until they are renewed. Both are updated while it shows.
class UITowerTickets : public Component {
 public:
  void Bind(Binder& b) override { b("m_textCount", m_textCount)("m_textRemainTime", m_textRemainTime); }
  void OnShow(bool) override { Fill(); }

 private:
  void Fill();

  Weak<Label> m_textCount;
  Weak<Label> m_textRemainTime;
};

}  // namespace game
