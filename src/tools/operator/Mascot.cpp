#include "tools/operator/Mascot.h"

#include <utility>

namespace game {
namespace {

const RegisterClass<Mascot> kClass;

}  // namespace

void Mascot::OnCreate() { m_animator = GetNode().Get<Animator>().Get(); }

void Mascot::OnUpdate(float) {
  if (m_animator->Progress() < 1) return;
  m_isPlayingOnce = false;
  m_animator->Play(m_looped);
}

void Mascot::Loop(std::string state) {
  m_looped = std::move(state);
  if (!m_isPlayingOnce) m_animator->Play(m_looped);
}

void Mascot::PlayOnce(const std::string& state) {
  // Verdicts may come faster than the figure moves; beginning anew for each would freeze it in its first pose.
  if (m_animator->Current() != state) m_animator->Play(state);
  m_isPlayingOnce = true;
}

}  // namespace game
