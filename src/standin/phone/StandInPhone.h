#pragma once

namespace game {

// Makes stand-ins answer for all services of the phone. None of them sends anything anywhere: what a real
// service would be told is a line in the log.
class StandInPhone {
 public:
  StandInPhone();

  // For runs without a person to answer the panels: consent is given, notifications are allowed, adverts are watched.
  // A setting that is there already stays, also an empty one, which brings the panel back.
  static void AgreeToEverything();
};

}  // namespace game
