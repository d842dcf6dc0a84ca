/*
 * Turns notes into stereo samples and saves them as a WAV file. For each note Add runs a Voice, a
 * waveform times an envelope, and Put mixes its samples into the two channels that all later steps
 * share. AddRoom then lays echoes over the mix, Finish scales it by its measured loudness and its
 * peak, and Write converts it. The order matters: notes added after AddRoom stay dry, and what
 * comes after Finish escapes the limit on peaks.
 */
#include "tools/sound_maker/Synthesizer.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <fstream>
#include <numbers>
#include <stdexcept>

namespace sounds {
namespace {

constexpr double kTurn = 2 * std::numbers::pi;

// The same on every machine, so that the same files come out.
class Hiss {
 public:
  double Next() {
    m_state = m_state * 1664525u + 1013904223u;
    return static_cast<double>(m_state >> 8) / (1 << 23) - 1;
  }

 private:
  std::uint32_t m_state = 12345;
};

// One voice of an instrument, sample after sample.
class Voice {
 public:
  Voice(const Instrument& instrument, const Note& note) : m_instrument(instrument), m_note(note) {
    if (instrument.Wave != "pluck") return;
    // Its own softening delays it by half a sample; what is left of a sample goes to the tuning, or high notes are off.
    const double period = std::max(4.0, kRate / note.Pitch) - 0.5;
    // Taking off 0.2 keeps the rest between 0.2 and 1.2, where the tuning factor stays well below
    // 1. For 440 Hz the period is 100.23 - 0.5 = 99.73, so the string has 99 places, the rest is
    // 0.73 and the factor 0.16. The floor of 4 above leaves at least 3 places, so Pluck never
    // divides by zero.
    m_string.resize(static_cast<std::size_t>(period - 0.2));
    const double rest = period - static_cast<double>(m_string.size());
    m_tuning = (1 - rest) / (1 + rest);
    double soft = 0;
    for (double& sample : m_string) sample = soft += (m_hiss.Next() - soft) * std::min(1.0, instrument.Shine * 0.25);
  }

  double Next(double time) {
    const double share = std::min(1.0, time / std::max(m_note.Time, 0.001));
    const double shaken = 1 + m_instrument.Vibrato * std::sin(kTurn * 5.5 * time) * std::min(1.0, time * 3);
    // The phase is summed up, not computed from the time, so a changing pitch makes no jump in the
    // wave. With a Slide of 0.5 the pitch is at 0.71 halfway through the note. Pluck and noise
    // don't read the phase, so Slide and Vibrato leave them alone.
    m_phase += m_note.Pitch * std::pow(m_instrument.Slide, share) * shaken / kRate;
    return Wave(time) * Envelope(time);
  }

 private:
  double Envelope(double time) const {
    const double rise = std::min(1.0, time / m_instrument.Attack);
    const double fall =
        m_instrument.Decay > 0 ? std::exp(-std::max(0.0, time - m_instrument.Attack) / m_instrument.Decay) : 1;
    const double end = time <= m_note.Time ? 1 : std::max(0.0, 1 - (time - m_note.Time) / m_instrument.Release);
    return rise * fall * end;
  }

  double Wave(double time) {
    const double angle = kTurn * m_phase;
    if (m_instrument.Wave == "noise") return Noise();
    if (m_instrument.Wave == "pluck") return Pluck();
    if (m_instrument.Wave == "bell") {
      // With a Decay of 0.3 the overtones are down to a third after 0.1 s, long before the tone
      // itself, so a bell starts bright and ends nearly as a sine. The floor of 0.05 keeps the
      // divisor above 0.
      const double metal = m_instrument.Shine * std::exp(-time / (0.35 * std::max(0.05, m_instrument.Decay)));
      return std::sin(angle + metal * std::sin(angle * m_instrument.Ratio));
    }
    if (m_instrument.Wave == "triangle") return std::sin(angle) - std::sin(3 * angle) / 9 + std::sin(5 * angle) / 25;
    if (m_instrument.Wave == "reed") {
      double sum = 0;
      for (int overtone = 1; overtone <= 7; ++overtone) sum += std::sin(overtone * angle) / std::pow(overtone, 1.5);
      return sum * 0.7;
    }
    return std::sin(angle);
  }

  // The string is a ring: each place is read, softened, tuned and written back, to be heard again
  // one round later. The mean of two neighbours takes away high tones first, and 0.4985 instead of
  // 0.5 costs even the low ones 0.3 percent a round.
  double Pluck() {
    const double sample = m_string[m_place];
    const double softened = 0.4985 * (sample + m_lastSample);
    // An all-pass filter: it delays by a part of a sample without changing the strength. It needs
    // the values of the call before, so they are replaced only afterwards.
    const double tuned = m_tuning * (softened - m_lastTuned) + m_lastSoftened;
    m_lastSample = sample;
    m_lastSoftened = softened;
    m_lastTuned = tuned;
    m_string[m_place] = tuned;
    m_place = (m_place + 1) % m_string.size();
    return sample * 1.6;
  }

  double Noise() {
    const auto pass = [](double frequency) { return 1 - std::exp(-kTurn * frequency / kRate); };
    const double sample = m_hiss.Next();
    m_soft += (sample - m_soft) * pass(std::min(m_instrument.High, kRate / 2.0));
    // m_deep follows what lies below Low, and the difference leaves the band up to High. With Low
    // at 0 the factor is 0, so nothing is taken away.
    m_deep += (m_soft - m_deep) * pass(m_instrument.Low);
    return m_soft - m_deep;
  }

  const Instrument& m_instrument;
  const Note& m_note;
  Hiss m_hiss;
  std::vector<double> m_string;
  std::size_t m_place = 0;
  double m_tuning = 0;
  double m_lastSample = 0;
  double m_lastSoftened = 0;
  double m_lastTuned = 0;
  double m_phase = 0;
  double m_soft = 0;
  double m_deep = 0;
};

// Hears as people do: high notes better than low ones (ITU-R BS.1770, for 44100 samples a second).
class Ear {
 public:
  double Hear(double sample) { return m_body.Pass(m_head.Pass(sample)); }

 private:
  struct Filter {
    double B0, B1, B2, A1, A2;
    double Z1 = 0, Z2 = 0;

    double Pass(double in) {
      const double out = B0 * in + Z1;
      Z1 = B1 * in - A1 * out + Z2;
      Z2 = B2 * in - A2 * out;
      return out;
    }
  };
  Filter m_head{1.53084123, -2.65097999, 1.16907908, -1.66365511, 0.71259543};
  Filter m_body{1, -2, 1, -1.98916967, 0.98919916};
};

// No sound has a higher peak, or many at once would clip.
constexpr double kLoudestSample = 0.4;

}  // namespace

Canvas::Canvas(double seconds, bool loops)
    : m_loops(loops), m_left(static_cast<std::size_t>(std::lround(seconds * kRate))), m_right(m_left.size()) {}

void Canvas::Put(std::size_t at, double sample, double pan) {
  if (at >= m_left.size()) {
    if (!m_loops) return;
    at %= m_left.size();
  }
  // The squares of the two factors add up to 1, so a sound keeps its power wherever it is placed:
  // in the middle each side gets 0.71.
  m_left[at] += sample * std::sqrt((1 - pan) / 2);
  m_right[at] += sample * std::sqrt((1 + pan) / 2);
}

void Canvas::Add(const Instrument& instrument, const Note& note) {
  Voice voice(instrument, note);
  const auto start = static_cast<std::size_t>(std::lround(note.At * kRate));
  const auto length = static_cast<std::size_t>((note.Time + instrument.Release) * kRate);
  for (std::size_t i = 0; i < length; ++i) {
    const double sample = voice.Next(static_cast<double>(i) / kRate);
    Put(start + i, sample * instrument.Gain * note.Loudness, instrument.Pan);
  }
}

// Echoes of unequal length that feed on themselves; a loop is walked twice, so that the end rings on in the beginning.
Canvas::Channel Canvas::Echo(const Channel& dry, double seconds, int spread) const {
  constexpr std::array<int, 4> kLengths{1557, 1617, 1491, 1422};
  Channel wet(dry.size());
  for (const int base : kLengths) {
    std::vector<double> line(static_cast<std::size_t>(base + spread));
    // After `seconds` an echo has gone round often enough to be left with a thousandth, 60 dB
    // less, whatever the length of its line. For 1.2 s and 1557 samples that is 34 rounds, each
    // keeping 0.82.
    const double kept = std::pow(0.001, static_cast<double>(line.size()) / (seconds * kRate));
    double soft = 0;
    std::size_t at = 0;
    for (int round = m_loops ? 0 : 1; round < 2; ++round) {
      for (std::size_t i = 0; i < dry.size(); ++i) {
        const double echo = line[at];
        soft += (echo - soft) * 0.6;
        line[at] = dry[i] + soft * kept;
        at = (at + 1) % line.size();
        if (round == 1) wet[i] += echo * 0.25;
      }
    }
  }
  return wet;
}

void Canvas::AddRoom(double share, double seconds) {
  if (share <= 0) return;
  const Channel left = Echo(m_left, seconds, 0);
  const Channel right = Echo(m_right, seconds, 23);
  for (std::size_t i = 0; i < m_left.size(); ++i) {
    m_left[i] += left[i] * share;
    m_right[i] += right[i] * share;
  }
}

// How loud the ear finds it, in LUFS: all of a loop, the loudest 0.4 s of anything else.
double Canvas::Loudness() const {
  std::vector<double> energy(m_left.size() + 1);  // up to here
  Ear left, right;
  for (std::size_t i = 0; i < m_left.size(); ++i) {
    energy[i + 1] = energy[i] + std::pow(left.Hear(m_left[i]), 2) + std::pow(right.Hear(m_right[i]), 2);
  }
  const std::size_t window = m_loops ? m_left.size() : kRate * 2 / 5;
  double loudest = 1e-9;
  // A piece shorter than the window gets a single pass but is still divided by the full window, so
  // 0.1 s of a sound counts about 6 dB quieter than 0.4 s of it.
  for (std::size_t end = std::min(window, m_left.size()); end <= m_left.size(); ++end) {
    loudest = std::max(loudest, energy[end] - energy[end - std::min(window, end)]);
  }
  return -0.691 + 10 * std::log10(loudest / static_cast<double>(window));
}

void Canvas::Finish(double loudness) {
  double peak = 1e-9;
  for (const Channel* channel : {&m_left, &m_right}) {
    for (const double sample : *channel) peak = std::max(peak, std::abs(sample));
  }
  // For a wish of -18 and a measured -24 the first gain is 2.0; with a peak of 0.3 the second is
  // 1.33 and wins, so a spiky sound ends up quieter than asked.
  const double gain = std::min(std::pow(10, (loudness - Loudness()) / 20), kLoudestSample / peak);
  const std::size_t size = m_left.size();
  const std::size_t fade = m_loops ? 0 : std::min(size, std::size_t{kRate / 30});
  for (std::size_t i = 0; i < size; ++i) {
    // In a loop the fade is 0 and the first case holds throughout, so nothing is divided by it.
    const double left = i + fade < size ? 1 : static_cast<double>(size - i) / static_cast<double>(fade);
    m_left[i] *= gain * left;
    m_right[i] *= gain * left;
  }
}

void Canvas::Write(const std::string& file) const {
  std::ofstream out(file, std::ios::binary);
  const auto number = [&out](std::uint32_t value, int bytes) {
    for (int i = 0; i < bytes; ++i) out.put(static_cast<char>(value >> (8 * i)));
  };
  const auto size = static_cast<std::uint32_t>(m_left.size() * 4);
  out << "RIFF", number(36 + size, 4), out << "WAVEfmt ", number(16, 4), number(1, 2), number(2, 2);
  number(kRate, 4), number(kRate * 4, 4), number(4, 2), number(16, 2), out << "data", number(size, 4);
  for (std::size_t i = 0; i < m_left.size(); ++i) {
    for (const double sample : {m_left[i], m_right[i]}) {
      // A negative number wraps when it becomes unsigned, and its low two bytes are the two's
      // complement that WAV wants: -1 becomes FF FF.
      number(static_cast<std::uint32_t>(std::lround(std::clamp(sample, -1.0, 1.0) * 32767)), 2);
    }
  }
  if (!out.flush()) throw std::runtime_error("cannot write " + file);
}

}  // namespace sounds
