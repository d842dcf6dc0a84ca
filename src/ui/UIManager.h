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
  UIType ClosedUIType = UIType::kInvalid;  // the last one closed by number

  // --- Scenes: registered after a scene has loaded, forgotten before the next one
  // Each screen is built from the blueprint that its path ends with, hidden, below the rest of the path.
  void InitUI(UIRoot& root, const OrderedMap<UIType, std::string>& screens);
  void DisposeUIs();
  bool Initialized() const { return m_initialized; }

  // --- Screens. Nothing, and a line in the log, for a type that the scene does not have.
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
  template <class Route>
  bool HasRoute() const {
    return m_routes.contains(typeid(Route));
  }
  // Opens the screen, then hands it the route.
  template <class Route, class T>
  void Answer(T& screen, void (T::*show)(const Route&)) {
    m_routes[typeid(Route)] = [this, &screen, show](const void* route) {
      Open(T::kType);
      (screen.*show)(*static_cast<const Route*>(route));
    };
  }

  // --- The stack of popups and what lies behind them
  void OpenPopup(UIPopup& popup, bool isBlurOn);
  void ClosePopup(UIPopup& popup, bool forceBackClose);
  Checked<UIPopup> GetCurrentPopup() const;
  bool IsPopupOpened() const { return !m_popups.empty(); }
  void SetBlur(bool active);
  // A popup's content that steps aside for a full screen and comes back.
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
  // Shows the bubble beside a place, or hides it when it is there already.
  void ShowTooltip(std::string text, engine::Vec2 position);

  // --- Currencies
  // Tells all who show them, with the effect of a gain or without; they listen to Player().CurrencyChanged.
  void UpdateCurrency(bool isShowEffect);

  // --- Work that outlives a scene
  engine::TaskHandle StartTask(engine::Task task);
  // Calls back after so much game time; use Alive() where a screen is meant.
  void SleepEndEvent(float seconds, std::function<void()> endEvent);

  void OnBackPressed();
  Signal<> Resumed;  // the application is back in front and nothing covers the scene

 protected:
  void Initialize() override;

 private:
  bool Follow(std::type_index route, const void* value);
  void AddScreen(UIType type, const std::string& path);
  engine::Task HideBackings(bool forceBackClose);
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
