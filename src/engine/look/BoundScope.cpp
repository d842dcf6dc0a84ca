/*
 * Collects the ids and events of one scope and offers them to its classes in Bind(). Lookups go
 * outwards from scope to scope, and so do events that no class has taken. Inner scopes must
 * therefore be bound before the outer ones.
 */
#include "engine/look/BoundScope.h"

#include "engine/look/Binder.h"
#include "engine/look/Builder.h"

namespace engine {

// The event may have moved to an outer scope by now, but the message needs the file where it was
// written. Origin must still exist then.
void NamedEvent::Fail(std::string_view text) const { Origin->Fail(Element, text); }

std::string_view BoundScope::ClassName() const {
  if (!m_classes.empty()) return m_classes.front().first;
  return m_outer ? m_outer->ClassName() : "";
}

void BoundScope::AddId(Id id, pugi::xml_node element) {
  // Only this scope is searched: an id may repeat one further out, which it then hides.
  if (FindHere(id.Name)) return Fail(element, "a second " + std::string(id.Name));
  m_ids.push_back(std::move(id));
}

void BoundScope::AddEvent(std::string_view handlerAndConstant, EventSlot slot, pugi::xml_node element) {
  // Only the first blank splits, so a text constant may contain more. "OnClickTab 3" splits at 10
  // into "OnClickTab" and "3".
  const auto blank = handlerAndConstant.find(' ');
  const auto constant = blank == std::string_view::npos ? "" : handlerAndConstant.substr(blank + 1);
  m_events.push_back({handlerAndConstant.substr(0, blank), constant, slot, this, element});
}

const BoundScope::Id* BoundScope::FindHere(std::string_view name) const {
  const std::size_t count = m_ids.size();
  for (std::size_t i = 0; i < count; ++i) {
    // Searches in a ring: with 4 ids and m_next 3 the places are 3, 0, 1, 2. Names are unique
    // here, so the start affects only speed.
    const std::size_t place = m_next + i < count ? m_next + i : m_next + i - count;
    if (m_ids[place].Name != name) continue;
    m_next = place + 1 < count ? place + 1 : 0;
    return &m_ids[place];
  }
  return nullptr;
}

const BoundScope::Id* BoundScope::Find(std::string_view name) const {
  for (const BoundScope* scope = this; scope; scope = scope->m_outer) {
    if (const Id* found = scope->FindHere(name)) return found;
  }
  return nullptr;
}

bool BoundScope::Continues(std::string_view first, std::string_view next) const {
  for (const BoundScope* scope = this; scope; scope = scope->m_outer) {
    // The nearest scope with the first id decides alone; a matching next id further out does not
    // lengthen the list.
    if (scope->FindHere(first)) return scope->FindHere(next) != nullptr;
  }
  return false;
}

void BoundScope::Bind() {
  for (const auto& [name, component] : m_classes) {
    Binder binder(*this, name, *component);
    component->Bind(binder);
  }
  for (NamedEvent& event : m_events) {
    // Only the outermost scope reports an unhandled event, as any scope before it may still have
    // the handler.
    if (m_outer) {
      m_outer->m_events.push_back(event);
    } else if (const auto name = event.Origin->ClassName(); !name.empty()) {
      event.Fail(std::string(name) + " has no handler " + std::string(event.Handler));
    } else if (!m_builder.OnlyChecks()) {
      event.Fail("nobody handles " + std::string(event.Handler));
    }
  }
  m_events.clear();
}

void BoundScope::Fail(std::string_view text) const { m_builder.Fail(m_file->Name + ": " + std::string(text)); }

void BoundScope::Fail(pugi::xml_node element, std::string_view text) const { m_builder.Fail({m_file, element}, text); }

}  // namespace engine
