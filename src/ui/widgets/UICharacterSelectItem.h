#pragma once

#include <functional>

#include "core/Ref.h"
#include "engine/Component.h"
#include "engine/Node.h"
#include "engine/Weak.h"
#include "player/UICharacterItemData.h"

namespace game {

class UICharacterItem;

// A character that can be placed in a party: it shows where it stands, and its screen hears of taps.
//
//   PooledList<UICharacterSelectItem> m_characters;  // <list id="m_characters" item="UICharacterSelectItem" .../>
//   m_characters.WhenMade([this](auto& item) { item.Clicked = ...; });
class UICharacterSelectItem : public engine::Component {
 public:
  using CheckState = game::UICharacterItemData::CheckState;

  void Bind(engine::Binder& b) override;
  void Setup(const Ref<game::UICharacterItemData>& data);
  // A mark over the icon, which keeps its colours.
  void SetState(CheckState state);
  void UpdateState() { SetState(UICharacterItemData->State); }
  void SetGrey(bool isGrey);
  void OnClickItem();

  Ref<game::UICharacterItemData> UICharacterItemData;
  std::function<void(UICharacterSelectItem&)> Clicked;

 private:
  engine::Weak<UICharacterItem> m_icon;
  engine::Weak<engine::Node> FixedCharacterGo;  // a guest of the stage
  engine::Weak<engine::Node> SelectedBG;
  engine::Weak<engine::Node> DisableSelectGo;
  engine::Weak<engine::Node> OtherCheckGo;
  engine::Weak<engine::Node> CantUseGo;
};

// The same in a dungeon run, where wounds last from battle to battle.
class UIInstanceCharacterSelectItem : public engine::Component {
 public:
  static constexpr float kHpBarMaxSize = 117;
  static constexpr float kRageBarMaxSize = 116;

  void Bind(engine::Binder& b) override;
  void Setup(const Ref<UIInstanceCharacterItemData>& data);
  void OnClickItem();

  UICharacterSelectItem& Item() const { return *m_item; }

 private:
  engine::Weak<UICharacterSelectItem> m_item;
  engine::Weak<engine::Node> m_hpBar;
  engine::Weak<engine::Node> m_rageBar;
  bool m_isDead = false;
};

// A character in a list from which several may be chosen.
struct UICharacterCheckData : UICharacterItemData {
  UICharacterCheckData(Ref<game::TempCharacterInfo> characterInfo, bool isCheck)
      : UICharacterItemData(std::move(characterInfo)), IsCheck(isCheck) {}
  bool IsCheck = false;
};

class UICharacterCheckItem : public engine::Component {
 public:
  void Bind(engine::Binder& b) override;
  void Setup(const Ref<UICharacterCheckData>& data);
  void UpdateCheck() { m_checkGo->SetActive(m_data->IsCheck); }
  void OnClickItem();

  std::function<void(UICharacterCheckData&)> Checked;  // it may take the mark back

 private:
  engine::Weak<UICharacterItem> m_icon;
  engine::Weak<engine::Node> m_checkGo;
  Ref<UICharacterCheckData> m_data;
};

}  // namespace game
