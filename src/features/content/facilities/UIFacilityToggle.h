#pragma once

#include "features/content/facilities/FacilityRules.h"
#include "ui/kit/Kit.h"

namespace game {

// One perk on a perk panel, with its level, its value and its badge. Switching it on opens the detail panel.
class UIFacilityToggle : public Component {
 public:
  void Read(Attributes& in) override { in("facility", m_facilityType)("perk", PerkType); }
  void Bind(Binder& b) override;

  Perk CurrentPerk() const { return Perk::OfPlayer(static_cast<FacilityType>(m_facilityType), PerkType); }
  void SetInfo(const Perk& perk, const std::string& name);
  void SetOn(bool isOn) { GetNode().Get<Toggle>()->SetSilently(isOn); }
  void ShowLevelupEffect();

  int PerkType = 0;  // the look sets it, except for the farm, whose toggles are made from its table

 private:
  void OnChangeToggle(bool isOn);

  int m_facilityType = 0;
  Weak<Image> m_image;
  Weak<Image> m_currencyImage;
  Weak<Label> m_textName;
  Weak<Label> m_textLevel;
  Weak<Label> m_textValue;
  Weak<Node> m_perkLevelupNotice;
  Weak<Node> m_levelupEffectGo;
};

}  // namespace game
