/*
 * Shows the guild's current hunt and starts a battle in it. SetInfo() stores the hunt's ID and
 * fills the list of battles; OnPanel() then draws the boss, his skills, the attempts and the
 * countdown from that ID and from the state in MyGuild(). The boss is a model outside the pooled
 * list, created by ShowBoss() and removed by ClosePanel(). OnClickStart() closes the panel and its
 * screens, sets the stage and opens the party screen.
 */
#include "features/social/hunt/UIGuildHuntPanel.h"

#include <algorithm>
#include <utility>

#include "battleview/CharacterInstanceManager.h"
#include "battleview/HuntBoss.h"
#include "core/Format.h"
#include "features/social/hunt/UIGuildHuntRewardPopup.h"
#include "gamedata/Data.h"
#include "gamedata/tables/GuildHuntData.h"
#include "gamedata/tables/SkillData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/GuildManager.h"
#include "player/StageManager.h"
#include "shell/SpriteManager.h"
#include "ui/messages/UITooltipItem.h"
#include "ui/routes/BattleRoutes.h"
#include "ui/routes/InfoRoutes.h"
#include "ui/widgets/UIRemainTimeText.h"

namespace game {
namespace {

const RegisterClass<UIGuildHuntPanel> kClass;

constexpr float kBossScale = 0.7f;

Row<GuildHuntData> HuntRow(std::int32_t huntID) { return Data().GuildHuntDataStorage()->GetGuildHuntData(huntID); }

}  // namespace

void UIGuildHuntPanel::Bind(Binder& b) {
  b("m_bossPivot", m_bossPivot)("m_textBossName", m_textBossName)("m_skillImages", m_skillImages);
  b("m_textRemainTime", m_textRemainTime)("m_textAttempts", m_textAttempts)("m_plays", m_plays)("m_emptyGo", m_emptyGo);
  b("m_noAttemptGo", m_noAttemptGo);
  b.On("OnClickStart", &UIGuildHuntPanel::OnClickStart).On("OnClickInfo", &UIGuildHuntPanel::OnClickInfo);
  b.On("OnClickRewardInfo", &UIGuildHuntPanel::OnClickRewardInfo);
  b.On("OnClickMyHuntLog", &UIGuildHuntPanel::OnClickMyHuntLog);
}

void UIGuildHuntPanel::SetInfo(std::int32_t huntID, const List<Ref<protocol::GuildHuntPlayInfo>>& plays) {
  m_huntID = huntID;
  MyGuild().SetCurrentHunt(huntID);
  m_plays.Initialize(plays);
  m_emptyGo->SetActive(plays.empty());
}

void UIGuildHuntPanel::OnPanel() {
  UIPanel::OnPanel();
  // OnPanel() can run again while the panel is open, so the old countdown stops first; otherwise
  // two of them would write to the same label.
  m_countdown.Stop();
  // CurrentGuildHuntInfo is read without a check, so a current hunt must be known before the panel
  // is shown.
  m_countdown =
      Start(UIRemainTimeText::UpdateRemainTime(MyGuild().CurrentGuildHuntInfo->ExpiredTime, m_textRemainTime));
  ShowBoss();
  ShowSkills();
  m_noAttemptGo->SetActive(AttemptsLeft() == 0);
  // With three attempts a day and one used, the label's text is followed by 2/3: what is left,
  // then the daily number.
  m_textAttempts->SetText(
      Format("{0}{1}/{2}", Texts().GetString("mn_auto_quick_03"), AttemptsLeft(), HuntRow(m_huntID)->ChallengeDaily));
}

void UIGuildHuntPanel::ClosePanel() {
  RemoveBossModel();
  UIPanel::ClosePanel();
}

void UIGuildHuntPanel::ShowBoss() {
  const auto boss = HuntBoss(m_huntID);
  m_textBossName->SetText(Texts().GetString(boss->Name));
  // A model that still exists is kept, so showing the panel again does not put a second boss on
  // the pivot.
  if (!m_bossModel) m_bossModel = Weak<CharacterInstance>(Characters().Create(*boss, *m_bossPivot, kBossScale));
}

void UIGuildHuntPanel::RemoveBossModel() {
  // The member is emptied before the model is destroyed, so a second call finds nothing to do and
  // ShowBoss() can create a new model later.
  if (const auto model = std::exchange(m_bossModel, {})) model->Destroy();
}

void UIGuildHuntPanel::ShowSkills() {
  const auto skills = Data().SkillDataStorage()->GetListedSkills(HuntBoss(m_huntID)->SkillList);
  // The loop runs over the images, not the skills. With four images and two skills, the last two
  // images are switched off; skills beyond the number of images are not shown.
  for (std::size_t i = 0; i < m_skillImages.size(); ++i) {
    Image& image = *m_skillImages[i];
    image.SetActive(i < skills.size());
    if (i >= skills.size()) continue;
    image.SetPicture(Sprites().GetSkillIconSprite(skills[i]->SkillIcon));
    image.GetNode().Get<UITooltipItem>()->SetText(Texts().GetString(
        "ui_tooltip_item", Texts().GetString(skills[i]->SkillName), Texts().GetString(skills[i]->SkillDesc)));
  }
}

// A player without a count for this hunt has used no attempt.
std::int32_t UIGuildHuntPanel::AttemptsLeft() const {
  const auto count = MyGuild().GetHuntCount(m_huntID);
  // The result is kept from going below zero: with a daily limit of 3 and a count of 5 it is 0,
  // not -2. OnPanel() and OnClickStart() test for exactly 0, so a negative number would pass as
  // attempts left.
  return std::max(HuntRow(m_huntID)->ChallengeDaily - (count ? count->HuntCount : 0), 0);
}

// Closing the guild screen opens the town with the main frame, so these two are closed after it.
void UIGuildHuntPanel::OnClickStart() {
  // This check comes before anything is closed, so a refused player stays on the panel.
  if (AttemptsLeft() == 0) return Refuse("ui_guild_hunt_used_up");
  Accept();
  // The panel is closed explicitly, which takes the boss model away before the screens go.
  ClosePanel();
  for (const UIType screen : {UIType::kGuild, UIType::kVoziv, UIType::kMain}) Ui().Close(screen);
  Stage().SetCurrentStage(StageType::kGuildHunt, HuntRow(m_huntID)->StageInfoDataID, m_huntID, true);
  // The party screen is told to return to the guild screen, since that one was closed above.
  Ui().Open(PartyRoute{.Deck = protocol::DeckType::GuildHunt, .ReturnTo = UIType::kGuild});
}

void UIGuildHuntPanel::OnClickInfo() { LeadTo(InfoTextRoute{"ui_guild_hunt_info_title", "ui_guild_hunt_info_desc"}); }

void UIGuildHuntPanel::OnClickRewardInfo() {
  Accept();
  // The popup opens only when the answer is there, as it needs both the battle and its player. The
  // callback captures nothing, so it does not depend on this panel.
  Api().SendGuildHuntBestUserRequest(
      [](const auto& play, const auto& player) { Ui().Open<UIGuildHuntRewardPopup>()->SetInfo(play, *player); });
}

void UIGuildHuntPanel::OnClickMyHuntLog() {
  Accept();
  Ui().Open(UIType::kGuildMyHuntLog);
}

}  // namespace game
