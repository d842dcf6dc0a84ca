#pragma once

#include "engine/Color.h"
#include "engine/Geometry.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Textures.h"

namespace engine {

class TextLayout;
struct DrawItem;

// How a component draws itself, from OnDraw(). Everything is given in the node's own space; its place on the screen,
// its alpha and the clipping of those above it are added here.
class Painter {
 public:
  Painter(Canvas& canvas, Textures& textures, float pixelsPerUnit);

  void Draw(const Artwork& picture, const Rect& where, const Look& look = {});
  void Fill(const Rect& where, Color color);
  // Draws the text with its upper left corner there, and so much larger or smaller than it was laid out.
  void Draw(const TextLayout& text, Vec2 corner, float scale = 1, std::uint8_t alpha = 255);

  // Takes a blurred copy of all that was drawn so far, as the ground of a popup.
  Picture TakeBlurred() const;
  // Draws a picture over the whole screen, wherever the node lies.
  void DrawScreen(const Artwork& picture, Color tint);

  // From now on, draws for this item.
  void Begin(const DrawItem& item);

 private:
  Rect SeenPart(const Rect& where) const;
  void Copy(const Texture& texture, const Affine& toPixels, const Rect& whole, float alpha);
  void CopyUpright(const Texture& texture, const Rect& pixels, std::uint8_t alpha);
  float TextureScale(float wanted, Vec2 size) const;

  Canvas& m_canvas;
  Textures& m_textures;
  Affine m_worldToPixels;
  Affine m_toPixels;
  Rect m_screen;
  float m_pixelsPerUnit;
  float m_alpha = 1;
  Rect m_clip;
  bool m_clipped = false;
};

}  // namespace engine
