/*
 * Plays the show of a draw and then reveals the cards. Play fills the cards and starts the stage,
 * whose animation leads to OnDisableSkip and OnEndAnimation; Reveal then lights the effects and
 * brings the buttons. Touches are blocked from OnDisableSkip until Reveal is through. Leave gives
 * back what the show took: touches, music and the order of the screens.
 */
#include "features/rewards/summon/UIGachaResultPanel.h"

#include <functional>

#include "core/Records.h"
#include "engine/animation/Tween.h"
#include "features/rewards/shop/UIShopPrice.h"
#include "features/rewards/summon/UIGachaCardItem.h"
#include "features/rewards/summon/UIGachaPanel.h"
#include "model/TempCharacterInfo.h"
#include "ui/Story.h"
#include "ui/widgets/UICurrency.h"
#include "ui/widgets/UIGetItemPopup.h"

namespace game {
namespace {

const RegisterClass<UIGachaResultPanel> kClass;

// The share of the show's time from which a skip goes on. The look calls OnDisableSkip just before it.
constexpr float kSkipTo = 0.80906f;
constexpr float kFlashSeconds = 0.3f;
constexpr float kSecondsUntilEffects = 0.8f;
constexpr float kSecondsOfTenEffects = 1;

void PauseMusic(bool isPaused) {
  if (const auto sounds = SoundManager::Instance()) sounds->PauseBGM(isPaused);
}

void BringToFront(UIType screen) { Ui().GetUI(screen)->GetNode().SetAsLastSibling(); }

}  // namespace

void UIGachaResultPanel::Bind(Binder& b) {
  b("m_stage", m_stage)("m_flockGo", m_flockGo)("m_skipGo", m_skipGo)("m_flash", m_flash)("m_audio", m_audio);
  b("m_singleGo", m_singleGo)("m_multiGo", m_multiGo)("m_singleCard", m_singleCard)("m_cards", m_cards, kTenDraws);
  b("m_buttonBack", m_buttonBack)("m_buttonOneMore", m_buttonOneMore)("m_buttonTenMore", m_buttonTenMore);
  b("m_priceOneMore", m_priceOneMore)("m_priceTenMore", m_priceTenMore)("m_currency", m_currency);
  b.On("OnClickSkip", &UIGachaResultPanel::OnClickSkip).On("OnClickMore", &UIGachaResultPanel::OnClickMore);
  b.On("OnClickBack", &UIGachaResultPanel::OnBackPressed);
  b.On("OnDisableSkip", &UIGachaResultPanel::OnDisableSkip).On("OnEndAnimation", &UIGachaResultPanel::OnEndAnimation);
}

void UIGachaResultPanel::SetPrices(Cost one, Cost ten) {
  m_priceOneMore->SetInfo(one);
  m_priceTenMore->SetInfo(ten);
}

// --- The show

void UIGachaResultPanel::Play(const protocol::RewardResultInfo& reward, int draws) {
  // This comes first because Cards, and with it FillCards, depends on it.
  m_isTen = draws == kTenDraws;
  // Items are added to those of earlier draws, so that a row of draws ends in one popup with all
  // of them; Leave empties the list.
  Append(m_itemInfos, reward.AutoDismantleRewardInfos);
  for (const auto& node : {m_singleGo, m_multiGo, m_buttonBack, m_buttonOneMore, m_buttonTenMore, m_flash})
    node->Hide();
  auto characters = reward.CharacterInfos;
  // Unknown characters are dropped before the cards are filled, so no gap appears: with one of ten
  // dropped, the first nine cards are used and the last is hidden.
  std::erase_if(characters, std::not_fn(IsKnownCharacter));
  FillCards(characters);
  m_currency->SetInfo(UIGachaPanel::Currencies());
  // The shop has to lie over the main screen during the show; Leave brings the main screen to the
  // front again.
  BringToFront(UIType::kShop);
  Show();

  PauseMusic(true);
  m_flockGo->SetActive(m_isTen);
  m_skipGo->SetActive(!IsTutorialShowing());  // a lesson blocks touches meanwhile
  m_stage->Show();
  m_stage->Play("Start");
  PlayShowSound(SoundType::sfx_UI_gacha_cutscene_01);
}

List<Weak<UIGachaCardItem>> UIGachaResultPanel::Cards() const {
  return m_isTen ? m_cards : List<Weak<UIGachaCardItem>>{m_singleCard};
}

void UIGachaResultPanel::FillCards(const List<Ref<protocol::GameCharacterInfo>>& characters) {
  const auto cards = Cards();
  for (std::size_t i = 0; i < cards.size(); ++i) {
    cards[i]->SetActive(i < characters.size());
    if (i < characters.size()) cards[i]->SetInfo(*characters[i]);
  }
}

// The show has a source of its own, so that its second sound cuts off the first after a skip.
void UIGachaResultPanel::PlayShowSound(SoundType sound) {
  const auto sounds = SoundManager::Instance();
  // This source is played directly, so the player's sound setting and volume have to be applied
  // here.
  if (!sounds || !sounds->IsFXOn()) return;
  m_audio->SetVolume(sounds->FXVolume());
  m_audio->SetClip(sounds->GetAudioClip(sound));
  m_audio->Play();
}

void UIGachaResultPanel::OnClickSkip() {
  Accept();
  m_stage->Play("Start", kSkipTo);
  // The jump lands behind the point where the animation would make this call, so it is made by
  // hand.
  OnDisableSkip();
}

void UIGachaResultPanel::OnDisableSkip() {
  m_skipGo->Hide();
  Ui().TouchDisable();
  PlayShowSound(SoundType::sfx_UI_gacha_cutscene_02);
}

// --- The cards

void UIGachaResultPanel::OnEndAnimation() {
  m_stage->Hide();
  m_flash->Show();
  m_flash->SetAlpha(1);
  Start(engine::FadeTo(m_flash, 0, kFlashSeconds));
  ShowTwin(m_multiGo, m_singleGo, m_isTen);
  PlaySound(SoundType::sfx_UI_gacha_result_effect);
  Start(Reveal());
}

Task UIGachaResultPanel::Reveal() {
  co_await Seconds(kSecondsUntilEffects);
  for (const auto& card : Cards()) {
    // FillCards leaves cards without a character inactive, and those have no grade to light.
    if (card->IsActive()) card->ShowEffect(m_isTen);
  }
  // A single card gets its button after 0.8 seconds, ten cards after 0.8 + 1 = 1.8, so that their
  // staggered effects can settle.
  if (m_isTen) co_await Seconds(kSecondsOfTenEffects);
  Ui().TouchEnable();
  ShowTwin(m_buttonTenMore, m_buttonOneMore, m_isTen);
  m_buttonBack->Show();
}

// --- Leaving

bool UIGachaResultPanel::OnBackPressed() {
  if (!IsActive()) return false;
  // Until Reveal shows the back button, the press is swallowed: true is returned, but the panel
  // stays.
  if (!m_buttonBack->IsActive()) return true;
  Accept();
  // The popup has to take the items before Leave, which clears them.
  if (!m_itemInfos.empty()) Ui().Open<UIGetItemPopup>()->SetAutoDismantleItems(m_itemInfos);
  Leave();
  return true;
}

void UIGachaResultPanel::Leave() {
  // On a hidden panel nothing may be undone, or music, touches and the order of screens would
  // change under whatever is shown.
  if (!IsActive()) return;
  Hide();
  m_itemInfos.clear();
  // If the panel is left before Reveal is through, this lifts the block that OnDisableSkip set.
  Ui().TouchEnable();
  PauseMusic(false);
  BringToFront(UIType::kMain);
}

}  // namespace game
