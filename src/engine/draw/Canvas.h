#pragma once

#include <cstdint>
#include <vector>

#include "engine/Color.h"
#include "engine/Geometry.h"
#include "engine/draw/Texture.h"

namespace engine {

// The picture of the screen, drawn by the processor alone. It is the same with and without a window, and turning and
// stretching cost little more than plain copies. What is asked for is noted, and drawn when somebody looks: then a few
// processors draw, each its own rows. Rows that already show what is asked for are left as they are, so a screen on
// which nothing moves costs next to nothing.
class Canvas {
 public:
  Canvas(int width, int height);

  int Width() const { return m_width; }
  int Height() const { return m_height; }
  const std::uint32_t* Pixels();  // 0xFFRRGGBB, row after row
  Color ColorAt(int x, int y);    // black outside
  // Whether the pixels may have changed since this was last asked.
  bool TakeChange();

  void Clear();
  // Nothing is drawn outside of this area.
  void SetClip(const PixelArea& clip);
  void RemoveClip() { SetClip({0, 0, m_width, m_height}); }

  // The textures given to these functions must live until the pixels are asked for.
  void Fill(const PixelArea& area, Color color);
  // Copies the texture as it is, with its upper left corner there.
  void Copy(const Texture& texture, int left, int top, std::uint8_t alpha);
  // The map takes places in the texture, counted from its upper left corner, to those on the canvas.
  void Copy(const Texture& texture, const Affine& toCanvas, std::uint8_t alpha);

 private:
  struct Stroke {
    PixelArea Area;                            // the pixels that this stroke may change
    const engine::Texture* Texture = nullptr;  // none: the stroke is a plain colour
    std::uint32_t Color = 0;
    std::uint8_t Alpha = 255;
    bool IsTurned = false;
    Affine ToTexture;             // for a turned or stretched texture; for others only its place counts
    std::uint64_t TextureId = 0;  // a new texture may lie where a dropped one was

    bool operator==(const Stroke&) const = default;
  };
  // Some rows of the picture, drawn by one processor.
  struct Band {
    std::vector<Stroke> Strokes;  // what was asked for here since Clear()
    std::vector<Stroke> Drawn;    // what the pixels show; only for comparing, since its textures may be gone
  };
  static constexpr int kBandRows = 32;

  void Note(Stroke stroke);
  void Draw();
  void DrawRows(int top, int bottom, Band& band);
  void DrawRow(const Stroke& stroke, int y, std::uint32_t* row);
  void DrawTurnedRow(const Stroke& stroke, int y, std::uint32_t* row);
  std::uint32_t* Row(int y) { return m_pixels.data() + std::size_t{static_cast<unsigned>(y)} * m_width; }

  int m_width;
  int m_height;
  std::vector<std::uint32_t> m_pixels;
  std::vector<Band> m_bands;
  bool m_hasChanged = false;
  PixelArea m_clip;
};

}  // namespace engine
