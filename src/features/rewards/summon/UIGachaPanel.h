#pragma once

#include "core/Signal.h"
#include "features/rewards/summon/GachaRules.h"
#include "protocol/core/Records.h"
#include "ui/kit/Kit.h"

namespace game {

class UICharacterItem;
class UIGachaMileage;
class UIGachaResultPanel;
class UINoticeGachaTen;
class UIShopPrice;

// One character shop: its pictures, prices and countdowns, and the buttons that draw. UIGachaResultPanel shows who
// came.
class UIGachaPanel : public Component {
 public:
  // What the currency bar shows over the shop and over its result.
  static List<int> Currencies();

  void Bind(Binder& b) override;
  void OnShow(bool first) override;
  void OnHide() override { m_currencyChanged.Disconnect(); }

  // The result panel is no child of this one, because it has to cover the screen's tabs.
  void SetResultPanel(Weak<UIGachaResultPanel> resultPanel);
  void OnGachaPanel(Ref<protocol::CharacterShopInfo> shop);

  void OnClickGachaOne(bool isAD);
  void OnCLickGachaTen() { DrawAndPay(kTenDraws); }
  void OnClickPercent();

 private:
  void ShowPictures();
  void ShowTexts();
  void ShowBonusCharacters();
  void StartShopCountdown();
  Task CountDownPickupShop();
  Task CountDownLimitedShop();
  void UpdateGachaProfile();
  void ShowAdvertButton();

  DrawPrice PriceOf(int draws) const;
  // Asks before it spends cash, into which the price turns when the tickets run out.
  void DrawAndPay(int draws);
  void Draw(int draws);
  void DrawForAdvert();
  void ShowResult(const Ref<protocol::RewardResultInfo>& reward, int draws);

  Weak<Image> m_imageBackground;
  Weak<Image> m_imageTable;
  Weak<Image> m_imagePanel;
  Weak<Image> m_imagePickup;
  List<Weak<Node>> m_hosts;  // the figures behind the table, by shop id - 1
  Weak<Label> m_textTitle;
  Weak<Label> m_textDesc;
  Weak<Node> m_bubbleGo;
  Weak<Label> m_textBubble;
  Weak<Node> m_bonusGo;
  Weak<Node> m_bonusContent;
  Blueprint<UICharacterItem> m_bonusTemplate;
  Weak<Node> m_remainTimeGo;
  Weak<Label> m_textRemainTime;
  Weak<UIGachaMileage> m_mileage;
  Weak<UIShopPrice> m_priceOne;
  Weak<UIShopPrice> m_priceTen;
  Weak<UINoticeGachaTen> m_noticeTen;
  Weak<Node> m_adGo;
  Weak<Node> m_buttonAD;
  Weak<Node> m_disableADGo;
  Weak<Label> m_textADTime;
  Weak<UIGachaResultPanel> m_resultPanel;

  Ref<protocol::CharacterShopInfo> m_characterShopInfo;
  Row<CharacterShopData> m_characterShopData;
  Row<ShopInfoData> m_shopInfoData;
  TaskHandle m_shopCountdown;
  TaskHandle m_adCountdown;
  Connection m_currencyChanged;
};

}  // namespace game
