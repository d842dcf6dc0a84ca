#pragma once

namespace game {

// Makes the blueprints of all floors known, once, before the first one is built.
void AddLooks();

}  // namespace game
