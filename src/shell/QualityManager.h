#pragma once

#include <cstdint>

#include "core/Singleton.h"

namespace game {

// Turns the power-saving option into the number of frames a second.
class QualityManager : public TMonoSingleton<QualityManager> {
 public:
  enum class Quality : std::int32_t { Default, Low, High };

  Quality currentQuality = Quality::High;

  // Called at the start and when the options close.
  void FollowOption();
  void ApplyFramerate() const;
  bool IsEffectOn() const { return currentQuality != Quality::Low; }
};

}  // namespace game
