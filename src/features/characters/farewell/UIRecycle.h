#pragma once

#include "core/Text.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UICharacterManagementItem.h"
#include "ui/widgets/UICharacterSelectItem.h"

namespace game {

class UICurrency;

// The farewell house. Its three tabs dismiss common characters, take a character's levels back, and take its grades
// back.
class UIRecycle : public Screen<UIType::kRecycle> {
 public:
  enum class ToggleType { kRecycle = 0, kReset = 1, kRevert = 2 };

  void Bind(Binder& b) override;
  void Initialize() override;
  void Close() override;

  void OnClickToggle(ToggleType tab);
  // Each builds the list of its tab anew; that tab must be the current one.
  void OnDismissPanel();
  void OnCharacterResetPaenl();
  void OnRevertPanel();

  bool GetCheckDismiss(const UICharacterCheckData& entry) const;
  void SetCheckDismiss(bool isCheck, const UICharacterCheckData& entry);

 protected:
  void OnOpen() override { OnClickToggle(ToggleType::kRecycle); }

 private:
  void ShowInResetGrid(const List<Ref<TempCharacterInfo>>& characters);
  void ShowCount(int count);
  void ShowAutoDismiss();
  void SaveAutoDismiss(bool isActive);

  void OnClickCharacter(const Ref<UICharacterItemData>& character);
  void OnClickInfo();
  void OnSelectAll();
  void OnClickDismiss();
  void OnAutoDismissToggle(bool isActive);

  Weak<UICurrency> m_currency;
  List<Weak<Node>> m_enableToggle;
  Weak<Label> m_textTitle;
  Weak<Label> m_textBalloon;
  Weak<Label> m_textCount;
  Weak<Label> m_textEmpty;
  Weak<Node> m_dismissGo;  // the first tab's list with its buttons
  Weak<Node> m_nobodyCheckedGo;
  Weak<Node> m_autoOnGo;
  Weak<Node> m_autoOffGo;
  PooledList<UICharacterCheckItem> m_dismissGrid;
  UICharacterManagementGridController m_resetGrid;  // also serves the revert tab

  ToggleType m_currentToggle = ToggleType::kRecycle;
  List<Text> m_checkedUIDs;  // in the order in which they were checked
};

}  // namespace game
