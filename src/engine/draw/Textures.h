#pragma once

#include <cstddef>
#include <cstdint>
#include <unordered_map>

#include "engine/Geometry.h"
#include "engine/draw/Artwork.h"
#include "engine/draw/Look.h"
#include "engine/draw/Texture.h"

namespace engine {

// The textures of what was painted, kept for the next frames until they take too much memory.
class Textures {
 public:
  static constexpr Rect kWhole{{0, 0}, {1, 1}};  // as the part of a picture: all of it

  Textures();
  // The artwork at this size in units, sharp at `scale` pixels a unit. With a border it has one clear pixel more on
  // each side, which gives soft edges to what is drawn turned. Of a background larger than the screen only the visible
  // part is painted, unless it moves.
  const Texture& Get(const Artwork& artwork, Vec2 size, float scale, const Look& look, bool border = false,
                     const Rect& seen = kWhole);
  // Call once a frame: drops the textures that were not shown for longest while all together are too large.
  void EndFrame();
  std::size_t Bytes() const { return m_bytes; }

 private:
  struct Key {
    std::uint64_t Artwork = 0;
    int Width = 0;
    int Height = 0;
    float Scale = 0;
    float Corner = 0;
    std::uint32_t Tint = 0;
    int Border = 0;
    bool IsWhole = true;
    bool operator==(const Key&) const = default;
  };
  struct KeyHash {
    std::size_t operator()(const Key& key) const;
  };
  struct Entry {
    Texture Made;
    std::int64_t LastShown = 0;
  };
  static constexpr std::size_t kMostBytes = 96u << 20;

  static Texture Make(const Artwork& artwork, Vec2 size, const Key& key, const Look& look, const Rect& seen);
  bool IsWholeNeeded(Key key, const Rect& seen);
  void Drop(const Key& key);

  std::unordered_map<Key, Entry, KeyHash> m_entries;
  std::size_t m_bytes = 0;
  std::int64_t m_frame = 0;
  std::uint64_t m_lastId = 0;
};

}  // namespace engine
