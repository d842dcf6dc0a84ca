/*
 * Passes the shortcuts of a component on to its node. Each goes through GetNode(), so calling one
 * in a constructor, while m_node is still null, ends in ThrowAbsent() instead of a null access.
 */
#include "engine/Component.h"

#include "core/Error.h"
#include "engine/Node.h"

namespace engine {

Node& Component::GetNode() const {
  if (!m_node) game::ThrowAbsent("node of", "Component");
  return *m_node;
}

void Component::Show() { GetNode().Show(); }
void Component::Hide() { GetNode().Hide(); }
void Component::SetActive(bool active) { GetNode().SetActive(active); }
bool Component::IsActive() const { return GetNode().IsActive(); }
bool Component::IsVisible() const { return GetNode().IsVisible(); }
void Component::Destroy() { GetNode().Destroy(); }
TaskHandle Component::Start(Task task) { return GetNode().Start(std::move(task)); }

}  // namespace engine
