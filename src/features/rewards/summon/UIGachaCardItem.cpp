/*
 * Fills the card of one drawn character and later lights the effect of its grade. SetInfo stores
 * the grade, from which GradeBand derives the card's look, its place among its siblings and its
 * effect, so SetInfo has to run before ShowEffect.
 */
#include "features/rewards/summon/UIGachaCardItem.h"

#include <algorithm>

#include "core/Format.h"
#include "core/RandomUtility.h"
#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UIGachaCardItem> kClass;

constexpr float kStartAnimationSeconds = 0.333f;
constexpr int kFirstBandWithRays = 2;
constexpr int kMostExtraHundredths = 64;

}  // namespace

void UIGachaCardItem::Bind(Binder& b) {
  b("m_card", m_card)("m_imagePortrait", m_imagePortrait)("m_imageRealm", m_imageRealm)("m_textName", m_textName);
  b("m_effects", m_effects);
}

void UIGachaCardItem::SetInfo(const protocol::GameCharacterInfo& character) {
  // Cards are used again for the next draw, and an effect lit by the last one would otherwise stay
  // on.
  for (const auto& effect : m_effects) effect->Hide();
  m_currentGrade = character.Grade;
  m_card->Wear(Format("gacha-card-{0}", GradeBand()));
  if (GradeBand() >= kFirstBandWithRays) GetNode().SetAsFirstSibling();  // its rays must not cover the other cards
  const auto data = Data().CharacterDataStorage()->GetCharacterData(character.DataID);
  m_imagePortrait->SetPicture(Sprites().GetCharacterPortrait(character.DataID));
  m_imageRealm->SetPicture(Sprites().GetIconCharacterRealm(static_cast<int>(data->Realm)));
  m_textName->SetText(Texts().GetString(data->Name));
}

// The division drops the remainder: grade 1 gives 0, grades 2 and 3 give 1, grades 4 and 5 give 2.
// The upper limit keeps band - 1 a valid index into m_effects.
int UIGachaCardItem::GradeBand() const { return std::clamp(m_currentGrade / 2, 0, static_cast<int>(m_effects.size())); }

void UIGachaCardItem::ShowEffect(bool isTen) {
  if (GradeBand() == 0) return;
  const auto& effect = m_effects[static_cast<std::size_t>(GradeBand() - 1)];
  effect->Show();
  // An extra of 64 makes the wait 0.333 + 0.64 = 0.973 seconds, which still fits into the second
  // that UIGachaResultPanel grants ten cards before it shows its buttons.
  const int hundredths = isTen ? RandomUtility::GenerateRange(0, kMostExtraHundredths + 1) : 0;
  Start(PlayIdleAfter(effect, kStartAnimationSeconds + static_cast<float>(hundredths) / 100));
}

Task UIGachaCardItem::PlayIdleAfter(Weak<Animator> effect, float seconds) {
  co_await Seconds(seconds);
  effect->Play("Idle");
}

}  // namespace game
