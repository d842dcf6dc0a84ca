#pragma once

#include "core/Row.h"
#include "ui/widgets/UINoticeBase.h"

namespace game {

struct CharacterShopData;

// The badge of one character shop: ten draws can be paid without cash, or a draw for an advert is free.
class UINoticeGachaTen : public UINoticeBase {
 public:
  UINoticeGachaTen();
  // With checkAD false, a draw for an advert does not count.
  void SetInfo(int characterShopID, bool checkAD);

  static bool HasDrawWaiting(const CharacterShopData& shop, bool checkAD);

 private:
  Row<CharacterShopData> m_characterShopData;
  bool m_checkAD = false;
};

}  // namespace game
