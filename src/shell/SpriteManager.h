#pragma once

#include <string>
#include <string_view>

#include "core/List.h"
#include "core/OrderedMap.h"
#include "core/Singleton.h"
#include "engine/Color.h"

namespace game {

struct CharacterData;

// The shared pictures of the game by its numbers: grades, realms, jobs, items, characters, backgrounds. Answers names,
// for Image::SetPicture(); an empty one is no picture. Which name stands for which number is data: content/Sprites.xml.
class SpriteManager : public TMonoSingleton<SpriteManager> {
 public:
  static constexpr int kBaseCharacterID = 101;  // stands for a profile without a chosen picture
  static constexpr int kStrengThenConst = 6;    // strengthening stars start anew after so many steps

  // The colours of a text at the top and at the bottom of each line.
  struct Gradient {
    engine::Color Top;
    engine::Color Bottom;
  };
  List<Gradient> EventTitleVerTexGradients;

  // An entry of a list by its number; for lists without an operation of their own: Sprites().Get("PassBars", 1).
  std::string Get(std::string_view list, int number) const;
  // Returns the name itself when the list contains it.
  std::string GetNamed(std::string_view list, std::string_view name) const;
  List<std::string> AllPictures() const;

  // --- Grades
  static engine::Color GetIconGradeColor(int grade);  // for the ground of an icon
  static engine::Color GetGradeTextColor(int grade);
  std::string GetGradeBGSprite(int grade) const;
  std::string GetGradeIngameBgSprites(int grade) const;
  std::string GetGradeIconSprite(int grade) const;
  std::string GetGradeRoundSprite(int grade) const;
  std::string GetStrengthenStar(int count) const;

  // --- Characters
  std::string GetIconCharacterRealm(int realm) const { return Get("CharacterRealmSprites", realm); }
  std::string GetRealmBaseSprite(int realm) const { return Get("RealmBaseSprites", realm); }
  std::string GetJobIconSprite(int job) const { return Get("JobIcons", job); }
  std::string GetEquipType(int type) const { return Get("EquipmentTypeIcons", type); }
  std::string GetCharacterProfile(int characterID) const;
  std::string GetCharacterProfile(std::string_view profileImage) const;  // from the account's profile image
  static int ProfileID(std::string_view profileImage);                   // the character that a profile image shows
  std::string GetCharacterPortrait(int characterID) const;
  std::string GetCutsceneCharacterImage(const CharacterData& characterData) const;
  List<std::string> ProfileSprites() const;  // of all characters, in the order of their table
  std::string GetCharacterPieceFrame(int grade) const;
  std::string GetCharacterPieceBackground(int grade) const;
  std::string GetInstanceTargetIcon(int targetType) const;

  // --- Items, skills, buffs
  std::string GetItemSprite(int itemID) const { return Get("ItemSprites", itemID); }
  std::string GetItemSmallSprite(int itemID) const { return Get("ItemSmallSprites", itemID); }
  std::string GetEquipmentSprite(std::string_view name) const;
  std::string GetSkillIconSprite(std::string_view name) const { return GetEquipmentSprite(name); }
  std::string GetBuffIconSprite(int buffID) const;

  // --- Backgrounds, banners and small marks of the contents
  std::string GetCampaignChapterBg(std::string_view name) const { return GetNamed("campaignChapterBgs", name); }
  std::string GetMainBackgroundSprite(std::string_view name) const { return GetNamed("MainBackgroundSprites", name); }
  std::string GetSubCampaignChapterBg(std::string_view name) const { return GetNamed("SubCampaignChapterBgs", name); }
  std::string GetSubCampaignChapterBG(int chapter) const { return Get("SubCampaignChapterBG", chapter); }
  std::string GetEventBanner(std::string_view name) const { return GetNamed("EventBannerSprites", name); }
  std::string GetAttendanceBg(std::string_view name) const { return GetNamed("AttendanceBgSprites", name); }
  std::string GetInstanceItemIcons(std::string_view name) const { return GetNamed("InstanceItemIcons", name); }
  std::string GetShortCutEventPopup(std::string_view name) const { return GetNamed("EventShortCutPopupBGs", name); }
  std::string GetInfinityChapterBg(int realm) const { return Get("InfinityChapterBgs", realm); }
  std::string GetInfinityTopChapterBg(int realm) const { return Get("InfinityChapterTopBgs", realm); }
  std::string GetBountyChapterBg(int bountyID) const { return Get("BountyChapterBG", bountyID); }
  std::string GetRewardBoxLargeIcon(int index) const { return Get("RewardBoxLargeIcons", index); }
  std::string GetRewardBoxSmallIcon(int index) const { return Get("RewardBoxSmallIcons", index); }
  std::string GetRankingIcon(int rank) const { return Get("RankingIcons", rank); }
  std::string GetGuildEmblemSprite(int index, bool isSmall) const;

 protected:
  void Initialize() override;  // throws DataError when the list of names cannot be read

 private:
  struct Names {
    int First = 1;  // the number of the first one
    List<std::string> All;
  };
  OrderedMap<std::string, Names> m_lists;
};

inline SpriteManager& Sprites() { return SpriteManager::Create(); }

}  // namespace game
