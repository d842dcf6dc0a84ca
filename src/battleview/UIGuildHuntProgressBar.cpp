/*
 * Shows how far the damage of a guild hunt has come between two reward steps. TestInitialize
 * chooses the hunt and empties the bar, and SetProgress then looks up the steps around the total
 * damage and redraws everything from them. The hunt, the damage and the boss stack are kept as
 * plain numbers, so CopyProgressBar can rebuild the battle's bar on the result screen.
 */
#include "battleview/UIGuildHuntProgressBar.h"

#include "battleview/HuntBoss.h"
#include "core/Format.h"
#include "gamedata/Data.h"
#include "gamedata/tables/GuildHuntRewardData.h"
#include "gamedata/tables/SkillData.h"
#include "player/StageManager.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UIGuildHuntProgressBar> kClass;

// Takes the first passive skill in the boss's list. An unknown hunt, or a boss without such a
// skill, gives an empty name.
std::string PassiveIconOf(std::int32_t huntID) {
  const auto boss = HuntBoss(huntID);
  for (const std::int32_t id : boss ? boss->SkillList : List<std::int32_t>()) {
    const auto skill = Data().SkillDataStorage()->GetSkillData(id);
    if (skill && skill->SkillKind == SkillKind::Passive) return Sprites().GetSkillIconSprite(skill->SkillIcon);
  }
  return {};
}

}  // namespace

void UIGuildHuntProgressBar::Bind(Binder& b) {
  b("m_passiveIcon", m_passiveIcon)("m_bossStackText", m_bossStackText)("m_fillBar", m_fillBar);
  b("m_currentGaugeText", m_currentGaugeText)("m_nextGaugeText", m_nextGaugeText);
  b("m_rewardCountText", m_rewardCountText)("m_rewardEffect", m_rewardEffect);
}

void UIGuildHuntProgressBar::InitializeProgressBar() { TestInitialize(Stage().SubTypeID); }

void UIGuildHuntProgressBar::TestInitialize(std::int32_t huntID) {
  m_huntID = huntID;
  m_passiveIcon->SetPicture(PassiveIconOf(huntID));
  m_rewardEffect->Hide();
  SetProgress(0, 0);
}

void UIGuildHuntProgressBar::SetProgress(std::int32_t totalDamage, std::int32_t bossStack) {
  m_totalDamage = totalDamage;
  m_bossStack = bossStack;
  const auto& steps = *Data().GuildHuntRewardDataStorage();
  Row<GuildHuntRewardData> previous;
  Row<GuildHuntRewardData> current;
  steps.CalculateGuildHuntRewardData(m_huntID, totalDamage, previous, current);
  const std::int32_t from = previous ? previous->RequiredDamage : 0;
  // With steps at 1,000 and 3,000, a damage of 1,500 fills 500 out of 2,000. Before the first step
  // the count starts at 0. When no further step exists, the upper end falls back to the lower one
  // and the span is 0.
  const std::int32_t to = current && current->RequiredDamage > 0 ? current->RequiredDamage : from;
  m_fillBar->SetValue(Share(totalDamage - from, to - from));
  m_currentGaugeText->SetText(Format("{0:N0}", totalDamage));
  m_nextGaugeText->SetText(Format("{0:N0}", to));
  m_bossStackText->SetText(std::to_string(bossStack));
  // Index 0 and a missing step both hide the number, so the first one ever shown is 2, for index
  // 1.
  const std::int32_t place = current ? steps.GetIndexOf(current) : 0;
  m_rewardCountText->SetActive(place > 0);
  m_rewardCountText->SetText(place > 0 ? std::to_string(place + 1) : "");
}

void UIGuildHuntProgressBar::CopyProgressBar(const UIGuildHuntProgressBar& source) {
  TestInitialize(source.m_huntID);
  SetProgress(source.m_totalDamage, source.m_bossStack);
  // Has to come last, because TestInitialize hides the effect.
  m_rewardEffect->Show();
}

}  // namespace game
