/*
 * Finds the dialogue for a moment of the game and remembers in the device's preferences which ones
 * have been seen. CheckDialog makes a dialogue current, the screen plays it from there, and
 * EndDialog marks it at the end, so the two calls belong together in that order.
 */
#include "features/campaign/story/DialogManager.h"

#include <utility>

#include "core/Format.h"
#include "engine/base/Preferences.h"
#include "engine/draw/Pictures.h"
#include "features/campaign/story/UIDialog.h"
#include "gamedata/Data.h"

namespace game {
namespace {

// The ID of the first record stands for the whole dialogue: 42 gives "m_dialogDataKey42". Changing
// that ID in the data makes the dialogue count as unseen.
std::string SeenKey(const DialogueData& first) { return Format("m_dialogDataKey{0}", first.ID); }

std::string PictureIn(std::string_view folder, std::string_view name) {
  const std::string picture = std::string(folder) + std::string(name);
  return engine::HasPicture(picture) ? picture : "";
}

}  // namespace

// On false the current dialogue stays as it was, so DialogueData() is meaningful just after a true
// result.
bool DialogManager::CheckDialog(StartType dialogStartType, int index, bool isDialogScene) {
  const auto first = Data().DialogueDataStorage()->GetStartDialogueData(static_cast<int>(dialogStartType), index);
  if (!first || (!isDialogScene && engine::Prefs().GetInt(SeenKey(*first)) != 0)) return false;
  m_currentDialogueData = first;
  return true;
}

void DialogManager::EndDialog() const {
  if (IsDialogScene || !m_currentDialogueData) return;
  engine::Prefs().SetInt(SeenKey(*m_currentDialogueData), 1);
  // Written out at once, so that the mark does not wait for a later save.
  engine::Prefs().Flush();
}

std::string DialogManager::GetPortrait(std::string_view resource) { return PictureIn("Dialog/Portrait/", resource); }
std::string DialogManager::GetCutscene(std::string_view resource) { return PictureIn("Dialog/Cutscene/", resource); }

// On false `then` is dropped without being run, so the caller has to go on by itself.
bool OpenDialogue(StartType type, int index, std::function<void()> then) {
  if (!Dialogs().CheckDialog(type, index, false)) return false;
  Ui().Open<UIDialog>()->SetInfo(Dialogs().DialogueData(), std::move(then));
  return true;
}

}  // namespace game
