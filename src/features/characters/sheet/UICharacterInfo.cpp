/*
 * Shows one character with its figure, its equipment and either its stats or its skills, and steps
 * to its neighbours. A CharacterInfoRoute brings the character, the list to step through and the
 * kind of view, from which SetCurrentCharacter decides what is visible. SetCurrentCharacterInfo
 * then redraws from m_uICharacterItemData; equipment changes, the arrows and the level toggle all
 * return to it. The screen owns the figure, and ReturnFigure must run before another is made or
 * the screen closes.
 */
#include "features/characters/sheet/UICharacterInfo.h"

#include "battleview/CharacterInstanceManager.h"
#include "features/characters/collection/UICharacterDictionrayItem.h"
#include "features/characters/equipment/Equipment.h"
#include "features/characters/equipment/UICharacterInfoEquipPanel.h"
#include "features/characters/equipment/UICharacterItemSlot.h"
#include "features/characters/roster/UICharacterMenu.h"
#include "features/characters/sheet/CharacterPreview.h"
#include "features/characters/sheet/UICharacterInfoSkillPanel.h"
#include "features/characters/sheet/UIGradeMark.h"
#include "gamedata/tables/CharacterData.h"
#include "model/TempCharacterInfo.h"
#include "player/ClientDataManager.h"
#include "shell/SpriteManager.h"
#include "ui/messages/UITooltipItem.h"
#include "ui/widgets/UICurrency.h"

namespace game {
namespace {

const RegisterClass<UICharacterInfo> kClass;

constexpr float kCheerSeconds = 1;

// A small picture that says its name when it is tapped.
void ShowMark(const Weak<Image>& mark, const std::string& picture, std::string name) {
  mark->SetPicture(picture);
  // The tooltip is looked up on the node of the picture itself, so each mark needs both on one
  // node.
  mark->GetNode().Get<UITooltipItem>()->SetText(std::move(name));
}

// The character as the collection shows it: new, or fully grown.
Ref<UICharacterItemData> PreviewOf(const CharacterData& character, bool isMaxLevel) {
  if (isMaxLevel) return UICharacterDictionrayItem::GetMaxCharacterInfo(character);
  // The new character has the grade of its data row and level 1.
  return MakePreview(character.ID, character.Grade, 1);
}

}  // namespace

void UICharacterInfo::Bind(Binder& b) {
  b("m_stage", m_stage)("m_grade", m_grade);
  b("m_imageRealm", m_imageRealm)("m_imageJob", m_imageJob)("m_equipmentType", m_equipmentType);
  b("m_textName", m_textName)("m_characterPivot", m_characterPivot);
  b("m_tabs", m_tabs)("m_characterToggleOnGo", m_characterToggleOnGo)("m_SkillToggleOnGo", m_SkillToggleOnGo);
  b("m_arrows", m_arrows)("m_currency", m_currency)("m_equipmentGo", m_equipmentGo);
  b("m_uICharacterInfoEquipPanel", m_uICharacterInfoEquipPanel);
  b("m_uICharacterInfoSkillPanel", m_uICharacterInfoSkillPanel);
  b("m_uICharacterItemSlots", m_uICharacterItemSlots);
  b("m_equipmentButtons", m_equipmentButtons)("m_equipAutoNoticeGo", m_equipAutoNoticeGo);
  b("m_maxLevelToggleOn", m_maxLevelToggleOn)("m_maxLevelToggleOff", m_maxLevelToggleOff);
  b.On("OnClickToggle", &UICharacterInfo::OnClickToggle).On("OnClickClose", &UICharacterInfo::OnClickClose);
  b.On("OnClickNext", &UICharacterInfo::OnClickNext).On("OnClickBack", &UICharacterInfo::OnClickBack);
  b.On("OnChangeMaxLevelToggle", &UICharacterInfo::OnChangeMaxLevelToggle);
  b.On("OnClickAutoEquip", &UICharacterInfo::OnClickAutoEquip);
  b.On("OnClickAutoRelease", &UICharacterInfo::OnClickAutoRelease);
}

void UICharacterInfo::Initialize() {
  Ui().Answer<CharacterInfoRoute>(*this, &UICharacterInfo::SetCurrentCharacter);
  m_currency->SetInfo({ItemID::CharacterEXP, ItemID::Gold, ItemID::GrowthPill});
}

// --- Coming and going

void UICharacterInfo::OnOpen() {
  // Each opening starts on the character tab, whatever was shown last. For the collection,
  // SetCurrentCharacter turns this off again.
  m_isCharacterToggleOn = true;
  PlaySound(SoundType::sfx_UI_toggle_onoff);
  if (const auto main = Ui().GetUI(UIType::kMain)) main->Hide();
}

void UICharacterInfo::SetCurrentCharacter(const CharacterInfoRoute& route) {
  m_uICharacterItemData = route.Character;
  m_others = route.Others;
  m_view = route.As;
  m_comesBack = route.ComesBack;
  // A new route starts with the toggle off, so the two toggle nodes below are set to match instead
  // of keeping their last state.
  m_isMaxLevel = false;
  m_tabs->SetActive(!IsCollection());
  m_arrows->SetActive(!IsReadOnly());
  m_currency->SetActive(IsOwned());
  m_maxLevelToggleOn->Hide();
  m_maxLevelToggleOff->SetActive(IsCollection());
  // The collection hides the tabs and shows the skills alone. ShowTab reads this flag, so it has
  // to be set before.
  if (IsCollection()) m_isCharacterToggleOn = false;
  ShowTab();
  SetCurrentCharacterInfo(false);
}

void UICharacterInfo::Close() {
  ReturnFigure();
  m_uICharacterInfoEquipPanel->EndHold();
  Screen::Close();
  if (m_comesBack) {
    // The route is cleared as it is taken, so a second Close does not open the popup again. The
    // main screen is not shown in this case, since the popup comes back instead.
    Ui().OpenActivePopup(*std::exchange(m_comesBack, {}));
  } else if (const auto main = Ui().GetUI(UIType::kMain)) {
    main->Show();
  }
}

void UICharacterInfo::OnClickClose() {
  Accept();
  m_uICharacterInfoEquipPanel->DisableLevelupOnceButton();
  Ui().Close(UIType::kCharacterInfo);
  const auto menu = Ui().Get<UICharacterMenu>();
  // Levels and equipment may have changed here, and with them the order of the roster. Views of
  // characters that are not the player's own change nothing there.
  if (IsOwned() && menu && menu->IsActive()) menu->RefreshList();
}

bool UICharacterInfo::OnBackPressed() {
  if (!IsActive()) return false;
  OnClickClose();
  return true;
}

// --- Drawing

void UICharacterInfo::SetCurrentCharacterInfo(bool isLevelup) {
  if (!IsActive()) return;  // the screen was closed before the answer came
  ShowHeader();
  ShowFigure();
  ShowPanel(isLevelup);
  ShowEquipment();
}

void UICharacterInfo::ShowHeader() {
  const TempCharacterInfo& character = *m_uICharacterItemData->TempCharacterInfo;
  const CharacterData& row = *m_uICharacterItemData->CharacterData;
  const int realm = static_cast<int>(row.Realm);
  const int job = static_cast<int>(row.Job);
  m_stage->SetPicture(Sprites().Get("RealmStages", realm));
  ShowMark(m_imageRealm, Sprites().GetIconCharacterRealm(realm), Texts().GetRealmName(realm));
  ShowMark(m_imageJob, Sprites().GetJobIconSprite(job), Texts().GetJobString(job));
  ShowMark(m_equipmentType, Sprites().GetEquipType(row.EquipType), Texts().GetEquipTypeString(row.EquipType));
  m_textName->SetText(Texts().GetString(row.Name));
  m_grade->SetGrade(character.Grade());
}

void UICharacterInfo::ShowFigure() {
  const CharacterData& character = *m_uICharacterItemData->CharacterData;
  // The figure is kept while the prefab stays the same, so putting on equipment does not restart
  // it. Characters that share a prefab also share the figure when stepping.
  if (m_currentCharacterInstance && m_currentCharacterInstance->TemplateName() == character.Prefab) return;
  ReturnFigure();
  m_currentCharacterInstance = Characters().Create(character, *m_characterPivot, 1);
}

void UICharacterInfo::ReturnFigure() {
  // The cheer goes first, because after its wait it would call the figure that is destroyed here.
  m_cheer.Stop();
  if (m_currentCharacterInstance) m_currentCharacterInstance->Destroy();
  m_currentCharacterInstance = {};
}

void UICharacterInfo::ShowPanel(bool isLevelup) {
  // Only the visible panel is filled. The other may hold an earlier character, so a change of tab
  // must call ShowPanel again.
  if (m_isCharacterToggleOn) {
    m_uICharacterInfoEquipPanel->SetInfo(m_uICharacterItemData, isLevelup, IsReadOnly());
  } else {
    m_uICharacterInfoSkillPanel->SetInfo(m_uICharacterItemData, IsCollection());
  }
}

void UICharacterInfo::playLevelUpAnimaion() { m_uICharacterInfoEquipPanel->PlayLevelUpAnimation(); }

void UICharacterInfo::Cheer() {
  // A cheer still running would set the figure to Idle in the middle of the new one.
  m_cheer.Stop();
  m_cheer = Start(CheerForAMoment());
}

Task UICharacterInfo::CheerForAMoment() {
  m_currentCharacterInstance->SetAnimation("Victory");
  co_await Seconds(kCheerSeconds);
  m_currentCharacterInstance->SetAnimation("Idle");
}

// --- Equipment

void UICharacterInfo::ShowEquipment() {
  // The last argument marks the slots as not the player's own, by the same test that hides the
  // equipment buttons.
  for (const auto& slot : m_uICharacterItemSlots) slot->SetInfo(m_uICharacterItemData, !IsOwned());
  m_equipmentButtons->SetActive(IsOwned());
  m_equipAutoNoticeGo->SetActive(IsOwned() && HasEquipmentNotice(*m_uICharacterItemData->TempCharacterInfo));
}

void UICharacterInfo::OnEquipped() {
  PlaySound(SoundType::sfx_UI_character_info_equip);
  SetCurrentCharacterInfo(false);
}

void UICharacterInfo::OnClickAutoEquip() {
  Accept();
  const TempCharacterInfo& character = *m_uICharacterItemData->TempCharacterInfo;
  const List<Ref<Item>> better = BetterItems(character);
  // With nothing better to wear no request is sent and the screen stays as it is.
  if (!better.empty()) RequestEquip(character, better, Alive(this, [this] { OnEquipped(); }));
}

void UICharacterInfo::OnClickAutoRelease() {
  Accept();
  // Reads the player's items directly and not through WornItems, since the button is there only
  // for an owned character.
  const List<Ref<Item>> worn = Player().GetEquipItem(m_uICharacterItemData->TempCharacterInfo->UID());
  if (!worn.empty()) RequestTakeOff(worn, Alive(this, [this] { SetCurrentCharacterInfo(false); }));
}

// --- Tabs

void UICharacterInfo::OnClickToggle(bool isCharacterToggle) {
  Accept(SoundType::sfx_UI_toggle_onoff);
  // A tap on the open tab ends here, so its panel is not drawn again.
  if (m_isCharacterToggleOn == isCharacterToggle) return;
  m_isCharacterToggleOn = isCharacterToggle;
  ShowTab();
  ShowPanel(false);
}

void UICharacterInfo::ShowTab() {
  ShowTwin(m_characterToggleOnGo, m_SkillToggleOnGo, m_isCharacterToggleOn);
  m_uICharacterInfoEquipPanel->SetActive(m_isCharacterToggleOn);
  m_equipmentGo->SetActive(m_isCharacterToggleOn);
  m_uICharacterInfoSkillPanel->SetActive(!m_isCharacterToggleOn);
}

// --- The next one

void UICharacterInfo::Step(int direction) {
  Accept(SoundType::sfx_UI_character_info_next);
  const int count = static_cast<int>(m_others.size());
  if (count == 0) return;
  const int shown = m_uICharacterItemData->CharacterData->ID;
  const std::string& uid = m_uICharacterItemData->TempCharacterInfo->UID();
  // With five others and no match, a step forward gives (-1 + 1 + 5) % 5 = 0, the first, and a
  // step back gives (0 - 1 + 5) % 5 = 4, the last.
  int place = direction > 0 ? -1 : 0;  // for a character that is not in the list
  for (int i = 0; i < count; ++i) {
    const TempCharacterInfo& other = *m_others[static_cast<std::size_t>(i)]->TempCharacterInfo;
    // MakePreview sets no uid, so the collection compares data ids. Elsewhere the uid decides,
    // which also tells apart two characters with the same data id.
    if (IsCollection() ? other.DataID() == shown : other.UID() == uid) place = i;
  }
  // The count is added because % keeps the sign in C++: a step back from place 0 would otherwise
  // give -1 as an index.
  m_uICharacterItemData = AsShown(m_others[static_cast<std::size_t>((place + direction + count) % count)]);
  SetCurrentCharacterInfo(false);
}

Ref<UICharacterItemData> UICharacterInfo::AsShown(const Ref<UICharacterItemData>& character) const {
  // A preview is made anew from the data row for each step, so the level toggle carries over to
  // the next character. Other views pass the entry itself on.
  return IsCollection() ? PreviewOf(*character->CharacterData, m_isMaxLevel) : character;
}

void UICharacterInfo::OnChangeMaxLevelToggle(bool isOn) {
  // Must be set before AsShown, which reads it. The preview is rebuilt from its data row and not
  // altered, so switching off leads back to level 1.
  m_isMaxLevel = isOn;
  ShowTwin(m_maxLevelToggleOn, m_maxLevelToggleOff, isOn);
  m_uICharacterItemData = AsShown(m_uICharacterItemData);
  SetCurrentCharacterInfo(false);
}

}  // namespace game
