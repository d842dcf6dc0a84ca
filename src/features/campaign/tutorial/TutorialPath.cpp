/*
 * Searches the visible tree depth first, parents before children, and uses up one name of the path
 * at each match.
 */
#include "features/campaign/tutorial/TutorialPath.h"

#include "engine/FrameLoop.h"

namespace game {
namespace {

using engine::Checked;
using engine::Node;

Checked<Node> FindFrom(Node& node, std::string_view path) {
  if (!node.IsVisible()) return nullptr;
  const std::size_t slash = path.find('/');
  if (node.Name() == path.substr(0, slash)) {
    if (slash == std::string_view::npos) return &node;
    // Below a match only the rest is sought. Each call has its own copy of the path, so a failed
    // branch doesn't shorten it for the next.
    path.remove_prefix(slash + 1);
  }
  for (const auto& child : node.Children()) {
    if (const auto found = FindFrom(*child, path)) return found;
  }
  return nullptr;
}

}  // namespace

Checked<Node> FindVisibleNode(std::string_view path) { return FindFrom(engine::Frames().Root(), path); }

}  // namespace game
