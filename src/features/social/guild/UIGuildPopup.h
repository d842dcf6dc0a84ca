#pragma once

#include <string>
#include "features/social/guild/UIGuildEmblemPopup.h"
#include "features/social/guild/UIGuildNamePopup.h"
#include "features/social/guild/UIGuildNoticePopup.h"
#include "protocol/growth/Guild.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UINeedCurrencySingle.h"

namespace game {

// The settings of a guild: of a new one that the player founds, or of the one that he leads. The popup edits a copy,
// so closing it drops the edits. Only a new name for an existing guild is sent at once.
class UIGuildPopup : public Popup<UIType::kGuildManagement> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;

  // Call one of these after opening the popup.
  void ShowCreation();
  void ShowManagement();

  void OnClickName();
  void OnClickNotice();
  void OnClickEmblem();

 private:
  void ShowSettings();
  void OnNameChosen(const std::string& name);
  void Rename(const std::string& name);

  // The step is 1 or -1; both go round.
  void UpdateJoinType(int step);
  void RestrictionAccountLevel(int step);
  void OnClickCreateGuild();
  void OnClickOk();

  bool m_isCreate = false;
  protocol::GuildInfo m_settings;  // the name of a new guild is empty until the player has typed one

  Weak<Label> m_textTitle;
  Weak<Image> m_emblem;
  Weak<Label> m_textName;
  Weak<Label> m_textNotice;
  Weak<Label> m_textJoinType;
  Weak<Label> m_textRequiredLevel;
  Weak<Node> m_creationGo;
  Weak<UINeedCurrencySingle> m_cost;
  Weak<Node> m_createOn;
  Weak<Node> m_createOff;
  Weak<Node> m_buttonOk;
  Weak<UIGuildEmblemPopup> m_emblemPopup;
  Weak<UIGuildNamePopup> m_namePopup;
  Weak<UIGuildNoticePopup> m_noticePopup;
};

}  // namespace game
