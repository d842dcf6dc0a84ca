#pragma once

#include "engine/Component.h"
#include "engine/Node.h"
#include "ui/UIType.h"

namespace game {

// The common base of screens and popups. UIManager finds each by its UIType.
class IUI : public engine::Component {
 public:
  virtual UIType GetUIType() const = 0;
  // Called once when the scene has loaded. All other screens of the scene exist by then.
  virtual void Initialize() {}
  // Called before the scene is left.
  virtual void Dispose() {}

  virtual void Open() = 0;
  virtual void Close() = 0;
  bool IsActive() const { return GetNode().IsActive(); }

  // Returns true when it has handled the back key. Otherwise the key goes to the screen that was opened before.
  virtual bool OnBackPressed() = 0;
  // While this is true, the back key is ignored.
  virtual bool IsAnimating() const { return false; }
  // Called at a tap beside the popup; returning true closes the popup.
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
