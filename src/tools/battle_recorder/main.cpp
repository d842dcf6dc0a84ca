/*
 * Plays a fixed number of battles for each play type and writes one text file per type, one
 * encoded record per line. main loads the battle tables once and then walks kModes. Each battle
 * gets a stage row and a running number, its Play returns a log record, and that record is encoded
 * and turned into Base64Url text on its way to the file.
 */
#include <CLI/CLI.hpp>
#include <array>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <string>

#include "battle/BattleTables.h"
#include "core/Folders.h"
#include "core/Format.h"
#include "gamedata/LogicDataManager.h"
#include "protocol/Base64Url.h"
#include "protocol/Codec.h"
#include "tools/battle_recorder/RecordedBattle.h"

using namespace game;
using namespace game::battle;

namespace {

struct Mode {
  protocol::PlayType Type;
  int Battles;
  // Battle i takes entry i % 3, so Chapter plays 101, 102, 103, 101 and so on.
  std::array<int, 3> Stages;  // rows of tests/data/battle
};

constexpr Mode kModes[]{
    {protocol::PlayType::Chapter, 80, {101, 102, 103}},
    {protocol::PlayType::Bounty, 30, {101, 102, 101}},
    {protocol::PlayType::InfiniteDungeon, 30, {101, 102, 102}},
    {protocol::PlayType::SubCampaignChapter, 5, {101, 102, 101}},
    {protocol::PlayType::InstanceDungeon, 5, {201, 201, 201}},
    {protocol::PlayType::Arena, 60, {0, 0, 0}},
    {protocol::PlayType::GuildHunt, 40, {301, 302, 302}},
};

}  // namespace

int main(int argc, char** argv) {
  std::string folder = ProjectPath("tests/data/battle/recorded");
  CLI::App app("Plays battles in every mode as the game does and records them as the checking worker gets them.");
  app.add_option("folder", folder, "where the records go, a file for each mode and a line for each battle");
  CLI11_PARSE(app, argc, argv);

  const auto data = LoadBattleTables(ProjectPath("tests/data/battle"));
  std::filesystem::create_directories(folder);
  int number = 0;
  for (const auto& [type, battles, stages] : kModes) {
    std::ofstream file(std::filesystem::path(folder) / (std::string(NameOf(type)) + ".txt"));
    int won = 0;
    for (int i = 0; i < battles; ++i) {
      // The number runs on across the modes: Chapter takes 1 to 80 and Bounty starts at 81. A
      // changed count in kModes therefore shifts the numbers of the modes after it.
      RecordedBattle battle(*data, type, stages[static_cast<std::size_t>(i % 3)], ++number);
      const protocol::ValidationLogInfo record = battle.Play();
      won += record.User->IsPlayerWin;
      file << protocol::ToBase64Url(protocol::Encode(record)) << "\n";
    }
    std::cout << Format("{0}: {1} battles, {2} of them won\n", NameOf(type), battles, won);
    // Flushing brings out write errors that still wait in the buffer. A file that could not be
    // opened fails here too.
    if (!file.flush()) {
      std::cerr << "cannot write to " << folder << "\n";
      return 1;
    }
  }
  return 0;
}
