/*
 * Opening this screen opens the kMain screen at once, through the UI manager.
 */
#include "features/campaign/UICampaign.h"

#include "engine/Blueprint.h"
#include "ui/UIManager.h"

namespace game {
namespace {

const engine::RegisterClass<UICampaign> kClass;

}  // namespace

void UICampaign::OnOpen() { Ui().Open(UIType::kMain); }

}  // namespace game
