#include "battleview/CharacterInstanceManager.h"

#include "engine/FrameLoop.h"
#include "gamedata/tables/CharacterData.h"

namespace game {

void CharacterInstanceManager::Initialize() { m_node = engine::Frames().Root().AddChild("CharacterInstanceManager"); }

CharacterInstanceManager::~CharacterInstanceManager() {
  if (m_node) m_node->Destroy();
}

engine::Node& CharacterInstanceManager::PoolOf(std::string_view templateName) {
  if (const auto* pool = m_characterInstances.Find(templateName)) return **pool;
  std::string name(templateName);
  engine::Node& pool = m_node->AddChild(name);
  m_characterInstances.Add(std::move(name), pool);
  return pool;
}

CharacterInstance& CharacterInstanceManager::Load(std::string_view templateName) {
  engine::Node& pool = PoolOf(templateName);
  if (const auto free = pool.FirstInvisibleChild()) {
    free->Show();
    return *free->Get<CharacterInstance>();
  }
  static constexpr std::string_view kFrame = "CharacterInstance";
  auto& view = engine::Blueprint<CharacterInstance>::Load(kFrame).Spawn(pool);
  view.SetFigure(templateName);
  view.ResetInstance();
  return view;
}

void CharacterInstanceManager::Return(CharacterInstance& view) {
  view.DetachAllEffects();
  view.Hide();
  view.ResetInstance();
  view.GetNode().SetParentInPlace(PoolOf(view.TemplateName()));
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
  view.SetAnimation("Idle", true);
  return view;
}

}  // namespace game
