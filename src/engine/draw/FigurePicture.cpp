/*
 * Builds a figure's nodes anew for each Paint(), poses them and draws them with Cairo. Make() only
 * checks that both blueprints exist; Paint() builds the frame, then the figure inside it, and
 * hands the tree to PaintBranch(), which goes down through the children. Nodes count upwards and
 * artworks downwards, so the vertical axis is turned over in Paint() and again in PaintArtwork().
 */
#include "engine/draw/FigurePicture.h"

#include "engine/animation/Animator.h"
#include "engine/controls/Image.h"
#include "engine/controls/Parts.h"
#include "engine/controls/ShapeView.h"
#include "engine/draw/Cairo.h"
#include "engine/look/Blueprint.h"

namespace engine {
namespace {

void PaintArtwork(cairo_t* target, const Artwork& artwork, const Rect& where) {
  const CairoState state(target);
  cairo_translate(target, where.Min.X, where.Max.Y);
  cairo_scale(target, 1, -1);  // artwork counts downwards
  artwork.Paint(target, where.Size());
}

// An inactive or fully transparent node hides its whole branch.
void PaintBranch(cairo_t* target, const Node& node, const Rect& parent) {
  if (!node.IsActive() || node.Alpha() <= 0) return;
  const CairoState state(target);
  Transform(target, node.ToParentIn(parent));
  const bool isFaded = node.Alpha() < 1;
  // The branch is painted as a group and faded once, so that overlapping parts do not show through
  // each other.
  if (isFaded) cairo_push_group(target);
  if (const auto image = node.Get<Image>(); image && image->GetPicture()) {
    PaintArtwork(target, *image->GetPicture(), node.LocalRect());
  }
  if (const auto shape = node.Get<ShapeView>()) PaintArtwork(target, *shape->GetPicture(), node.LocalRect());
  for (const auto& child : node.Children()) PaintBranch(target, *child, node.LocalRect());
  if (!isFaded) return;
  cairo_pop_group_to_source(target);
  cairo_paint_with_alpha(target, node.Alpha());
}

}  // namespace

Picture FigurePicture::Make(const Setting& setting) {
  if (!HasBlueprint(setting.Frame) || !HasBlueprint(setting.Figure)) return nullptr;
  return std::make_shared<FigurePicture>(setting);
}

void FigurePicture::Paint(cairo_t* target, Vec2 size) const {
  Node studio("");
  Node& frame = AnyBlueprint::Load(m_setting.Frame).Build(studio);
  if (const auto parts = frame.Get<Parts>()) parts->Wear(m_setting.Figure);
  const Node& figure = AnyBlueprint::Load(m_setting.Figure).Build(*frame.Find("figure"));
  if (const auto animator = figure.Get<Animator>()) animator->Play(m_setting.State, m_setting.Moment);

  // With a setting 100 high painted 200 high, y = 0 lands at 200, the lower edge, and y = 100 at
  // 0.
  cairo_scale(target, size.X / m_setting.Size.X, -size.Y / m_setting.Size.Y);
  cairo_translate(target, 0, -m_setting.Size.Y);
  PaintBranch(target, frame, {{}, m_setting.Size});
}

}  // namespace engine
