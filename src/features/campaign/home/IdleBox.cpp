#include "features/campaign/home/IdleBox.h"

#include <algorithm>

#include "core/Format.h"
#include "core/TimeUtility.h"
#include "gamedata/Data.h"
#include "gamedata/tables/AutoBattleRewardData.h"
#include "gamedata/tables/PackageData.h"
#include "player/ClientDataManager.h"

namespace game {

IdleBox IdleBox::OfPlayer() {
  return IdleBox(TimeUtility::ServerBaseUtcNow() - Player().LastAutoBattleRewardClaimTime);
}

int IdleBox::Stage(const List<int>& minutes) const {
  const auto next = std::find_if(minutes.begin(), minutes.end(),
                                 [this](int step) { return m_filling < TimeSpan::FromMinutes(step); });
  return next == minutes.end() ? kFull : static_cast<int>(next - minutes.begin());
}

std::string IdleBox::TimeText(int limitSeconds) const {
  const TimeSpan shown = std::clamp(m_filling, TimeSpan(), TimeSpan::FromSeconds(limitSeconds));
  return Format("{0:D2}:{1:D2}:{2:D2}", shown.TotalHours(), shown.TotalMinutes() % 60, shown.TotalSeconds() % 60);
}

IdleRates IdleRates::After(int lastClearedStage) {
  IdleRates rates;
  const auto rows = Data().AutoBattleRewardDataStorage()->GetAutoBattleRewardData(
      AutoBattleConditionType::Chapter, lastClearedStage, AutoBattleRewardType::Minute);
  for (const auto& row : rows) {
    for (const auto& reward : Data().PackageDataStorage()->GetPackageDataList(row->PackageIndex)) {
      if (reward->ReceiveID == ItemID::AccountEXP) rates.AccountExp += reward->MinValue;
      if (reward->ReceiveID == ItemID::CharacterEXP) rates.CharacterExp += reward->MinValue;
      if (reward->ReceiveID == ItemID::Gold) rates.Gold += reward->MinValue;
    }
  }
  return rates;
}

}  // namespace game
