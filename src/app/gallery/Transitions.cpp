#include "ui/SceneTransition.h"
#include "ui/kit/Kit.h"

namespace game {
namespace {

// Lets a transition cover the scene, which stays as it is.
class GalleryTransition : public Component {
 public:
  void Bind(Binder& b) override { b("m_transition", m_transition); }
  void OnShow(bool) override { Start(Play()); }

 private:
  Task Play() {
    co_await m_transition->Cover();
    m_transition->SetProgressValue(0.75F);
  }

  Weak<SceneTransition> m_transition;
};
const RegisterClass<GalleryTransition> kClass;

}  // namespace
}  // namespace game
