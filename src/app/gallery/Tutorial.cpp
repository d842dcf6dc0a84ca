/*
 * Shows the first step of three tutorials, each started by its moment and stage.
 */
#include "app/gallery/GallerySamples.h"
#include "features/campaign/tutorial/TutorialManager.h"

namespace game {
namespace {

GallerySample FirstStep(StartType moment, int stage, const char* variant) {
  // Both values are copied into the closure, which runs after this function has returned.
  const auto open = [moment, stage] { Tutorials().CheckAndStartTutorial(moment, stage); };
  return {.Screen = UIType::kTutorial, .Variant = variant, .Open = open};
}

const RegisterSamples kSamples{
    FirstStep(StartType::kMainSceneStart, 10101, ""),
    FirstStep(StartType::kStageEndCampaign, 10102, "tab"),
    FirstStep(StartType::kStageEndCampaign, 10103, "button"),
};

}  // namespace
}  // namespace game
