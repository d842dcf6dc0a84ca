#pragma once

#include "battleview/CharacterInstance.h"
#include "player/UICharacterItemData.h"
#include "ui/kit/Kit.h"
#include "ui/routes/CharacterRoutes.h"

namespace game {

class UICharacterInfoEquipPanel;
class UICharacterInfoSkillPanel;
class UICharacterItemSlot;
class UICurrency;
class UIGradeMark;

// One character in full: how it looks, what it can do, and its growth. Others open it with a CharacterInfoRoute.
class UICharacterInfo : public Screen<UIType::kCharacterInfo> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;
  void Close() override;
  bool OnBackPressed() override;

  void SetCurrentCharacter(const CharacterInfoRoute& route);
  // Draws everything anew; call it after any change of the character. After a new level the numbers run to their new
  // values.
  void SetCurrentCharacterInfo(bool isLevelup);
  void playLevelUpAnimaion();
  void Cheer();  // the figure cheers for a moment
  // Plays the sound of putting equipment on, and draws everything anew.
  void OnEquipped();

  void OnClickToggle(bool isCharacterToggle);
  void OnClickNext() { Step(1); }
  void OnClickBack() { Step(-1); }
  void OnClickClose();
  void OnChangeMaxLevelToggle(bool isOn);
  void OnClickAutoEquip();
  void OnClickAutoRelease();

 protected:
  void OnOpen() override;

 private:
  bool IsOwned() const { return m_view == CharacterInfoRoute::View::kOwned; }
  bool IsCollection() const { return m_view == CharacterInfoRoute::View::kCollection; }
  bool IsReadOnly() const { return m_view == CharacterInfoRoute::View::kReadOnly; }
  Ref<UICharacterItemData> AsShown(const Ref<UICharacterItemData>& character) const;
  void Step(int direction);
  void ShowTab();
  void ShowPanel(bool isLevelup);
  void ShowHeader();
  void ShowEquipment();
  void ShowFigure();
  void ReturnFigure();
  Task CheerForAMoment();

  Weak<Image> m_stage;
  Weak<UIGradeMark> m_grade;
  Weak<Image> m_imageRealm;
  Weak<Image> m_imageJob;
  Weak<Image> m_equipmentType;
  Weak<Label> m_textName;
  Weak<Node> m_characterPivot;
  Weak<Node> m_tabs;
  Weak<Node> m_characterToggleOnGo;
  Weak<Node> m_SkillToggleOnGo;
  Weak<Node> m_arrows;
  Weak<UICurrency> m_currency;
  Weak<UICharacterInfoEquipPanel> m_uICharacterInfoEquipPanel;
  Weak<UICharacterInfoSkillPanel> m_uICharacterInfoSkillPanel;
  Weak<Node> m_equipmentGo;
  List<Weak<UICharacterItemSlot>> m_uICharacterItemSlots;
  Weak<Node> m_equipmentButtons;
  Weak<Node> m_equipAutoNoticeGo;
  Weak<Node> m_maxLevelToggleOn;
  Weak<Node> m_maxLevelToggleOff;

  Ref<UICharacterItemData> m_uICharacterItemData;
  List<Ref<UICharacterItemData>> m_others;
  CharacterInfoRoute::View m_view = CharacterInfoRoute::View::kOwned;
  Weak<Node> m_comesBack;
  Weak<CharacterInstance> m_currentCharacterInstance;
  TaskHandle m_cheer;
  bool m_isCharacterToggleOn = true;  // false: the skills are shown
  bool m_isMaxLevel = false;          // the collection shows the character fully grown
};

}  // namespace game
