// Shows what the artists made, to look at while one works on it: a window in which a tap plays the next movement, or
// with --pictures DIR a sheet for each character's movements, one for each movement of all, the portraits, effects and
// backgrounds.
#include <CLI/CLI.hpp>
#include <algorithm>
#include <cstdio>
#include <exception>
#include <filesystem>
#include <string>
#include <vector>

#include "core/Folders.h"
#include "core/Mistakes.h"
#include "engine/FrameLoop.h"
#include "engine/Input.h"
#include "engine/Person.h"
#include "engine/Screen.h"
#include "engine/animation/Animator.h"
#include "engine/base/Resources.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "engine/controls/Label.h"
#include "engine/look/Binder.h"
#include "engine/look/Blueprint.h"

namespace {

using namespace engine;

// The order counts: taps walk through it and the cells of a character's sheet follow it. With five
// moments for each of the three blows and two for each of the other fourteen movements, such a
// sheet has 43 cells.
const std::vector<std::string> kStates = {"Attack", "Skill",     "MainSkill", "Idle",       "Move",      "Victory",
                                          "Death",  "Disappear", "Knockback", "Knockdown",  "StandUp",   "Freezing",
                                          "Stun",   "Sit",       "Beaten",    "Appearance", "SkillReady"};
// Each name is both a folder under CharacterSprites and the title of a sheet, so --only takes it
// as written here.
const std::vector<std::string> kPortraits = {"Profile", "Portrait", "Cutscene"};
const std::vector<std::string> kScenes = {"title",
                                          "bg_halvenor_square",
                                          "bg_halvenor_evening",
                                          "bg_halvenor_night",
                                          "bg_voziv_landing",
                                          "bg_voziv_evening",
                                          "bg_voziv_night",
                                          "bg_daruzed_market",
                                          "bg_daruzed_evening",
                                          "bg_daruzed_night",
                                          "bg_cellar",
                                          "bg_hunt",
                                          "bg_arena",
                                          "tower/all",
                                          "tower/halvenor",
                                          "tower/voziv",
                                          "tower/daruzed",
                                          "tower/outlaw",
                                          "chapter_01",
                                          "chapter_02",
                                          "chapter_03",
                                          "bounty/1",
                                          "bounty/2",
                                          "bounty/3",
                                          "event_bells",
                                          "event_pockets",
                                          "event_welcome",
                                          "attendance_week",
                                          "attendance_welcome"};

// The names of all blueprints in one folder of the content.
std::vector<std::string> NamesIn(const std::string& folder) {
  // A directory is listed in no fixed order, so the names are sorted to keep each cell in the same
  // place from run to run. A missing folder throws, which main catches.
  std::vector<std::string> names;
  for (const auto& file : std::filesystem::directory_iterator(Resources::Folder() / folder)) {
    const std::string name = file.path().stem().string();
    if (file.path().extension() == ".xml" && name != "styles") names.push_back(name);
  }
  std::sort(names.begin(), names.end());
  return names;
}
// Blueprints whose names begin with a capital letter are only parts of characters.
std::vector<std::string> Characters() {
  auto names = NamesIn("characters");
  // The cast is needed because isupper is undefined for negative values, which a plain char can
  // have.
  std::erase_if(names, [](const std::string& name) { return std::isupper(static_cast<unsigned char>(name.front())); });
  return names;
}

// The moments of a movement that its sheet shows, in seconds. A blow fills a row, from its beginning to its end.
std::vector<float> MomentsOf(std::string_view state) {
  const bool isBlow = state == "Attack" || state == "Skill" || state == "MainSkill";
  return isBlow ? std::vector<float>{0.2f, 0.38f, 0.46f, 0.54f, 0.7f} : std::vector<float>{0.4f, 0.8f};
}

// One cell of a sheet: a stage with a figure, an effect or a picture on it, and a label below its
// control. Each cell is filled once by one of the Show methods; Freeze comes after ShowFigure,
// which sets the animator it works on.
class ArtCell : public Component {
 public:
  void Bind(Binder& b) override { b("m_stage", m_stage)("m_name", m_name); }

  void ShowFigure(const std::string& blueprint, const std::string& state, float scale) {
    m_name->SetText(blueprint + ' ' + state);
    Node& figure = AnyBlueprint::Load(blueprint).Build(*m_stage);
    figure.SetScale(figure.Scale() * scale);
    m_animator = figure.Get<Animator>().Get();
    if (m_animator && !state.empty()) m_animator->Play(state);
    // The button sits on the cell's own node, beside this component, so the handler can hold a
    // plain pointer to it.
    GetNode().Get<Button>()->OnClick = [this] { PlayNext(); };
  }
  // Starts the current movement again at the given moment and then stops its time, so that the
  // picture does not depend on how long the sheet takes to fill. A figure without an animator is
  // left as it is.
  void Freeze(float moment) {
    if (!m_animator) return;
    m_animator->Play(m_animator->Current(), moment);
    m_animator->SetSpeed(0);
  }
  // Shows the effect on a character, as a battle does.
  void ShowEffect(const std::string& effect) {
    // Only the character is frozen. The effect built afterwards runs on, which lets the waiting
    // time of the sheet choose the moment that is seen.
    ShowFigure("hushling", "Freezing", 0.7f);
    Freeze(1);
    AnyBlueprint::Load(effect).Build(m_stage->AddChild("place")).Parent()->SetScale(0.7f);
    m_stage->Find("place")->SetOffset({0, 28});
    // Replaces the label that ShowFigure has set to the character and its movement.
    m_name->SetText(effect);
  }
  void ShowPicture(const std::string& name) {
    // Without a slash the search gives npos, and adding 1 wraps to 0, so the whole name stays:
    // "tower/all" becomes "all", "title" stays "title".
    m_name->SetText(name.substr(name.find_last_of('/') + 1));
    auto& image = m_stage->AddChild("picture").Add<Image>();
    image.SetPicture(name);
    const Vec2 natural = image.GetPicture()->NaturalSize();
    // The smaller ratio fits the picture into 140 by 170 and keeps its proportions. One of 280 by
    // 170 gets the factor 0.5 and becomes 140 by 85; a small one is enlarged.
    image.GetNode().SetSize(natural * std::min(140 / natural.X, 170 / natural.Y));
    image.GetNode().SetOffset({0, 85});
  }

 private:
  void PlayNext() {
    if (!m_animator) return;
    const auto now = std::find(kStates.begin(), kStates.end(), m_animator->Current());
    // After the last movement, or one that is not in the list, it starts over with the first.
    const std::string& next = now == kStates.end() || now + 1 == kStates.end() ? kStates.front() : *(now + 1);
    m_animator->Play(next);
    m_name->SetText(next);
  }

  Weak<Node> m_stage;
  Weak<Label> m_name;
  Weak<Animator> m_animator;
};
const RegisterClass<ArtCell> kCell;

// A titled page of cells, used again for one sheet after the other: Begin empties it, then Add
// puts in copies of the cell template. A cell from before Begin must not be used after it.
class ArtSheet : public Component {
 public:
  void Bind(Binder& b) override { b("m_title", m_title)("m_cells", m_cells)("m_cellTemplate", m_cellTemplate); }
  void Begin(const std::string& title) {
    m_title->SetText(title);
    m_cells->DestroyChildren();
  }
  ArtCell& Add() { return m_cellTemplate.Spawn(*m_cells); }

 private:
  Weak<Label> m_title;
  Weak<Node> m_cells;
  Blueprint<ArtCell> m_cellTemplate;
};
const RegisterClass<ArtSheet> kSheet;

// Needs the root of the frames, so both callers set up their screen or person first.
ArtSheet& OpenSheet() { return Blueprint<ArtSheet>::Load("ArtSheet").Spawn(Frames().Root()); }

// Writes the sheets one by one. TakeAll names each sheet and says how to fill it; Take decides
// whether it is wanted and makes the picture.
class Photographer {
 public:
  Photographer(const ScreenSetup& screen, std::string folder, std::string only)
      : m_person(screen), m_sheet(OpenSheet()), m_folder(std::move(folder)), m_only(std::move(only)) {}

  void TakeAll() {
    for (const std::string& who : Characters()) {
      Take(who, [&] {
        for (const std::string& state : kStates) {
          for (const float moment : MomentsOf(state)) {
            ArtCell& cell = m_sheet.Add();
            cell.ShowFigure(who, state, 0.8f);
            cell.Freeze(moment);
          }
        }
      });
    }
    for (const std::string& state : kStates) {
      Take("all-" + state, [&] {
        for (const std::string& who : Characters()) {
          ArtCell& cell = m_sheet.Add();
          cell.ShowFigure(who, state, 1);
          // The same moment for everybody, so that the characters can be compared within one
          // movement.
          cell.Freeze(0.45f);
        }
      });
    }
    for (const std::string& kind : kPortraits) {
      Take(kind, [&] {
        for (const std::string& who : Characters()) m_sheet.Add().ShowPicture("CharacterSprites/" + kind + '/' + who);
      });
    }
    Take("scenes", [&] {
      for (const std::string& scene : kScenes) m_sheet.Add().ShowPicture(scene);
    });
    for (const float seconds : {0.05f, 0.15f, 0.3f, 0.6f}) {
      Take(
          "effects-" + std::to_string(static_cast<int>(seconds * 100)),
          [&] {
            for (const std::string& effect : NamesIn("effects")) m_sheet.Add().ShowEffect(effect);
          },
          seconds);
    }
  }

 private:
  template <class Fill>
  void Take(const std::string& title, Fill fill, float wait = 0) {
    // The title is compared before the filling, so sheets that are not wanted build no cells.
    if (!m_only.empty() && title != m_only) return;
    m_sheet.Begin(title);
    fill();
    // The wait lets running effects reach their moment; it is 0 for the sheets of frozen figures
    // and still pictures. The shot comes last, once the filled sheet has had a frame.
    m_person.Wait(wait);
    m_person.NextFrame();
    m_person.Shot(m_folder + '/' + title + ".png");
  }

  // Members are initialised in this order, and OpenSheet needs what the person sets up, so
  // m_person must stay above m_sheet.
  Person m_person;
  ArtSheet& m_sheet;
  std::string m_folder;
  std::string m_only;
};

void OpenWindow(ScreenSetup screen) {
  screen.HasWindow = true;
  screen.Title = "The cast";
  Screen::Create().Open(screen);
  ArtSheet& sheet = OpenSheet();
  sheet.Begin("Tap for the next movement");
  for (const std::string& who : Characters()) sheet.Add().ShowFigure(who, "Idle", 1);
  // The connection is held in a variable until Run returns.
  const auto leave = Input::Create().OnBack.Connect([] { Screen::Instance()->Quit(); });
  Screen::Instance()->Run();
}

}  // namespace

// Returns 0 only when nothing was thrown and no mistake was collected.
int main(int count, char** arguments) {
  CLI::App options("Characters, portraits and effects");
  std::string folder;
  std::string only;
  ScreenSetup screen;
  options.add_option("--pictures", folder, "Write the sheets into this folder; no window is opened");
  options.add_option("--only", only, "Only the sheet of this name");
  options.add_option("--width", screen.Width);
  const auto* height = options.add_option("--height", screen.Height);
  CLI11_PARSE(options, count, arguments);
  // A height given by the user wins, and the window keeps the usual one.
  if (!folder.empty() && !*height) screen.Height = 2500;  // all effects fit on a sheet of this height
  // Stands before the checks, so that it is there for whatever they report.
  game::MistakeCollector mistakes;
  try {
    // The folders must be known before the names are listed and the sheet is loaded.
    AddBlueprintFolder(game::ProjectPath("src/tools/art_gallery/pages"));
    for (const char* art : {"characters", "effects"}) AddBlueprintFolder(Resources::Folder() / art);
    for (const std::string& name : BlueprintNames()) {
      // A mistake does not stop the run: the other blueprints are still checked and the sheets
      // still made, but the exit code becomes 1.
      if (const std::string errors = CheckBlueprint(name); !errors.empty()) game::ReportMistake(errors);
    }
    folder.empty() ? OpenWindow(screen) : Photographer(screen, folder, only).TakeAll();
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
  return mistakes.Take().empty() ? 0 : 1;
}
