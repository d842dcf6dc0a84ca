#pragma once

#include "core/Row.h"
#include "gamedata/tables/StageInfoData.h"
#include "ui/kit/Kit.h"

namespace game {

// One stage on the map.
class UIStageIcon : public Component {
 public:
  void Bind(Binder& b) override;
  // lastStage is the number of the chapter's last stage, which has the boss.
  void Initialize(Row<game::StageInfoData> sData, int lastStage);
  void OnClickStageNum();

  Row<game::StageInfoData> StageInfoData;

 private:
  Weak<Image> m_stageIcon;
  Weak<Label> m_textStageNum;
  Weak<Node> m_goBossIcon;
  Weak<Node> m_currentGo;
  bool m_isCleared = false;
};

}  // namespace game
