#include "battleview/UIAccountLevelup.h"

#include <utility>

#include "player/ClientDataManager.h"
#include "player/answers/Battles.h"

namespace game {
namespace {

const RegisterClass<UIAccountLevelup> kClass;

}  // namespace

void UIAccountLevelup::Bind(Binder& b) {
  b("m_textLevel", m_textLevel)("m_uiRewardGridController", m_uiRewardGridController);
  b.On("OnClickClose", &UIAccountLevelup::OnClickClose);
}

void UIAccountLevelup::Initialize() { Ui().Answer<LevelUpRoute>(*this, &UIAccountLevelup::Show); }

bool UIAccountLevelup::IsLevelUp() const { return !Player().LevelUpRewards.empty() && !IsActive(); }

void UIAccountLevelup::OnOpen() {
  RaiseAccountLevel();
  m_uiRewardGridController.SetData(Player().LevelUpRewards);
  m_textLevel->SetText(std::to_string(Player().Level));
  PlaySound(SoundType::sfx_UI_levelup_account);
}

void UIAccountLevelup::OnClickClose() {
  GiveLevelUpRewards();
  Ui().UpdateCurrency(true);
  Ui().Close(UIType::kAccountLevelup);
  Accept(SoundType::sfx_UI_popup_close);
}

void UIAccountLevelup::Close() {
  if (const auto endFunc = std::exchange(m_endFunc, {})) endFunc();
  Screen::Close();
}

bool UIAccountLevelup::OnBackPressed() {
  if (!IsActive()) return false;
  OnClickClose();
  return true;
}

}  // namespace game
