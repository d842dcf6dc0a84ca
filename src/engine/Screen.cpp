#include "engine/Screen.h"

#include <SDL.h>
#include <SDL_image.h>

#include <string_view>

#include "core/Clock.h"
#include "core/Error.h"
#include "engine/FrameLoop.h"
#include "engine/Guard.h"
#include "engine/Input.h"
#include "engine/base/Preferences.h"
#include "engine/controls/ScrollView.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Spreading.h"

namespace engine {
namespace {

constexpr Vec2 kDesign{750, 1334};

// The shape of the screen in design units. The whole design is always visible: a wider screen shows more at the sides,
// a higher one above and below.
ScreenShape ShapeOf(const ScreenSetup& setup) {
  const float width = static_cast<float>(setup.Width);
  const float height = static_cast<float>(setup.Height);
  const bool isWide = width / height > kDesign.X / kDesign.Y;
  const Vec2 size = isWide ? Vec2{kDesign.Y * width / height, kDesign.Y} : Vec2{kDesign.X, kDesign.X * height / width};
  const float unit = size.Y / height;
  const Vec2 half = size * 0.5f;
  return {size,
          {{-half.X, -half.Y + static_cast<float>(setup.SafeBottom) * unit},
           {half.X, half.Y - static_cast<float>(setup.SafeTop) * unit}}};
}

// The canvas's pixels for one unit in which the system places windows and fingers. A display of high density has more
// than one.
float DensityOf(const Canvas& canvas, Vec2 window) { return static_cast<float>(canvas.Height()) / window.Y; }

}  // namespace

Screen::Screen() = default;
Screen::~Screen() { Close(); }

void Screen::Close() {
  if (m_shown) SDL_DestroyTexture(m_shown);
  if (m_renderer) SDL_DestroyRenderer(m_renderer);
  if (m_window) SDL_DestroyWindow(m_window);
  m_shown = nullptr;
  m_renderer = nullptr;
  m_window = nullptr;
  SpreadPainting(false);
}

void Screen::Open(ScreenSetup setup) {
  Close();
  // A finger gives the same events as a mouse; both at once would count every tap twice.
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "1");
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");  // the click that brings the window to the front counts
  SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
  SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
  if (!setup.HasWindow) {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy");
    SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
  }
  if (SDL_InitSubSystem(SDL_INIT_VIDEO | SDL_INIT_EVENTS) != 0) throw game::DataError(SDL_GetError());
  if (setup.HasWindow) OpenWindow(setup);
  int width = setup.Width;
  int height = setup.Height;
  if (m_shown) SDL_QueryTexture(m_shown, nullptr, nullptr, &width, &height);
  m_canvas = std::make_unique<Canvas>(width, height);
  const ScreenShape shape = ShapeOf(setup);
  m_pixels = {static_cast<float>(setup.Width), static_cast<float>(setup.Height)};
  m_pixelsPerUnit = m_pixels.Y / shape.Size.Y;

  FrameLoop& frames = Frames();
  frames.SetScreen(shape);
  frames.Add(Phase::kInput, [] { Input::Create().Poll(); });
  frames.Add(Phase::kScroll, ScrollView::TellAll);
  SpreadPainting(m_window != nullptr);
  if (!m_window) return;
  frames.Add(Phase::kDraw, [this] {
    const bool isSeen = !(SDL_GetWindowFlags(m_window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN));
    if (isSeen) Draw();
  });
}

void Screen::OpenWindow(ScreenSetup& setup) {
  // Without a display SDL would draw where nobody sees it.
  if (SDL_GetCurrentVideoDriver() == std::string_view("offscreen") && !SDL_GetHint(SDL_HINT_VIDEODRIVER)) {
    throw game::DataError("There is no display to open a window on");
  }
  // A phone's screen is higher than most desktop displays, so the window is fitted to the display.
  SDL_Rect desk;
  if (SDL_GetDisplayUsableBounds(0, &desk) == 0 && setup.Height > desk.h) {
    setup.Width = setup.Width * desk.h / setup.Height;
    setup.Height = desk.h;
  }
  m_window = SDL_CreateWindow(setup.Title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, setup.Width,
                              setup.Height, SDL_WINDOW_HIDDEN | SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_RESIZABLE);
  if (m_window) m_renderer = SDL_CreateRenderer(m_window, -1, SDL_RENDERER_PRESENTVSYNC);
  int width = 0;
  int height = 0;
  if (m_renderer && SDL_GetRendererOutputSize(m_renderer, &width, &height) == 0) {
    m_shown = SDL_CreateTexture(m_renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STREAMING, width, height);
  }
  if (!m_shown) throw game::DataError(std::string("No window can be opened: ") + SDL_GetError());
  // In a window of another size the picture keeps its shape, and SDL counts the mouse's way in the first size.
  SDL_SetTextureScaleMode(m_shown, SDL_ScaleModeLinear);
  SDL_RenderSetLogicalSize(m_renderer, setup.Width, setup.Height);
  // Dark until the first frame, in place of what the display's memory held.
  SDL_ShowWindow(m_window);
  SDL_RenderClear(m_renderer);
  SDL_RenderPresent(m_renderer);
}

void Screen::Run() {
  m_lastFrame = game::Clock::Monotonic().Seconds();
  while (!m_quits) {
    WaitForNextFrame();
    const double now = game::Clock::Monotonic().Seconds();
    Frames().Step(static_cast<float>(now - std::exchange(m_lastFrame, now)));
  }
  Prefs().Flush();
}

void Screen::Pause(bool paused) {
  // A window is "restored" also when it is no longer maximised.
  if (std::exchange(m_isPaused, paused) == paused) return;
  Guard(nullptr, [&] { OnPause(paused); });
  if (paused) Prefs().Flush();
}

void Screen::KeepAwake(bool awake) { awake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); }

void Screen::WaitForNextFrame() {
  const double rest = m_lastFrame + 1.0 / m_frameRate - game::Clock::Monotonic().Seconds();
  if (rest > 0) SDL_Delay(static_cast<Uint32>(rest * 1000));
}

Vec2 Screen::ToWorld(Vec2 pixel) const {
  const Vec2 fromMiddle = (pixel - m_pixels * 0.5f) * (1 / m_pixelsPerUnit);
  return {fromMiddle.X, -fromMiddle.Y};
}

Vec2 Screen::ToPixel(Vec2 world) const { return Vec2{world.X, -world.Y} * m_pixelsPerUnit + m_pixels * 0.5f; }

DrawList Screen::List() const { return DrawList(Frames().Root(), m_camera); }

void Screen::Draw() {
  m_canvas->Clear();
  Painter painter(*m_canvas, m_textures, m_pixelsPerUnit * DensityOf(*m_canvas, m_pixels));
  const DrawList list = List();
  for (const DrawItem& item : list.Items()) {
    if (item.Alpha <= 0) continue;
    painter.Begin(item);
    for (const auto& component : item.Of->Components()) {
      Guard(item.Of, [&] { component->OnDraw(painter); });
    }
  }
  if (m_canvas->TakeChange()) m_mustPresent = true;
  m_textures.EndFrame();
  if (m_window && std::exchange(m_mustPresent, false)) Present();
}

void Screen::Present() {
  SDL_UpdateTexture(m_shown, nullptr, m_canvas->Pixels(), m_canvas->Width() * 4);
  SDL_RenderClear(m_renderer);
  SDL_RenderCopy(m_renderer, m_shown, nullptr, nullptr);
  SDL_RenderPresent(m_renderer);
}

void Screen::SavePicture(const std::filesystem::path& file) {
  SpreadPainting(false);
  Draw();
  SpreadPainting(m_window != nullptr);
  const int width = m_canvas->Width();
  const int height = m_canvas->Height();
  SDL_Surface* copy = SDL_CreateRGBSurfaceWithFormat(0, width, height, 24, SDL_PIXELFORMAT_RGB24);
  const bool saved = copy &&
                     SDL_ConvertPixels(width, height, SDL_PIXELFORMAT_ARGB8888, m_canvas->Pixels(), width * 4,
                                       copy->format->format, copy->pixels, copy->pitch) == 0 &&
                     IMG_SavePNG(copy, file.c_str()) == 0;
  SDL_FreeSurface(copy);
  if (!saved) throw game::DataError("Cannot write " + file.string() + ": " + SDL_GetError());
}

Color Screen::ColorAt(Vec2 world) const {
  const Vec2 pixel = ToPixel(world) * DensityOf(*m_canvas, m_pixels);
  return m_canvas->ColorAt(static_cast<int>(pixel.X), static_cast<int>(pixel.Y));
}

std::string Clipboard() {
  const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
  return text ? text.get() : "";
}

void SetClipboard(const std::string& text) { SDL_SetClipboardText(text.c_str()); }

}  // namespace engine
