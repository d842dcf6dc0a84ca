#pragma once

// What most screens and widgets are written with. Their headers include this file and use the engine's names below
// without "engine::".
// IWYU pragma: begin_exports
#include "core/List.h"
#include "core/Ref.h"
#include "engine/animation/Animator.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "engine/controls/InputField.h"
#include "engine/controls/Label.h"
#include "engine/controls/ScrollView.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Toggle.h"
#include "engine/look/Binder.h"
#include "engine/look/Blueprint.h"
#include "shell/StringBagStorage.h"
#include "ui/UIManager.h"
#include "ui/kit/Show.h"
#include "ui/kit/Sound.h"
#include "ui/kit/Spend.h"
#include "ui/kit/Tap.h"
// IWYU pragma: end_exports

namespace game {

// Alive(this, f) calls f unless the owner was destroyed. A closed screen is only hidden: f still runs. Every callback
// that can come late (request, advert, timer) goes through it.
using engine::Alive;

using engine::Animator;
using engine::Attributes;
using engine::Binder;
using engine::Blueprint;
using engine::Button;
using engine::Color;
using engine::Component;
using engine::Gauge;
using engine::Image;
using engine::InputField;
using engine::Label;
using engine::NextFrame;
using engine::Node;
using engine::RegisterClass;
using engine::ScrollView;
using engine::Seconds;
using engine::Slider;
using engine::Task;
using engine::TaskHandle;
using engine::Toggle;
using engine::Until;
using engine::Vec2;
using engine::Weak;

}  // namespace game
