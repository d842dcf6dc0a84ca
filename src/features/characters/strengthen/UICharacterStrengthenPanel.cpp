/*
 * Lets the player build up a StrengthenChoice and passes it on to the confirming popup.
 * UpdatePanel lists the characters, sets the bulk buttons and calls ResetTable, which empties the
 * choice and loads the full list. The first click on an icon sets the target and starts SetTable,
 * which flies the icon to its slot, creates the model and narrows the list; later clicks fill or
 * empty slots through ShowChoice. The entries carry a State derived from the choice, and the sort
 * reads it, so UpdateStates must run before SortedEntries.
 */
#include "features/characters/strengthen/UICharacterStrengthenPanel.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <utility>

#include "battleview/CharacterInstanceManager.h"
#include "core/Format.h"
#include "engine/animation/Tween.h"
#include "features/characters/sheet/UIGradeMark.h"
#include "features/characters/strengthen/BulkStrengthening.h"
#include "features/characters/strengthen/UICharacterStrengthenPopup.h"
#include "features/characters/strengthen/UIFastCharacterUpgradePopup.h"
#include "features/characters/strengthen/UIGradeMaterialSlot.h"
#include "features/characters/strengthen/UIStrengthenCheckPopup.h"
#include "model/CharacterInfoComparer.h"
#include "player/ClientDataManager.h"
#include "player/LocalChanges.h"
#include "shell/SpriteManager.h"
#include "ui/Story.h"
#include "ui/TutorialHooks.h"
#include "ui/kit/TouchBlock.h"
#include "ui/routes/InfoRoutes.h"
#include "ui/widgets/UIRealmFilter.h"

namespace game {
namespace {

const RegisterClass<UICharacterStrengthenPanel> kClass;

constexpr float kFlightSeconds = 0.3F;
constexpr float kModelDelaySeconds = 0.1F;
constexpr float kMaterialScale = 0.8F;

const CharacterInfoComparer kHighestGradeFirst(CharacterSortType::kGrade);

bool IsCompareStrengthenItems(const Ref<UICharacterStrengthenData>& a, const Ref<UICharacterStrengthenData>& b) {
  // The order of the enum decides first: kTarget is 3 and kMaterialRound is 5, so the target sorts
  // ahead of its possible materials. The grade decides only between equal states.
  return a->State != b->State ? a->State < b->State : kHighestGradeFirst(a->TempCharacterInfo, b->TempCharacterInfo);
}

bool IsTutorialCharacter(const Ref<UICharacterStrengthenData>& entry) {
  return entry->CharacterData->ID == kStrengthenChracterID && entry->TempCharacterInfo->Grade() == GradeEnum::kRare;
}

void SetTutorialItemName(const List<Ref<UICharacterStrengthenData>>& entries) {
  int number = 0;
  for (const auto& entry : entries) {
    // Numbers follow the order of the list passed in, from 0. The entries are shared between
    // loads, so a name may change when the list is loaded again.
    if (IsTutorialCharacter(entry)) entry->TutorialName = Format(kStrengthenCharacterName, number++);
  }
}

// While a lesson shows, the touch blocker is the lesson's: its steps wait for the flights.
std::optional<TouchBlock> BlockTouchesOutsideTutorial() {
  // An empty optional holds no block, so callers can keep the result in a local either way.
  if (IsTutorialShowing()) return std::nullopt;
  return std::optional<TouchBlock>(std::in_place);
}

// The icon's own place is the middle of its parent.
Task FlyHome(Weak<Node> icon, Vec2 from) {
  // This is no coroutine: the icon jumps to its start at the call, and the end point is read then
  // too. The parent must therefore have its final place before the call.
  icon->SetWorldPosition(from);
  return engine::MoveTo(icon, icon->Parent()->WorldPosition(), kFlightSeconds);
}

}  // namespace

void UICharacterStrengthenPanel::Bind(Binder& b) {
  using Panel = UICharacterStrengthenPanel;
  b("m_grid", m_grid)("m_filter", m_filter)("m_emptyGo", m_emptyGo)("m_targetPrompt", m_targetPrompt);
  b("m_slotsGo", m_slotsGo)("m_targetCharacterItem", m_targetCharacterItem);
  b("m_uiGradeMaterialSlots", m_uiGradeMaterialSlots)("m_topPanel", m_topPanel)("m_effect", m_effect);
  b("m_textName", m_textName)("m_grade", m_grade)("m_textDescription", m_textDescription)("m_modelPivot", m_modelPivot);
  b("m_strengthenButton", m_strengthenButton)("m_strengthenButtonOff", m_strengthenButtonOff);
  b("m_fastButton", m_fastButton)("m_suggestButton", m_suggestButton)("m_fastButtonOff", m_fastButtonOff);
  b.On("OnClickTargetSlot", &Panel::OnClickTargetSlot).On("OnClickMaterialSlot", &Panel::OnClickMaterialSlot);
  b.On("OnClickStrengthen", &Panel::OnClickStrengthen).On("OnClickBlocked", &Panel::OnClickBlocked);
  b.On("OnClickFastStrengthen", &Panel::OnClickFastStrengthen).On("OnClickInfo", &Panel::OnClickInfo);
  b.On("OnClickNoFastStrengthen", &Panel::OnClickNoFastStrengthen);
}

void UICharacterStrengthenPanel::OnCreate() {
  m_filter->Clicked = [this](int realm) { OnClickFilter(realm); };
  m_grid.WhenMade([this](UICharacterStrengthenItem& item) {
    // The handler is set once when an item is made, not on each Setup, because it gets the
    // character as an argument and depends on no entry.
    item.Clicked = [this](const auto& character, Vec2 position) { OnClickCharacterIcon(character, position); };
  });
}

void UICharacterStrengthenPanel::OnPanel() {
  Show();
  PlaySound(SoundType::sfx_UI_toggle_onoff);
  m_filter->SetRealm(UIRealmFilter::kAllRealms);
  UpdatePanel();
}

void UICharacterStrengthenPanel::UpdatePanel() {
  ListCharacters();
  // The bulk buttons depend on what the player owns and not on the choice, so they are updated
  // here and not in ResetTable.
  ButtonUpdate();
  ResetTable();
}

// --- The list

void UICharacterStrengthenPanel::ListCharacters() {
  SortCharacters(kHighestGradeFirst);
  m_characterStrengthenDatas.clear();
  for (const auto& character : Player().TempCharacterInfos) {
    // Characters at this grade are left out, so the list offers them neither as target nor as
    // material.
    if (character->Grade() == GradeEnum::kNormal) continue;
    m_characterStrengthenDatas.push_back(MakeRef<UICharacterStrengthenData>(character));
  }
}

void UICharacterStrengthenPanel::RemoveMaterialCharacter(std::string_view uid) {
  const auto entry = std::ranges::find_if(m_characterStrengthenDatas,
                                          [uid](const auto& one) { return one->TempCharacterInfo->UID() == uid; });
  // A UID that is not listed is ignored.
  if (entry == m_characterStrengthenDatas.end()) return;
  // The grid comes first, because erase makes the iterator invalid.
  m_grid.Remove(*entry);
  m_characterStrengthenDatas.erase(entry);
}

void UICharacterStrengthenPanel::UpdateStates() {
  for (const auto& entry : m_characterStrengthenDatas) entry->State = m_choice.GetState(entry->TempCharacterInfo);
}

UICharacterStrengthenPanel::Entries UICharacterStrengthenPanel::SortedEntries() const {
  // Works on a copy, so a realm filter or a narrowed grid leaves the full list in place. The copy
  // holds references to the same entries, so their states are shared.
  Entries entries = m_characterStrengthenDatas;
  std::erase_if(entries, [this](const auto& entry) { return !m_filter->Accepts(*entry->CharacterData); });
  std::ranges::sort(entries, IsCompareStrengthenItems);
  return entries;
}

void UICharacterStrengthenPanel::LoadGrid(Entries entries) {
  // During a lesson its characters move to the front, and the stable partition keeps the sorted
  // order within both groups. Naming comes after it, so that number 0 is the first one shown.
  if (IsTutorialShowing()) std::ranges::stable_partition(entries, IsTutorialCharacter);
  SetTutorialItemName(entries);
  m_emptyGo->SetActive(entries.empty());
  m_grid.Initialize(std::move(entries));
}

void UICharacterStrengthenPanel::OnClickFilter(int realm) {
  // A click on the current realm keeps the choice; a change of realm drops it through ResetTable.
  if (realm == m_filter->Realm()) return;
  Accept(SoundType::sfx_UI_toggle_onoff);
  m_filter->SetRealm(realm);
  ResetTable();
}

void UICharacterStrengthenPanel::OnClickCharacterIcon(const Ref<TempCharacterInfo>& character, Vec2 position) {
  if (m_targetFlight.IsRunning()) return;  // the list is not narrowed yet, and a lesson may not block touches
  Accept(SoundType::sfx_UI_character_list_select);
  if (!m_choice.Target()) {
    // A target in state kNone can be picked too. It has fewer materials than slots, so its choice
    // cannot be completed from the list.
    m_choice = StrengthenChoice(character);
    // The handle is kept so that further icon clicks can be refused while this runs, and so that
    // ResetTable can stop it.
    m_targetFlight = Start(SetTable(position));
  } else if (character == m_choice.Target()) {
    OnClickTargetSlot();
  } else if (m_choice.Slots().Contains(character)) {
    OnClickMaterialSlot(m_choice.Slots().IndexOf(character));
  } else {
    AddMaterial(character, position);
  }
}

// --- The target

void UICharacterStrengthenPanel::ResetTable() {
  // This comes first: a SetTable still under way would go on to read the target and create a model
  // for a choice that is gone.
  m_targetFlight.Stop();
  m_choice = {};
  // The member is emptied as the model is destroyed, so a second reset finds nothing to destroy.
  if (m_model) std::exchange(m_model, {})->Destroy();
  m_effect->Hide();
  m_topPanel->Hide();
  m_slotsGo->Hide();
  m_targetPrompt->Show();
  m_strengthenButton->Hide();
  m_strengthenButtonOff->Show();
  // With no target, the states now tell which characters have enough materials, and the sort below
  // puts those first.
  UpdateStates();
  LoadGrid(SortedEntries());
}

Task UICharacterStrengthenPanel::SetTable(Vec2 from) {
  // Lives in the coroutine across its waits, so touches stay blocked until the list is narrowed.
  const auto block = BlockTouchesOutsideTutorial();
  ShowTarget();
  // Must come before the flight, since it lays out the slots and so fixes where the flight ends.
  PrepareSlots();
  co_await FlyHome(m_targetCharacterItem->GetNode(), from);
  m_topPanel->Show();
  co_await Seconds(kModelDelaySeconds);
  m_model = Characters().Create(*m_targetCharacterItem->UICharacterItemData->CharacterData, *m_modelPivot, 1);
  // Gives the entries their states for the new target; the filter below would otherwise judge them
  // by the old ones.
  ShowChoice();
  Entries entries = SortedEntries();
  // Chosen materials need no test here: icon clicks are refused while this runs, so no slot is
  // filled yet.
  std::erase_if(entries, [](const auto& entry) {
    return entry->State != StrengthenState::kTarget && entry->State != StrengthenState::kMaterialRound;
  });
  LoadGrid(entries);
}

void UICharacterStrengthenPanel::ShowTarget() {
  const auto target = MakeRef<UICharacterItemData>(m_choice.Target());
  const bool needsCopies = MaterialRuleOf(*m_choice.Target()).IsSameCharacter;
  m_targetCharacterItem->Setup(target, false);
  m_textName->SetText(Texts().GetString(target->CharacterData->Name));
  m_grade->SetGrade(m_choice.Target()->Grade());
  m_textDescription->SetText(Texts().GetString(needsCopies ? "mn_chr_Enc_11" : "mn_chr_Enc_02"));
  m_targetPrompt->Hide();
  m_effect->Show();
  m_effect->Play("Action");
}

void UICharacterStrengthenPanel::PrepareSlots() {
  const TempCharacterInfo& target = *m_choice.Target();
  const MaterialRule rule = MaterialRuleOf(target);
  const std::string profile = rule.IsSameCharacter ? Sprites().GetCharacterProfile(target.DataID()) : "";
  for (int number = 0; const auto& slot : m_uiGradeMaterialSlots) {
    slot->SetInfo(static_cast<int>(target.RealmType()), rule.Grade, profile);
    // Clears what an earlier target may have left in the slot.
    slot->SetMaterial(nullptr);
    // With a Count of 2, slots 0 and 1 are active and the rest are not. The panel needs at least
    // as many slots as the largest Count, because ShowChoice indexes them by the choice's slots.
    slot->SetActive(number++ < rule.Count);
  }
  m_slotsGo->Show();
  m_slotsGo->LayoutNow();  // the target's flight needs the place of its slot
}

void UICharacterStrengthenPanel::OnClickTargetSlot() {
  Accept();
  ResetTable();
}

// --- The materials

void UICharacterStrengthenPanel::ShowChoice() {
  // The slots are redrawn from the choice, so callers change m_choice first and then call this.
  for (std::size_t i = 0; i < m_choice.Slots().size(); ++i) m_uiGradeMaterialSlots[i]->SetMaterial(m_choice.Slots()[i]);
  ShowTwin(m_strengthenButton, m_strengthenButtonOff, m_choice.IsComplete());
  UpdateStates();
  // The entries are not sorted or filtered again, so icons keep their places while the player
  // picks materials.
  m_grid.Refresh();
}

void UICharacterStrengthenPanel::AddMaterial(const Ref<TempCharacterInfo>& material, Vec2 from) {
  const int slot = m_choice.Add(material);
  // When all slots are filled, a further material is ignored until one is emptied.
  if (slot < 0) return;
  // Puts the material into its slot before the flight, so that the flying icon already shows it.
  ShowChoice();
  Start(FlyMaterial(m_uiGradeMaterialSlots[static_cast<std::size_t>(slot)]->Icon(), from));
}

Task UICharacterStrengthenPanel::FlyMaterial(Weak<Node> icon, Vec2 from) {
  const auto block = BlockTouchesOutsideTutorial();
  const std::function<void(float)> shrink = [icon](float share) {
    // Halfway, at a share of 0.5, the scale is 0.9.
    icon->SetScale(std::lerp(1.0F, kMaterialScale, share));
  };
  // Both parts last kFlightSeconds, so the icon reaches its final size as it arrives.
  Task flight = engine::Together(FlyHome(icon, from), engine::Vary(icon, shrink, kFlightSeconds));
  co_await std::move(flight);
}

void UICharacterStrengthenPanel::OnClickMaterialSlot(int slot) {
  // Add takes the first empty slot, so after slot 1 of 3 is emptied the next material goes there.
  // The removed character is a possible material again.
  m_choice.EmptySlot(slot);
  ShowChoice();
}

// --- The buttons

void UICharacterStrengthenPanel::ButtonUpdate() {
  const bool isFast = !FastStrengthenings().empty();
  // Suggestions are worked out only when there is no fast strengthening, so exactly one of the
  // three buttons is active.
  const bool isSuggested = !isFast && !SuggestedStrengthenings().empty();
  m_fastButton->SetActive(isFast);
  m_suggestButton->SetActive(isSuggested);
  m_fastButtonOff->SetActive(!isFast && !isSuggested);
}

// At most one warning is shown.
void UICharacterStrengthenPanel::OnClickStrengthen() {
  Accept();
  // Needs a complete choice, because the steps that follow dereference the target and the
  // materials.
  const Strengthening wish{.Target = m_choice.Target(), .Materials = m_choice.Slots()};
  // Captures the wish by value, so a later change of m_choice does not alter what the player
  // confirms.
  const auto confirm = [wish] { Ui().Open<UICharacterStrengthenPopup>()->SetInfo(wish); };
  // Precious materials take precedence: a higher copy is looked for only when there are none.
  if (const CharacterList precious = PreciousMaterialsOf(wish); !precious.empty()) {
    Ui().Open<UIStrengthenCheckPopup>()->SetInfo(precious, confirm);
  } else if (const auto higherCopy = HigherCopyOf(*wish.Target)) {
    Ui().Open<UIStrengthenCheckPopup>()->SetInfo(higherCopy, confirm);
  } else {
    confirm();
  }
}

void UICharacterStrengthenPanel::OnClickBlocked() {
  Refuse(m_choice.Target() ? "ui_strengthen_fill_slots" : "ui_strengthen_choose_target");
}

void UICharacterStrengthenPanel::OnClickFastStrengthen(bool isFast) {
  Accept();
  const auto popup = Ui().Open<UIFastCharacterUpgradePopup>();
  // The list is worked out again at the click rather than kept from ButtonUpdate, so it fits the
  // characters owned now.
  if (isFast) return popup->SetInfo(FastStrengthenings(), "mn_chr_Enc_04");
  popup->SetInfo(SuggestedStrengthenings(), "mn_chr_Enc_14");
}

void UICharacterStrengthenPanel::OnClickNoFastStrengthen() { Refuse("ui_strengthen_no_copies"); }

void UICharacterStrengthenPanel::OnClickInfo() { LeadTo(InfoTextRoute{"mn_chr_Enc_01", "mn_chr_Enc_info"}); }

}  // namespace game
