#include "engine/controls/Backdrop.h"

#include "engine/FrameLoop.h"
#include "engine/draw/Painter.h"
#include "engine/look/Attributes.h"
#include "engine/look/Blueprint.h"

namespace engine {
namespace {

const RegisterElement<Backdrop> kBackdrop("backdrop");

// What moves below is shown twice a second only, which nobody sees out of focus.
constexpr double kRenewSeconds = 0.5;

}  // namespace

void Backdrop::Read(Attributes& in) {
  m_tint = {130, 130, 140, 255};
  in("tint", m_tint);
}

void Backdrop::OnShow(bool) { m_picture = nullptr; }

void Backdrop::OnDraw(Painter& painter) {
  const double now = Frames().RealTime();
  if (!m_picture || now - m_takenAt > kRenewSeconds) {
    m_picture = painter.TakeBlurred();
    m_takenAt = now;
  }
  painter.DrawScreen(*m_picture, m_tint);
}

}  // namespace engine
