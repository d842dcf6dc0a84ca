#pragma once

#include <cstddef>
#include <filesystem>

namespace pugi {
class xml_document;
}  // namespace pugi

namespace engine {

// Reads an XML file. Throws DataError with the file and the line of what is broken: "fonts.xml:3: ...".
void ReadXml(const std::filesystem::path& file, pugi::xml_document& document);

// The line of a file in which this byte stands, for messages. Counts in the file itself, since the parser removes line
// breaks from the text that it was given.
int LineAt(const std::filesystem::path& file, std::ptrdiff_t offset);

}  // namespace engine
