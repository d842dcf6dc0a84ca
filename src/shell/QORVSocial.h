#pragma once

#include "core/Singleton.h"

namespace game {

// Starts the social network's client and tells it that the game was opened.
class QORVSocial : public TMonoSingleton<QORVSocial> {
 protected:
  void Initialize() override;
};

}  // namespace game
