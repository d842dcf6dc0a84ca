/*
 * Shows the free challenges, the tickets and the advert button for the current arena. SetInfo
 * redraws all of it, while a change of currency redraws only the ticket count, and only between
 * OnShow and OnHide. After the advert a request goes out, and its answer calls OnFreeTicketAdded,
 * through which the owning popup redraws the bar.
 */
#include "features/social/arena/UIArenaTicketBar.h"

#include "core/Format.h"
#include "gamedata/tables/ArenaInfoData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ArenaManager.h"
#include "player/ClientDataManager.h"
#include "ui/services/ADManager.h"
#include "ui/widgets/UIRemainTimeText.h"

namespace game {
namespace {

const RegisterClass<UIArenaTicketBar> kClass;

// Worked out anew at each use, so the button's state, the video and the request agree only while
// the same arena stays current.
protocol::ADType AdType() {
  return Arenas().IsGlobalArenaCurrent() ? protocol::ADType::PVPGlobal : protocol::ADType::PVPNormal;
}

}  // namespace

void UIArenaTicketBar::Bind(Binder& b) {
  b("m_textLabel", m_textLabel)("m_textFreeCount", m_textFreeCount)("m_textTicketCount", m_textTicketCount);
  b("m_buttonAD", m_buttonAD)("m_disabledAD", m_disabledAD);
  b.On("OnClickADFreeTicket", &UIArenaTicketBar::OnClickADFreeTicket);
}

// A ticket may be bought while the bar is shown.
void UIArenaTicketBar::OnShow(bool) {
  m_currencyChanged = Player().CurrencyChanged.Connect([this](bool) { UpdateTicketCount(); });
}

void UIArenaTicketBar::SetInfo() {
  ShowFreeCount();
  UpdateTicketCount();
  ShowTwin(m_buttonAD, m_disabledAD, Player().IsAdViewable(AdType()));
}

void UIArenaTicketBar::ShowFreeCount() {
  // The count and the countdown share m_textFreeCount, so a countdown left running would write
  // over the count.
  m_countdown.Stop();
  const int count = Arenas().CurrentArenaInfo->FreeTicketCount;
  if (count > 0) {
    m_textLabel->SetText(Texts().GetString("ui_arena_normal_challenge_free"));
    m_textFreeCount->SetText(
        Format("<color=#47FF00>{0}</color>/{1}", count, Arenas().CurrentArenaInfoData->TicketDaily));
    return;
  }
  // With no free challenge left, the label changes its meaning: the place of the count now shows
  // the time until the daily reset.
  m_textLabel->SetText(Texts().GetString("ui_arena_normal_challenge_reset"));
  m_countdown = Start(UIRemainTimeText::UpdateRemainTime(UIRemainTimeText::DailyResetTime(), m_textFreeCount));
}

void UIArenaTicketBar::UpdateTicketCount() {
  const int ticket = Arenas().CurrentTicketID();
  // The ticket's item id serves both as the name of its sprite and as the key to the amount held.
  m_textTicketCount->SetText(Format("<sprite name=\"{0}\"> {1:N0}", ticket, Player().GetItemCount(ticket)));
}

void UIArenaTicketBar::OnClickADFreeTicket() {
  Accept();
  Ads().AskAndShowVideo(AdType(), Alive(this, [this] { RequestFreeTicket(); }));
}

void UIArenaTicketBar::RequestFreeTicket() {
  // OnFreeTicketAdded is called without a test, and an empty std::function throws, so the owner
  // has to set it beforehand, as UIArenaMatchListPopup does in Initialize.
  Api().SendArenaFreeTicketByAD(Arenas().CurrentArenaInfo->ArenaID, AdType(),
                                Alive(this, [this] { OnFreeTicketAdded(); }));
}

}  // namespace game
