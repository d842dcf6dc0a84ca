/*
 * Ties Cairo's C objects to C++ scopes and hands it the engine's colours and maps in its own form.
 * The owning pointers share one deleter, while CairoState borrows its context, which must outlive
 * it.
 */
#pragma once

#include <cairo.h>

#include <memory>

#include "engine/Color.h"
#include "engine/Geometry.h"

namespace engine {

// Each call gives up one reference, so a borrowed object needs its own reference before one of
// these pointers may hold it.
struct CairoDeleter {
  void operator()(cairo_t* context) const { cairo_destroy(context); }
  void operator()(cairo_surface_t* surface) const { cairo_surface_destroy(surface); }
  void operator()(cairo_pattern_t* pattern) const { cairo_pattern_destroy(pattern); }
};
using CairoContext = std::unique_ptr<cairo_t, CairoDeleter>;
using CairoSurface = std::unique_ptr<cairo_surface_t, CairoDeleter>;
using CairoPattern = std::unique_ptr<cairo_pattern_t, CairoDeleter>;

inline void SetSource(cairo_t* target, Color color) {
  // Cairo wants shares from 0 to 1, not multiplied by alpha: 51 becomes 0.2.
  cairo_set_source_rgba(target, color.R / 255.0, color.G / 255.0, color.B / 255.0, color.A / 255.0);
}

inline void AddStop(const CairoPattern& gradient, double place, Color color) {
  cairo_pattern_add_color_stop_rgba(gradient.get(), place, color.R / 255.0, color.G / 255.0, color.B / 255.0,
                                    color.A / 255.0);
}

inline void Transform(cairo_t* target, const Affine& map) {
  // The order is Cairo's: xx, yx, xy, yy, x0, y0.
  const cairo_matrix_t matrix{map.XAxis.X, map.XAxis.Y, map.YAxis.X, map.YAxis.Y, map.Origin.X, map.Origin.Y};
  cairo_transform(target, &matrix);
}

// Keeps what is set on a context (clip, scale, colour) to one block.
class CairoState {
 public:
  explicit CairoState(cairo_t* target) : m_target(target) { cairo_save(target); }
  // A copy would restore the context twice for one save.
  CairoState(const CairoState&) = delete;
  CairoState& operator=(const CairoState&) = delete;
  ~CairoState() { cairo_restore(m_target); }

 private:
  cairo_t* m_target;
};

// Adds a path around the rectangle. Radii that do not fit are cut down.
void RoundedBox(cairo_t* target, double x, double y, double width, double height, double radius);

}  // namespace engine
