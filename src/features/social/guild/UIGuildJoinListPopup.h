#pragma once

#include "features/social/guild/UIGuildJoinUserItem.h"
#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"

namespace game {

// The players who have applied to the guild, for its leader and elders to accept or refuse.
class UIGuildJoinListPopup : public Popup<UIType::kGuildJoinList> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;
  // When applications were answered, the popup stays until the guild's members have been fetched again.
  void Close() override;

 protected:
  void OpenInit() override;

 private:
  void SetInfo();
  void Answer(const List<Text>& uids, bool isAccept);
  void OnClickAnswerAll(bool isAccept);

  std::size_t m_initJoinUserCount = 0;  // the number of applications when the popup opened
  Weak<Label> m_textApplications;
  Weak<Label> m_textMembers;
  PooledList<UIGuildJoinUserItem> m_applicants;
  Weak<Node> m_emptyGo;
  Weak<Node> m_buttonsOn;
  Weak<Node> m_buttonsOff;
};

}  // namespace game
