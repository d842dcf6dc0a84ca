#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

namespace game::server {

// The files that the client downloads. A path never leads out of the folders.
class StaticFiles {
 public:
  // In property lists "{server}" stands for the address.
  StaticFiles(std::vector<std::filesystem::path> folders, std::string address);

  std::optional<std::string> Read(const std::string& path) const;

 private:
  std::vector<std::filesystem::path> m_folders;
  std::string m_address;
};

}  // namespace game::server
