#pragma once

// All that most screens are written with.
// IWYU pragma: begin_exports
#include "engine/controls/Image.h"
#include "engine/controls/Label.h"
#include "engine/controls/Slider.h"
#include "engine/look/Binder.h"
#include "engine/look/Blueprint.h"
#include "shell/StringBagStorage.h"
#include "ui/Routes.h"
#include "ui/UIManager.h"
#include "ui/kit/Show.h"
#include "ui/kit/Sound.h"
#include "ui/kit/Spend.h"
#include "ui/kit/Tap.h"
// IWYU pragma: end_exports

namespace game {

using engine::Alive;  // f, or nothing once the screen is gone: every callback that can come late goes through it
using engine::Blueprint;
using engine::Gauge;
using engine::Image;
using engine::Label;
using engine::Node;
using engine::RegisterClass;
using engine::Weak;

}  // namespace game
