#pragma once

#include <cstdint>

#include "protocol/battle/PlayLog.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UICharacterItem.h"

namespace game {

// The largest figures of any character in a battle. They fill a bar, so that the bars of both sides can be compared.
struct BestFigures {
  std::int32_t DamageDealt = 0;
  std::int32_t DamageTaken = 0;
  std::int32_t Buff = 0;  // healing done
};

// One character in a battle's report: the icon, and three figures with their bars.
class UIBattleReportMeter : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const protocol::PlayLogGameCharacterInfo& log, const BestFigures& best);

 private:
  struct Figure {
    void Show(std::int32_t value, std::int32_t best) const;

    Weak<Label> Text;
    Weak<Gauge> Meter;
  };

  Weak<UICharacterItem> m_characterItem;
  Figure m_damageDealt;
  Figure m_damageTaken;
  Figure m_healing;
};

}  // namespace game
