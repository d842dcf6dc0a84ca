#pragma once

#include "ui/kit/Kit.h"

namespace game {

class UIPackageRewardLayout;
struct SubCampaignChapterData;

// Shows what each chest of a side story holds, and how many stars open it.
class UISubCampaignRewardInfoPopup : public Popup<UIType::kSubCampaignRewardInfo> {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const SubCampaignChapterData& chapter);

 protected:
  void CloseAction() override { Accept(); }

 private:
  List<Weak<Node>> m_rows;
  List<Weak<Label>> m_textRewardCountList;
  List<Weak<UIPackageRewardLayout>> m_uiPackageRewardLayouts;
};

}  // namespace game
