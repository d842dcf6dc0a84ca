#pragma once

#include "engine/Touch.h"
#include "features/campaign/party/LineUp.h"
#include "ui/kit/Kit.h"
#include "ui/routes/BattleRoutes.h"

namespace game {

class UIChangeOrderItem;

// Shows the player's parties beside their opponents. Dragging one party onto another exchanges the two, and the confirm
// button writes the new order into the player's decks. It opens over the party screen, by PartyOrderRoute.
class UIPartyChangeOrderPopup : public Popup<UIType::kPartyChangeOrder> {
 public:
  static constexpr float kBaseBackgroundHeight = 406;
  static constexpr float kBackgroundHeightUnit = 143;  // for each party

  void Read(Attributes& in) override;
  void Bind(Binder& b) override;
  void Initialize() override;

  void SetInfo(const StageInfoData& stageInfoData);
  void SetInfo(protocol::DeckType arenaFrontDeckType);

 private:
  // What differs between the popup with opponents and the one for the arena's defence, which has none.
  struct Layout {
    float Width = 0;
    Vec2 MyDeckPos;
    float MyDeckScale = 1;
  };

  void Show(const PartyOrderRoute& route);
  void SetMyInfo(protocol::DeckType frontDeckType, int partyCount);
  void SetLayout(bool isArenaDefence);
  void ShowBoss(const StageInfoData& stage);
  void ShowOpponent(const std::string& picture, const std::string& name);

  void OnBeginDrag(int id);
  void OnDrag(const engine::TouchEvent& event);
  void OnDrop(const engine::TouchEvent& event);
  // The player's row under the finger, unless its party has won.
  Checked<UIChangeOrderItem> TargetOf(const engine::TouchEvent& event) const;
  void OnClickConfirm();

  UIChangeOrderItem& MyRow(int party) const { return *m_leftChangeOrderItems[static_cast<std::size_t>(party)]; }
  UIChangeOrderItem& EnemyRow(int party) const { return *m_rightChangeOrderItems[static_cast<std::size_t>(party)]; }

  Layout m_normalLayout;
  Layout m_defenceLayout;
  protocol::DeckType m_frontDeckType{};
  int m_partyCount = 0;
  bool m_isUpdate = false;               // two parties were exchanged
  int m_currentDownPlacementIndex = -1;  // the row being dragged

  Weak<Node> m_background;
  Weak<Node> m_separator;  // lies on its side, so its width is its length
  Weak<Node> m_profileGo;
  Weak<Node> m_myDeckRect;
  List<Weak<UIChangeOrderItem>> m_leftChangeOrderItems;
  List<Weak<UIChangeOrderItem>> m_rightChangeOrderItems;
  Weak<UIChangeOrderItem> m_currentChangeOrderItem;  // the copy that follows the finger
  Weak<Image> m_profileImage;
  Weak<Image> m_enemyProfileImage;
  Weak<Label> m_textNickName;
  Weak<Label> m_textRightTitle;
};

}  // namespace game
