#pragma once

#include <memory>
#include <utility>

#include "core/Row.h"

namespace game {

// Base of the managers: one instance a class. app/ creates the game's in their order and destroys them the other way
// round at the end; a login makes some of the player's anew. The engine's are made on first use.
//
//   class SoundManager : public TMonoSingleton<SoundManager> { void Initialize() override; ... };
//
// Instances that nobody destroys are left standing when the program ends.
template <class T>
class TMonoSingleton {
 public:
  TMonoSingleton(const TMonoSingleton&) = delete;
  TMonoSingleton& operator=(const TMonoSingleton&) = delete;
  virtual ~TMonoSingleton() = default;

  // Makes the instance and runs Initialize() when there is none yet. Returns the instance.
  static T& Create() {
    if (!s_instance) {
      s_instance = std::make_unique<T>().release();
      TMonoSingleton* manager = s_instance;  // a manager's own Initialize() need not be public
      manager->Initialize();
    }
    return *s_instance;
  }
  // Empty before Create(); reading through it then throws AbsentError.
  static Checked<T> Instance() { return s_instance; }
  static void Destroy() { const std::unique_ptr<T> last(std::exchange(s_instance, nullptr)); }

 protected:
  TMonoSingleton() = default;
  virtual void Initialize() {}

 private:
  inline static T* s_instance = nullptr;
};

}  // namespace game
