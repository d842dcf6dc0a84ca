#pragma once

#include <filesystem>
#include <memory>
#include <optional>
#include <span>

#include "core/DateTime.h"

struct OggVorbis_File;
struct _SDL_AudioStream;

namespace engine {

// Decodes an Ogg Vorbis file piece by piece while it plays. A minute of music that is decoded at once takes 10 MB, and
// SDL_mixer holds up all other sounds, and whoever starts one, for as long as it decodes.
class MusicStream {
 public:
  // Gives 16-bit samples at this frequency and for so many loudspeakers, whatever the file has.
  MusicStream(const std::filesystem::path& file, bool loops, int frequency, int outputs);

  // Empty when the file is no Ogg Vorbis.
  static std::optional<game::TimeSpan> LengthOf(const std::filesystem::path& file);

  // Writes the next samples. After the end of the music, and for a file that cannot be read, they are silence.
  void Fill(std::span<std::byte> samples);

 private:
  struct Closer {
    void operator()(OggVorbis_File* file) const;
    void operator()(_SDL_AudioStream* converter) const;
  };
  using File = std::unique_ptr<OggVorbis_File, Closer>;

  static File Open(const std::filesystem::path& file);
  bool DecodeMore();

  File m_file;
  std::unique_ptr<_SDL_AudioStream, Closer> m_converter;
  bool m_loops = false;
};

}  // namespace engine
