#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <utility>
#include <vector>

#include "core/List.h"
#include "core/OrderedMap.h"
#include "core/Row.h"
#include "core/Signal.h"
#include "core/Singleton.h"
#include "engine/Geometry.h"
#include "engine/Node.h"
#include "engine/Task.h"
#include "engine/Weak.h"
#include "net/client/MessageSettings.h"
#include "ui/UIBase.h"
#include "ui/UIPopup.h"

namespace game {

class UIMessagePopupInPopup;
struct UIRoot;

// The screens and popups of the scene that is shown. Everybody opens, closes and finds them here, by number or by
// route.
class UIManager : public TMonoSingleton<UIManager> {
 public:
  UIType ClosedUIType = UIType::kInvalid;  // the screen that Close() was last called for

  // --- Scenes. SceneManager calls InitUI() after a scene has loaded, and DisposeUIs() before it leaves one.
  // Builds each screen hidden. The path "Canvas/UIMain" means the blueprint UIMain under the node Canvas.
  void InitUI(UIRoot& root, const OrderedMap<UIType, std::string>& screens);
  void DisposeUIs();
  bool Initialized() const { return m_initialized; }

  // --- Screens. These return an empty pointer for a type that the scene does not have; Open() also logs it.
  Checked<IUI> GetUI(UIType type) const;
  Checked<IUI> Open(UIType type);
  Checked<IUI> Close(UIType type);
  template <class T>
  Checked<T> Get() const {
    return static_cast<T*>(GetUI(T::kType).Get());
  }
  template <class T>
  Checked<T> Open() {
    return static_cast<T*>(Open(T::kType).Get());
  }
  bool IsOpen(UIType type) const {
    const auto ui = GetUI(type);
    return ui && ui->IsActive();
  }

  // --- Routes. Screens do not know each other: a route (ui/routes/) is a record that says what to show,
  //   Ui().Open(PlayerInfoRoute{player});
  // and the screen that shows it says so in its Initialize():
  //   Ui().Answer<PlayerInfoRoute>(*this, &UIPlayerInfoPopup::Show);
  // Where no screen answers the route, Open() logs a line and returns false.
  template <class Route>
  bool Open(const Route& route) {
    return Follow(typeid(Route), &route);
  }
  // Registers `screen` for a route: Open(route) then opens the screen and calls `show` with the route.
  template <class Route, class T>
  void Answer(T& screen, void (T::*show)(const Route&)) {
    m_routes[typeid(Route)] = [this, &screen, show](const void* route) {
      Open(T::kType);
      (screen.*show)(*static_cast<const Route*>(route));
    };
  }

  // --- The stack of popups, and the blurred or dimmed backing behind them. UIPopup calls the first two itself.
  void OpenPopup(UIPopup& popup, bool isBlurOn);
  void ClosePopup(UIPopup& popup, bool forceBackClose);
  Checked<UIPopup> GetCurrentPopup() const;
  bool IsPopupOpened() const { return !m_popups.empty(); }
  void SetBlur(bool active);
  // These hide a popup's content and the blur while a full screen is shown, and bring both back. The popup stays on the
  // stack.
  void CloseActivePopup(engine::Node& content);
  void OpenActivePopup(engine::Node& content);

  // --- Touch blockers and the loading layer: switches, not counters; the last call wins
  void TouchDisable();
  void TouchEnable();
  bool IsTouchDisabled() const;
  void PopupTouchDisable();
  void PopupTouchEnable();
  void OnLoadingActive(bool isActive);

  // --- Messages
  void Ask(MessageSettings settings);
  void OpenAlertMessage(std::string message);  // one button
  void OpenErrorMessage(std::string okText, std::function<void()> retry);
  void OpenApplicationQuitMessage();
  UIMessagePopupInPopup& MessageInPopup() const;
  void ShowToastMessage(std::string_view key, engine::Vec2 position = {});
  void ShowToastText(std::string text, engine::Vec2 position = {});
  // Shows the tooltip at this position, or hides it when it is already shown there.
  void ShowTooltip(std::string text, engine::Vec2 position);

  // --- Currencies
  // Emits Player().CurrencyChanged, so that all currency bars refresh. With isShowEffect they animate a gain.
  void UpdateCurrency(bool isShowEffect);

  // --- Work that outlives a scene
  engine::TaskHandle StartTask(engine::Task task);
  // Calls endEvent after so many seconds of game time. Wrap it in Alive() when it uses a screen.
  void SleepEndEvent(float seconds, std::function<void()> endEvent);

  void OnBackPressed();
  // Emitted when the app returns from the background, unless a scene or a request is loading.
  Signal<> Resumed;

 protected:
  void Initialize() override;

 private:
  bool Follow(std::type_index route, const void* value);
  void AddScreen(UIType type, const std::string& path);
  engine::Task HideBackings();
  bool IsCovered() const;
  void OnApplicationPause(bool isPaused);

  engine::Weak<UIRoot> m_root;
  OrderedMap<UIType, engine::Weak<IUI>> m_screens;
  std::vector<engine::Weak<IUI>> m_openOrder;   // least recently opened first
  std::vector<engine::Weak<UIPopup>> m_popups;  // the last one is in front
  std::unordered_map<std::type_index, std::function<void(const void*)>> m_routes;
  engine::Weak<engine::Node> m_taskNode;
  bool m_initialized = false;
  Connection m_backKey;
  Connection m_pause;
  Connection m_spent;
};

inline UIManager& Ui() { return *UIManager::Instance(); }

}  // namespace game
