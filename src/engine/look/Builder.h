#pragma once

#include <functional>
#include <memory>
#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Node.h"
#include "engine/look/Attributes.h"
#include "engine/look/BlueprintLibrary.h"
#include "engine/look/BoundScope.h"

namespace engine {

class Animator;

// Builds one blueprint with all that it uses. Nothing joins the tree before everything is found to be right.
class Builder {
 public:
  // Throws DataError with all errors, a line each.
  Node& Build(const BlueprintElement& blueprint, Node& parent);

  // Answers all errors, those of the templates inside included. An event without a handler is an error only inside of a
  // class, since a file without one serves several classes.
  std::string Check(const BlueprintElement& blueprint);

  void Fail(std::string_view text);
  void Fail(const BlueprintElement& at, std::string_view text);
  bool OnlyChecks() const { return m_onlyChecks; }

 private:
  friend class Attributes;
  friend class Animator;

  struct Attribute {
    std::string_view Name;
    std::string_view Value;
    const BlueprintElement* Origin = nullptr;  // the element that carries the attribute, or its style
    // Set by the element that uses this blueprint, so names in it belong to what lies around that element.
    bool IsFromUse = false;
    bool IsRead = false;
  };
  // An attribute that names another element.
  struct Link {
    BoundScope* Scope;
    pugi::xml_node Element;
    std::string_view Id;
    std::function<bool(Node&)> Take;
  };
  using Place = BlueprintElement;

  void Assemble(const BlueprintElement& blueprint, Node& holder);
  bool Resolve(Place& at, const BoundScope* scope, std::vector<Place>& uses);
  void BuildElement(Node& parent, Place at, BoundScope* scope);
  Node& AddNode(Node& parent, BoundScope* outer);
  void BuildChildren(Node& node, pugi::xml_node element, BoundScope& scope);
  void AddTemplate(pugi::xml_node element, BoundScope& scope);
  void AddComponents(Node& node);
  void AddClasses(Node& node, std::string_view names);
  void ReadNode(Node& node);
  void ReadPlace(Node& node, Attributes& in);
  void ReadLook(Node& node, Attributes& in);
  void ReadAnimation(Animator& animator, std::string_view name);

  void Gather(const Place& from, bool fromUse);
  void Set(Attribute attribute);
  Attribute* Find(std::string_view name);
  std::string_view Take(std::string_view name);
  BoundScope& ScopeOf(const Attribute& attribute) const;

  static unsigned InitialOf(std::string_view name) { return 1u << (name.front() & 31); }

  std::vector<Attribute> m_attributes;  // attributes of the element that is being built
  unsigned m_initials = 0;              // a bit for each first letter of their names, since most attributes are missing
  Place m_at;
  BoundScope* m_scope = nullptr;
  std::vector<std::unique_ptr<BoundScope>> m_scopes;  // the outer ones first
  std::vector<Link> m_links;
  std::vector<BlueprintElement> m_templates;
  std::string m_errors;  // a line each
  bool m_onlyChecks = false;
};

}  // namespace engine
