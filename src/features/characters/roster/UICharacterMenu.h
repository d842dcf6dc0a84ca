#pragma once

#include <array>

#include "ui/kit/Kit.h"

namespace game {

class CharacterMenuPanel;
class UICharacterManagementPanel;
class UICurrency;
class UINoticeBase;

// The home of the player's characters: a tab each for the roster, promotion, the collection and the parties.
class UICharacterMenu : public Screen<UIType::kCharacterMenu> {
 public:
  enum class TapType { kCharacter = 0, kUpgrade = 1, kCollection = 2, kOrganization = 3 };

  void Bind(Binder& b) override;
  void Initialize() override;
  void Close() override;
  bool OnBackPressed() override { return false; }  // the main frame asks whether to leave the game

  void OnClickContentTap(TapType tab);
  void UpdateNotice(TapType tab);
  // Characters have changed while something else lay over the menu.
  void RefreshList();
  void UpdateCharacterInven();

 protected:
  void OnOpen() override;

 private:
  static constexpr std::size_t kTabs = 4;

  List<Weak<Node>> m_onContentToggles;
  std::array<Weak<CharacterMenuPanel>, kTabs> m_panels;  // some may be missing
  Weak<UICharacterManagementPanel> m_roster;             // the first of them
  List<Weak<UINoticeBase>> UINotices;
  Weak<UICurrency> m_currency;
  int m_currentContentIndex = -1;  // none while it is closed
};

}  // namespace game
