/*
 * Plays a music file by decoding only as much as is asked for. Fill() lets DecodeMore() put pieces
 * into an SDL converter until that holds enough bytes in the wanted format, then takes them out. A
 * file that does not open gets no converter, and Fill() gives silence.
 */
#include "engine/MusicStream.h"

#include <SDL.h>

#include <algorithm>
#include <array>

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

namespace engine {
namespace {

// Decodes the next piece as signed 16-bit samples with the low byte first. Answers its size, which is 0 at the end of
// the file and negative where the file is damaged.
long Decode(OggVorbis_File& file, std::span<char> piece) {
  return ov_read(&file, piece.data(), static_cast<int>(piece.size()), 0, 2, 1, nullptr);
}

}  // namespace

void MusicStream::Closer::operator()(OggVorbis_File* file) const {
  // ov_clear() closes the file but does not free the struct, which Open() has allocated; owned
  // does that afterwards.
  const std::unique_ptr<OggVorbis_File> owned(file);
  ov_clear(file);
}

void MusicStream::Closer::operator()(SDL_AudioStream* converter) const { SDL_FreeAudioStream(converter); }

MusicStream::File MusicStream::Open(const std::filesystem::path& file) {
  auto opened = std::make_unique<OggVorbis_File>();
  // Only a file that has opened gets the Closer. After a failure the plain pointer frees the
  // struct alone.
  return ov_fopen(file.c_str(), opened.get()) == 0 ? File(opened.release()) : nullptr;
}

MusicStream::MusicStream(const std::filesystem::path& file, bool loops, int frequency, int outputs)
    : m_file(Open(file)), m_loops(loops) {
  if (!m_file) return;
  const vorbis_info& info = *ov_info(m_file.get(), -1);
  m_converter.reset(SDL_NewAudioStream(AUDIO_S16LSB, static_cast<Uint8>(info.channels), static_cast<int>(info.rate),
                                       AUDIO_S16SYS, static_cast<Uint8>(outputs), frequency));
}

std::optional<game::TimeSpan> MusicStream::LengthOf(const std::filesystem::path& file) {
  const File opened = Open(file);
  if (!opened) return std::nullopt;
  return game::TimeSpan{static_cast<std::int64_t>(ov_time_total(opened.get(), -1) * game::TimeSpan::kTicksPerSecond)};
}

void MusicStream::Fill(std::span<std::byte> samples) {
  // Comes first, so whatever the converter cannot fill at the end stays silent.
  std::ranges::fill(samples, std::byte{0});
  if (!m_converter) return;
  const int wanted = static_cast<int>(samples.size());
  while (SDL_AudioStreamAvailable(m_converter.get()) < wanted && DecodeMore()) {
  }
  SDL_AudioStreamGet(m_converter.get(), samples.data(), wanted);
}

bool MusicStream::DecodeMore() {
  std::array<char, 4096> piece{};
  long size = Decode(*m_file, piece);
  // Goes back to the start only once for each call, so a file without any samples ends here and
  // does not loop for ever.
  if (size == 0 && m_loops && ov_pcm_seek(m_file.get(), 0) == 0) size = Decode(*m_file, piece);
  if (size > 0) return SDL_AudioStreamPut(m_converter.get(), piece.data(), static_cast<int>(size)) == 0;
  // The converter holds back some samples while it waits for more; this releases the last of them.
  SDL_AudioStreamFlush(m_converter.get());
  return false;
}

}  // namespace engine
