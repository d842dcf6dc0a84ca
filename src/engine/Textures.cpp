/*
 * Paints artworks with Cairo into SDL textures and keeps them, so that the same picture in the
 * same size and look is painted only once. Get looks up a key and calls Make on a miss; Make
 * paints, lets Finish turn the pixels into what SDL expects, and uploads them. Get also stamps the
 * entry with the current frame, and EndFrame, called once a frame, uses these stamps to drop what
 * has gone longest unseen. The cache owns the textures, so callers should ask anew each frame.
 */
#include "engine/Textures.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/Cairo.h"

namespace engine {
namespace {

constexpr int kLargestSide = 4096;

std::size_t BytesOf(const Texture& texture) { return std::size_t{4} * texture.Width * texture.Height; }

// Cairo multiplies colours by their alpha; SDL's software drawing wants them as they are.
Color Plain(std::uint32_t pixel) {
  // Half of alpha is added to round to the nearest: a stored 64 at alpha 128 gives (64 * 255 + 64)
  // / 128 = 128.
  const std::uint32_t alpha = pixel >> 24;
  if (alpha == 0) return {0, 0, 0, 0};
  const auto part = [&](int shift) {
    return static_cast<std::uint8_t>(std::min(255u, (((pixel >> shift) & 255) * 255 + alpha / 2) / alpha));
  };
  return {part(16), part(8), part(0), static_cast<std::uint8_t>(alpha)};
}

Color Greyed(Color color) {
  // The weights add up to 256, so white stays exactly 255 after the shift.
  const auto light = static_cast<std::uint8_t>((color.R * 77 + color.G * 151 + color.B * 28) >> 8);
  return {light, light, light, color.A};
}

// The same layout as Cairo's ARGB32 and SDL's ARGB8888, so Finish can rewrite the pixels in place.
std::uint32_t Pack(Color color) {
  return std::uint32_t{color.A} << 24 | std::uint32_t{color.R} << 16 | std::uint32_t{color.G} << 8 | color.B;
}

// Answers whether nothing shines through.
bool Finish(cairo_surface_t* surface, const Look& look) {
  cairo_surface_flush(surface);
  const int width = cairo_image_surface_get_width(surface);
  const int height = cairo_image_surface_get_height(surface);
  const int stride = cairo_image_surface_get_stride(surface);
  const Color tint{look.Tint.R, look.Tint.G, look.Tint.B, 255};
  const bool tinted = tint != Color{};
  bool opaque = true;
  for (int y = 0; y < height; ++y) {
    // Rows are stepped by the stride, which Cairo may make longer than the width needs.
    auto* row = reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(surface) + std::ptrdiff_t{y} * stride);
    for (int x = 0; x < width; ++x) {
      Color color = Plain(row[x]);
      if (tinted) color = color * tint;
      if (look.Grey) color = Greyed(color);
      opaque = opaque && color.A == 255;
      row[x] = Pack(color);
    }
  }
  return opaque;
}

void Cut(cairo_t* target, Vec2 size, float corner) {
  const CairoState state(target);
  if (corner >= Look::kRound) {
    // In this scale the unit circle around (1, 1) touches all four sides, which makes an ellipse
    // of an oblong box. An angle of 7 is more than a full turn (about 6.28).
    cairo_scale(target, size.X / 2, size.Y / 2);
    cairo_arc(target, 1, 1, 1, 0, 7);
  } else {
    RoundedBox(target, 0, 0, size.X, size.Y, corner);
  }
}

}  // namespace

std::size_t Textures::KeyHash::operator()(const Key& key) const {
  std::size_t hash = key.Artwork;
  const auto mix = [&hash](std::size_t value) { hash = (hash ^ value) * 0x9E3779B97F4A7C15ull, hash ^= hash >> 29; };
  mix(static_cast<std::size_t>(key.Width) << 32 | static_cast<std::uint32_t>(key.Height));
  mix(std::size_t{key.Tint} << 16 ^ static_cast<std::size_t>(key.Border) ^ static_cast<std::size_t>(key.Scale * 256) ^
      static_cast<std::size_t>(key.Corner * 16) << 40);
  return hash;
}

Textures::~Textures() {
  // The renderer must still exist here, since SDL frees a renderer's textures along with it.
  for (const auto& [key, entry] : m_entries) SDL_DestroyTexture(entry.Made.Data);
}

Texture Textures::Get(const Artwork& artwork, Vec2 size, float scale, const Look& look, bool border) {
  const auto pixels = [scale](float length) {
    return std::clamp(static_cast<int>(std::lround(length * scale)), 1, kLargestSide);
  };
  // Whatever changes the pixels must be in the key. The tint's alpha is not used, so its byte
  // holds the grey flag instead. A changed drawing under the same Id would still get the old
  // texture.
  const Key key{artwork.Id(),   pixels(size.X),
                pixels(size.Y), scale,
                look.Corner,    Pack({look.Tint.R, look.Tint.G, look.Tint.B, static_cast<std::uint8_t>(look.Grey)}),
                border ? 1 : 0};
  auto& entry = m_entries[key];
  entry.LastShown = m_frame;
  // When Make failed, the entry has no data, and the next call tries again.
  if (!entry.Made.Data) {
    entry.Made = Make(artwork, size, key, look);
    m_bytes += BytesOf(entry.Made);
  }
  return entry.Made;
}

Texture Textures::Make(const Artwork& artwork, Vec2 size, const Key& key, const Look& look) const {
  const int width = key.Width + 2 * key.Border;
  const int height = key.Height + 2 * key.Border;
  const CairoSurface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height));
  {
    const CairoContext target(cairo_create(surface.get()));
    cairo_translate(target.get(), key.Border, key.Border);
    // Scaled by the rounded pixel size, not by key.Scale, so the drawing ends on whole pixels:
    // 10.3 units at scale 1 become 10 pixels, at a factor of 10 / 10.3.
    cairo_scale(target.get(), key.Width / std::max(size.X, 0.01f), key.Height / std::max(size.Y, 0.01f));
    if (look.Corner > 0) {
      Cut(target.get(), size, look.Corner);
      cairo_clip(target.get());
    }
    artwork.Paint(target.get(), size);
  }
  const bool opaque = Finish(surface.get(), look);
  SDL_Texture* texture =
      SDL_CreateTexture(m_renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, width, height);
  if (!texture) return {};
  SDL_UpdateTexture(texture, nullptr, cairo_image_surface_get_data(surface.get()),
                    cairo_image_surface_get_stride(surface.get()));
  SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
  return {texture, width, height, opaque};
}

void Textures::EndFrame() {
  ++m_frame;
  if (m_bytes <= kMostBytes) return;
  std::vector<std::pair<std::int64_t, Key>> oldest;
  for (const auto& [key, entry] : m_entries) {
    // Spares what the frame just ended has shown: after frame 7 the counter is 8, so a stamp of 7
    // stays and 6 may go. The total can therefore remain above the limit.
    if (entry.LastShown + 1 < m_frame) oldest.emplace_back(entry.LastShown, key);
  }
  std::sort(oldest.begin(), oldest.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
  for (const auto& [shown, key] : oldest) {
    // Going down to half leaves room, so that the next few new textures don't start another sweep.
    if (m_bytes <= kMostBytes / 2) return;
    const auto found = m_entries.find(key);
    SDL_DestroyTexture(found->second.Made.Data);
    m_bytes -= BytesOf(found->second.Made);
    m_entries.erase(found);
  }
}

}  // namespace engine
