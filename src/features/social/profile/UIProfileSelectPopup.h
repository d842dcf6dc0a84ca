#pragma once

#include <string>

#include "features/social/profile/UIProfileSelectItem.h"
#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"

namespace game {

// Lets the player choose a portrait among the characters of the collection.
class UIProfileSelectPopup : public UIPopupInPopup {
 public:
  void Bind(Binder& b) override;
  void OnCreate() override;
  void Open() override;
  void Close() override;

 private:
  List<UIProfileSelectData> Choices() const;
  void OnCheck(int characterID);
  void OnClickOk();

  // The marked portrait, as Player().ProfileImage would hold it. Only the server's answer changes that.
  std::string m_profileID;
  PooledList<UIProfileSelectItem> m_grid;
};

}  // namespace game
