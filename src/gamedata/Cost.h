#pragma once

namespace game {

struct Cost {
  int ItemID = 0;  // 0: it is free
  int Amount = 0;
};

}  // namespace game
