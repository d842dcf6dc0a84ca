/*
 * Runs the screen where a party is formed, for a battle or for a saved deck. SetInfo() loads the
 * parties and draws everything from them; after that, taps and drags change m_parties and call
 * Refresh(), which redraws the places, the tabs and the marks of the list. The roster holds the
 * state of each character as of the last Mark(), and the tap handler trusts it. The screen is left
 * by a battle, by a save or by closing, and closing puts back the decks remembered in Show().
 */
#include "features/campaign/party/UICharacterSelect.h"

#include <algorithm>
#include <utility>

#include "battleview/AutoBattleViewer.h"
#include "battleview/BattleViewer.h"
#include "core/Format.h"
#include "core/Numbers.h"
#include "engine/FrameLoop.h"
#include "engine/Input.h"
#include "engine/base/Preferences.h"
#include "features/campaign/party/ArenaMatch.h"
#include "features/campaign/party/DungeonParty.h"
#include "features/campaign/party/UIBattlePreviewPlacement.h"
#include "features/campaign/party/UISynergyPopup.h"
#include "features/campaign/sidestory/SideStory.h"
#include "gamedata/Data.h"
#include "gamedata/StageNumbers.h"
#include "gamedata/Towers.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/StageMonsterData.h"
#include "model/MonsterCharacter.h"
#include "net/api/HalvenorNetworkManager.h"
#include "net/client/ErrorPolicy.h"
#include "player/ClientDataManager.h"
#include "player/InstanceDungeonManager.h"
#include "player/LocalChanges.h"
#include "player/SideStoryStars.h"
#include "player/StageManager.h"
#include "ui/Story.h"
#include "ui/kit/NameOfStage.h"
#include "ui/start/StageBackground.h"
#include "ui/widgets/UIPackageRewardLayout.h"
#include "ui/widgets/UIPartyStageToggleBack.h"
#include "ui/widgets/UIRealmFilter.h"
#include "ui/widgets/UISetBonusRow.h"

namespace game {
namespace {

const RegisterClass<UICharacterSelect> kClass;

constexpr std::string_view kSortKey = "m_currentSortTypeKey";
constexpr float kTapDistance = 5;  // units; a finger that moves further drags

bool IsSideStory(Row<StageInfoData> stage) { return stage && stage->StageType == StageType::kSubCampaignChapter; }

// A stored number beyond the last order falls back to kAttack, so the result can serve as an index
// into the texts of ShowRoster().
CharacterSortType SavedOrder() {
  const auto order = static_cast<CharacterSortType>(engine::Prefs().GetInt(kSortKey));
  return order <= CharacterSortType::kLevel ? order : CharacterSortType::kAttack;
}

// The saved parties that have at least one member.
List<Ref<protocol::DeckInfo>> Presets() {
  List<Ref<protocol::DeckInfo>> presets;
  for (const auto& deck : Player().DeckList) {
    // A deck may name characters that the player does not have. A member counts only if its UID is
    // found, so a deck made up entirely of unknown UIDs is left out.
    const bool hasMembers =
        std::ranges::any_of(deck->Deck, [](const auto& member) { return !!Player().GetCharacterInfo(member->UID); });
    if (IsPreset(deck->Type) && hasMembers) presets.push_back(deck);
  }
  return presets;
}

// The first party without a member; -1 when there is none.
int FirstEmpty(const Parties& parties) {
  for (int party = 0; party < parties.Count(); ++party) {
    if (std::ranges::none_of(parties.At(party).Members(), [](const auto& member) { return !!member; })) return party;
  }
  return -1;
}

std::string TitleOf(const StageInfoData& stage) {
  if (IsTower(stage.StageType)) return Texts().GetString("mn_infinity_ui_01", stage.StageSubType);
  if (IsSideStory(&stage)) return Format("{0} {1}", TitleOfChapter(stage.ChapterNumber), NumberInChapter(stage.ID));
  if (stage.StageType == StageType::kGuildHunt) return Texts().GetString("ui_guild_hunt");
  return NameOfStage(stage);
}

}  // namespace

void UICharacterSelect::Bind(Binder& b) {
  // ShowParty() and WatchPlacement() index the player's places from 0 to Party::kSize - 1 without
  // a check of their own.
  b("m_battlePreviewPlacements", m_battlePreviewPlacements, Party::kSize);
  b("m_battlePreviewEnemyPlacements", m_battlePreviewEnemyPlacements, Party::kSize);
  b("m_mySetBonuses", m_mySetBonuses)("m_enemySetBonuses", m_enemySetBonuses);
  b("m_textTotalPower", m_textTotalPower)("m_textTotalEnemyPower", m_textTotalEnemyPower);
  b("m_textChapterNum", m_textChapterNum)("m_textPartyName", m_textPartyName)("m_sortText", m_sortText);
  b("m_chapterEnableObjects", m_chapterEnableObjects)("m_formingEnableObjects", m_formingEnableObjects);
  b("m_infinityEnableObject", m_infinityEnableObject)("m_infinityPackageRewardLayout", m_infinityPackageRewardLayout);
  b("m_subChapterEnableObject", m_subChapterEnableObject)("m_subChapterRewardGos", m_subChapterRewardGos, kStarMax);
  b("m_uiPackageRewardLayouts", m_uiPackageRewardLayouts, kStarMax);
  b("m_partyStageToggleBack", m_partyStageToggleBack)("m_partyEnableGos", m_partyEnableGos);
  b("m_characters", m_characters)("m_presets", m_presets)("m_filter", m_filter);
  b("m_dungeonCharacters", m_dungeonCharacters);
  b("m_textInstanceBonusPowerPercentage", m_textInstanceBonusPowerPercentage);
  b("m_sortTogglesGo", m_sortTogglesGo)("m_toggleDeck", m_toggleDeck)("m_presetsMark", m_presetsMark);
  b("m_noneDataGo", m_noneDataGo)("m_emptyGo", m_emptyGo);
  b.On("OnClickChangeParty", &UICharacterSelect::OnClickChangeParty);
  b.On("OnClickSort", &UICharacterSelect::OnClickSort);
  b.On("OnClickPresets", &UICharacterSelect::OnClickPresets).On("OnClickClearAll", &UICharacterSelect::OnClickClearAll);
  b.On("OnClickComplete", &UICharacterSelect::OnClickComplete).On("OnClickClose", &UICharacterSelect::OnClickClose);
  b.On("OnClickDeckSave", &UICharacterSelect::OnClickDeckSave);
  b.On("OnClickBuffInfo", &UICharacterSelect::OnClickBuffInfo);
}

void UICharacterSelect::Initialize() {
  Ui().Answer<PartyRoute>(*this, &UICharacterSelect::Show);
  m_filter->Clicked = [this](int realm) { OnClickFilter(realm); };
  // Ordinary and dungeon items share this one handler, so both lists follow the same rules for a
  // tap.
  const auto onClick = [this](const UICharacterSelectItem& tapped) { OnClickCharacter(*tapped.UICharacterItemData); };
  m_characters.WhenMade([onClick](UICharacterSelectItem& item) { item.Clicked = onClick; });
  m_dungeonCharacters.WhenMade([onClick](UIInstanceCharacterSelectItem& item) { item.Item().Clicked = onClick; });
  m_presets.WhenMade([this](UICharacterDeckItem& item) {
    item.Clicked = [this](const protocol::DeckInfo& preset) { LoadPreset(preset); };
    item.StateOf = [this](const TempCharacterInfo& member) {
      // The members of a preset are marked only when there are several parties; with a single one
      // they all look available.
      return m_parties.AreSeveral() ? m_parties.StateOf(member) : Parties::State::Enable;
    };
  });
  for (int slot = 0; slot < Party::kSize; ++slot) WatchPlacement(slot);
}

void UICharacterSelect::Show(const PartyRoute& route) {
  m_preUI = route.ReturnTo;
  SetInfo(route.List, route.Deck);
  // This must follow SetInfo(), because StoredDecks() is asked of the parties loaded there.
  // OnClickClose() stores these decks again, which undoes changes that were not saved.
  m_initPartyDeckList = route.List == ListType::DeckEdit ? m_parties.StoredDecks() : Parties::Decks();
  // The login of a new day would undo the party that is formed now.
  if (ErrorPolicy::TakeDailyReset()) ErrorPolicy::ResetRefreshDailyTime();
}

// The order matters. The parties are loaded first because all later steps read them. The guest is
// invited before FillRoster(), since PartyRoster::Fill() finds guests among the members of the
// current party; invited later, the guest would stand in a place but be missing from the list.
void UICharacterSelect::SetInfo(ListType listType, protocol::DeckType deckType) {
  m_currentListType = listType;
  m_parties.Load(deckType);
  // The deck is asked of the parties again, as the one being formed need not be the one that was
  // passed in.
  m_currentDeckType = m_parties.CurrentDeck();
  // Without a stage this is null, and the title, the side story and the enemies all treat null as
  // nothing to show.
  m_stageInfoData = listType == ListType::Stage ? Stage().StageInfoData : nullptr;
  if (IsDungeonStage()) Dungeon().SetCurrentMonsterDatas(LivingDungeonEnemies());
  SetBgPos(BgPosType::kSelect, false);
  ShowStage();
  ShowSideStory();
  ShowEnemies();
  InviteGuest();
  FillRoster();
  m_showsPresets = false;
  ShowRoster();
  ShowParty();
  ShowTabs();
}

void UICharacterSelect::FillRoster() {
  // The order is set before the fill, so the new entries are sorted the right way at once.
  m_roster.SetOrder(SavedOrder());
  m_roster.SetFilter(PartyRoster::kAllRealms);
  if (IsDungeonStage()) return m_roster.FillForDungeon(m_parties);
  // The deck of a tower has the number of that tower's stage type.
  m_roster.Fill(m_parties, RealmOfTower(static_cast<StageType>(m_currentDeckType)));
}

// --- What is seen

void UICharacterSelect::ShowStage() {
  const bool isEdit = m_currentListType == ListType::DeckEdit;
  for (const auto& node : m_chapterEnableObjects) node->SetActive(!isEdit);
  for (const auto& node : m_formingEnableObjects) node->SetActive(isEdit);
  const auto deck = IsPreset(m_currentDeckType) ? Player().GetDeckInfo(m_currentDeckType) : nullptr;
  m_textPartyName->SetText(deck ? NameOfPreset(*deck) : "");
  m_textChapterNum->SetText(Title());
  const bool isTower = m_stageInfoData && IsTower(m_stageInfoData->StageType);
  m_infinityEnableObject->SetActive(isTower);
  // isTower is true only when there is a row, so the row can be read here without another test.
  if (isTower) m_infinityPackageRewardLayout->SetInfo(m_stageInfoData->ClearRewardIndex);
}

std::string UICharacterSelect::Title() const {
  // The dungeon is asked first, so its title does not depend on a stage row.
  if (IsDungeonStage()) return Format("{0} {1}", Texts().GetString("mn_instance_title"), Stage().StageID);
  return m_stageInfoData ? TitleOf(*m_stageInfoData) : "";
}

void UICharacterSelect::ShowSideStory() {
  m_subChapterEnableObject->SetActive(IsSideStory(m_stageInfoData));
  if (!IsSideStory(m_stageInfoData)) return;
  const StageInfoData& stage = *m_stageInfoData;
  const auto packages = StarPackagesOf(stage);
  // There is one reward layout per star, so packages must not hold more entries than kStarMax.
  for (std::size_t star = 0; star < packages.size(); ++star) m_uiPackageRewardLayouts[star]->SetInfo(packages[star]);
  ShowFirst(m_subChapterRewardGos, Player().GetSubCampaignChapterStageStarValue(stage.ChapterNumber, stage.ID));
}

void UICharacterSelect::ShowEnemies() {
  RealmsAndJobs members;
  float power = 0;
  for (std::size_t slot = 0; const auto& enemy : Enemies()) {
    // The slot moves on even when nobody stands there. With an empty first place and an enemy in
    // the second, the first placement is cleared and the enemy appears in the second.
    UIBattlePreviewPlacement& placement = *m_battlePreviewEnemyPlacements[slot++];
    const auto character = enemy ? Data().CharacterDataStorage()->GetCharacterData(enemy->DataID()) : nullptr;
    // An enemy without a row in the character table is treated like an empty place and adds
    // neither power nor a realm to the bonuses.
    if (!character) {
      placement.Clear();
      continue;
    }
    placement.SetCharacter(*character, enemy->Level(), enemy->Grade());
    members.emplace_back(character->Realm, character->Job);
    power += enemy->CombatPower();
  }
  m_enemySetBonuses->SetInfo(members);
  m_textTotalEnemyPower->SetText(ToFormatString(power));
}

// In the arena and in a stage the enemies depend on the current party, so another tab can mean
// another line-up.
LineUp UICharacterSelect::Enemies() const {
  if (m_currentListType == ListType::Arena) return DefenderLineUp(m_parties.CurrentIndex());
  if (m_currentListType == ListType::Instance) return DungeonEnemyLineUp();
  return m_stageInfoData ? MonsterLineUp(*m_stageInfoData, m_parties.CurrentIndex()) : LineUp();
}

// This runs after each change. Placements keep a figure whose character is unchanged, so moving a
// member from slot 0 to slot 1 touches the figures of those two places and leaves the other three
// standing.
void UICharacterSelect::ShowParty() {
  for (int slot = 0; slot < Party::kSize; ++slot) {
    UIBattlePreviewPlacement& placement = *m_battlePreviewPlacements[static_cast<std::size_t>(slot)];
    const auto& member = Party().At(slot);
    const auto row = member ? Data().CharacterDataStorage()->GetCharacterData(member->DataID()) : nullptr;
    if (row) {
      placement.SetCharacter(*row, member->Level(), member->Grade(), member->IsLevelSyncCharacter);
    } else {
      placement.Clear();
    }
  }
  ShowPower();
  m_mySetBonuses->SetInfo(Party().RealmsAndJobs());
}

void UICharacterSelect::ShowPower() {
  const float base = Party().CombatPower();
  // Outside a dungeon power equals base, so the bonus text is made from two equal numbers.
  const float power = IsDungeonStage() ? DungeonPowerOf(Party()) : base;
  m_textTotalPower->SetText(ToFormatString(power));
  m_textInstanceBonusPowerPercentage->SetText(DungeonBonusText(power, base));
}

void UICharacterSelect::OnClickBuffInfo() {
  Accept();
  Ui().Open<UISynergyPopup>()->SetActiveBuff(m_mySetBonuses->Bonuses());
}

void UICharacterSelect::ShowRoster() {
  // The number of the order is the index, so a new CharacterSortType needs its text at the
  // matching position.
  static constexpr std::string_view kOrders[] = {"ui_battle_07", "ui_battle_09", "ui_battle_08"};
  m_sortText->SetText(Texts().GetString(kOrders[static_cast<std::size_t>(m_roster.Order())]));
  m_filter->SetRealm(m_roster.Realm());
  // The button for presets is hidden while a preset is itself being edited, and while the feature
  // is locked.
  m_toggleDeck->SetActive(!IsPreset(m_currentDeckType) && !IsLocked(ContentLimitDataType::kCharacterDeckSetting));
  m_presetsMark->SetActive(m_showsPresets);
  m_sortTogglesGo->SetActive(!m_showsPresets);
  m_characters->SetActive(!m_showsPresets && !IsDungeonStage());
  m_dungeonCharacters->SetActive(!m_showsPresets && IsDungeonStage());
  m_presets->SetActive(m_showsPresets);
  // Both lists are filled even if hidden. After Fill() the dungeon list comes out empty, because
  // none of its entries has the dungeon type.
  m_characters.Initialize(m_roster.Shown());
  m_dungeonCharacters.Initialize(m_roster.ShownInDungeon());
  // In a dungeon m_characters is hidden but still holds all that Shown() returns, so its count
  // tells for either list whether the filter leaves nobody.
  m_emptyGo->SetActive(!m_showsPresets && m_characters.Count() == 0);
  // m_presets is filled in OnClickPresets() just before it calls ShowRoster(), so the count is
  // current here.
  m_noneDataGo->SetActive(m_showsPresets && m_presets.Count() == 0);
}

// Puts the stage's own character into the party of a side story. Both loading a stage and loading
// a preset need this call, since either one replaces the members. A stage whose monster has no row
// gets no guest.
void UICharacterSelect::InviteGuest() {
  if (!IsSideStory(m_stageInfoData)) return;
  const auto monster = Data().StageMonsterDataStorage()->GetStageMonsterData(m_stageInfoData->FixCharacterID_01);
  if (!monster) return;
  const auto guest = CharacterOf(*monster);
  guest->CharacterType = CharacterType::Player;
  guest->SetUID("FixedCharacter");
  // The roster goes by this flag, both to list the guest and to sort it to the top.
  guest->IsFixedCharacter = true;
  m_parties.Current().Invite(guest);
}

// Called after every change of the party.
void UICharacterSelect::Refresh() {
  ShowParty();
  ShowTabs();
  // The marks come before the items are refreshed, because the items show the state stored in the
  // entries. The lists are not filled again here: a change of the party alters states, not the set
  // of characters.
  m_roster.Mark(m_parties);
  m_characters.ForEachShown([](UICharacterSelectItem& item, const auto&) { item.UpdateState(); });
  m_dungeonCharacters.Refresh();
  m_presets.Refresh();
}

// --- The list

void UICharacterSelect::OnClickCharacter(const UICharacterItemData& entry) {
  using State = Parties::State;
  const auto& character = entry.TempCharacterInfo;
  // A member is handled first, so it can be taken out even when the party is full.
  if (entry.State == State::Check) return TakeOut(Party().SlotOf(character->UID()));
  if (entry.State == State::Disable) return Refuse("mn_chr_forming_20");
  if (entry.State == State::CantUse) {
    // Parties count from 0 and the player counts from 1, so party 0 is named as 1.
    return RefuseSaying(Texts().GetString("mn_chr_forming_25", m_parties.PartyOf(*character) + 1));
  }
  // This test stands before the question about another party, so the player is not asked to move a
  // character for whom there is no room.
  if (Party().IsFull()) return Refuse("mn_chr_forming_21");
  entry.State == State::OtherCheck ? AskToBringOver(character) : Join(character);
}

// The answer comes later, so the callback holds its own reference to the character. Its Join() is
// the same one as for a free character; leaving the other party is up to Parties::Join().
void UICharacterSelect::AskToBringOver(const Ref<TempCharacterInfo>& character) {
  Ui().Ask({.message = Texts().GetString("mn_chr_forming_24", m_parties.PartyOf(*character) + 1),
            .ok = Alive(this, [this, character] { Join(character); }),
            .cancelButton = true,
            .closeButton = true});
}

void UICharacterSelect::Join(const Ref<TempCharacterInfo>& character) {
  Accept(SoundType::sfx_UI_character_list_select);
  m_parties.Join(character);
  Refresh();
}

void UICharacterSelect::OnClickSort() {
  Accept(SoundType::sfx_UI_character_list_order_swap);
  m_roster.SetOrder(m_roster.NextOrder());
  // SavedOrder() reads this number when the roster is next filled, so the choice outlives the
  // screen.
  engine::Prefs().SetInt(kSortKey, static_cast<int>(m_roster.Order()));
  engine::Prefs().Flush();
  ShowRoster();
}

// The entries stay in the roster. The filter works when ShowRoster() asks for the shown ones, so
// no new fill is needed.
void UICharacterSelect::OnClickFilter(int realm) {
  Accept(SoundType::sfx_UI_toggle_onoff);
  m_roster.SetFilter(realm);
  ShowRoster();
}

void UICharacterSelect::OnClickPresets() {
  Accept(SoundType::sfx_UI_toggle_onoff);
  m_showsPresets = !m_showsPresets;
  m_roster.SetFilter(PartyRoster::kAllRealms);
  // The presets are collected anew at each tap, and before ShowRoster(), which needs their count
  // for the notice of an empty list.
  m_presets.Initialize(Presets());
  ShowRoster();
}

void UICharacterSelect::LoadPreset(const protocol::DeckInfo& preset) {
  m_parties.LoadPreset(preset.Type);
  // The preset brings its own members, so the guest of a side story has to be invited again.
  InviteGuest();
  Refresh();
}

void UICharacterSelect::OnClickClearAll() {
  Accept(SoundType::sfx_UI_character_place_reset);
  m_parties.Current().Clear();
  Refresh();
}

// --- The places

void UICharacterSelect::WatchPlacement(int slot) {
  using engine::Touch;
  using engine::TouchEvent;
  UIBattlePreviewPlacement& placement = *m_battlePreviewPlacements[static_cast<std::size_t>(slot)];
  placement.Touches().On(Touch::kDrag, [this, &placement, slot](const TouchEvent& event) {
    if (IsTutorialShowing()) return;
    // The offset is measured from where the touch began, not from the last event, so each event
    // sets the whole way. A member that cannot be moved stays put without a message until the
    // release.
    if (Party().At(slot) && Party().IsMovable(slot)) placement.Carry(event.Position - event.Start);
  });
  placement.Touches().On(Touch::kRelease, [this, slot](const TouchEvent& event) { OnDrop(slot, event); });
}

void UICharacterSelect::OnDrop(int slot, const engine::TouchEvent& event) {
  // The figure goes back before any test can return, so a refused or aimless drop does not leave
  // it hanging where the finger was.
  m_battlePreviewPlacements[static_cast<std::size_t>(slot)]->Carry({});
  if (!Party().At(slot) || IsTutorialShowing()) return;
  // This comes before the test for a tap, so a tap cannot take out a member that is not movable.
  if (!Party().IsMovable(slot)) return Refuse("mn_subcampaign_toast_05");
  // The limit itself is still a tap: 3 units across and 4 down make a length of 5 and take the
  // member out, while 6 across is a drag.
  if ((event.Position - event.Start).Length() <= kTapDistance) return TakeOut(slot);
  MoveCharacter(slot, SlotUnder(event.Under));
}

void UICharacterSelect::TutorialOnDrop(int slot) {
  // The exchange sets the slot back to -1, the sign for no drag, so a second drop without a new
  // drag does nothing.
  if (m_tutorialDragSlot >= 0) MoveCharacter(std::exchange(m_tutorialDragSlot, -1), slot);
}

void UICharacterSelect::MoveCharacter(int from, int to) {
  Accept(SoundType::sfx_UI_character_place_swap);
  // A drop outside the player's places arrives as -1. It has made its sound but changes nothing,
  // as does a move that Move() turns down.
  if (to >= 0 && m_parties.Current().Move(from, to)) Refresh();
}

void UICharacterSelect::TakeOut(int slot) {
  Accept(SoundType::sfx_UI_character_place_reset);
  m_parties.Current().Remove(slot);
  Refresh();
}

// Finds the player's place to which the touched node belongs. The enemies' places have the same
// type but are not in the list searched, so a drop on an enemy gives -1 just like a drop on the
// background.
int UICharacterSelect::SlotUnder(const Weak<Node>& node) const {
  const auto placement = node ? node->GetInParents<UIBattlePreviewPlacement>() : nullptr;
  const auto isIt = [&placement](const auto& own) { return own.Get() == placement.Get(); };
  const auto found = std::ranges::find_if(m_battlePreviewPlacements, isIt);
  return !placement || found == m_battlePreviewPlacements.end()
             ? -1
             : static_cast<int>(found - m_battlePreviewPlacements.begin());
}

// --- Several parties

void UICharacterSelect::ShowTabs() {
  for (const auto& node : m_partyEnableGos) node->SetActive(m_parties.AreSeveral());
  if (!m_parties.AreSeveral()) return;
  UIPartyStageToggleBack& tabs = *m_partyStageToggleBack;
  // The tabs are set up from scratch at each call, so the selection, the disabled tabs and the
  // dots must all be set again after this line.
  tabs.Initialize(m_parties.Count(), [this](int party) { OnToggleStage(party); });
  tabs.OnToggleObject(m_parties.CurrentIndex());
  for (const int party : Stage().ClearedPartyStageList) tabs.Disable(party);
  if (!IsArenaStage()) return tabs.TurnOffAllNotices();
  // All parties of the arena start with one tap, so a dot warns of one out of sight that has a free slot.
  for (int party = 0; party < m_parties.Count(); ++party) {
    // With party 1 in view and one free slot in each of parties 1 and 2, the dot appears on party
    // 2 alone.
    tabs.ActiveNoticeIcons(party, party != m_parties.CurrentIndex() && !m_parties.At(party).IsFull());
  }
}

void UICharacterSelect::OnToggleStage(int index) {
  const bool showsPresets = m_showsPresets;
  // The party is stored before the index changes; afterwards Current() would mean another party,
  // and the changes to this one would not be kept.
  m_parties.Store();
  Stage().SetCurrentPartyIndex(index);
  SetRestartInfo();
  // OnClickPresets() flips the flag, so this counts on the presets being hidden again after
  // SetRestartInfo(). The player then stays with the presets across the tabs.
  if (showsPresets) OnClickPresets();
}

void UICharacterSelect::OnClickChangeParty() {
  // Stored first, so that the screen for the order starts from the party as it is now.
  m_parties.Store();
  LeadTo(PartyOrderRoute{.FirstDeck = m_parties.FirstDeck(), .StageID = m_stageInfoData ? m_stageInfoData->ID : 0});
}

// --- The ways out

void UICharacterSelect::OnClickComplete() {
  if (IsArenaStage()) {
    StartArenaMatch(m_parties);
    // An empty party has made the match impossible, and it may be out of sight.
    const int empty = FirstEmpty(m_parties);
    // A party with at least one member does not count as empty. If the empty one is already in
    // view, nothing needs to be switched.
    if (empty >= 0 && empty != m_parties.CurrentIndex()) OnToggleStage(empty);
    return;
  }
  Battles().RightSideParticipants.Clear();
  Battles().LeftSideParticipants = Party().ToParticipants();
  // Both sides have to be set before this question: the right one emptied, the left one taken from
  // the party in view.
  if (!Battles().CanStart()) return;
  const auto deck = Party().ToDeck(m_currentDeckType);
  const auto content = ContentOf(Stage().StageType);
  const bool isSideStory = IsSideStory(m_stageInfoData);
  if (deck->Deck.empty() || !content) return Refuse(isSideStory ? "mn_subcampaign_toast_04" : "");
  // The party is stored before the next test, so a side story refused for a free slot still keeps
  // what was formed.
  m_parties.Store();
  if (isSideStory && !Party().IsFull()) return Refuse("mn_subcampaign_toast_04");
  Accept(SoundType::sfx_battle_mainskill_initiation);
  // The battle does not begin here. The content calls back with the random seed, and StartBattle()
  // does the rest.
  content->Start(deck, Alive(this, [this](int seed) { StartBattle(seed); }));
}

void UICharacterSelect::StartBattle(int randomSeed) {
  // The levels are checked before anything is closed, so the player is still on this screen when
  // the notice appears.
  if (!Party().HasConfirmedLevels()) return ErrorPolicy::ShowOutdated();
  Ui().Close(UIType::kCampaign);
  AutoBattles().CleanUp();
  // The figures of this screen are cleared before the battle screen opens.
  Close();
  Ui().Open(UIType::kBattle);
  Battles().StartBattle(randomSeed, BonusesOfPlayer(), /*withMaxHP=*/!IsDungeonStage());
  if (Stage().StageType != StageType::kChapter) return;
  // The battle waits for the lesson.
  if (StartTutorial(StartType::kStageBattleStart, Stage().StageID)) engine::Frames().SetTimeScale(0);
}

void UICharacterSelect::OnClickDeckSave() {
  Accept();
  const Call<> onSaved = Alive(this, [this] {
    // The remembered decks are dropped before OnClickClose(), which would otherwise store them
    // over the party just saved.
    m_initPartyDeckList.clear();
    OnClickClose();
    engine::Input::Create().Spare();  // a tab or another button lies there
  });
  // Several parties are saved together, not just the one in view.
  if (m_parties.AreSeveral()) return Api().SendDeckSave(m_parties.DecksToSave(), onSaved);
  List<Text> uids;
  for (int slot = 0; slot < Party::kSize; ++slot) {
    // A free place gets an entry too, so that the position in the list stays the slot: members in
    // slots 0 and 2 land at 0 and 2, not at 0 and 1.
    uids.push_back(Party().At(slot) ? Text(Party().At(slot)->UID()) : Text());
  }
  // The save carries the name as well, so the stored one is passed along.
  const auto stored = Player().GetDeckInfo(m_currentDeckType);
  Api().SendDeckSave(m_currentDeckType, uids, stored ? stored->Name : Text(), Party().CombatPower(), onSaved);
}

void UICharacterSelect::OnClickClose() {
  Accept();
  // Nothing is put back until leaving is confirmed. After a save the list is empty and the loop
  // does nothing.
  ConfirmLeavingStage(Alive(this, [this] {
    for (const auto& deck : m_initPartyDeckList) StoreParty(deck);
    Ui().Close(kType);  // The main frame must not find the result of a won party as the screen closed last.
    ReturnTo(m_preUI);
    engine::Input::Create().SpareDoubleTap();  // where the next screen has a way back, it lies there
  }));
}

// Clearing the places destroys their figures on both sides, so none is left over when the screen
// is shown again.
void UICharacterSelect::Close() {
  for (const auto& placement : m_battlePreviewPlacements) placement->Clear();
  for (const auto& placement : m_battlePreviewEnemyPlacements) placement->Clear();
  Screen::Close();
}

bool UICharacterSelect::OnBackPressed() {
  // A screen that is not active leaves the back button to others.
  if (!IsActive()) return false;
  OnClickClose();
  return true;
}

}  // namespace game
