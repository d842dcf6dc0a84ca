#pragma once

#include <filesystem>

namespace game {

// The managers and the data that a fight needs, without an account and without a server. The screen must be open.
void PrepareSampleBattle();

// Straight into a fight of a sample party against a campaign stage; both follow from the number. The next one follows
// when it is over.
void OpenBattle(int seed);

struct BattleShow {
  int Seed = 1;
  std::filesystem::path Pictures;  // a folder for a picture now and then; empty: a window to play in
  int Every = 30;                  // frames between two pictures
  int Count = 40;
};
// The whole program for one who wants to see a change at once. Answers when the window is closed.
void ShowBattle(const BattleShow& show);

}  // namespace game
