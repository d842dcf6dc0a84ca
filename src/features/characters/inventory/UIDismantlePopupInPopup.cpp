/*
 * Lets the player set, grade by grade, which equipment is dismantled automatically. Open copies
 * the saved options into the switches, and from then on the visible state of the m_toggleOns nodes
 * is the only record of the player's choice. Close compares that state with the saved options and
 * sends just the differences.
 */
#include "features/characters/inventory/UIDismantlePopupInPopup.h"

#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

const RegisterClass<UIDismantlePopupInPopup> kClass;

constexpr int kSwitches = 7;

// Relies on the options of the grades having consecutive values from AutoDismantleItemGrade1 on:
// index 0 is that option itself, index 6 the one six values later.
protocol::OptionType OptionOf(std::size_t index) {
  return static_cast<protocol::OptionType>(static_cast<std::size_t>(protocol::OptionType::AutoDismantleItemGrade1) +
                                           index);
}

bool IsSavedAsOn(std::size_t index) { return Player().GetOptionSetting(OptionOf(index)) == 1; }

std::string GradeText(std::size_t index) { return Texts().GetGradeColorText(static_cast<int>(index) + 1); }

}  // namespace

void UIDismantlePopupInPopup::Bind(Binder& b) {
  b("m_toggleOns", m_toggleOns, kSwitches)("m_textGrades", m_textGrades, kSwitches);
  b.On("OnClickToggle", &UIDismantlePopupInPopup::OnClickToggle).On("OnClickOk", &UIDismantlePopupInPopup::Close);
}

void UIDismantlePopupInPopup::Open() {
  UIPopupInPopup::Open();
  for (std::size_t i = 0; i < m_toggleOns.size(); ++i) {
    m_toggleOns[i]->SetActive(IsSavedAsOn(i));
    m_textGrades[i]->SetText(GradeText(i));
  }
}

// Only switching on asks first, because it destroys equipment.
void UIDismantlePopupInPopup::OnClickToggle(int index) {
  Accept(SoundType::sfx_UI_toggle_onoff);
  const auto place = static_cast<std::size_t>(index);
  // Switching off needs no question and ends here. Otherwise the switch stays off while the
  // question is open, and a cancelled question leaves it so.
  if (m_toggleOns[place]->IsActive()) return m_toggleOns[place]->Hide();
  Ui().Ask({.message = Texts().GetString("mn_inventory_16", GradeText(place)),
            .ok = Alive(this, [this, place] { m_toggleOns[place]->Show(); }),
            .cancelButton = true,
            .closeButton = true});
}

List<protocol::OptionInfo> UIDismantlePopupInPopup::ChangedOptions() const {
  List<protocol::OptionInfo> changes;
  for (std::size_t i = 0; i < m_toggleOns.size(); ++i) {
    const bool isOn = m_toggleOns[i]->IsActive();
    // A switch that was turned on and off again equals its saved value and is not sent.
    if (isOn != IsSavedAsOn(i)) changes.push_back({.Option = OptionOf(i), .Setting = isOn ? 1 : 0});
  }
  return changes;
}

void UIDismantlePopupInPopup::Close() {
  Accept();
  const List<protocol::OptionInfo> changes = ChangedOptions();
  // Without changes there is nothing to wait for, so the panel closes at once. Calling the base
  // class here and in the answer matters: this class's own Close would compare and send again.
  if (changes.empty()) return UIPopupInPopup::Close();
  Api().UpdateOptionSetting(changes, Alive(this, [this] { UIPopupInPopup::Close(); }));
}

}  // namespace game
