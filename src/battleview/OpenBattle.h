#pragma once

namespace game {

// Straight into a fight of a sample party against a campaign stage; both follow from the number. The next one follows
// when it is over. Needs the managers and the design data, but no account and no server.
void OpenBattle(int seed);

}  // namespace game
