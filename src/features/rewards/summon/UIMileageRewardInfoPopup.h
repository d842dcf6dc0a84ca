#pragma once

#include "ui/kit/Kit.h"
#include "ui/kit/UIClickingPopup.h"

namespace game {

class UIItemIcon;
struct MileageData;

// One tier of the mileage: its box, the points that it needs and the items in it.
class UIMileageRewardInfoItem : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const MileageData& tier);

 private:
  Weak<Image> m_imageBox;
  Weak<Label> m_textTitle;
  Weak<Label> m_textPoint;
  Weak<Node> m_content;
  Blueprint<UIItemIcon> m_iconTemplate;
};

// Lists all tiers of the account's mileage.
class UIMileageRewardInfoPopup : public Popup<UIType::kMileageRewardInfo, UIClickingPopup> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;

 private:
  Weak<Node> m_content;
  Blueprint<UIMileageRewardInfoItem> m_itemTemplate;
};

}  // namespace game
