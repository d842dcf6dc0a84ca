#pragma once

#include <string>

#include "engine/Animator.h"
#include "engine/Image.h"
#include "engine/Label.h"

namespace game {

// How a way to a content looks: its picture, its name, a lock while the player cannot go there yet. Tabs, cards of the
// hubs and buttons of the side menu are this class with different looks:
//
//   <use blueprint="HubCard" id="m_entries[0]" picture="bounty/1" title="mn_contents_bounty" click="OnClickEntry 0"/>
class EntryButton : public engine::Component {
 public:
  void Read(engine::Attributes& in) override;
  void Bind(engine::Binder& b) override;
  void OnCreate() override;

  void SetLocked(bool isLocked);
  // The tab that the player is on; its state "Start" begins anew.
  void SetChosen(bool isChosen);
  bool IsChosen() const { return m_chosen && m_chosen->IsActive(); }

 private:
  std::string m_pictureName;
  std::string m_titleKey;
  engine::Weak<engine::Image> m_picture;
  engine::Weak<engine::Label> m_title;
  engine::Weak<engine::Node> m_lock;
  engine::Weak<engine::Node> m_chosen;
  engine::Weak<engine::Animator> m_move;
};

}  // namespace game
