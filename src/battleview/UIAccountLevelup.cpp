#include "battleview/UIAccountLevelup.h"

#include <utility>

#include "gamedata/Data.h"
#include "gamedata/tables/AccountLevelData.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

const RegisterClass<UIAccountLevelup> kClass;

// What the way through these levels costs.
int ExperienceFor(int fromLevel, int levels) {
  int sum = 0;
  for (int level = fromLevel; level < fromLevel + levels; ++level) {
    const auto row = Data().AccountLevelDataStorage()->GetAccountLevelData(level);
    if (row) sum += row->NextAccountLevelExp;
  }
  return sum;
}

}  // namespace

void UIAccountLevelup::Bind(Binder& b) {
  b("m_textLevel", m_textLevel)("m_uiRewardGridController", m_uiRewardGridController);
  b.On("OnClickClose", &UIAccountLevelup::OnClickClose);
}

void UIAccountLevelup::Initialize() { Ui().Answer<LevelUpRoute>(*this, &UIAccountLevelup::Show); }

bool UIAccountLevelup::IsLevelUp() const { return !Player().LevelUpRewards.empty() && !IsActive(); }

void UIAccountLevelup::OnOpen() {
  ClientDataManager& player = Player();
  const int levels = static_cast<int>(player.LevelUpRewards.size());
  const int consumed = ExperienceFor(player.Level, levels);
  player.Level += levels;
  m_uiRewardGridController.SetData(player.LevelUpRewards);
  m_textLevel->SetText(std::to_string(player.Level));
  player.DecreaseItem(ItemID::AccountEXP, consumed, true);
  PlaySound(SoundType::sfx_UI_levelup_account);
}

void UIAccountLevelup::OnClickClose() {
  for (const auto& reward : std::exchange(Player().LevelUpRewards, {})) Player().GiveReward(reward, false, true);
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
