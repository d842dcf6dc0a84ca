#pragma once

#include <functional>

#include "core/Row.h"
#include "protocol/growth/Encyclopedia.h"
#include "ui/kit/Kit.h"

namespace game {

struct CharacterData;
struct CharacterEncExpData;
struct UICharacterItemData;

// One character's card in the collection: grey until it is obtained, then with its copies and the reward that is due.
class UICharacterDictionrayItem : public Component {
 public:
  // The highest grade that a character of this born grade can reach.
  static int GetDictCharacterGrade(int bornGrade);
  // The character grown as far as it can, only to be shown.
  static Ref<UICharacterItemData> GetMaxCharacterInfo(const game::CharacterData& character);

  void Read(Attributes& in) override;
  void Bind(Binder& b) override;
  void Setup(Row<game::CharacterData> characterData);

  Row<game::CharacterData> CharacterData;
  bool IsGetReward = false;
  std::function<void(const UICharacterDictionrayItem&)> Clicked;

 private:
  void ShowPortrait(bool isObtained);
  void ShowCount(const protocol::EncyclopediaCharacterInfo& entry);
  void ShowReward(const CharacterEncExpData& step);
  void OnClick() { Clicked(*this); }

  Weak<Image> m_gradeBackground;
  Weak<Image> m_portrait;
  Weak<Image> m_realm;
  Weak<Node> m_lockGo;
  Weak<Gauge> m_countBar;
  Weak<Label> m_textCount;
  Weak<Node> m_rewardGo;
  List<Weak<Node>> m_rewardSprites;  // for a package, for collection experience
  Weak<Label> m_textReward;
  Color m_disableGroundColor;  // the background's tint until the character is obtained
  Color m_disableColor;        // the portrait's
};

}  // namespace game
