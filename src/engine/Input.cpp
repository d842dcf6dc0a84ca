#include "engine/Input.h"

#include <SDL.h>

#include <algorithm>
#include <utility>

#include "engine/FrameLoop.h"
#include "engine/Guard.h"
#include "engine/Screen.h"
#include "engine/SystemView.h"
#include "engine/controls/Deliberate.h"
#include "engine/controls/ScrollView.h"

namespace engine {
namespace {

bool IsBackKey(const SDL_KeyboardEvent& key) { return key.keysym.sym == SDLK_AC_BACK || key.keysym.sym == SDLK_ESCAPE; }

bool IsDeliberate(const Node& node) {
  const auto mark = node.GetInParents<Deliberate>();
  return mark && mark->NeedsRest;
}

bool IsInSystemView(Checked<Node> node) { return node && node->GetInParents<SystemView>(); }

}  // namespace

void Input::Poll() {
  m_wasReleased = false;
  m_backWasPressed = false;
  // The field that had the focus may be gone with its screen; a phone's keyboard would stay.
  if (!m_focus && SDL_IsTextInputActive()) SDL_StopTextInput();
  const auto read = [](SDL_Event& event, SDL_eventaction how) {
    return SDL_PeepEvents(&event, 1, how, SDL_FIRSTEVENT, SDL_LASTEVENT) > 0;
  };
  SDL_PumpEvents();
  SDL_Event event;
  SDL_Event next;
  // What a tap changes is there from the next frame on. When a long frame has gathered several taps, each gets its own.
  for (event.type = 0; event.type != SDL_MOUSEBUTTONUP && read(event, SDL_GETEVENT);) {
    // A mouse reports its way in many small steps. Only the last of them is used, since each one looks for the node
    // below.
    const bool isPassed = event.type == SDL_MOUSEMOTION && read(next, SDL_PEEKEVENT) && next.type == SDL_MOUSEMOTION;
    if (!isPassed) Take(event);
  }
  if (!SDL_HasEvent(SDL_MOUSEBUTTONDOWN)) m_handledUntil = Now();
  if (!m_backHeld && !m_backWasPressed) return;
  // While a view of the system lies in front, the back key belongs to it until the key is released.
  if (IsInSystemView(NodeAt({}))) {
    m_backHeld = false;
  } else {
    Guard(nullptr, [this] { OnBack(); });
  }
}

void Input::Take(const SDL_Event& event) {
  Screen& screen = *Screen::Instance();
  const auto place = [&screen](int x, int y) { return screen.ToWorld({static_cast<float>(x), static_cast<float>(y)}); };
  switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
      if (event.button.button != SDL_BUTTON_LEFT || m_held) return;
      m_position = place(event.button.x, event.button.y);
      // Beside the picture no loading layer covers what reaches there, such as the ground of a popup.
      if (Frames().Root().LocalRect().Contains(m_position)) Press();
      return;
    case SDL_MOUSEMOTION: return Move(place(event.motion.x, event.motion.y));
    case SDL_MOUSEBUTTONUP:
      if (event.button.button != SDL_BUTTON_LEFT || !m_held) return;
      Move(place(event.button.x, event.button.y));
      return Release();
    case SDL_MOUSEWHEEL: return Turn({event.wheel.preciseX, event.wheel.preciseY});
    case SDL_TEXTINPUT: return WithField([&](TextTarget& field) { field.OnText(event.text.text); });
    case SDL_TEXTEDITING: return WithField([&](TextTarget& field) { field.OnCompose(event.edit.text); });
    case SDL_TEXTEDITING_EXT:  // sent for letters that do not fit into SDL_TEXTEDITING
      WithField([&](TextTarget& field) { field.OnCompose(event.editExt.text); });
      return SDL_free(event.editExt.text);
    case SDL_KEYDOWN:
      if (!IsBackKey(event.key)) return TakeKey(event.key.keysym.sym, event.key.keysym.mod);
      if (!event.key.repeat) PressBack();
      return;
    case SDL_KEYUP:  // SDL also sends it for every key that is down when the window loses the focus
      if (IsBackKey(event.key)) m_backHeld = false;
      return;
    case SDL_RENDER_TARGETS_RESET: return screen.PresentAgain();
    case SDL_WINDOWEVENT:
      screen.PresentAgain();
      if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) {
        // Nobody tells a hidden window that the finger is up, and what it held down would go on for ever.
        m_clickTaker = nullptr;
        if (m_held) Release();
        screen.Pause(true);
      }
      if (event.window.event == SDL_WINDOWEVENT_RESTORED) screen.Pause(false);
      return;
    case SDL_QUIT: return screen.Quit();
    default: return;
  }
}

// A press of the back key that ends the typing does nothing else, however long the key is held.
void Input::PressBack() {
  if (m_focus) return ClearFocus();
  m_backHeld = true;
  m_backWasPressed = true;
}

void Input::TakeKey(int key, int modifiers) {
  if (!m_focus) {
    Guard(nullptr, [&] { OnKey(key); });
    return;
  }
  if (key == SDLK_v && (modifiers & KMOD_CTRL)) {
    return WithField([](TextTarget& field) { field.OnText(Clipboard()); });
  }
  constexpr std::pair<int, TextKey> kKeys[] = {
      {SDLK_BACKSPACE, TextKey::kBackspace}, {SDLK_DELETE, TextKey::kDelete}, {SDLK_LEFT, TextKey::kLeft},
      {SDLK_RIGHT, TextKey::kRight},         {SDLK_UP, TextKey::kUp},         {SDLK_DOWN, TextKey::kDown},
      {SDLK_HOME, TextKey::kHome},           {SDLK_END, TextKey::kEnd},       {SDLK_RETURN, TextKey::kEnter},
      {SDLK_KP_ENTER, TextKey::kEnter}};
  for (const auto& [code, meaning] : kKeys) {
    if (code == key) WithField([wanted = meaning](TextTarget& field) { field.OnKey(wanted); });
  }
}

// --- The finger

Wait Input::Rest(double pause) const {
  const double end = Now() + kNews;
  return Until([this, end, pause] { return Now() - m_lastTouch >= pause || Now() >= end; });
}

double Input::Now() { return Frames().RealTime(); }

// A tap in haste that cannot have been meant for what lies there now.
bool Input::IsMissed(const Weak<Component>& control) {
  // Neither a long frame nor a tap that had to wait may look like a rest. Shorter frames count whole, or a slow machine
  // would ask for a longer look.
  constexpr double kShortFrame = 0.12;
  const double time = std::min(Now(), m_handledUntil + kShortFrame);
  const double pause = time - std::exchange(m_lastTouch, Now());
  m_isHasty = pause < kHaste;
  // Where the last control still lies, the finger may mean its neighbour.
  const bool hasMadeWay = !m_tapped || !m_tapped->IsVisible();
  const bool isDeliberate = control && IsDeliberate(control->GetNode());
  // The taps of a thumb that taps on scatter, and a deliberate control may be dear. Whoever has tapped only once before
  // may mean the next step: a hero, and then his gear.
  constexpr float kReach = 50;
  constexpr float kScatter = 100;
  const float way = (m_position - m_tappedAt).Length();
  const bool isTappingOn = std::exchange(m_isInRow, m_isHasty && way < kScatter) || pause < kMenu;
  const bool isInPlace = m_isHasty && way < (isDeliberate && isTappingOn ? kScatter : kReach);
  // Where the ground still lies that was met in place of a control, the finger has fallen beside this one.
  const auto isBeside = [&] { return m_beganBeside && m_ground == NodeAt(m_tappedAt).Get(); };
  const auto isSpared = [&] { return !isBeside() && ((hasMadeWay && time < m_sparedUntil) || isDeliberate); };
  // A quick tap on no control in the same place, such as one on the loading layer, changes nothing.
  if (isInPlace && (!control || (control != m_tapped && isSpared()))) return true;
  m_tapped = control;
  // A quick tap on the ground may have been meant for the last control if that has made way, as for a popup.
  m_beganBeside = !control && (isBeside() || !m_isHasty || !hasMadeWay);
  m_ground = m_pressed;
  m_tappedAt = m_position;
  m_sparedUntil = Now() + kMenu;  // if the control makes way now, the second half of a double tap presses nothing
  return false;
}

Checked<Node> Input::NodeAt(Vec2 place) const { return Screen::Instance()->List().Hit(place); }

Weak<Component> Input::TakerOf(Touch touch, Node* from) const {
  for (Node* node = from; node; node = node->Parent().Get()) {
    for (const auto& component : node->Components()) {
      const auto* target = dynamic_cast<TouchTarget*>(component.get());
      if (target && target->Takes(touch)) return component.get();
    }
  }
  return nullptr;
}

void Input::Tell(const Weak<Component>& taker, Touch touch) {
  if (!taker) return;
  const TouchEvent event{m_position, m_start, m_pressed, m_under};
  Guard(&taker->GetNode(), [&] { dynamic_cast<TouchTarget&>(*taker).OnTouch(touch, event); });
}

void Input::Press() {
  m_held = true;
  m_dragging = false;
  m_start = m_position;
  m_pressed = m_under = NodeAt(m_position).Get();
  m_pressTaker = TakerOf(Touch::kPress, m_pressed.Get());
  m_clickTaker = TakerOf(Touch::kClick, m_pressed.Get());
  m_dragTaker = TakerOf(Touch::kDragBegin, m_pressed.Get());
  if (IsMissed(m_clickTaker ? m_clickTaker : m_pressTaker)) m_pressTaker = m_clickTaker = nullptr;
  const Weak<Component>& control = m_clickTaker ? m_clickTaker : m_pressTaker;
  m_selected = control ? &control->GetNode() : nullptr;
  if (m_focus && m_focus != m_clickTaker) ClearFocus();
  Tell(m_pressTaker, Touch::kPress);
}

void Input::Move(Vec2 position) {
  const bool hasMoved = std::exchange(m_position, position) != position;
  if (!m_held || !hasMoved) return;
  m_under = NodeAt(m_position).Get();
  // A finger that rolls sideways on a list that only goes up and down still taps.
  const auto* list = dynamic_cast<const ScrollView*>(m_dragTaker.Get());
  const Vec2 way = m_position - m_start;
  if (!m_dragging && (list ? list->Along(way) : way).Length() < kDragStart) return;
  if (!m_dragging) BeginDrag();
  Tell(m_dragTaker, Touch::kDrag);
}

// If something takes the drag, the touch is no click any more, so whatever was pressed lets go.
void Input::BeginDrag() {
  m_dragging = true;
  if (!m_dragTaker) return;
  Look();  // what a drag brings under the finger is wanted there
  m_clickTaker = nullptr;
  if (m_pressTaker != m_dragTaker) {
    Tell(m_pressTaker, Touch::kRelease);
    m_pressTaker = nullptr;
  }
  // A press that was spared as one of a row of quick taps counts after all, now that the finger drags.
  if (!m_pressTaker && TakerOf(Touch::kPress, m_pressed.Get()) == m_dragTaker) {
    m_pressTaker = m_dragTaker;
    Tell(m_pressTaker, Touch::kPress);
  }
  Tell(m_dragTaker, Touch::kDragBegin);
}

void Input::Release() {
  m_held = false;
  if (!WasDrag()) m_lastTouch = Now();
  m_wasReleased = true;
  m_under = NodeAt(m_position).Get();
  Tell(m_pressTaker, Touch::kRelease);
  if (m_clickTaker && TakerOf(Touch::kClick, m_under.Get()) == m_clickTaker) Tell(m_clickTaker, Touch::kClick);
  if (!m_dragging || !m_dragTaker) return;
  Tell(TakerOf(Touch::kDrop, m_under.Get()), Touch::kDrop);
  Tell(m_dragTaker, Touch::kDragEnd);
}

void Input::Turn(Vec2 steps) {
  const auto under = NodeAt(m_position);
  const auto view = under ? under->GetInParents<ScrollView>() : nullptr;
  if (view && !m_held) Guard(&view->GetNode(), [&] { view->Turn(steps); });
}

// --- The keyboard

template <class F>
void Input::WithField(F&& f) {
  if (!m_focus) return;
  if (!m_focus->IsVisible()) return ClearFocus();
  Guard(&m_focus->GetNode(), [&] { f(dynamic_cast<TextTarget&>(*m_focus)); });
}

void Input::SetFocus(Weak<Component> field, const Rect& place) {
  if (m_focus == field) return;
  ClearFocus();
  m_focus = std::move(field);
  const Vec2 corner = Screen::Instance()->ToPixel({place.Min.X, place.Max.Y});
  const Vec2 end = Screen::Instance()->ToPixel({place.Max.X, place.Min.Y});
  SDL_Rect area{static_cast<int>(corner.X), static_cast<int>(corner.Y), static_cast<int>(end.X - corner.X),
                static_cast<int>(end.Y - corner.Y)};
  // In a resized window an input method finds the field elsewhere; without a window this changes nothing.
  SDL_RenderLogicalToWindow(SDL_GetRenderer(SDL_GetKeyboardFocus()), corner.X, corner.Y, &area.x, &area.y);
  SDL_SetTextInputRect(&area);
  SDL_StartTextInput();
  WithField([](TextTarget& target) { target.OnFocus(true); });
}

void Input::ClearFocus() {
  if (!m_focus) return;
  SDL_StopTextInput();
  const Weak<Component> last = std::exchange(m_focus, nullptr);
  Guard(&last->GetNode(), [&] { dynamic_cast<TextTarget&>(*last).OnFocus(false); });
}

}  // namespace engine
