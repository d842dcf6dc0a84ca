/*
 * Shows the name and the badge of one shop, and turns a click into a call of the shop screen's
 * OnClickTap. The index from SetInfo is sent back as it came, so it must be the shop's position in
 * the list.
 */
#include "features/rewards/summon/UIShopTab.h"

#include "features/rewards/summon/UIShop.h"
#include "gamedata/Data.h"
#include "gamedata/tables/ShopInfoData.h"
#include "ui/widgets/UINoticeGachaTen.h"

namespace game {
namespace {

const RegisterClass<UIShopTab> kClass;

}  // namespace

void UIShopTab::Bind(Binder& b) {
  b("m_onGo", m_onGo)("m_textName", m_textName)("m_notice", m_notice).On("OnClick", &UIShopTab::OnClick);
}

void UIShopTab::SetInfo(int index, int characterShopID) {
  m_index = index;
  m_textName->SetText(Texts().GetString(Data().ShopInfoDataStorage()->GetShopInfoData(characterShopID)->Name));
  m_notice->SetInfo(characterShopID, true);
}

void UIShopTab::UpdateNotice() { m_notice->UpdateAllNotices(); }

void UIShopTab::OnClick() { Ui().Get<UIShop>()->OnClickTap(m_index); }

}  // namespace game
