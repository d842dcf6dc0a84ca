/*
 * Plays the game as a user would: it finds nodes by path or by shown text, puts SDL events into
 * the queue and steps the frame loop itself. Game time is held and moves on only in NextFrame(),
 * which every gesture goes through, so a press or a slide takes frames of its own. Errors caught
 * elsewhere gather in m_errors, and the next frame throws the first of them as a PersonError. The
 * frame loop, input and screen are global and are torn down at both ends, so only one Person can
 * live at a time.
 */
#include "engine/Person.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <cstring>

#include "core/Clock.h"
#include "engine/FrameLoop.h"
#include "engine/Input.h"
#include "engine/base/Http.h"
#include "engine/controls/Label.h"
#include "engine/draw/RichText.h"

namespace engine {
namespace {

constexpr float kFrame = 1.0f / 60;
// How long a frame waits for a server that owes an answer. It is as long as a player's frame, so that the game's clock
// never runs ahead of the server and a slow machine only makes a test slower.
constexpr game::TimeSpan kPatience{game::TimeSpan::kTicksPerSecond / 60};

// Matches whole names only: "Top/Gold" fits "UIMain/Top/Gold", but "old" does not.
bool EndsWithPath(std::string_view path, std::string_view end) {
  return path.ends_with(end) && (path.size() == end.size() || path[path.size() - end.size() - 1] == '/');
}

// The first node, in the order of the tree, whose path ends like this.
Node* FindByPath(Node& node, std::string_view end) {
  // An inactive node hides all below it, so the search doesn't go down there.
  if (!node.IsAlive() || !node.IsActive()) return nullptr;
  // The name is compared first because it is cheap, while Path() has to build a string.
  if (end.ends_with(node.Name()) && EndsWithPath(node.Path(), end)) return &node;
  for (const auto& child : node.Children()) {
    if (Node* found = FindByPath(*child, end)) return found;
  }
  return nullptr;
}

bool ShowsText(const Node& node, std::string_view text) {
  const auto label = node.Get<Label>();
  // The text may be given as written, tags included, or as it is read without them. A plain label
  // is compared only as written.
  return label && (label->GetText() == text || (!label->Style().Plain && ReadTags(label->GetText()).Letters == text));
}

std::size_t LetterSize(std::string_view text) {
  // Counts the continuation bytes of UTF-8, those of the form 10xxxxxx. The result is at least 1,
  // so a loop over the letters always moves on; the text must not be empty.
  std::size_t size = 1;
  while (size < text.size() && (static_cast<unsigned char>(text[size]) & 0xC0) == 0x80) ++size;
  return size;
}

void PushKey(unsigned type, int key) {
  SDL_Event event{};
  event.type = type;
  event.key.keysym.sym = key;
  // Only queued: the caller has to step a frame before the game sees it.
  SDL_PushEvent(&event);
}

}  // namespace

Person::Person(const ScreenSetup& screen, game::DateTime now) {
  FrameLoop::Destroy();
  Input::Destroy();
  Screen::Destroy();
  // Set before the screen opens, so that errors during opening are gathered too.
  m_listenerBefore = SetCaughtListener([this](std::string_view what) { m_errors.emplace_back(what); });
  game::Clock::Hold(now);
  Screen::Create().Open(screen);
}

Person::~Person() {
  FrameLoop::Destroy();
  Input::Destroy();
  Screen::Destroy();
  game::Clock::Release();
  // Given back only after the teardown, whose errors still belong to this Person.
  SetCaughtListener(std::move(m_listenerBefore));
  if (m_errors.empty()) return;
  std::fprintf(stderr, "Caught at the end: %s\n", m_errors.front().c_str());
  // A destructor can't throw, and an error that no frame has reported must not pass unnoticed.
  std::abort();
}

// --- The eyes

Node* Person::Look(std::string_view what) const {
  // A path wins over a text. It needs only active nodes, while a text is looked for among the
  // items to be drawn.
  if (Node* node = FindByPath(Frames().Root(), what)) return node;
  // When two nodes show the same text, the one in front is meant.
  const DrawList list = Screen::Instance()->List();
  const auto found = std::find_if(list.Items().rbegin(), list.Items().rend(),
                                  [&](const DrawItem& item) { return ShowsText(*item.Of, what); });
  return found == list.Items().rend() ? nullptr : found->Of;
}

bool Person::Sees(std::string_view what) const { return Look(what) != nullptr; }

Node& Person::Find(std::string_view what) const {
  Node* node = Look(what);
  if (!node) throw PersonError("There is no " + std::string(what) + " on the screen");
  return *node;
}

Vec2 Person::Reach(std::string_view what) const {
  Node& node = Find(what);
  const DrawList list = Screen::Instance()->List();
  const auto& items = list.Items();
  const auto placeOf = [&](const Node& wanted) {
    return std::find_if(items.begin(), items.end(), [&](const DrawItem& item) { return item.Of == &wanted; });
  };
  const Vec2 half = Frames().Screen().Size * 0.5f;
  // The origin of the world is the middle of the screen, so the screen reaches from -half to half.
  Rect seen = node.WorldRect().Intersection({-half, half});
  const auto own = placeOf(node);
  // A node that draws nothing itself has no item and so no clip to apply.
  if (own != items.end() && own->Clip) seen = seen.Intersection(*own->Clip);
  if (seen.Size().X < 0 || seen.Size().Y < 0) throw PersonError(node.Path() + " is out of sight");
  const Vec2 place = seen.Center();
  const auto hit = Input::Create().NodeAt(place);
  // Something covers the node only if it is drawn later and is no relative: a label inside a
  // button, or the panel around it, may take the touch. For a node without an item, own is the end
  // of the list, and nothing counts as lying on it.
  const bool isCovered = hit && !hit->IsInside(node) && !node.IsInside(*hit) && placeOf(*hit) > own;
  if (isCovered) throw PersonError(hit->Path() + " lies on " + node.Path());
  return place;
}

void Person::Shot(const std::filesystem::path& file) {
  if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path());
  Screen::Instance()->SavePicture(file);
}

// --- Time

void Person::NextFrame() {
  // The clock and the answers of servers come before the step, so that the frame already works
  // with both.
  game::Clock::Advance({std::lround(static_cast<double>(kFrame) * game::TimeSpan::kTicksPerSecond)});
  PollHttp(kPatience);
  Frames().Step(kFrame);
  // The list is emptied as it is thrown, or the destructor would abort over errors already
  // reported.
  if (!m_errors.empty()) throw PersonError(std::exchange(m_errors, {}).front());
}

void Person::Wait(float seconds) {
  // Counts whole frames, so 0.5 seconds are 30 of them, however long they really take.
  for (long i = std::lround(seconds / kFrame); i > 0; --i) NextFrame();
}

void Person::WaitFor(const std::function<bool()>& condition, float seconds) {
  // The condition is tested before the first frame, so one that already holds costs no time.
  for (float waited = 0; !condition(); waited += kFrame) {
    if (waited > seconds) throw PersonError("Waited in vain");
    NextFrame();
  }
}

void Person::WaitFor(std::string_view what, float seconds) {
  try {
    WaitFor([&] { return Sees(what); }, seconds);
  } catch (const PersonError& error) {
    throw PersonError(std::string(error.what()) + " for " + std::string(what));
  }
}

// --- The finger

void Person::Push(unsigned type, Vec2 place) {
  // Remembered for Slide() and Release(), which go on from where the finger is.
  m_finger = place;
  const Vec2 pixel = Screen::Instance()->ToPixel(place);
  SDL_Event event{};
  event.type = type;
  const int x = static_cast<int>(std::lround(pixel.X));
  const int y = static_cast<int>(std::lround(pixel.Y));
  if (type == SDL_MOUSEMOTION) {
    event.motion.x = x;
    event.motion.y = y;
  } else {
    event.button.button = SDL_BUTTON_LEFT;
    event.button.x = x;
    event.button.y = y;
  }
  SDL_PushEvent(&event);
  NextFrame();
}

void Person::Press(Vec2 place) {
  Input::Create().Look();
  PressBlindly(place);
}

void Person::PressBlindly(Vec2 place) {
  // The pointer arrives a frame before the button goes down, as a real one would.
  Push(SDL_MOUSEMOTION, place);
  Push(SDL_MOUSEBUTTONDOWN, place);
}

void Person::Slide(Vec2 to, float seconds) {
  const Vec2 from = m_finger;
  // At least one step, so that even a slide of no duration arrives. The last step has the share 1
  // and ends at the target: 0.1 seconds make 6 steps.
  const long steps = std::max(1l, std::lround(seconds / kFrame));
  for (long i = 1; i <= steps; ++i) {
    Push(SDL_MOUSEMOTION, from + (to - from) * (static_cast<float>(i) / static_cast<float>(steps)));
  }
}

void Person::Release() { Push(SDL_MOUSEBUTTONUP, m_finger); }

void Person::TapAt(Vec2 place) {
  Press(place);
  Release();
}

void Person::TapBlindly(Vec2 place) {
  PressBlindly(place);
  Release();
}

void Person::Tap(std::string_view what) { TapAt(Reach(what)); }

void Person::Hold(std::string_view what, float seconds) {
  Press(Reach(what));
  Wait(seconds);
  Release();
}

void Person::Drag(Vec2 from, Vec2 to, float seconds) {
  Press(from);
  Slide(to, seconds);
  Release();
}

// Both places are measured before the finger goes down; what moves during the drag is not
// followed.
void Person::DragOnto(std::string_view what, std::string_view onto) { Drag(Reach(what), Reach(onto)); }

void Person::TurnWheel(Vec2 place, int steps) {
  // The wheel event is given no place, so the pointer has to be there already.
  Push(SDL_MOUSEMOTION, place);
  SDL_Event event{};
  event.type = SDL_MOUSEWHEEL;
  event.wheel.y = steps;
  event.wheel.preciseY = static_cast<float>(steps);
  SDL_PushEvent(&event);
  NextFrame();
}

// --- The keyboard

void Person::Type(std::string_view letters) {
  while (!letters.empty()) {
    const std::size_t size = LetterSize(letters);
    SDL_Event event{};
    event.type = SDL_TEXTINPUT;
    // The event was zeroed, so the copied letter is followed by its terminator.
    std::memcpy(event.text.text, letters.data(), size);
    SDL_PushEvent(&event);
    NextFrame();
    letters.remove_prefix(size);
  }
}

void Person::Compose(std::string_view letters) {
  SDL_Event event{};
  // One byte has to remain for the terminator. A longer text goes into the extended event, which
  // carries a pointer; the text is copied with SDL's allocator because whoever takes the event
  // frees it with SDL_free().
  if (letters.size() < sizeof event.edit.text) {
    event.type = SDL_TEXTEDITING;
    std::memcpy(event.edit.text, letters.data(), letters.size());
  } else {
    event.type = SDL_TEXTEDITING_EXT;
    event.editExt.text = SDL_strdup(std::string(letters).c_str());
  }
  SDL_PushEvent(&event);
  NextFrame();
}

void Person::PressKey(int key) {
  // Down and up fall into the same frame, unlike in HoldKey(), where frames pass between them.
  PushKey(SDL_KEYDOWN, key);
  PushKey(SDL_KEYUP, key);
  NextFrame();
}

void Person::HoldKey(int key, float seconds) {
  PushKey(SDL_KEYDOWN, key);
  Wait(seconds);
  PushKey(SDL_KEYUP, key);
  NextFrame();
}

// The key that SDL reports for the back button of Android.
void Person::Back() { PressKey(SDLK_AC_BACK); }

}  // namespace engine
