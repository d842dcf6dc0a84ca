#pragma once

#include <optional>

#include "features/content/dispatch/DispatchRules.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UIClickingPopup.h"
#include "ui/lists/PooledList.h"
#include "ui/widgets/UICharacterSelectItem.h"

namespace game {

class UIDispatchNeedCharacterSlot;

// Lets the player pick the characters of one mission and send them away.
class UIDispatchSelectPopup : public Popup<UIType::kDispatchSelect, UIClickingPopup> {
 public:
  void Bind(Binder& b) override;

  void SetInfo(const DispatchTeam& team);
  // Lists the candidates of this slot, which the next pick then fills.
  void SetScrollView(std::size_t slot);
  void OnClickAllSelect();

 private:
  List<Ref<UICharacterCheckData>> CandidateEntries() const;
  void ShowPicks();
  void OnCheckCharacterItem(const UICharacterCheckData& entry);
  void OnClickDispatch();
  void OnClickDisabledDispatch();

  Weak<Label> m_textTitle;
  Weak<Label> m_textDescription;
  List<Weak<UIDispatchNeedCharacterSlot>> m_needCharacterSlots;
  PooledList<UICharacterCheckItem> m_uiCharacterCheckGridController;
  Weak<Node> m_emptyGo;
  Weak<Node> m_buttonEnableDispatch;
  Weak<Node> m_buttonDisableDispatch;
  std::optional<DispatchTeam> m_team;
  std::size_t m_currentSlot = 0;
};

}  // namespace game
