/*
 * Parses XML with pugixml and turns its failures into DataError.
 */
#include "engine/base/XmlFile.h"

#include <algorithm>
#include <pugixml.hpp>
#include <string>

#include "core/Error.h"
#include "engine/base/Files.h"

namespace engine {

void ReadXml(const std::filesystem::path& file, pugi::xml_document& document) {
  const auto result = document.load_file(file.c_str());
  if (result.status == pugi::status_file_not_found) throw game::DataError(file.string() + " is missing");
  if (result) return;
  // pugixml gives only a byte offset, so LineAt() reads the file again to count.
  const std::string line = std::to_string(LineAt(file, result.offset));
  throw game::DataError(file.filename().string() + ':' + line + ": " + result.description());
}

int LineAt(const std::filesystem::path& file, std::ptrdiff_t offset) {
  const std::string source = TryReadFile(file).value_or("");
  const auto end = source.begin() + std::clamp<std::ptrdiff_t>(offset, 0, std::ssize(source));
  return static_cast<int>(std::count(source.begin(), end, '\n')) + 1;
}

}  // namespace engine
