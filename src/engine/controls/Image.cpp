/*
 * Draws a picture or a plain coloured area in the node's rectangle. Read() gathers the look and
 * finds the picture by its name, after which OnCreate() can take the node's size from it. OnDraw()
 * then chooses between the picture, an area with round corners, a flat fill and nothing.
 */
#include "engine/controls/Image.h"

#include <algorithm>

#include "core/Numbers.h"
#include "engine/draw/Painter.h"
#include "engine/look/Attributes.h"
#include "engine/look/Blueprint.h"

namespace engine {

namespace {
const RegisterElement<Image> kImage("image");
const RegisterTrait<Image> kSprite("sprite");
}  // namespace

void Image::Read(Attributes& in) {
  in.PictureName("sprite", m_name)("part", m_part)("grey", m_look.Grey);
  in("aspect", m_aspect, {{"stretch", Aspect::kStretch}, {"inside", Aspect::kInside}, {"cover", Aspect::kCover}});
  // The flag tells a chosen tint from the default one: without a picture, OnDraw() fills the area
  // only if a tint was given.
  if (in.Has("tint")) {
    in("tint", m_tint);
    m_isTinted = true;
  }
  if (const std::string_view mask = in.Text("mask"); mask == "round") {
    m_look.Corner = Look::kRound;
  } else if (!mask.empty()) {
    const auto corner = game::ParseFloat(mask);
    if (!corner) in.Fail("mask is \"round\" or the radius of the corners");
    // A mask that is no number leaves the radius at 0, for which OnDraw() takes the flat fill.
    m_look.Corner = corner.value_or(0);
  }
  SetPicture(m_name);
}

// An image that fills its parent keeps that size, even while the parent has none yet.
void Image::OnCreate() {
  const bool fills = GetNode().Place().AnchorMin != GetNode().Place().AnchorMax;
  if (m_picture && !fills && GetNode().Size() == Vec2{}) SetNativeSize();
}

void Image::SetPicture(std::string_view name) {
  m_name = name;
  m_picture = name.empty() ? nullptr : FindPicture(name);
}

void Image::SetTint(Color tint) {
  m_tint = tint;
  m_isTinted = true;
}

void Image::SetNativeSize() {
  if (m_picture) GetNode().SetSize(m_picture->NaturalSize());
}

// Needs a picture, which OnDraw() checks before the call.
Rect Image::Place() const {
  const Rect room = GetNode().LocalRect();
  const Vec2 natural = m_picture->NaturalSize();
  // A picture without width or height would make the divisions below divide by zero, so it gets
  // the whole room.
  if (m_aspect == Aspect::kStretch || natural.X <= 0 || natural.Y <= 0) return room;
  const Vec2 factors{room.Size().X / natural.X, room.Size().Y / natural.Y};
  // A picture of 100 by 50 in a room of 200 by 200 has the factors 2 and 4. Inside takes 2 and
  // gives 200 by 100; cover takes 4 and gives 400 by 200, which hangs over the sides.
  const float factor = m_aspect == Aspect::kInside ? std::min(factors.X, factors.Y) : std::max(factors.X, factors.Y);
  const Vec2 half = natural * (factor / 2);
  return {room.Center() - half, room.Center() + half};
}

void Image::OnDraw(Painter& painter) {
  m_look.Tint = m_tint;
  if (m_picture) {
    painter.Draw(*m_picture, Place(), m_look);
  } else if (m_isTinted && m_look.Corner > 0) {
    painter.Draw(*FindPicture("white"), GetNode().LocalRect(), m_look);
  } else if (m_isTinted) {
    painter.Fill(GetNode().LocalRect(), m_tint);
  }
}

bool Image::Covers(Vec2 place) const { return GetNode().LocalRect().Contains(place); }

std::optional<Vec2> Image::PreferredSize(float) {
  if (!m_picture) return std::nullopt;
  return m_picture->NaturalSize();
}

}  // namespace engine
