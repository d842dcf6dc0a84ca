/*
 * Turns typed numbers into a grant, sends it to the server and shows the answer as a toast.
 * Equipment and characters go through GrantOne(), which needs an id and a grade, while stackable
 * items need just an id. Input that does not parse is refused before anything is sent. The reset
 * button sends no grant and calls the network manager instead.
 */
#include "features/campaign/developer/UITempGetItemPopup.h"

#include "core/Numbers.h"
#include "net/api/HalvenorNetworkManager.h"
#include "protocol/core/RequestErrorType.h"

namespace game {
namespace {

using protocol::RewardType;

const RegisterClass<UITempGetItemPopup> kClass;

constexpr std::int64_t kStackableAmount = 99'999;

void Grant(const protocol::RewardInfo& grant) {
  Accept();
  // The callback does not single out success: whatever result comes back is shown by its name.
  Api().SendTestSettingRequest(
      grant, [](protocol::RequestErrorType error) { Ui().ShowToastText(std::string(NameOf(error))); });
}

}  // namespace

void UITempGetItemPopup::Bind(Binder& b) {
  b("m_itemInput", m_itemInput)("m_itemGradeInput", m_itemGradeInput)("m_itemInput9", m_itemInput9);
  b("m_characterInput", m_characterInput)("m_characterGradeInput", m_characterGradeInput);
  b.On("OnClickItem", &UITempGetItemPopup::OnClickItem).On("OnClickCharacter", &UITempGetItemPopup::OnClickCharacter);
  b.On("OnClickReset", &UITempGetItemPopup::OnClickReset);
}

void UITempGetItemPopup::OnClickItem(bool isEquipItem) {
  if (isEquipItem) return GrantOne(RewardType::Item, *m_itemInput, *m_itemGradeInput);
  const auto id = ParseInt(m_itemInput9->GetText());
  if (!id) return Refuse("ui_developer_no_number");
  Grant({.RewardType = RewardType::Item, .TypeID = *id, .Amount = kStackableAmount});
}

void UITempGetItemPopup::OnClickCharacter() {
  GrantOne(RewardType::Character, *m_characterInput, *m_characterGradeInput);
}

void UITempGetItemPopup::GrantOne(RewardType type, const InputField& idInput, const InputField& gradeInput) {
  const auto id = ParseInt(idInput.GetText());
  const auto grade = ParseInt(gradeInput.GetText());
  if (!id || !grade) return Refuse("ui_developer_no_number");
  // The grade travels in TypeParam1; the grant for stackable items leaves that field unset.
  Grant({.RewardType = type, .TypeID = *id, .Amount = 1, .TypeParam1 = *grade});
}

void UITempGetItemPopup::OnClickReset() {
  Accept();
  HalvenorNetworkManager::ResetRefreshDailyTime();
}

}  // namespace game
