/*
 * Draws one piece of the path: it picks a picture by progress and shape, then places, turns and
 * mirrors it as the stop's direction asks.
 */
#include "features/campaign/chapters/UIStageLine.h"

#include "core/Format.h"

namespace game {
namespace {

const RegisterClass<UIStageLine> kClass;

}  // namespace

void UIStageLine::Bind(Binder& b) { b("m_imageLine", m_imageLine); }

void UIStageLine::Initialize(const PathStop& stop, bool isAhead) {
  const LineShape shape = ShapeOf(stop.Direction);
  m_imageLine->SetPicture(
      Format("stage-line-{0}/{1}", isAhead ? "ahead" : "passed", shape.IsBent ? "bent" : "straight"));
  // The picture's pivot is where the line begins.
  const auto& picture = *m_imageLine->GetPicture();
  // The rotation and mirroring below then work from the line's beginning, which stays on the stop.
  m_imageLine->GetNode().SetPlace({.Pivot = picture.Pivot(), .Offset = {}, .Size = picture.NaturalSize()});
  GetNode().SetOffset(stop.Position);
  GetNode().SetRotation(shape.Rotation);
  GetNode().SetScale({shape.IsMirrored ? -1.0f : 1.0f, 1});
}

}  // namespace game
