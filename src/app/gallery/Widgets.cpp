/*
 * Fills three pages with widgets that many screens share, so that they can be seen side by side.
 * Each page is a component: Bind connects its members to named nodes, OnCreate fills them once
 * from the player's data, the game's tables or made-up values, and OnShow starts what has to keep
 * running. The constants after the classes register them.
 */
#include "core/TimeUtility.h"
#include "gamedata/Data.h"
#include "gamedata/tables/PackageData.h"
#include "player/ClientDataManager.h"
#include "ui/widgets/UICharacterItem.h"
#include "ui/widgets/UICurrency.h"
#include "ui/widgets/UIItemIcon.h"
#include "ui/widgets/UIMissionItem.h"
#include "ui/widgets/UINeedCurrencyBar.h"
#include "ui/widgets/UIPackageRewardLayout.h"
#include "ui/widgets/UIPartyStageToggleBack.h"
#include "ui/widgets/UIPlayerDeckPanel.h"
#include "ui/widgets/UIProfilePanel.h"
#include "ui/widgets/UIRemainTimeText.h"
#include "ui/widgets/UIStatusView.h"

namespace game {
namespace {

// The page of the shared widgets.
class GalleryWidgets : public Component {
 public:
  void Bind(Binder& b) override {
    b("m_characters", m_characters)("m_items", m_items)("m_costs", m_costs)("m_stats", m_stats);
  }
  void OnCreate() override {
    const auto& characters = Player().TempCharacterInfos;
    // Takes up to fifteen characters from the end of the list: of 20, places 19 down to 5. The
    // second condition keeps the subtraction from going below zero and covers shorter lists.
    for (std::size_t i = 0; i < 15 && i < characters.size(); ++i) {
      const auto data = MakeRef<UICharacterItemData>(characters[characters.size() - 1 - i]);
      // Only the tenth icon is disabled, so a player with fewer than ten characters shows none in
      // that state.
      if (i == 9) data->SetState(UICharacterItemData::CheckState::Disable);
      Blueprint<UICharacterItem>::Load("UICharacterItem").Spawn(*m_characters).Setup(data, false);
    }
    for (std::size_t i = 0; i < 15 && i < Player().Items.size(); ++i) {
      Blueprint<UIItemIcon>::Load("UIItemIcon").Spawn(*m_items).Setup(Player().Items[Player().Items.size() - 1 - i]);
    }
    m_costs->SetInfo(UICurrency::GetCurrencySpriteString(ItemID::Gold, 20000),
                     UICurrency::GetCurrencySpriteString(ItemID::Cash, 1500),
                     UICurrency::GetCurrencySpriteString(ItemID::GrowthPill, 99999));
    const BuffAmounts now{{5, 0.125f}, {1, 350}};
    // Compared with the amounts above, 5 rises from 0.125 to 0.2 and 1 from 350 to 400, while 6 is
    // new and has no earlier amount.
    const BuffAmounts next{{5, 0.2f}, {1, 400}, {6, 0.05f}};
    m_stats->SetInfo(now, next);
  }

 private:
  Weak<Node> m_characters;
  Weak<Node> m_items;
  Weak<UINeedCurrencyBar> m_costs;
  Weak<UIStatusView> m_stats;
};
const RegisterClass<GalleryWidgets> kWidgets;

class GalleryMissions : public Component {
 public:
  void Bind(Binder& b) override { b("m_missions", m_missions)("m_package", m_package)("m_countdown", m_countdown); }
  void OnCreate() override {
    std::size_t row = 0;
    for (const auto& group : Player().MissionGroupInfoList) {
      // Takes at most two missions of each group until the rows run out. With five rows and three
      // groups of four missions, the groups get two, two and one.
      for (std::size_t i = 0; i < 2 && i < group->MissionList.size() && row < m_missions.size(); ++i) {
        m_missions[row++]->Setup(group->MissionList[i]);
      }
    }
    // Shows the first package of the table, which must not be empty.
    m_package->SetInfo(Data().PackageDataStorage()->PackageDataDict().EntryAt(0).first);
  }
  void OnShow(bool) override {
    // The countdown is a task that goes on by itself, so it is started when the page is shown and
    // not when it is created.
    Start(UIRemainTimeText::UpdateRemainTime(UIRemainTimeText::DailyResetTime(), m_countdown));
  }

 private:
  List<Weak<UIMissionItem>> m_missions;
  Weak<UIPackageRewardLayout> m_package;
  Weak<Label> m_countdown;
};
const RegisterClass<GalleryMissions> kMissions;

class GalleryPlayers : public Component {
 public:
  void Bind(Binder& b) override {
    b("m_card", m_card)("m_row", m_row)("m_emptyCard", m_emptyCard)("m_tabs", m_tabs)("m_deck", m_deck);
  }
  void OnCreate() override {
    const auto player =
        MakeRef(protocol::PlayerInfo{.Nickname = "Marigold",
                                     .Stage = 10203,
                                     .LastLogin = TimeUtility::ServerBaseUtcNow() - TimeSpan::FromMinutes(90),
                                     .CSID = "48210377",
                                     .ProfileImage = "4",
                                     .CombatPower = 12345,
                                     .Level = 17,
                                     .Deck = Player().GetDeckInfo(protocol::DeckType::Chapter),
                                     .GuildName = "Bellringers",
                                     .GuildEmblemIndex = 3});
    m_card->SetInfo(player);
    m_row->SetInfo(player);
    m_emptyCard->SetDefault();
    m_deck->SetInfo(*player, protocol::DeckType::Chapter, /*isMyDeck=*/true);
    // The tabs have to exist before their states are set. Each of the three then shows another
    // one: disabled, chosen, and marked with a notice.
    m_tabs->Initialize(3, {});
    m_tabs->Disable(0);
    m_tabs->OnToggleObject(1);
    m_tabs->ActiveNoticeIcons(2, true);
  }

 private:
  Weak<UIProfilePanel> m_card;
  Weak<UIProfilePanel> m_row;
  Weak<UIProfilePanel> m_emptyCard;
  Weak<UIPartyStageToggleBack> m_tabs;
  Weak<UIPlayerDeckPanel> m_deck;
};
const RegisterClass<GalleryPlayers> kPlayers;

}  // namespace
}  // namespace game
