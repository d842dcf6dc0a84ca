#pragma once

#include <filesystem>
#include <memory>
#include <string>

#include "core/Signal.h"
#include "core/Singleton.h"
#include "engine/Color.h"
#include "engine/Geometry.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Textures.h"

struct SDL_Renderer;
struct SDL_Texture;
struct SDL_Window;

namespace engine {

class Canvas;

struct ScreenSetup {
  int Width = 750;  // pixels
  int Height = 1334;
  int SafeTop = 0;  // pixels that a notch or a round corner hides
  int SafeBottom = 0;
  // Without a window everything works in the same way, but nothing is drawn unless a picture is asked for.
  bool HasWindow = false;
  std::string Title;
};

// Where the tree of nodes is seen. Opening it ties input, scrolling and drawing to the frame loop.
class Screen : public game::TMonoSingleton<Screen> {
 public:
  Screen();
  ~Screen() override;

  void Open(ScreenSetup setup);
  // Steps frames until Quit(), then saves the preferences.
  void Run();
  void Quit() { m_quits = true; }
  // Call it when the application goes to the back or returns. Going to the back saves the preferences, since the
  // application may never return.
  void Pause(bool paused);
  bool Quits() const { return m_quits; }
  void SetFrameRate(int framesPerSecond) { m_frameRate = framesPerSecond; }

  // Whether the display stays on while nobody touches it.
  void KeepAwake(bool awake);

  // Shifts all nodes that are on no canvas, for a shaken screen.
  Vec2 Camera() const { return m_camera; }
  void SetCamera(Vec2 place) { m_camera = place; }

  Vec2 ToWorld(Vec2 pixel) const;
  Vec2 ToPixel(Vec2 world) const;
  // All that can be seen and touched right now.
  DrawList List() const;

  // Call it when the window may have lost its picture: a frame like the one before is not presented otherwise.
  void PresentAgain() { m_mustPresent = true; }
  // Draws the tree now, in a window or not.
  void Draw();
  // Draws the tree as it is now and saves the picture. Throws DataError when the file cannot be written.
  void SavePicture(const std::filesystem::path& file);
  // The colour of one pixel in the latest drawing.
  Color ColorAt(Vec2 world) const;

  // Tells true when the application was sent to the back, and false when it returned; not when it only loses the focus.
  game::Signal<bool> OnPause;

 private:
  void Close();
  void OpenWindow(ScreenSetup& setup);
  void WaitForNextFrame();
  void Present();

  SDL_Window* m_window = nullptr;
  SDL_Renderer* m_renderer = nullptr;
  SDL_Texture* m_shown = nullptr;
  std::unique_ptr<Canvas> m_canvas;
  Textures m_textures;
  Vec2 m_pixels;
  float m_pixelsPerUnit = 1;
  Vec2 m_camera;
  bool m_mustPresent = false;
  bool m_isPaused = false;
  bool m_quits = false;
  int m_frameRate = 60;
  double m_lastFrame = 0;
};

// The text that was copied last, here or in another program.
std::string Clipboard();
void SetClipboard(const std::string& text);

}  // namespace engine
