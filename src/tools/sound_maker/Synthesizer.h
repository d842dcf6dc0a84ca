#pragma once

#include <string>
#include <vector>

namespace sounds {

constexpr int kRate = 44100;

// How one kind of note sounds. Times are in seconds, pitches in hertz.
struct Instrument {
  // "sine", "triangle", "reed" (rich and warm), "bell", "pluck" (a string) or "noise"
  std::string Wave = "sine";
  double Attack = 0.004;
  double Decay = 0.3;     // until about a third is left; 0: it lasts as long as the note
  double Release = 0.08;  // after the end of the note
  double Gain = 0.5;
  double Slide = 1;     // the pitch at its end, as a share of that at its beginning
  double Vibrato = 0;   // share of the pitch
  double Shine = 2;     // of a bell: how much metal; of a string: how bright
  double Ratio = 3;     // of a bell: its overtone
  double Low = 0;       // of a noise: what lies below is taken away
  double High = 20000;  // and what lies above
  double Pan = 0;       // -1 left, 1 right
};

struct Note {
  double At = 0;
  double Time = 0.1;
  double Pitch = 220;
  double Loudness = 1;
};

// A piece of sound for two ears. What reaches beyond the end of a loop is heard at its beginning, so that it has no
// seam.
class Canvas {
 public:
  Canvas(double seconds, bool loops);
  void Add(const Instrument& instrument, const Note& note);
  // The echo of a room: share of the sound, and how long it lasts.
  void AddRoom(double share, double seconds);
  // Makes it as loud as this (LUFS), and lets what is no loop end softly.
  void Finish(double loudness);
  void Write(const std::string& file) const;  // 16 bit WAV

 private:
  using Channel = std::vector<double>;
  double Loudness() const;
  Channel Echo(const Channel& dry, double seconds, int spread) const;
  void Put(std::size_t at, double sample, double pan);

  bool m_loops;
  Channel m_left;
  Channel m_right;
};

}  // namespace sounds
