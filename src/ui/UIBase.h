#pragma once

#include "engine/Component.h"
#include "engine/Node.h"
#include "ui/UIType.h"

namespace game {

// What the UI manager registers: a screen or a popup, by its number.
class IUI : public engine::Component {
 public:
  virtual UIType GetUIType() const = 0;
  // Once, when the scene's screens are registered; every other screen exists by then.
  virtual void Initialize() {}
  // Before the scene is left.
  virtual void Dispose() {}

  virtual void Open() = 0;
  virtual void Close() = 0;
  bool IsActive() const { return GetNode().IsActive(); }

  // True when the back key is dealt with; else it goes on to what was opened before.
  virtual bool OnBackPressed() = 0;
  // An animation runs that the back key must not interrupt.
  virtual bool IsAnimating() const { return false; }
  // Whether a tap beside it closes it.
  virtual bool CheckBackgroundClose() { return false; }
};

// A full screen. Derive from Screen<UIType::...> and fill it in OnOpen(). It lies in front of those opened before.
class UIBase : public IUI {
 public:
  void Open() override {
    GetNode().SetAsLastSibling();
    GetNode().Show();
    OnOpen();
  }
  void Close() override { GetNode().Hide(); }
  bool OnBackPressed() override {
    if (!IsActive()) return false;
    Close();
    return true;
  }

 protected:
  virtual void OnOpen() {}
};

// Gives a screen or popup its number, for registration and for Ui().Get<UIMain>():
//   class UIMain : public Screen<UIType::kMain> { ... };
template <UIType type, class Base = UIBase>
class Screen : public Base {
 public:
  static constexpr UIType kType = type;
  UIType GetUIType() const override { return type; }
};

}  // namespace game
