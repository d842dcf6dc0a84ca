#pragma once

#include "battleview/CharacterInstance.h"
#include "core/List.h"
#include "core/Ref.h"
#include "engine/Weak.h"
#include "engine/controls/Image.h"
#include "engine/controls/Label.h"
#include "player/UICharacterItemData.h"
#include "ui/Routes.h"
#include "ui/UIBase.h"

namespace game {

class UICharacterInfoEquipPanel;
class UICharacterInfoSkillPanel;
class UICharacterItemSlot;
class UICurrency;

// One character in full: how it looks, what it can do, and its growth. Others open it with a CharacterInfoRoute.
class UICharacterInfo : public Screen<UIType::kCharacterInfo> {
 public:
  void Bind(engine::Binder& b) override;
  void Initialize() override;
  void Close() override;
  bool OnBackPressed() override;

  void SetCurrentCharacter(const CharacterInfoRoute& route);
  // Draws everything anew, after any change of the character. After a level its numbers run.
  void SetCurrentCharacterInfo(bool isLevelup);
  void playLevelUpAnimaion();
  void Cheer();  // the figure is glad for a moment

  void OnClickToggle(bool isCharacterToggle);
  void OnClickNext() { Step(1); }
  void OnClickBack() { Step(-1); }
  void OnClickClose();
  void OnChangeMaxLevelToggle(bool isOn);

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
  void ShowFigure();
  void ReturnFigure();
  engine::Task CheerForAMoment();

  engine::Weak<engine::Image> m_stage;
  engine::Weak<engine::Image> m_imageGarde;
  engine::Weak<engine::Image> m_imageStrengthen;
  engine::Weak<engine::Image> m_imageRealm;
  engine::Weak<engine::Image> m_imageJob;
  engine::Weak<engine::Image> m_equipmentType;
  engine::Weak<engine::Label> m_textGrade;
  engine::Weak<engine::Label> m_textName;
  engine::Weak<engine::Node> m_characterPivot;
  engine::Weak<engine::Node> m_tabs;
  engine::Weak<engine::Node> m_characterToggleOnGo;
  engine::Weak<engine::Node> m_SkillToggleOnGo;
  engine::Weak<engine::Node> m_arrows;
  engine::Weak<UICurrency> m_currency;
  engine::Weak<UICharacterInfoEquipPanel> m_uICharacterInfoEquipPanel;
  engine::Weak<UICharacterInfoSkillPanel> m_uICharacterInfoSkillPanel;
  engine::Weak<engine::Node> m_equipmentGo;
  List<engine::Weak<UICharacterItemSlot>> m_uICharacterItemSlots;
  engine::Weak<engine::Node> m_maxLevelToggleOn;
  engine::Weak<engine::Node> m_maxLevelToggleOff;

  Ref<UICharacterItemData> m_uICharacterItemData;
  List<Ref<UICharacterItemData>> m_others;
  CharacterInfoRoute::View m_view = CharacterInfoRoute::View::kOwned;
  engine::Weak<engine::Node> m_comesBack;
  engine::Weak<CharacterInstance> m_currentCharacterInstance;
  engine::TaskHandle m_cheer;
  bool m_isCharacterToggleOn = true;  // else the skills
  bool m_isMaxLevel = false;          // in the collection
};

}  // namespace game
