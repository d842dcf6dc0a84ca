#pragma once

#include <string>

#include "ui/frame/Entry.h"
#include "ui/kit/Kit.h"

namespace game {

// A button that leads to a content: its picture, its name, a lock while the player cannot go there yet. Tabs, cards of
// the hubs and buttons of the side menu are this class with different looks. Cards have more to show, a figure and a
// line:
//
//   <use blueprint="HubCard" leads="SubCampaignChapter" picture="stories/ground" figure="pockets"
//        title="mn_contents_story" line="mn_contents_story_desc"/>
//
// `leads` names the entry. The main frame's tabs have none: there the frame itself answers the tap and sets the lock.
class EntryButton : public Component {
 public:
  void Read(Attributes& in) override;
  void Bind(Binder& b) override;
  void OnCreate() override;
  void OnShow(bool first) override;

  void SetLocked(bool isLocked);
  void SetPicturesGrey(bool isGrey);
  // Marks the tab on which the player is, and plays its state "Start" anew.
  void SetChosen(bool isChosen);
  bool IsChosen() const { return m_chosen && m_chosen->IsActive(); }

 private:
  void OnClick();

  Row<Entry> m_entry;
  int m_enterSound = 0;  // heard when the tap is accepted
  std::string m_pictureName;
  std::string m_figureName;
  std::string m_titleKey;
  std::string m_lineKey;
  Weak<Image> m_picture;
  Weak<Image> m_figure;
  Weak<Label> m_title;
  Weak<Label> m_line;
  Weak<Node> m_lock;
  Weak<Node> m_chosen;
  Weak<Animator> m_move;
};

}  // namespace game
