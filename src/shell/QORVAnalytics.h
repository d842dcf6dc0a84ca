#pragma once

#include "core/Singleton.h"

namespace game {

// Starts the analytics service: at once, or after the answer where the phone asks the player about tracking.
class QORVAnalytics : public TMonoSingleton<QORVAnalytics> {
 protected:
  void Initialize() override;
};

}  // namespace game
