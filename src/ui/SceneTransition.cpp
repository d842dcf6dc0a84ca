#include "ui/SceneTransition.h"

#include "core/Format.h"
#include "engine/animation/Tween.h"
#include "engine/look/Attributes.h"
#include "ui/kit/Kit.h"

namespace game {
namespace {

Task Fade(Weak<Node> node, float from, float to, float seconds) {
  node->SetAlpha(from);
  co_await engine::FadeTo(node, to, seconds, engine::Ease::kLinear);
}

// A picture with a gauge that fades in and out.
class SceneTransitionFadeInOut : public SceneTransition {
 public:
  void Read(Attributes& in) override { in("duration", m_duration); }
  void Bind(Binder& b) override { b("m_gauge", m_gauge); }

  Task Cover() override { return Fade(GetNode(), 0, 1, m_duration); }
  Task Uncover() override { return Fade(GetNode(), 1, 0, m_duration); }
  void SetProgressValue(float progress) override { m_gauge->SetValue(progress); }

 private:
  float m_duration = 0.5F;
  Weak<Gauge> m_gauge;
};

// The old scene goes out of focus, and then a cover fades in over it.
class SceneTransitionBlur : public SceneTransition {
 public:
  void Read(Attributes& in) override { in("duration-blur", m_durationBlur)("duration-fade", m_durationFadeIn); }
  void Bind(Binder& b) override { b("m_screenshot", m_screenshot)("m_cover", m_cover)("m_progress", m_progress); }

  Task Cover() override {
    co_await Fade(m_screenshot, 0, 1, m_durationBlur);
    co_await Fade(m_cover, 0, 1, m_durationFadeIn);
  }
  Task Uncover() override {
    m_screenshot->Hide();
    m_progress->Hide();
    return Fade(m_cover, 1, 0, m_durationFadeIn);
  }
  void SetProgressValue(float progress) override { m_progress->SetText(Format("{0:P1}", progress)); }

 private:
  float m_durationBlur = 1;
  float m_durationFadeIn = 1;
  Weak<Node> m_screenshot;
  Weak<Node> m_cover;
  Weak<Label> m_progress;
};

// Leaves everything to the states "CloseScene" and "OpenScene" of the first animation in its look.
class SceneTransitionOverlay : public SceneTransition {
 public:
  Task Cover() override { return FirstAnimator().PlayToEnd("CloseScene"); }
  Task Uncover() override { return FirstAnimator().PlayToEnd("OpenScene"); }

 private:
  Animator& FirstAnimator() const { return *GetNode().GetAllBelow<Animator>().at(0); }
};

const RegisterClass<SceneTransition> kBasic;
const RegisterClass<SceneTransitionFadeInOut> kFadeInOut;
const RegisterClass<SceneTransitionBlur> kBlur;
const RegisterClass<SceneTransitionOverlay> kOverlay;

}  // namespace
}  // namespace game
