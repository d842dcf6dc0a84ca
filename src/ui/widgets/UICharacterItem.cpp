/*
 * Draws one character as a tile: portrait, grade background and frame, realm and level. Setup()
 * stores the data and fills the whole tile; the other methods change parts of it afterwards and
 * rely on that stored data or on the level colour that ShowLevel() remembers. Greying is a layer
 * on top, which SetState() can put on and take off again.
 */
#include "ui/widgets/UICharacterItem.h"

#include "core/Format.h"
#include "model/TempCharacterInfo.h"
#include "player/ClientDataManager.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UICharacterItem> kClass;

constexpr Color kWhite;
constexpr Color kGrey{128, 128, 128, 255};
constexpr Color kTrainee{145, 255, 255, 255};  // in the level-sync centre
constexpr int kTopGrade = GradeEnum::kMyth;

}  // namespace

void UICharacterItem::Bind(Binder& b) {
  // Setup() uses the button without a check, so the node must have one.
  m_button = GetNode().Get<Button>().Get();
  b("m_profileImage", m_profileImage)("m_textLevel", m_textLevel)("m_gradeBG", m_gradeBG);
  b("m_realm", m_realm)("m_strengthenEdge", m_strengthenEdge)("m_strengthenStar", m_strengthenStar)("m_lineGos",
                                                                                                    m_lineGos, 2);
  b.On("OnClickItem", &UICharacterItem::OnClickItem);
}

void UICharacterItem::Setup(Ref<game::UICharacterItemData> data, bool syncCheckByLevel) {
  UICharacterItemData = data;
  const TempCharacterInfo& character = *data->TempCharacterInfo;
  m_gradeBG->SetPicture(Sprites().GetGradeBGSprite(character.Grade()));
  m_profileImage->SetPicture(Sprites().GetCharacterProfile(character.DataID()));
  m_realm->SetPicture(Sprites().GetIconCharacterRealm(static_cast<int>(character.RealmType())));

  const protocol::GameCharacterInfo& record = *character.GameCharacterInfo;
  if (syncCheckByLevel) {
    // Shows the higher of the record's own level and its sync level: level 30 with sync level 50
    // reads 50. When sync is not higher, the character's Level() is shown.
    ShowLevel(record.Level < record.SyncLevel ? record.SyncLevel : character.Level(), kWhite);
  } else {
    ShowLevel(LevelShown(), character.IsLevelSyncCharacter ? kTrainee : kWhite);
  }
  m_textLevel->SetActive(character.Level() != 0);
  ShowFrame(character.Grade());
  // Must follow ShowLevel(), which sets the plain level colour and would undo the grey of a
  // disabled character.
  SetState(data->State);
  // The tile does not take taps after Setup(); a screen that wants them has to enable the button
  // afterwards.
  m_button->SetEnabled(false);
  Show();
}

// A character that the player does not own brings the level at which it counts along.
int UICharacterItem::LevelShown() const {
  const TempCharacterInfo& character = *UICharacterItemData->TempCharacterInfo;
  const int sync = character.GameCharacterInfo->SyncLevel;
  // The sync level counts only if it is not 0 and the player has no character with this UID.
  return sync != 0 && !Player().GetCharacterInfo(character.UID()) ? sync : character.Level();
}

void UICharacterItem::ShowLevel(int level, Color color) {
  // Remembered so that SetState() can bring the colour back when the tile is no longer grey.
  m_levelColor = color;
  m_textLevel->SetTint(color);
  m_textLevel->SetText(Format("<size=14>Lv.</size>{0}", level));
}

void UICharacterItem::ShowFrame(int grade) {
  const bool isTop = grade >= kTopGrade;
  m_lineGos[0]->SetActive(!isTop);
  m_lineGos[1]->SetActive(isTop);
  // Below the top grade, the edge marks odd grades from 3 on: grade 3 has it, grades 1 and 4 do
  // not.
  m_strengthenEdge->SetActive(!isTop && grade > 1 && grade % 2 == 1);
  m_strengthenStar->SetActive(isTop);
  if (!isTop) return;
  // Stars count from the top grade, which itself gets star picture 0.
  m_strengthenStar->SetPicture(Sprites().GetStrengthenStar(grade - kTopGrade));
  m_strengthenStar->SetNativeSize();
}

void UICharacterItem::SetState(CheckState state) {
  const bool isGrey = state == CheckState::Disable;
  for (const auto& image : {m_profileImage, m_gradeBG, m_realm, m_strengthenStar}) image->SetGrey(isGrey);
  m_textLevel->SetTint(isGrey ? kGrey : m_levelColor);
  const int grade = UICharacterItemData->TempCharacterInfo->Grade();
  // The background's tint carries the grade colour, so it has to be worked out again when the grey
  // goes.
  m_gradeBG->SetTint(isGrey ? kGrey : SpriteManager::GetIconGradeColor(grade));
}

// Greys the portrait and the background only; level, realm and star stay as they are. SetState()
// can restore the tint, but the grade's background picture returns only with Setup().
void UICharacterItem::SetGrayScale() {
  m_gradeBG->SetPicture(Sprites().GetGradeBGSprite(GradeEnum::kNone));
  m_gradeBG->SetTint(kGrey);
  m_profileImage->SetGrey(true);
}

void UICharacterItem::UpdateCurrentLevel() {
  // Takes the level from the record itself, without the sync level that Setup() may have shown.
  ShowLevel(UICharacterItemData->TempCharacterInfo->GameCharacterInfo->Level, kWhite);
}

void UICharacterItem::SetResetLevelText() { ShowLevel(1, kWhite); }

}  // namespace game
