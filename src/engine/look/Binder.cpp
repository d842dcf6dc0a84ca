/*
 * Does the work behind a component's Bind(): looks up its fields by id in the scope and puts its
 * handlers into the slots of events. A lookup that finds nothing fitting returns an empty result,
 * and the scope is told if the id was needed or is of the wrong kind. Connect() takes the events
 * it matches out of the scope's list; the rest stay there for other classes or the scope around.
 */
#include "engine/look/Binder.h"

#include <optional>

#include "core/Numbers.h"
#include "engine/look/BoundScope.h"

namespace engine {
namespace {

using Value = Binder::Value;
using Handler = std::function<void(const Value&)>;

// Reads the constant of the file as the type that the handler takes.
std::optional<Value> Read(std::string_view text, const Value& kind) {
  // Only the type held in kind matters, not its value. Connect() deals with monostate itself, so
  // float is what remains at the end.
  if (std::holds_alternative<std::string>(kind)) return std::string(text);
  if (std::holds_alternative<bool>(kind)) {
    if (text != "true" && text != "false") return std::nullopt;
    return text == "true";
  }
  if (std::holds_alternative<int>(kind)) {
    const auto number = game::ParseInt(text);
    return number ? std::optional<Value>(*number) : std::nullopt;
  }
  const auto number = game::ParseFloat(text);
  return number ? std::optional<Value>(*number) : std::nullopt;
}

// Connects one event with the handler, which gets a constant or the value that the control gives.
struct Tie {
  const Handler& To;
  const Value& Kind;
  const std::optional<Value>& Known;

  bool operator()(Listener<>* slot) const {
    // This event brings no value of its own, so click="OnClickTab" without a constant is refused
    // for an int handler.
    if (!Known) return false;
    *slot = [to = To, value = *Known] { to(value); };
    return true;
  }
  template <class T>
  bool operator()(Listener<T>* slot) const {
    if (Known) {
      *slot = [to = To, value = *Known](T) { to(value); };
      return true;
    }
    // The types must match exactly, because On() takes the value out with std::get: an int handler
    // cannot follow a float listener.
    if (!std::holds_alternative<std::remove_cvref_t<T>>(Kind)) return false;
    *slot = [to = To](T value) { to(value); };
    return true;
  }
};

}  // namespace

bool Binder::Has(std::string_view name) const { return m_scope.Find(name) != nullptr; }

bool Binder::Continues(std::string_view first, std::string_view next) const { return m_scope.Continues(first, next); }

Node* Binder::Find(std::string_view name, bool needed) {
  const BoundScope::Id* found = m_scope.Find(name);
  if (found && found->Target) return found->Target;
  if (found) {
    // An id that names a template is an error even for an optional field; only a missing id is
    // forgiven.
    FailKind(name, "element");
  } else if (needed) {
    m_scope.Fail(std::string(m_className) + " needs " + std::string(name));
  }
  return nullptr;
}

AnyBlueprint Binder::FindTemplate(std::string_view name, bool needed) {
  const BoundScope::Id* found = m_scope.Find(name);
  if (found && found->Template) return found->Template;
  if (found) {
    FailKind(name, "template");
  } else if (needed) {
    m_scope.Fail(std::string(m_className) + " needs the template " + std::string(name));
  }
  return {};
}

void Binder::FailKind(std::string_view name, std::string_view kind) {
  m_scope.Fail(std::string(m_className) + ": " + std::string(name) + " is no " + std::string(kind));
}

void Binder::Connect(std::string_view name, const Value& kind, Handler handler) {
  // The element may have been moved elsewhere and outlive the class.
  const Handler safe = [owner = Weak<Component>(m_component), handler = std::move(handler)](const Value& value) {
    if (owner) handler(value);
  };
  // Each event of this name is removed, even one that fails, so that BoundScope::Bind() does not
  // report it again as unhandled.
  std::erase_if(m_scope.Events(), [&](const NamedEvent& event) {
    if (event.Handler != name) return false;
    const bool takesNothing = std::holds_alternative<std::monostate>(kind);
    std::optional<Value> known;
    if (takesNothing) {
      known = kind;
    } else if (!event.Constant.empty()) {
      known = Read(event.Constant, kind);
    }
    // Without this test an unreadable constant would just leave known empty, and a float listener
    // would pass on the control's value instead.
    const bool isMisread = !event.Constant.empty() && (takesNothing || !known);
    if (isMisread || !std::visit(Tie{safe, kind, known}, event.Slot)) {
      event.Fail(std::string(name) + " does not take " +
                 (event.Constant.empty() ? "this" : std::string(event.Constant)));
    }
    return true;
  });
}

}  // namespace engine
