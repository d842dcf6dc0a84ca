#include "features/campaign/party/UICharacterSelect.h"

#include <algorithm>

#include "battleview/AutoBattleViewer.h"
#include "battleview/BattleViewer.h"
#include "core/Format.h"
#include "core/Numbers.h"
#include "engine/FrameLoop.h"
#include "engine/base/Preferences.h"
#include "features/campaign/party/UIBattlePreviewPlacement.h"
#include "features/campaign/party/UISynergyPopup.h"
#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/StageMonsterData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "player/StageManager.h"
#include "ui/Story.h"
#include "ui/start/StageBackground.h"
#include "ui/widgets/UIPackageRewardLayout.h"
#include "ui/widgets/UISetBonusRow.h"

namespace game {
namespace {

const RegisterClass<UICharacterSelect> kClass;

constexpr std::string_view kSortKey = "m_currentSortTypeKey";
constexpr float kTapDistance = 5;  // a finger that went further has dragged

bool IsTower(StageType type) { return type >= StageType::kInfinite && type <= StageType::kOutlaw; }

CharacterSortType SavedOrder() {
  const auto order = static_cast<CharacterSortType>(engine::Prefs().GetInt(kSortKey));
  return order <= CharacterSortType::kLevel ? order : CharacterSortType::kAttack;
}

// Those in which somebody is left.
List<Ref<protocol::DeckInfo>> Presets() {
  List<Ref<protocol::DeckInfo>> presets;
  for (const auto& deck : Player().DeckList) {
    const bool hasMembers =
        std::ranges::any_of(deck->Deck, [](const auto& member) { return !!Player().GetCharacterInfo(member->UID); });
    if (IsPreset(deck->Type) && hasMembers) presets.push_back(deck);
  }
  return presets;
}

// The tower of a realm lets only its people in; none for any other stage.
RealmType RealmOf(StageType type) {
  return IsTower(type) ? static_cast<RealmType>(static_cast<int>(type) - static_cast<int>(StageType::kInfinite))
                       : RealmType::None;
}

std::string TitleOf(const StageInfoData& stage) {
  if (IsTower(stage.StageType)) return Texts().GetString("mn_infinity_ui_01", stage.StageSubType);
  const StageName name = StageManager::GetStageName(stage);
  return name.Key.empty() ? std::string() : Texts().GetString(name.Key, name.Number);
}

}  // namespace

void UICharacterSelect::Bind(Binder& b) {
  b("BattlePreviewPlacements", BattlePreviewPlacements, Party::kSize);
  b("BattlePreviewEnemyPlacements", BattlePreviewEnemyPlacements, Party::kSize);
  b("m_mySetBonuses", m_mySetBonuses)("m_enemySetBonuses", m_enemySetBonuses);
  b("m_textTotalPower", m_textTotalPower)("m_textTotalEnemyPower", m_textTotalEnemyPower);
  b("m_textChapterNum", m_textChapterNum)("m_textPartyName", m_textPartyName)("SortText", SortText);
  b("ChapterEnableObjects", ChapterEnableObjects)("FormaingEnableObjects", FormaingEnableObjects);
  b("InfinityEnableObject", InfinityEnableObject)("m_infinityPackageRewardLayout", m_infinityPackageRewardLayout);
  b("m_characters", m_characters)("m_presets", m_presets)("m_filterMarks", m_filterMarks, PartyRoster::kAllRealms);
  b("m_sortTogglesGo", m_sortTogglesGo)("m_toggleDeck", m_toggleDeck)("m_presetsMark", m_presetsMark);
  b("m_noneDataGo", m_noneDataGo)("m_emptyGo", m_emptyGo);
  b.On("OnClickSort", &UICharacterSelect::OnClickSort).On("OnClickFilter", &UICharacterSelect::OnClickFilter);
  b.On("OnClickPresets", &UICharacterSelect::OnClickPresets).On("OnClickClearAll", &UICharacterSelect::OnClickClearAll);
  b.On("OnClickComplete", &UICharacterSelect::OnClickComplete).On("OnClickClose", &UICharacterSelect::OnClickClose);
  b.On("OnClickDeckSave", &UICharacterSelect::OnClickDeckSave);
  b.On("OnClickBuffInfo", &UICharacterSelect::OnClickBuffInfo);
}

void UICharacterSelect::Initialize() {
  Ui().Answer<PartyRoute>(*this, &UICharacterSelect::Show);
  m_characters.WhenMade([this](UICharacterSelectItem& item) {
    item.Clicked = [this](const UICharacterSelectItem& tapped) { OnClickCharacter(*tapped.UICharacterItemData); };
  });
  m_presets.WhenMade([this](UICharacterDeckItem& item) {
    item.Clicked = [this](const protocol::DeckInfo& preset) { LoadPreset(preset); };
  });
  for (int slot = 0; slot < Party::kSize; ++slot) WatchPlacement(slot);
}

void UICharacterSelect::Show(const PartyRoute& route) {
  m_preUI = route.ReturnTo;
  SetInfo(route.List, route.Deck);
}

void UICharacterSelect::OnStageEnd(StageType) { SetInfo(CurrentListType, CurrentDeckType); }

void UICharacterSelect::SetInfo(ListType listType, protocol::DeckType deckType) {
  CurrentListType = listType;
  CurrentDeckType = deckType;
  m_stageInfoData = listType == ListType::Stage ? Stage().StageInfoData : nullptr;
  SetBgPos(BgPosType::kSelect, false);
  ShowStage();
  ShowEnemies();
  m_party.Load(deckType);
  InviteGuest();
  m_roster.SetOrder(SavedOrder());
  m_roster.SetFilter(PartyRoster::kAllRealms);
  m_roster.Fill(m_party, RealmOf(Stage().StageType));
  m_showsPresets = false;
  ShowRoster();
  ShowParty();
}

// --- What is seen

void UICharacterSelect::ShowStage() {
  const bool isEdit = CurrentListType == ListType::DeckEdit;
  for (const auto& node : ChapterEnableObjects) node->SetActive(!isEdit);
  for (const auto& node : FormaingEnableObjects) node->SetActive(isEdit);
  const auto deck = isEdit ? Player().GetDeckInfo(CurrentDeckType) : nullptr;
  m_textPartyName->SetText(deck ? NameOfPreset(*deck) : "");
  m_textChapterNum->SetText(m_stageInfoData ? TitleOf(*m_stageInfoData) : "");
  const bool isTower = m_stageInfoData && IsTower(m_stageInfoData->StageType);
  InfinityEnableObject->SetActive(isTower);
  if (isTower) m_infinityPackageRewardLayout->SetInfo(m_stageInfoData->ClearRewardIndex);
}

void UICharacterSelect::ShowEnemies() {
  RealmsAndJobs members;
  int power = 0;
  for (std::size_t slot = 0; slot < BattlePreviewEnemyPlacements.size(); ++slot) {
    UIBattlePreviewPlacement& placement = *BattlePreviewEnemyPlacements[slot];
    const std::size_t place = static_cast<std::size_t>(Stage().CurrentPartyStageIndex) * Party::kSize + slot;
    const bool isFilled = m_stageInfoData && place < m_stageInfoData->MonsterIDs.size();
    const auto monster =
        isFilled ? Data().StageMonsterDataStorage()->GetStageMonsterData(m_stageInfoData->MonsterIDs[place]) : nullptr;
    const auto character = monster ? Data().CharacterDataStorage()->GetCharacterData(monster->CharacterID) : nullptr;
    if (!character) {
      placement.Clear();
      continue;
    }
    placement.SetCharacter(*character, monster->Level, monster->Grade);
    members.emplace_back(character->Realm, character->Job);
    power += monster->CombatPower;
  }
  m_enemySetBonuses->SetInfo(members);
  m_textTotalEnemyPower->SetText(ToFormatString(power));
}

void UICharacterSelect::ShowParty() {
  for (int slot = 0; slot < Party::kSize; ++slot) {
    UIBattlePreviewPlacement& placement = *BattlePreviewPlacements[static_cast<std::size_t>(slot)];
    const auto& member = m_party.At(slot);
    const auto row = member ? Data().CharacterDataStorage()->GetCharacterData(member->DataID()) : nullptr;
    if (row) {
      placement.SetCharacter(*row, member->Level(), member->Grade(), member->IsLevelSyncCharacter);
    } else {
      placement.Clear();
    }
  }
  m_textTotalPower->SetText(ToFormatString(m_party.CombatPower()));
  m_mySetBonuses->SetInfo(m_party.RealmsAndJobs());
}

void UICharacterSelect::OnClickBuffInfo() {
  Accept();
  Ui().Open<UISynergyPopup>()->SetActiveBuff(m_mySetBonuses->Bonuses());
}

void UICharacterSelect::ShowRoster() {
  static constexpr std::string_view kOrders[] = {"ui_battle_07", "ui_battle_09", "ui_battle_08"};
  SortText->SetText(Texts().GetString(kOrders[static_cast<std::size_t>(m_roster.Order())]));
  ShowOnly(m_filterMarks, m_roster.Realm() - 1);
  m_toggleDeck->SetActive(!IsPreset(CurrentDeckType) && !IsLocked(ContentLimitDataType::kCharacterDeckSetting));
  m_presetsMark->SetActive(m_showsPresets);
  m_sortTogglesGo->SetActive(!m_showsPresets);
  m_characters->SetActive(!m_showsPresets);
  m_presets->SetActive(m_showsPresets);
  m_characters.Initialize(m_roster.Shown());
  m_emptyGo->SetActive(!m_showsPresets && m_characters.Count() == 0);
  m_noneDataGo->SetActive(m_showsPresets && m_presets.Count() == 0);
}

void UICharacterSelect::InviteGuest() {
  const bool isStory = Stage().StageType == StageType::kSubCampaignChapter && m_stageInfoData;
  const auto monster =
      isStory ? Data().StageMonsterDataStorage()->GetStageMonsterData(m_stageInfoData->FixCharacterID_01) : nullptr;
  if (!monster) return;
  const auto guest = MakeRef<TempCharacterInfo>();
  guest->SetUID("FixedCharacter");
  guest->SetDataID(monster->CharacterID);
  guest->SetGrade(monster->Grade);
  guest->SetLevel(monster->Level);
  guest->IsFixedCharacter = true;
  m_party.Invite(guest);
}

// After every change of the party.
void UICharacterSelect::Refresh() {
  ShowParty();
  m_roster.Mark(m_party);
  m_characters.ForEachShown([](UICharacterSelectItem& item, const auto&) { item.UpdateState(); });
}

// --- The list

void UICharacterSelect::OnClickCharacter(const UICharacterItemData& entry) {
  const auto& character = entry.TempCharacterInfo;
  if (const int slot = m_party.SlotOf(character->UID()); slot >= 0) return TakeOut(slot);
  if (entry.State == UICharacterItemData::CheckState::Disable) return Refuse("mn_chr_forming_20");
  const int free = m_party.FirstFree();
  if (free < 0) return Refuse("mn_chr_forming_21");
  Accept(SoundType::sfx_UI_character_list_select);
  m_party.Place(free, character);
  Refresh();
}

void UICharacterSelect::OnClickSort() {
  Accept(SoundType::sfx_UI_character_list_order_swap);
  m_roster.SetOrder(m_roster.NextOrder());
  engine::Prefs().SetInt(kSortKey, static_cast<int>(m_roster.Order()));
  engine::Prefs().Flush();
  ShowRoster();
}

void UICharacterSelect::OnClickFilter(int realm) {
  Accept(SoundType::sfx_UI_toggle_onoff);
  m_roster.SetFilter(realm);
  ShowRoster();
}

void UICharacterSelect::OnClickPresets() {
  Accept(SoundType::sfx_UI_toggle_onoff);
  m_showsPresets = !m_showsPresets;
  m_presets.Initialize(Presets());
  ShowRoster();
}

void UICharacterSelect::LoadPreset(const protocol::DeckInfo& preset) {
  m_party.Load(preset.Type);
  InviteGuest();
  Refresh();
}

void UICharacterSelect::OnClickClearAll() {
  Accept(SoundType::sfx_UI_character_place_reset);
  m_party.Clear();
  Refresh();
}

// --- The places

void UICharacterSelect::WatchPlacement(int slot) {
  using engine::Touch;
  using engine::TouchEvent;
  UIBattlePreviewPlacement& placement = *BattlePreviewPlacements[static_cast<std::size_t>(slot)];
  placement.Touches().On(Touch::kDrag, [this, &placement, slot](const TouchEvent& event) {
    if (m_party.At(slot) && m_party.IsMovable(slot)) placement.Carry(event.Position - event.Start);
  });
  placement.Touches().On(Touch::kRelease, [this, slot](const TouchEvent& event) { OnDrop(slot, event); });
}

void UICharacterSelect::OnDrop(int slot, const engine::TouchEvent& event) {
  BattlePreviewPlacements[static_cast<std::size_t>(slot)]->Carry({});
  if (!m_party.At(slot) || IsTutorialShowing()) return;
  if (!m_party.IsMovable(slot)) return Refuse("mn_subcampaign_toast_05");
  if ((event.Position - event.Start).Length() <= kTapDistance) return TakeOut(slot);
  Accept(SoundType::sfx_UI_character_place_swap);
  const int target = SlotUnder(event.Under);
  if (target >= 0 && m_party.Move(slot, target)) Refresh();
}

void UICharacterSelect::TakeOut(int slot) {
  Accept(SoundType::sfx_UI_character_place_reset);
  m_party.Remove(slot);
  Refresh();
}

int UICharacterSelect::SlotUnder(const Weak<Node>& node) const {
  const auto placement = node ? node->GetInParents<UIBattlePreviewPlacement>() : nullptr;
  const auto isIt = [&placement](const auto& own) { return own.Get() == placement.Get(); };
  const auto found = std::ranges::find_if(BattlePreviewPlacements, isIt);
  return !placement || found == BattlePreviewPlacements.end()
             ? -1
             : static_cast<int>(found - BattlePreviewPlacements.begin());
}

// --- The ways out

void UICharacterSelect::OnClickComplete() {
  Battles().RightSideParticipants.Clear();
  Battles().LeftSideParticipants = m_party.ToParticipants();
  if (!Battles().CanStart()) return;
  const auto deck = m_party.ToDeck(CurrentDeckType);
  const auto content = ContentOf(Stage().StageType);
  if (deck->Deck.empty() || !content) return Refuse();
  Player().SetDeckInfo(deck, false);
  Accept(SoundType::sfx_battle_mainskill_initiation);
  content->Start(deck, Alive(this, [this, content](int seed) {
                   const std::function<void()> start = Alive(this, [this, seed] { StartBattle(seed); });
                   if (!content->HasStory) return start();
                   PlayDialogue(StartType::kStageBattleStart, Stage().StageID, start);
                 }));
}

void UICharacterSelect::StartBattle(int randomSeed) {
  if (!m_party.HasConfirmedLevels()) return ErrorPolicy::ResetRefreshDailyTime();
  Ui().Close(UIType::kCampaign);
  AutoBattles().CleanUp();
  Close();
  Ui().Open(UIType::kBattle);
  const battle::SideBonuses bonuses{.Encyclopedia = Player().EncyclopediaBuffValueDict,
                                    .Facilities = Player().FacilityList};
  Battles().StartBattle(randomSeed, bonuses, Stage().StageType != StageType::kInstance);
  if (Stage().StageType != StageType::kChapter) return;
  // It waits for the tutorial.
  if (StartTutorial(StartType::kStageBattleStart, Stage().StageID)) engine::Frames().SetTimeScale(0);
}

void UICharacterSelect::OnClickDeckSave() {
  Accept();
  List<Text> uids;
  for (int slot = 0; slot < Party::kSize; ++slot) {
    uids.push_back(m_party.At(slot) ? Text(m_party.At(slot)->UID()) : Text());
  }
  const auto stored = Player().GetDeckInfo(CurrentDeckType);
  Api().SendDeckSave(CurrentDeckType, uids, stored ? stored->Name : Text(), m_party.CombatPower(),
                     Alive(this, [this] { OnClickClose(); }));
}

void UICharacterSelect::OnClickClose() {
  Accept();
  ReturnTo(m_preUI);
  Close();
}

void UICharacterSelect::Close() {
  for (const auto& placement : BattlePreviewPlacements) placement->Clear();
  for (const auto& placement : BattlePreviewEnemyPlacements) placement->Clear();
  Screen::Close();
}

bool UICharacterSelect::OnBackPressed() {
  if (!IsActive()) return false;
  OnClickClose();
  return true;
}

}  // namespace game
