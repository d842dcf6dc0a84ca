#pragma once

#include <filesystem>

namespace game {

// The managers and the data that a fight needs, without an account and without a server. The screen must be open.
void PrepareSampleBattle();

// Starts a battle of a sample party against a campaign stage; both depend on the seed. When it is over the next one
// follows.
void OpenBattle(int seed);

struct BattleShow {
  int Seed = 1;
  std::filesystem::path Pictures;  // a folder for a picture now and then; empty: a window to play in
  int Every = 30;                  // frames between two pictures
  int Count = 40;
};
// Runs a program that shows sample battles, for trying out a change. Returns when the window is closed.
void ShowBattle(const BattleShow& show);

}  // namespace game
