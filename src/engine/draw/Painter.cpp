#include "engine/draw/Painter.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <utility>

#include "engine/draw/Cairo.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/DrawThreads.h"
#include "engine/draw/DroppedTextures.h"
#include "engine/draw/TextLayout.h"

namespace engine {
namespace {

constexpr int kBlurShrink = 8;
constexpr float kMostPixels = 6e6f;
constexpr float kPanelSize = 300 * 500;  // in units

// The rectangle's edges rounded to whole pixels.
PixelArea Rounded(const Rect& rect) {
  return {static_cast<int>(std::lround(rect.Min.X)), static_cast<int>(std::lround(rect.Min.Y)),
          static_cast<int>(std::lround(rect.Max.X)), static_cast<int>(std::lround(rect.Max.Y))};
}

// A small picture that stays smooth when it is stretched.
class SmoothPicture : public Artwork {
 public:
  SmoothPicture(CairoSurface pixels, Vec2 size) : m_pixels(std::move(pixels)), m_size(size) {}
  ~SmoothPicture() override { DropTextures(*this); }
  Vec2 NaturalSize() const override { return m_size; }
  void Paint(cairo_t* target, Vec2 size) const override {
    cairo_scale(target, size.X / cairo_image_surface_get_width(m_pixels.get()),
                size.Y / cairo_image_surface_get_height(m_pixels.get()));
    cairo_set_source_surface(target, m_pixels.get(), 0, 0);
    cairo_pattern_set_filter(cairo_get_source(target), CAIRO_FILTER_BILINEAR);
    cairo_pattern_set_extend(cairo_get_source(target), CAIRO_EXTEND_PAD);
    cairo_paint(target);
  }
  bool IsForAllThreads() const override { return true; }

 private:
  CairoSurface m_pixels;
  Vec2 m_size;
};

// Where a part of a picture lies when the whole picture fills the rectangle. Parts are counted from the upper left
// corner.
Rect PlaceOf(const Rect& part, const Rect& where) {
  const Vec2 size = where.Size();
  return {{where.Min.X + size.X * part.Min.X, where.Max.Y - size.Y * part.Max.Y},
          {where.Min.X + size.X * part.Max.X, where.Max.Y - size.Y * part.Min.Y}};
}

// The average colour of a square of pixels. The square is wider than the step between two of them, so that neighbours
// share most of what they show.
std::uint32_t Average(const std::uint32_t* pixels, int width, int height, int left, int top, int side) {
  std::uint32_t sums[3] = {};
  std::uint32_t count = 0;
  for (int y = std::max(top, 0); y < std::min(top + side, height); y += 2) {
    for (int x = std::max(left, 0); x < std::min(left + side, width); x += 2) {
      const std::uint32_t pixel = pixels[static_cast<std::size_t>(y) * width + x];
      for (int part = 0; part < 3; ++part) sums[part] += (pixel >> (8 * part)) & 255;
      ++count;
    }
  }
  if (count == 0) return 0xFF000000;
  return 0xFF000000 | sums[2] / count << 16 | sums[1] / count << 8 | sums[0] / count;
}

}  // namespace

Painter::Painter(Canvas& canvas, Textures& textures, float pixelsPerUnit)
    : m_canvas(canvas), m_textures(textures), m_pixelsPerUnit(pixelsPerUnit) {
  const Vec2 middle{static_cast<float>(canvas.Width()) / 2, static_cast<float>(canvas.Height()) / 2};
  m_worldToPixels = {{pixelsPerUnit, 0}, {0, -pixelsPerUnit}, middle};
  m_screen = {middle * (-1 / pixelsPerUnit), middle * (1 / pixelsPerUnit)};
  canvas.RemoveClip();
}

void Painter::Begin(const DrawItem& item) {
  m_toPixels = m_worldToPixels * item.ToWorld;
  m_alpha = item.Alpha;
  if (item.Clip.has_value() == m_clipped && (!m_clipped || *item.Clip == m_clip)) return;
  m_clipped = item.Clip.has_value();
  m_clip = item.Clip.value_or(Rect{});
  if (m_clipped) {
    m_canvas.SetClip(Rounded(m_worldToPixels.Bounds(m_clip)));
  } else {
    m_canvas.RemoveClip();
  }
}

// While something grows or shrinks its texture is stretched, since painting a new one for every step would cost far
// more.
float Painter::TextureScale(float wanted, Vec2 size) const {
  // A panel that springs open grows a little too far; it may be less sharp for that moment.
  const float almost = size.X * size.Y > kPanelSize ? 1.1f : 1.01f;
  const float factor = wanted / m_pixelsPerUnit;
  for (const float step : {0.25f, 0.5f, 1.0f, 1.5f, 2.0f, 3.0f}) {
    if (factor <= step * almost) return step * m_pixelsPerUnit;
  }
  return 4 * m_pixelsPerUnit;
}

void Painter::Draw(const Artwork& picture, const Rect& where, const Look& look) {
  const float alpha = m_alpha * static_cast<float>(look.Tint.A) / 255;
  const Vec2 size = where.Size();
  const float wanted = std::max(m_toPixels.XAxis.Length(), m_toPixels.YAxis.Length());
  if (alpha <= 0 || size.X <= 0 || size.Y <= 0 || wanted <= 0) return;
  const Rect onScreen = m_toPixels.Bounds(where);
  const Rect all = m_worldToPixels.Bounds(m_screen);
  if (onScreen.Max.X < all.Min.X || onScreen.Min.X > all.Max.X || onScreen.Max.Y < all.Min.Y ||
      onScreen.Min.Y > all.Max.Y) {
    return;
  }
  float scale = TextureScale(wanted, size);
  // Only lights that fill the screen several times over are so large, and they are soft anyway.
  if (size.X * size.Y * scale * scale > kMostPixels) scale = std::min(scale, m_pixelsPerUnit);
  const bool isTurned = m_toPixels.XAxis.Y != 0;
  const Vec2 border = isTurned ? Vec2{1 / scale, 1 / scale} : Vec2{};
  const Rect seen = isTurned ? Textures::kWhole : SeenPart(where);
  Copy(m_textures.Get(picture, size, scale, look, isTurned, seen), m_toPixels, {where.Min - border, where.Max + border},
       alpha);
}

// The part of the rectangle that is on the screen.
Rect Painter::SeenPart(const Rect& where) const {
  const Rect screen = m_toPixels.Inverse().Bounds(m_worldToPixels.Bounds(m_screen));
  const Vec2 share{1 / where.Size().X, 1 / where.Size().Y};
  return Textures::kWhole.Intersection({Vec2{screen.Min.X - where.Min.X, where.Max.Y - screen.Max.Y} * share,
                                        Vec2{screen.Max.X - where.Min.X, where.Max.Y - screen.Min.Y} * share});
}

void Painter::Copy(const Texture& texture, const Affine& toPixels, const Rect& whole, float alpha) {
  if (texture.Width == 0) return;  // the texture is painted in one of the next frames
  const auto shade = static_cast<std::uint8_t>(std::lround(std::clamp(alpha, 0.0f, 1.0f) * 255));
  const Rect where = PlaceOf(texture.Part, whole);
  if (toPixels.XAxis.Y == 0 && toPixels.YAxis.X == 0 && toPixels.XAxis.X > 0 && toPixels.YAxis.Y < 0) {
    return CopyUpright(texture, toPixels.Bounds(where), shade);
  }
  // The size of one of the texture's pixels in the node's space.
  const Vec2 pixel = where.Size() * Vec2{1 / static_cast<float>(texture.Width), 1 / static_cast<float>(texture.Height)};
  m_canvas.Copy(texture, toPixels * Affine{{pixel.X, 0}, {0, -pixel.Y}, {where.Min.X, where.Max.Y}}, shade);
}

// Copies to whole pixels, so that texts and edges stay sharp.
void Painter::CopyUpright(const Texture& texture, const Rect& pixels, std::uint8_t alpha) {
  const auto width = static_cast<float>(texture.Width);
  const auto height = static_cast<float>(texture.Height);
  const Vec2 size = pixels.Size();
  const auto left = static_cast<int>(std::lround(pixels.Min.X));
  const auto top = static_cast<int>(std::lround(pixels.Min.Y));
  if (std::abs(size.X - width) < 1 && std::abs(size.Y - height) < 1) return m_canvas.Copy(texture, left, top, alpha);
  const Vec2 whole{std::max(1.0f, std::round(size.X)), std::max(1.0f, std::round(size.Y))};
  m_canvas.Copy(texture,
                {{whole.X / width, 0}, {0, whole.Y / height}, {static_cast<float>(left), static_cast<float>(top)}},
                alpha);
}

void Painter::Fill(const Rect& where, Color color) {
  if (m_toPixels.XAxis.Y != 0) return Draw(*FindPicture("white"), where, {color});
  color.A = static_cast<std::uint8_t>(std::lround(static_cast<float>(color.A) * std::clamp(m_alpha, 0.0f, 1.0f)));
  if (color.A > 0) m_canvas.Fill(Rounded(m_toPixels.Bounds(where)), color);
}

void Painter::Draw(const TextLayout& text, Vec2 corner, float scale, std::uint8_t alpha) {
  // The text is scaled as a whole, so that the same texture serves rooms of any size.
  const Affine before = m_toPixels;
  m_toPixels = before * Affine{{scale, 0}, {0, scale}, corner};
  const Vec2 size = text.NaturalSize();
  Draw(text, Rect{{-text.Margin(), text.Margin() - size.Y}, {size.X - text.Margin(), text.Margin()}},
       {{255, 255, 255, alpha}});
  m_toPixels = before;
}

Picture Painter::TakeBlurred() const {
  const int width = m_canvas.Width();
  const int height = m_canvas.Height();
  const int columns = (width + kBlurShrink - 1) / kBlurShrink;
  const int rows = (height + kBlurShrink - 1) / kBlurShrink;
  CairoSurface small(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, columns, rows));
  auto* data = cairo_image_surface_get_data(small.get());
  const int stride = cairo_image_surface_get_stride(small.get());
  const std::uint32_t* const pixels = m_canvas.Pixels();
  ShareRows(rows, rows / 4 + 1, [&](int top, int bottom) {
    for (int y = top; y < bottom; ++y) {
      auto* row = reinterpret_cast<std::uint32_t*>(data + std::ptrdiff_t{y} * stride);
      for (int x = 0; x < columns; ++x) {
        row[x] = Average(pixels, width, height, (x - 1) * kBlurShrink, (y - 1) * kBlurShrink, 3 * kBlurShrink);
      }
    }
  });
  cairo_surface_mark_dirty(small.get());
  return std::make_shared<SmoothPicture>(std::move(small), m_screen.Size());
}

void Painter::DrawScreen(const Artwork& picture, Color tint) {
  const Look look{tint};
  Copy(m_textures.Get(picture, m_screen.Size(), m_pixelsPerUnit, look), m_worldToPixels, m_screen,
       m_alpha * static_cast<float>(tint.A) / 255);
}

}  // namespace engine
