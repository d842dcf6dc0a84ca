#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/look/Blueprint.h"

namespace engine {

class Animation;

struct BlueprintFile {
  std::string Name;  // for messages: "UIMain.xml", or the whole path of a styles.xml
  std::filesystem::path Path;
  std::string Source;  // the document's texts lie in it
  pugi::xml_document Document;
  // Parsed when first used. The key is the element in which the animation stands.
  mutable std::unordered_map<std::size_t, std::shared_ptr<const Animation>> Animations;

  int LineOf(pugi::xml_node element) const;
};

struct BlueprintElement {
  std::shared_ptr<const BlueprintFile> File;
  pugi::xml_node Element;
};

// All that blueprint files may name: each other, styles, words, classes, elements.
class BlueprintLibrary {
 public:
  using Style = std::vector<std::pair<std::string, std::string>>;

  static BlueprintLibrary& Instance();

  void AddFolder(const std::filesystem::path& folder);
  std::vector<std::string> Names() const;
  bool Has(std::string_view name) const { return m_paths.contains(name); }
  std::shared_ptr<const BlueprintFile> Load(std::string_view name);

  const Style* FindStyle(std::string_view name) const;
  const std::string* FindWord(std::string_view name) const;
  std::shared_ptr<const Animation> FindAnimation(std::string_view name) const;

  std::unordered_map<std::string_view, ComponentMaker> Classes;
  std::unordered_map<std::string_view, std::vector<ComponentMaker>> Elements;
  std::unordered_map<std::string_view, ComponentMaker> Traits;

 private:
  void ReadStyles(const std::filesystem::path& path);
  void ClaimName(const std::string& kindAndName, const BlueprintElement& definition);

  std::map<std::string, std::filesystem::path, std::less<>> m_paths;
  std::map<std::string, std::shared_ptr<const BlueprintFile>, std::less<>> m_files;
  std::map<std::string, Style, std::less<>> m_styles;
  std::map<std::string, std::string, std::less<>> m_words;
  std::map<std::string, std::shared_ptr<const Animation>, std::less<>> m_animations;
  std::map<std::string, BlueprintElement> m_definitions;  // by kind and name: "style body"
};

}  // namespace engine
