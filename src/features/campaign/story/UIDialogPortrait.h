#pragma once

#include <string>

#include "engine/animation/Ease.h"
#include "ui/kit/Kit.h"

namespace game {

// One side of a dialogue: the portrait that slides in from that edge of the screen, its emotion and its name plate.
class UIDialogPortrait : public Component {
 public:
  enum class PortraitEmotion { kNone, kAnger, kJoy, kPanic };
  struct Speaker {
    std::string Portrait;  // empty for nobody
    std::string NameKey;
    PortraitEmotion Emotion = PortraitEmotion::kNone;
    bool IsSpeaking = false;
  };

  void Read(Attributes& in) override;
  void Bind(Binder& b) override;

  // Ends at once when the same speaker stays. Otherwise the one before slides out, and this one slides in.
  Task Present(Speaker speaker);
  // Makes the next speaker slide in, whoever stood here before.
  void ForgetSpeaker() { m_preName.clear(); }

 private:
  void ShowName(const Speaker& speaker);
  void ShowPictures(const Speaker& speaker);
  float OutsideX() const;
  void SetX(float x);
  Task SlideTo(float x, float seconds, engine::Ease ease);

  float m_direction = -1;        // -1 on the left side, 1 on the right
  float m_portraitDuration = 1;  // seconds of sliding in
  Color m_disablePortraitColor;  // of a portrait that is silent
  Weak<Image> m_character;
  Weak<Image> m_emotion;
  Weak<Node> m_namePlate;
  List<Weak<Node>> m_nameBack;  // [0] while silent, [1] while speaking
  Weak<Label> m_textName;
  std::string m_preName;  // the name key of the speaker who stands here
};

}  // namespace game
