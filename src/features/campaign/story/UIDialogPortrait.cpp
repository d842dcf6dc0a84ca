/*
 * Shows one speaker at a time on one side of a dialogue. Present runs the whole change: it slides
 * the former portrait out, swaps name and pictures, and then slides the new one in from outside.
 * The name key kept from the last call decides whether there is any motion. Positions are
 * multiplied by m_direction, so the same code serves both sides.
 */
#include "features/campaign/story/UIDialogPortrait.h"

#include <cmath>

#include "engine/animation/Tween.h"
#include "features/campaign/story/DialogManager.h"

namespace game {
namespace {

const RegisterClass<UIDialogPortrait> kClass;

constexpr float kPortraitStartPosX = 500;
constexpr float kPortraitEndPosX = 230;
constexpr float kSlideOutSeconds = 0.3f;
constexpr float kSilentSize = 0.85f;

std::string EmotionPicture(const UIDialogPortrait::Speaker& speaker) {
  using enum UIDialogPortrait::PortraitEmotion;
  switch (speaker.Emotion) {
    case kAnger: return DialogManager::GetPortrait(speaker.Portrait + "_anger");
    case kJoy: return DialogManager::GetPortrait(speaker.Portrait + "_joy");
    case kPanic: return DialogManager::GetPortrait(speaker.Portrait + "_panic");
    // The empty name makes ShowPictures hide the emotion image.
    default: return "";
  }
}

}  // namespace

void UIDialogPortrait::Read(Attributes& in) {
  in("direction", m_direction)("duration", m_portraitDuration)("silent-tint", m_disablePortraitColor);
}

void UIDialogPortrait::Bind(Binder& b) {
  b("m_character", m_character)("m_emotion", m_emotion);
  b("m_namePlate", m_namePlate)("m_nameBack", m_nameBack, 2)("m_textName", m_textName);
}

Task UIDialogPortrait::Present(Speaker speaker) {
  const bool stays = speaker.NameKey == m_preName;
  if (!stays && !m_preName.empty()) co_await SlideTo(OutsideX(), kSlideOutSeconds, engine::Ease::kOutQuad);
  m_preName = speaker.NameKey;
  ShowName(speaker);
  ShowPictures(speaker);
  const float place = m_direction * kPortraitEndPosX;
  // OutsideX uses the size that ShowPictures has just set, so it has to come after it. With
  // direction -1 and a width of 400 the slide runs from -(200 + 500) = -700 to -230.
  SetX(stays ? place : OutsideX());
  if (!stays) co_await SlideTo(place, m_portraitDuration, engine::Ease::kOutCirc);
}

void UIDialogPortrait::ShowName(const Speaker& speaker) {
  m_namePlate->SetActive(!speaker.NameKey.empty());
  if (!speaker.NameKey.empty()) m_textName->SetText(Texts().GetString(speaker.NameKey));
  ShowOnly(m_nameBack, speaker.IsSpeaking ? 1 : 0);
}

void UIDialogPortrait::ShowPictures(const Speaker& speaker) {
  const auto show = [&](Image& image, const std::string& picture) {
    image.SetPicture(picture);
    image.SetActive(!picture.empty());
    // Without a picture there is no natural size to read, so a hidden image keeps its old size and
    // tint.
    if (picture.empty()) return;
    image.SetTint(speaker.IsSpeaking ? Color{255, 255, 255, 255} : m_disablePortraitColor);
    image.GetNode().SetSize(image.GetPicture()->NaturalSize() * (speaker.IsSpeaking ? 1 : kSilentSize));
  };
  show(*m_character, DialogManager::GetPortrait(speaker.Portrait));
  show(*m_emotion, EmotionPicture(speaker));
}

float UIDialogPortrait::OutsideX() const {
  return m_direction * (m_character->GetNode().Size().X / 2 + kPortraitStartPosX);
}

void UIDialogPortrait::SetX(float x) { m_character->GetNode().SetOffset({x, m_character->GetNode().Offset().Y}); }

Task UIDialogPortrait::SlideTo(float x, float seconds, engine::Ease ease) {
  // The start is captured once, so share 0 is the place at the call and share 1 is x.
  const auto step = [this, from = m_character->GetNode().Offset().X, x](float share) {
    SetX(std::lerp(from, x, share));
  };
  return engine::Vary(GetNode(), step, seconds, ease);
}

}  // namespace game
