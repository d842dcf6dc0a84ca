#pragma once

#include "battleview/StageContent.h"
#include "ui/kit/Kit.h"

namespace game {

class CharacterMenuPanel;
class UICharacterManagementPanel;
class UICharacterStrengthenPanel;
class UICurrency;
class UINoticeBase;
struct RewardRoute;

// The home of the player's characters: a tab each for the roster, promotion, the collection and the parties.
class UICharacterMenu : public Screen<UIType::kCharacterMenu>, public StageScreen {
 public:
  enum class TapType { kCharacter = 0, kUpgrade = 1, kCollection = 2, kOrganization = 3 };

  void Bind(Binder& b) override;
  void Initialize() override;
  void Close() override;
  bool OnBackPressed() override { return false; }  // the main frame asks whether to leave the game
  // The party screen comes back here after a preset was edited.
  void OnStageEnd(StageType type) override;

  void OnClickContentTap(TapType tab);
  void UpdateNotice(TapType tab);
  // Call it when characters have changed while something else lay over the menu.
  void RefreshList();
  void UpdateCharacterInven();
  UICharacterStrengthenPanel& StrengthenPanel() const;
  // Draws the strengthening tab anew, and shows what the materials have left behind, if anything.
  void OnStrengthened(const RewardRoute& returned);

 protected:
  void OnOpen() override;

 private:
  static constexpr int kTabs = 4;

  List<Weak<Node>> m_onContentToggles;
  List<Weak<CharacterMenuPanel>> m_panels;
  Weak<UICharacterManagementPanel> m_roster;      // the first of them
  Weak<UICharacterStrengthenPanel> m_strengthen;  // the second
  List<Weak<UINoticeBase>> m_uiNotices;
  Weak<UICurrency> m_currency;
  int m_currentContentIndex = -1;  // none while it is closed
};

}  // namespace game
