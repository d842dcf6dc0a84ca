/*
 * Shows one offered opponent and starts the match against them. SetInfo keeps the offer, and both
 * clicks read it later, so it must come first and with an offer that is not null. The challenge
 * button settles the payment and returns it through OnChallenge; Challenge then names the opponent
 * and the match in the ArenaManager, which must happen before the arena screen prepares the
 * attack.
 */
#include "features/social/arena/UIArenaChallengeItem.h"

#include "core/Format.h"
#include "core/Numbers.h"
#include "features/social/arena/UIArena.h"
#include "features/social/arena/UIArenaChallengeButton.h"
#include "features/social/arena/UIArenaProfilePopup.h"
#include "player/ArenaManager.h"
#include "ui/widgets/UIProfilePanel.h"

namespace game {
namespace {

const RegisterClass<UIArenaChallengeItem> kClass;

}  // namespace

void UIArenaChallengeItem::Bind(Binder& b) {
  b("m_profilePanel", m_profilePanel)("m_textPoint", m_textPoint)("m_textCombatPower", m_textCombatPower);
  b("m_challengeButton", m_challengeButton).On("OnClickProfile", &UIArenaChallengeItem::OnClickProfile);
}

void UIArenaChallengeItem::SetInfo(const Ref<protocol::ArenaMatchingInfo>& offer) {
  m_arenaMatchingInfo = offer;
  m_profilePanel->SetInfo(offer->PlayUserInfo->BasicInfo);
  m_textPoint->SetText(Format("{0:N0}", offer->Score));
  m_textCombatPower->SetText(ToFormatString(offer->PlayUserInfo->CombatPower));
  m_challengeButton->SetInfo();
  // The callback reads the stored offer when it runs, so an item that is filled again challenges
  // the opponent it shows now.
  m_challengeButton->OnChallenge = [this](protocol::ArenaPriceType price) { Challenge(price); };
}

void UIArenaChallengeItem::OnClickProfile() {
  const auto& opponent = m_arenaMatchingInfo->PlayUserInfo->BasicInfo;
  // Without basic info there is no UID to search for, and the popup is given null.
  UIArenaProfilePopup::OpenFor(opponent ? Arenas().GetCurrentMatchPlayerInfo(opponent->UserUID) : nullptr);
}

void UIArenaChallengeItem::Challenge(protocol::ArenaPriceType price) {
  Arenas().SetCurrentArenaMatchingInfo(m_arenaMatchingInfo);
  Arenas().SetCurrentArenaMatch(protocol::ArenaStartType::kMatching, m_arenaMatchingInfo->UID.Str(), price);
  Ui().Get<UIArena>()->PrepareAttack(UIType::kArenaChallenge);
}

}  // namespace game
