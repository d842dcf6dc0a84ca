#include "engine/controls/Burst.h"

#include <cmath>
#include <numbers>
#include <string>

#include "engine/draw/Painter.h"
#include "engine/look/Attributes.h"
#include "engine/look/Blueprint.h"

namespace engine {
namespace {

const RegisterElement<Burst> kBurst("burst");

// Answers a number from 0 to 1 that looks random but is the same each time, so that nothing has to be remembered.
float Scattered(int index, int salt) {
  const auto mixed = static_cast<unsigned>(index * 7919 + salt * 104729) * 2654435761u;
  return static_cast<float>(mixed >> 16) / 65536;
}

}  // namespace

void Burst::Read(Attributes& in) {
  std::string name = "star";
  in.PictureName("picture", name)("tint", m_tint);
  in("count", m_count)("distance", m_distance)("time", m_time)("fall", m_fall);
  m_picture = FindPicture(name);
}

void Burst::OnDraw(Painter& painter) {
  if (!m_picture || m_age >= m_time) return;
  const float age = m_age / m_time;
  const float way = 1 - (1 - age) * (1 - age);  // fast at first
  const Vec2 half = GetNode().Size() * 0.5f;
  for (int i = 0; i < m_count; ++i) {
    const float angle =
        (static_cast<float>(i) + Scattered(i, 1)) * 2 * std::numbers::pi_v<float> / static_cast<float>(m_count);
    const float reach = m_distance * (0.4f + 0.6f * Scattered(i, 2)) * way;
    const Vec2 at{std::cos(angle) * reach, std::sin(angle) * reach - m_fall * age * age};
    painter.Draw(*m_picture, {at - half, at + half}, {m_tint.Faded(1 - age)});
  }
}

}  // namespace engine
