// Plays the scores in scores/ and writes each piece as a WAV file: all sounds of the game come from here.
//
//   <instrument name="harp" wave="pluck" decay="0.8"/>          see Instrument in Synthesizer.h
//   <sound name="coin" time="0.5" room="0.2">                     a piece; with loop="true" it has no seam
//     <play on="harp" at="0.1" notes="E6 G6" step="0.08"/>        notes one after the other, a step each
//   </sound>
//   <sound name="theme" beat="0.6" bars="8" loop="true">          in music times are beats, four a bar
//     <play on="harp" chords="D A Bm G" arpeggio="1 3 2 3"/>      a chord a bar, its tones one after the other
//   </sound>
//
// In notes "." holds the one before, "-" is silence, "C4+E4" sounds together, "x" has no pitch, "X" is a louder "x". In
// music, what is shorter than the piece is repeated.
#include <CLI/CLI.hpp>
#include <cmath>
#include <cstdio>
#include <exception>
#include <filesystem>
#include <list>
#include <map>
#include <pugixml.hpp>
#include <sstream>
#include <stdexcept>
#include <string>
#include <vector>

#include "core/Folders.h"
#include "engine/base/XmlFile.h"
#include "tools/sound_maker/Synthesizer.h"

namespace {

using sounds::Canvas;
using sounds::Instrument;
using sounds::Note;

constexpr int kBeatsPerBar = 4;

std::vector<std::string> Split(const std::string& text, char separator) {
  std::vector<std::string> words;
  std::istringstream in(text);
  for (std::string word; std::getline(in, word, separator);) {
    if (const auto begin = word.find_first_not_of(" \n"); begin != std::string::npos) {
      words.push_back(word.substr(begin, word.find_last_not_of(" \n") - begin + 1));
    }
  }
  return words;
}
std::vector<std::string> Words(std::string text) {
  // A score may wrap its notes over several lines, and Split trims breaks only at the ends of a
  // word: without this, two notes around a break would stay one word.
  for (char& letter : text) letter = letter == '\n' ? ' ' : letter;
  return Split(text, ' ');
}

// "F#5" as the number of its key, 69 for A4, and where the name ends.
int KeyOf(const std::string& name, std::size_t& end, int octave = 4) {
  constexpr int kSteps[] = {9, 11, 0, 2, 4, 5, 7};
  // Half tones above the C of the same octave, for the letters A to G. So A4 is 9 + 12 * 5 = 69
  // and F#5 is 5 + 1 + 12 * 6 = 78.
  if (name.empty() || name[0] < 'A' || name[0] > 'G') throw std::runtime_error("no note: " + name);
  int key = kSteps[name[0] - 'A'];
  end = 1;
  if (end < name.size() && (name[end] == '#' || name[end] == 'b')) key += name[end++] == '#' ? 1 : -1;
  if (end < name.size() && name[end] >= '0' && name[end] <= '9') octave = name[end++] - '0';
  return key + 12 * (octave + 1);
}
double Pitch(int key) { return 440 * std::pow(2, (key - 69) / 12.0); }

// "Bm", "A7", "Gmaj7", "Dsus": its tones from the root upwards.
std::vector<int> TonesOf(const std::string& chord, int octave) {
  static const std::map<std::string, std::vector<int>> kKinds{
      {"", {0, 4, 7}},         {"m", {0, 3, 7}},   {"7", {0, 4, 7, 10}},    {"m7", {0, 3, 7, 10}},
      {"maj7", {0, 4, 7, 11}}, {"sus", {0, 5, 7}}, {"add9", {0, 4, 7, 14}}, {"5", {0, 7}}};
  std::size_t end = 0;
  std::string root = chord;
  // In "A7" the digit names the kind of chord; left in, KeyOf would take it for the octave and a
  // plain major chord would remain. The next line does the same for "A5". Another digit in this
  // place is an octave: "C3" is C major in octave 3.
  if (const auto number = chord.find_first_of("7"); number == 1) root = chord.substr(0, 1);  // not an octave
  if (root.size() > 1 && root[1] == '5') root = root.substr(0, 1);
  const int key = KeyOf(root, end, octave);
  const auto kind = kKinds.find(chord.substr(end));
  if (kind == kKinds.end()) throw std::runtime_error("no chord: " + chord);
  std::vector<int> tones;
  for (const int step : kind->second) tones.push_back(key + step);
  return tones;
}

class Studio {
 public:
  void Read(const std::filesystem::path& file) {
    pugi::xml_document& score = m_scores.emplace_back();
    engine::ReadXml(file, score);
    for (const pugi::xml_node one : score.document_element().children("instrument")) {
      // Instruments of all files land in one map, so a piece can use those of another file, and a
      // name read again replaces the earlier one. Reading has to be finished before PlayAll.
      m_instruments[one.attribute("name").value()] = Describe(one, {});
    }
  }

  void PlayAll(const std::filesystem::path& folder, const std::string& only) const {
    for (const pugi::xml_document& score : m_scores) {
      for (const pugi::xml_node piece : score.document_element().children("sound")) {
        const std::string name = piece.attribute("name").value();
        if (!only.empty() && name != only) continue;
        // A name such as "sfx/coin" contains its folder, which has to exist before Write opens the
        // file.
        std::filesystem::create_directories((folder / name).parent_path());
        Play(piece).Write((folder / name).string() + ".wav");
      }
    }
  }

 private:
  static Instrument Describe(pugi::xml_node one, Instrument made) {
    made.Wave = one.attribute("wave").as_string(made.Wave.c_str());
    // The pointers lead into `made`, a copy, so the instrument it came from stays as it is. A
    // missing attribute gives back the value already there, so this serves both a new instrument,
    // which starts from the defaults, and a part that changes a few numbers.
    const std::pair<const char*, double*> numbers[] = {
        {"attack", &made.Attack}, {"decay", &made.Decay},     {"release", &made.Release}, {"gain", &made.Gain},
        {"slide", &made.Slide},   {"vibrato", &made.Vibrato}, {"shine", &made.Shine},     {"ratio", &made.Ratio},
        {"low", &made.Low},       {"high", &made.High},       {"pan", &made.Pan}};
    for (const auto& [name, number] : numbers) *number = one.attribute(name).as_double(*number);
    return made;
  }
  const Instrument& Find(const std::string& name) const {
    const auto found = m_instruments.find(name);
    if (found == m_instruments.end()) throw std::runtime_error("no instrument " + name);
    return found->second;
  }

  Canvas Play(pugi::xml_node piece) const {
    const double beat = piece.attribute("beat").as_double(1);
    // Eight bars with a beat of 0.6 are 32 beats or 19.2 s. Where no beat is given it is one
    // second, so the same sums work for effects.
    const double beats = piece.attribute("bars") ? piece.attribute("bars").as_double() * kBeatsPerBar
                                                 : piece.attribute("time").as_double(1);
    Canvas canvas(beats * beat, piece.attribute("loop").as_bool());
    for (const pugi::xml_node part : piece.children("play")) {
      // Whatever a part says of its own changes its instrument for itself.
      const Instrument instrument = Describe(part, Find(part.attribute("on").value()));
      // In a piece with bars this counts bars, so 2 means beat 8.
      const double from = part.attribute("from").as_double() * (piece.attribute("bars") ? kBeatsPerBar : 1);
      const double until = part.attribute("bars") ? from + part.attribute("bars").as_double() * kBeatsPerBar : beats;
      for (Note note : part.attribute("chords") ? Chords(part, from, until) : Melody(part, from, until)) {
        note.At *= beat;
        note.Time *= beat;
        canvas.Add(instrument, note);
      }
    }
    // The room comes first, so that its echoes count in the loudness and the peak that Finish
    // measures.
    canvas.AddRoom(piece.attribute("room").as_double(0.15), piece.attribute("hall").as_double(1.2));
    canvas.Finish(piece.attribute("loudness").as_double(-18));
    return canvas;
  }

  // Times are in beats until they are played.
  static std::vector<Note> Melody(pugi::xml_node part, double from, double until) {
    const double step = part.attribute("step").as_double(0.5);
    const double at = from + part.attribute("at").as_double();
    const auto words = Words(part.attribute("notes").as_string("x"));
    const bool repeats = part.parent().attribute("bars");
    std::vector<Note> notes;
    std::size_t together = 0;  // how many sounded last
    // When the words repeat, the loop ends only at `until`, so the step must be above 0. The index
    // counts holds and silences too, which is why each word takes one step.
    for (std::size_t i = 0; repeats || i < words.size(); ++i) {
      const double now = at + static_cast<double>(i) * step;
      // The margin catches rounding: a sum that should be exactly the end may come out a hair
      // below it and would add a note too many.
      if (now >= until - 0.001) break;
      const std::string& word = words[i % words.size()];
      if (word == ".") {
        // Lengthens all notes of the last sounding word, so "C4+E4 ." holds both. After "-" there
        // are none, and the hold stays silent.
        for (std::size_t k = notes.size() - together; k < notes.size(); ++k) notes[k].Time += step;
        continue;
      }
      together = 0;
      if (word == "-") continue;
      for (const std::string& name : Split(word, '+')) {
        std::size_t end = 0;
        const double loudness = word == "X" ? 1.4 : 1;
        const bool hasPitch = name != "x" && name != "X";
        notes.push_back(
            {now, part.attribute("length").as_double(step), hasPitch ? Pitch(KeyOf(name, end)) : 220, loudness});
        ++together;
      }
    }
    return notes;
  }

  static std::vector<Note> Chords(pugi::xml_node part, double from, double until) {
    const auto chords = Words(part.attribute("chords").value());
    const auto pattern = Words(part.attribute("arpeggio").as_string("*"));
    const int octave = part.attribute("octave").as_int(4);
    // The pattern fills one bar evenly: "1 3 2 3" has a step of one beat, while the default "*"
    // strikes the whole chord once for four beats.
    const double step = static_cast<double>(kBeatsPerBar) / static_cast<double>(pattern.size());
    const double length = part.attribute("length").as_double(step);
    std::vector<Note> notes;
    // Checked at the start of each bar, so a bar once begun is played to its end, even past
    // `until`.
    for (std::size_t bar = 0; from + static_cast<double>(bar * kBeatsPerBar) < until - 0.001; ++bar) {
      const auto tones = TonesOf(chords[bar % chords.size()], octave);
      for (std::size_t i = 0; i < pattern.size(); ++i) {
        const double now = from + static_cast<double>(bar * kBeatsPerBar) + static_cast<double>(i) * step;
        if (pattern[i] == "-") continue;
        if (pattern[i] == "*") {
          for (const int tone : tones) notes.push_back({now, length, Pitch(tone), 0.7});
          continue;
        }
        const auto place = static_cast<std::size_t>(std::stoi(pattern[i]) - 1);
        // A number beyond the chord climbs on an octave higher: with three tones, 4 gives place 3,
        // which is tone 0 plus 12 keys, the root an octave up.
        const int tone = tones[place % tones.size()] + 12 * static_cast<int>(place / tones.size());
        notes.push_back({now, length, Pitch(tone), i == 0 ? 1.15 : 0.9});
      }
    }
    return notes;
  }

  // A list adds a document without moving the ones already read.
  std::list<pugi::xml_document> m_scores;
  std::map<std::string, Instrument> m_instruments;
};

}  // namespace

int main(int count, char** arguments) {
  CLI::App options("Writes all sounds of the game as WAV files");
  std::string folder;
  std::string only;
  options.add_option("folder", folder)->required();
  options.add_option("--only", only, "Only this one: sfx/coin");
  // Returns from main at once for --help or arguments it can't read.
  CLI11_PARSE(options, count, arguments);
  try {
    Studio studio;
    // All scores are read even when one piece is wanted, since its instrument may stand in another
    // file. An error leaves the sounds already written in place.
    for (const char* score : {"effects", "skills", "music"}) {
      studio.Read(game::ProjectPath("src/tools/sound_maker/scores") / (std::string(score) + ".xml"));
    }
    studio.PlayAll(folder, only);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
  return 0;
}
