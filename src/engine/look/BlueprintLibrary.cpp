/*
 * Keeps one index of blueprint files by name, together with the styles, words and animations that
 * they share. AddFolder() reads each styles.xml at once but only notes the paths of other files,
 * which Load() parses on first use and then keeps. Errors in this code are thrown as DataError at
 * the first one found. Registered classes, elements and traits are kept in the same single
 * instance.
 */
#include "engine/look/BlueprintLibrary.h"

#include <algorithm>

#include "core/Error.h"
#include "engine/animation/Animation.h"
#include "engine/base/Files.h"
#include "engine/base/ResourceManager.h"
#include "engine/base/XmlFile.h"

namespace engine {
namespace {

constexpr std::string_view kStylesFile = "styles.xml";

std::shared_ptr<const BlueprintFile> ParseFile(const std::filesystem::path& path) {
  auto file = std::make_shared<BlueprintFile>();
  // Several folders may have a styles.xml, so its bare name would not tell which one a message
  // means.
  file->Name = (path.filename() == kStylesFile ? path : path.filename()).string();
  file->Path = path;
  auto source = ReadFile(path);
  if (!source) throw game::DataError(path.string() + " cannot be read");
  // The text must be in its final place before parsing: the document's names and values point into
  // this buffer, and moving a short string afterwards would leave them behind.
  file->Source = std::move(*source);
  const auto result = file->Document.load_buffer_inplace(file->Source.data(), file->Source.size());
  if (!result) {
    throw game::DataError(file->Name + ':' + std::to_string(LineAt(path, result.offset)) + ": " + result.description());
  }
  return file;
}

std::string FileAndLine(const BlueprintElement& at) {
  return at.File->Name + ':' + std::to_string(at.File->LineOf(at.Element));
}

}  // namespace

int BlueprintFile::LineOf(pugi::xml_node element) const { return LineAt(Path, element.offset_debug()); }

BlueprintLibrary& BlueprintLibrary::Instance() {
  // Created on the first call, so static objects in other .cpp files can register themselves
  // whatever the order of their construction.
  static BlueprintLibrary library;
  return library;
}

void BlueprintLibrary::AddFolder(const std::filesystem::path& folder) {
  // Names are only ever added, so a larger count at the end means that new blueprints came in.
  // Styles alone do not change it.
  const std::size_t namesBefore = m_paths.size();
  std::vector<std::filesystem::path> styles;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
    const auto& path = entry.path();
    if (path.extension() != ".xml") continue;
    if (path.filename() == kStylesFile) {
      styles.push_back(path);
      continue;
    }
    // emplace() leaves an existing entry as it is. Meeting the same path again is fine; another
    // path with the same stem is an error, whatever its folder.
    const auto [known, isNew] = m_paths.emplace(path.stem().string(), path);
    if (!isNew && known->second != path) {
      throw game::DataError("two blueprints have one name: " + known->second.string() + " and " + path.string());
    }
  }
  // The order of directory iteration is unspecified, but a style can only build on one that was
  // read before. Sorting makes a/styles.xml come before b/styles.xml every time.
  std::sort(styles.begin(), styles.end());
  for (const auto& path : styles) ReadStyles(path);
  // Pictures of characters are drawn from blueprints. One that was looked for before its folder was added is kept as
  // missing, so all are forgotten.
  if (m_paths.size() > namesBefore) ResourceManager::Create().ChangeSceneClearResources();
}

void BlueprintLibrary::ReadStyles(const std::filesystem::path& path) {
  const auto file = ParseFile(path);
  // Always throws, and the code below relies on it: known is dereferenced right after its check.
  const auto fail = [&file](pugi::xml_node element, const std::string& text) {
    throw game::DataError(FileAndLine({file, element}) + ": " + text);
  };
  for (const pugi::xml_node element : file->Document.document_element().children()) {
    const std::string_view kind = element.name();
    const std::string name = element.attribute("name").value();
    // Skips comments and other nodes that are not elements, before their missing name counts as an
    // error.
    if (element.type() != pugi::node_element) continue;
    if (name.empty()) fail(element, "no name");
    // The kind is part of the key, so a word and a style may have the same name.
    ClaimName(std::string(kind) + ' ' + name, {file, element});
    if (kind == "word") {
      m_words[name] = element.attribute("value").value();
    } else if (kind == "animation") {
      m_animations[name] = ParseAnimation(*file, element);
    } else if (kind == "style") {
      Style style;
      if (const auto base = element.attribute("base")) {
        const Style* known = FindStyle(base.value());
        if (!known) fail(element, "no style " + std::string(base.value()) + " stands above");
        // The base is copied as it stands now and the style's own attributes are appended. A key
        // set in both is therefore in the list twice, the base's value first.
        style = *known;
      }
      for (const auto& attribute : element.attributes()) {
        const std::string_view key = attribute.name();
        if (key != "name" && key != "base") style.emplace_back(key, attribute.value());
      }
      m_styles[name] = std::move(style);
    } else {
      fail(element, "unknown element " + std::string(kind));
    }
  }
}

// All looks share these names, so a second definition would change the whole game. The same folder may be added twice.
void BlueprintLibrary::ClaimName(const std::string& kindAndName, const BlueprintElement& definition) {
  // try_emplace() keeps the first definition, which also keeps its file alive for later messages.
  const BlueprintElement& first = m_definitions.try_emplace(kindAndName, definition).first->second;
  // Adding a folder again parses its file anew, so the nodes themselves differ. The same path and
  // offset show that it is the same definition.
  const bool isSame =
      first.File->Path == definition.File->Path && first.Element.offset_debug() == definition.Element.offset_debug();
  if (isSame) return;
  throw game::DataError(FileAndLine(definition) + ": " + kindAndName + " is already defined at " + FileAndLine(first));
}

std::vector<std::string> BlueprintLibrary::Names() const {
  std::vector<std::string> names;
  // The map is ordered by name, which gives the sorted list that BlueprintNames() promises.
  for (const auto& [name, path] : m_paths) names.push_back(name);
  return names;
}

std::shared_ptr<const BlueprintFile> BlueprintLibrary::Load(std::string_view name) {
  if (const auto known = m_files.find(name); known != m_files.end()) return known->second;
  const auto path = m_paths.find(name);
  if (path == m_paths.end()) throw game::DataError("there is no blueprint " + std::string(name) + ".xml");
  // The right side is evaluated first, so a file that fails to parse leaves no empty entry behind
  // and is tried again on the next call.
  return m_files[path->first] = ParseFile(path->second);
}

namespace {

// The maps compare with std::less<>, so a string_view is looked up without making a string. The
// pointer stays valid while other names are added.
template <class Map>
const typename Map::mapped_type* FindIn(const Map& map, std::string_view name) {
  const auto found = map.find(name);
  return found == map.end() ? nullptr : &found->second;
}

}  // namespace

const BlueprintLibrary::Style* BlueprintLibrary::FindStyle(std::string_view name) const {
  return FindIn(m_styles, name);
}
const std::string* BlueprintLibrary::FindWord(std::string_view name) const { return FindIn(m_words, name); }

std::shared_ptr<const Animation> BlueprintLibrary::FindAnimation(std::string_view name) const {
  const auto* found = FindIn(m_animations, name);
  return found ? *found : nullptr;
}

// --- What others call

void AddBlueprintFolder(const std::filesystem::path& folder) { BlueprintLibrary::Instance().AddFolder(folder); }
bool HasBlueprint(std::string_view name) { return BlueprintLibrary::Instance().Has(name); }
std::vector<std::string> BlueprintNames() { return BlueprintLibrary::Instance().Names(); }

void AddBlueprintClass(std::string_view name, ComponentMaker maker) {
  // The key is a view, not a copy, so the characters of the name must live as long as the library.
  // A second registration of a name replaces the first.
  BlueprintLibrary::Instance().Classes[name] = maker;
}
void AddBlueprintElement(std::string_view element, std::initializer_list<ComponentMaker> makers) {
  BlueprintLibrary::Instance().Elements[element] = makers;
}
void AddBlueprintTrait(std::string_view attribute, ComponentMaker maker) {
  BlueprintLibrary::Instance().Traits[attribute] = maker;
}

}  // namespace engine
