#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/draw/Pictures.h"
#include "engine/draw/Shape.h"

namespace pugi {
class xml_document;
class xml_node;
}  // namespace pugi

namespace engine {

// The width that each edge of a picture keeps when the picture is stretched.
struct Slice {
  float Left = 0;
  float Top = 0;
  float Right = 0;
  float Bottom = 0;
};

// The pictures that XML files draw. docs/pictures.md has what they may say.
class Drawings {
 public:
  Drawings();
  ~Drawings();
  // All files of the folder and of those inside it, in the order of their paths.
  void ReadFolder(const std::filesystem::path& folder);

  Picture Find(const std::string& name) const;  // empty when no file draws it
  bool HasSet(const std::string& name) const;
  Slice SliceOf(const std::string& name) const;

 private:
  // The elements that may say what a word stands for: a palette, a set, a picture, a copy. The last one is asked first.
  using Scopes = std::vector<pugi::xml_node>;
  struct Source;
  // A shape whose place still counts in units of the drawing: left and top, width and height.
  struct Placed {
    Shape What;
    Rect At;
  };

  void Index(const std::filesystem::path& file);
  void IndexPicture(const Source& source, const std::string& name);
  void FillSets();
  void Draw(const std::string& name, const Source& source);
  Scopes ScopesOf(const Source& source) const;
  void AddShapes(const Source& source, pugi::xml_node parent, const Scopes& scopes, int depth,
                 std::vector<Placed>& shapes) const;
  void AddCopy(const Source& source, pugi::xml_node copy, const Scopes& scopes, int depth,
               std::vector<Placed>& shapes) const;

  std::vector<std::unique_ptr<pugi::xml_document>> m_files;
  std::unordered_map<std::string, Source> m_sources;
  std::unordered_map<std::string, pugi::xml_node> m_palettes;
  std::unordered_map<std::string, Source> m_sets;
  std::unordered_map<std::string, Slice> m_slices;
  std::unordered_map<std::string, Picture> m_drawn;
};

}  // namespace engine
