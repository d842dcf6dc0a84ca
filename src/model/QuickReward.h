#pragma once

// The rules of the quick idle reward that its popup and the game server both follow.
namespace game {

class LogicDataManager;

// The use of a day, counted from 1, that an advert can pay. The one before it is free.
constexpr int kQuickUseForAdvert = 2;

enum class QuickPayment { kFree, kAdvert, kPrice };
constexpr QuickPayment PaymentOfQuickUse(int use, bool mayWatchAdvert) {
  if (use < kQuickUseForAdvert) return QuickPayment::kFree;
  return use == kQuickUseForAdvert && mayWatchAdvert ? QuickPayment::kAdvert : QuickPayment::kPrice;
}

int QuickUsesADay(const LogicDataManager& data, int accountLevel, int vipLevel);

}  // namespace game
