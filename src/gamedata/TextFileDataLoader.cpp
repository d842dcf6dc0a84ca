/*
 * Returns a file's bytes unchanged, as binary mode converts no line ends, or throws DataError if
 * it cannot be opened.
 */
#include "gamedata/TextFileDataLoader.h"

#include <fstream>
#include <iterator>

namespace game {

std::string TextFileDataLoader::LoadTextAsset(std::string_view name) {
  const std::string path = m_folder + "/" + std::string(name) + ".xml";
  std::ifstream file(path, std::ios::binary);
  if (!file) throw DataError("cannot read " + path);
  return {std::istreambuf_iterator<char>(file), {}};
}

}  // namespace game
