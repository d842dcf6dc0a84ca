#pragma once

#include <string>

#include "engine/controls/Button.h"

namespace game {

// Shows a tooltip below itself when it is tapped. Any element becomes one by naming the text:
//   <image sprite="info" tooltip="ui_guild_info_01"/>
class UITooltipItem : public engine::Button {
 public:
  void Read(engine::Attributes& in) override;

  void SetText(std::string text) { m_text = std::move(text); }
  // Shows the item's name and what it is for.
  void SetItemID(int itemID);

 protected:
  void OnClicked() override;

 private:
  std::string m_key;
  std::string m_text;  // replaces the text of the key
};

}  // namespace game
