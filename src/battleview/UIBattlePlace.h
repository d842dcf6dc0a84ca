#pragma once

#include <array>
#include <string>
#include <vector>

#include "battleview/CharacterInstance.h"
#include "ui/kit/Kit.h"

namespace game {

// The picture of the place where the current stage is fought for. A stage without a place of its own is fought for in
// the town.
std::string PlaceOfBattle();

// Shows the place after the battle, with the party as it has come out of it: cheering, resting or beaten. A hero who
// joins the party then stands in the middle.
class UIBattlePlace : public Component {
 public:
  void Bind(Binder& b) override;

  struct Fighter {
    int CharacterID = 0;
    bool HasFallen = false;
  };

  // New heroes stay out of sight until Welcome().
  void Gather(const List<Fighter>& party, bool isWin, const List<int>& newHeroes = {});
  // Shows the new heroes. Returns false when there are none.
  bool Welcome();
  // Gives the figures back to their pool.
  void Dismiss();

 private:
  void Put(int characterID, std::string_view animation);

  Weak<Image> m_picture;
  Weak<Node> m_winGo;
  Weak<Node> m_loseGo;
  Weak<Node> m_newHeroGo;
  std::array<Weak<Node>, 7> m_heroPlaces;  // from the middle outwards
  std::size_t m_taken = 0;
  std::size_t m_newHeroes = 0;
  std::vector<Weak<CharacterInstance>> m_heroes;
};

}  // namespace game
