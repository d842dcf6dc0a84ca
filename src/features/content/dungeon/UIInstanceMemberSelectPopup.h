#pragma once

#include "model/TempCharacterInfo.h"
#include "ui/kit/Kit.h"

namespace game {

class UIInstanceRecruit;

// Offers the recruits of a camp. The chosen one joins for the rest of the run.
class UIInstanceMemberSelectPopup : public Popup<UIType::kInstanceMemberSelect> {
 public:
  void Bind(Binder& b) override;

 private:
  void OpenInit() override;
  void Choose(int index);  // -1: none
  const Ref<TempCharacterInfo>& Offered(int index) const { return m_offered[static_cast<std::size_t>(index)]; }
  void OnChangeToggle(int index);
  void OnClickInfo(int index);
  void OnClickOK();
  void OnClickDisabledOK() { Refuse("ui_instance_recruit_choose"); }

  List<Weak<Node>> m_offers;
  List<Weak<UIInstanceRecruit>> m_recruits;
  List<Weak<Node>> m_checkGos;
  List<Weak<Node>> m_buttons;  // the grey one and the usable one
  List<Ref<TempCharacterInfo>> m_offered;
  int m_currentIndex = -1;
};

}  // namespace game
