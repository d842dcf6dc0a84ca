#pragma once

#include <functional>
#include <string>

#include "core/Row.h"
#include "ui/kit/Kit.h"

namespace game {

struct SeasonAdventureChapterData;
struct SubCampaignChapterData;

// What the rows of side stories and of seasons have in common: a picture, a title and the stars won.
class UIChapterBanner : public Component {
 public:
  static constexpr float kMaxBarSize = 210.6709F;

  void Bind(Binder& b) override;
  void Setup(int chapterID, const List<std::int32_t>& stages, const std::string& title, const std::string& picture);

 private:
  Weak<Image> m_bannerImage;
  Weak<Label> m_textTitle;
  Weak<Label> m_textStarValue;
  Weak<Node> m_barRect;
};

// The row of a side story. It is locked until the player has won the campaign stage that opens it.
class UISubCampaignChapterItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const Row<SubCampaignChapterData>& chapter);

  std::function<void(Row<SubCampaignChapterData>)> Chosen;

 private:
  void OnClickItem();
  bool IsOpen() const;

  Weak<UIChapterBanner> m_banner;
  Weak<Node> m_disableGo;
  Weak<Label> m_textLimit;
  Row<SubCampaignChapterData> m_subCampaignChapterData;
};

// The row of a running season. Seasons cannot be played yet, and a tap says so.
class UISeasonAdventureChapterItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const SeasonAdventureChapterData& season);

 private:
  void OnClick() { Refuse("ui_main_29"); }

  Weak<UIChapterBanner> m_banner;
};

}  // namespace game
