/*
 * Pictures what four of the buttons in the options popup lead to; each of these samples has a
 * variant, so SamplesOf() puts the plain popup in front of them.
 */
#include "app/gallery/GallerySamples.h"
#include "features/login/options/UIOptionPopup.h"

namespace game {
namespace {

UIOptionPopup& OpenOptions() { return *Ui().Open<UIOptionPopup>(); }

const RegisterSamples kSamples{
    {.Screen = UIType::kOption, .Variant = "account", .Open = [] { OpenOptions().OnClickAccount(); }},
    {.Screen = UIType::kOption, .Variant = "coupon", .Open = [] { OpenOptions().OnClickCoupon(); }},
    {.Screen = UIType::kOption, .Variant = "language", .Open = [] { OpenOptions().OnClickLanguage(); }},
    {.Screen = UIType::kOption, .Variant = "account-info", .Open = [] { OpenOptions().OnClickAccountInfo(); }},
};

}  // namespace
}  // namespace game
