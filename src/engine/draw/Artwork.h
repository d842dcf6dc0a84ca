#pragma once

#include <cstdint>

#include "engine/Geometry.h"

struct _cairo;

namespace engine {

// Something that can be painted at any size: a picture file, an icon, shapes, a text. Textures are made from it on
// first use, at about the size at which they are shown, so that they look sharp.
class Artwork {
 public:
  Artwork() : m_id(++s_lastId) {}
  Artwork(const Artwork&) = delete;
  Artwork& operator=(const Artwork&) = delete;
  virtual ~Artwork() = default;

  virtual Vec2 NaturalSize() const = 0;
  // The point that lies where the picture is put when it is part of a figure, such as the shoulder of an arm. It is a
  // share of the picture's size.
  virtual Vec2 Pivot() const { return {0.5f, 0.5f}; }
  // Fills the rectangle from (0, 0), its upper left corner, to size. Here y grows downwards.
  virtual void Paint(_cairo* target, Vec2 size) const = 0;
  // Whether several threads may paint this artwork at once. Texts and figures say no: they need Pango's fonts and
  // nodes, which belong to the main thread.
  virtual bool IsForAllThreads() const { return false; }

  // An id is never used again for another artwork, so textures can be kept by it.
  std::uint64_t Id() const { return m_id; }

 private:
  inline static std::uint64_t s_lastId = 0;
  std::uint64_t m_id;
};

}  // namespace engine
