#pragma once

#include "battleview/StageContent.h"
#include "net/client/Call.h"
#include "ui/UIPanel.h"
#include "ui/kit/Kit.h"

namespace game {

// The screen of the player's own guild. It shows one panel at a time; the main panel leads to the others.
class UIGuild : public Screen<UIType::kGuild>, public StageScreen {
 public:
  // The shop has no panel here: it is a screen of its own.
  enum class GuildPanelEnum { kMain, kInfo, kLeaderBoard, kHunt, kMessageBoard, kGuildShop };

  void Bind(Binder& b) override;
  void Initialize() override;
  // Returns to the town.
  void Close() override;
  bool OnBackPressed() override;
  void OnStageEnd(StageType type) override;

  // Fetches what the panel shows, and then shows it.
  void OnClickPanel(GuildPanelEnum panel);
  // Shows the panel, or draws it anew, from what is known already.
  void OnPanel(GuildPanelEnum panel);

 protected:
  void OnOpen() override;

 private:
  UIPanel& PanelOf(GuildPanelEnum panel) const { return *m_uiPanels[static_cast<std::size_t>(panel)]; }
  // Makes the callback of a request after which the panel is shown.
  Call<> Showing(GuildPanelEnum panel);
  void FetchMembers();
  void ShowMembers();
  void FetchLeaderBoard();
  void FetchHunt();
  void OnClickBack();

  List<Weak<UIPanel>> m_uiPanels;  // by GuildPanelEnum
  bool m_wasOpenedFromResult = false;
};

}  // namespace game
