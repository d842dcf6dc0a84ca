#pragma once

#include <functional>

#include "engine/Audio.h"
#include "protocol/core/Records.h"
#include "ui/kit/Kit.h"

namespace game {

class UICurrency;
class UIGachaCardItem;
class UIShopPrice;

// What follows a draw: the show, a flash, and then the cards of the characters who came. While it is open it covers the
// main frame, and the music pauses.
class UIGachaResultPanel : public Component {
 public:
  void Bind(Binder& b) override;

  // Starts the show. It may be called again while the cards of the draw before are shown.
  void Play(const protocol::RewardResultInfo& reward, int draws);
  // The prices on the buttons that draw once more.
  void SetPrices(Cost one, Cost ten);
  // Hides the panel at any moment of the show, and gives back the music and the touches.
  void Leave();
  // Returns false when the panel is not open.
  bool OnBackPressed();
  void OnClickSkip();

  std::function<void(int draws)> OnDrawMore;

 private:
  void FillCards(const List<Ref<protocol::GameCharacterInfo>>& characters);
  void PlayShowSound(SoundType sound);
  void OnDisableSkip();
  void OnEndAnimation();
  Task Reveal();
  void OnClickMore(int draws) { OnDrawMore(draws); }
  List<Weak<UIGachaCardItem>> Cards() const;

  Weak<Animator> m_stage;
  Weak<Node> m_flockGo;  // the nine further letters of a draw of ten
  Weak<Node> m_skipGo;
  Weak<Node> m_flash;
  Weak<engine::AudioSource> m_audio;
  Weak<UICurrency> m_currency;
  Weak<Node> m_singleGo;
  Weak<Node> m_multiGo;
  Weak<UIGachaCardItem> m_singleCard;
  List<Weak<UIGachaCardItem>> m_cards;
  Weak<Node> m_buttonBack;
  Weak<Node> m_buttonOneMore;
  Weak<Node> m_buttonTenMore;
  Weak<UIShopPrice> m_priceOneMore;
  Weak<UIShopPrice> m_priceTenMore;

  bool m_isTen = false;
  List<Ref<protocol::ItemInfo>> m_itemInfos;  // from automatic dismantling, gathered until the panel is left
};

}  // namespace game
