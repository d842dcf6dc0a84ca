#pragma once

#include <functional>
#include <iterator>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>

#include "engine/Node.h"
#include "engine/Weak.h"
#include "engine/look/Attributes.h"
#include "engine/look/Blueprint.h"

namespace engine {

class BoundScope;

// Ties the fields and handlers of a class to the ids and events of its blueprint. Ids, fields and handlers carry the
// same names, so one search finds all three:
//
//   void UIMain::Bind(Binder& b) {
//     b("m_topGo", m_topGo)                          // Weak<Node>
//      ("m_textLevel", m_textLevel)                  // Weak<Label>: the node's label
//      ("m_toggleOnList", m_toggleOnList, 5)         // List<Weak<Node>>: ids m_toggleOnList[0] to [4]
//      ("m_itemTemplate", m_itemTemplate)            // Blueprint<UIItem>
//      .Optional("m_newMark", m_newMark)
//      .On("OnClickProfile", &UIMain::OnClickProfile)
//      .On("OnClickTab", &UIMain::OnClickTab);       // void OnClickTab(int): click="OnClickTab 3"
//   }
//
// An id belongs to the nearest element around it that has a class; one that is not found there is looked for outwards.
// An element may have several classes, class="UICurrency UITooltip"; they share its ids.
// Whatever is missing or of another kind is reported with all other errors of the file, and nothing is built.
class Binder {
 public:
  // The types of a handler's argument.
  using Value = std::variant<std::monostate, bool, int, float, std::string>;

  Binder(BoundScope& scope, std::string_view className, Component& component)
      : m_scope(scope), m_className(className), m_component(component) {}

  template <class Field>
  Binder& operator()(std::string_view name, Field& field) {
    if constexpr (kIsList<Field>) {
      FillList(name, field);
    } else if constexpr (requires { std::size(field); }) {
      for (std::size_t i = 0; i < std::size(field); ++i) Fill(Indexed(name, i), field[i], true);
    } else {
      Fill(name, field, true);
    }
    return *this;
  }
  // Binds a list of exactly this many elements, like an array. Without a number it takes as many as there are, at least
  // one.
  template <class Field>
  Binder& operator()(std::string_view name, Field& list, int count) {
    list.clear();
    list.resize(static_cast<std::size_t>(count));
    for (std::size_t i = 0; i < list.size(); ++i) Fill(Indexed(name, i), list[i], true);
    return *this;
  }
  template <class Field>
  Binder& Optional(std::string_view name, Field& field) {
    if constexpr (kIsList<Field>) {
      if (Has(Indexed(name, 0))) FillList(name, field);
    } else {
      Fill(name, field, false);
    }
    return *this;
  }

  // Binds a handler. It takes nothing, a constant from the file (int, enumeration, bool, float, text) or the control's
  // new value (bool, float, text).
  template <class T, class Result>
  Binder& On(std::string_view name, Result (T::*method)()) {
    T* self = static_cast<T*>(&m_component);
    Connect(name, Value(), [self, method](const Value&) { (self->*method)(); });
    return *this;
  }
  template <class T, class Result, class Argument>
  Binder& On(std::string_view name, Result (T::*method)(Argument)) {
    T* self = static_cast<T*>(&m_component);
    using Plain = std::remove_cvref_t<Argument>;
    using Held = std::conditional_t<std::is_enum_v<Plain>, int, Plain>;
    Connect(name, Held(),
            [self, method](const Value& value) { (self->*method)(static_cast<Plain>(std::get<Held>(value))); });
    return *this;
  }

 private:
  template <class Field>
  static constexpr bool kIsList = requires(Field& field) {
    field.resize(1);
  };

  template <class T>
  void Fill(std::string_view name, Weak<T>& field, bool needed) {
    Node* node = Find(name, needed);
    if (!node) return;
    if constexpr (std::is_same_v<T, Node>) {
      field = node;
    } else {
      field = node->Get<T>().Get();
      if (!field) FailKind(name, game::TypeName<T>());
    }
  }
  template <class T>
  void Fill(std::string_view name, Blueprint<T>& field, bool needed) {
    field = Blueprint<T>(FindTemplate(name, needed));
  }
  template <class List>
  void FillList(std::string_view name, List& list) {
    list.clear();
    do {
      list.emplace_back();
      Fill(Indexed(name, list.size() - 1), list.back(), true);
    } while (Continues(Indexed(name, 0), Indexed(name, list.size())));
  }

  static std::string Indexed(std::string_view name, std::size_t index) {
    return std::string(name) + '[' + std::to_string(index) + ']';
  }
  bool Has(std::string_view name) const;
  bool Continues(std::string_view first, std::string_view next) const;
  Node* Find(std::string_view name, bool needed);
  AnyBlueprint FindTemplate(std::string_view name, bool needed);
  void FailKind(std::string_view name, std::string_view kind);
  void Connect(std::string_view name, const Value& kind, std::function<void(const Value&)> handler);

  BoundScope& m_scope;
  std::string_view m_className;
  Component& m_component;
};

}  // namespace engine
