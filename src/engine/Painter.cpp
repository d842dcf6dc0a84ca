/*
 * Draws through an SDL renderer the items it is handed one by one. Begin() takes the transform,
 * alpha and clip of an item, and the Draw() and Fill() calls that follow work in that item's space
 * until the next Begin(). Artwork is turned into a texture at one of a few fixed scales, and
 * Copy() stretches, turns or mirrors it into place. World space has its origin in the middle of
 * the screen with Y upwards, while pixels count from the upper left corner with Y downwards.
 */
#include "engine/Painter.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <numbers>
#include <utility>
#include <vector>

#include "engine/Cairo.h"
#include "engine/DrawList.h"
#include "engine/TextLayout.h"

namespace engine {
namespace {

// The side, in screen pixels, of the square that becomes one pixel of the blurred picture.
constexpr int kBlurShrink = 8;

// Meant for directions in pixel space: since Y points down there, a positive angle turns
// clockwise, which is how SDL counts too.
float Degrees(Vec2 direction) { return std::atan2(direction.Y, direction.X) * 180 / std::numbers::pi_v<float>; }

// A small picture that is smooth when it is stretched.
class SmoothPicture : public Artwork {
 public:
  SmoothPicture(CairoSurface pixels, Vec2 size) : m_pixels(std::move(pixels)), m_size(size) {}
  Vec2 NaturalSize() const override { return m_size; }
  void Paint(cairo_t* target, Vec2 size) const override {
    // The scale has to come before the source is set, because cairo ties a source to the user
    // space in force at that moment.
    cairo_scale(target, size.X / cairo_image_surface_get_width(m_pixels.get()),
                size.Y / cairo_image_surface_get_height(m_pixels.get()));
    cairo_set_source_surface(target, m_pixels.get(), 0, 0);
    cairo_pattern_set_filter(cairo_get_source(target), CAIRO_FILTER_BILINEAR);
    // Without padding, the filter would mix the outermost pixels with the transparency around them
    // and the rim would fade.
    cairo_pattern_set_extend(cairo_get_source(target), CAIRO_EXTEND_PAD);
    cairo_paint(target);
  }

 private:
  CairoSurface m_pixels;
  Vec2 m_size;
};

// The average of a square of pixels that is wider than the step, so that neighbours share most of what they show.
std::uint32_t Average(const std::vector<std::uint32_t>& pixels, int width, int height, int left, int top, int side) {
  std::uint32_t sums[3] = {};
  std::uint32_t count = 0;
  // The square may reach over the edge, so it is cut to the picture. Every second pixel in both
  // directions is enough: a side of 24 takes at most 12 * 12 samples.
  for (int y = std::max(top, 0); y < std::min(top + side, height); y += 2) {
    for (int x = std::max(left, 0); x < std::min(left + side, width); x += 2) {
      const std::uint32_t pixel = pixels[static_cast<std::size_t>(y) * width + x];
      for (int part = 0; part < 3; ++part) sums[part] += (pixel >> (8 * part)) & 255;
      ++count;
    }
  }
  // A square wholly outside the picture has no samples; this keeps the division below from
  // dividing by zero.
  if (count == 0) return 0xFF000000;
  return 0xFF000000 | sums[2] / count << 16 | sums[1] / count << 8 | sums[0] / count;
}

}  // namespace

Painter::Painter(SDL_Renderer* renderer, Textures& textures, Vec2 pixels, float pixelsPerUnit)
    : m_renderer(renderer),
      m_textures(textures),
      m_worldToPixels{{pixelsPerUnit, 0}, {0, -pixelsPerUnit}, pixels * 0.5f},
      m_screen{{-pixels.X / pixelsPerUnit / 2, -pixels.Y / pixelsPerUnit / 2},
               {pixels.X / pixelsPerUnit / 2, pixels.Y / pixelsPerUnit / 2}},
      m_pixelsPerUnit(pixelsPerUnit) {
  // SDL keeps the clip in the renderer, so one left from earlier drawing would still cut what is
  // drawn here before the clip first changes.
  SDL_RenderSetClipRect(renderer, nullptr);
}

void Painter::Begin(const DrawItem& item) {
  m_toPixels = m_worldToPixels * item.ToWorld;
  m_alpha = item.Alpha;
  // Neighbouring items often share a clip, and then the renderer already has the right one.
  if (item.Clip.has_value() == m_clipped && (!m_clipped || *item.Clip == m_clip)) return;
  m_clipped = item.Clip.has_value();
  m_clip = item.Clip.value_or(Rect{});
  if (!m_clipped) {
    SDL_RenderSetClipRect(m_renderer, nullptr);
    return;
  }
  // Bounds() puts the corners in order again, since the upward Y of the world turns the lower edge
  // into the larger pixel row.
  const Rect pixels = m_worldToPixels.Bounds(m_clip);
  const SDL_Rect clip{static_cast<int>(std::lround(pixels.Min.X)), static_cast<int>(std::lround(pixels.Min.Y)),
                      std::max(0, static_cast<int>(std::lround(pixels.Size().X))),
                      std::max(0, static_cast<int>(std::lround(pixels.Size().Y)))};
  SDL_RenderSetClipRect(m_renderer, &clip);
}

// While something grows or shrinks, its texture is stretched; a new one for every step would cost far more.
float Painter::TextureScale(float wanted) const {
  // A hair above a step still counts as that step. With 2 pixels per unit, a wanted 2.4 is a
  // factor of 1.2 and gets step 1.5, a scale of 3; a factor of 1.005 stays at step 1. Above the
  // last step all share the factor 4 and are stretched from there.
  constexpr float kAlmost = 1.01f;
  const float factor = wanted / m_pixelsPerUnit;
  for (const float step : {0.25f, 0.5f, 1.0f, 1.5f, 2.0f, 3.0f}) {
    if (factor <= step * kAlmost) return step * m_pixelsPerUnit;
  }
  return 4 * m_pixelsPerUnit;
}

void Painter::Draw(const Artwork& picture, const Rect& where, const Look& look) {
  const float alpha = m_alpha * static_cast<float>(look.Tint.A) / 255;
  const Vec2 size = where.Size();
  // The longer axis decides, so that a node scaled unevenly is sharp in both directions.
  const float wanted = std::max(m_toPixels.XAxis.Length(), m_toPixels.YAxis.Length());
  if (alpha <= 0 || size.X <= 0 || size.Y <= 0 || wanted <= 0) return;
  const Rect onScreen = m_toPixels.Bounds(where);
  const Rect all = m_worldToPixels.Bounds(m_screen);
  // Left out before a texture is asked for, so nothing is made for what lies off the screen.
  if (onScreen.Max.X < all.Min.X || onScreen.Min.X > all.Max.X || onScreen.Max.Y < all.Min.Y ||
      onScreen.Min.Y > all.Max.Y) {
    return;
  }
  const float scale = TextureScale(wanted);
  const bool isTurned = m_toPixels.XAxis.Y != 0;
  // One texture pixel is 1 / scale units: at a scale of 2, the rectangle of a turned node grows by
  // 0.5 on each side.
  const Vec2 border = isTurned ? Vec2{1 / scale, 1 / scale} : Vec2{};
  Copy(m_textures.Get(picture, size, scale, look, isTurned), m_toPixels, {where.Min - border, where.Max + border},
       alpha);
}

void Painter::Copy(const Texture& texture, const Affine& toPixels, const Rect& where, float alpha) {
  if (!texture.Data) return;
  const Vec2 right = toPixels.XAxis;
  // The rows of a texture run downwards but the node's Y axis upwards, so an unturned node gets a
  // down with positive Y.
  const Vec2 down = -toPixels.YAxis;
  const Vec2 center = toPixels(where.Center());
  const Vec2 size = where.Size() * Vec2{right.Length(), down.Length()};
  const auto shade = static_cast<std::uint8_t>(std::lround(std::clamp(alpha, 0.0f, 1.0f) * 255));
  const bool isUpright = right.Y == 0 && down.X == 0 && right.X > 0 && down.Y > 0;
  SDL_SetTextureAlphaMod(texture.Data, shade);
  // Plain copying is right only where every pixel of the target is covered in full; a turned
  // texture needs blending along its slanted edges.
  SDL_SetTextureBlendMode(texture.Data,
                          texture.IsOpaque && shade == 255 && isUpright ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
  if (isUpright) {
    // Within a pixel of the texture's own size it is copied one to one, because stretching by a
    // fraction would blur it: a width of 100.4 with a texture of 101 is drawn 101 wide.
    const bool isExact = std::abs(size.X - static_cast<float>(texture.Width)) < 1 &&
                         std::abs(size.Y - static_cast<float>(texture.Height)) < 1;
    const SDL_Rect target{static_cast<int>(std::lround(center.X - size.X / 2)),
                          static_cast<int>(std::lround(center.Y - size.Y / 2)),
                          isExact ? texture.Width : std::max(1, static_cast<int>(std::lround(size.X))),
                          isExact ? texture.Height : std::max(1, static_cast<int>(std::lround(size.Y)))};
    SDL_RenderCopy(m_renderer, texture.Data, nullptr, &target);
    return;
  }
  // A negative determinant means that the node is mirrored. With right (-1,0) and down (0,1) it is
  // -1: the texture is flipped vertically and turned by 180 degrees, which together swaps left and
  // right.
  const bool isMirrored = right.X * down.Y - right.Y * down.X < 0;
  const SDL_FRect target{center.X - size.X / 2, center.Y - size.Y / 2, size.X, size.Y};
  SDL_RenderCopyExF(m_renderer, texture.Data, nullptr, &target, Degrees(right), nullptr,
                    isMirrored ? SDL_FLIP_VERTICAL : SDL_FLIP_NONE);
}

void Painter::Fill(const Rect& where, Color color) {
  // SDL fills only upright rectangles, so a turned one is drawn as a tinted picture, and a picture
  // named "white" has to exist.
  if (m_toPixels.XAxis.Y != 0) return Draw(*FindPicture("white"), where, {color});
  const Rect pixels = m_toPixels.Bounds(where);
  const auto alpha =
      static_cast<std::uint8_t>(std::lround(static_cast<float>(color.A) * std::clamp(m_alpha, 0.0f, 1.0f)));
  if (alpha == 0) return;
  const int left = static_cast<int>(std::lround(pixels.Min.X));
  const int top = static_cast<int>(std::lround(pixels.Min.Y));
  // The edges are rounded, not the size, so that neighbours meet: 0 to 10.4 and 10.4 to 20.8
  // become 0 to 10 and 10 to 21.
  const SDL_Rect area{left, top, static_cast<int>(std::lround(pixels.Max.X)) - left,
                      static_cast<int>(std::lround(pixels.Max.Y)) - top};
  SDL_SetRenderDrawBlendMode(m_renderer, alpha == 255 ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
  SDL_SetRenderDrawColor(m_renderer, color.R, color.G, color.B, alpha);
  SDL_RenderFillRect(m_renderer, &area);
}

void Painter::Draw(const TextLayout& text, Vec2 corner, float scale, std::uint8_t alpha) {
  // Scaled as a whole, so that the same texture serves whatever room there is.
  const Affine before = m_toPixels;
  m_toPixels = before * Affine{{scale, 0}, {0, scale}, corner};
  const Vec2 size = text.NaturalSize();
  // The corner is the upper left one inside the margin. With a margin of 2 and a size of 100 by
  // 20, the rectangle runs from -2 to 98 and from -18 to 2.
  Draw(text, Rect{{-text.Margin(), text.Margin() - size.Y}, {size.X - text.Margin(), text.Margin()}},
       {{255, 255, 255, alpha}});
  m_toPixels = before;
}

// Reads back what the renderer holds, so it belongs after the drawing that shall be seen in it and
// before the frame is presented.
Picture Painter::TakeBlurred() const {
  const Rect all = m_worldToPixels.Bounds(m_screen);
  const int width = static_cast<int>(std::lround(all.Size().X));
  const int height = static_cast<int>(std::lround(all.Size().Y));
  std::vector<std::uint32_t> pixels(static_cast<std::size_t>(width) * height);
  const SDL_Rect whole{0, 0, width, height};
  SDL_RenderReadPixels(m_renderer, &whole, SDL_PIXELFORMAT_ARGB8888, pixels.data(), width * 4);

  // Rounded up, so that a last strip narrower than a square gets its own column: a width of 1284
  // gives 161.
  const int columns = (width + kBlurShrink - 1) / kBlurShrink;
  const int rows = (height + kBlurShrink - 1) / kBlurShrink;
  CairoSurface small(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, columns, rows));
  auto* data = cairo_image_surface_get_data(small.get());
  const int stride = cairo_image_surface_get_stride(small.get());
  for (int y = 0; y < rows; ++y) {
    // The stride is in bytes and cairo may make it longer than the row, so rows are found by it
    // and not by the number of columns.
    auto* row = reinterpret_cast<std::uint32_t*>(data + std::ptrdiff_t{y} * stride);
    for (int x = 0; x < columns; ++x) {
      // Begins one square earlier and spans three: column 5 averages the pixels 32 to 55, with its
      // own 40 to 47 in the middle.
      row[x] = Average(pixels, width, height, (x - 1) * kBlurShrink, (y - 1) * kBlurShrink, 3 * kBlurShrink);
    }
  }
  // Cairo has to be told that the pixels were written without it.
  cairo_surface_mark_dirty(small.get());
  return std::make_shared<SmoothPicture>(std::move(small), m_screen.Size());
}

void Painter::DrawScreen(const Artwork& picture, Color tint) {
  const Look look{tint};
  // Uses the world's transform, not the item's, so the picture fills the screen wherever the item
  // lies; the alpha and clip of the last Begin() still hold.
  Copy(m_textures.Get(picture, m_screen.Size(), m_pixelsPerUnit, look), m_worldToPixels, m_screen,
       m_alpha * static_cast<float>(tint.A) / 255);
}

}  // namespace engine
