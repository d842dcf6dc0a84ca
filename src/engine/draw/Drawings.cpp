#include "engine/draw/Drawings.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <numbers>
#include <optional>
#include <pugixml.hpp>

#include "core/Error.h"
#include "core/Format.h"
#include "core/Mistakes.h"
#include "core/Numbers.h"
#include "engine/base/XmlFile.h"
#include "engine/draw/FigurePicture.h"

namespace engine {
namespace {

constexpr int kDeepestCopy = 8;
constexpr std::size_t kMostScopes = 8;

// Reads as many numbers as the text has; empty when one of its words is no number.
std::vector<float> Numbers(std::string_view text) {
  std::vector<float> numbers;
  while (!(text = game::Trim(text)).empty()) {
    const auto end = std::min(text.find(' '), text.size());
    const std::string_view word = text.substr(0, end);
    const auto number = game::ParseFloat(word);
    if (!number || word.find(',') != word.npos) return {};  // "60,104" are two numbers written wrongly, not a large one
    numbers.push_back(*number);
    text.remove_prefix(end);
  }
  return numbers;
}

// Reads two numbers; a single one stands for both.
std::optional<Vec2> ReadPair(pugi::xml_node element, const char* name, Vec2 missing) {
  const pugi::xml_attribute attribute = element.attribute(name);
  if (!attribute) return missing;
  const auto numbers = Numbers(attribute.value());
  if (numbers.empty() || numbers.size() > 2) return std::nullopt;
  return Vec2{numbers.front(), numbers.back()};
}

// The sheet on which a picture is drawn: its corner and its size. It begins at 0 unless the picture says room="left top
// right bottom".
Rect SheetOf(pugi::xml_node picture) {
  const Vec2 size = ReadPair(picture, "size", {100, 100}).value_or(Vec2{100, 100});
  const auto room = Numbers(picture.attribute("room").value());
  if (room.size() != 4) return {{}, size};
  return {{-room[0], -room[1]}, {size.X + room[0] + room[2], size.Y + room[1] + room[3]}};
}
Vec2 PivotOf(pugi::xml_node picture) {
  const Vec2 middle = SheetOf(picture).Min + SheetOf(picture).Max * 0.5f;
  return ReadPair(picture, "pivot", middle).value_or(middle);
}

// Between a place in units, left and top, width and height, and a share of the sheet that counts upwards.
Rect ToShare(const Rect& at, Vec2 sheet) {
  const Vec2 end = at.Min + at.Max;
  return {{at.Min.X / sheet.X, 1 - end.Y / sheet.Y}, {end.X / sheet.X, 1 - at.Min.Y / sheet.Y}};
}
Rect ToUnits(const Rect& share, Vec2 sheet) {
  return {{share.Min.X * sheet.X, (1 - share.Max.Y) * sheet.Y}, share.Size() * sheet};
}

const char* FindIn(const std::vector<pugi::xml_node>& scopes, const char* name) {
  for (auto scope = scopes.rbegin(); scope != scopes.rend(); ++scope) {
    if (const auto attribute = scope->attribute(name)) return attribute.value();
  }
  return nullptr;
}

// Replaces each word that stands for a colour by what the scopes say. Other words stay as they are.
std::string Translate(std::string_view value, const std::vector<pugi::xml_node>& scopes, int depth = 0) {
  std::string translated;
  while (!value.empty()) {
    const auto end = std::min(value.find(' '), value.size());
    const std::string word(value.substr(0, end));
    const bool mayStand = !word.empty() && std::isalpha(static_cast<unsigned char>(word.front())) && depth < 4;
    const char* meaning = mayStand ? FindIn(scopes, word.c_str()) : nullptr;
    translated += meaning ? Translate(meaning, scopes, depth + 1) : word;
    if (end < value.size()) translated += ' ';
    value.remove_prefix(std::min(end + 1, value.size()));
  }
  return translated;
}

Affine PlaceOf(pugi::xml_node copy, Vec2 pivot) {
  const Vec2 scale = ReadPair(copy, "scale", {1, 1}).value_or(Vec2{1, 1});
  const float turn = -copy.attribute("turn").as_float() * std::numbers::pi_v<float> / 180;
  const Affine turned{Vec2{std::cos(turn), std::sin(turn)} * scale.X, Vec2{-std::sin(turn), std::cos(turn)} * scale.Y,
                      ReadPair(copy, "at", pivot).value_or(pivot)};
  return turned * Affine{.Origin = -pivot};
}

}  // namespace

struct Drawings::Source {
  std::filesystem::path File;  // that of the set
  pugi::xml_node Element;
  pugi::xml_node Set;  // the set whose colours the picture has

  // Names the line of the shape, or else that of the picture.
  void Complain(std::string_view what, pugi::xml_node shape = {}) const {
    // What a set took over from another one fits there, so the mistake is in the set.
    const bool isOwn = Element == Set || Element.parent() == Set;
    const pugi::xml_node picture = isOwn ? Element : Set;
    const int line = LineAt(File, (isOwn && shape ? shape : picture).offset_debug());
    game::ReportMistake(
        game::Format("{0}:{1}: {2}: {3}", File.filename().string(), line, picture.attribute("name").value(), what));
  }
};

Drawings::Drawings() = default;
Drawings::~Drawings() = default;

bool Drawings::HasSet(const std::string& name) const { return m_sets.contains(name); }

Slice Drawings::SliceOf(const std::string& name) const {
  const auto slice = m_slices.find(name);
  return slice == m_slices.end() ? Slice{} : slice->second;
}

Picture Drawings::Find(const std::string& name) const {
  if (const auto drawn = m_drawn.find(name); drawn != m_drawn.end()) return drawn->second;
  // One picture for a whole folder, "Profile/*", shows the figure that the name ends with.
  const auto folder = name.find_last_of('/') + 1;
  const std::string anyFigure = name.substr(0, folder) + '*';
  // "Portrait/*_joy" does the same for the names with that ending.
  const auto ending = name.find('_', folder);
  const bool hasEnding = ending != std::string::npos && m_sources.contains(anyFigure + name.substr(ending));
  const auto source = m_sources.find(hasEnding ? anyFigure + name.substr(ending) : anyFigure);
  if (folder == 0 || source == m_sources.end()) return nullptr;
  const pugi::xml_node element = source->second.Element;
  return FigurePicture::Make({.Frame = element.attribute("blueprint").value(),
                              .Figure = name.substr(folder, hasEnding ? ending - folder : std::string::npos),
                              .State = element.attribute("state").value(),
                              .Moment = element.attribute("moment").as_float(),
                              .Size = SheetOf(element).Max});
}

// --- What the files say

void Drawings::ReadFolder(const std::filesystem::path& folder) {
  std::error_code none;
  std::vector<std::filesystem::path> files;
  for (const auto& file : std::filesystem::recursive_directory_iterator(folder, none)) {
    if (file.path().extension() == ".xml") files.push_back(file.path());
  }
  std::sort(files.begin(), files.end());
  for (const auto& file : files) Index(file);
  FillSets();
  // Done after all files are read, since a picture may copy from a later file.
  for (const auto& [name, source] : m_sources) {
    if (name.find('*') == std::string::npos && !m_drawn.contains(name)) Draw(name, source);
  }
}

void Drawings::Index(const std::filesystem::path& file) {
  const auto& document = m_files.emplace_back(std::make_unique<pugi::xml_document>());
  try {
    ReadXml(file, *document);
  } catch (const game::DataError& error) {
    return game::ReportMistake(error.what());
  }
  for (const pugi::xml_node element : document->child("skin")) {
    const std::string_view kind = element.name();
    const std::string name = element.attribute("name").value();
    if (element.type() != pugi::node_element) continue;
    if (kind == "palette") {
      m_palettes[name] = element;
    } else if (kind == "set") {
      m_sets[name] = {file, element, element};
      for (const pugi::xml_node picture : element.children("drawing")) {
        IndexPicture({file, picture, element}, name + '/' + picture.attribute("name").value());
      }
    } else if (kind == "slice") {
      const auto edges = Numbers(element.attribute("edges").value());
      if (edges.size() != 4) return Source{file, element, element}.Complain("edges are four numbers");
      m_slices[name] = {edges[0], edges[1], edges[2], edges[3]};
    } else {
      IndexPicture({file, element, element.parent()}, name);
    }
  }
}

void Drawings::IndexPicture(const Source& source, const std::string& name) {
  if (name.empty() || !ReadPair(source.Element, "size", {}) || !ReadPair(source.Element, "pivot", {})) {
    return source.Complain("a picture has a name, and a size and a pivot of two numbers");
  }
  const pugi::xml_attribute room = source.Element.attribute("room");
  if (room && Numbers(room.value()).size() != 4) source.Complain("room is left, top, right and bottom");
  if (!m_sources.emplace(name, source).second) source.Complain("stands there twice");
}

// A set takes the pictures that it lacks from the set that it is like, and draws them in its own colours.
void Drawings::FillSets() {
  for (const auto& [name, set] : m_sets) {
    const std::string palette = set.Element.attribute("palette").value();
    if (!palette.empty() && !m_palettes.contains(palette)) set.Complain("there is no palette " + palette);
    const std::string base = set.Element.attribute("like").value();
    const auto like = m_sets.find(base);
    if (like == m_sets.end()) {
      if (!base.empty()) set.Complain("there is no set " + base);
      continue;
    }
    for (const pugi::xml_node picture : like->second.Element.children("drawing")) {
      m_sources.emplace(name + '/' + picture.attribute("name").value(), Source{set.File, picture, set.Element});
    }
  }
}

void Drawings::Draw(const std::string& name, const Source& source) {
  std::vector<Placed> placed;
  AddShapes(source, source.Element, ScopesOf(source), 0, placed);
  const Rect sheet = SheetOf(source.Element);
  std::vector<Shape> shapes;
  for (auto& [shape, at] : placed) {
    shape.Area = ToShare(at, sheet.Max);
    shape.In = Affine{.Origin = -sheet.Min} * shape.In;
    shapes.push_back(std::move(shape));
  }
  const Vec2 pivot = PivotOf(source.Element) - sheet.Min;
  const bool isFrame = source.Element.name() == std::string_view("picture");
  m_drawn[name] = std::make_shared<ShapePicture>(std::move(shapes), sheet.Max,
                                                 isFrame ? ShapePicture::Kind::kFrame : ShapePicture::Kind::kDrawing,
                                                 Vec2{pivot.X / sheet.Max.X, 1 - pivot.Y / sheet.Max.Y});
}

Drawings::Scopes Drawings::ScopesOf(const Source& source) const {
  Scopes scopes{source.Element.parent(), source.Set, source.Element};
  // A palette may build on another one.
  for (pugi::xml_node user = source.Set; scopes.size() < kMostScopes;) {
    const auto palette = m_palettes.find(user.attribute("palette").value());
    if (palette == m_palettes.end()) break;
    user = palette->second;
    scopes.insert(scopes.begin() + 1, user);
  }
  return scopes;
}

void Drawings::AddShapes(const Source& source, pugi::xml_node parent, const Scopes& scopes, int depth,
                         std::vector<Placed>& shapes) const {
  for (const pugi::xml_node element : parent.children()) {
    if (element.type() != pugi::node_element) continue;
    if (element.name() == std::string_view("copy")) {
      AddCopy(source, element, scopes, depth + 1, shapes);
      continue;
    }
    Shape shape;
    if (!shape.SetKind(element.name())) source.Complain("no such shape: " + std::string(element.name()), element);
    const auto set = [&](const char* name, const char* value) {
      if (value == std::string_view("none")) return;
      // The letters of a path are commands, so none of them is replaced by a colour.
      const std::string meaning = name == std::string_view("d") ? value : Translate(value, scopes);
      if (!shape.Set(name, meaning))
        source.Complain("cannot use " + std::string(name) + "=\"" + meaning + '"', element);
    };
    for (const char* general : {"stroke", "shade"}) {
      const char* value = element.attribute(general) ? nullptr : FindIn(scopes, general);
      if (value && shape.Figure != Shape::Kind::kGlow) set(general, value);
    }
    Rect at;
    for (const pugi::xml_attribute attribute : element.attributes()) {
      if (attribute.name() != std::string_view("at")) {
        set(attribute.name(), attribute.value());
      } else if (const auto numbers = Numbers(attribute.value()); numbers.size() == 4) {
        at = {{numbers[0], numbers[1]}, {numbers[2], numbers[3]}};
      } else {
        source.Complain("at is left, top, width and height", element);
      }
    }
    if (at.Max == Vec2{}) at = ToUnits(shape.Area, SheetOf(parent).Max);
    shapes.push_back({std::move(shape), at});
  }
}

// Moves the copied picture so that its pivot lies where the copy says. Without a place the pivot stays where it was.
void Drawings::AddCopy(const Source& source, pugi::xml_node copy, const Scopes& scopes, int depth,
                       std::vector<Placed>& shapes) const {
  const auto original = m_sources.find(copy.attribute("of").value());
  if (original == m_sources.end() || depth > kDeepestCopy) {
    return source.Complain(std::string("cannot copy ") + copy.attribute("of").value(), copy);
  }
  if (!ReadPair(copy, "at", {}) || !ReadPair(copy, "scale", {})) {
    source.Complain("the place and the scale of a copy are two numbers", copy);
  }
  const pugi::xml_node picture = original->second.Element;
  Scopes inside = ScopesOf(original->second);
  inside.insert(inside.end(), scopes.begin(), scopes.end());
  inside.push_back(copy);
  const std::size_t first = shapes.size();
  AddShapes(original->second, picture, inside, depth, shapes);
  const Affine place = PlaceOf(copy, PivotOf(picture));
  for (std::size_t i = first; i < shapes.size(); ++i) {
    shapes[i].What.In = place * shapes[i].What.In;
  }
}

}  // namespace engine
