/*
 * Measures the time from screen files on the disk to bound components on the tree. It writes
 * kScreens generated files into a temporary folder, starts the clock, adds the folder, and loads
 * and spawns each screen under one canvas node. The ids in the generated text have to match those
 * that BenchScreen binds.
 */
#include "tools/engine_bench/Loading.h"

#include <chrono>
#include <filesystem>
#include <fstream>
#include <string>

#include "engine/Binder.h"
#include "engine/FrameLoop.h"
#include "engine/Image.h"
#include "engine/Label.h"

namespace engine_bench {
namespace {

using namespace engine;

// The screen and its title are the 2, and a row has 6 nodes: the row, icon, name, button, button
// text and mark. That gives 198 / 6 = 33 rows and exactly 200 nodes.
constexpr int kRows = (kNodesOfAScreen - 2) / 6;

// A screen like those of the game: a list of rows with icon, texts and a button each, most of them fields of the class.
class BenchScreen : public Component {
 public:
  void Bind(Binder& b) override {
    // The lists take kRows elements each, matching the ids with [0] to [32] that WriteScreen
    // produces.
    b("m_title", m_title)("m_icons", m_icons, kRows)("m_names", m_names, kRows)("m_marks", m_marks, kRows)
        .On("OnClickRow", &BenchScreen::OnClickRow);
  }

 private:
  void OnClickRow(int row) { m_clicked = row; }

  Weak<Label> m_title;
  std::vector<Weak<Image>> m_icons;
  std::vector<Weak<Label>> m_names;
  std::vector<Weak<Node>> m_marks;
  int m_clicked = 0;
};
const RegisterClass<BenchScreen> kBenchScreen;

void WriteScreen(const std::filesystem::path& file) {
  std::ofstream out(file);
  out << "<screen class=\"BenchScreen\" fill=\"parent\" hidden=\"true\">\n  <text id=\"m_title\" pos=\"0 600\" "
         "size=\"700 60\" text=\"Title\"/>\n";
  for (int i = 0; i < kRows; ++i) {
    const std::string index = '[' + std::to_string(i) + ']';
    // Rows are 40 high and 40 apart, so they touch without overlapping; row 32 stands at -1280.
    out << "  <node anchor=\"top\" pos=\"0 " << -40 * i << "\" size=\"750 40\">\n"
        << "    <image id=\"m_icons" << index
        << "\" sprite=\"sword\" pos=\"-320 0\" size=\"36 36\" tint=\"#FFD040\"/>\n"
        << "    <text id=\"m_names" << index << "\" pos=\"-100 0\" size=\"300 36\" text=\"Row " << i << "\"/>\n"
        << "    <button click=\"OnClickRow " << i << "\" anchor=\"right\" pos=\"-10 0\" size=\"120 36\">\n"
        << "      <text fill=\"parent\" text=\"Take\"/>\n    </button>\n"
        << "    <node id=\"m_marks" << index << "\" hidden=\"true\" pos=\"300 0\" size=\"20\"/>\n  </node>\n";
  }
  out << "</screen>\n";
}

}  // namespace

double MillisecondsToLoadAllScreens() {
  const auto folder = std::filesystem::temp_directory_path() / "engine_bench_screens";
  std::filesystem::create_directories(folder);
  const auto name = [](int i) { return "BenchScreen" + std::to_string(i); };
  // The files are written before the clock starts, so producing them does not count.
  for (int i = 0; i < kScreens; ++i) WriteScreen(folder / (name(i) + ".xml"));

  Node& canvas = Frames().Root().AddChild("Canvas");
  const auto start = std::chrono::steady_clock::now();
  AddBlueprintFolder(folder);
  for (int i = 0; i < kScreens; ++i) Blueprint<BenchScreen>::Load(name(i)).Spawn(canvas);
  const std::chrono::duration<double, std::milli> spent = std::chrono::steady_clock::now() - start;
  // The time is already taken, so neither this nor removing the folder adds to it.
  canvas.Destroy();
  std::filesystem::remove_all(folder);
  return spent.count();
}

}  // namespace engine_bench
