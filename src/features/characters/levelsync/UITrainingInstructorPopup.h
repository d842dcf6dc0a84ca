#pragma once

#include "protocol/growth/Training.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UICharacterManagementItem.h"
#include "ui/widgets/UICharacterSelectItem.h"

namespace game {

// Chooses the instructor of a training slot; a new one starts without trainees. No screen of the game opens it.
class UITrainingInstructorPopup : public Popup<UIType::kTrainingInstructor> {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const Ref<protocol::TrainingSlotInfo>& slot);
  void OnCheckCharacterItem(const UICharacterCheckData& entry);

 private:
  void Choose(const Ref<TempCharacterInfo>& instructor);  // empty: nobody
  void OnClickOk();

  Weak<UICharacterManagementItem> m_instructorIcon;
  PooledList<UICharacterCheckItem> m_grid;
  Weak<Node> m_emptyGo;
  Weak<Node> m_okGo;
  Weak<Node> m_disabledOkGo;

  Ref<protocol::TrainingSlotInfo> m_slot;
  Ref<TempCharacterInfo> m_instructor;
};

}  // namespace game
