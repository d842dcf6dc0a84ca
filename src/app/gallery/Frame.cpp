/*
 * Shows the tabs and the small popups that many screens share: rewards, prices, currencies,
 * information and questions. Each function opens one popup and fills it with sample data. Nothing
 * on the account is changed here directly.
 */
#include "app/gallery/GallerySamples.h"
#include "player/ClientDataManager.h"
#include "ui/messages/UIInfoPopup.h"
#include "ui/routes/RewardRoutes.h"
#include "ui/widgets/UIBuyCurrencyConfirmPopup.h"
#include "ui/widgets/UICurrency.h"
#include "ui/widgets/UIGetItemPopup.h"

namespace game {
namespace {

void ShowReward() {
  // Takes the last six items of the account as the equipment won, so it must hold at least six.
  const List<Ref<Item>> equipment(Player().Items.end() - 6, Player().Items.end());
  Ui().Open(RewardRoute{.Reward = SampleReward(), .Equipment = equipment});
  // The route has opened the popup by now, so it can be fetched and given the experience on top.
  Ui().Get<UIGetItemPopup>()->AddEncyclopediaExp(120);
}

void ShowPriceQuestion() {
  // The 5 is passed along with the second text to be filled in there.
  Ui().Open<UIBuyCurrencyConfirmPopup>()->SetInfo(Texts().GetString("ui_main_13"),
                                                  Texts().GetString("mn_character_43", 5), ItemID::Cash, 100, {});
}

void ShowCurrencies() {
  Ui().Open<UICurrency>()->SetInfo({ItemID::CharacterEXP, ItemID::Gold, ItemID::GrowthPill, ItemID::Cash});
}

// The information popups get the keys of their texts, while the price and the question get texts
// already looked up.
void ShowInfo() { Ui().Open(InfoTextRoute{"ui_main_13", "ui_recycle_revert_info"}); }

void ShowLongInfo() { Ui().Open<UIScrollInfoPopup>()->SetInfo("ui_synccenter_title", "ui_synccenter_info"); }

void ShowQuestion() {
  // Names both extra buttons, so the picture shows the popup with its full set. No handler is
  // given, as the sample needs no answer.
  Ui().Ask({.message = Texts().GetString("ui_main_53"), .cancelButton = true, .closeButton = true});
}

const RegisterSamples kSamples{
    {.Screen = UIType::kContents, .Open = [] { GoToTab(BottomToggleType::kContents); }},
    {.Screen = UIType::kVoziv, .Open = [] { GoToTab(BottomToggleType::kVoziv); }},
    {.Screen = UIType::kGetItem, .Open = ShowReward},
    {.Screen = UIType::kBuyCurrencyConfirm, .Open = ShowPriceQuestion},
    {.Screen = UIType::kCurrency, .Open = ShowCurrencies},
    {.Screen = UIType::kInfoPopup, .Open = ShowInfo},
    {.Screen = UIType::kScrollInfo, .Open = ShowLongInfo},
    {.Screen = UIType::kMessagePopup, .Open = ShowQuestion},
};

}  // namespace
}  // namespace game
