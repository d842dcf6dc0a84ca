#include "app/gallery/GallerySamples.h"
#include "features/login/title/UIServerPopup.h"

namespace game {
namespace {

const RegisterSamples kSamples{
    {.Screen = UIType::kSeverSelect, .Open = [] { Ui().Open<UIServerPopup>()->SetInfo(1); }},
};

}  // namespace
}  // namespace game
