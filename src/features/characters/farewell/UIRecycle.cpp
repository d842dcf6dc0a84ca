/*
 * Runs the farewell screen with its three tabs: dismissing characters, resetting their levels and
 * reverting their grades. OnClickToggle draws a tab from its row in kTabs and calls the Fill
 * method, which loads the candidates and shows their count. The dismiss tab has its own grid and
 * keeps the checked characters in m_checkedUIDs. The other two share m_resetGrid, and a tap there
 * opens UICharacterLevelResetPopup, which calls OnCharacterResetPaenl or OnRevertPanel once its
 * request is answered.
 */
#include "features/characters/farewell/UIRecycle.h"

#include "core/Records.h"
#include "features/characters/farewell/Farewell.h"
#include "features/characters/farewell/UICharacterLevelResetPopup.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "protocol/core/Option.h"
#include "ui/frame/UIMain.h"
#include "ui/routes/InfoRoutes.h"
#include "ui/routes/RewardRoutes.h"
#include "ui/widgets/UICurrency.h"

namespace game {
namespace {

const RegisterClass<UIRecycle> kClass;

// Saving and reading the setting both use this one option.
constexpr auto kAutoDismiss = protocol::OptionType::AutoDismantleCharacterGrade0;

struct Tab {
  const char* TitleKey;
  const char* InfoKey;
  const char* BalloonKey;
  const char* EmptyKey;
  void (UIRecycle::*Fill)();
};
// The order must match the values of UIRecycle::ToggleType, since TabOf uses the value as the
// index. The size also sets how many m_enableToggle nodes are bound.
constexpr Tab kTabs[] = {
    {"ui_recycle_farewell_title", "ui_recycle_farewell_info", "ui_recycle_farewell_balloon",
     "ui_recycle_farewell_notarget", &UIRecycle::OnDismissPanel},
    {"ui_recycle_initlevel_title", "ui_recycle_initlevel_info", "ui_recycle_initlevel_balloon",
     "ui_recycle_initlevel_notarget", &UIRecycle::OnCharacterResetPaenl},
    {"ui_recycle_revert_title", "ui_recycle_revert_info", "ui_recycle_revert_balloon", "ui_recycle_revert_notarget",
     &UIRecycle::OnRevertPanel},
};

const Tab& TabOf(UIRecycle::ToggleType tab) { return kTabs[static_cast<std::size_t>(tab)]; }

}  // namespace

void UIRecycle::Bind(Binder& b) {
  b("m_currency", m_currency)("m_enableToggle", m_enableToggle, static_cast<int>(std::size(kTabs)));
  b("m_textTitle", m_textTitle)("m_textBalloon", m_textBalloon)("m_textCount", m_textCount)("m_textEmpty", m_textEmpty);
  b("m_dismissGo", m_dismissGo)("m_nobodyCheckedGo", m_nobodyCheckedGo)("m_autoOnGo", m_autoOnGo)("m_autoOffGo",
                                                                                                  m_autoOffGo);
  b("m_dismissGrid", m_dismissGrid)("m_resetGrid", m_resetGrid);
  b.On("OnClickToggle", &UIRecycle::OnClickToggle).On("OnClickInfo", &UIRecycle::OnClickInfo);
  b.On("OnSelectAll", &UIRecycle::OnSelectAll).On("OnClickDismiss", &UIRecycle::OnClickDismiss);
  b.On("OnAutoDismissToggle", &UIRecycle::OnAutoDismissToggle);
  // The grid items get their callback when they are made. The entry arrives as an argument, so the
  // callback still holds when an item is set up with another entry.
  m_dismissGrid.WhenMade([this](UICharacterCheckItem& item) {
    item.Checked = [this](const UICharacterCheckData& entry) { SetCheckDismiss(entry.IsCheck, entry); };
  });
  m_resetGrid.WhenMade([this](UICharacterManagementItem& item) {
    item.Clicked = [this](const Ref<UICharacterItemData>& character) { OnClickCharacter(character); };
  });
}

void UIRecycle::Initialize() { m_currency->SetInfo({ItemID::CharacterEXP, ItemID::Gold, ItemID::GrowthPill}); }

void UIRecycle::Close() {
  Accept();
  Screen::Close();
  // The main frame has stayed open behind this screen while characters, their levels and their equipment changed.
  Ui().Get<UIMain>()->UpdateTopBar();
  Player().GoodsChanged(BottomToggleType::kCharacter);
}

// --- Tabs

void UIRecycle::OnClickToggle(ToggleType tab) {
  Accept(SoundType::sfx_UI_tab_change);
  // OnClickInfo and OnClickCharacter read this later to know which tab they serve.
  m_currentToggle = tab;
  ShowOnly(m_enableToggle, static_cast<int>(tab));
  m_dismissGo->SetActive(tab == ToggleType::kRecycle);
  m_resetGrid->SetActive(tab != ToggleType::kRecycle);
  m_textTitle->SetText(Texts().GetString(TabOf(tab).TitleKey));
  m_textBalloon->SetText(Texts().GetString(TabOf(tab).BalloonKey));
  // This sets just the text; ShowCount decides whether it is visible, once the tab is filled.
  m_textEmpty->SetText(Texts().GetString(TabOf(tab).EmptyKey));
  (this->*TabOf(tab).Fill)();
}

void UIRecycle::ShowCount(int count) {
  m_textCount->SetText(Texts().GetString("ui_recycle_count", count));
  m_textEmpty->SetActive(count == 0);
}

void UIRecycle::OnClickInfo() {
  LeadTo(InfoTextRoute{TabOf(m_currentToggle).TitleKey, TabOf(m_currentToggle).InfoKey});
}

// --- Farewell

void UIRecycle::OnDismissPanel() {
  // The new entries all start unchecked, and after a dismissal the old UIDs belong to characters
  // that have gone.
  m_checkedUIDs.clear();
  m_nobodyCheckedGo->Show();
  List<Ref<UICharacterCheckData>> entries;
  for (const auto& character : DismissCandidates()) entries.push_back(MakeRef<UICharacterCheckData>(character, false));
  m_dismissGrid.Initialize(entries);
  ShowCount(m_dismissGrid.Count());
  ShowAutoDismiss();
}

bool UIRecycle::GetCheckDismiss(const UICharacterCheckData& entry) const {
  return m_checkedUIDs.Contains(entry.TempCharacterInfo->UID());
}

void UIRecycle::SetCheckDismiss(bool isCheck, const UICharacterCheckData& entry) {
  const Text uid = entry.TempCharacterInfo->UID();
  // Erasing first keeps a UID from standing twice: with A checked, selecting all of A and B gives
  // A, B and not A, A, B.
  std::erase(m_checkedUIDs, uid);
  if (isCheck) m_checkedUIDs.push_back(uid);
  m_nobodyCheckedGo->SetActive(m_checkedUIDs.empty());
}

void UIRecycle::OnSelectAll() {
  Accept();
  for (const auto& entry : m_dismissGrid.Entries()) {
    // The mark lives in two places: IsCheck is for drawing the entry, m_checkedUIDs for the
    // request. Refresh then redraws the grid.
    entry->IsCheck = true;
    SetCheckDismiss(true, *entry);
  }
  m_dismissGrid.Refresh();
}

void UIRecycle::OnClickDismiss() {
  if (m_checkedUIDs.empty()) return Refuse("mn_chr_forming_22");
  Accept();
  // The equipment is collected before the request, as its wearers are gone once the reply arrives.
  // The callback holds the list by value for the same reason.
  List<Ref<Item>> worn;
  for (const Text& uid : m_checkedUIDs) Append(worn, Player().GetEquipItem(uid));
  Api().SendChracterDismantle(m_checkedUIDs, Alive(this, [this, worn](const RewardResult& reward) {
                                Ui().Open(RewardRoute{.Reward = reward, .Equipment = worn});
                                OnDismissPanel();
                              }));
}

void UIRecycle::OnAutoDismissToggle(bool isActive) {
  Accept(SoundType::sfx_UI_toggle_onoff);
  // Switching off is saved at once; switching on asks first. After a cancel nothing is saved and
  // the toggle keeps its look.
  if (!isActive) return SaveAutoDismiss(false);
  Ui().Ask({.title = Texts().GetString("ui_recycle_farewell_auto"),
            .message = Texts().GetString("ui_recycle_farewell_auto_desc"),
            .ok = Alive(this, [this] { SaveAutoDismiss(true); }),
            .cancelButton = true,
            .closeButton = true});
}

void UIRecycle::SaveAutoDismiss(bool isActive) {
  // The toggle is redrawn from the stored option in the callback, not from isActive, so it shows
  // what has been saved.
  Api().UpdateOptionSetting({{.Option = kAutoDismiss, .Setting = isActive ? 1 : 0}},
                            Alive(this, [this] { ShowAutoDismiss(); }));
}

void UIRecycle::ShowAutoDismiss() { ShowTwin(m_autoOnGo, m_autoOffGo, Player().GetOptionSetting(kAutoDismiss) != 0); }

// --- Level reset and grade revert

void UIRecycle::OnCharacterResetPaenl() { ShowInResetGrid(ResetCandidates()); }

void UIRecycle::OnRevertPanel() { ShowInResetGrid(RevertCandidates()); }

void UIRecycle::ShowInResetGrid(const List<Ref<TempCharacterInfo>>& characters) {
  m_resetGrid.Initialize(EntriesOf(characters, UIType::kRecycle));
  ShowCount(m_resetGrid.Count());
}

void UIRecycle::OnClickCharacter(const Ref<UICharacterItemData>& character) {
  // m_resetGrid is hidden on the dismiss tab, so a tap that does not come from kReset comes from
  // the revert tab.
  Ui().Open<UICharacterLevelResetPopup>()->SetInfo(character, m_currentToggle == ToggleType::kReset);
}

}  // namespace game
