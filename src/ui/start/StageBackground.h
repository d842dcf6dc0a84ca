#pragma once

#include <string>

#include "core/Row.h"
#include "core/Signal.h"
#include "engine/Component.h"
#include "gamedata/Enums.h"

namespace game {

struct StageInfoData;

// Where the background lies: it gives way to what each of these screens shows in front of it.
enum class BgPosType { kMain, kSelect, kBattle };

// The one picture behind the main, the party and the battle screen. It follows the stage that StageManager names.
class StageBackground : public engine::Component {
 public:
  void OnCreate() override;

  void SetBgPos(BgPosType position);
  // Shows the place of that stage. A kind of stage without a picture of its own keeps the last one.
  void SetBg(StageType stageType, Row<StageInfoData> stageInfoData);

 private:
  Connection m_stage;
};

// The picture of the stage that StageManager names. Empty when its kind has none.
std::string StagePicture();

// Moves the background, if the scene has one. With changeMainBg the campaign's picture returns.
void SetBgPos(BgPosType position, bool changeMainBg);

}  // namespace game
