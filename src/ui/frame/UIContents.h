#pragma once

#include "ui/frame/HubScreen.h"
#include "ui/kit/Kit.h"

namespace game {

// The hub of the battles beside the campaign.
class UIContents : public Screen<UIType::kContents, HubScreen> {};

}  // namespace game
