/*
 * Celebrates a new account level with the campaign party, the level and its rewards, and hands the
 * rewards over when the player closes it. OnOpen raises the level, fills the screen and starts the
 * celebration as a task. A tap during the task jumps to its final state; a later tap and the back
 * key both go through OnClickClose. That gives the rewards before closing, and Close then runs the
 * end function.
 */
#include "battleview/UIAccountLevelup.h"

#include <utility>

#include "battleview/RewardDrop.h"
#include "battleview/UIBattlePlace.h"
#include "engine/Input.h"
#include "player/ClientDataManager.h"
#include "player/answers/Battles.h"
#include "protocol/battle/Deck.h"
#include "ui/kit/TouchBlock.h"

namespace game {
namespace {

const RegisterClass<UIAccountLevelup> kClass;

// The player's party in the campaign.
List<UIBattlePlace::Fighter> Party() {
  List<UIBattlePlace::Fighter> party;
  const auto deck = Player().GetDeckInfo(protocol::DeckType::Chapter);
  // Without a deck the loop runs over an empty list. Members whose hero is missing or unknown are
  // left out, so the party can be smaller than the deck.
  for (const auto& member : deck ? deck->Deck : List<Ref<protocol::DeckGameCharacterInfo>>()) {
    const auto hero = Player().GetCharacterInfo(member->UID.Str());
    if (hero && IsKnownCharacter(hero->GameCharacterInfo)) party.push_back({hero->DataID()});
  }
  return party;
}

}  // namespace

void UIAccountLevelup::Bind(Binder& b) {
  b("m_place", m_place)("m_textLevel", m_textLevel)("m_uiRewardGridController", m_uiRewardGridController);
  b.On("OnClickClose", &UIAccountLevelup::OnClickClose).On("OnClickScreen", &UIAccountLevelup::OnClickScreen);
}

void UIAccountLevelup::Initialize() { Ui().Answer<LevelUpRoute>(*this, &UIAccountLevelup::Show); }

// False while the screen is open, so that rewards already on show do not count as another
// level-up.
bool UIAccountLevelup::IsLevelUp() const { return !Player().LevelUpRewards.empty() && !IsActive(); }

void UIAccountLevelup::OnOpen() {
  engine::Input::Create().Spare();
  if (engine::Input::Create().IsTappingOn()) Start(IgnoreHaste());
  // Comes before the text below, which reads Player().Level.
  RaiseAccountLevel();
  m_uiRewardGridController.SetData(Player().LevelUpRewards);
  m_textLevel->SetText(std::to_string(Player().Level));
  PlaySound(SoundType::sfx_UI_levelup_account);
  m_place->Gather(Party(), true);
  m_celebration = Start(Celebrate());
}

Task UIAccountLevelup::Celebrate() {
  const auto animator = GetNode().Get<Animator>();
  co_await animator->PlayToEnd("Open");
  // Not awaited: this animation runs while the rewards drop.
  animator->Play("Gifts");
  co_await DropRewards(m_uiRewardGridController);
}

void UIAccountLevelup::OnClickScreen() {
  if (!m_celebration.IsRunning()) return OnClickClose();
  // The task is stopped first, or it would go on dropping rewards. Idle then replaces whichever
  // animation was cut off.
  m_celebration.Stop();
  GetNode().Get<Animator>()->Play("Idle");
  DropRemainingRewards(*m_uiRewardGridController);
}

void UIAccountLevelup::OnClickClose() {
  // The rewards are given before the currency display is updated, so that it can include them.
  GiveLevelUpRewards();
  Ui().UpdateCurrency(true);
  Ui().Close(UIType::kAccountLevelup);
  Accept(SoundType::sfx_UI_popup_close);
}

void UIAccountLevelup::Close() {
  // The member is emptied before the call, so the function runs once even if it leads back here,
  // and it may set a new one.
  if (const auto endFunc = std::exchange(m_endFunc, {})) endFunc();
  m_place->Dismiss();
  Screen::Close();
}

bool UIAccountLevelup::OnBackPressed() {
  if (!IsActive()) return false;
  OnClickClose();
  return true;
}

}  // namespace game
