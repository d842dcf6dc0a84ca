#pragma once

#include <filesystem>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/Error.h"
#include "engine/Node.h"

namespace engine {

// --- Where looks come from

// Blueprint files are found by their name alone ("UIMain" is UIMain.xml) in these folders and all folders inside them.
// Every styles.xml there adds named sets of attributes and words that all files may use; a name that is defined
// twice throws DataError.
void AddBlueprintFolder(const std::filesystem::path& folder);
bool HasBlueprint(std::string_view name);
std::vector<std::string> BlueprintNames();  // sorted
// Everything that is wrong with a file and its class, a line each; empty when all is well. A test walks all names with
// it, so a renamed field, an unknown text key or a misspelt picture never reaches a player.
std::string CheckBlueprint(std::string_view name);

// --- What they are made of

// Puts a component on a node; nullptr when it has one already.
using ComponentMaker = Component* (*)(Node&);
template <class T>
Component* MakeComponent(Node& node) {
  return node.Get<T>() ? nullptr : &node.Add<T>();
}
void AddBlueprintClass(std::string_view name, ComponentMaker maker);
void AddBlueprintElement(std::string_view element, std::initializer_list<ComponentMaker> makers);
void AddBlueprintTrait(std::string_view attribute, ComponentMaker maker);

// A class that blueprints may name, class="UIMain". One line in its .cpp file:
//   const RegisterClass<UIMain> kClass;
template <class T>
struct RegisterClass {
  RegisterClass() { AddBlueprintClass(game::TypeName<T>(), MakeComponent<T>); }
};

// An element and what it puts on its node: const RegisterElement<Image, Button> kButton("button");
template <class... Components>
struct RegisterElement {
  explicit RegisterElement(std::string_view element) { AddBlueprintElement(element, {MakeComponent<Components>...}); }
};

// What every element gets that has this attribute: const RegisterTrait<Button> kClick("click");
template <class T>
struct RegisterTrait {
  explicit RegisterTrait(std::string_view attribute) { AddBlueprintTrait(attribute, MakeComponent<T>); }
};

// --- A look

struct BlueprintElement;

// One element of a file with all that is in it. Cheap to copy. Live objects are never cloned: each copy is built anew.
class AnyBlueprint {
 public:
  AnyBlueprint() = default;
  explicit AnyBlueprint(std::shared_ptr<const BlueprintElement> element) : m_element(std::move(element)) {}
  static AnyBlueprint Load(std::string_view name);
  explicit operator bool() const { return m_element != nullptr; }

  // Throws DataError with everything that is wrong in the file, a line each; then nothing was built.
  Node& Build(Node& parent) const;

 private:
  std::shared_ptr<const BlueprintElement> m_element;
};

//   Blueprint<UIServerItem> m_serverItemTemplate;  // a field, bound like any other
//   UIServerItem& item = m_serverItemTemplate.Spawn(*m_content);
template <class T = Node>
class Blueprint : public AnyBlueprint {
 public:
  Blueprint() = default;
  explicit Blueprint(AnyBlueprint any) : AnyBlueprint(std::move(any)) {}
  // Loads the file NAME.xml; throws DataError when there is none.
  static Blueprint Load(std::string_view name) { return Blueprint(AnyBlueprint::Load(name)); }

  T& Spawn(Node& parent) const {
    Node& node = Build(parent);
    if constexpr (std::is_same_v<T, Node>) {
      return node;
    } else {
      return *node.Get<T>();
    }
  }
};

}  // namespace engine
