/*
 * Lends out character views from one pool per template name and takes them back. A pool is made at
 * the first request for its name, with a home node below m_node that holds its parked views.
 * Load() takes a view from the pool; Return() parks it and finds the same pool through
 * TemplateName(), which the build step sets from the home's name. Create() builds on Load() and
 * resets what a former user may have left.
 */
#include "battleview/CharacterInstanceManager.h"

#include "engine/FrameLoop.h"
#include "gamedata/tables/CharacterData.h"

namespace game {
namespace {

using View = engine::Weak<CharacterInstance>;

// A view that was destroyed with its scene is never used again.
bool IsParked(const View& view) { return view && view->isReusable(); }

void Unpark(const View& view) { view->Unpark(); }

void DestroyNode(const View& view) {
  // The view may already be gone with the node it hung on.
  if (view) view->GetNode().Destroy();
}

// `home` is named after the template.
ObjectPool<View> ViewsOf(engine::Weak<engine::Node> home) {
  const auto build = [home]() -> View {
    auto& view = engine::Blueprint<CharacterInstance>::Load("CharacterInstance").Spawn(*home);
    view.SetFigure(home->Name());
    return view;
  };
  return {0, IsParked, build, Unpark, DestroyNode};
}

}  // namespace

void CharacterInstanceManager::Initialize() { m_node = engine::Frames().Root().AddChild("CharacterInstanceManager"); }

CharacterInstanceManager::~CharacterInstanceManager() {
  if (m_node) m_node->Destroy();
}

CharacterInstanceManager::Pool& CharacterInstanceManager::PoolOf(std::string_view templateName) {
  if (Pool* known = m_characterInstances.Find(templateName)) return *known;
  engine::Node& home = m_node->AddChild(std::string(templateName));
  return m_characterInstances.Add(home.Name(), Pool{home, ViewsOf(home)});
}

CharacterInstance& CharacterInstanceManager::Load(std::string_view templateName) {
  return *PoolOf(templateName).Views.PopObject();
}

void CharacterInstanceManager::Return(CharacterInstance& view) {
  view.Park();
  view.GetNode().SetParentInPlace(*PoolOf(view.TemplateName()).Node);
}

CharacterInstance& CharacterInstanceManager::Create(const CharacterData& character, engine::Node& parent, float scale,
                                                    std::optional<engine::SortKey> sorting) {
  CharacterInstance& view = Load(character.Prefab);
  view.GetNode().SetParent(parent);
  view.GetNode().SetOffset({});
  view.SetLocalScale(scale);
  view.SetHpRageActive(false);
  view.SetDirection(true);
  view.AdjustSortingOrderByYPos = false;
  view.SetSorting(sorting);
  // Forced, because "Idle" may already be the current animation and would then not begin again.
  view.SetAnimation("Idle", true);
  return view;
}

}  // namespace game
