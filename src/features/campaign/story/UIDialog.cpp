/*
 * Walks through a chain of dialogue records, one line for each tap. Advance starts PlayNextLine as
 * a task, which sets up a record's scene if needed, writes the line and moves the position to the
 * next one before it ends. The position is the pair of m_currentData and m_stringIndex; an empty
 * record means that the next tap closes the screen. Skipping takes the same way out as the last
 * tap, so both mark the dialogue as seen and run the end action.
 */
#include "features/campaign/story/UIDialog.h"

#include <utility>

#include "features/campaign/story/DialogManager.h"
#include "gamedata/Data.h"
#include "shell/SpriteManager.h"
#include "ui/kit/TouchBlock.h"

namespace game {
namespace {

const RegisterClass<UIDialog> kClass;

constexpr int kLeftSpeaks = 1;
constexpr int kRightSpeaks = 2;
// As an index for ShowOnly this matches no entry, so it hides the whole list.
constexpr int kNone = -1;
constexpr int kTailCount = 3;

constexpr float kTopBubblePos = 310;
constexpr float kBottomBubblePos = -381;
constexpr float kTopDialogBubblePos = 151.3f;
// A double tap must not take a line away before it could be read.
constexpr float kSecondsAfterLine = 0.2f;

// The types from 10 on are the third bubble, with another tail than that in its middle.
int BubbleOf(int bubbleType) { return bubbleType < 10 ? bubbleType - 1 : 2; }

// The results index the tail lists: 3 takes the middle tail, 31 the left and 32 the right. Other
// types have none.
int TailOf(int bubbleType) {
  switch (bubbleType) {
    case 3: return 0;
    case 31: return 1;
    case 32: return 2;
    default: return kNone;
  }
}

}  // namespace

void UIDialog::Bind(Binder& b) {
  b("m_background", m_background)("m_dialogObjects", m_dialogObjects)("m_cutsceneObjects", m_cutsceneObjects);
  b("m_left", m_left)("m_right", m_right)("m_bubbleGroup", m_bubbleGroup);
  b("m_dialogBubbles", m_dialogBubbles)("m_dialogTexts", m_dialogTexts);
  b("m_bubbleTails", m_bubbleTails, kTailCount)("m_topBubbleTails", m_topBubbleTails, kTailCount);
  b.On("OnClickScreen", &UIDialog::OnClickScreen).On("OnClickSkip", &UIDialog::OnClickSkip);
}

void UIDialog::SetInfo(Row<DialogueData> dialogueData, std::function<void()> action) {
  // A line still playing reads and moves the fields below, so it must stop before they are
  // replaced.
  m_line.Stop();
  m_currentData = dialogueData;
  m_stringIndex = 0;
  m_currentText = {};
  m_endAction = std::move(action);
  ForgetSpeakers();
  Advance();
}

void UIDialog::OnClickScreen() {
  if (m_line.IsRunning()) return;  // the line still plays, although something else has lifted the touch block
  Accept();
  Advance();
}

void UIDialog::OnClickSkip() {
  Accept();
  End();
}

void UIDialog::Advance() {
  // Reached by the tap after the last line, so that line stays readable until then. It also ends a
  // dialogue begun with an empty row.
  if (!m_currentData) return End();
  m_line = Start(PlayNextLine());
}

// A record's scene comes before its first line. A record without lines takes one tap, like a line.
Task UIDialog::PlayNextLine() {
  // Lives as long as this task, and so blocks taps through the scene, the line and the short wait
  // after it.
  const TouchBlock block;
  const DialogueData& record = *m_currentData;
  if (m_stringIndex == 0) {
    // The bubble of the previous record must not stay over the new scene while that plays.
    m_bubbleGroup->Hide();
    m_background->SetPicture(Sprites().GetMainBackgroundSprite(record.Background));
    Task scene = record.Cutscene.empty() ? PlayPortraits(record) : PlayCutscene(record);
    co_await std::move(scene);
    // Comes after the wait, so the bubble appears once the scene's time is over. It also chooses
    // the label that the line is written into.
    ShowBubble(record);
  }
  if (m_currentText && !record.SpeechText.empty()) {
    m_currentText->SetText(Texts().GetString(record.SpeechText[m_stringIndex]));
  }
  // With two lines the index goes from 0 to 1 and the record stays; then it reaches 2 and the next
  // record takes over at index 0, which makes its scene play. A record without lines moves on at
  // once, as 1 is not below 0.
  if (++m_stringIndex >= record.SpeechText.size()) {
    m_stringIndex = 0;
    // The record's last use is here, as the member it was taken from now changes.
    m_currentData = Data().DialogueDataStorage()->GetDialogueData(record.NextDialogue);
  }
  co_await Seconds(kSecondsAfterLine);
}

Task UIDialog::PlayPortraits(const DialogueData& record) {
  using Emotion = UIDialogPortrait::PortraitEmotion;
  m_dialogObjects->Show();
  m_cutsceneObjects->SetActive(false);
  // Both sides are presented at the same time, and the task ends when both have. A SpeechType
  // other than 1 or 2 leaves neither side speaking.
  return engine::Together(m_left->Present({.Portrait = record.PortraitLeft,
                                           .NameKey = record.PortraitLeftName,
                                           .Emotion = static_cast<Emotion>(record.PortraitLeftEmotion),
                                           .IsSpeaking = record.SpeechType == kLeftSpeaks}),
                          m_right->Present({.Portrait = record.PortraitRight,
                                            .NameKey = record.PortraitRightName,
                                            .Emotion = static_cast<Emotion>(record.PortraitRightEmotion),
                                            .IsSpeaking = record.SpeechType == kRightSpeaks}));
}

Task UIDialog::PlayCutscene(const DialogueData& record) {
  m_dialogObjects->Hide();
  ForgetSpeakers();
  m_cutsceneObjects->SetActive(true);
  m_cutsceneObjects->Play(record.Cutscene, record.CutsceneType, record.CutsceneDuration);
  // A duration of 0 skips the wait, so the bubble follows at once.
  if (record.CutsceneDuration > 0) co_await Seconds(record.CutsceneDuration);
}

void UIDialog::ForgetSpeakers() {
  m_left->ForgetSpeaker();
  m_right->ForgetSpeaker();
}

void UIDialog::ShowBubble(const DialogueData& record) {
  const int bubble = BubbleOf(record.BubbleType);
  // Type 0 gives -1, and a type may lie beyond the bubbles of the screen. Either way nothing is
  // shown, and the group stays hidden as PlayNextLine left it.
  if (bubble < 0 || std::cmp_greater_equal(bubble, m_dialogBubbles.size())) return;
  const bool isCutscene = !record.Cutscene.empty();
  // Just the right speaker of a cutscene has a bubble below; beside portraits both sides use the
  // same height.
  const bool isBelow = isCutscene && record.SpeechType == kRightSpeaks;
  const float above = isCutscene ? kTopBubblePos : kTopDialogBubblePos;
  m_bubbleGroup->SetOffset({0, isBelow ? kBottomBubblePos : above});
  m_bubbleGroup->Show();
  ShowOnly(m_dialogBubbles, bubble);
  // One of the two tail lists is always emptied: type 31 lights the second lower tail of a bubble
  // above, or the second top tail of one below.
  ShowOnly(m_bubbleTails, isBelow ? kNone : TailOf(record.BubbleType));
  ShowOnly(m_topBubbleTails, isBelow ? TailOf(record.BubbleType) : kNone);
  m_currentText = m_dialogTexts[static_cast<std::size_t>(bubble)];
  // Clears what an earlier record wrote, which would otherwise show in a record without lines.
  m_currentText->SetText("");
}

// Closing ends the screen's tasks, and with them the touch block.
void UIDialog::End() {
  Dialogs().EndDialog();
  Close();
  // The action is taken out of the member before it runs, so it can run just once, and a dialogue
  // that it starts on this screen can store its own action.
  if (const auto action = std::exchange(m_endAction, {})) action();
}

}  // namespace game
