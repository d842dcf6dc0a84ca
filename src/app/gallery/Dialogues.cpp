/*
 * Shows six dialogue records, one for each kind of scene. Record turns an ID into a sample that
 * opens the dialogue screen with that row.
 */
#include <cstdint>

#include "app/gallery/GallerySamples.h"
#include "features/campaign/story/UIDialog.h"
#include "gamedata/Data.h"

namespace game {
namespace {

constexpr float kSecondsOfMotion = 1.6f;

GallerySample Record(std::int32_t id, const char* variant) {
  // The row is looked up when the sample opens. Record itself runs during static initialization,
  // too early to count on loaded tables.
  const auto open = [id] { Ui().Open<UIDialog>()->SetInfo(Data().DialogueDataStorage()->GetDialogueData(id), {}); };
  return {.Screen = UIType::kDialog, .Variant = variant, .Open = open, .Seconds = kSecondsOfMotion};
}

const RegisterSamples kSamples{
    Record(2, ""),         Record(13, "joy"),      Record(14, "shout"),
    Record(68, "monster"), Record(65, "cutscene"), Record(67, "cutscene-speech"),
};

}  // namespace
}  // namespace game
