// How long a full screen takes, drawn by the processor alone, and how long all screens of a scene take to load.
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/FrameLoop.h"
#include "engine/Screen.h"
#include "engine/controls/Image.h"
#include "engine/controls/Label.h"
#include "engine/draw/Pictures.h"
#include "engine/look/Binder.h"
#include "engine/look/Blueprint.h"

namespace {

using namespace engine;

constexpr int kPictures = 400;
constexpr int kTexts = 60;

// Adds a child to parent and returns it, so that the caller can put a control on it. Whatever
// Placement holds besides offset and size keeps its default.
Node& Place(Node& parent, Vec2 offset, Vec2 size) {
  Node& node = parent.AddChild("part");
  Placement place;
  place.Offset = offset;
  place.Size = size;
  node.SetPlace(place);
  return node;
}

void FillScreen(Node& root) {
  Place(root, {}, {750, 1334}).Add<Image>().SetPicture("backdrop");
  const Color tints[] = {{255, 90, 80, 255}, {90, 200, 255, 255}, {255, 220, 90, 255}, {140, 255, 140, 255}};
  const char* icons[] = {"sword", "shield", "heart", "star", "account"};
  for (int i = 0; i < kPictures; ++i) {
    // Twenty pictures make a row, 36 apart, and the rows are 62 apart. Picture 45 is in column 5
    // of row 2, at -340 + 180 = -160 and 620 - 124 = 496. With a size of 64 the neighbours
    // overlap, so many pixels are painted more than once.
    auto& image = Place(root, {-340.0f + i % 20 * 36, 620.0f - i / 20 * 62}, {64, 64}).Add<Image>();
    image.SetPicture(icons[i % 5]);
    // Five icons against four tints repeat after 20 pictures, so each row shows the same sequence.
    image.SetTint(tints[i % 4]);
  }
  for (int i = 0; i < kTexts; ++i) {
    // Four columns of 180 and 15 rows of 85; the last row stands at 600 - 14 * 85 = -590.
    auto& label = Place(root, {-250.0f + i % 4 * 180, 600.0f - i / 4 * 85}, {170, 40}).Add<Label>();
    label.SetText("Level " + std::to_string(i) + " <color=#FFD040>+12,345</color>");
  }
}

// Of all processors together, so that other work on the machine does not count.
template <class F>
double Milliseconds(F&& run) {
  // std::clock counts processor time used by the process, so time spent asleep or waiting hardly
  // shows.
  const std::clock_t start = std::clock();
  run();
  return static_cast<double>(std::clock() - start) * 1000 / CLOCKS_PER_SEC;
}

// Sorting and taking the middle keeps a few slow runs from moving the result, as they would move a
// mean. For an even count it is the upper of the two middle values: of 200 runs, times[100]. There
// must be at least one run, or there is no element to return.
template <class F>
double MedianMilliseconds(int runs, F&& run) {
  std::vector<double> times;
  for (int i = 0; i < runs; ++i) times.push_back(Milliseconds(run));
  std::sort(times.begin(), times.end());
  return times[times.size() / 2];
}

// Everything moves by a pixel, since nothing that stands still is drawn again.
void DrawFrame() {
  // The camera goes from 0 to 1 and back to 0, so the scene moves in each frame but never drifts
  // away.
  const float before = Screen::Instance()->Camera().X;
  Screen::Instance()->SetCamera({1 - before, 0});
  Frames().Step(1.0f / 60);
  Screen::Instance()->Draw();
}

// --- A scene: as many files as the game has screens, all built at once and hidden.

constexpr int kScreens = 120;
constexpr int kRows = 50;  // of four nodes each

// The same three ids occur in every row of a file, and each row is a component that binds its own.
// The scene has 120 * 50 = 6000 of them.
class BenchRow : public Component {
 public:
  void Bind(Binder& b) override {
    b("m_icon", m_icon)("m_name", m_name)("m_count", m_count).On("OnClick", &BenchRow::OnClick);
  }

 private:
  // It does nothing when clicked; it gives the click attribute of the written rows a handler to
  // bind.
  void OnClick() {}
  Weak<Image> m_icon;
  Weak<Label> m_name;
  Weak<Label> m_count;
};
const RegisterClass<BenchRow> kRow;

void WriteScreens(const std::filesystem::path& folder) {
  for (int screen = 0; screen < kScreens; ++screen) {
    std::ofstream out(folder / ("BenchScreen" + std::to_string(screen) + ".xml"));
    out << "<screen fill=\"parent\" hidden=\"true\">\n";
    for (int row = 0; row < kRows; ++row) {
      out << "  <button class=\"BenchRow\" sprite=\"panel\" anchor=\"top\" pos=\"0 " << -row * 90
          << "\" size=\"690 80\" click=\"OnClick\">\n"
             "    <image id=\"m_icon\" sprite=\"sword\" anchor=\"left\" pos=\"10 0\" size=\"60 60\"/>\n"
             "    <text id=\"m_name\" text=\"Hero\" font=\"26\" pos=\"-40 0\" size=\"400 40\"/>\n"
             "    <text id=\"m_count\" text=\"12\" font=\"22\" tint=\"#FFD040\" anchor=\"right\" size=\"90 40\"/>\n"
             "  </button>\n";
    }
    out << "</screen>\n";
  }
}

// Writing the files, adding the folder and reading the drawings happen outside the measured call,
// so the result covers loading and building the blueprints.
double LoadingMilliseconds() {
  std::string folder = (std::filesystem::temp_directory_path() / "engine_bench.XXXXXX").string();
  // mkdtemp replaces the six X in place and creates the folder, so the string must be writable and
  // holds the real path afterwards. Each run gets a folder of its own.
  if (!mkdtemp(folder.data())) throw std::runtime_error("cannot make a folder like " + folder);
  WriteScreens(folder);
  AddBlueprintFolder(folder);
  FindPicture("panel");  // the first one reads all drawings
  const double spent = Milliseconds([] {
    for (int i = 0; i < kScreens; ++i) AnyBlueprint::Load("BenchScreen" + std::to_string(i)).Build(Frames().Root());
  });
  std::filesystem::remove_all(folder);
  return spent;
}

}  // namespace

int main(int count, char** arguments) {
  Screen::Create().Open({});
  const double loading = LoadingMilliseconds();
  // Takes the loaded screens off the tree, so that the frames measured next do not carry their
  // nodes.
  Frames().Root().DestroyChildren();
  FillScreen(Frames().Root());
  // The result is dropped: these three frames take the costs of first use before the measured ones
  // begin.
  MedianMilliseconds(3, DrawFrame);
  if (count > 1) Screen::Instance()->SavePicture(arguments[1]);
  // A file has 4 * 50 + 1 = 201 nodes, the one being the screen itself, so 120 files make 24120.
  // The 200 measured frames run while the arguments are worked out, after the picture is saved.
  std::printf(
      "Loading and binding %d nodes from %d files: %.1f ms; a frame of %d tinted pictures, %d texts and a backdrop at "
      "750 x 1334: %.2f ms of processor time\n",
      kScreens * (4 * kRows + 1), kScreens, loading, kPictures, kTexts, MedianMilliseconds(200, DrawFrame));
}
