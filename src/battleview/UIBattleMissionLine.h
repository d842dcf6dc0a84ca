#pragma once

#include "protocol/growth/Mission.h"
#include "ui/kit/Kit.h"

namespace game {

// The mission of a result screen: its kind, its title and how far it is.
class UIBattleMissionLine : public Component {
 public:
  void Bind(Binder& b) override;

  // Hides the line when there is no mission, or one that the design data does not know.
  void SetMissionString(const Ref<protocol::MissionInfo>& mission);

 private:
  Weak<Label> m_textType;
  Weak<Label> m_textTitle;
  Weak<Label> m_textProgress;
  Weak<Gauge> m_progress;
  Weak<Image> m_bar;
  Weak<Node> m_enableQuestBg;
};

}  // namespace game
