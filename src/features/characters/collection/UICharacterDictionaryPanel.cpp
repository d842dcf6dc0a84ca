/*
 * Lists the collection in three sections by grade and lets the player claim rewards or look at a
 * character. Refresh redraws the sections, the level and the claim button from the player's
 * current data, both when the panel is shown and after a claim. A single claim goes straight on to
 * OnClaimed, while claiming all first opens a popup that gets OnClaimed as its callback.
 */
#include "features/characters/collection/UICharacterDictionaryPanel.h"

#include "features/characters/collection/Collection.h"
#include "features/characters/collection/UICollectionLevel.h"
#include "features/characters/roster/UICharacterMenu.h"
#include "features/characters/sheet/CharacterPreview.h"
#include "gamedata/tables/CharacterData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "ui/routes/CharacterRoutes.h"
#include "ui/widgets/UIGetItemPopup.h"

namespace game {
namespace {

const RegisterClass<UICharacterDictionaryPanel> kClass;

constexpr int kSections = 3;
// Takes the place of a character's ID in the request that claims everything at once.
constexpr int kAllCharacters = 0;

// Grades other than rare and heroic land in section 0, so the result stays below kSections and can
// index both section lists.
std::size_t SectionOf(const CharacterData& character) {
  if (character.Grade == GradeEnum::kHeroic) return 2;
  return character.Grade == GradeEnum::kRare ? 1 : 0;
}

Ref<UICharacterItemData> AsNew(const CharacterData& character) { return MakePreview(character.ID, character.Grade, 1); }

// The sheet's arrows walk through the characters of the same born grade.
void OpenPreview(const CharacterData& character) {
  CharacterInfoRoute route{.Character = AsNew(character), .As = CharacterInfoRoute::View::kCollection};
  for (const auto& other : CollectionCharacters()) {
    // The tapped character passes this test too, so the list holds it at its own place in the
    // collection's order.
    if (other->Grade == character.Grade) route.Others.push_back(AsNew(*other));
  }
  Ui().Open(route);
}

}  // namespace

void UICharacterDictionaryPanel::Bind(Binder& b) {
  b("m_itemTemplate", m_itemTemplate)("m_level", m_level);
  b("m_sections", m_sections, kSections)("m_gradeContentTransforms", m_gradeContentTransforms, kSections);
  b("m_rewardAllButton", m_rewardAllButton)("m_rewardAllButtonOff", m_rewardAllButtonOff);
  b.On("OnClickRewardAll", &UICharacterDictionaryPanel::OnClickRewardAll);
  b.On("OnClickNoReward", &UICharacterDictionaryPanel::OnClickNoReward);
  b.On("OnClickInfo", &UICharacterDictionaryPanel::OnClickInfo);
}

void UICharacterDictionaryPanel::OnPanel() {
  Show();
  Refresh();
}

void UICharacterDictionaryPanel::Refresh() {
  UpdateDictionrayItems();
  UpdateDictionaryLevel();
  UpdateGetRewardAble();
}

void UICharacterDictionaryPanel::UpdateDictionrayItems() {
  for (std::size_t section = 0; section < m_sections.size(); ++section) ShowSection(section);
}

void UICharacterDictionaryPanel::UpdateDictionaryLevel() { m_level->Refresh(); }

void UICharacterDictionaryPanel::UpdateGetRewardAble() {
  ShowTwin(m_rewardAllButton, m_rewardAllButtonOff, HasCollectionReward());
}

void UICharacterDictionaryPanel::ShowSection(std::size_t section) {
  auto characters = CollectionCharacters();
  // Erasing keeps the order of CollectionCharacters within the section. A section that ends up
  // empty is hidden as a whole.
  std::erase_if(characters, [section](const auto& character) { return SectionOf(*character) != section; });
  m_sections[section]->SetActive(!characters.empty());
  ShowRows(*m_gradeContentTransforms[section], m_itemTemplate, characters,
           [this](UICharacterDictionrayItem& item, Row<CharacterData> character) {
             item.Setup(character);
             item.Clicked = [this](const UICharacterDictionrayItem& tapped) { OnClickCharacter(tapped); };
           });
}

void UICharacterDictionaryPanel::OnClickCharacter(const UICharacterDictionrayItem& item) {
  // The same tap has two meanings: it claims while the item has a reward, and opens the preview
  // otherwise.
  if (!item.IsGetReward) return OpenPreview(*item.CharacterData);
  Accept();
  Api().SendEncyclopediaReward(item.CharacterData->ID, Alive(this, [this](const RewardResult&) {
                                 Ui().UpdateCurrency(true);
                                 OnClaimed();
                               }));
}

void UICharacterDictionaryPanel::OnClickRewardAll() {
  Accept();
  Api().SendEncyclopediaReward(kAllCharacters, Alive(this, [this](const RewardResult& reward) { ShowReward(reward); }));
}

void UICharacterDictionaryPanel::ShowReward(const RewardResult& reward) {
  const auto popup = Ui().Open<UIGetItemPopup>();
  // OnClaimed is left to the popup's callback, so this method doesn't open the level-up screen on
  // top of the rewards.
  popup->SetInfo(reward, {}, Alive(this, [this] { OnClaimed(); }));
  popup->AddEncyclopediaExp(Player().ExpEncyclopedia);
}

// Both ways of claiming end here. The panel and the menu's notice are brought up to date first,
// and the level-up screen opens last, over a panel that already shows the new state.
void UICharacterDictionaryPanel::OnClaimed() {
  Refresh();
  Ui().Get<UICharacterMenu>()->UpdateNotice(UICharacterMenu::TapType::kCollection);
  if (Player().IsEncyclopediaLevelUp) Ui().Open(UIType::kCharacterDictionrayLevelUp);
}

void UICharacterDictionaryPanel::OnClickNoReward() { Refuse("ui_collection_no_reward"); }

void UICharacterDictionaryPanel::OnClickInfo() { LeadTo(UIType::kCharacterDictionray); }

}  // namespace game
