#pragma once

#include "core/Row.h"
#include "ui/kit/Kit.h"

namespace game {

class UILineUp;
class UIPartyStageToggleBack;
struct StageInfoData;

// Comes between the play button and the party screen when the current campaign stage needs several parties. It shows
// the monsters party by party; the party that was looked at last is the one that begins.
class UIPartyStagePopup : public Popup<UIType::kPartyStage> {
 public:
  void Bind(Binder& b) override;
  // Names the StageStarter that has opened the popup. The start button goes on with its OnPlayGame().
  void SetPreUI(UIType opener) { m_preUI = opener; }

 protected:
  void OpenInit() override;

 private:
  void OnClickChange(int index);
  void OnClickStart();
  void OnClickReport();

  Weak<Label> m_textStage;
  Weak<Label> m_textPartyCount;
  Weak<Image> m_chapterBg;
  Weak<UILineUp> m_enemies;
  Weak<UIPartyStageToggleBack> m_partyStageToggleBack;
  Row<StageInfoData> m_stageInfoData;
  UIType m_preUI = UIType::kCampaign;
};

}  // namespace game
