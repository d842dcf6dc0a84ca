#pragma once

#include <functional>

#include "player/UICharacterItemData.h"
#include "ui/kit/Kit.h"

namespace game {

class UICharacterItem;
class UIInstanceBars;

// A character's icon in the list from which a party is chosen. It marks whether it is chosen; a tap calls Clicked.
//
//   PooledList<UICharacterSelectItem> m_characters;  // <list id="m_characters" item="UICharacterSelectItem" .../>
//   m_characters.WhenMade([this](auto& item) { item.Clicked = ...; });
class UICharacterSelectItem : public Component {
 public:
  using CheckState = game::UICharacterItemData::CheckState;

  void Bind(Binder& b) override;
  void Setup(const Ref<game::UICharacterItemData>& data);
  // Shows the mark of this state over the icon. Only SetGrey() greys the icon itself.
  void SetState(CheckState state);
  void UpdateState() { SetState(UICharacterItemData->State); }
  void SetGrey(bool isGrey);
  void OnClickItem();

  Ref<game::UICharacterItemData> UICharacterItemData;
  std::function<void(UICharacterSelectItem&)> Clicked;

 private:
  Weak<UICharacterItem> m_icon;
  Weak<Node> m_fixedCharacterGo;  // marks a character that the stage puts into the party
  Weak<Node> m_selectedBG;
  Weak<Node> m_disableSelectGo;
  Weak<Node> m_otherCheckGo;
  Weak<Node> m_cantUseGo;
};

// A UICharacterSelectItem for the instance dungeon, with bars for the health and rage that carry over between battles.
class UIInstanceCharacterSelectItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const Ref<UIInstanceCharacterItemData>& data);
  void OnClickItem();

  UICharacterSelectItem& Item() const { return *m_item; }

 private:
  Weak<UICharacterSelectItem> m_item;
  Weak<UIInstanceBars> m_bars;
  bool m_isDead = false;
};

// A character in a list from which several may be chosen.
struct UICharacterCheckData : UICharacterItemData {
  UICharacterCheckData(Ref<game::TempCharacterInfo> characterInfo, bool isCheck)
      : UICharacterItemData(std::move(characterInfo)), IsCheck(isCheck) {}
  bool IsCheck = false;
};

class UICharacterCheckItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const Ref<UICharacterCheckData>& data);
  void UpdateCheck() { m_checkGo->SetActive(m_data->IsCheck); }
  void OnClickItem();

  std::function<void(UICharacterCheckData&)> Checked;  // called after a tap has flipped IsCheck; it may flip it back

 private:
  Weak<UICharacterItem> m_icon;
  Weak<Node> m_checkGo;
  Ref<UICharacterCheckData> m_data;
};

}  // namespace game
