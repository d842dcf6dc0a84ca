#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "battleview/CharacterInstance.h"
#include "core/ObjectPool.h"
#include "core/OrderedMap.h"
#include "core/Singleton.h"
#include "engine/Node.h"

namespace game {

struct CharacterData;

// The views of characters, in a pool for each template. One that is still in use when its scene ends is destroyed.
class CharacterInstanceManager : public TMonoSingleton<CharacterInstanceManager> {
 public:
  using TMonoSingleton::Create;  // the manager itself
  ~CharacterInstanceManager() override;

  // Takes a view for a battle. The caller sets its parent and its place; it keeps scale, direction and bars of its last
  // use.
  CharacterInstance& Load(std::string_view templateName);
  void Return(CharacterInstance& view);

  // For a screen: stands still in the middle of the parent. Without a sort key it is drawn with its parent.
  //   CharacterInstance& model = Characters().Create(*data, *m_place, 1.4f);
  //   ...
  //   model.Destroy();
  CharacterInstance& Create(const CharacterData& character, engine::Node& parent, float scale,
                            std::optional<engine::SortKey> sorting = {});

 protected:
  void Initialize() override;

 private:
  struct Pool {
    engine::Weak<engine::Node> Node;  // holds the views that nobody uses
    ObjectPool<engine::Weak<CharacterInstance>> Views;
  };
  Pool& PoolOf(std::string_view templateName);

  engine::Weak<engine::Node> m_node;
  OrderedMap<std::string, Pool> m_characterInstances;
};

inline CharacterInstanceManager& Characters() { return *CharacterInstanceManager::Instance(); }

}  // namespace game
