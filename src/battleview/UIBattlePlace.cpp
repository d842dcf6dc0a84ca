/*
 * Sets up the scene behind a battle's result: the picture of the place, the party in poses that
 * fit the outcome, and the heroes who join. Gather clears the old scene and fills the places
 * through Put, new heroes first, and Welcome reveals those later. m_taken is the next free place,
 * and m_newHeroes tells how many places from the front belong to newcomers.
 */
#include "battleview/UIBattlePlace.h"

#include <utility>

#include "battleview/CharacterInstanceManager.h"
#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "ui/start/StageBackground.h"

namespace game {
namespace {

const RegisterClass<UIBattlePlace> kClass;

std::string_view PoseOf(bool hasFallen, bool isWin) {
  if (isWin) return hasFallen ? "Sit" : "Victory";
  return hasFallen ? "Beaten" : "Stun";
}

}  // namespace

std::string PlaceOfBattle() {
  const std::string place = StagePicture();
  return place.empty() ? "bg_halvenor_square" : place;
}

void UIBattlePlace::Bind(Binder& b) {
  b("m_picture", m_picture)("m_winGo", m_winGo)("m_loseGo", m_loseGo)("m_newHeroGo", m_newHeroGo);
  b("m_heroPlaces", m_heroPlaces);
}

void UIBattlePlace::Gather(const List<Fighter>& party, bool isWin, const List<int>& newHeroes) {
  Dismiss();
  m_picture->SetPicture(PlaceOfBattle());
  m_winGo->SetActive(isWin);
  m_loseGo->SetActive(!isWin);
  for (const int hero : newHeroes) Put(hero, "Victory");
  // Put has just shown the newcomers, so they are hidden again here. They keep the first places,
  // and the party continues behind them.
  m_newHeroes = m_taken;
  for (std::size_t i = 0; i < m_newHeroes; ++i) m_heroPlaces[i]->Hide();

  // A party of four takes places 1 to 4, and a party of three takes 0 to 2.
  if (newHeroes.empty() && party.size() % 2 == 0) m_taken = 1;  // leaves the middle free
  for (const Fighter& fighter : party) Put(fighter.CharacterID, PoseOf(fighter.HasFallen, isWin));
}

void UIBattlePlace::Put(int characterID, std::string_view animation) {
  // Whoever comes after the last place is filled is left out without an error.
  if (m_taken == m_heroPlaces.size()) return;
  Node& place = *m_heroPlaces[m_taken++];
  const auto row = Data().CharacterDataStorage()->GetCharacterData(characterID);
  CharacterInstance& view = Characters().Create(*row, place, row->Scale);
  view.SetDirection(place.Offset().X <= 0);  // everybody looks to the middle
  view.SetAnimation(animation);
  // m_taken has already grown here, so the figure in place 0 plays at 0.94 and the one in place 6
  // at 0.58.
  view.SetAnimationTimeScale(1 - 0.06f * static_cast<float>(m_taken));  // so that they do not all cheer in step
  m_heroes.emplace_back(view);
  place.Show();
}

bool UIBattlePlace::Welcome() {
  m_newHeroGo->SetActive(m_newHeroes > 0);
  for (std::size_t i = 0; i < m_newHeroes; ++i) m_heroPlaces[i]->Show();
  return m_newHeroes > 0;
}

void UIBattlePlace::Dismiss() {
  for (const auto& hero : std::exchange(m_heroes, {})) hero->Destroy();
  for (const auto& place : m_heroPlaces) place->Hide();
  m_newHeroGo->Hide();
  m_taken = m_newHeroes = 0;
}

}  // namespace game
