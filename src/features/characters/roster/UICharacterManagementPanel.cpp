/*
 * Lists the player's characters in a pooled grid, narrowed by a realm filter, and shows their
 * number against the room for them. OnPanel makes the entries and Filtered picks from them, so a
 * tap on the filter redraws the grid without making them again. RefreshList sorts the same entries
 * anew, while UpdateCharacterInven rewrites just the count.
 */
#include "features/characters/roster/UICharacterManagementPanel.h"

#include <algorithm>

#include "core/Format.h"
#include "features/characters/equipment/Equipment.h"
#include "features/characters/roster/UICharacterMenu.h"
#include "gamedata/tables/CharacterData.h"
#include "model/CharacterInfoComparer.h"
#include "player/ClientDataManager.h"
#include "player/LocalChanges.h"
#include "ui/routes/CharacterRoutes.h"
#include "ui/widgets/UICurrency.h"

namespace game {
namespace {

const RegisterClass<UICharacterManagementPanel> kClass;

const CharacterInfoComparer kStrongestFirst(CharacterSortType::kAttack);

}  // namespace

void UICharacterManagementPanel::Bind(Binder& b) {
  b("m_grid", m_grid)("m_filter", m_filter)("m_textCount", m_textCount)("m_emptyGo", m_emptyGo);
  b.On("OnClickAllAutoRelease", &UICharacterManagementPanel::OnClickAllAutoRelease);
  b.On("OnClickExpand", &UICharacterManagementPanel::OnClickExpand);
}

void UICharacterManagementPanel::OnCreate() {
  m_filter->Clicked = [this](int realm) { OnClickFilter(realm); };
  // The handler is attached when the pool makes an item, not when the item is filled. It gets the
  // character as an argument, so it stays right when the item later shows somebody else.
  m_grid.WhenMade([this](UIRosterItem& item) {
    item.Icon().Clicked = [this](const Ref<UICharacterItemData>& character) { OnClickCharacter(character); };
  });
}

void UICharacterManagementPanel::OnPanel() {
  Show();
  SortCharacters(kStrongestFirst);
  m_uiCharacterItemDatas = EntriesOf(Player().TempCharacterInfos, UIType::kCharacterMenu);
  // The filter is reset before the grid is filled, because Filtered asks it which entries to take.
  m_filter->SetRealm(UIRealmFilter::kAllRealms);
  ShowFiltered();
  UpdateCharacterInven();
}

void UICharacterManagementPanel::UpdateCharacterInven() {
  const int count = static_cast<int>(Player().TempCharacterInfos.size());
  const int room = Player().CharacterInven;
  // Being full is not yet marked: 100 of 100 stays plain, while 101 of 100 shows the 101 in the
  // disabled colour.
  m_textCount->SetText(count > room
                           ? Format("<color=#{0}>{1}</color>/{2}", UICurrency::CurrencyDisableColor, count, room)
                           : Format("{0}/{1}", count, room));
}

void UICharacterManagementPanel::RefreshList() {
  // This sorts the entries made by the last OnPanel. Characters gained or lost since then are not
  // picked up here.
  std::ranges::sort(m_uiCharacterItemDatas, kStrongestFirst, &UICharacterItemData::TempCharacterInfo);
  m_grid.SetData(Filtered());
  GetNode().GetInParents<UICharacterMenu>()->UpdateNotice(UICharacterMenu::TapType::kCharacter);
}

void UICharacterManagementPanel::SetCheckDismiss(bool isCheck, const Ref<UICharacterItemData>& character) {
  // Erasing first keeps a character in the list at most once: marking it twice leaves one entry,
  // and unmarking one that has no mark changes nothing.
  std::erase(m_checkedDatas, character);
  if (isCheck) m_checkedDatas.push_back(character);
}

// --- One realm or all

List<Ref<UICharacterItemData>> UICharacterManagementPanel::Filtered() const {
  List<Ref<UICharacterItemData>> filtered;
  std::ranges::copy_if(m_uiCharacterItemDatas, std::back_inserter(filtered),
                       [this](const auto& character) { return m_filter->Accepts(*character->CharacterData); });
  return filtered;
}

void UICharacterManagementPanel::OnClickFilter(int sortType) {
  Accept(SoundType::sfx_UI_toggle_onoff);
  m_filter->SetRealm(sortType);
  ShowFiltered();
}

void UICharacterManagementPanel::ShowFiltered() {
  m_grid.Initialize(Filtered());
  m_emptyGo->SetActive(m_grid.Count() == 0);
}

// --- Taps

void UICharacterManagementPanel::OnClickCharacter(const Ref<UICharacterItemData>& character) {
  // The entries of the grid go along, so the arrows of the character sheet step through just the
  // realm that is listed.
  Ui().Open(CharacterInfoRoute{.Character = character, .Others = m_grid.Entries()});
}

void UICharacterManagementPanel::OnClickExpand() { LeadTo(UIType::kCharacterSlotExpand); }

void UICharacterManagementPanel::OnClickAllAutoRelease() {
  // Gathers the equipped items from the whole inventory, whatever the filter shows. The question
  // keeps its own copy of the list, so a yes takes off what was worn when it was asked.
  List<Ref<Item>> worn;
  std::ranges::copy_if(Player().Items, std::back_inserter(worn), [](const auto& item) { return item->IsEquipped(); });
  if (worn.empty()) return Refuse("mn_gear_nobody_wears_any");
  Accept();
  const std::string question = Texts().GetString("mn_character_24");
  Ui().Ask({.title = question,
            .message = question,
            .ok = Alive(this, [this, worn] { TakeOff(worn); }),
            .cancelButton = true,
            .closeButton = true});
}

void UICharacterManagementPanel::TakeOff(const List<Ref<Item>>& worn) {
  // The order goes by attack, which equipment can change, so the list is sorted again once the
  // items are off.
  RequestTakeOff(worn, Alive(this, [this] { RefreshList(); }));
}

}  // namespace game
