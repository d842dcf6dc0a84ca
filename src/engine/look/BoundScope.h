#pragma once

#include <memory>
#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/look/Attributes.h"
#include "engine/look/Blueprint.h"
#include "engine/look/BlueprintLibrary.h"

namespace engine {

class Builder;

class BoundScope;

// An event of an element that names a handler: click="OnClickTab 3".
struct NamedEvent {
  std::string_view Handler;
  std::string_view Constant;
  EventSlot Slot;
  const BoundScope* Origin;
  pugi::xml_node Element;

  void Fail(std::string_view text) const;
};

// What lies between an element with a class and the next ones inwards: the ids and events that belong to that class.
class BoundScope {
 public:
  struct Id {
    std::string_view Name;
    Node* Target = nullptr;
    AnyBlueprint Template;
  };

  BoundScope(Builder& builder, BoundScope* outer, std::shared_ptr<const BlueprintFile> file)
      : m_builder(builder), m_outer(outer), m_file(std::move(file)) {}

  const std::shared_ptr<const BlueprintFile>& File() const { return m_file; }
  BoundScope* Outer() const { return m_outer; }
  void AddClass(std::string_view name, Component& component) { m_classes.push_back({name, &component}); }

  void AddId(Id id, pugi::xml_node element);
  void AddEvent(std::string_view handlerAndConstant, EventSlot slot, pugi::xml_node element);
  // Finds an id here or in the scopes around; nullptr when there is none.
  const Id* Find(std::string_view name) const;
  // Whether the ids `first` and `next` stand in the same scope, so that both belong to one list.
  bool Continues(std::string_view first, std::string_view next) const;
  std::vector<NamedEvent>& Events() { return m_events; }

  // Gives ids and events to the classes. Events for which they have no handler go to the scope around.
  void Bind();
  void Fail(std::string_view text) const;
  void Fail(pugi::xml_node element, std::string_view text) const;
  std::string_view ClassName() const;  // of the nearest class, from here outwards

 private:
  const Id* FindHere(std::string_view name) const;

  Builder& m_builder;
  BoundScope* m_outer;
  std::shared_ptr<const BlueprintFile> m_file;
  std::vector<std::pair<std::string_view, Component*>> m_classes;
  std::vector<Id> m_ids;
  mutable std::size_t m_next = 0;  // where the next search begins: classes ask more or less in the order of the file
  std::vector<NamedEvent> m_events;
};

}  // namespace engine
