/*
 * Shows one match of the log from the player's side, and leads to the other player's profile, the
 * battle report and a revenge. IsOwnAttack decides which half of the record belongs to the other
 * player; name, portrait, uid and marks all follow from it. A revenge fetches that player's
 * profile first, stores it and the match in Arenas(), and only then lets UIArena prepare the
 * attack.
 */
#include "features/social/arena/UIArenaRecordItem.h"

#include "features/social/arena/ArenaScreenRules.h"
#include "features/social/arena/UIArena.h"
#include "features/social/arena/UIArenaChallengeButton.h"
#include "features/social/arena/UIArenaProfilePopup.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "ui/widgets/UIProfilePanel.h"

namespace game {
namespace {

const RegisterClass<UIArenaRecordItem> kClass;

// The time text can come back empty; one second is shown then, so that the label is not blank.
std::string TimeSince(DateTime playTime) {
  const std::string since = Texts().GetRemainTimeString(playTime, /*needSecond=*/true, /*isRemain=*/false);
  return since.empty() ? Texts().GetString("ui_message_remaintime_sec", 1) : since;
}

}  // namespace

void UIArenaRecordItem::Bind(Binder& b) {
  b("m_profilePanel", m_profilePanel)("m_textTime", m_textTime)("m_textPoint", m_textPoint);
  b("m_attackMark", m_attackMark)("m_defenceMark", m_defenceMark)("m_challengeButton", m_challengeButton);
  b.On("OnClickProfile", &UIArenaRecordItem::OnClickProfile).On("OnClickRecord", &UIArenaRecordItem::OnClickRecord);
}

void UIArenaRecordItem::Setup(const Ref<protocol::ArenaLogInfo>& record) {
  m_record = record;
  ShowOtherPlayer();
  m_attackMark->SetActive(IsOwnAttack());
  m_defenceMark->SetActive(!IsOwnAttack());
  m_textPoint->SetText(ScoreChangeText(*record, Player().UserUID));
  m_textTime->SetText(TimeSince(record->PlayTime));
  m_challengeButton->SetActive(CanAvenge(*record, Player().UserUID));
  m_challengeButton->SetInfo();
  // Avenge reads m_record when the button is used, so a row that has been set up again acts on the
  // record it shows now.
  m_challengeButton->OnChallenge = [this](protocol::ArenaPriceType price) { Avenge(price); };
}

bool UIArenaRecordItem::IsOwnAttack() const { return m_record->PlayerUID == Player().UserUID; }

// A record without a nickname takes it from the ranking, and keeps it.
void UIArenaRecordItem::ShowOtherPlayer() {
  // These are references into the shared record, so what is assigned below stays there, the text
  // for an unknown name included. A later Setup with that record then finds a nickname and skips
  // the lookup.
  Text& nickname = IsOwnAttack() ? m_record->EnemyNickname : m_record->PlayerNickname;
  Text& portrait = IsOwnAttack() ? m_record->EnemyProfile : m_record->PlayerProfile;
  // Only the nickname is tested, and the portrait is replaced along with it, so the two come from
  // the same source.
  if (nickname.IsEmpty()) {
    const auto ranked = Arenas().GetArenaPlayerInfo(Arenas().CurrentArenaInfo->ArenaID, OtherUID());
    nickname = ranked ? ranked->Nickname : Text(Texts().GetString("ui_character_unknown_name"));
    portrait = ranked ? ranked->ProfileImage : Text();
  }
  m_profilePanel->SetInfo(MakeRef(protocol::UserBasicInfo{.Nickname = nickname, .ProfileImage = portrait}));
}

void UIArenaRecordItem::OnClickProfile() {
  // OpenFor serves directly as the callback, as it already answers an empty profile with a toast.
  Api().GetCurrentRevengPlayerInfos(OtherUID(), Alive(this, UIArenaProfilePopup::OpenFor));
}

void UIArenaRecordItem::OnClickRecord() {
  const auto onLogs = [](const List<Ref<protocol::PlayLogInfo>>& logs) {
    if (logs.empty()) return Ui().ShowToastMessage("error_message_unknown_issue");
    Ui().Open(BattleReportRoute{logs});
  };
  Accept();
  Api().SendArenaPlayLogRequest(m_record->PlayUIDList, Alive(this, onLogs));
}

void UIArenaRecordItem::Avenge(protocol::ArenaPriceType price) {
  // The match's uid and the price are copied at the tap, so the answer still belongs to that match
  // if the row shows another record by then.
  const auto onProfile = [playUID = m_record->PlayUID.Str(), price](const Ref<protocol::PlayerInfo>& attacker) {
    if (!attacker) return Ui().ShowToastMessage("error_message_unknown_issue");
    // Opponent and match are both in place before PrepareAttack takes over.
    Arenas().SetCurrentRevengePlayerInfo(attacker);
    Arenas().SetCurrentArenaMatch(protocol::ArenaStartType::kRevenge, playUID, price);
    Ui().Get<UIArena>()->PrepareAttack(UIType::kArenaRecord);
  };
  Api().GetCurrentRevengPlayerInfos(OtherUID(), Alive(this, onProfile));
}

}  // namespace game
