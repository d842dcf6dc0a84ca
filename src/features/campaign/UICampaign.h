#pragma once

#include "ui/UIBase.h"

namespace game {

// Where the player stands in the campaign.
class UICampaign : public Screen<UIType::kCampaign> {
 protected:
  void OnOpen() override;
};

}  // namespace game
