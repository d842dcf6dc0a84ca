#include "app/gallery/GallerySamples.h"

#include <algorithm>
#include <functional>

#include "battle/BattleLogger.h"
#include "battleview/BattleViewer.h"
#include "battleview/OpenBattle.h"
#include "battleview/UIBattleResult.h"
#include "core/OrderedMap.h"
#include "engine/Node.h"
#include "engine/look/Binder.h"
#include "engine/look/Blueprint.h"
#include "features/campaign/home/UIAutoBattleRewardPopup.h"
#include "features/characters/sheet/UICharacterStautsPopup.h"
#include "features/characters/sheet/UISkillUpgradePopup.h"
#include "features/login/title/UIServerPopup.h"
#include "gamedata/Data.h"
#include "gamedata/tables/PackageData.h"
#include "player/ClientDataManager.h"
#include "player/StageManager.h"
#include "shell/StringBagStorage.h"
#include "ui/UIManager.h"
#include "ui/frame/UIMain.h"
#include "ui/messages/UIInfoPopup.h"
#include "ui/routes/BattleRoutes.h"
#include "ui/widgets/UIBuyCurrencyConfirmPopup.h"
#include "ui/widgets/UICharacterItem.h"
#include "ui/widgets/UICurrency.h"
#include "ui/widgets/UIGetItemPopup.h"
#include "ui/widgets/UIItemIcon.h"
#include "ui/widgets/UIMissionItem.h"
#include "ui/widgets/UINeedCurrencyBar.h"
#include "ui/widgets/UIPackageRewardLayout.h"
#include "ui/widgets/UIRemainTimeText.h"
#include "ui/widgets/UIStatusView.h"

namespace game {
namespace {

Ref<protocol::RewardResultInfo> SampleReward() {
  const auto reward = MakeRef<protocol::RewardResultInfo>();
  for (std::size_t i = 0; i < 2; ++i) {
    reward->CharacterInfos.push_back(Player().TempCharacterInfos[i]->GameCharacterInfo);
  }
  for (const auto& [id, count] : {std::pair(ItemID::Gold, 25000), {ItemID::Cash, 1200}, {ItemID::SyncCard, 3}}) {
    reward->ItemInfos.push_back(MakeRef(protocol::ItemInfo{.ItemID = id, .Count = count}));
  }
  return reward;
}

// One whose next level opens a skill.
Ref<UICharacterItemData> SampleHero() {
  const auto isNear = [](const auto& character) { return character->Level() == 7; };
  return MakeRef<UICharacterItemData>(*std::ranges::find_if(Player().TempCharacterInfos, isNear));
}

// A home screen within the frame, as a tap on its tab shows it.
template <BottomToggleType tab>
void GoTo() {
  Ui().Get<UIMain>()->OnClickBottomToggle(tab);
}

// For what stands in its place.
void LeaveHome() {
  for (const UIType home : {UIType::kCampaign, UIType::kMain}) Ui().Close(home);
}

// Into the middle of a fight.
void ShowFight() {
  LeaveHome();
  OpenBattle(2);
  battle::BattleManager& manager = Battles().Manager();
  while (manager.ActualBattleFrame < 400 && manager.Process()) {
  }
  manager.BattleLogger->lastCheckIndex = static_cast<int>(manager.BattleLogger->battleLogs.size());
}

// One line for each screen that shows nothing by itself.
const OrderedMap<UIType, std::function<void()>>& Samples() {
  static const OrderedMap<UIType, std::function<void()>> samples{
      {UIType::kGetItem,
       [] {
         const List<Ref<Item>> equipment(Player().Items.end() - 6, Player().Items.end());
         Ui().Open(RewardRoute{.Reward = SampleReward(), .Equipment = equipment, .Then = {}});
         Ui().Get<UIGetItemPopup>()->AddEncyclopediaExp(120);
       }},
      {UIType::kCharacterMenu, GoTo<BottomToggleType::kCharacter>},
      {UIType::kContents, GoTo<BottomToggleType::kContents>},
      {UIType::kVoziv, GoTo<BottomToggleType::kVoziv>},
      {UIType::kCharacterSelect,
       [] {
         LeaveHome();
         Stage().SetCurrentStage(StageType::kChapter, 10107, 0, true);
         Ui().Open(PartyRoute{.Deck = protocol::DeckType::Chapter, .ReturnTo = UIType::kCampaign});
       }},
      {UIType::kBattle, ShowFight},
      {UIType::kAutoBattleRewardPopup, [] { Ui().Open<UIAutoBattleRewardPopup>()->SetInfo(SampleReward()); }},
      {UIType::kBuyCurrencyConfirm,
       [] {
         Ui().Open<UIBuyCurrencyConfirmPopup>()->SetInfo(
             Texts().GetString("ui_main_13"), Texts().GetString("mn_character_43", 5), ItemID::Cash, 100, {});
       }},
      {UIType::kCurrency,
       [] {
         Ui().Open<UICurrency>()->SetInfo({ItemID::CharacterEXP, ItemID::Gold, ItemID::GrowthPill, ItemID::Cash});
       }},
      {UIType::kAccountLevelup,
       [] {
         Player().LevelUpRewards = {SampleReward()};
         Ui().Open(UIType::kAccountLevelup);
       }},
      {UIType::kBattleResult,
       [] {
         const auto battle = MakeRef<battle::BattleLogger>();
         battle->IsLeftSideWin = true;
         for (int slot = 0; slot < 5; ++slot) {
           const auto hero = MakeRef<battle::BattleParticipant>();
           hero->CharacterInfo = Player().TempCharacterInfos[static_cast<std::size_t>(slot)];
           battle->AddParticipant(true, slot, hero);
         }
         Ui().Open<UIBattleResult>()->SetResult(battle, SampleReward());
       }},
      {UIType::kInfoPopup,
       [] {
         Ui().Open(InfoTextRoute{"ui_main_13", "ui_recycle_revert_info"});
       }},
      {UIType::kScrollInfo,
       [] { Ui().Open<UIScrollInfoPopup>()->SetInfo("ui_main_13", "ui_popup_option_cs_mailmessage"); }},
      {UIType::kSeverSelect, [] { Ui().Open<UIServerPopup>()->SetInfo(1); }},
      {UIType::kCharacterInfo, [] { Ui().Open(CharacterInfoRoute{.Character = SampleHero()}); }},
      {UIType::kCharacterStatus, [] { UICharacterStautsPopup::OpenFor(*SampleHero()); }},
      {UIType::kSkillUpgradePopup, [] { Ui().Open<UISkillUpgradePopup>()->SetInfo(SampleHero()); }},
      {UIType::kMessagePopup,
       [] { Ui().Ask({.message = Texts().GetString("ui_main_53"), .cancelButton = true, .closeButton = true}); }},
  };
  return samples;
}

// The page of the shared widgets.
class GalleryWidgets : public engine::Component {
 public:
  void Bind(engine::Binder& b) override {
    b("m_characters", m_characters)("m_items", m_items)("m_costs", m_costs)("m_stats", m_stats);
  }
  void OnCreate() override {
    using engine::Blueprint;
    const auto& characters = Player().TempCharacterInfos;
    for (std::size_t i = 0; i < 15 && i < characters.size(); ++i) {
      const auto data = MakeRef<UICharacterItemData>(characters[characters.size() - 1 - i]);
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
    const BuffAmounts next{{5, 0.2f}, {1, 400}, {6, 0.05f}};
    m_stats->SetInfo(now, next);
  }

 private:
  engine::Weak<engine::Node> m_characters;
  engine::Weak<engine::Node> m_items;
  engine::Weak<UINeedCurrencyBar> m_costs;
  engine::Weak<UIStatusView> m_stats;
};
const engine::RegisterClass<GalleryWidgets> kWidgets;

class GalleryMissions : public engine::Component {
 public:
  void Bind(engine::Binder& b) override {
    b("m_missions", m_missions)("m_package", m_package)("m_countdown", m_countdown);
  }
  void OnCreate() override {
    std::size_t row = 0;
    for (const auto& group : Player().MissionGroupInfoList) {
      for (std::size_t i = 0; i < 2 && i < group->MissionList.size() && row < m_missions.size(); ++i) {
        m_missions[row++]->Setup(group->MissionList[i]);
      }
    }
    m_package->SetInfo(Data().PackageDataStorage()->PackageDataDict().EntryAt(0).first);
  }
  void OnShow(bool) override {
    Start(UIRemainTimeText::UpdateRemainTime(UIRemainTimeText::DailyResetTime(), m_countdown));
  }

 private:
  List<engine::Weak<UIMissionItem>> m_missions;
  engine::Weak<UIPackageRewardLayout> m_package;
  engine::Weak<engine::Label> m_countdown;
};
const engine::RegisterClass<GalleryMissions> kMissions;

}  // namespace

void OpenSample(UIType type) {
  const auto* sample = Samples().Find(type);
  sample ? (*sample)() : static_cast<void>(Ui().Open(type));
}

}  // namespace game
