#pragma once

#include "features/social/arena/UIArenaMatchListPopup.h"

namespace game {

class UIArenaChallengeItem;

// The opponents that the server offers in the current arena. Call Api().SendArenaMatchingRequest() before it opens.
class UIArenaChallengePopup : public Popup<UIType::kArenaChallenge, UIArenaMatchListPopup> {
 public:
  void Bind(Binder& b) override;

 private:
  void ShowList() override;
  void OnClickReset();
  void RequestRefresh();

  List<Weak<UIArenaChallengeItem>> m_uiArenaChallengeItems;
};

}  // namespace game
