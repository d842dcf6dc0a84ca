/*
 * Offers an event's reward and sets its button from the player's own event record. SetInfo stores
 * the id before it calls UpdateButton, which searches by it. When the reward arrives, the button
 * is set again and the reward is shown.
 */
#include "features/rewards/events/UIEventRewardPopup.h"

#include "core/Records.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "protocol/growth/Event.h"
#include "ui/routes/RewardRoutes.h"

namespace game {
namespace {

const RegisterClass<UIEventRewardPopup> kClass;

}  // namespace

void UIEventRewardPopup::Bind(Binder& b) {
  b("m_poster", m_poster)("m_buttonOn", m_buttonOn)("m_buttonOff", m_buttonOff);
  b.On("OnClickEnable", &UIEventRewardPopup::OnClickEnable);
}

void UIEventRewardPopup::SetInfo(const EventData& event) {
  m_eventID = event.ID;
  m_poster->Setup(event);
  UpdateButton();
}

void UIEventRewardPopup::UpdateButton() {
  const auto mine = FindBy(Player().EventList, &protocol::EventInfo::EventID, m_eventID);
  // A player without a record for this event can still claim; only a record with IsFinish set
  // turns the button off.
  ShowTwin(m_buttonOn, m_buttonOff, !mine || !mine->IsFinish);
}

void UIEventRewardPopup::OnClickEnable() {
  Accept();
  const auto onReward = [this](const RewardResult& reward) {
    UpdateButton();
    Ui().Open(RewardRoute{reward});
  };
  Api().SendEventRewardRequest(m_eventID, Alive(this, onReward));
}

}  // namespace game
