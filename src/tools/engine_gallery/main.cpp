// Shows what the engine can do, a page for each facility: in a window, or as pictures with --pictures DIR.
#include <CLI/CLI.hpp>
#include <cstdio>
#include <exception>
#include <string>
#include <vector>

#include "core/Folders.h"
#include "engine/FrameLoop.h"
#include "engine/Input.h"
#include "engine/Person.h"
#include "engine/Screen.h"
#include "engine/controls/Label.h"
#include "engine/look/Binder.h"
#include "engine/look/Blueprint.h"

namespace {

using namespace engine;

// Each name serves as blueprint, title and picture file, and Use compares against some of them. A
// renamed page has to change in all these places.
const std::vector<std::string> kPages = {"Texts",      "Pictures", "Layouts", "Controls", "Lists",
                                         "Characters", "Popups",   "Effects", "Sorting",  "Sounds"};
constexpr const char* kLanguages[] = {"kr", "jp", "en", "tw", "id", "th", "vi"};

// The frame around the pages: it holds one page at a time under m_page and builds it anew whenever
// it is opened.
class GalleryFrame : public Component {
 public:
  void Bind(Binder& b) override {
    b("m_page", m_page)("m_title", m_title)("m_number", m_number).On("OnClickStep", &GalleryFrame::OnClickStep);
  }
  void OnCreate() override { Open(0); }
  void Open(std::size_t page) {
    m_current = page;
    // Removes the old page first, or the new one would be built beside it.
    m_page->DestroyChildren();
    AnyBlueprint::Load(kPages[page]).Build(*m_page);
    m_title->SetText(kPages[page]);
    m_number->SetText(std::to_string(page + 1) + " / " + std::to_string(kPages.size()));
  }

 private:
  // Adding the number of pages keeps a step back from falling below zero: from page 0, a step of
  // -1 gives 0 + 10 - 1 = 9, the last page. From page 9, a step of 1 gives 20 % 10 = 0.
  void OnClickStep(int step) { Open((m_current + kPages.size() + static_cast<std::size_t>(step)) % kPages.size()); }

  Weak<Node> m_page;
  Weak<Label> m_title;
  Weak<Label> m_number;
  std::size_t m_current = 0;
};
const RegisterClass<GalleryFrame> kFrame;

GalleryFrame& OpenFrame() { return Blueprint<GalleryFrame>::Load("GalleryFrame").Spawn(Frames().Root()); }

// A page as a visitor leaves it, where that shows more.
void Use(Person& person, const std::string& page) {
  if (page == "Popups") person.Tap("Open");
  if (page == "Sorting") person.Tap("Shield");
  if (page == "Effects") {
    for (const char* effect : {"Sparks", "Falling coins", "Damage", "Slash"}) person.Tap(effect);
  }
  if (page != "Controls") return;
  person.Tap("Press");
  // The field is tapped before anything is typed, so that the text goes to it.
  person.Tap("m_name");
  person.Type("Ara");
  person.Compose("하");
}

void TakePictures(const ScreenSetup& screen, const std::string& folder) {
  Person person(screen);
  GalleryFrame& frame = OpenFrame();
  for (std::size_t i = 0; i < kPages.size(); ++i) {
    frame.Open(i);
    // One pause lets the new page settle before it is used, and the one after Use lets the results
    // of the taps appear.
    person.Wait(0.25f);
    Use(person, kPages[i]);
    person.Wait(0.25f);
    person.Shot(folder + "/" + kPages[i] + ".png");
  }
  // Runs after the pictures of the pages, so those are still in the language the gallery started
  // with.
  for (const char* language : kLanguages) {
    SetTextLanguage(language);
    // Opened again after the change of language, so that its texts are built anew.
    frame.Open(0);
    person.NextFrame();
    person.Shot(folder + "/Texts-" + language + ".png");
  }
}

// Takes the setup by value, since it changes its own copy.
void OpenWindow(ScreenSetup screen) {
  screen.HasWindow = true;
  screen.Title = "Gallery";
  Screen::Create().Open(screen);
  OpenFrame();
  // The connection is kept in a local until Run returns.
  const auto leave = Input::Create().OnBack.Connect([] { Screen::Instance()->Quit(); });
  Screen::Instance()->Run();
}

}  // namespace

int main(int count, char** arguments) {
  CLI::App options("The engine's facilities, a page each");
  std::string folder;
  ScreenSetup screen;
  options.add_option("--pictures", folder, "Write a picture of each page into this folder; no window is opened");
  options.add_option("--width", screen.Width);
  options.add_option("--height", screen.Height);
  options.add_option("--safe-top", screen.SafeTop, "Pixels that a notch hides");
  CLI11_PARSE(options, count, arguments);
  try {
    // Must come before either way, as both begin by loading the frame's blueprint.
    AddBlueprintFolder(game::ProjectPath("src/tools/engine_gallery/pages"));
    folder.empty() ? OpenWindow(screen) : TakePictures(screen, folder);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
  return 0;
}
